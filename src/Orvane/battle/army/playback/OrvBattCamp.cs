using Engine;

namespace Orvane.SLGPVP;

/// <summary>A camp as it is seen.</summary>
public class OrvBattCamp
{
    /// <summary>Of several choices each further one ends the search when the draw from 0 to 99 is above this.</summary>
    private const int GoOnBelow = 50;

    private readonly OrvBattPhalanx?[] mBattPhalanxs = new OrvBattPhalanx?[OrvSLGCamp.SlotCount];

    public OrvBattCamp(OrvSLGCamp camp, OrvSLGPVPBattle battle)
    {
        SlgCamp = camp;
        (Vector3[] places, Vector3 forward) = camp.IsDefend
            ? (battle.Info.RightPhalanxLayout, battle.Info.RightDir)
            : (battle.Info.LeftPhalanxLayout, battle.Info.LeftDir);
        for (int slot = 0; slot < OrvSLGCamp.SlotCount; slot++)
            if (camp[slot] is { } phalanx)
                mBattPhalanxs[slot] = new OrvBattPhalanx(battle, phalanx, places[slot], forward);
    }

    public OrvSLGCamp SlgCamp { get; }

    /// <summary>Brings all figures onto the field, those in the back first.</summary>
    public void InsCamp()
    {
        for (int slot = OrvSLGCamp.SlotCount - 1; slot >= 0; slot--)
            mBattPhalanxs[slot]?.InsPhalanx();
    }

    public void SetAttackCamp(OrvBattCamp camp)
    {
        foreach (OrvBattPhalanx? phalanx in mBattPhalanxs)
            phalanx?.SetAttackedCamp(camp);
    }

    public OrvBattPhalanx? GetPhalax4Slg(OrvSLGPhalanx phalanx) => mBattPhalanxs[phalanx.FormationID - 1];

    /// <summary>The phalanx that a message names by its place in the layout.</summary>
    public OrvBattPhalanx? GetPhalanxAt(Vector3 pos) => Array.Find(mBattPhalanxs, phalanx => phalanx?.mPos == pos);

    /// <summary>The phalanx of a type from 1 to 4; the others show no skills.</summary>
    public OrvBattPhalanx? GetBattPhalanxType(int type) => type <= OrvSLGPhalanx.Tank
        ? Array.Find(mBattPhalanxs, phalanx => phalanx?.mPhalanx.PhalanxType == type)
        : null;

    public void UpdatePhalanx(float dt)
    {
        foreach (OrvBattPhalanx? phalanx in mBattPhalanxs)
            phalanx?.Update(dt);
    }

    public void UpdatePhalanxPVPMoving(float dt)
    {
        foreach (OrvBattPhalanx? phalanx in mBattPhalanxs)
            phalanx?.UpdatePVPMoved(dt);
    }

    public void RemovePVPUnit2Free()
    {
        foreach (OrvBattPhalanx? phalanx in mBattPhalanxs)
            phalanx?.RemovePVPUnit2Free();
    }

    /// <summary>The camp marches in: every figure goes as far as from one point to the other.</summary>
    public void SetPVPUnitMovedTarget(Vector3 start, Vector3 end)
    {
        foreach (OrvBattPhalanx? phalanx in mBattPhalanxs)
            phalanx?.SetPVPUintOffset(end - start);
    }

    /// <summary>All figures fall.</summary>
    public void ClearPhalanxAttack()
    {
        foreach (OrvBattPhalanx? phalanx in mBattPhalanxs)
            phalanx?.DeadUnit4Num(phalanx.GetLivedNum());
    }

    /// <summary>Figures fall to the hit points that a round of skills has left.</summary>
    public void ClearPhalanxSkill(OrvSLGSkillRound round)
    {
        if (round.phalanx_hps?[SlgCamp.IsDefend ? 1 : 0] is not { } hps)
            return;
        for (int slot = 0; slot < hps.Length; slot++)
            if (mBattPhalanxs[slot] is { } phalanx)
                phalanx.DeadUnit4Num(phalanx.GetLivedNum() - (int)MathF.Round(hps[slot] * phalanx.TotalNum));
    }

    /// <summary>A position near this camp's figures, to fire at.</summary>
    public bool GetRandomAttackPos(ref Vector3 rpos)
    {
        bool found = false;
        foreach (OrvBattPhalanx? phalanx in mBattPhalanxs)
        {
            if (phalanx is null || !phalanx.GetRandomTargetPos(ref rpos))
                continue;
            if (found && IsChoiceMade())
                break;
            found = true;
        }
        return found;
    }

#pragma warning disable RS0030 // The playback is only a show: the resolver has decided the result, and no peer computes the scatter.
    internal static bool IsChoiceMade() => GameRandom.Range(0, 100) > GoOnBelow;
#pragma warning restore RS0030
}
