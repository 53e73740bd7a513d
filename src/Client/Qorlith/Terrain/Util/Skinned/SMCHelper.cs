namespace Qorlith;

public static class SMCHelper
{
    public static void ReadCfgFile(World world, string name)
    {
    }
}
