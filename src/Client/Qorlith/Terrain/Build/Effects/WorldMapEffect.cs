namespace Qorlith;

public class WorldMapEffect : Component
{
    public void UpdateEffects()
    {
    }
}
