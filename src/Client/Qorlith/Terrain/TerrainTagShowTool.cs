namespace Qorlith;

/// <summary>Holds the settings with which authors look at the terrain's tags. It does nothing in the game.</summary>
public class TerrainTagShowTool : Component
{
    public float BlockSize;
    public bool ShowTag;
    public WorldData? data;
    public SceneObject? terrain;
}
