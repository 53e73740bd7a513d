using Engine;

namespace Orvane;

/// <summary>The answer to a search for the nearest node.</summary>
public struct NNInfo(GraphNode? node)
{
    public GraphNode? node = node;

    /// <summary>The nearest node that also meets the constraint, where a graph returns both.</summary>
    public GraphNode? constrainedNode;

    /// <summary>The asked position, moved onto the node.</summary>
    public Vector3 clampedPosition = node is null ? Vector3.Zero : (Vector3)node.position;

    public Vector3 constClampedPosition;

    public void SetConstrained(GraphNode? constrainedNode, Vector3 clampedPosition) =>
        (this.constrainedNode, constClampedPosition) = (constrainedNode, clampedPosition);
}
