namespace Qorlith;

public class WorldMapBuildEffect : Component
{
    public void Init()
    {
    }
}
