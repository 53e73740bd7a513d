/*
 * Keeps a box as a centre and half extents, from which the corners and the size are computed on
 * demand. Code that grows a box works on corners and converts back through FromMinMax, while the
 * tests for points and other boxes compare distances between centres.
 */
namespace Engine;

/// <summary>An axis-aligned bounding box.</summary>
public struct BoundingBox(Vector3 center, Vector3 halfExtents)
{
    public Vector3 Center = center;
    public Vector3 HalfExtents = halfExtents;

    public readonly Vector3 Min => Center - HalfExtents;
    public readonly Vector3 Max => Center + HalfExtents;
    public readonly Vector3 Size => HalfExtents * 2;

    /// <summary>
    /// A min of 2 and a max of 6 on an axis give a centre of 4 and a half extent of 2.
    /// </summary>
    public static BoundingBox FromMinMax(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    /// <summary>The smallest box around all points; an empty one at the origin when there are none.</summary>
    public static BoundingBox FromPoints(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            return default;
        // Starting from the first point, not from zero, keeps the origin out unless the points
        // surround it.
        Vector3 min = points[0], max = points[0];
        foreach (Vector3 point in points)
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        return FromMinMax(min, max);
    }

    public readonly BoundingBox Union(Vector3 point) => FromMinMax(Vector3.Min(Min, point), Vector3.Max(Max, point));
    /// <summary>
    /// A default box counts as a point at the origin, so a union with it stretches to there.
    /// </summary>
    public readonly BoundingBox Union(BoundingBox other) => FromMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly bool Contains(Vector3 point)
    {
        Vector3 d = point - Center;
        return MathF.Abs(d.X) <= HalfExtents.X && MathF.Abs(d.Y) <= HalfExtents.Y && MathF.Abs(d.Z) <= HalfExtents.Z;
    }

    public readonly bool Intersects(BoundingBox other)
    {
        // Boxes overlap when their centres are no further apart on each axis than both half
        // extents together; touching faces count.
        Vector3 d = other.Center - Center, reach = HalfExtents + other.HalfExtents;
        return MathF.Abs(d.X) <= reach.X && MathF.Abs(d.Y) <= reach.Y && MathF.Abs(d.Z) <= reach.Z;
    }

    public override readonly string ToString() => $"{Center} ± {HalfExtents}";
}
