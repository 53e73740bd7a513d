/*
 * Measures the client in two ways: as a separate process, whose lines on standard error show how
 * far it has come, and inside this process on a headless device, frame by frame. Measure runs only
 * the parts of which a figure is wanted. The processes started here go through Start, WaitForLine
 * and End, while the frames need SignIn to bring the game into the city first. Game and the
 * variable with the login list belong to the whole process, so MeasureFrames resets both when it
 * is done.
 */
using System.Diagnostics;
using Client.Tests;
using Engine;
using Engine.Desktop.Tests;
using LocalServer;

namespace Benchmarks;

/// <summary>What a player waits for at the start and the login, what the city costs while nothing happens, and the memory of it all.</summary>
public sealed class ClientBenchmarks : ISubject
{
    /// <summary>
    /// SettledFrames is at once the warm-up, the number of timed runs and the number of calls whose
    /// bytes are averaged. With a sleep of 10 ms a frame, MostLoginFrames lets a login take at
    /// least 30 seconds.
    /// </summary>
    private const int Starts = 10, SettledSeconds = 4, SettledFrames = 300, MostLoginFrames = 3000;

    public string Name => "client";

    /// <summary>The client as players get it, which ./bench builds; without, the one that was built for this program.</summary>
    private static string Program => Environment.GetEnvironmentVariable("TARSK_CLIENT") ?? Path.Combine(AppContext.BaseDirectory, "Tarsk");

    public void Measure(Report report)
    {
        if (report.Wants("client.start") || report.Wants("client.login"))
            MeasureProgram(report);
        if (report.Wants("client.memory") || report.Wants("client.growth"))
            MeasureMemory(report);
        if (report.Wants("client.frame"))
            MeasureFrames(report);
    }

    private static void MeasureProgram(Report report)
    {
        using var screen = new VirtualScreen();
        string data = Directory.CreateTempSubdirectory("client").FullName;
        // Start points XDG_DATA_HOME at the data folder, so the player is prepared in the
        // program's own folder below it.
        TaughtPlayer.Prepare(Path.Combine(data, "Tarsk"));
        double start = double.MaxValue, login = double.MaxValue;
        for (int i = 0; i < Starts; i++)
        {
            // Taken before the process is created, so that its creation counts as part of the
            // start.
            long began = Stopwatch.GetTimestamp();
            using Process client = Start(Program, "--log", data);
            WaitForLine(client, "The login waits for the player");
            start = Math.Min(start, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            // The clock starts anew, so the login's time runs from the key press until the city is
            // seen and holds nothing of the start.
            began = Stopwatch.GetTimestamp();
            WindowKeys.PressEnter("Tarsk");
            WaitForLine(client, "The city is seen");
            login = Math.Min(login, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            End(client);
        }
        report.Add("client.start", start, "ms");
        report.Add("client.login", login, "ms");
        Directory.Delete(data, recursive: true);
    }

    private static void MeasureMemory(Report report)
    {
        using var screen = new VirtualScreen();
        // The argument is worked out first: the empty window has been measured and ended before
        // the tour begins.
        MemoryTour.Start(Program, report.Wanted, MegabytesOfEmptyWindow());
    }

    private static double MegabytesOfEmptyWindow()
    {
        string data = Directory.CreateTempSubdirectory("client").FullName;
        using Process empty = Start(Environment.ProcessPath!, EmptyWindow.Argument, data);
        WaitForLine(empty, EmptyWindow.Ready);
        // Must come before End, since only a running process has a working set to read.
        double megabytes = Settle(empty);
        End(empty);
        Directory.Delete(data, recursive: true);
        return megabytes;
    }

    private static void MeasureFrames(Report report)
    {
        string data = Directory.CreateTempSubdirectory("client").FullName;
        Game.Start(new HeadlessDevice(), new Folders("benchmarks") { Data = data, Keys = data });
        using var server = new Server(new ServerOptions(data));
        // Has to be set before SignIn, so that the login finds the local server.
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, server.ListAddress);
        TaughtPlayer.Prepare(data);
        SignIn();
        // Ten seconds of game time, so that what follows the login is over before anything is
        // timed.
        for (int i = 0; i < SettledFrames; i++)
            Game.Frame(1 / 30f);
        report.Add("client.frame", Benchmarks.Measure.LeastMicroseconds(static () => Game.Frame(1 / 30f), SettledFrames) / 1000, "ms");
        // An average, unlike the time above: 3,000 bytes in just one of the 300 frames count as 10
        // B.
        report.Add("client.frame.alloc", Benchmarks.Measure.AllocatedBytes(static () => Game.Frame(1 / 30f), SettledFrames), "B");
        Game.Stop();
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        Directory.Delete(data, recursive: true);
    }

    /// <summary>In real time, so that nothing times out.</summary>
    internal static void SignIn()
    {
        Startup.Begin();
        // Being in the main state is not enough: open requests would still be answered during the
        // frames that are measured later.
        for (int i = 0; Main.Instance?.IsInMainState() != true || NetworkManager.instance.HasOpenRequests; i++)
        {
            if (i == MostLoginFrames)
                throw new InvalidOperationException($"The login is stuck at {GameStateLogin.Instance.state}.");
            // The server list has arrived and the login waits for a choice, so the start button is
            // clicked as a player would.
            if (GameStateLogin.Instance.state == GameStateLogin.EInitState.eRequestServerListOK)
                GUIMgr.Instance.FindMenu("login")!.Owner.FindChild("choice/start")!.Send("OnClick");
            Thread.Sleep(10);
            Game.Frame(0.01f);
        }
    }

    /// <param name="data">Where it keeps its player's data, apart from those of whoever measures.</param>
    private static Process Start(string program, string argument, string data) =>
        Process.Start(new ProcessStartInfo(program, argument)
        {
            RedirectStandardError = true,
            Environment = { ["XDG_DATA_HOME"] = data, ["XDG_CONFIG_HOME"] = data },
        })!;

    /// <summary>
    /// Blocks until a line holds the text. Lines before it are read and lost, so several waits on
    /// one program must follow the order in which it writes. The end of the stream, a null line,
    /// means that the program is gone.
    /// </summary>
    private static void WaitForLine(Process program, string text)
    {
        while (program.StandardError.ReadLine() is { } line)
        {
            if (line.Contains(text, StringComparison.Ordinal))
                return;
        }
        throw new InvalidOperationException($"{program.StartInfo.FileName} ended before it said \"{text}\".");
    }

    /// <summary>The memory that a program holds once its start is over.</summary>
    private static double Settle(Process program)
    {
        Thread.Sleep(TimeSpan.FromSeconds(SettledSeconds));
        // Process keeps the values it has read; without this, an old working set could be
        // returned.
        program.Refresh();
        return program.WorkingSet64 / 1e6;
    }

    private static void End(Process program)
    {
        program.Kill();
        // Kill does not wait for the end. Only after this can the next start or the deletion of
        // the folder count on the process being gone.
        program.WaitForExit();
    }
}
