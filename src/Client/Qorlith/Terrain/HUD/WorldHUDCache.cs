namespace Qorlith;

public class WorldHUDCache
{
    public WorldHUDCache(int size, int associativity, int preload)
    {
    }
}
