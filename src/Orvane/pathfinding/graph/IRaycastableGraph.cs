using Engine;

namespace Orvane;

public interface IRaycastableGraph
{
    /// <summary>Whether something blocks the straight way between two points.</summary>
    bool Linecast(Vector3 a, Vector3 b);

    /// <inheritdoc cref="Linecast(Vector3, Vector3)"/>
    bool Linecast(Vector3 a, Vector3 b, GraphNode? hint);

    /// <inheritdoc cref="Linecast(Vector3, Vector3)"/>
    bool Linecast(Vector3 a, Vector3 b, GraphNode? hint, out GraphHitInfo hit);

    /// <inheritdoc cref="Linecast(Vector3, Vector3)"/>
    /// <param name="trace">Gets the nodes on the way.</param>
    bool Linecast(Vector3 a, Vector3 b, GraphNode? hint, out GraphHitInfo hit, List<GraphNode>? trace);
}
