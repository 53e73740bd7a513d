using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The desktop platform: one window, keyboard and mouse, and the sound card.</summary>
public sealed unsafe class DesktopDevice : IDevice
{
    private readonly GlRenderer drawing;
    private readonly SoundPlayer sounds;
    private readonly WindowInput input = new();
    private string? screenshot;

    /// <summary>Opens the window. Without a display that supports OpenGL 3.3, the program says so and exits.</summary>
    public DesktopDevice(string title, int width, int height)
    {
        NativeHeap.ReturnLargeBlocks();
        Raylib.SetTraceLogCallback(&OnLibraryWarning);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Without "always run", polling input would block as long as the window is minimised.
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, title);
        // An open window survives whatever the library reports later.
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        drawing = new GlRenderer();
        sounds = new SoundPlayer();
    }

    /// <summary>Frames run without being rendered: for programs that want a screenshot of a later moment.</summary>
    public bool SkipsFrames { get; set; }

    public string Title
    {
        set => Raylib.SetWindowTitle(value);
    }

    public int Width => Raylib.GetRenderWidth();
    public int Height => Raylib.GetRenderHeight();

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    /// <summary>The player has asked to close the window.</summary>
    internal bool WantsToClose { get; private set; }

    internal static bool IsMinimized => Raylib.IsWindowMinimized();
    internal static bool IsFocused => Raylib.IsWindowFocused();

    public void ReadInput(DeviceInput into) => input.MoveTo(into);

    public void KeepScreenOn() => ScreenSaver.Hold();

    public bool Supports(Shader shader) => drawing.Supports(shader);

    public void Prepare(Texture texture) => drawing.Prepare(texture);

    public void Draw(DrawList frame)
    {
        if (SkipsFrames)
            return;
        drawing.Draw(frame, Width, Height);
        if (screenshot is not null)
            PngFile.Write(screenshot, Width, Height, drawing.ReadWindow(Width, Height));
        screenshot = null;
        Raylib.SwapScreenBuffer();
        // A frame can take longer than a short click, which would be lost.
        Poll();
        sounds.Update();
    }

    public void Preload(Sound sound) => sounds.Preload(sound);
    public int Play(Sound sound, bool loops) => sounds.Play(sound, loops);
    public bool IsPlaying(int voiceId) => sounds.IsPlaying(voiceId);
    public void SetVolume(int voiceId, float volume, float pan = 0) => sounds.SetVolume(voiceId, volume, pan);
    public void Pause(int voiceId, bool paused) => sounds.Pause(voiceId, paused);
    public void Stop(int voiceId) => sounds.Stop(voiceId);

    /// <summary>Saves the next frame that is drawn as a PNG file. One that the window shows already can't be read back from every GPU.</summary>
    public void SaveNextFrame(string path) => screenshot = path;

    public void Dispose()
    {
        sounds.Dispose();
        drawing.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Polls window, keyboard and mouse events. Called often enough, it loses no short tap.</summary>
    internal void Poll()
    {
        input.Poll(Height);
        WantsToClose |= Raylib.WindowShouldClose();
    }

    /// <summary>
    /// The window library doesn't report to its caller that the window can't be opened, and crashes before it returns: its log
    /// callback is the last opportunity to say what is wrong.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnLibraryWarning(int level, sbyte* format, sbyte* values)
    {
        if (!MemoryMarshal.CreateReadOnlySpanFromNullTerminated((byte*)format).StartsWith("GLFW: Error"u8))
            return;
        Terminal.PrintError("No window can be opened: there is no display (a Wayland desktop needs XWayland), or it doesn't support OpenGL 3.3.");
        Environment.Exit(1);
    }
}
