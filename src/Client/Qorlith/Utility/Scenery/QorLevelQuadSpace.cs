using Orvane.Level;

namespace Qorlith;

/// <summary>Marks the ground that an element of a level takes, and the parts that it is split into.</summary>
public class QorLevelQuadSpace : Component
{
    public OrvLevelSpace RootSpace;
    public float SplitDis = 1;
    public float Width = -1, Height = -1;
    public List<OrvLevelSpace> SubSpaces = [];

    /// <summary>Layers.</summary>
    public int Mask;

    /// <summary>Appends the whole, then each part.</summary>
    public void GetAllRect(List<OrvQuadRect> rect)
    {
        rect.Add(RootSpace.RootRect);
        rect.AddRange(SubSpaces.Select(static space => space.RootRect));
    }
}
