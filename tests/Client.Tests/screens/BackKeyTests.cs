namespace Client.Tests;

public class BackKeyTests : WholeClientTest
{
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
