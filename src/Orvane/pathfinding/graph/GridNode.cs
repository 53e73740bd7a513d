using Engine;

namespace Orvane;

/// <summary>
/// A cell of a <see cref="GridGraph"/>. Its links to the eight cells around it are bits; links to any other node are
/// kept as such.
/// </summary>
public class GridNode(NiceAstarPath? astar) : GraphNode(astar)
{
    public const int GridFlagsConnectionOffset = 0;
    public const int GridFlagsConnectionMask = 255;
    public const int GridFlagsWalkableErosionMask = 256;
    public const int GridFlagsWalkableTmpMask = 512;
    public const int GridFlagsEdgeNodeMask = 1024;

    private const int Directions = 8;

    public ushort gridFlags;

    /// <summary>The cell: z × width + x.</summary>
    public int nodeInGridIndex;

    public GraphNode[]? connections;
    public uint[]? connectionCosts;

    /// <summary>Whether the cell can be walked on before the edge of obstacles is widened.</summary>
    public bool WalkableErosion
    {
        get => HasFlag(GridFlagsWalkableErosionMask);
        set => SetFlag(GridFlagsWalkableErosionMask, value);
    }

    public bool TmpWalkable
    {
        get => HasFlag(GridFlagsWalkableTmpMask);
        set => SetFlag(GridFlagsWalkableTmpMask, value);
    }

    public bool EdgeNode
    {
        get => HasFlag(GridFlagsEdgeNodeMask);
        set => SetFlag(GridFlagsEdgeNodeMask, value);
    }

    public bool HasConnectionInDirection(int direction) => (gridFlags >> direction & 1) != 0;

    public void SetConnectionInDirection(int direction, bool value) => SetFlag(1 << direction, value);

    public void ResetConnections() => SetFlag(GridFlagsConnectionMask, false);

    public override void Open(Path path, ref PathNode pathNode, PathHandler handler)
    {
        GridGraph graph = Graph;
        GridNode[] cells = graph.nodes;
        for (int direction = 0; direction < Directions; direction++)
        {
            if (HasConnectionInDirection(direction))
            {
                GridNode other = cells[nodeInGridIndex + graph.neighbourOffsets[direction]];
                Reach(path, ref pathNode, handler, other, graph.neighbourCosts[direction], true);
            }
        }
        for (int i = 0; i < connections?.Length; i++)
            Reach(path, ref pathNode, handler, connections[i], connectionCosts![i], connections[i].ContainsConnection(this));
    }

    public override void FloodFill(Stack<GraphNode> stack, uint region)
    {
        GridGraph graph = Graph;
        for (int direction = 0; direction < Directions; direction++)
        {
            if (HasConnectionInDirection(direction))
                Fill(graph.nodes[nodeInGridIndex + graph.neighbourOffsets[direction]], stack, region);
        }
        foreach (GraphNode other in connections ?? [])
            Fill(other, stack, region);
    }

    public override void GetConnections(Action<GraphNode> del)
    {
        for (int direction = 0; direction < Directions; direction++)
        {
            if (Graph.GetNeighbourAlongDirection(this, direction) is { } other)
                del(other);
        }
        foreach (GraphNode other in connections ?? [])
            del(other);
    }

    /// <summary>Adds a link beyond the grid's own, or changes its cost.</summary>
    public override void AddConnection(GraphNode node, uint cost)
    {
        int known = Array.IndexOf(connections ?? [], node);
        if (known >= 0)
        {
            connectionCosts![known] = cost;
            return;
        }
        connections = [.. connections ?? [], node];
        connectionCosts = [.. connectionCosts ?? [], cost];
    }

    public override void RemoveConnection(GraphNode node)
    {
        int known = Array.IndexOf(connections ?? [], node);
        if (known < 0)
            return;
        connections = [.. connections![..known], .. connections[(known + 1)..]];
        connectionCosts = [.. connectionCosts![..known], .. connectionCosts[(known + 1)..]];
    }

    public override void ClearConnections(bool alsoReverse)
    {
        if (alsoReverse)
        {
            foreach (GraphNode other in connections ?? [])
                other.RemoveConnection(this);
            for (int direction = 0; direction < Directions; direction++)
                Graph.GetNeighbourAlongDirection(this, direction)?.SetConnectionInDirection(GridGraph.Opposite(direction), false);
        }
        ResetConnections();
        (connections, connectionCosts) = (null, null);
    }

    /// <summary>Whether a link beyond the grid's own leads there.</summary>
    public override bool ContainsConnection(GraphNode node) => Array.IndexOf(connections ?? [], node) >= 0;

    public override bool GetPortal(GraphNode other, List<Vector3> left, List<Vector3> right, bool backwards)
    {
        if (backwards)
            return true;
        GridGraph graph = Graph;
        for (int direction = 0; direction < Directions; direction++)
        {
            if (graph.GetNeighbourAlongDirection(this, direction) != other)
                continue;
            Vector3 middle = (Vector3)(position + other.position) * 0.5f;
            Vector3 aside = Vector3.Cross(graph.collision.up, (Vector3)(other.position - position)).Normalized;
            bool clearLeft = true, clearRight = true;
            if (direction < 4)
            {
                aside *= graph.nodeSize * 0.5f;
            }
            else
            {
                // Between two diagonal cells the way is as wide as the cells beside it allow.
                int before = direction - 4, after = (direction - 3) % 4;
                aside *= graph.nodeSize * 1.4142f;
                clearRight = IsClear(graph, before, after);
                clearLeft = IsClear(graph, after, before);
            }
            left.Add(clearLeft ? middle - aside : middle);
            right.Add(clearRight ? middle + aside : middle);
            return true;
        }
        return false;
    }

    public override void SerializeNode(BinaryWriter writer)
    {
        base.SerializeNode(writer);
        writer.Write(position.x);
        writer.Write(position.y);
        writer.Write(position.z);
        writer.Write(gridFlags);
    }

    public override void DeserializeNode(BinaryReader reader, uint graphIndex)
    {
        base.DeserializeNode(reader, graphIndex);
        position = new(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        gridFlags = reader.ReadUInt16();
    }

    internal override void PushReached(PathHandler handler, Stack<int> stack)
    {
        for (int i = (connections?.Length ?? 0) - 1; i >= 0; i--)
            PushIfReached(connections![i], handler, stack);
        GridGraph graph = Graph;
        for (int direction = Directions - 1; direction >= 0; direction--)
        {
            if (HasConnectionInDirection(direction))
                PushIfReached(graph.nodes[nodeInGridIndex + graph.neighbourOffsets[direction]], handler, stack);
        }
    }

    private GridGraph Graph => (GridGraph)active.astarData!.graphs[GraphIndex];

    private static void Fill(GraphNode other, Stack<GraphNode> stack, uint region)
    {
        if (other.Area == region)
            return;
        other.Area = region;
        stack.Push(other);
    }

    private void Reach(Path path, ref PathNode pathNode, PathHandler handler, GraphNode other, uint cost, bool hasWayBack)
    {
        if (!path.CanTraverse(other))
            return;
        ref PathNode otherPN = ref handler.GetPathNode(other);
        if (otherPN.pathID != handler.pathID)
        {
            otherPN.parent = NodeIndex;
            otherPN.pathID = handler.pathID;
            otherPN.cost = cost;
            otherPN.traversalCost = path.GetTraversalCost(other);
            otherPN.H = path.CalculateHScore(other);
            otherPN.G = pathNode.G + cost + otherPN.traversalCost;
            handler.heap.Add(other.NodeIndex);
        }
        else if (pathNode.G + cost + otherPN.traversalCost < otherPN.G)
        {
            otherPN.cost = cost;
            otherPN.parent = NodeIndex;
            handler.UpdateRecursiveG(other.NodeIndex);
        }
        else if (hasWayBack && otherPN.G + cost + pathNode.traversalCost < pathNode.G)
        {
            pathNode.parent = other.NodeIndex;
            pathNode.cost = cost;
            handler.UpdateRecursiveG(NodeIndex);
        }
    }

    private void PushIfReached(GraphNode other, PathHandler handler, Stack<int> stack)
    {
        ref PathNode reached = ref handler.GetPathNode(other);
        if (reached.parent == NodeIndex && reached.pathID == handler.pathID)
            stack.Push(other.NodeIndex);
    }

    private bool IsClear(GridGraph graph, int first, int then) =>
        graph.GetNeighbourAlongDirection(this, first) is { Walkable: true } beside && beside.HasConnectionInDirection(then);

    private bool HasFlag(int mask) => (gridFlags & mask) != 0;

    private void SetFlag(int mask, bool value) => gridFlags = (ushort)(value ? gridFlags | mask : gridFlags & ~mask);
}
