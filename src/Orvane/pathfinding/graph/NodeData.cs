namespace Orvane;

/// <summary>
/// What a search needs to know of a node. A graph keeps them side by side in one array: a search spends most of its time
/// waiting for memory that it hasn't seen yet.
/// </summary>
internal struct NodeData
{
    public Int3 position;
    public uint flags;
    public uint penalty;
    public ushort gridFlags;

    /// <summary>Only then does a search look at the node object.</summary>
    public bool hasExtraLinks;

    public readonly bool Walkable => (flags & GraphNode.FlagsWalkableMask) != 0;

    public readonly int Tag => (int)((flags & GraphNode.FlagsTagMask) >> GraphNode.FlagsTagOffset);
}
