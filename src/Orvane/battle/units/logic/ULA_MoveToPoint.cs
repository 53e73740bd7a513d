/*
 * Leads a unit through the level's groups of points, with its progress kept in the soldier's
 * mTargetPathIndex and mTargetPathPosition. Update first gives way to a target, a wait after a hit
 * and the fire line. Then it picks a first point while the index is below 0, or lets Walk watch
 * the way to the present one. Walk calls GoToNextGroup on arrival, and LastTargetPos tells it how
 * long the present stretch is.
 */
using Engine;

namespace Orvane;

/// <summary>Walks the path that the level lays out for the unit's team, from one group of points to the next.</summary>
public class ULA_MoveToPoint(OrvAIer aier, OrvAIBase? data) : ULA_Walk<ULA_MoveToPoint_Data>(aier, data)
{
    /// <summary>Squared distance at which a unit has left one point, or nearly reached the next.</summary>
    private static readonly fInt Near = 5;

    private static readonly fInt Half = 0.5f;

    /// <summary>Where the way to the present point began.</summary>
    private fVector3 LastTargetPos;

    /// <summary>
    /// The TeamID for which mTeamID was computed; a unit that changes sides gets a new value at the
    /// next read of teamID.
    /// </summary>
    private int ownTeam = -1;
    private int mTeamID = -1;
    private int mGroupCount = -1;

    /// <summary>Whose path the unit walks: two players against each other see themselves as team 1.</summary>
    public int teamID
    {
        get
        {
            if (ownTeam != Attribute.TeamID)
            {
                ownTeam = Attribute.TeamID;
                mTeamID = Root.Battle.GetPVPTeam(ownTeam);
            }
            return mTeamID;
        }
    }

    public int GroupCount
    {
        get
        {
            // The remainder maps teams of 10 and more onto the same paths: 11 walks the path of 1.
            // Without level data the count is 0.
            if (mGroupCount < 0)
                mGroupCount = Root.LevelData?.GetGroupCount(teamID % 10, Unit.Tag) ?? 0;
            return mGroupCount;
        }
    }

    /// <summary>
    /// With a buff the hit doesn't hold the unit: UpdateWait still counts the time but returns
    /// false, and Update walks on.
    /// </summary>
    protected override bool WaitsStanding => Values.buffID <= 0;

    public override void Update(float _dt)
    {
        // The order matters: while there is a target UpdateWait isn't called, so the wait doesn't
        // run down during a fight.
        if (Attribute.EnemyTarget is not null || UpdateWait(_dt) || UpdateFireLine(_dt))
            return;
        if (Soldier is not { mNormalState: true } soldier)
            return;
        if (soldier.mTargetPathIndex < 0)
        {
            SetTargetPosition(teamID, Unit.CurPos, Unit.Tag);
            soldier.Move2Point(soldier.mTargetPathPosition);
            LastTargetPos = Unit.CurPos;
        }
        else if (soldier.mTargetPathIndex >= GroupCount)
        {
            // GoToNextGroup never stores an index this high. Such a unit is just sent to its last
            // position again whenever it stands.
            if (soldier.Mover is { isMoving: false })
                soldier.Move2Point(soldier.mTargetPathPosition);
        }
        else
        {
            Walk(soldier);
        }
    }

    /// <summary>Chooses the first point: one ahead of the unit, for carriers one at the path's end.</summary>
    public void SetTargetPosition(int team, Vector3 pos, string tag)
    {
        OrvSoldierAttribute soldier = Soldier!;
        int index = -1;
        OrvPathData? point = Unit.UnitType == OrvUnitType.SUT_CARRIER
            ? Root.LevelData?.GetLastPathTarget(team % 10, tag, out index)
            : Root.LevelData?.GetNearestPathTarget(team % 10, pos, tag, out index, Root.Random);
        if (point is null)
        {
            // The index stays below 0, so the next Update that gets this far looks for a point
            // again.
            soldier.mTargetPathPosition = Unit.CurPos;
            return;
        }
        soldier.mTargetPathIndex = index;
        soldier.mTargetPathPosition = point.worldPosition;
    }

    protected override void ReactToHit()
    {
        if (Values.buffID > 0 && Attribute.MoveSpeedDamp.EqualSource())
            Root.SkillMgr.CreateBuff(Values.buffID, Unit, 0, 0, 0, 0, -1);
        else
            base.ReactToHit();
    }

    private void Walk(OrvSoldierAttribute soldier)
    {
        fVector3 goal = soldier.mTargetPathPosition;
        // Squared like the other distances: for a stretch of 10 halfWay is 25, and a unit 6 from
        // its goal has a left of 36, so it is in the first half.
        fInt halfWay = ((LastTargetPos - goal) * Half).sqrMagnitude;
        fInt left = (Unit.CurPos - goal).sqrMagnitude;
        // A halfWay of 0 means the stretch has no length; without this test each position would
        // count as its first half.
        bool isInFirstHalf = halfWay != 0 && left >= halfWay;
        if (isInFirstHalf && (LastTargetPos - Unit.CurPos).sqrMagnitude > Near)
            return;
        OrvUnitMove? mover = soldier.Mover;
        if (mover is not null && IsGoingTo(mover, goal) && HasArrived(mover, left, halfWay))
            GoToNextGroup(soldier);
        else if (mover is not { isMoving: true } || mover.CurPathTarget.TargetPosition != goal)
            soldier.Move2Point(goal);
    }

    private static bool IsGoingTo(OrvUnitMove mover, fVector3 goal) =>
        mover.CurPathTarget.Type == OrvUnitMove.MTargetType.MTT_POINT && mover.CurPathTarget.TargetPosition == goal;

    /// <summary>
    /// Past the middle, a mover at its end counts as arrived even if it stopped farther from the
    /// point than Near allows.
    /// </summary>
    private bool HasArrived(OrvUnitMove mover, fInt left, fInt halfWay) => Values.ContinuousMove == 0
        ? left <= Near || left < halfWay && mover.IsReachEnd
        : mover.IsReachEnd;

    private void GoToNextGroup(OrvSoldierAttribute soldier)
    {
        // Set even when no group follows. The stretch then has length 0, and Walk brings a unit
        // that was pushed away back to the last point.
        LastTargetPos = soldier.mTargetPathPosition;
        int next = soldier.mTargetPathIndex + 1;
        if (next >= GroupCount)
            return;
        // A group without points ends the way.
        if (Root.LevelData!.GetNearestPathTarget(teamID % 10, next, Root.Random, Unit.Tag) is not { } point)
            return;
        soldier.mTargetPathIndex = next;
        soldier.mTargetPathPosition = point.worldPosition;
        soldier.Move2Point(soldier.mTargetPathPosition);
    }
}
