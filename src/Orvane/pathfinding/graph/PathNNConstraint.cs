namespace Orvane;

/// <summary>Keeps the end of a path in the region of its start.</summary>
public class PathNNConstraint : NNConstraint
{
    public static new PathNNConstraint Default => new() { constrainArea = true };

    public virtual void SetStart(GraphNode? node)
    {
        if (node is null)
            constrainArea = false;
        else
            area = (int)node.Area;
    }

    /// <summary>Back to <see cref="Default"/>: a path uses its constraint again for each request.</summary>
    internal void Reset()
    {
        (graphMask, tags, area) = (-1, -1, -1);
        (constrainArea, constrainWalkability, walkable, constrainTags, constrainDistance) = (true, true, true, true, true);
        distanceXZ = false;
    }
}
