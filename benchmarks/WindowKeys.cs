/*
 * Finds a window by its title and sends it a press and a release of Enter through Xlib. PressEnter
 * opens a connection to the display, FindWindow searches the tree of windows down from the root,
 * and the events go straight to the window found. KeyEvent lays out by hand the few fields that
 * are set.
 */
using System.Runtime.InteropServices;

namespace Benchmarks;

/// <summary>Presses a key in another program's window, whichever window has the focus.</summary>
public static unsafe partial class WindowKeys
{
    private const string Library = "libX11.so.6";
    private const int KeyPress = 2, KeyRelease = 3;
    /// <summary>
    /// A keysym, which names the key's meaning; the keycode that an event carries depends on the
    /// keyboard mapping and is looked up for each event.
    /// </summary>
    private const nuint ReturnKey = 0xFF0D;

    /// <summary>
    /// The title must match exactly, including case. If several windows bear it, the first one
    /// found gets the key.
    /// </summary>
    public static void PressEnter(string title)
    {
        nint display = XOpenDisplay(null);
        nuint window = FindWindow(display, XDefaultRootWindow(display), title);
        if (window == 0)
            throw new InvalidOperationException($"There is no window \"{title}\".");
        foreach (int type in (int[])[KeyPress, KeyRelease])
        {
            // A press that bears the time of the last one is taken for a repeat.
            var key = new KeyEvent { Type = type, Window = window, Time = (nuint)type, Code = XKeysymToKeycode(display, ReturnKey) };
            // With an empty event mask, X delivers the event to the client that created the
            // window, whatever that client has selected.
            _ = XSendEvent(display, window, 0, 0, &key);
        }
        // Closing also sends the requests still buffered, so the events need no flush of their
        // own.
        _ = XCloseDisplay(display);
    }

    /// <summary>
    /// Depth first, a window before its children; 0 means that neither it nor a descendant has the
    /// title.
    /// </summary>
    private static nuint FindWindow(nint display, nuint window, string title)
    {
        // A window without a name yields a null pointer, which becomes a null string and matches
        // no title.
        _ = XFetchName(display, window, out nint name);
        nuint found = Marshal.PtrToStringUTF8(name) == title ? window : 0;
        _ = XFree(name);
        if (found != 0 || XQueryTree(display, window, out _, out _, out nuint* children, out uint count) == 0)
            return found;
        for (int i = 0; i < count && found == 0; i++)
            found = FindWindow(display, children[i], title);
        // Xlib allocates the list of children and the caller frees it, only after the loop has
        // read its last entry.
        _ = XFree((nint)children);
        return found;
    }

    [LibraryImport(Library)]
    private static partial nint XOpenDisplay(byte* name);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport(Library)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(Library)]
    private static partial int XQueryTree(nint display, nuint window, out nuint root, out nuint parent, out nuint* children, out uint count);

    [LibraryImport(Library)]
    private static partial int XFetchName(nint display, nuint window, out nint name);

    [LibraryImport(Library)]
    private static partial int XFree(nint memory);

    [LibraryImport(Library)]
    private static partial byte XKeysymToKeycode(nint display, nuint symbol);

    [LibraryImport(Library)]
    private static partial int XSendEvent(nint display, nuint window, int propagate, nint mask, KeyEvent* key);

    /// <summary>An XKeyEvent, as large as any event, on a 64-bit machine.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct KeyEvent
    {
        [FieldOffset(0)] public int Type;
        /// <summary>
        /// The offsets follow C alignment with 8-byte longs and pointers: type, serial, send flag
        /// and display fill the first 32 bytes.
        /// </summary>
        [FieldOffset(32)] public nuint Window;
        [FieldOffset(56)] public nuint Time;
        [FieldOffset(84)] public uint Code;
    }
}
