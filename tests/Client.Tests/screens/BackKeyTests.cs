/*
 * Presses Escape where a screen may not be ready for it, during the client's first frames and on
 * battle screens without a battle, and looks at which menu is open afterwards.
 */
namespace Client.Tests;

public class BackKeyTests : WholeClientTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void InTheFirstFramesOfAStartItAsksInThePlayersLanguageOrNotAtAll(int frames)
    {
        BeginClient();
        Frames(frames);
        Tap(Key.Escape);
        AwaitStartButton();
        // The early Escape may have had no effect. Only then is it pressed again, now that the
        // start button is there, so that there is a question whose language can be compared.
        if (Menus.FindMenu("MessageBox") == null)
            Tap(Key.Escape);
        string question = Menus.FindMenu("MessageBox")!.Owner.FindChild("window/text")!.Get<Label>()!.Text;
        Assert.Equal(TextManager.Instance.GetText("Exit_Question"), question);
    }

    /// <summary>Developers open screens from the console, without what usually lies beneath them.</summary>
    [Theory]
    [InlineData("ArmyResult")]
    [InlineData("BattleResult")]
    [InlineData("DuelMatch")]
    [InlineData("DuelResult")]
    [InlineData("InGameUI")]
    [InlineData("PVP_SLG")]
    [InlineData("Unlock")]
    public void ABattlesScreenOpenedAloneCloses(string menu)
    {
        StartClient();
        Menus.CreateMenu(menu, false);
        Frames(15);
        Tap(Key.Escape);
        Frames(15);
        Assert.Null(Menus.FindMenu(menu));
    }
}
