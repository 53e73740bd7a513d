/*
 * Plays the part of window manager, keyboard and mouse for a window, over its own connection to
 * the X server. The constructor opens that connection and finds the window by its title. Minimise
 * and Restore change the window's WM_STATE property; the other actions build an XEvent and hand it
 * to Send. Both ways end in a Flush, as Xlib otherwise keeps requests in a buffer, and several
 * methods also wait in Sync until the server has processed them. Dispose closes the connection and
 * leaves the window to its owner.
 */
using System.Runtime.InteropServices;

namespace Engine.Desktop.Tests;

/// <summary>Does to a window what a desktop and its user do; a virtual screen has neither.</summary>
internal sealed partial class WindowManager : IDisposable
{
    /// <summary>
    /// X gives these keys numbers of their own, while a plain letter's symbol is its character
    /// code, so Tap can take both.
    /// </summary>
    public const nuint Backspace = 0xff08, Enter = 0xff0d, RightArrow = 0xff53;

    private const int PropertyReplace = 0, NormalState = 1, IconicState = 3, ClientMessage = 33;
    private const int KeyPress = 2, ButtonPress = 4, ButtonRelease = 5, Motion = 6, FocusIn = 9, FocusOut = 10;

    private readonly nint display;
    private readonly nuint window;
    /// <summary>
    /// Goes up by one with each key or button event, so that each has a later time than the one
    /// before.
    /// </summary>
    private long time;

    /// <param name="title">Of the window, which must be open.</param>
    public WindowManager(string title)
    {
        // A null name makes Xlib read DISPLAY from the native environment, so that variable must
        // be set by now.
        display = OpenDisplay(0);
        window = Find(DefaultRootWindow(display), title);
        // Find gives 0 if no window has the title, for example because it isn't open yet.
        Assert.NotEqual(0u, window);
    }

    public void Minimise() => SetState(IconicState);

    public void Restore() => SetState(NormalState);

    /// <summary>A click on the window's cross.</summary>
    public void AskToClose()
    {
        // This is a request: the window stays until its own program acts on it.
        var message = new XEvent { Type = ClientMessage, Window = window };
        message.Client.Kind = Atom("WM_PROTOCOLS");
        message.Client.Format = 32;
        message.Client.Data = (nint)Atom("WM_DELETE_WINDOW");
        Send(message);
    }

    /// <summary>Keys go down and up within a moment.</summary>
    /// <param name="symbols">Of letters their character, of others what the system calls them.</param>
    public void Tap(params ReadOnlySpan<nuint> symbols)
    {
        // Symbols become key codes and no Shift is sent with them, so a capital letter would
        // arrive as a small one.
        foreach (nuint symbol in symbols)
            Tap(KeyPress, KeysymToKeycode(display, symbol));
        // Until the server has them, a frame could end between two.
        Sync(display, 0);
    }

    /// <summary>The right mouse button goes down and up within a moment.</summary>
    public void ClickRight() => Tap(ButtonPress, 3);

    /// <summary>Moves the mouse to a pixel, counted from the top left.</summary>
    public void MoveTo(int x, int y)
    {
        // The pointer itself stays where it is; the window is merely told of a movement, in its
        // own coordinates.
        var motion = new XEvent { Type = Motion, Window = window };
        (motion.Key.X, motion.Key.Y) = (x, y);
        Send(motion);
        Sync(display, 0);
    }

    public void SetLeftButton(bool isDown)
    {
        // Press and release are separate calls, so the button can stay down over several frames.
        Send(isDown ? ButtonPress : ButtonRelease, 1);
        Sync(display, 0);
    }

    public void SetFocus(bool isFocused)
    {
        // The window hears of a change while the server's own focus stays as it was.
        Send(new XEvent { Type = isFocused ? FocusIn : FocusOut, Window = window });
        Sync(display, 0);
    }

    public void Dispose() => CloseDisplay(display);

    private void Tap(int press, uint code)
    {
        Send(press, code);
        // A release has the number after its press.
        Send(press + 1, code);
    }

    private void Send(int type, uint code)
    {
        var message = new XEvent { Type = type, Window = window };
        (message.Key.Time, message.Key.Code) = (++time, code);
        Send(message);
    }

    private void SetState(nint state)
    {
        nuint name = Atom("WM_STATE");
        // The property's type has the same name as the property. Its two values are the state and
        // the icon's window, 0 for none.
        ChangeProperty(display, window, name, name, 32, PropertyReplace, [state, 0], 2);
        Flush(display);
    }

    private void Send(XEvent message)
    {
        // The message was passed by value, so this changes a copy and not the caller's struct.
        message.Display = display;
        // With an empty mask the server sends the event to the client that created the window,
        // whichever events that has asked for.
        SendEvent(display, window, 0, 0, ref message);
        Flush(display);
    }

    private nuint Atom(string name) => InternAtom(display, name, 0);

    /// <summary>
    /// Searches depth first: the window itself, then its children in the server's order, each with
    /// its whole subtree. Returns 0 if none has the title. The name is read only if FetchName
    /// succeeded.
    /// </summary>
    private unsafe nuint Find(nuint parent, string title)
    {
        if (FetchName(display, parent, out nint name) != 0 && Marshal.PtrToStringUTF8(name) == title)
            return parent;
        QueryTree(display, parent, out _, out _, out nuint* children, out uint count);
        for (uint i = 0; i < count; i++)
        {
            if (Find(children[i], title) is var found && found != 0)
                return found;
        }
        return 0;
    }

    /// <summary>The parts of the system's events that are needed here.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct XEvent
    {
        /// <summary>
        /// The offsets are those of Xlib on a 64-bit system, where pointers and longs have eight
        /// bytes.
        /// </summary>
        [FieldOffset(0)] public int Type;
        [FieldOffset(24)] public nint Display;
        [FieldOffset(32)] public nuint Window;
        [FieldOffset(40)] public ClientPart Client;
        /// <summary>
        /// Xlib's event is a union, so the parts overlap: Client.Data, at 40 + 16, and Key.Time
        /// both lie at byte 56. A message may fill just one of them.
        /// </summary>
        [FieldOffset(56)] public KeyPart Key;
    }

    private struct ClientPart
    {
        public nuint Kind;
        public int Format;
        public nint Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct KeyPart
    {
        [FieldOffset(0)] public long Time;
        [FieldOffset(8)] public int X;
        [FieldOffset(12)] public int Y;
        /// <summary>
        /// Byte 56 + 28 = 84 of the event, which holds the key code of a key event and the button
        /// number of a button event.
        /// </summary>
        [FieldOffset(28)] public uint Code;
    }

    private const string X = "libX11.so.6";

    [LibraryImport(X, EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);

    [LibraryImport(X, EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);

    [LibraryImport(X, EntryPoint = "XDefaultRootWindow")]
    private static partial nuint DefaultRootWindow(nint display);

    [LibraryImport(X, EntryPoint = "XFlush")]
    private static partial int Flush(nint display);

    [LibraryImport(X, EntryPoint = "XSync")]
    private static partial int Sync(nint display, int discard);

    [LibraryImport(X, EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint InternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport(X, EntryPoint = "XKeysymToKeycode")]
    private static partial byte KeysymToKeycode(nint display, nuint symbol);

    [LibraryImport(X, EntryPoint = "XFetchName")]
    private static partial int FetchName(nint display, nuint window, out nint name);

    [LibraryImport(X, EntryPoint = "XQueryTree")]
    private static unsafe partial int QueryTree(nint display, nuint window, out nuint root, out nuint parent, out nuint* children, out uint count);

    /// <summary>
    /// For format 32 Xlib reads C longs, hence the nint elements; the count is in elements, not
    /// bytes.
    /// </summary>
    [LibraryImport(X, EntryPoint = "XChangeProperty")]
    private static partial int ChangeProperty(nint display, nuint window, nuint name, nuint type, int format, int mode, nint[] data, int count);

    [LibraryImport(X, EntryPoint = "XSendEvent")]
    private static partial int SendEvent(nint display, nuint window, int propagate, nint mask, ref XEvent message);
}
