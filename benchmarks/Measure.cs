using System.Diagnostics;

namespace Benchmarks;

/// <summary>Ways to time a piece of code on a machine that does other things too.</summary>
public static class Measure
{
    /// <summary>The least time of several runs, in microseconds: noise only ever adds.</summary>
    public static double LeastMicroseconds(Action run, int runs = 7)
    {
        run();
        double least = double.MaxValue;
        for (int i = 0; i < runs; i++)
        {
            long start = Stopwatch.GetTimestamp();
            run();
            least = Math.Min(least, Stopwatch.GetElapsedTime(start).TotalMicroseconds);
        }
        return least;
    }

    /// <summary>
    /// How much longer <paramref name="ours"/> takes than <paramref name="theirs"/>. The two take turns, so that a
    /// change of the machine's speed meets both.
    /// </summary>
    public static double Ratio(Action ours, Action theirs, int runs = 15)
    {
        ours();
        theirs();
        double oursLeast = double.MaxValue, theirsLeast = double.MaxValue;
        for (int i = 0; i < runs; i++)
        {
            oursLeast = Math.Min(oursLeast, LeastMicroseconds(ours, 1));
            theirsLeast = Math.Min(theirsLeast, LeastMicroseconds(theirs, 1));
        }
        return oursLeast / theirsLeast;
    }

    /// <summary>Bytes that one call allocates on this thread, once warm.</summary>
    public static double AllocatedBytes(Action run, int calls)
    {
        run();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < calls; i++)
            run();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)calls;
    }
}
