using System.Diagnostics;
using Orvane.Tests.Battle;

namespace Benchmarks;

/// <summary>
/// Ticks of a battle with so many units, its path searches among them. Each run is the same battle, so the least time of
/// each tick is that without the machine's noise.
/// </summary>
public sealed class BattleBenchmarks : ISubject
{
    private const int Runs = 5;

    public string Name => "battle";

    public void Measure(Report report)
    {
        foreach (int units in new[] { 60, 200, 500 })
        {
            bool isMiddle = units == 200;
            if (!report.Wants($"battle.{units}.tick") && !(isMiddle && (report.Wants("battle.worst") || report.Wants("battle.alloc"))))
                continue;
            var ticks = new Tick[CrowdedBattle.Ticks];
            Array.Fill(ticks, new(double.MaxValue, long.MaxValue));
            for (int run = 0; run < Runs; run++)
                Fight(units, ticks);
            report.Add($"battle.{units}.tick", ticks.Average(tick => tick.Microseconds), "us");
            if (!isMiddle)
                continue;
            report.Add("battle.worst", ticks.Max(tick => tick.Microseconds), "us");
            report.Add("battle.alloc", ticks.Average(tick => tick.Bytes), "B");
        }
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
