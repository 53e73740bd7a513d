namespace Orvane.Level;

/// <summary>Ground that belongs to a level's element.</summary>
public struct OrvLevelSpace
{
    public int UID;
    public OrvQuadRect RootRect;
    public float Height;
}
