using Engine;

namespace Orvane;

/// <summary>The answer to a search for the nearest node.</summary>
public struct NNInfo
{
    public GraphNode? node;

    /// <summary>The asked position, moved onto the node.</summary>
    public Vector3 clampedPosition;
}
