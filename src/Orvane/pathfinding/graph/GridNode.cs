/*
 * Keeps a cell's links in two places: a bit for each direction in the low byte of gridFlags, and
 * an array of extra links. The methods that walk the links take the eight directions first, asking
 * the grid for each neighbour, then the array. SetExtraLinks replaces the array and keeps
 * hasExtraLinks in step, since a search reads that flag before it looks at the node object.
 * GetPortal turns a step between two cells into an opening for NiceFunnelModifier.
 */
using Engine;

namespace Orvane;

/// <summary>A cell of a <see cref="GridGraph"/>, linked to any of the eight cells around it and, by extra links, to others.</summary>
public sealed class GridNode : GraphNode
{
    public const int GridFlagsConnectionOffset = 0;
    public const int GridFlagsConnectionMask = 255;
    public const int GridFlagsWalkableErosionMask = 256;
    public const int GridFlagsTmpWalkableMask = 512;
    public const int GridFlagsEdgeNodeMask = 1024;

    internal readonly GridGraph grid;

    private Link[] extraLinks = [];

    internal GridNode(GridGraph grid, int cell) : base(grid.active, grid.cells, cell) =>
        (this.grid, nodeInGridIndex) = (grid, cell);

    /// <summary>The cell: z × width + x.</summary>
    public int nodeInGridIndex { get; }

    public ushort gridFlags
    {
        get => Data.gridFlags;
        set => Data.gridFlags = value;
    }

    /// <summary>Whether the cell can be walked on before the edge of obstacles is widened.</summary>
    public bool WalkableErosion
    {
        get => HasFlag(GridFlagsWalkableErosionMask);
        set => SetFlag(GridFlagsWalkableErosionMask, value);
    }

    public bool TmpWalkable
    {
        get => HasFlag(GridFlagsTmpWalkableMask);
        set => SetFlag(GridFlagsTmpWalkableMask, value);
    }

    public bool EdgeNode
    {
        get => HasFlag(GridFlagsEdgeNodeMask);
        set => SetFlag(GridFlagsEdgeNodeMask, value);
    }

    /// <summary>Links beyond the eight directions, in the order in which they were added. Documents don't store them.</summary>
    public ReadOnlySpan<Link> ExtraLinks => extraLinks;

    public bool HasConnectionInDirection(int direction) => HasFlag(1 << direction);

    /// <summary>
    /// Directions run from 0 to 7; 8 would give 256, the bit of WalkableErosion. Only this cell's
    /// side changes, so a two-way link needs a second call on the neighbour.
    /// </summary>
    public void SetConnectionInDirection(int direction, bool value) => SetFlag(1 << direction, value);

    public void ResetConnections() => SetFlag(GridFlagsConnectionMask, false);

    public override void FloodFill(Stack<GraphNode> stack, uint region)
    {
        for (int direction = 0; direction < GridGraph.Directions; direction++)
        {
            if (grid.GetNeighbourAlongDirection(this, direction) is { } other)
                Flood(other);
        }
        foreach (Link link in extraLinks)
            Flood(link.Node);

        void Flood(GraphNode other)
        {
            if (other.Area == region)
                return;
            // Marked before it is pushed, so a node reached from several sides goes on the stack
            // once for a region.
            other.Area = region;
            stack.Push(other);
        }
    }

    public override void GetConnections(Action<GraphNode> del)
    {
        for (int direction = 0; direction < GridGraph.Directions; direction++)
        {
            if (grid.GetNeighbourAlongDirection(this, direction) is { } other)
                del(other);
        }
        foreach (Link link in extraLinks)
            del(link.Node);
    }

    /// <summary>
    /// Links one way. A node already in the array keeps its place and gets the new cost; one that
    /// isn't a GridNode throws before anything changes.
    /// </summary>
    public override void AddConnection(GraphNode node, uint cost)
    {
        var link = new Link((GridNode)node, cost);
        int index = IndexOfLink(node);
        if (index >= 0)
            extraLinks[index] = link;
        else
            SetExtraLinks([.. extraLinks, link]);
    }

    /// <summary>
    /// Builds a new array, so a loop still running over the old one isn't disturbed.
    /// </summary>
    public override void RemoveConnection(GraphNode node) => SetExtraLinks(Array.FindAll(extraLinks, link => link.Node != node));

    public override void ClearConnections(bool alsoReverse)
    {
        if (alsoReverse)
        {
            for (int direction = 0; direction < GridGraph.Directions; direction++)
            {
                int back = GridGraph.Opposite(direction);
                grid.GetNeighbourAlongDirection(this, direction)?.SetConnectionInDirection(back, false);
            }
            foreach (Link link in extraLinks)
                link.Node.RemoveConnection(this);
        }
        ResetConnections();
        SetExtraLinks([]);
    }

    public override bool ContainsConnection(GraphNode node)
    {
        for (int direction = 0; direction < GridGraph.Directions; direction++)
        {
            if (grid.GetNeighbourAlongDirection(this, direction) == node)
                return true;
        }
        return IndexOfLink(node) >= 0;
    }

    /// <summary>
    /// Adds one point to each list for an opening, as RunFunnel needs both equally long. False,
    /// with nothing added, means that no direction leads there, as with an extra link; the funnel
    /// then passes through both node positions.
    /// </summary>
    public override bool GetPortal(GraphNode other, List<Vector3> left, List<Vector3> right, bool backwards)
    {
        if (backwards)
            return true;
        for (int direction = 0; direction < GridGraph.Directions; direction++)
        {
            if (grid.GetNeighbourAlongDirection(this, direction) != other)
                continue;
            Vector3 middle = (Vector3)(position + other.position) * 0.5f;
            Vector3 aside = Vector3.Cross(grid.collision.up, (Vector3)(other.position - position)).Normalized;
            bool clearLeft = true, clearRight = true;
            // Directions below 4 cross a shared side; the others lie between two of those, such as
            // 4 between 0 and 1, and 7 between 3 and 0.
            if (direction < 4)
            {
                aside *= grid.nodeSize * 0.5f;
            }
            else
            {
                // Between two diagonal cells the way is as wide as the cells beside it allow.
                int before = direction - 4, after = (direction - 3) % 4;
                // Reaches from the shared corner to the far corner of the cell beside: with size
                // 1, a step from (0, 0) to (1, 1) has its middle at (0.5, 0.5) and one end at
                // (1.5, -0.5).
                aside *= grid.nodeSize * 1.4142f;
                clearRight = IsClear(before, after);
                clearLeft = IsClear(after, before);
            }
            // A blocked side shrinks to the middle, so the line may touch the corner but not cut
            // across the cell beside.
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
        // Must follow the order of SerializeNode; C# evaluates the arguments from left to right,
        // so x is read first.
        position = new(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
        gridFlags = reader.ReadUInt16();
    }

    /// <summary>
    /// The cell beside must be walkable and linked onward to the target: for direction 4, along 0
    /// and then 1, or along 1 and then 0.
    /// </summary>
    private bool IsClear(int first, int then) =>
        grid.GetNeighbourAlongDirection(this, first) is { Walkable: true } beside && beside.HasConnectionInDirection(then);

    private int IndexOfLink(GraphNode node)
    {
        for (int i = 0; i < extraLinks.Length; i++)
        {
            if (extraLinks[i].Node == node)
                return i;
        }
        return -1;
    }

    private void SetExtraLinks(Link[] links)
    {
        extraLinks = links;
        Data.hasExtraLinks = links.Length > 0;
    }

    private bool HasFlag(int mask) => (gridFlags & mask) != 0;

    /// <summary>
    /// Takes several bits at once: ResetConnections clears eight. Clearing 4 from 261 (256 + 4 + 1)
    /// leaves 257.
    /// </summary>
    private void SetFlag(int mask, bool value) => gridFlags = (ushort)(value ? gridFlags | mask : gridFlags & ~mask);

    /// <param name="Cost">In thousandths of a world unit, as a step's.</param>
    public readonly record struct Link(GridNode Node, uint Cost);
}
