namespace Qorlith;

public class WorldMapNet
{
    public void Init(World world)
    {
    }
}
