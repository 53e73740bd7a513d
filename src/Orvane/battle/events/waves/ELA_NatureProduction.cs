/*
 * Works through Data.Productions by index, with one production run at a time. Prepare loads the
 * wait and the run for the present index, and OnUpdateEvent lets the wait pass before it drives
 * the run. When the run reports false, NextProduction moves the index on or disables the event.
 * The run calls back CreateUnit for the units it sends.
 */
using Engine;

namespace Orvane;

/// <summary>Sends units in waves, from one production point after the other. Ends with the last.</summary>
public class ELA_NatureProduction(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvEDNatureProduction>(aier, data)
{
    private OrvProductionRun? mProductionRun;
    private int mCurProductionIndex;

    /// <summary>Seconds to wait before the point.</summary>
    private float mPreTime;

    private float mTimer;

    /// <summary>The waves' team as this client numbers it.</summary>
    private int Team => Root.Battle.GetPVPTeam((int)Data.TeamID);

    public override void OnDisable()
    {
        base.OnDisable();
        SendHint(Data.EndHint);
    }

    public override void InactiveEvent()
    {
        base.InactiveEvent();
        // Only a production that has started sends this message, which carries the same id as the
        // one from OnStart but doesn't set active.
        if (HasStarted && Data.showPreTime)
            Root.Orv2Qor.Collect(new OrvProductionStartMsg { mCommand = { id = Data.id } });
    }

    protected override void OnStart()
    {
        Prepare();
        // Without a first run neither the hint nor the countdown is announced.
        if (mProductionRun is null)
            return;
        SendHint(Data.StartHint);
        if (!Data.showPreTime)
            return;
        Vector3 position = Data.Place;
        Root.Orv2Qor.Collect(new OrvProductionStartMsg
        {
            mCommand =
            {
                tartPosX = position.X, tartPosY = position.Y, tartPosZ = position.Z, timeSpan = mPreTime, teamId = Data.TeamID,
                id = Data.id, active = true,
            },
        });
    }

    protected override void OnUpdateEvent(float _dt)
    {
        // While the enemy team is full, both the wait and the run stand still.
        if (Data.TeamID == OrvUnitMgr.EnemyTeam && Root.UnitMgr.GetSoldierCount(Team) >= OrvUnitMgr.MaxTeam2UnitCount)
            return;
        mTimer += _dt;
        // Without a run the comparison is with null, not false, so the event doesn't move on.
        if (mTimer >= mPreTime && mProductionRun?.Update(_dt) == false)
            NextProduction();
    }

    private void NextProduction()
    {
        if (mCurProductionIndex >= Data.Productions!.Count - 1)
        {
            Disable();
            return;
        }
        mCurProductionIndex++;
        // The next point's wait is counted from zero.
        mTimer = 0;
        Prepare();
    }

    /// <summary>Sets up the present point. Without one of this id the run before it stays.</summary>
    private void Prepare()
    {
        // A list of waits may be shorter than that of the points: with one wait and two points,
        // the second starts without any.
        mPreTime = mCurProductionIndex < Data.TimeSpans?.Count ? Data.TimeSpans[mCurProductionIndex] : 0;
        if (mCurProductionIndex >= (Data.Productions?.Count ?? 0))
            LogFault("it names no production point");
        else if (Root.TableMgr.ProductionSet?.GetPoint((int)Data.Productions![mCurProductionIndex]) is { } point)
            mProductionRun = new OrvProductionRun(point, CreateUnit);
        else
            LogFault($"there is no production point {Data.Productions![mCurProductionIndex]}");
    }

    private void CreateUnit(int row)
    {
        OrvUnit? unit = Root.UnitMgr.CreateUnitParam().UnitData(row).Pos(Data.Place).Dir(Data.Facing)
            .Teamid(Team).Tag(Data.UnitTag).GuideTarget(Data.GuideTarget).GenerateUnit();
        if (unit is null)
            LogFault($"there is no unit {row}");
        unit?.Active();
    }
}
