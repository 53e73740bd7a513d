namespace Orvane;

/// <summary>
/// What one receiver's searches know of a node. It holds only when <see cref="pathID"/> is that of the search in
/// progress; so nothing has to be cleared between searches.
/// </summary>
public struct PathNode
{
    public GraphNode? node;

    /// <summary>The number of the node that this one was reached from; 0 for the start.</summary>
    public int parent;

    /// <summary>The cost from the start.</summary>
    public uint G;

    /// <summary>The estimated cost to the target.</summary>
    public uint H;

    /// <summary>The cost of the step from the parent.</summary>
    public uint cost;

    /// <summary>The cost of entering the node, whichever way.</summary>
    public uint traversalCost;

    public ushort pathID;

    public readonly uint F => G + H;
}
