namespace Qorlith;

public class TerrainUnionBuildPreview : Component
{
    public void Init(WorldData world)
    {
    }

    public void DrawPreview()
    {
    }
}
