namespace Orvane.SLGPVP;

public static class OrvAssert
{
    /// <summary>Refuses input that the battle can't work with.</summary>
    public static void Supported(bool condition, string log)
    {
        if (!condition)
            throw new NotSupportedException(log);
    }
}
