/*
 * Breaks one content file per case, starts the client on that copy and expects a notice on screen
 * that names the cause.
 */
namespace Client.Tests;

/// <summary>An installation of which one file is broken: the player must learn of it, not look at an empty window.</summary>
public class DamagedContentTests : WholeClientTest
{
    [Theory]
    [InlineData("scenes/main.json", "The scene Main can't be read.")]
    [InlineData("dat/tunitinfo.bytes", "The table tUnitInfo is damaged")]
    [InlineData("scripts/ui.lua", "ui:1: ")]
    [InlineData("dat/text_head.bytes", "The texts can't be read.")]
    [InlineData("dat/en.bytes", "The texts can't be read.")]
    [InlineData("prefabs/menus/login.json", "The screen login can't be read.")]
    [InlineData("prefabs/menus/maincityui.json", "The screen MainCityUI can't be read.")]
    [InlineData("maincity/city.json", "The city \"city\" can't be read.")]
    public void ThePlayerLearnsWhatIsBroken(string file, string reason)
    {
        // Each case spoils a copy, so the other tests keep intact content.
        string content = CopyContent();
        File.WriteAllText(Path.Combine(content, file), "{ = garbage");
        Game.Start(Device, Game.Folders with { Content = content });
        BeginClient();

        // Some files are read only after the login screen is ready, so reaching it without a
        // notice is no failure yet: start is pressed and the wait goes on.
        FramesUntil(static () => IsTold() || LoginStep == GameStateLogin.EInitState.eRequestServerListOK);
        if (!IsTold())
            PressStart();
        FramesUntil(IsTold);
        Frames(5);

        Assert.Contains(reason, SceneObject.Find(DamageNotice.ObjectName)!.GetInChildren<Label>()!.Text);
        // The fault must be reported, but not over and over.
        Assert.InRange(TakeProblems().Length, 1, 3);

        static bool IsTold() => SceneObject.Find(DamageNotice.ObjectName) is not null;
    }
}
