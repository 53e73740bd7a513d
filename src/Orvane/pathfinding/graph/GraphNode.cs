namespace Orvane;

/// <summary>
/// One place of a graph. Searching threads read nodes without a lock, so nodes change only while all of them are parked;
/// what a search finds out about a node stands in its own <see cref="PathNode"/>.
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

    public readonly NiceAstarPath active;
    public Int3 position;

    protected uint flags;
    private uint penalty;
    private int nodeIndex;

    protected GraphNode(NiceAstarPath? astar)
    {
        active = astar ?? throw new InvalidOperationException("No active path-finding world to bind to");
        nodeIndex = active.GetNewNodeIndex();
        active.InitializeNode(this);
    }

    /// <summary>The node's number in its world; -1 once it is destroyed.</summary>
    public int NodeIndex => nodeIndex;

    public bool Destroyed => nodeIndex == -1;

    public uint Flags
    {
        get => flags;
        set => flags = value;
    }

    public bool Walkable
    {
        get => (flags & FlagsWalkableMask) != 0;
        set => flags = flags & ~FlagsWalkableMask | (value ? FlagsWalkableMask : 0);
    }

    /// <summary>The number of the connected region; 0 is none.</summary>
    public uint Area
    {
        get => (flags & FlagsAreaMask) >> FlagsAreaOffset;
        set => flags = flags & ~FlagsAreaMask | value << FlagsAreaOffset;
    }

    /// <summary>0 to 31. A path enters only nodes whose tag it was allowed.</summary>
    public uint Tag
    {
        get => (flags & FlagsTagMask) >> FlagsTagOffset;
        set => flags = flags & ~FlagsTagMask | value << FlagsTagOffset & FlagsTagMask;
    }

    public uint GraphIndex
    {
        get => flags >> FlagsGraphOffset;
        set => flags = flags & ~FlagsGraphMask | value << FlagsGraphOffset;
    }

    /// <summary>Extra cost of entering the node.</summary>
    public uint Penalty
    {
        get => penalty;
        set
        {
            if (value >= VeryHighPenalty)
            {
                DebugUtils.LogWarning(
                    "Very high penalty applied. Are you sure negative values haven't underflowed?\n" +
                    "Penalty values this high could with long paths cause overflows and in some cases infinity loops " +
                    $"because of that.\nPenalty value applied: {value}");
            }
            penalty = value;
        }
    }

    public void Destroy()
    {
        if (Destroyed)
            return;
        ClearConnections(true);
        active.DestroyNode(this);
        nodeIndex = -1;
    }

    /// <summary>Expands the node in a search: reaches its neighbours, or finds a cheaper way to them or from them.</summary>
    public abstract void Open(Path path, ref PathNode pathNode, PathHandler handler);

    /// <summary>Gives the region's number to neighbours that have another one, and puts them on the stack.</summary>
    public abstract void FloodFill(Stack<GraphNode> stack, uint region);

    public abstract void GetConnections(Action<GraphNode> del);
    public abstract void AddConnection(GraphNode node, uint cost);
    public abstract void RemoveConnection(GraphNode node);
    public abstract void ClearConnections(bool alsoReverse);
    public abstract bool ContainsConnection(GraphNode node);

    /// <summary>Appends both ends of the opening to a neighbour; false when there is none.</summary>
    public virtual bool GetPortal(GraphNode other, List<Engine.Vector3> left, List<Engine.Vector3> right, bool backwards) =>
        false;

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

    /// <summary>Puts the neighbours that a search reached through this node on the stack, the last one first.</summary>
    internal abstract void PushReached(PathHandler handler, Stack<int> stack);
}
