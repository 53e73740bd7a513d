using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Desktop.Tests;

/// <summary>
/// A screen and a sound card for tests: the machine's own screen if it has one, else one in memory, and a sound device that
/// swallows everything.
/// </summary>
public sealed partial class VirtualScreen : IDisposable
{
    private readonly Process? server;
    private readonly string soundSettings = Path.GetTempFileName();

    public VirtualScreen()
    {
        File.WriteAllText(soundSettings, "pcm.!default { type null }\nctl.!default { type null }\n");
        Set("ALSA_CONFIG_PATH", soundSettings);
        if (Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 })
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
            Set("DISPLAY", "");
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
