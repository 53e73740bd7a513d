/*
 * Travel leads one player from the first battle through campaign, army battle, duel, world map and
 * arenas, then signs out and starts everything again to see what was kept. Each stop begins in the
 * city or on the map and has to end there, because the next one clicks on that menu. StepUntil
 * does the long waits and counts frames, while AfterFrame moves the server's stopped clock on when
 * serverKeepsTime is set. Derived tests supply the device.
 */
using System.Globalization;
using Orvane.Battle;
using ProtoMsg;

namespace Client.Tests;

/// <summary>
/// The whole game in one sitting, by clicks and keys alone. Each place has tests of its own; this one finds what a place leaves
/// behind for the next. The server's clock follows the frames wherever its time matters.
/// </summary>
public abstract class JourneyTest : TeachingTest
{
    private const int FramesBetweenServerTicks = 15;

    /// <summary>
    /// Set from the duel until the signing out, so it also covers the march and the arenas.
    /// </summary>
    private bool serverKeepsTime;
    private int framesAheadOfServer;

    /// <summary>
    /// With its clock stopped, the server's time depends on the frames played and not on the speed
    /// of the machine.
    /// </summary>
    protected JourneyTest() => ServerClock.Stop();

    private static WorldMapMgr Map => WorldMapMgr.instance!;

    /// <summary>
    /// Null when the player has no march under way; more than one would throw. The map must be
    /// loaded.
    /// </summary>
    private static SEntryPathInfo? OwnMarch =>
        Map.world!.worldMapNet.pathData.SEntryPathInfo.Values.SingleOrDefault(static march => march.charid == Map.CharId);

    /// <summary>
    /// Keeps the digits alone, so that a text such as "1,600" reads as 1600. A text without digits
    /// throws.
    /// </summary>
    private static int Gold => int.Parse([.. TextOf("MainCityUI", "gold/number").Where(char.IsAsciiDigit)], CultureInfo.InvariantCulture);

    private static bool IsFighting => Host.gOrvRoots?.Battle.Status == OrvBattleStatus.InProgress;

    protected void Travel()
    {
        StartGame();
        PlayAsANewPlayer();
        Step(90);
        Look("city");
        string name = TextOf("MainCityUI", "player/name");
        int goldAtFirst = Gold;

        WinACampaignBattle();
        // The amount is exact: nothing else on the way may give or take gold.
        Assert.Equal(goldAtFirst + 600, Gold);
        WatchAnArmyBattle();
        FightADuel();
        SendAMarch();
        VisitArena("arena", WorldMode.Moba);
        VisitArena("guildarena", WorldMode.GuildMoba);
        ReturnToTheCity("WorldMap", "city");
        // Read in the city, the only place whose menu shows it, and before the signing out closes
        // that menu.
        int goldAtLast = Gold;
        ChooseGermanAndSignOut();

        StartAgain();
        Assert.Equal((name, goldAtLast), (TextOf("MainCityUI", "player/name"), Gold));
        // The language chosen before the restart still holds.
        Assert.Equal("Feldzug", TextOf("MainCityUI", "campaign/text"));
        Click("MainCityUI", "campaign");
        Look("campaign list");
        Assert.Equal((3, 0), (CountStars("valley"), CountStars("camp")));
    }

    /// <summary>What the game is started on, anew for each start.</summary>
    protected abstract IDevice OpenDevice();

    /// <summary>
    /// Every 15th counted frame moves the server on by 15 / 30.0 = 0.5 seconds, and CatchUp follows
    /// once the new time is set. The divisor must not be an integer, or the division would give 0.
    /// Frames are not counted while serverKeepsTime is off.
    /// </summary>
    protected override void AfterFrame()
    {
        if (!serverKeepsTime || ++framesAheadOfServer < FramesBetweenServerTicks)
            return;
        ServerClock.Advance(TimeSpan.FromSeconds(framesAheadOfServer / 30.0));
        framesAheadOfServer = 0;
        CatchUp();
    }

    /// <summary>
    /// Counts only sprites named "star", so a place without stars gives 0. The campaign menu must
    /// be open.
    /// </summary>
    private static int CountStars(string level) =>
        Menus.FindMenu("Campaign")!.Owner.FindChild("window/" + level)!.GetAll<Sprite>().Count(static sprite => sprite.SpriteName == "star");

    private void StartGame()
    {
        // The test's base has a game running already, which has to end before another starts on
        // the new device.
        Game.Stop();
        Game.Start(OpenDevice(), Game.Folders);
    }

    private void WinACampaignBattle()
    {
        Enter();
        Fight(15);
        Look("battle");
        Fight(180);
        StepUntil(static () => IsOpen("BattleResult"));
        FramesUntilAnswered();
        Step(15);
        Assert.Equal("Victory", TextOf("BattleResult", "window/title/text"));
        ReturnToTheCity("BattleResult", "window/home");
    }

    private void WatchAnArmyBattle()
    {
        Click("MainCityUI", "army");
        // The pattern is false as long as there is no controller, so the wait can begin before the
        // battle is loaded.
        StepUntil(static () => QorSLGPVPMgr.instance.BattleController is { Battle.BattleRound: > 1 });
        Look("army");
        StepUntil(static () => IsOpen("ArmyResult"));
        Step(15);
        // A first digit other than 0 means that the attackers had losses, so the battle was really
        // fought.
        Assert.Matches("^[1-9]", TextOf("ArmyResult", "window/Army_All/attackers dead"));
        ReturnToTheCity("ArmyResult", "window/home");
    }

    /// <summary>Nobody else is there, so against the server.</summary>
    private void FightADuel()
    {
        // Must come before the click: without passing time the server would not stop waiting for
        // another player.
        serverKeepsTime = true;
        Click("MainCityUI", "duel");
        StepUntil(static () => IsFighting);
        Fight(15);
        // Both sides have soldiers. Units without a SoldierAttribute are left out, so that they
        // cannot stand in for a missing army.
        Assert.Equal([1, 2], Units.Where(static unit => unit.SoldierAttribute is not null).Select(static unit => unit.uTeamId).Distinct().Order());
        Look("duel");
        Fight(300);
        // The window opens with the title "Duel" and gets its outcome later, so being open is not
        // enough.
        StepUntil(static () => IsOpen("DuelResult") && TextOf("DuelResult", "window/title/text") != "Duel");
        Step(15);
        // Either outcome is accepted, as long as the title agrees with the battle.
        Assert.Equal(Host.GameWin ? "Victory" : "Defeat", TextOf("DuelResult", "window/title/text"));
        ReturnToTheCity("DuelResult", "window/home");
    }

    private void SendAMarch()
    {
        // The client reads the same clock as the server from here on, and is set to its present
        // second, so both agree on when the march arrives.
        GameTime.DeviceClock = ServerClock;
        GameTime.SetServerTime((int)ServerClock.GetUtcNow().ToUnixTimeSeconds());
        EnterMap("MainCityUI", "world", WorldMode.Normal);
        // Goes from the tile to its place in the world, through the map's displacement, to the
        // pixel under the camera, so that a real click hits tile 107, 199.
        Vector3 target = Map.world!.WCamera!.ToScreen(Map.world.CW!.Displace(Map.GetCurPosToWorldPos(107, 199, 0)));
        Click(target.X, target.Y);
        Click("TileInfo", "card/action");
        StepUntil(static () => OwnMarch is not null);
        Assert.Equal((107u, 199u), (OwnMarch!.targetPos!.x, OwnMarch.targetPos.y));
        Step(30);
        Look("map");
        // The march ends only as the server's time goes on, which AfterFrame sees to.
        StepUntil(static () => OwnMarch is null);
    }

    /// <summary>
    /// Starts and ends on the normal world map, so that visits can follow one another.
    /// </summary>
    private void VisitArena(string button, WorldMode mode)
    {
        EnterMap("WorldMap", button, mode);
        Assert.NotEmpty(Map.TileInfo(46, 42));
        Look(button);
        EnterMap("WorldMap", "leave", WorldMode.Normal);
    }

    private void EnterMap(string menu, string button, WorldMode mode)
    {
        Click(menu, button);
        // Waits for the world's mode and not for the menu, because the map's menu has the same
        // name in each mode.
        StepUntil(() => WorldMapMgr.instance?.world?.MobaMode == mode);
        Step(60);
    }

    /// <summary>And nothing of the place is left open or playing.</summary>
    private void ReturnToTheCity(string menu, string button)
    {
        Click(menu, button);
        FramesUntilAnswered();
        Step(90);
        Assert.True(Camera.Main!.Owner.IsDescendantOf(City!));
        // The list may hold menus that are closed, so only open ones are compared; "Global" may
        // stay open.
        Assert.Equal(["MainCityUI"], Menus.menuList.Keys.Where(IsOpen).Except(["Global"]));
        Assert.Equal(["city"], Device.Sounds.Values.Where(static sound => sound.Loops).Select(static sound => sound.Sound.Name));
        // A pause or a changed speed left over from a battle would show here.
        Assert.Equal(1, Clock.TimeScale);
    }

    private void ChooseGermanAndSignOut()
    {
        serverKeepsTime = false;
        Click("MainCityUI", "options");
        Click("Options", "window/languages");
        Click("Options", "window/page language/GM");
        Assert.Equal("Optionen", TextOf("Options", "window/title/text"));
        Click("Options", "window/general");
        Click("Options", "window/page general/account/signout");
        AwaitStartButton();
        Assert.Null(City);
    }

    /// <summary>Client and server both, as ./play does.</summary>
    private void StartAgain()
    {
        StartGame();
        RestartServer();
        BeginClient();
        AwaitStartButton();
        // Here the key starts the game instead of the button, and a player who has finished the
        // guide goes straight to the main state.
        Tap(Key.Enter);
        FramesUntil(static () => Main.Instance.IsInMainState());
        FramesUntilAnswered();
        Step(15);
    }

    /// <summary>Waits for at most five minutes of the game's time, however long those take on this machine.</summary>
    private void StepUntil(Func<bool> isSo)
    {
        // The condition is tested first, so one that already holds costs no frame. Frames spent
        // waiting for an answer inside FramesUntil are not counted; the limit is 5 * 60 * 30 =
        // 9000 rounds of the loop.
        for (int frames = 0; !isSo(); frames++)
        {
            Assert.True(frames < 5 * 60 * 30, "It never happened.");
            FramesUntil(static () => !IsWaitingForServer);
            Step(1);
        }
    }
}
