namespace Orvane;

/// <summary>
/// What one receiver's searches know of a cell. It holds only when <see cref="pathID"/> is that of the search in progress;
/// so nothing has to be cleared between searches. It is kept small, for a search mostly waits for memory.
/// </summary>
internal struct PathNode
{
    /// <summary>Instead of a direction: the search began here.</summary>
    public const byte Start = byte.MaxValue;

    /// <summary>Instead of a direction: reached by an extra link, which the handler remembers.</summary>
    public const byte ExtraLink = byte.MaxValue - 1;

    /// <summary>The cost from the start.</summary>
    public uint G;

    /// <summary>The cost of entering the cell, whichever way.</summary>
    public uint traversalCost;
    public ushort pathID;

    /// <summary>The direction that leads here from the cell's parent.</summary>
    public byte direction;
}
