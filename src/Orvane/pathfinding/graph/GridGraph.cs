using Engine;

namespace Orvane;

/// <summary>A graph of square cells.</summary>
public class GridGraph
{
    public bool PointOnGraphIsWalkable(Vector3 position, int SeekerTraversableTag) => false;

    public NNInfo GetNearestForce(Vector3 position, NNConstraint constraint) => default;
}
