namespace Orvane;

/// <summary>Which nodes a search for the nearest one takes.</summary>
public class NNConstraint
{
    /// <summary>A bit for each graph.</summary>
    public int graphMask = -1;
    public bool constrainArea;
    public int area = -1;
    public bool constrainWalkability = true;
    public bool walkable = true;
    public bool distanceXZ;
    public bool constrainTags = true;

    /// <summary>A bit for each tag.</summary>
    public int tags = -1;

    /// <summary>Takes no node farther off than <see cref="NiceAstarPath.maxNearestNodeDistance"/>.</summary>
    public bool constrainDistance = true;

    public static NNConstraint Default => new();

    /// <summary>Takes every node.</summary>
    public static NNConstraint None => new()
    {
        constrainWalkability = false,
        constrainArea = false,
        constrainTags = false,
        constrainDistance = false,
    };

    public virtual bool SuitableGraph(int graphIndex, NavGraph graph) => (graphMask >> graphIndex & 1) != 0;

    public virtual bool Suitable(GraphNode node) =>
        (!constrainWalkability || node.Walkable == walkable) &&
        (!constrainArea || area < 0 || node.Area == area) &&
        (!constrainTags || (tags >> (int)node.Tag & 1) != 0);
}
