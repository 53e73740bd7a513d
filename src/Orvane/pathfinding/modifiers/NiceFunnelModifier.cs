using Engine;

namespace Orvane;

/// <summary>Pulls a path taut, like a string through the openings between its nodes.</summary>
public class NiceFunnelModifier : NicePathModifier
{
    private const int LeastPoints = 4;
    private const int MostPoints = 2000;

    public override ModifierData input => ModifierData.StrictVectorPath;
    public override ModifierData output => ModifierData.VectorPath;

    public override void Apply(Path p, ModifierData source)
    {
        List<GraphNode> nodes = p.path;
        List<Vector3> points = p.vectorPath;
        if (nodes is null || points is null || nodes.Count == 0 || nodes.Count != points.Count)
            return;
        List<Vector3> funnelPath = ListPool<Vector3>.Claim();
        List<Vector3> left = ListPool<Vector3>.Claim(nodes.Count + 1);
        List<Vector3> right = ListPool<Vector3>.Claim(nodes.Count + 1);
        AddToBoth(points[0]);
        for (int i = 0; i < nodes.Count - 1; i++)
        {
            if (nodes[i].GetPortal(nodes[i + 1], left, right, false))
                continue;
            AddToBoth((Vector3)nodes[i].position);
            AddToBoth((Vector3)nodes[i + 1].position);
        }
        AddToBoth(points[^1]);
        if (!RunFunnel(left, right, funnelPath))
        {
            funnelPath.Clear();
            funnelPath.Add(points[0]);
            funnelPath.Add(points[^1]);
        }
        ReplacePoints(p, funnelPath);
        ListPool<Vector3>.Release(left);
        ListPool<Vector3>.Release(right);

        void AddToBoth(Vector3 point)
        {
            left.Add(point);
            right.Add(point);
        }
    }

    /// <summary>
    /// Appends the shortest line through openings, whose ends are given in order; the first and the last are the ends of the
    /// line. False when there are too few to have a corner.
    /// </summary>
    public static bool RunFunnel(List<Vector3> left, List<Vector3> right, List<Vector3> funnelPath)
    {
        ArgumentNullException.ThrowIfNull(left);
        ArgumentNullException.ThrowIfNull(right);
        ArgumentNullException.ThrowIfNull(funnelPath);
        if (left.Count != right.Count)
            throw new ArgumentException("left and right lists must have equal length");
        if (!DropUselessStart(left, right))
            return false;
        if (!Polygon.IsClockwise(left[0], left[1], right[1]) && !Polygon.IsColinear(left[0], left[1], right[1]))
            (left, right) = (right, left);

        funnelPath.Add(left[0]);
        Vector3 apex = left[0], portalLeft = left[1], portalRight = right[1];
        int leftIndex = 1, rightIndex = 1;
        for (int i = 2; i < left.Count; i++)
        {
            if (funnelPath.Count > MostPoints)
            {
                DebugUtils.LogWarning("Avoiding infinite loop. Remove this check if you have this long paths.");
                break;
            }
            if (Polygon.TriangleArea2(apex, portalRight, right[i]) >= 0)
            {
                if (apex == portalRight || Polygon.TriangleArea2(apex, portalLeft, right[i]) <= 0)
                {
                    (portalRight, rightIndex) = (right[i], i);
                }
                else
                {
                    // The right side has crossed the left one: that is a corner, and a new funnel opens behind it.
                    funnelPath.Add(portalLeft);
                    apex = portalRight = portalLeft;
                    i = rightIndex = leftIndex;
                    continue;
                }
            }
            if (Polygon.TriangleArea2(apex, portalLeft, left[i]) <= 0)
            {
                if (apex == portalLeft || Polygon.TriangleArea2(apex, portalRight, left[i]) >= 0)
                {
                    (portalLeft, leftIndex) = (left[i], i);
                }
                else
                {
                    funnelPath.Add(portalRight);
                    apex = portalLeft = portalRight;
                    i = leftIndex = rightIndex;
                }
            }
        }
        funnelPath.Add(left[^1]);
        return true;
    }

    /// <summary>
    /// Takes out openings at the start that the line can't bend at: repeated ones, and those that it doesn't look through.
    /// False when too few are left.
    /// </summary>
    private static bool DropUselessStart(List<Vector3> left, List<Vector3> right)
    {
        while (left.Count >= LeastPoints)
        {
            bool isUseless = left[1] == left[2] && right[1] == right[2];
            if (!isUseless)
                break;
            DropSecond();
        }
        while (left.Count >= LeastPoints)
        {
            Vector3 probe = left[2] == left[1] ? right[2] : left[2];
            bool isUseless = Polygon.IsColinear(left[0], left[1], right[1]) ||
                Polygon.Left(left[1], right[1], probe) == Polygon.Left(left[1], right[1], left[0]);
            if (!isUseless)
                return true;
            DropSecond();
        }
        return false;

        void DropSecond()
        {
            left.RemoveAt(1);
            right.RemoveAt(1);
        }
    }
}
