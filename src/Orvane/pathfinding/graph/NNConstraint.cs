namespace Orvane;

/// <summary>Which nodes a search for the nearest one takes.</summary>
public class NNConstraint
{
    public int graphMask = -1;
    public bool constrainArea;
    public int area = -1;
    public bool constrainWalkability = true;
    public bool walkable = true;
    public bool distanceXZ;
    public bool constrainTags = true;
    public int tags = -1;
    public bool constrainDistance = true;
}
