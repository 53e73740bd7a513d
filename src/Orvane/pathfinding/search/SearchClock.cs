using System.Diagnostics;

namespace Orvane;

/// <summary>Time in ticks of 100 ns, which never steps back: searches are cut into slices by it.</summary>
internal static class SearchClock
{
#pragma warning disable RS0030 // Time budgets; battles that must repeat search without one.
    public static long Now => Stopwatch.GetElapsedTime(0).Ticks;
#pragma warning restore RS0030

    public static float ToMilliseconds(long ticks) => (float)ticks / TimeSpan.TicksPerMillisecond;
}
