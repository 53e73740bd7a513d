/*
 * Takes movement orders for one unit as an OrvAI behaviour: go to a point, follow waypoints,
 * follow a track at a given distance, or stop. The path and track orders accept a handler for the
 * end of the way, which may be null, and the state properties let callers ask about progress.
 */
using Engine;

namespace Orvane;

/// <summary>Moves a soldier or carrier.</summary>
public class OrvUnitMove(OrvAIer _aier, OrvAIBase? data) : OrvAI(_aier, data)
{
    /// <summary>False: the unit only turns.</summary>
    public bool CanMoved = true;

    /// <summary>
    /// Callers can set this, while RotationSpeed can only be read.
    /// </summary>
    public float MoveSpeed { get; set; }
    public float RotationSpeed => throw new NotImplementedException();
    public bool isMoving => throw new NotImplementedException();
    public bool IsReachEnd => throw new NotImplementedException();

    public bool Move2Point(fVector3 position) => throw new NotImplementedException();

    public bool Move2Path(List<Vector3> waypoints, IReachPathEndHandle? handler) => throw new NotImplementedException();

    public bool Move2Track(List<Vector3> waypoints, float dis, IReachPathEndHandle? handler) =>
        throw new NotImplementedException();

    public void StopMove() => throw new NotImplementedException();

    public void SetAttackTarget(OrvUnit? target) => throw new NotImplementedException();

    public bool HasReachEnd() => throw new NotImplementedException();

    public void EnableSteer(bool enable) => throw new NotImplementedException();
}
