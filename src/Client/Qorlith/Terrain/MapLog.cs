namespace Qorlith;

/// <summary>The map draws its content again and again, so what is wrong with it is logged only once for each map.</summary>
internal static class MapLog
{
    private static readonly HashSet<string> logged = [];

    public static void Skipped(string what) => WarnOnce($"{what} is skipped on the world map.");

    public static void WarnOnce(string text)
    {
        if (logged.Add(text))
            Log.Warning(text);
    }

    public static void ErrorOnce(string text)
    {
        if (logged.Add(text))
            Log.Error(text);
    }

    /// <summary>For a new map.</summary>
    public static void Forget() => logged.Clear();
}
