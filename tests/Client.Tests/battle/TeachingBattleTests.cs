/*
 * Follows a new player through the guided first battle and the ways to leave it early: giving up,
 * restarting, quitting, or having won it already. The steps come from TeachingTest and must be
 * called in the guide's order, since each waits for the display that the one before leads to. What
 * decides whether the guide comes again is seen by starting the client anew and looking for the
 * city or the talk.
 */
using Orvane.Battle;

namespace Client.Tests;

public class TeachingBattleTests : TeachingTest
{
    /// <summary>
    /// The sizes have the ratios 16:9, 4:3 and 32:9, so clicks and drags have to land on narrow and
    /// very wide screens alike.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(3840, 1080)]
    public void ANewPlayerIsLedToTheCityAndNeverAgain(int width, int height)
    {
        (Device.Width, Device.Height) = (width, height);
        PlayAsANewPlayer();

        Assert.NotNull(City);
        Assert.True(Guides.GuideProcess(2));
        Assert.Equal(3, OnServer(static player => player.Account.Stars[1000].Count(static isWon => isWon)));
        RestartClient();
        Assert.NotNull(City);
    }

    [Fact]
    public void GivingUpLeadsToTheCityAndTheGuideComesAgain()
    {
        BeginBattle();
        FinishTalk();
        Tap(Key.Escape);
        Assert.Null(Display);
        Click("BattlePause", "window/resume");
        // The pause menu hid the guide's step. Resuming brings it back, and the game stays paused
        // because the step itself holds it.
        Assert.Equal(("drag", true), (Display?.Name, Root.GamePaused));

        Click(BattleMenu, "controls/pause");
        Click("BattlePause", "window/giveup");
        Click("MessageBox", "window/ok");
        FramesUntil(static () => Main.Instance.IsInMainState());
        FramesUntilAnswered();
        Assert.NotNull(City);
        Assert.False(IsOpen("Guide"));

        StartAgain();
        // BeginBattle also checks that there is no city, so having been there after giving up does
        // not count as having finished.
        BeginBattle();
        Assert.Equal("talk", Display?.Name);
    }

    [Fact]
    public void ARestartBeginsTheGuideAnew()
    {
        BeginBattle();
        FinishTalk();
        DragAhead();
        Tap(Key.Escape);
        Click("BattlePause", "window/restart");

        // The drag was already done before the restart, yet the guide starts from its first step.
        AwaitDisplay("talk");
        // Scripts hear of a reconnect only through it.
        Assert.True(IsOpen("Global"));
        FinishFirstGuide();
        FramesUntilFighting();
    }

    [Fact]
    public void QuittingDuringTheTitleKeepsWhatWasLearned()
    {
        BeginBattle();
        FinishFirstGuide();
        Assert.Equal(OrvBattleStatus.Title, Root.Battle.Status);

        RestartClient();
        // Finishing the first guide is enough to reach the city, although no fight has begun.
        Assert.NotNull(City);
    }

    [Fact]
    public void AClickOnTheCardInsteadOfADragDeploysWithTheNextClick()
    {
        BeginBattle();
        FinishTalk();
        DragAhead();
        AwaitDisplay("deploy");
        Click(Card("army1"));
        Vector2 field = OnScreen(new(12, 0, 30));
        Click(field.X, field.Y);

        FramesUntilFighting();
        // The same five soldiers as a drag of the card brings.
        Assert.Equal(5, CountOwn(1001));
    }

    [Fact]
    public void RiflemenAloneWinAndTheOtherCardsStayLocked()
    {
        BeginBattle();
        FinishFirstGuide();
        FramesUntilFighting();
        Play("army3", new(12, 0, 30));
        Assert.Equal(0, CountOwn(1301));

        FightWith("army1");
        Assert.True(Host.GameWin);
        // Neither the skill nor the second army was played, so the second guide is still open
        // after the victory.
        Assert.False(Guides.GuideProcess(2));
    }

    [Fact]
    public void BulletsHangInTheAirWhileAGuidePauses()
    {
        BeginBattle();
        FinishFirstGuide();
        FramesUntil(static () => BulletsInTheAir().Length > 0);
        GuidedBattle.Pause();
        // One frame lets the pause take hold before the positions are noted.
        Step(1);
        Vector3[] paused = BulletsInTheAir();
        Step(30);
        // The first argument is the larger set: every noted position must still be there, while
        // further bullets do no harm. An empty set would pass too, hence the check that follows.
        Assert.Subset(BulletsInTheAir().ToHashSet(), paused.ToHashSet());
        Assert.NotEmpty(paused);

        static Vector3[] BulletsInTheAir() =>
        [
            .. Enumerable.Range(0, QorSkillMgr.Instance.SkillCount).Select(QorSkillMgr.Instance.GetSkill).OfType<QorBullteSkillIns>()
                .Where(static shot => shot.TrailObj is not null).Select(static shot => shot.Bullet!.Pos),
        ];
    }

    [Fact]
    public void WhoHasWonItElsewhereFightsWithoutAGuide()
    {
        BeginClient();
        PressStart();
        FramesUntil(static () => IsOpen("Velmarch"));
        // One star of three is enough to count as won. It is set on the server alone, so the
        // client has to start again to learn of it.
        OnServer(static player => player.Account.Stars[1000] = [true, false, false]);
        StartAgain();
        BeginClient();
        PressStart();
        FramesUntil(static () => IsOpen("Velmarch"));
        // BeginBattle does this for the other tests, but it waits for the talk, which does not
        // come here.
        Host.Astar.threadCount = ThreadCount.None;
        Click("Velmarch", "start");

        FramesUntilFighting();
        Play("army3", new(12, 0, 30));
        // The card that stays locked under the guide deploys its unit here, at the same spot.
        Assert.Equal((1, false), (CountOwn(1301), IsOpen("Guide")));
    }

    /// <summary>
    /// Keeps the device and the folders, and with them what the client stored. The server is not
    /// restarted, and BeginClient has to follow.
    /// </summary>
    private void StartAgain()
    {
        Game.Stop();
        Game.Start(Device, Game.Folders);
    }
}
