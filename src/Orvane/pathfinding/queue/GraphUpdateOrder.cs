namespace Orvane;

public enum GraphUpdateOrder
{
    /// <summary>Apply a change to a graph.</summary>
    GraphUpdate = 0,

    /// <summary>Number the regions of all graphs anew.</summary>
    FloodFill = 1,
}
