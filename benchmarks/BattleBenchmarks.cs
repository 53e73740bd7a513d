using System.Diagnostics;
using Orvane.Tests.Battle;

namespace Benchmarks;

/// <summary>
/// Ticks of a battle with so many units, its path searches among them. Each run is the same battle, so the least time of
/// each tick is that without the machine's noise. Aims: 60, 180 and 600 us a tick, 800 for the worst one, nothing allocated.
/// </summary>
public sealed class BattleBenchmarks : ISubject
{
    private const int Runs = 5;

    public string Name => "battle";

    public void Measure(Report report)
    {
        AddMean(report, 60);
        if (report.Wants("battle.200.tick") || report.Wants("battle.worst") || report.Wants("battle.alloc"))
        {
            Tick[] ticks = Fight(200);
            report.Add("battle.200.tick", ticks.Average(tick => tick.Microseconds), "us");
            report.Add("battle.worst", ticks.Max(tick => tick.Microseconds), "us");
            report.Add("battle.alloc", ticks.Average(tick => tick.Bytes), "B");
        }
        AddMean(report, 500);
    }

    private static void AddMean(Report report, int units)
    {
        if (report.Wants($"battle.{units}.tick"))
            report.Add($"battle.{units}.tick", Fight(units).Average(tick => tick.Microseconds), "us");
    }

    /// <summary>The ticks of one battle, each at its best of all runs.</summary>
    private static Tick[] Fight(int units)
    {
        var ticks = new Tick[CrowdedBattle.Ticks];
        Array.Fill(ticks, new(double.MaxValue, long.MaxValue));
        for (int run = 0; run < Runs; run++)
            Fight(units, ticks);
        return ticks;
    }

    private static void Fight(int units, Tick[] least)
    {
        var battle = new CrowdedBattle(units);
        for (int i = 0; i < least.Length; i++)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            battle.Tick();
            double time = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            least[i] = new(Math.Min(least[i].Microseconds, time), Math.Min(least[i].Bytes, bytes));
            battle.EndTick();
        }
    }

    private readonly record struct Tick(double Microseconds, long Bytes);
}
