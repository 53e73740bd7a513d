using Engine;

namespace Orvane.Unit;

/// <summary>
/// One side's fire line: its groups are deployed behind it. The side's foremost unit pushes it forward; without one it falls
/// back, faster and faster. Points on the ground are (x, z).
/// </summary>
internal sealed class FireLine
{
    /// <summary>Turns the setting into an increase a second.</summary>
    private const float AccelerationFactor = 5;

    /// <summary>How far the rear point stays behind the hindmost unit.</summary>
    private const float RearDistance = 2;

    private readonly Vector2 rest;
    private readonly Vector2 rearRest;
    private readonly float maxDistance;
    private readonly float offset;
    private readonly float startSpeed;
    private readonly float acceleration;
    private float retractSpeed;

    /// <summary>Where the line was before this tick; units push it only beyond.</summary>
    private float lastDistance;

    /// <summary>How far the hindmost of the tick's units has come; below 0 for none yet.</summary>
    private float hindmost;

    /// <summary>A side that has no line: its points stay at the origin.</summary>
    public FireLine(Vector2 basePoint = default, Vector2 direction = default) => (BasePoint, Direction) = (basePoint, direction);

    /// <param name="rest">Where the line lies while no unit pushes it.</param>
    public FireLine(Vector2 basePoint, Vector2 enemyBase, Vector2 rest, OrvTableMgr tables)
        : this(basePoint, (enemyBase - basePoint).Normalized)
    {
        this.rest = Point = rest;
        rearRest = RearPoint = (rest + basePoint) / 2;
        maxDistance = Vector2.Distance(enemyBase, rest);
        offset = tables.GetSetting(OrvGlobalDataId.FireLineOffset);
        startSpeed = tables.GetSetting(OrvGlobalDataId.FireLineRetractSpeed);
        acceleration = AccelerationFactor * tables.GetSetting(OrvGlobalDataId.FireLineRetractAcceleration);
    }

    public Vector2 BasePoint { get; }

    /// <summary>Where the side attacks.</summary>
    public Vector2 Direction { get; }

    public Vector2 Point { get; private set; }
    public Vector2 RearPoint { get; private set; }

    /// <summary>1: pushed forward, -1: falling back, 0: at rest.</summary>
    public int MoveDirection { get; private set; }

    public bool IsCrossedAt(Vector2 position) => Vector2.Dot(position - rest, Direction) > Vector2.Distance(Point, rest);

    /// <summary>How far ahead of the position the line lies.</summary>
    public float DistanceFrom(Vector2 position) => Vector2.Dot(Point - position, Direction);

    /// <summary>Begins a tick in which units move; each of them then pushes.</summary>
    public void Retract(float dt)
    {
        hindmost = -1;
        lastDistance = Vector2.Distance(Point, rest);
        MoveDirection = lastDistance > 0 ? -1 : 0;
        if (lastDistance > 0)
            Point = FallBack(Point, rest, dt);
        if (Vector2.Distance(RearPoint, rearRest) > 0)
            RearPoint = FallBack(RearPoint, rearRest, dt);
    }

    public void Push(Vector2 position)
    {
        float advance = Vector2.Dot(Direction, position - rearRest);
        if (hindmost < 0 || hindmost > advance)
            hindmost = advance;
        float ahead = Math.Min(offset + Vector2.Dot(Direction, position - rest), maxDistance);
        if (ahead > lastDistance)
        {
            Point = rest + Direction * ahead;
            MoveDirection = 1;
            retractSpeed = startSpeed;
        }
        if (hindmost > 0)
        {
            RearPoint = rearRest + Direction * Math.Max(hindmost - RearDistance, 0);
            retractSpeed = startSpeed;
        }
    }

    private Vector2 FallBack(Vector2 point, Vector2 goal, float dt)
    {
        point = Vector2.MoveTowards(point, goal, retractSpeed * dt);
        retractSpeed += acceleration * dt;
        return point;
    }
}
