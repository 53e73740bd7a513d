namespace Client.Tests;

/// <summary>A game for parts of the client, with nobody signed in.</summary>
public abstract class ClientTest : ContentTest
{
    protected ClientTest()
    {
        EarlierRun.Forget();
        Startup.Prepare();
    }

    /// <summary>What widgets are drawn with: for tests that bring content of their own.</summary>
    protected static (string Path, string Text)[] WidgetShaders { get; } =
        [.. new[] { "shaders/widget.shader", "shaders/common.glsl" }.Select(static file => (file, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", file))))];

    protected static BrennkitManager Account => BrennkitManager.instance;
}
