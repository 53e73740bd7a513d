using Engine;

namespace Orvane;

/// <summary>
/// One cell of a graph. Searching threads read nodes without a lock, so nodes change only while all of them are parked; what a
/// search finds out about a node is stored in its own <see cref="PathNode"/>.
/// </summary>
public abstract class GraphNode
{
    public const int FlagsWalkableOffset = 0;
    public const uint FlagsWalkableMask = 1;
    public const int FlagsAreaOffset = 1;
    public const uint FlagsAreaMask = 0x3FFFE;
    public const int FlagsTagOffset = 19;
    public const uint FlagsTagMask = 0xF80000;
    public const int FlagsGraphOffset = 24;
    public const uint FlagsGraphMask = 0xFF000000;
    public const uint MaxAreaIndex = 131071;
    public const uint MaxGraphIndex = 255;

    private const uint VeryHighPenalty = 1 << 24;

    private readonly NodeData[] table;
    private readonly int place;

    /// <param name="table">The graph's node table, which holds this one's data.</param>
    private protected GraphNode(NiceAstarPath? astar, NodeData[] table, int place)
    {
        active = astar ?? throw new InvalidOperationException("No active path-finding world to bind to");
        (this.table, this.place) = (table, place);
        NodeIndex = active.GetNewNodeIndex();
        active.InitializeNode(this);
    }

    /// <summary>The world that the node belongs to.</summary>
    public NiceAstarPath active { get; }

    /// <summary>The node's number in its world; -1 once it is destroyed.</summary>
    public int NodeIndex { get; private set; }

    public bool Destroyed => NodeIndex == -1;

    /// <summary>The middle of the node.</summary>
    public Int3 position
    {
        get => Data.position;
        set => Data.position = value;
    }

    public uint Flags
    {
        get => Data.flags;
        set => Data.flags = value;
    }

    public bool Walkable
    {
        get => Data.Walkable;
        set => SetFlags(FlagsWalkableMask, value ? 1u : 0, FlagsWalkableOffset);
    }

    /// <summary>The number of the connected region; 0 is none.</summary>
    public uint Area
    {
        get => (Flags & FlagsAreaMask) >> FlagsAreaOffset;
        set => SetFlags(FlagsAreaMask, value, FlagsAreaOffset);
    }

    /// <summary>0 to 31. A path enters only nodes whose tag it was allowed.</summary>
    public uint Tag
    {
        get => (uint)Data.Tag;
        set => SetFlags(FlagsTagMask, value, FlagsTagOffset);
    }

    public uint GraphIndex
    {
        get => Flags >> FlagsGraphOffset;
        set => SetFlags(FlagsGraphMask, value, FlagsGraphOffset);
    }

    /// <summary>Extra cost of entering the node.</summary>
    public uint Penalty
    {
        get => Data.penalty;
        set
        {
            if (value >= VeryHighPenalty)
            {
                DebugUtils.LogWarning(
                    "Very high penalty applied. Are you sure negative values haven't underflowed?\n" +
                    "Penalty values this high could with long paths cause overflows and in some cases infinity loops " +
                    $"because of that.\nPenalty value applied: {value}");
            }
            Data.penalty = value;
        }
    }

    internal ref NodeData Data => ref table[place];

    public void Destroy()
    {
        if (Destroyed)
            return;
        ClearConnections(alsoReverse: true);
        active.DestroyNode(this);
        NodeIndex = -1;
    }

    /// <summary>Gives the region's number to neighbours that have another one, and puts them on the stack.</summary>
    public abstract void FloodFill(Stack<GraphNode> stack, uint region);

    public abstract void GetConnections(Action<GraphNode> del);

    /// <summary>Adds a one-way link to any node of the world, or changes its cost. Areas need a flood fill afterwards.</summary>
    public abstract void AddConnection(GraphNode node, uint cost);

    /// <summary>Undoes <see cref="AddConnection"/>.</summary>
    public abstract void RemoveConnection(GraphNode node);

    /// <summary>Cuts the links to all neighbours.</summary>
    /// <param name="alsoReverse">And theirs to this node.</param>
    public abstract void ClearConnections(bool alsoReverse);

    /// <summary>Whether a link of any kind leads from here to the node.</summary>
    public abstract bool ContainsConnection(GraphNode node);

    /// <summary>Appends both ends of the opening to a neighbour; false when there is none.</summary>
    public abstract bool GetPortal(GraphNode other, List<Vector3> left, List<Vector3> right, bool backwards);

    public virtual void SerializeNode(BinaryWriter writer)
    {
        writer.Write(Penalty);
        writer.Write(Flags);
    }

    /// <summary>Reads what <see cref="SerializeNode"/> wrote. The graph's number is the one that it has now.</summary>
    public virtual void DeserializeNode(BinaryReader reader, uint graphIndex)
    {
        Penalty = reader.ReadUInt32();
        Flags = reader.ReadUInt32();
        GraphIndex = graphIndex;
    }

    private void SetFlags(uint mask, uint value, int offset) => Flags = Flags & ~mask | value << offset & mask;
}
