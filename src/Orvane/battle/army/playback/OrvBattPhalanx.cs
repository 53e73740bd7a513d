using Engine;

namespace Orvane.SLGPVP;

/// <summary>
/// A phalanx as it is seen: a few figures that stand for all its soldiers. They fire near the enemy until an attack is to be
/// shown. Shots do no damage here; figures fall until their number fits the hit points that the battle has left.
/// </summary>
public partial class OrvBattPhalanx
{
    /// <summary>Rows of units for army type 6 begin here.</summary>
    private const int OtherRows = 3_000_000;

    private const int OtherRowsType = 6;
    private const int LargeSoldierType = 1004;
    private const int CannonSize = 4;
    private const int LargeSoldierSize = 3;
    private const int SoldierSize = 2;
    private const int DefendersTeam = 1;
    private const int AttackersTeam = 2;

    public readonly OrvSLGPhalanx mPhalanx;
    public readonly Vector3 mPos;
    public readonly Vector3 mForward;

    /// <summary>Where buffs are shown: the middle of the soldiers as they came.</summary>
    public Vector3 mBuffPos;

    private readonly OrvSLGPVPBattle mBattle;

    /// <summary>An entry is emptied when its figure falls.</summary>
    private OrvBattFigure?[] mFigures = [];

    private OrvBattCamp? mAttackedCamp;

    public OrvBattPhalanx(OrvSLGPVPBattle battle, OrvSLGPhalanx phalanx, Vector3 pos, Vector3 forward)
    {
        (mBattle, mPhalanx, mPos, mForward) = (battle, phalanx, pos, forward);
        mBuffPos = pos;
    }

    /// <summary>The figures with which the phalanx came.</summary>
    public int TotalNum => mFigures.Length;

    /// <summary>Towers stand where they are.</summary>
    public bool EnableMoving => !mPhalanx.IsTower;

    /// <summary>A position behind the phalanx.</summary>
    internal Vector3 BackPos => mPos - mForward * 5;

    internal IEnumerable<OrvUnit> LivingUnits => mFigures.OfType<OrvBattFigure>().Select(figure => figure.Unit);

    /// <summary>The middle of the living figures; without any a place behind the phalanx.</summary>
    public Vector3 UnitCenter
    {
        get
        {
            Vector3 sum = Vector3.Zero;
            int count = 0;
            foreach (OrvUnit unit in LivingUnits)
            {
                sum += unit.CurPosV3;
                count++;
            }
            return count > 0 ? sum / count : BackPos;
        }
    }

    public OrvUnit? GetUnit(int index) => (uint)index < mFigures.Length ? mFigures[index]?.Unit : null;

    public OrvPVPUnit? GetPVPUnit(int index) => (uint)index < mFigures.Length ? mFigures[index]?.Mover : null;

    public int GetLivedNum()
    {
        int count = 0;
        foreach (OrvBattFigure? figure in mFigures)
            count += figure is null ? 0 : 1;
        return count;
    }

    public void SetAttackedCamp(OrvBattCamp camp) => mAttackedCamp = camp;

    /// <summary>Brings the figures onto the field.</summary>
    public void InsPhalanx()
    {
        OrvArmy[] armies = mPhalanx.ToDisplayArmys();
        mFigures = new OrvBattFigure?[armies.Sum(army => army.Count)];
        Vector3 soldierSum = Vector3.Zero;
        int index = 0, soldiers = 0;
        foreach (OrvArmy army in armies)
            for (int i = 0; i < army.Count; i++, index++)
            {
                mFigures[index] = CreateFigure(army, index);
                if (army.ArmyType is OrvArmy.MachineGunTower or OrvArmy.Cannon || mFigures[index] is not { } soldier)
                    continue;
                soldierSum += soldier.Unit.CurPosV3;
                soldiers++;
            }
        if (soldiers > 0)
            mBuffPos = soldierSum / soldiers;
        mResetUnitState = true;
        RefrushIdleAnimData();
    }

    public void UpdatePVPMoved(float dt)
    {
        if (!EnableMoving)
            return;
        foreach (OrvBattFigure? figure in mFigures)
            figure?.Mover?.Update(dt);
    }

    /// <summary>Takes the figures off the grid, so that others can be placed first.</summary>
    public void RemovePVPUnit2Free()
    {
        foreach (OrvBattFigure? figure in mFigures)
            figure?.Mover?.Reset();
    }

    /// <summary>
    /// Spreads the figures behind the phalanx's position and sends each on by an offset. They walk from where they stand.
    /// </summary>
    public void SetPVPUintOffset(Vector3 offset)
    {
        if (!EnableMoving)
            return;
        int spread = OrvSLGPVPBattle.PhalanxSizes[mPhalanx.PhalanxType];
        (int x, int y) = mBattle.CellAt(mPos);
        foreach (OrvBattFigure? figure in mFigures)
        {
            if (figure?.Mover is not { } mover)
                continue;
            Vector3 position = figure.Unit.CurPosV3;
            mBattle.SetPVPUnit(mover, x, y, -spread * (int)mForward.X, spread, mFigures, true);
            (int targetX, int targetY) = mBattle.CellAt(figure.Unit.CurPosV3 + offset);
            mover.SetTargetPoint(targetX, targetY);
            mover.WalkFrom(position);
        }
    }

    /// <summary>Figures fall, the first ones first.</summary>
    public void DeadUnit4Num(int num)
    {
        for (int i = 0; i < mFigures.Length && num > 0; i++)
            if (mFigures[i] is not null)
            {
                Fell(i);
                num--;
            }
    }

    /// <summary>The figure of this unit falls; units of other phalanxes are ignored.</summary>
    public void DeadUnit(OrvUnit unit)
    {
        for (int i = 0; i < mFigures.Length; i++)
            if (mFigures[i]?.Unit == unit)
                Fell(i);
    }

    /// <summary>A position near some figure that can move.</summary>
    internal bool GetRandomTargetPos(ref Vector3 position)
    {
        bool found = false;
        foreach (OrvBattFigure? figure in mFigures)
        {
            if (figure?.Mover is not { } mover)
                continue;
            if (found && OrvBattCamp.IsChoiceMade())
                break;
            mBattle.GridMap.GetRandomPosInRound(mover.GriObj, out int x, out int y);
            mBattle.GridMap.GridToWorldPos(x, y, out Vector2 near);
            (position.X, position.Z) = (near.X, near.Y);
            found = true;
        }
        return found;
    }

    private OrvBattFigure? CreateFigure(in OrvArmy army, int index)
    {
        int team = mPhalanx.IsDefend > 0 ? DefendersTeam : AttackersTeam;
        OrvUnit? unit = army.ArmyType switch
        {
            OrvArmy.Cannon => mBattle.CreateBuild(army.ID, PlaceIn(mBattle.Info.PLayout, index), mForward, team),
            OrvArmy.MachineGunTower =>
                mBattle.CreateBuild(army.ID, PlaceIn(mBattle.Info.MGLayout, index), mForward, team),
            OtherRowsType => mBattle.CreateUnit(army.ID + OtherRows, mPos, mForward, team),
            _ => mBattle.CreateUnit(army.ID, mPos, mForward, team),
        };
        if (unit is null)
            return null;
        int size = army.ArmyType switch
        {
            OrvArmy.MachineGunTower => 0,
            OrvArmy.Cannon => CannonSize,
            LargeSoldierType => LargeSoldierSize,
            _ => SoldierSize,
        };
        return new OrvBattFigure(unit) { Mover = size > 0 ? mBattle.CreatePvPUnit(unit, size, mFigures) : null };
    }

    private Vector3 PlaceIn(Vector3[] layout, int index) => index < layout.Length ? layout[index] : mPos;

    private void Fell(int index)
    {
        mFigures[index]?.Kill();
        mFigures[index] = null;
    }
}
