/*
 * Tells whether a node's centre lies in a polygon seen from above: a ray towards greater X must
 * cross an odd number of edges.
 */
using Engine;

namespace Orvane;

/// <summary>A polygon on the ground that narrows an update's box down.</summary>
public class GraphUpdateShape(params Vector3[] points)
{
    public bool Contains(GraphNode node)
    {
        Vector3 point = (Vector3)node.position;
        bool inside = false;
        // Starts with the closing edge, last point to first.
        for (int i = 0, before = points.Length - 1; i < points.Length; before = i++)
        {
            Vector3 a = points[i], b = points[before];
            if (a.Z > point.Z != b.Z > point.Z && point.X < (b.X - a.X) * (point.Z - a.Z) / (b.Z - a.Z) + a.X)
                inside = !inside;
        }
        return inside;
    }
}
