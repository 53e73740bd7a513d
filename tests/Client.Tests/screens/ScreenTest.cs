namespace Client.Tests;

/// <summary>The game's own screens, with the content that players get.</summary>
public abstract class ScreenTest : GameTest
{
    protected ScreenTest() => EarlierRun.Forget();

    protected static GUIMgr Menus => GUIMgr.Instance;

    /// <summary>Opens a menu and lets its movement end.</summary>
    protected static SceneObject Open(string menu)
    {
        LuaBehaviour? opened = Menus.CreateMenu(menu, top: false);
        Assert.True(opened is not null, $"{menu} has no template.");
        Frames(15);
        return opened!.Owner;
    }

    protected static object? Run(string script) => ScriptHost.Scripts.Run(script).FirstOrDefault();

    public override void Dispose()
    {
        base.Dispose();
        ScriptHost.Scripts.Dispose();
        GC.SuppressFinalize(this);
    }
}
