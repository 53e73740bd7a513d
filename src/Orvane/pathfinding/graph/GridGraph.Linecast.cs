using Engine;

namespace Orvane;

public partial class GridGraph : IRaycastableGraph
{
    public bool Linecast(Vector3 a, Vector3 b) => Linecast(a, b, null);

    public bool Linecast(Vector3 a, Vector3 b, GraphNode? hint) => Linecast(a, b, hint, out _);

    public bool Linecast(Vector3 a, Vector3 b, GraphNode? hint, out GraphHitInfo hit) => Linecast(a, b, hint, out hit, null);

    /// <summary>
    /// Walks from cell to cell along their links. What blocks a path that keeps to open ground blocks the line: cells
    /// with any tag but 0. A line that misses the grid is free.
    /// </summary>
    public bool Linecast(Vector3 a, Vector3 b, GraphNode? hint, out GraphHitInfo hit, List<GraphNode>? trace)
    {
        hit = new() { origin = a };
        Vector3 start = inverseMatrix.TransformPoint(a), end = inverseMatrix.TransformPoint(b);
        if (!ClipToGrid(ref start, ref end))
            return false;
        if (!HasNodes)
        {
            hit.point = a;
            return true;
        }

        GridNode current = NearestNode(start), last = NearestNode(end);
        if (!current.Walkable)
        {
            hit.node = current;
            hit.point = hit.tangentOrigin = matrix.TransformPoint(start);
            return true;
        }

        // From here on cells have their centres at whole numbers.
        Vector2 from = new(start.X - 0.5f, start.Z - 0.5f), to = new(end.X - 0.5f, end.Z - 0.5f);
        Vector2 way = to - from;
        (int ahead, int aside) = StepsAlong(way);
        float slack = (way.X * (way.Y >= 0 ? 1 : -1) - way.Y * (way.X >= 0 ? 1 : -1)) * 0.5f;
        while (true)
        {
            trace?.Add(current);
            if (current == last)
                return false;
            int x = current.nodeInGridIndex % width, z = current.nodeInGridIndex / width;
            float error = way.X * (z - from.Y) - way.Y * (x - from.X) + slack;
            int direction = error >= 0 ? ahead : aside;
            if (GetNeighbourAlongDirection(current, direction) is not { Tag: 0 } next)
            {
                SetHit(ref hit, current, direction, from, way);
                return true;
            }
            current = next;
        }
    }

    /// <summary>The two straight directions that lead along a way.</summary>
    private static (int First, int Second) StepsAlong(Vector2 way) => way.Y >= 0
        ? way.X >= 0 ? (1, 2) : (2, 3)
        : way.X >= 0 ? (0, 1) : (3, 0);

    private GridNode NearestNode(Vector3 local)
    {
        (int x, int z) = NearestCell(inverseMatrix.TransformPoint(matrix.TransformPoint(local)));
        return nodes[z * width + x];
    }

    /// <summary>Cuts a line, in the grid's own space, to what lies over the grid; false when nothing does.</summary>
    private bool ClipToGrid(ref Vector3 start, ref Vector3 end)
    {
        Vector3 way = end - start;
        float first = 0, last = 1;
        if (!Clip(start.X, way.X, width, ref first, ref last) || !Clip(start.Z, way.Z, depth, ref first, ref last))
            return false;
        if (last < 1)
            end = start + way * last;
        if (first > 0)
            start += way * first;
        return true;
    }

    private static bool Clip(float start, float way, float size, ref float first, ref float last)
    {
        if (way == 0)
            return start >= 0 && start <= size;
        float atZero = -start / way, atSize = (size - start) / way;
        first = MathF.Max(first, MathF.Min(atZero, atSize));
        last = MathF.Min(last, MathF.Max(atZero, atSize));
        return first <= last;
    }

    /// <summary>The hit lies where the line crosses the edge through which it would leave the cell.</summary>
    private void SetHit(ref GraphHitInfo hit, GridNode node, int direction, Vector2 from, Vector2 way)
    {
        float height = inverseMatrix.TransformPoint((Vector3)node.position).Y;
        Vector2 edge = new(
            node.nodeInGridIndex % width + neighbourXOffsets[direction] * 0.5f,
            node.nodeInGridIndex / width + neighbourZOffsets[direction] * 0.5f);
        bool alongX = neighbourXOffsets[direction] == 0;
        Vector2 cross = edge;
        if (alongX && way.Y != 0)
            cross.X = from.X + way.X * ((edge.Y - from.Y) / way.Y);
        else if (!alongX && way.X != 0)
            cross.Y = from.Y + way.Y * ((edge.X - from.X) / way.X);

        hit.node = node;
        hit.point = matrix.TransformPoint(new(cross.X + 0.5f, height, cross.Y + 0.5f));
        hit.tangentOrigin = matrix.TransformPoint(new(edge.X + 0.5f, height, edge.Y + 0.5f));
        hit.tangent = matrix.TransformDirection(alongX ? new(1, 0, 0) : new(0, 0, 1));
    }
}
