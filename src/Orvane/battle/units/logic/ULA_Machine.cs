namespace Orvane;

/// <summary>Marks the nearest unit with a buff, time and again, until it has marked a soldier or carrier.</summary>
public class ULA_Machine(OrvAIer aier, OrvAIBase? data) : ULA_Behaviour<ULA_Machine_Data>(aier, data)
{
    private const int OwnUnitBuff = 4105;
    private const int OtherUnitBuff = 4106;
    private const int BuildingBuff = 4107;

    private readonly OrvUnitFilter.OrvUnitFiltParam mFParam = new();
    private bool isDone;
    private float mFrequencyTime;

    public override void Update(float _dt)
    {
        if (isDone)
            return;
        mFrequencyTime += _dt;
        if (mFrequencyTime <= Values.NextShieldFrequency)
            return;
        mFrequencyTime = 0;
        fInt side = Values.SreachRadius;
        mFParam.Reset();
        mFParam.AddFP_ActiveShield(true).AddFP_FiltAllTeam().AddFP_Source(Unit);
        var area = new OrvQuadRect(Unit.CurPos.x, Unit.CurPos.z, side, side);
        if (Unit.UnitMgr.Filter.SearchNearsetUnit(area, mFParam) is not { } found)
            return;
        isDone = found.mSoldierAttribute is not null;
        int buff = !isDone ? BuildingBuff : IsOwn(found) ? OwnUnitBuff : OtherUnitBuff;
        Root.SkillMgr.CreateBuff(buff, found, 0, 0, 0, 0, -1);
    }

    /// <summary>In a duel the first player's units are meant, on both clients.</summary>
    private bool IsOwn(OrvUnit unit) =>
        (Root.Battle.IsLockStep ? Root.Battle.GetPVPTeam(unit.uTeamId) : unit.uTeamId) == OrvUnitMgr.PlayerTeam;
}
