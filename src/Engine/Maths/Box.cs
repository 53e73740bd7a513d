/*
 * Describes an axis-aligned box by its centre and half its size. Between turns two corners into
 * that form, and Around and With rely on it after taking minima and maxima. Contains and Touches
 * need no corners, since they measure from the centre.
 */
namespace Engine;

/// <summary>A box along the axes.</summary>
public struct Box(Vector3 center, Vector3 halfSize)
{
    public Vector3 Center = center;
    public Vector3 HalfSize = halfSize;

    public readonly Vector3 Min => Center - HalfSize;
    public readonly Vector3 Max => Center + HalfSize;
    public readonly Vector3 Size => HalfSize * 2;

    /// <summary>
    /// Expects min to be no greater than max on each axis: swapped corners give a negative half
    /// size, with which Contains is false for every point.
    /// </summary>
    public static Box Between(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    /// <summary>The smallest box around all points; an empty one at the origin when there are none.</summary>
    public static Box Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            return default;
        Vector3 min = points[0], max = points[0];
        foreach (Vector3 point in points)
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        return Between(min, max);
    }

    public readonly Box With(Vector3 point) => Between(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public readonly Box With(Box other) => Between(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly bool Contains(Vector3 point)
    {
        Vector3 d = point - Center;
        // The faces belong to the box: with centre 4 and half size 2, both 2 and 6 are inside.
        return MathF.Abs(d.X) <= HalfSize.X && MathF.Abs(d.Y) <= HalfSize.Y && MathF.Abs(d.Z) <= HalfSize.Z;
    }

    public readonly bool Touches(Box other)
    {
        // Centres 0 and 5 with half sizes 2 and 3 just touch, as 5 <= 5.
        Vector3 d = other.Center - Center, reach = HalfSize + other.HalfSize;
        return MathF.Abs(d.X) <= reach.X && MathF.Abs(d.Y) <= reach.Y && MathF.Abs(d.Z) <= reach.Z;
    }

    public override readonly string ToString() => $"{Center} ± {HalfSize}";
}
