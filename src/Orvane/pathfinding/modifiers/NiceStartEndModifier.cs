using Engine;

namespace Orvane;

/// <summary>Makes a path begin and end where it was asked to, not in the middle of a cell.</summary>
public class NiceStartEndModifier : NicePathModifier
{
    /// <summary>Adds the exact points instead of moving the first and last ones.</summary>
    public bool addPoints;

    public Exactness exactStartPoint = Exactness.ClosestOnNode;
    public Exactness exactEndPoint = Exactness.ClosestOnNode;

    /// <summary>Cuts the way to an exact point off at the first collider of the scene. Peers wouldn't agree on that.</summary>
    public bool useRaycasting;

    /// <summary>The layers whose colliders count, a bit each.</summary>
    public int mask = Layers.All;

    /// <summary>Cuts the way to an exact point off where the graph is blocked.</summary>
    public bool useGraphRaycasting;

    public enum Exactness
    {
        /// <summary>The middle of the node.</summary>
        SnapToNode = 0,

        /// <summary>The point as asked for.</summary>
        Original = 1,

        /// <summary>The point of the path's own line that is nearest to the one asked for.</summary>
        Interpolate = 2,

        /// <summary>The point of the node that is nearest to the one asked for.</summary>
        ClosestOnNode = 3,
    }

    public override ModifierData input => ModifierData.Vector;
    public override ModifierData output => addPoints ? ModifierData.VectorPath : ModifierData.Vector;

    public override void Apply(Path p, ModifierData source)
    {
        if (p is not ABPath path || path.vectorPath.Count == 0)
            return;
        List<Vector3> points = path.vectorPath;
        List<GraphNode> nodes = path.path;
        if (points.Count == 1 && !addPoints)
            points.Add(points[0]);

        GraphNode second = nodes[Math.Min(1, nodes.Count - 1)], beforeLast = nodes[Math.Max(nodes.Count - 2, 0)];
        Vector3 start = Exact(exactStartPoint, nodes[0], second, path.originalStartPoint, path.startPoint);
        Vector3 end = Exact(exactEndPoint, nodes[^1], beforeLast, path.originalEndPoint, path.endPoint);
        if (!addPoints)
        {
            points[0] = start;
            points[^1] = end;
            return;
        }
        if (exactStartPoint != Exactness.SnapToNode)
            points.Insert(0, start);
        if (exactEndPoint != Exactness.SnapToNode)
            points.Add(end);
    }

    /// <summary>The point itself, or where a collider or the graph blocks the way to it.</summary>
    public Vector3 GetClampedPoint(Vector3 from, Vector3 to, GraphNode? hint)
    {
        if (useRaycasting && Game.Physics.Raycast(new Ray(from, to - from), Vector3.Distance(from, to), mask) is { } obstacle)
            to = obstacle.Point;
        if (useGraphRaycasting &&
            hint?.active.astarData.GetGraph(hint) is IRaycastableGraph graph &&
            graph.Linecast(from, to, hint, out GraphHitInfo hit))
            return hit.point;
        return to;
    }

    private Vector3 Exact(Exactness exactness, GraphNode node, GraphNode next, Vector3 original, Vector3 onNode)
    {
        Vector3 middle = (Vector3)node.position;
        return exactness switch
        {
            Exactness.SnapToNode => middle,
            Exactness.Original => GetClampedPoint(middle, original, node),
            Exactness.Interpolate => AstarMath.NearestPointStrict(
                middle, (Vector3)next.position, GetClampedPoint(middle, original, node)),
            Exactness.ClosestOnNode => GetClampedPoint(middle, onNode, node),
            _ => Vector3.Zero,
        };
    }
}
