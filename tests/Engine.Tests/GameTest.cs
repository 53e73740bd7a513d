namespace Engine.Tests;

/// <summary>
/// A game without a window for each test. A warning, error or exception line that the test doesn't take with
/// <see cref="TakeProblems"/> fails it.
/// </summary>
public abstract class GameTest : IDisposable
{
    private readonly LogCapture log = Log.Capture();
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("game");

    protected GameTest()
    {
        Device = new HeadlessDevice();
        Game.Start(Device, new Folders("test")
        {
            Data = Path.Combine(folder.FullName, "data"),
            Keys = Path.Combine(folder.FullName, "keys"),
        });
        GameRandom.Seed(1);
    }

    protected HeadlessDevice Device { get; }

    /// <summary>A folder for this test alone; the player's data lies in there.</summary>
    protected string Folder => folder.FullName;

    protected static void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Game.Frame(1 / 30f);
    }

    /// <summary>The warnings and errors since the last call: now they are expected.</summary>
    protected string[] TakeProblems()
    {
        string[] problems = [.. log.Problems];
        log.Take();
        return problems;
    }

    public virtual void Dispose()
    {
        Game.Stop();
        folder.Delete(recursive: true);
        log.Dispose();
        Assert.True(!log.Problems.Any(), string.Join('\n', log.Lines.Where(static line => line.Level != LogLevel.Info).Select(static line => $"{line.Text}\n{line.Stack}")));
        GC.SuppressFinalize(this);
    }
}
