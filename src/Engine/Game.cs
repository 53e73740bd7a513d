namespace Engine;

/// <summary>The running game: its subsystems, and the order of a frame.</summary>
public static class Game
{
    /// <summary>Seconds between two fixed steps.</summary>
    public const float FixedDelta = 0.02f;

    private static float fixedTimeLeft;

    public static IDevice Device { get; private set; } = null!;
    public static DeviceInput Input { get; private set; } = null!;
    public static Machine Machine { get; private set; } = null!;
    public static Folders Folders { get; private set; } = null!;
    public static Preferences Preferences { get; private set; } = null!;
    public static KeyStore Keys { get; private set; } = null!;
    public static SceneGraph SceneGraph { get; private set; } = null!;
    public static Scenes Scenes { get; private set; } = null!;
    public static Physics Physics { get; private set; } = null!;
    public static Sounds Sounds { get; private set; } = null!;
    public static Routines Routines { get; private set; } = null!;
    public static MainThreadQueue MainThread { get; private set; } = null!;
    public static Content Content { get; private set; } = null!;
    public static RenderPipeline Rendering { get; private set; } = null!;
    public static Widgets Widgets { get; private set; } = null!;

    /// <summary>True once the game wants to end, or ends because its window closes. The program's loop calls <see cref="Stop"/>.</summary>
    public static bool HasQuit { get; private set; }

    /// <summary>The target frames per second.</summary>
    public static int FrameRate { get; set; } = 30;

    /// <summary>Starts a game on this thread: only it may touch scene objects from now on.</summary>
    /// <param name="folders">Defaults to the folders named after the program.</param>
    [NotForScripts]
    public static void Start(IDevice device, Folders? folders = null)
    {
        Log.ListenOnThisThread();
        Clock.Reset();
        Screen.Reset();
        UiEvents.Reset();
        RenderSettings.Reset();
        fixedTimeLeft = 0;
        HasQuit = false;
        Device = device;
        Input = new DeviceInput();
        Folders = folders ?? new Folders(AppDomain.CurrentDomain.FriendlyName);
        Keys = new KeyStore(Folders.Keys);
        Machine = new Machine(Keys);
        Preferences = new Preferences(Path.Combine(Folders.Data, "preferences.json"));
        SceneGraph = new SceneGraph();
        Scenes = new Scenes();
        Physics = new Physics();
        Sounds = new Sounds();
        Routines = new Routines();
        MainThread = new MainThreadQueue();
        Content = new Content(Folders.Content);
        Rendering = new RenderPipeline(Path.Combine(Folders.Content, "shaders"));
        Widgets = new Widgets();
    }

    /// <summary>Runs one frame with the given delta time: the same with and without a window.</summary>
    [NotForScripts]
    public static void Frame(float seconds)
    {
        Log.DeliverWaiting();
        MainThread.Drain();
        Content.ContinueLoads();
        Device.ReadInput(Input);
        Clock.Advance(seconds);
        Widgets.TakeInput();
        RunFixedSteps();
        SceneGraph.StartNewComponents();
        SceneGraph.RunUpdates();
        Routines.ContinueFrame();
        SceneGraph.Animate();
        SceneGraph.RunLateUpdates();
        Sounds.Update();
        Widgets.Draw();
        Rendering.RenderFrame();
        Routines.ContinueEndOfFrame();
        SceneGraph.RemoveDestroyed();
        Scenes.Change();
    }

    /// <summary>Requests exit; the current frame is finished first.</summary>
    public static void Quit() => HasQuit = true;

    /// <summary>The program has gone to the background, where no frames run, or has come back.</summary>
    public static void Pause(bool paused)
    {
        Sounds.PauseAll(paused);
        SceneGraph.Broadcast(paused, static (component, paused) => component.OnPause(paused));
    }

    public static void Focus(bool focused) => SceneGraph.Broadcast(focused, static (component, focused) => component.OnFocus(focused));

    /// <summary>Ends the game: every object gets its last callbacks.</summary>
    [NotForScripts]
    public static void Stop()
    {
        HasQuit = true;
        SceneGraph.Broadcast(0, static (component, _) => component.OnQuit());
        SceneGraph.Clear(keepPersistent: false);
        Preferences.Save();
        Device.Dispose();
        Log.ListenAnywhere();
    }

    private static void RunFixedSteps()
    {
        fixedTimeLeft += Clock.Delta;
        while (fixedTimeLeft >= FixedDelta)
        {
            fixedTimeLeft -= FixedDelta;
            SceneGraph.RunFixedStep();
        }
    }
}
