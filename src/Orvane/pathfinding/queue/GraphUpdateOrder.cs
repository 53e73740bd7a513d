namespace Orvane;

public enum GraphUpdateOrder
{
    /// <summary>Apply a change to a graph.</summary>
    GraphUpdate = 0,

    /// <summary>Number the regions of all graphs again.</summary>
    FloodFill = 1,
}
