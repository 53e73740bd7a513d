using System.Diagnostics;

namespace Engine.Desktop.Tests;

/// <summary>Has the gallery take a screenshot of each of its demos, once for all tests.</summary>
public sealed class GalleryScreenshots : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("gallery").FullName;

    public GalleryScreenshots(VirtualScreen screen)
    {
        GC.KeepAlive(screen);
        Problems = Take(["--screenshots", folder]);
    }

    /// <summary>The warnings and errors that were logged meanwhile.</summary>
    public string[] Problems { get; }

    public Screenshot this[string demo] => new(Path.Combine(folder, demo + ".png"));

    /// <summary>Takes one demo's again, rendered by another of the system's software drivers.</summary>
    /// <param name="problems">The warnings and errors that were logged meanwhile.</param>
    public Screenshot Retake(string demo, string driver, out string[] problems)
    {
        problems = Take([demo, "--screenshots", Path.Combine(folder, driver)], driver);
        return this[Path.Combine(driver, demo)];
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private string[] Take(string[] arguments, string? driver = null)
    {
        string home = Path.Combine(folder, "home");
        using Process gallery = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Gallery"), arguments)
        {
            RedirectStandardError = true,
            Environment =
            {
                // No sound card: the virtual screen's would keep a core busy.
                ["ALSA_CONFIG_PATH"] = "/dev/null",
                ["XDG_DATA_HOME"] = home,
                ["XDG_CONFIG_HOME"] = home,
                ["GALLIUM_DRIVER"] = driver,
            },
        })!;
        string[] lines = gallery.StandardError.ReadToEnd().Split('\n');
        gallery.WaitForExit();
        Assert.True(gallery.ExitCode == 0, string.Join('\n', lines));
        return [.. lines.Where(static line => line.StartsWith("Warning") || line.StartsWith("Error") || line.StartsWith("Exception"))];
    }
}
