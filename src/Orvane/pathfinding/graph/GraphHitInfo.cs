using Engine;

namespace Orvane;

/// <summary>Where a straight line over a graph is blocked.</summary>
public struct GraphHitInfo
{
    public Vector3 origin;
    public Vector3 point;

    /// <summary>The last node that the line reaches.</summary>
    public GraphNode? node;

    /// <summary>A point of the edge that blocks the line.</summary>
    public Vector3 tangentOrigin;

    /// <summary>The way that this edge runs.</summary>
    public Vector3 tangent;
}
