using Engine;

namespace Orvane.Unit;

/// <summary>
/// The fire line: the player deploys groups behind it. The player's foremost unit pushes it forward; without one it falls
/// back, faster and faster. Points on the ground are (x, z); of the two sides only the first has a line.
/// </summary>
public partial class OrvUnitMgr
{
    /// <summary>Turns the setting into an increase a second.</summary>
    private const float AccelerationFactor = 5;

    /// <summary>How far the rear point stays behind the hindmost unit.</summary>
    private const float RearDistance = 2;

    private readonly Vector2[] mBasePoints = new Vector2[2];
    private readonly Vector2[] mAttackDirections = new Vector2[2];
    private readonly Vector2[] mDefaultFirePoints = new Vector2[2];
    private readonly Vector2[] mCurrentFirePoints = new Vector2[2];
    private readonly Vector2[] mCurrentMinFirePoints = new Vector2[2];

    /// <summary>1: pushed forward, -1: falling back, 0: at rest.</summary>
    private readonly int[] mFireLineMoveDirections = new int[2];

    private Vector2 mMinDefaultFirePoint;
    private float mMaxFireLineDistance;
    private float mFireLineOffset;
    private float mFireLineRetractDefaultSpeed;
    private float mFireLineRetractSpeed;
    private float mFireLineRetractAcceleration;

    /// <summary>Where the line was before this tick; units push it only beyond.</summary>
    private float currentFirePointDis;

    /// <summary>How far the hindmost of the tick's units has come; below 0 for none yet.</summary>
    private float currentMinFPLate;

    public Vector2 GetBasePoint(int teamIndex) => mBasePoints[teamIndex];

    public Vector2 GetAttackDirection(int teamIndex) => mAttackDirections[teamIndex];

    public Vector3 GetCurrentFirePoint(int teamIndex) => mCurrentFirePoints[teamIndex].To3D(0);

    public Vector3 GetCurrentMinFirePoint(int teamIndex) => mCurrentMinFirePoints[teamIndex].To3D(0);

    public int GetFireLineMoveDirection(int teamIndex) => mFireLineMoveDirections[teamIndex];

    /// <summary>Whether the fire line keeps a group from coming there; some groups may cross it.</summary>
    public bool IsCrossFireLine(int groupId, Vector3 pos, int teamIndex) =>
        mRoot.TableMgr.GetGroupData(groupId) is not { } group ||
        group._UnitGroupCrossFire && IsCrossFireLine(pos, teamIndex);

    public bool IsCrossFireLine(Vector3 pos, int teamIndex)
    {
        Vector2 rest = mDefaultFirePoints[teamIndex];
        return Vector2.Dot(pos.To2D() - rest, mAttackDirections[teamIndex]) >
            Vector2.Distance(mCurrentFirePoints[teamIndex], rest);
    }

    /// <summary>How far ahead of the point the fire line lies.</summary>
    public float GetFireLineDis(Vector3 pos, int teamIndex) =>
        Vector2.Dot(mCurrentFirePoints[teamIndex] - pos.To2D(), mAttackDirections[teamIndex]);

    private void SetUpFireLine()
    {
        if (mRoot.LevelData?.mLevelBattleLines is not { Count: > 0 } lines)
            return;
        Vector2 start = Line(Constants.BATTLELINE_START_ID), end = Line(Constants.BATTLELINE_END_ID);
        Vector2 first = Line(Constants.BATTLELINE_INIT_ID);
        if (mRoot.Battle.startInfo is { pvpTeamID: > 1 })
        {
            // The player stands on the other end; the first fire line is as far from there.
            first = end - (first - start);
            (start, end) = (end, start);
        }
        (mBasePoints[0], mBasePoints[1]) = (start, end);
        mAttackDirections[0] = (end - start).Normalized;
        mAttackDirections[1] = mAttackDirections[0] * -1;
        mDefaultFirePoints[0] = mCurrentFirePoints[0] = first;
        mMinDefaultFirePoint = mCurrentMinFirePoints[0] = (first + start) / 2;
        mMaxFireLineDistance = Vector2.Distance(end, first);
        mFireLineOffset = mRoot.TableMgr.GetSetting(OrvGlobalDataId.FireLineOffset);
        mFireLineRetractDefaultSpeed = mRoot.TableMgr.GetSetting(OrvGlobalDataId.FireLineRetractSpeed);
        mFireLineRetractAcceleration = AccelerationFactor * mRoot.TableMgr.GetSetting(OrvGlobalDataId.FireLineRetractAcceleration);

        Vector2 Line(int id) => lines.GetValueOrDefault(id).To2D();
    }

    private void RetractFireLine(float _dt)
    {
        currentMinFPLate = -1;
        currentFirePointDis = Vector2.Distance(mCurrentFirePoints[0], mDefaultFirePoints[0]);
        mFireLineMoveDirections[0] = currentFirePointDis > 0 ? -1 : 0;
        if (currentFirePointDis > 0)
            Retract(ref mCurrentFirePoints[0], mDefaultFirePoints[0], _dt);
        if (Vector2.Distance(mCurrentMinFirePoints[0], mMinDefaultFirePoint) > 0)
            Retract(ref mCurrentMinFirePoints[0], mMinDefaultFirePoint, _dt);
    }

    private void Retract(ref Vector2 point, Vector2 rest, float _dt)
    {
        point = Vector2.MoveTowards(point, rest, mFireLineRetractSpeed * _dt);
        mFireLineRetractSpeed += mFireLineRetractAcceleration * _dt;
    }

    private void PushFireLine(OrvUnit unit)
    {
        if (!unit.unitCreateFire || unit.uTeamId != PlayerTeam)
            return;
        Vector2 position = unit.CurPosV3.To2D(), direction = mAttackDirections[0];
        float come = Vector2.Dot(direction, position - mMinDefaultFirePoint);
        if (currentMinFPLate < 0 || currentMinFPLate > come)
            currentMinFPLate = come;
        float ahead = Math.Min(
            mFireLineOffset + Vector2.Dot(direction, position - mDefaultFirePoints[0]), mMaxFireLineDistance);
        if (ahead > currentFirePointDis)
        {
            mCurrentFirePoints[0] = mDefaultFirePoints[0] + direction * ahead;
            mFireLineMoveDirections[0] = 1;
            mFireLineRetractSpeed = mFireLineRetractDefaultSpeed;
        }
        if (currentMinFPLate > 0)
        {
            mCurrentMinFirePoints[0] = mMinDefaultFirePoint + direction * Math.Max(currentMinFPLate - RearDistance, 0);
            mFireLineRetractSpeed = mFireLineRetractDefaultSpeed;
        }
    }
}
