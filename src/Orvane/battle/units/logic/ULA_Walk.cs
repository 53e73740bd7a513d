using static Orvane.ULA_TrackMove_Data;

namespace Orvane;

/// <summary>What all who walk the level share: they stop when they are hit, or close to their team's fire line.</summary>
public abstract class ULA_Walk<TData>(OrvAIer aier, OrvAIBase? data) : ULA_Behaviour<TData>(aier, data)
    where TData : ULA_TrackMove_Data, new()
{
    /// <summary>Seconds since the last hit; below 0: not waiting.</summary>
    private float mNeedWaitTime = -1;

    /// <summary>Whether the unit stands still while it waits.</summary>
    protected virtual bool WaitsStanding => true;

    public override void OnEnable()
    {
        base.OnEnable();
        mNeedWaitTime = -1;
        if (Values.Mode is MPMode.MPM_Safe or MPMode.MPM_Safe_FireLine)
            Unit.OnHitHandle += OnHitCallback;
    }

    public void OnHitCallback(OrvUnit? originator, OrvHitInfo hitinfo)
    {
        ReactToHit();
        mNeedWaitTime = 0;
    }

    /// <summary>True: the unit waits in this tick.</summary>
    public bool UpdateWait(float _dt)
    {
        if (mNeedWaitTime < 0)
            return false;
        mNeedWaitTime += _dt;
        if (mNeedWaitTime < Values.WaitTime)
            return WaitsStanding;
        mNeedWaitTime = -1;
        return false;
    }

    /// <summary>True: the unit is too close to the fire line, and was stopped.</summary>
    public bool UpdateFireLine(float _dt)
    {
        if (Values.Mode is MPMode.MPM_Normal or MPMode.MPM_Safe ||
            Unit.UnitMgr.GetFireLineDis(Unit.CurPos, Unit.UnitMgr.FireLineSide(Attribute.TeamID)) >= Values.WaitDis)
            return false;
        Soldier?.StopMove();
        return true;
    }

    protected virtual void ReactToHit() => Soldier?.StopMove();
}
