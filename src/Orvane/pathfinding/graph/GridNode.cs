using Engine;

namespace Orvane;

/// <summary>A cell of a <see cref="GridGraph"/>, linked to any of the eight cells around it.</summary>
public sealed class GridNode : GraphNode
{
    public const int GridFlagsConnectionOffset = 0;
    public const int GridFlagsConnectionMask = 255;
    public const int GridFlagsWalkableErosionMask = 256;

    private readonly GridGraph grid;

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

    public bool HasConnectionInDirection(int direction) => HasFlag(1 << direction);

    public void SetConnectionInDirection(int direction, bool value) => SetFlag(1 << direction, value);

    public void ResetConnections() => SetFlag(GridFlagsConnectionMask, false);

    public override void FloodFill(Stack<GraphNode> stack, uint region)
    {
        for (int direction = 0; direction < GridGraph.Directions; direction++)
        {
            if (grid.GetNeighbourAlongDirection(this, direction) is not { } other || other.Area == region)
                continue;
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
    }

    public override void ClearConnections()
    {
        for (int direction = 0; direction < GridGraph.Directions; direction++)
        {
            int back = GridGraph.Opposite(direction);
            grid.GetNeighbourAlongDirection(this, direction)?.SetConnectionInDirection(back, false);
        }
        ResetConnections();
    }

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
            if (direction < 4)
            {
                aside *= grid.nodeSize * 0.5f;
            }
            else
            {
                // Between two diagonal cells the way is as wide as the cells beside it allow.
                int before = direction - 4, after = (direction - 3) % 4;
                aside *= grid.nodeSize * 1.4142f;
                clearRight = IsClear(before, after);
                clearLeft = IsClear(after, before);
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

    private bool IsClear(int first, int then) =>
        grid.GetNeighbourAlongDirection(this, first) is { Walkable: true } beside && beside.HasConnectionInDirection(then);

    private bool HasFlag(int mask) => (gridFlags & mask) != 0;

    private void SetFlag(int mask, bool value) => gridFlags = (ushort)(value ? gridFlags | mask : gridFlags & ~mask);
}
