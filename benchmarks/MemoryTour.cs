using System.Diagnostics;
using System.Globalization;

namespace Benchmarks;

/// <summary>
/// A long session of play. It runs inside the client's own program, through <see cref="StartupHook"/>, so that the code and the
/// collector's settings are those that players get, and no other measurement's memory counts.
/// </summary>
public static class MemoryTour
{
    private const string WantedVariable = "TARSK_TOUR_FIGURES", EmptyWindowVariable = "TARSK_TOUR_EMPTY_WINDOW";
    private const int Rounds = 20, DrawnFrames = 2;

    /// <summary>Pools fill and code is compiled anew in these.</summary>
    private const int WarmUpRounds = 3;

    /// <param name="program">The client's.</param>
    /// <param name="wanted">The beginning of the figures' names, as ./bench takes it.</param>
    /// <param name="emptyWindow">The megabytes of a program with an empty window: the runtime and the graphics driver.</param>
    public static void Start(string program, string wanted, double emptyWindow)
    {
        using var tour = Process.Start(new ProcessStartInfo(program)
        {
            Environment =
            {
                ["DOTNET_STARTUP_HOOKS"] = typeof(MemoryTour).Assembly.Location,
                [WantedVariable] = wanted,
                [EmptyWindowVariable] = emptyWindow.ToString(CultureInfo.InvariantCulture),
            },
        })!;
        tour.WaitForExit();
        if (tour.ExitCode != 0)
            throw new InvalidOperationException("The tour has failed: see the lines above.");
    }

    public static void Run()
    {
        var report = new Report(Environment.GetEnvironmentVariable(WantedVariable) ?? "");
        double emptyWindow = double.Parse(Environment.GetEnvironmentVariable(EmptyWindowVariable)!, CultureInfo.InvariantCulture);
        using var tour = new Tour();
        VisitEveryPlace(tour);
        using var process = Process.GetCurrentProcess();
        report.Add("client.memory", process.PeakWorkingSet64 / 1e6 - emptyWindow, "MB");
        report.Add("client.memory.total", process.PeakWorkingSet64 / 1e6, "MB");
        if (!report.Wants("client.growth"))
            return;
        Holdings before = PlayRounds(tour, WarmUpRounds), after = PlayRounds(tour, Rounds);
        report.Add("client.growth", (after.Resident - before.Resident) / 1e6, "MB");
        report.Add("client.growth.heap", (after.Heap - before.Heap) / 1e6, "MB");
        report.Add("client.growth.scripts", (after.Scripts - before.Scripts) / 1e6, "MB");
    }

    private static void VisitEveryPlace(Tour tour)
    {
        Visit(tour, tour.EnterTeachingBattle);
        Visit(tour, () => tour.EnterBattle(Tour.FirstLevel));
        Visit(tour, () => tour.EnterBattle(Tour.SecondLevel));
        Visit(tour, tour.EnterArmyBattle);
        foreach (string map in (string[])["world", "arena", "guildarena"])
            Visit(tour, () => tour.EnterMap(map));
        Visit(tour, tour.EnterDuel);
    }

    private static Holdings PlayRounds(Tour tour, int rounds)
    {
        for (int i = 0; i < rounds; i++)
        {
            Visit(tour, () => tour.EnterBattle(Tour.FirstLevel));
            Visit(tour, () => tour.EnterMap("world"));
        }
        return CollectAll(tour);
    }

    private static void Visit(Tour tour, Action enter)
    {
        enter();
        tour.Draw(DrawnFrames);
        tour.GoHome();
        tour.Draw(DrawnFrames);
    }

    /// <summary>Twice: scripts and C# hold each other's objects, and a drawn frame frees the driver's share of what was collected.</summary>
    private static Holdings CollectAll(Tour tour)
    {
        for (int i = 0; i < 2; i++)
        {
            ScriptHost.Scripts.Collect();
            GC.Collect();
            GC.WaitForPendingFinalizers();
            tour.Draw(1);
        }
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return new(Environment.WorkingSet, GC.GetTotalMemory(false), ScriptHost.Scripts.MemoryUsed);
    }

    /// <summary>In bytes: the whole process, and two parts of it.</summary>
    private sealed record Holdings(long Resident, long Heap, long Scripts);
}
