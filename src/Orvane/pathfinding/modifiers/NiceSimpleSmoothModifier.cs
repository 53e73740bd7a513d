/*
 * Replaces the points of a path with a smoother line, computed by one of four methods. Apply picks
 * the method by smoothType and passes its list to ReplacePoints. A smoother only reads the path it
 * gets and returns either that same list, for unchanged, or a new one from ListPool; it must not
 * release the path itself, since ReplacePoints does so when the lists differ. The settings are
 * read anew in each run, and two helpers write a raised value back to the field.
 */
using System.Runtime.InteropServices;
using Engine;

namespace Orvane;

/// <summary>Rounds the corners of a path. Units use <see cref="SmoothType.OffsetSimple"/>.</summary>
public class NiceSimpleSmoothModifier : NicePathModifier
{
    /// <summary>
    /// Each pass of SmoothOffsetSimple doubles the corner points, so 12 passes already make 4096
    /// points of one corner.
    /// </summary>
    private const int MostIterations = 12;
    /// <summary>
    /// SampleByLength raises maxSegmentLength to at least this, which keeps its divisor above zero.
    /// </summary>
    private const float LeastSegment = 0.005f;

    public SmoothType smoothType = SmoothType.Simple;

    /// <summary>How often each segment is halved, where it isn't sampled by length.</summary>
    public int subdivisions = 2;
    /// <summary>
    /// Counts the Relax passes of Simple and the corner-doubling passes of OffsetSimple; the other
    /// two types ignore it.
    /// </summary>
    public int iterations = 2;

    /// <summary>How far <see cref="SmoothType.Simple"/> pulls a point towards its neighbours, from 0 to 1.</summary>
    public float strength = 0.5f;

    /// <summary>Has <see cref="SmoothType.Simple"/> sample the path by length.</summary>
    public bool uniformLength = true;

    /// <summary>The distance between samples in world units.</summary>
    public float maxSegmentLength = 2;
    /// <summary>
    /// Scales the line between a point's two neighbours into the offset of its Bezier control
    /// points. At 0 they fall on the segment's ends, and the segments stay straight.
    /// </summary>
    public float bezierTangentLength = 0.4f;

    /// <summary>How far <see cref="SmoothType.OffsetSimple"/> pushes a corner outwards, in world units.</summary>
    public float offset = 0.2f;

    /// <summary>
    /// The length of the tangents of <see cref="SmoothType.CurvedNonuniform"/>, as a fraction of the segment's.
    /// </summary>
    public float factor = 0.1f;

    public enum SmoothType
    {
        Simple = 0,
        Bezier = 1,
        OffsetSimple = 2,
        CurvedNonuniform = 3,
    }

    public override ModifierData input => ModifierData.All;

    /// <summary>
    /// RunModifiers reads this after Apply, to convert the path for the next modifier.
    /// </summary>
    public override ModifierData output => iterations == 0 && smoothType == SmoothType.Simple && !uniformLength
        ? ModifierData.Vector
        : ModifierData.VectorPath;

    public override void Apply(Path p, ModifierData source)
    {
        if (p.vectorPath is null)
        {
            DebugUtils.LogWarning("Can't process NULL path (has another modifier logged an error?)");
            return;
        }
        // The old list is released only after the smoother has finished reading it. An unknown
        // type passes the same list, which ReplacePoints leaves alone.
        ReplacePoints(p, smoothType switch
        {
            SmoothType.Simple => SmoothSimple(p.vectorPath),
            SmoothType.Bezier => SmoothBezier(p.vectorPath),
            SmoothType.OffsetSimple => SmoothOffsetSimple(p.vectorPath),
            SmoothType.CurvedNonuniform => CurvedNonuniform(p.vectorPath),
            _ => p.vectorPath,
        });
    }

    /// <summary>Takes points along the path, then pulls each towards its neighbours.</summary>
    public List<Vector3> SmoothSimple(List<Vector3> path)
    {
        if (path.Count < 2)
            return path;
        List<Vector3> smooth = uniformLength ? SampleByLength(path) : Subdivide(path);
        for (int i = 0; i < iterations; i++)
            Relax(smooth);
        return smooth;
    }

    /// <summary>
    /// The curve goes through every given point. With 3 points and subdivisions at 2, each of the 2
    /// segments gives 4 points and the end is added once: 9 in all.
    /// </summary>
    public List<Vector3> SmoothBezier(List<Vector3> path)
    {
        int count = CountPointsASegment();
        List<Vector3> smooth = ListPool<Vector3>.Claim();
        for (int i = 0; i < path.Count - 1; i++)
        {
            // At the path's ends the missing neighbour is replaced by the end point itself.
            Vector3 previous = path[Math.Max(i - 1, 0)], next = path[Math.Min(i + 2, path.Count - 1)];
            Vector3 control1 = path[i] + (path[i + 1] - previous) * bezierTangentLength;
            // The next segment's first control point lies exactly opposite this one across path[i
            // + 1], so the curve has no kink there.
            Vector3 control2 = path[i + 1] + (path[i] - next) * bezierTangentLength;
            for (int j = 0; j < count; j++)
                smooth.Add(AstarMath.CubicBezier(path[i], control1, control2, path[i + 1], (float)j / count));
        }
        smooth.Add(path[^1]);
        return smooth;
    }

    /// <summary>
    /// Replaces each corner by two points pushed away from its inner side, as often as <see cref="iterations"/> says.
    /// </summary>
    public List<Vector3> SmoothOffsetSimple(List<Vector3> path)
    {
        if (path.Count <= 2 || iterations <= 0)
            return path;
        if (iterations > MostIterations)
        {
            DebugUtils.LogWarning("A very high iteration count was passed, won't let this one through");
            return path;
        }
        // The ends stay single while the points between them double: one corner and 2 iterations
        // give 3, 4, then 6 points. Both lists get the final size at once, and each pass uses only
        // the front part.
        int corners = path.Count - 2;
        int mostPoints = (corners << iterations) + 2;
        List<Vector3> source = ClaimZeros(mostPoints), target = ClaimZeros(mostPoints);
        for (int i = 0; i < path.Count; i++)
            source[i] = path[i];
        for (int pass = 0; pass < iterations; pass++)
        {
            int count = (corners << pass) + 2;
            for (int i = 0; i < count - 1; i++)
            {
                Vector3 from = source[i], to = source[i + 1];
                target[2 * i] = i == 0 ? from : PushOut(from, from, to, source[i - 1]);
                // The last segment has no next point; what it gives is replaced by the path's end.
                if (i < count - 2)
                    target[2 * i + 1] = PushOut(to, from, to, source[i + 2]);
            }
            // The shift comes after the addition, so this is the last index of the next pass's
            // points: 3 after pass 0 with one corner.
            target[(corners << pass + 1) + 1] = source[count - 1];
            (source, target) = (target, source);
        }
        // The last swap has left the result in source.
        ListPool<Vector3>.Release(target);
        return source;
    }

    public List<Vector3> CurvedNonuniform(List<Vector3> path)
    {
        if (maxSegmentLength <= 0)
        {
            DebugUtils.LogWarning(
                "Max Segment Length is <= 0 which would cause DivByZero-exception or other nasty errors (avoid this)");
            return path;
        }
        if (path.Count < 2)
            return path;
        // Matches the loop below, which samples both at 0 and up to the full length: a segment of
        // 5 at spacing 2 gives 0, 2 and 4, so 3 points.
        int count = 0;
        for (int i = 0; i < path.Count - 1; i++)
            count += (int)(Vector3.Distance(path[i], path[i + 1]) / maxSegmentLength) + 1;

        List<Vector3> smooth = ListPool<Vector3>.Claim(count);
        Vector3 direction = (path[1] - path[0]).Normalized;
        for (int i = 0; i < path.Count - 1; i++)
        {
            Vector3 from = path[i], to = path[i + 1];
            // Adding the unit directions into and out of the point gives a tangent between them.
            // The next segment starts with the same one, which keeps the joint smooth.
            Vector3 nextDirection = i < path.Count - 2
                ? ((path[i + 2] - to).Normalized - (from - to).Normalized).Normalized
                : (to - from).Normalized;
            float length = Vector3.Distance(from, to);
            Vector3 startTangent = direction * length * factor, endTangent = nextDirection * length * factor;
            // A segment of zero length still gives one point, and the check avoids dividing by
            // zero.
            for (float along = 0; along <= length; along += maxSegmentLength)
                smooth.Add(GetPointOnCubic(from, to, startTangent, endTangent, length > 0 ? along * (1 / length) : 0));
            direction = nextDirection;
        }
        // The last sample usually falls short of the end, so it is moved there.
        smooth[^1] = path[^1];
        return smooth;
    }

    /// <summary>A point of the curve that leaves a along one tangent and reaches b along the other.</summary>
    public static Vector3 GetPointOnCubic(Vector3 a, Vector3 b, Vector3 tan1, Vector3 tan2, float t)
    {
        // Hermite weights: t = 0 gives a, t = 1 gives b, and t = 0.5 gives their middle plus an
        // eighth of tan1 minus an eighth of tan2.
        float t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a + (-2 * t3 + 3 * t2) * b + (t3 - 2 * t2 + t) * tan1 + (t3 - t2) * tan2;
    }

    private static List<Vector3> ClaimZeros(int count)
    {
        List<Vector3> list = ListPool<Vector3>.Claim(count);
        // The caller writes by index, which needs the count and not just capacity. SetCount can
        // expose old contents, hence the clearing.
        CollectionsMarshal.SetCount(list, count);
        CollectionsMarshal.AsSpan(list).Clear();
        return list;
    }

    private List<Vector3> SampleByLength(List<Vector3> path)
    {
        maxSegmentLength = MathF.Max(maxSegmentLength, LeastSegment);
        int count = 1;
        for (int i = 0; i < path.Count - 1; i++)
            count += (int)(Vector3.Distance(path[i], path[i + 1]) / maxSegmentLength);

        List<Vector3> samples = ListPool<Vector3>.Claim(count);
        float carried = 0;
        for (int i = 0; i < path.Count - 1; i++)
        {
            float length = Vector3.Distance(path[i], path[i + 1]);
            // Length left over from earlier segments counts here, so a short segment may give no
            // sample and only pass its length on. One of zero length gives no steps, as carried is
            // below the spacing, so carried / length isn't reached.
            int steps = (int)((carried + length) / maxSegmentLength);
            // With spacing 2, 1 carried and a length of 3, there are 2 steps: k = 0 gives -1/3,
            // held at 0, and k = 1 gives 1/2 - 1/3 = 1/6 of the segment.
            for (int k = 0; k < steps; k++)
                samples.Add(path[i] + (path[i + 1] - path[i]) * MathF.Max(0, (float)k / steps - carried / length));
            carried = (carried + length) % maxSegmentLength;
        }
        samples.Add(path[^1]);
        return samples;
    }

    private int CountPointsASegment()
    {
        subdivisions = Math.Max(subdivisions, 0);
        return 1 << subdivisions;
    }

    private List<Vector3> Subdivide(List<Vector3> path)
    {
        int count = CountPointsASegment();
        List<Vector3> points = ListPool<Vector3>.Claim();
        for (int i = 0; i < path.Count - 1; i++)
        {
            // The fraction stays below 1, so a shared point is added only by the segment that
            // starts there.
            for (int j = 0; j < count; j++)
                points.Add(Vector3.Lerp(path[i], path[i + 1], (float)j / count));
        }
        points.Add(path[^1]);
        return points;
    }

    private void Relax(List<Vector3> points)
    {
        float pull = Math.Clamp(strength, 0, 1);
        Vector3 previous = points[0];
        for (int i = 1; i < points.Count - 1; i++)
        {
            // Keeps the unmoved value for the next point, so that a pass works from old positions
            // only. The two ends stay fixed.
            Vector3 old = points[i];
            points[i] = old + ((previous + points[i + 1]) * 0.5f - old) * pull;
            previous = old;
        }
    }

    /// <summary>A segment's end, moved away from the side to which the path turns there.</summary>
    private Vector3 PushOut(Vector3 end, Vector3 from, Vector3 to, Vector3 beyond)
    {
        // A straight line has no inner side. This also catches segments without length on the
        // ground, which have no direction to normalize.
        if (Polygon.IsColinear(from, to, beyond))
            return end;
        // For a segment from (0, 0, 0) to (1, 0, 0) this points to +Z. A beyond at Z = -1 counts
        // as Left, so the end moves to +Z, away from it.
        Vector3 aside = new Vector3(from.Z - to.Z, 0, to.X - from.X).Normalized * offset;
        return Polygon.Left(from, to, beyond) ? end + aside : end - aside;
    }
}
