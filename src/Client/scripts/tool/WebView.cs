using System.ComponentModel;
using System.Diagnostics;

/// <summary>Shows web pages for scripts. The client embeds no browser, so they open in the system's.</summary>
public static class WebView
{
    /// <summary>Hands an address to the system.</summary>
    internal static Action<string> Launch { get; set; } = static url => Process.Start(new ProcessStartInfo(url) { UseShellExecute = true })?.Dispose();

    /// <returns>False when the address isn't http or https, or there is no browser.</returns>
    public static bool Open(string url)
    {
        // The system would as readily run a program or open a file.
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Warning($"\"{url}\" isn't opened: it is no http or https address.");
            return false;
        }
        try
        {
            Launch(uri.AbsoluteUri);
            return true;
        }
        catch (Win32Exception failure)
        {
            Log.Warning($"No browser opens {uri.AbsoluteUri}: {failure.Message}");
            return false;
        }
    }
}
