namespace Qorlith;

public class WorldMapNet
{
    public const int ServerBlockSize = 16;

    public void Init(World world)
    {
    }
}
