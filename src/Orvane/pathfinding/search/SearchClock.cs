using System.Diagnostics;

namespace Orvane;

/// <summary>Time in ticks of 100 ns, which never steps back: searches are cut into slices by it.</summary>
internal static class SearchClock
{
    public static long Now => Stopwatch.GetElapsedTime(0).Ticks;

    public static float ToMilliseconds(long ticks) => (float)ticks / TimeSpan.TicksPerMillisecond;
}
