namespace Client.Tests;

/// <summary>A game for parts of the client, with nobody signed in and a player who only takes note of boxes and locks.</summary>
public abstract class ClientTest : ContentTest
{
    protected ClientTest()
    {
        EarlierRun.Forget();
        Startup.Prepare();
        Services.LockScreen = Player;
        Services.MessageBox = Player;
        Services.Session = Account;
    }

    /// <summary>What widgets are drawn with: for tests that bring content of their own.</summary>
    protected static (string Path, string Text)[] WidgetShaders { get; } =
        [.. new[] { "shaders/widget.shader", "shaders/common.glsl" }.Select(static file => (file, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", file))))];

    protected NotingPlayer Player { get; } = new();

    protected BrennkitManager Account { get; } = new();
}
