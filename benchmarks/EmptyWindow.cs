using Engine.Desktop;

namespace Benchmarks;

/// <summary>A program with a window and nothing in it: what any game here needs at least.</summary>
public static class EmptyWindow
{
    public const string Argument = "--empty-window";
    public const string Ready = "The window is open.";

    public static void Run() => DesktopProgram.Run("Empty", 1280, 720, static _ => Console.Error.WriteLine(Ready));
}
