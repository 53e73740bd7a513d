using System.Diagnostics;

namespace Engine.Desktop.Tests;

/// <summary>Has the gallery take a screenshot of each of its demos, once for all tests.</summary>
public sealed class GalleryScreenshots : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("gallery").FullName;

    public GalleryScreenshots(VirtualScreen screen)
    {
        GC.KeepAlive(screen);
        using Process gallery = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Gallery"), ["--screenshots", folder])
        {
            RedirectStandardError = true,
            // No sound card: the virtual screen's would keep a core busy.
            Environment = { ["ALSA_CONFIG_PATH"] = "/dev/null" },
        })!;
        LogLines = gallery.StandardError.ReadToEnd().Split('\n');
        gallery.WaitForExit();
        Assert.True(gallery.ExitCode == 0, string.Join('\n', LogLines));
    }

    public string[] LogLines { get; }

    public Screenshot this[string demo] => new(Path.Combine(folder, demo + ".png"));

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
