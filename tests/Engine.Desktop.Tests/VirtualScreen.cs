using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Desktop.Tests;

/// <summary>
/// A screen in memory and a sound device that swallows everything. On a desktop's own screen, tests would depend on its window
/// manager and be in its user's way.
/// </summary>
public sealed partial class VirtualScreen : IDisposable
{
    private readonly Process? server;
    private readonly string soundSettings = Path.GetTempFileName();
    private readonly string desktop = Environment.GetEnvironmentVariable("DISPLAY") ?? "";

    public VirtualScreen() : this(prefersDesktop: false)
    {
    }

    /// <param name="prefersDesktop">Uses the machine's own screen if it has one: for measuring what its graphics card does.</param>
    internal VirtualScreen(bool prefersDesktop)
    {
        File.WriteAllText(soundSettings, "pcm.!default { type null }\nctl.!default { type null }\n");
        Set("ALSA_CONFIG_PATH", soundSettings);
        if (prefersDesktop && desktop.Length > 0)
            return;
        // Without "noreset" it restarts after each window that closes, and refuses the next one meanwhile.
        server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1600x1000x24 -nolisten tcp -noreset")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // It chooses a free number and prints it when it is ready.
        Set("DISPLAY", ":" + server.StandardOutput.ReadLine());
    }

    /// <summary>For those who play nothing: the device that swallows everything never makes its thread wait, and so keeps a core busy.</summary>
    public void RemoveSoundCard() => File.WriteAllText(soundSettings, "");

    public void Dispose()
    {
        if (server is not null)
        {
            server.Kill();
            server.WaitForExit();
            server.Dispose();
            Set("DISPLAY", desktop);
        }
        File.Delete(soundSettings);
    }

    /// <summary>For this process's native libraries too, which don't see what .NET sets.</summary>
    private static void Set(string name, string value)
    {
        Environment.SetEnvironmentVariable(name, value);
        SetNative(name, value, 1);
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetNative(string name, string value, int overwrite);
}
