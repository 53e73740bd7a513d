namespace Orvane;

/// <summary>What a modifier reads of a path, and what it leaves.</summary>
public enum ModifierData
{
    All = -1,
    None = 0,

    /// <summary>The nodes, all those of the search.</summary>
    StrictNodePath = 1,
    NodePath = 2,
    Nodes = StrictNodePath | NodePath,

    /// <summary>The points, one for each node.</summary>
    StrictVectorPath = 4,
    VectorPath = 8,
    Vector = StrictVectorPath | VectorPath,
    Original = 16,
}
