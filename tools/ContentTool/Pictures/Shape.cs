/*
 * Describes areas as functions from a point to its distance from the edge. The factory methods
 * make simple shapes; the operators and transforms wrap the functions of existing ones in a new
 * Shape and leave those as they are, so a shape can be used again. Nothing is computed until
 * DistanceTo is called, which then runs the whole chain for that point. After a union,
 * intersection or difference the sign is still right, but the value can differ from the true
 * distance.
 */
using Engine;

namespace ContentTool.Pictures;

/// <summary>A 2D shape as a signed distance function, negative inside.</summary>
public sealed class Shape(Func<Vector2, float> distance)
{
    public float DistanceTo(Vector2 point) => distance(point);

    public static Shape Disc(float x, float y, float radius) => new(p => (p - new Vector2(x, y)).Length - radius);

    /// <param name="x">Of its centre.</param>
    /// <param name="round">The radius of its corners.</param>
    public static Shape Box(float x, float y, float width, float height, float round = 0) => new(p =>
    {
        // Both are measured from a box smaller by round on each side. For Box(0, 0, 38, 50, 7) the
        // point (19, 0) gives 7 and -18, so 7 + 0 - 7 = 0: on the edge. Width and height hold only
        // while round is at most half the shorter side.
        float away = MathF.Abs(p.X - x) - width / 2 + round, above = MathF.Abs(p.Y - y) - height / 2 + round;
        return new Vector2(MathF.Max(away, 0), MathF.Max(above, 0)).Length + MathF.Min(MathF.Max(away, above), 0) - round;
    });

    /// <summary>A polygon through the points.</summary>
    public static Shape Polygon(params (float X, float Y)[] corners) => new(p =>
    {
        float least = float.MaxValue;
        bool isInside = false;
        for (int i = 0, before = corners.Length - 1; i < corners.Length; before = i++)
        {
            Vector2 from = At(corners[before]), to = At(corners[i]);
            least = MathF.Min(least, ToSegment(p, from, to));
            // Counts the edges that a ray to the right crosses; an odd number means inside. A
            // level edge fails the first test, so the division never has a zero divisor.
            if (from.Y > p.Y != to.Y > p.Y && p.X < (from.X - to.X) * (p.Y - to.Y) / (from.Y - to.Y) + to.X)
                isInside = !isInside;
        }
        return isInside ? -least : least;
    });

    /// <summary>A stroke with round ends.</summary>
    public static Shape Line(float width, params (float X, float Y)[] points) => new(p =>
    {
        float least = float.MaxValue;
        for (int i = 1; i < points.Length; i++)
            least = MathF.Min(least, ToSegment(p, At(points[i - 1]), At(points[i])));
        return least - width / 2;
    });

    /// <summary>A stroked arc. 0 degrees is at the right, 90 at the top.</summary>
    public static Shape Arc(float x, float y, float radius, float from, float to, float width)
    {
        const int Pieces = 24;
        // 25 points give 24 straight pieces; over half a circle, each spans 7.5 degrees.
        return Line(width, [.. Enumerable.Range(0, Pieces + 1).Select(i => OnCircle(x, y, radius, Maths.Lerp(from, to, i / (float)Pieces)))]);
    }

    /// <summary>A star or, with points hardly nearer inside than outside, a regular polygon.</summary>
    public static Shape Star(float x, float y, int points, float outer, float inner) =>
        Polygon([.. Enumerable.Range(0, points * 2).Select(i => OnCircle(x, y, i % 2 == 0 ? outer : inner, 90 + i * 180f / points))]);

    /// <summary>The union.</summary>
    public static Shape operator |(Shape a, Shape b) => new(p => MathF.Min(a.DistanceTo(p), b.DistanceTo(p)));

    /// <summary>The intersection.</summary>
    public static Shape operator &(Shape a, Shape b) => new(p => MathF.Max(a.DistanceTo(p), b.DistanceTo(p)));

    /// <summary>The difference.</summary>
    public static Shape operator -(Shape a, Shape b) => new(p => MathF.Max(a.DistanceTo(p), -b.DistanceTo(p)));

    /// <summary>Offset outwards, which rounds its corners; a negative amount shrinks it.</summary>
    public Shape Grow(float by) => new(p => distance(p) - by);

    public Shape Move(float x, float y) => new(p => distance(p - new Vector2(x, y)));

    /// <param name="degrees">Anticlockwise, about the origin.</param>
    public Shape Turn(float degrees)
    {
        (float sine, float cosine) = MathF.SinCos(degrees * Maths.DegreesToRadians);
        // The point is turned backwards, which turns the shape forwards.
        return new(p => distance(new(p.X * cosine + p.Y * sine, p.Y * cosine - p.X * sine)));
    }

    /// <summary>
    /// Multiplying again keeps distances in the outer units, so that a later Grow isn't scaled. The
    /// factor must be positive.
    /// </summary>
    public Shape Scale(float by) => new(p => distance(p / by) * by);

    /// <summary>Mirrored horizontally.</summary>
    public Shape Mirror() => new(p => distance(new(-p.X, p.Y)));

    private static (float X, float Y) OnCircle(float x, float y, float radius, float degrees)
    {
        (float sine, float cosine) = MathF.SinCos(degrees * Maths.DegreesToRadians);
        return (x + cosine * radius, y + sine * radius);
    }

    private static Vector2 At((float X, float Y) point) => new(point.X, point.Y);

    private static float ToSegment(Vector2 point, Vector2 from, Vector2 to)
    {
        Vector2 way = to - from;
        // Clamped to the segment's ends; a segment of no length counts as a point, which avoids
        // dividing by zero.
        float fraction = way.LengthSquared > 0 ? Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared, 0, 1) : 0;
        return (point - from - way * fraction).Length;
    }
}
