using System.Diagnostics;
using Engine.Desktop.Tests;

namespace Benchmarks;

/// <summary>
/// Whole frames in a real window, unthrottled and at the default quality: on the desktop's screen, or on a virtual one, which
/// draws in software.
/// </summary>
public sealed class WindowBenchmarks : ISubject
{
    private const int WarmUpFrames = 10, MeasuredFrames = 60;

    public string Name => "window";

    public void Measure(Report report)
    {
        using var screen = new VirtualScreen(prefersDesktop: true);
        screen.RemoveSoundCard();
        using var tour = new Tour();
        if (report.Wants("window.city"))
            MeasureFrames(report, "window.city", tour);
        Visit("window.battle", () => tour.EnterBattle(Tour.SecondLevel));
        Visit("window.army", tour.EnterArmyBattle);
        Visit("window.map", () => tour.EnterMap("world"));

        void Visit(string name, Action enter)
        {
            if (!report.Wants(name))
                return;
            enter();
            MeasureFrames(report, name, tour);
            tour.GoHome();
        }
    }

    /// <summary>The median frame, and the work of all threads in a frame, which a busy machine changes far less.</summary>
    private static void MeasureFrames(Report report, string name, Tour tour)
    {
        tour.Draw(WarmUpFrames);
        TimeSpan before = Environment.CpuUsage.TotalTime;
        double[] frames = [.. Enumerable.Range(0, MeasuredFrames).Select(_ => TimeFrame(tour)).Order()];
        report.Add(name, frames[MeasuredFrames / 2], "ms");
        report.Add(name + ".cpu", (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / MeasuredFrames, "ms");
    }

    private static double TimeFrame(Tour tour)
    {
        long start = Stopwatch.GetTimestamp();
        tour.Draw(1);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
