using System.Globalization;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Tmds.DBus.Protocol;

namespace Engine.Desktop;

/// <summary>
/// Asks the system not to dim or turn off the display: a player who is watching a battle touches neither mouse nor keys. The
/// window library has no call for it. The request lapses when the program exits.
/// </summary>
internal static partial class ScreenSaver
{
    private const uint UntilFurtherNotice = 0x80000000, Display = 2;

    public static void Hold()
    {
        if (OperatingSystem.IsWindows())
            SetThreadExecutionState(UntilFurtherNotice | Display);
        else if (OperatingSystem.IsMacOS())
            Process.Start("caffeinate", ["-d", "-w", Environment.ProcessId.ToString(CultureInfo.InvariantCulture)]).Dispose();
        else
            _ = HoldThroughDesktop();
    }

    /// <summary>Lasts as long as the connection, which the library keeps.</summary>
    private static async Task HoldThroughDesktop()
    {
        try
        {
            await DBusConnection.Session.CallMethodAsync(MakeCall());
        }
        catch (DBusExceptionBase)
        {
            // There is no desktop, or it has no screen saver to inhibit.
        }
    }

    private static MessageBuffer MakeCall()
    {
        using MessageWriter writer = DBusConnection.Session.GetMessageWriter();
        writer.WriteMethodCallHeader(
            destination: "org.freedesktop.ScreenSaver", path: "/org/freedesktop/ScreenSaver", @interface: "org.freedesktop.ScreenSaver",
            signature: "ss", member: "Inhibit");
        writer.WriteString(AppDomain.CurrentDomain.FriendlyName);
        writer.WriteString("The game is running.");
        return writer.CreateMessage();
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint state);
}
