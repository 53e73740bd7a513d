using Engine;

namespace Orvane.Unit;

/// <summary>
/// The sides' bases and fire lines; side 0 is the local player's. The other side has a line only in a lock-step battle, where
/// each client must know the line that its opponent sees.
/// </summary>
public partial class OrvUnitMgr
{
    private readonly FireLine[] mFireLines = [new(), new()];

    public Vector2 GetBasePoint(int teamIndex) => mFireLines[teamIndex].BasePoint;

    public Vector2 GetAttackDirection(int teamIndex) => mFireLines[teamIndex].Direction;

    public Vector3 GetCurrentFirePoint(int teamIndex) => mFireLines[teamIndex].Point.To3D(0);

    public Vector3 GetCurrentMinFirePoint(int teamIndex) => mFireLines[teamIndex].RearPoint.To3D(0);

    /// <summary>1: pushed forward, -1: falling back, 0: at rest.</summary>
    public int GetFireLineMoveDirection(int teamIndex) => mFireLines[teamIndex].MoveDirection;

    /// <summary>Whether the fire line keeps a group from coming there; some groups may cross it.</summary>
    public bool IsCrossFireLine(int groupId, Vector3 pos, int teamIndex) =>
        mRoot.TableMgr.GetGroupData(groupId) is not { } group ||
        group._UnitGroupCrossFire && IsCrossFireLine(pos, teamIndex);

    public bool IsCrossFireLine(Vector3 pos, int teamIndex) => mFireLines[teamIndex].IsCrossedAt(pos.To2D());

    /// <summary>How far ahead of the point the fire line lies.</summary>
    public float GetFireLineDis(Vector3 pos, int teamIndex) => mFireLines[teamIndex].DistanceFrom(pos.To2D());

    /// <summary>The side whose line a team's units wait at. In lock-step, third teams take the level's first side.</summary>
    internal int FireLineSide(int team)
    {
        if (!mRoot.Battle.IsLockStep)
            return 0;
        return (team is PlayerTeam or EnemyTeam ? team : mRoot.Battle.GetPVPTeam(PlayerTeam)) - PlayerTeam;
    }

    private void SetUpFireLines()
    {
        if (mRoot.LevelData?.mLevelBattleLines is not { Count: > 0 } lines)
            return;
        Vector2 start = Line(Constants.BATTLELINE_START_ID), end = Line(Constants.BATTLELINE_END_ID);
        Vector2 rest = Line(Constants.BATTLELINE_INIT_ID);
        // Who attacks from the other end has as much ground to begin with.
        var own = new FireLine(start, end, rest, mRoot.TableMgr);
        var other = new FireLine(end, start, end - (rest - start), mRoot.TableMgr);
        if (mRoot.Battle.startInfo is { pvpTeamID: > 1 })
            (own, other) = (other, own);
        mFireLines[0] = own;
        mFireLines[1] = mRoot.Battle.IsLockStep ? other : new(other.BasePoint, own.Direction * -1);

        Vector2 Line(int id) => lines.GetValueOrDefault(id).To2D();
    }

    private void RetractFireLines(float _dt)
    {
        foreach (FireLine line in mFireLines)
            line.Retract(_dt);
    }

    private void PushFireLine(OrvUnit unit)
    {
        int team = unit.uTeamId;
        if (unit.unitCreateFire && (team == PlayerTeam || team == EnemyTeam && mRoot.Battle.IsLockStep))
            mFireLines[team - PlayerTeam].Push(unit.CurPosV3.To2D());
    }
}
