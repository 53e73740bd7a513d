using System.Diagnostics;
using Client.Tests;
using Engine;
using Engine.Desktop;
using Engine.Desktop.Tests;
using LocalServer;

namespace Benchmarks;

/// <summary>Whole frames in a real window, unthrottled and at the default quality. The virtual screen draws in software.</summary>
public sealed class WindowBenchmarks : ISubject
{
    private const int Width = 1280, Height = 720;
    private const int SettlingFrames = 90, WarmUpFrames = 10, MeasuredFrames = 60;
    private const float FrameSeconds = 1 / 30f;

    private DesktopDevice device = null!;

    public string Name => "window";

    public void Measure(Report report)
    {
        using var screen = new VirtualScreen();
        screen.RemoveSoundCard();
        string data = Directory.CreateTempSubdirectory("window").FullName;
        TaughtPlayer.Prepare(data);
        device = new DesktopDevice("Tarsk", Width, Height) { SkipsFrames = true };
        Game.Start(device, new Folders("benchmarks") { Data = data, Keys = data });
        using (var server = new Server(new ServerOptions(data)))
        {
            Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, server.ListAddress);
            ClientBenchmarks.SignIn();
            MeasurePlace(report, "window.city");
            ScriptHost.Call("WorldMap.Enter", "world");
            MeasurePlace(report, "window.map");
            Game.Stop();
        }
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        Directory.Delete(data, recursive: true);
    }

    private static double TimeFrame()
    {
        long start = Stopwatch.GetTimestamp();
        Game.Frame(FrameSeconds);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>The median frame, and the work of all threads in a frame, which a busy machine changes far less.</summary>
    private void MeasurePlace(Report report, string name)
    {
        Settle();
        if (!report.Wants(name))
            return;
        device.SkipsFrames = false;
        for (int i = 0; i < WarmUpFrames; i++)
            Game.Frame(FrameSeconds);
        TimeSpan before = Environment.CpuUsage.TotalTime;
        double[] frames = [.. Enumerable.Range(0, MeasuredFrames).Select(static _ => TimeFrame()).Order()];
        report.Add(name, frames[MeasuredFrames / 2], "ms");
        report.Add(name + ".cpu", (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / MeasuredFrames, "ms");
    }

    /// <summary>Undrawn frames, until the server has answered and what it sent is in place.</summary>
    private void Settle()
    {
        device.SkipsFrames = true;
        for (int quiet = 0; quiet < SettlingFrames; quiet = NetworkManager.instance.GetMsgStackCount() > 0 ? 0 : quiet + 1)
        {
            Thread.Sleep(2);
            Game.Frame(FrameSeconds);
        }
    }
}
