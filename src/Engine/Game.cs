namespace Engine;

/// <summary>The running game: its parts, and the order of a frame.</summary>
public static class Game
{
    /// <summary>Seconds between two fixed steps.</summary>
    public const float FixedDelta = 0.02f;

    private static float fixedTimeLeft;

    public static IDevice Device { get; private set; } = null!;
    public static Stage Stage { get; private set; } = null!;
    public static Routines Routines { get; private set; } = null!;
    public static Inbox Inbox { get; private set; } = null!;
    public static Content Content { get; private set; } = null!;

    /// <summary>Frames a second that the game wants.</summary>
    public static int FrameRate { get; set; } = 30;

    /// <summary>Begins a game on this thread: only it may touch scene objects from now on.</summary>
    /// <param name="content">The content folder; the one beside the program unless given.</param>
    public static void Start(IDevice device, string? content = null)
    {
        Log.ListenOnThisThread();
        Clock.Reset();
        fixedTimeLeft = 0;
        Device = device;
        Stage = new Stage();
        Routines = new Routines();
        Inbox = new Inbox();
        Content = new Content(content ?? Path.Combine(AppContext.BaseDirectory, "content"));
    }

    /// <summary>One frame that lasts so many seconds: the same with and without a window.</summary>
    public static void Frame(float seconds)
    {
        Log.DeliverWaiting();
        Inbox.Empty();
        Clock.Advance(seconds);
        RunFixedSteps();
        Stage.StartNewComponents();
        Stage.RunUpdates();
        Routines.ContinueFrame();
        Stage.RunLates();
        Routines.ContinueEndOfFrame();
        Stage.RemoveDestroyed();
    }

    /// <summary>Ends the game: every object gets its last callbacks.</summary>
    public static void Stop()
    {
        Stage.Tell(0, static (component, _) => component.OnQuit());
        Stage.Clear(keepPersistent: false);
        Device.Dispose();
        Log.ListenAnywhere();
    }

    private static void RunFixedSteps()
    {
        fixedTimeLeft += Clock.Delta;
        while (fixedTimeLeft >= FixedDelta)
        {
            fixedTimeLeft -= FixedDelta;
            Stage.RunFixedStep();
        }
    }
}
