/*
 * Plays campaign battles through the client's menus and checks the outcome on the screen and in
 * the server's account. A typical test calls Enter, lets time pass with Fight, Step or Frames, and
 * then leaves or calls WatchTheEnd, which has to come before the result menu is read. Where the
 * server's data must differ, it is changed before the battle is chosen. AfterFrame compares the
 * simulation's units with their views along the way, so a mismatch can fail a test that asserts
 * nothing about views.
 */
using System.Text;
using LocalServer;
using Orvane.Battle;
using Orvane.Unit;
using ProtoMsg;

namespace Client.Tests;

/// <summary>Battles from the campaign list to their end, against the local server.</summary>
public class CampaignTests : BattleTest
{
    public CampaignTests() => StartAtHome();

    /// <summary>
    /// Reads the server's copy, which a mistake in the client's display can't touch. An account
    /// with {1001: [true, false, true]} gives 2, one without battles 0.
    /// </summary>
    private int StarsOnServer => OnServer(static player => player.Account.Stars.Values.Sum(static stars => stars.Count(static isWon => isWon)));

    [Fact]
    public void AVictoryIsPaidAndItsStarsOutliveClientAndServer()
    {
        ulong gold = OnServer(static player => player.Account.Money[MoneyType.MoneyType_Elec]);
        Enter();
        Fight(180);
        WatchTheEnd();

        Assert.Equal("Victory", TextOf("BattleResult", "window/title/text"));
        Assert.Equal(3, StarsOnServer);
        Assert.Equal(["+600", "+150", "+30"], Rewards());
        Click("BattleResult", "window/home");
        AssertAtHome();
        Assert.Equal(FormattableString.Invariant($"{gold + 600:N0}"), TextOf("MainCityUI", "gold/number"));

        // With both restarted, the third star can come neither from the old server's memory nor
        // from the old client's; it must have been stored.
        RestartServer();
        RestartClient();
        Click("MainCityUI", "campaign");
        Assert.Equal("star", Menus.FindMenu("Campaign")!.Owner.FindChild("window/valley/star3")!.Get<Sprite>()!.SpriteName);
    }

    [Fact]
    public void TheSecondBattleIsLockedUntilTheFirstIsWon()
    {
        Click("MainCityUI", "campaign");
        Click("Campaign", "window/camp/fight");
        Assert.True(Main.Instance.IsInMainState() && IsGray());
        Assert.Contains("Green Valley", Menus.FindMenu("Global")!.Owner.FindChild("notes")!.GetAll<Label>().Single().Text, StringComparison.Ordinal);
        Tap(Key.Escape);

        Enter();
        Kill("BaseEnemy");
        WatchTheEnd();
        Click("BattleResult", "window/home");
        AssertAtHome();
        Click("MainCityUI", "campaign");
        Assert.False(IsGray());
        Click("Campaign", "window/camp/fight");
        FramesUntilFighting();
        Assert.Equal(1002, GameStateBattle.Instance.BattleId);

        static bool IsGray() => Menus.FindMenu("Campaign")!.Owner.FindChild("window/camp/view")!.Get<UITexture2GrayController>()!.IsGray;
    }

    [Fact]
    public void TheSecondLevelOpensItsBarricadeAndCanBeWon()
    {
        Enter("camp/fight");
        Assert.Equal((true, false), Regions());
        Fight(240);
        WatchTheEnd();

        Assert.True(Host.GameWin);
        Assert.Equal((false, true), Regions());

        static (bool, bool) Regions() => (SceneObject.Find("Barricade") != null, SceneObject.Find("Rubble") != null);
    }

    [Fact]
    public void WhoDoesNothingLosesEarnsNothingAndCanFightAgain()
    {
        GameSetting.instance.option.mQualityLevel = 1;
        Enter();
        WatchTheEnd();
        Assert.Equal("Defeat", TextOf("BattleResult", "window/title/text"));
        Assert.Equal((0, 1), (StarsOnServer, Host.Entity!.PostEffect!.Color_Gray));
        Assert.Empty(Rewards());
        QorQuadSpaceShow spaces = new SceneObject("spaces").Add<QorQuadSpaceShow>();
        // Keeps the lost battle's root. After the restart the component must answer with the new
        // one, and the kept one shows that the battle has really got another root.
        OrvRoot lost = spaces.GetRoot()!;

        Click("BattleResult", "window/again");
        FramesUntilFighting();
        Assert.Equal(0, Host.Entity.PostEffect!.Color_Gray);
        Assert.Equal((true, false), (spaces.GetRoot() == Root, lost == Root));
        Fight(5);
        Assert.True(Root.UnitMgr.GetCurrentPopulation(0) > 0);
    }

    /// <summary>
    /// The advice changes just for the player's own base. With null no tag matches, so
    /// FirstOrDefault finds nothing and the hit is skipped.
    /// </summary>
    [Theory]
    [InlineData(null, "Battle_TimeLost")]
    [InlineData("BaseEnemy", "Battle_TimeLost")]
    [InlineData("BaseUs", "Battle_DefeatAdvice")]
    public void ADefeatIsBlamedOnTheTimeUnlessTheBaseFellInTheLastTick(string? fallen, string reason)
    {
        Enter();
        // Cuts the battle short, and the loop steps until the time has run out. The base must not
        // fall before that, or the battle would be lost by its fall alone and not in the tick
        // where both causes meet.
        Root.Battle.battleInfo.leftTime = 1;
        while (Root.Battle.battleInfo.leftTime > 0)
            Step(1);
        Step(1);
        Units.FirstOrDefault(unit => unit.Tag == fallen)?.UnitAttribute!.SetHp(default);
        WatchTheEnd();
        Assert.Equal(TextManager.Instance.GetText(reason), TextOf("BattleResult", "window/advice"));
    }

    [Fact]
    public void TheBackKeyPutsAChosenCardBackBeforeItPauses()
    {
        Enter();
        Click(Card("army1"));
        SceneObject mark = Card("army1").FindChild("face/chosen")!;
        Assert.True(mark.Active);
        Tap(Key.Escape);
        Assert.False(mark.Active || IsOpen("BattlePause"));
        Tap(Key.Escape);
        Assert.True(IsOpen("BattlePause"));
    }

    [Fact]
    public void ADoubleClickChoosesACardAndTheNextClickPlaysIt()
    {
        Enter();
        // The first click chooses the card. The second hits the same card and must neither put it
        // back nor play it; the click on the ground then brings the five soldiers.
        for (int i = 0; i < 2; i++)
        {
            Press(CenterOf(Card("army1")));
            Release();
        }
        Assert.True(Card("army1").FindChild("face/chosen")!.Active);
        Press(OnScreen(new(10, 0, 20)));
        Release();
        Step(2);
        Assert.Equal(5, Root.UnitMgr.GetCurrentPopulation(0));
    }

    [Theory]
    [InlineData(true)] // the window has lost the focus
    [InlineData(false)] // the player lets go outside of it
    public void ACardThatIsDraggedAwayGoesBack(bool isCancelled)
    {
        Enter();
        Press(CenterOf(Card("army1")));
        // Four units short of the fire line a card could be played, so a population of 0 means
        // that the release was refused, not the place.
        Device.Input.Pointer = OnScreen(Root.UnitMgr.GetCurrentFirePoint(0) + new Vector3(-4, 0, 0));
        Device.Input.IsPointerOutside = !isCancelled;
        Step(2);
        Device.Input.Release(Key.LeftButton, isCancelled);
        Step(5);
        Assert.False(Card("army1").FindChild("face/chosen")!.Active);
        Assert.Equal(0, Root.UnitMgr.GetCurrentPopulation(0));
    }

    [Theory]
    [InlineData("{ isskill = false }", 15, 15)]
    [InlineData("{ isskill = false }", 4, 0)]
    [InlineData("{ isskill = true }", 15, 0)]
    public void OnlyAnArmysCardLetsTheViewCatchUpWithAFarFireLine(string card, float distance, float expected)
    {
        Enter();
        float start = Camera.Main!.Owner.Position.X;
        // Calls the camera's script directly, 300 times a thirtieth of a second, which makes ten
        // seconds without a tick of the battle. The invariant format matters: Lua would read a
        // decimal comma as the start of another argument.
        ScriptHost.Scripts.Run(FormattableString.Invariant($"for _ = 1, 300 do require('battle/camera').update(1 / 30, {start + distance}, {card}) end"));
        Assert.InRange(Camera.Main.Owner.Position.X - start, expected - 1.1f, expected + 0.1f);
    }

    [Fact]
    public void AScreenThatKnowsNoSkillsSurvivesACast()
    {
        Enter();
        ScriptHost.Scripts.Run("require('battle/supplies').reset()");
        QorBattle.Instance.RequestCast(0, Root.UnitMgr.GetCurrentFirePoint(0));
        Step(5);
        Assert.Equal("40", TextOf(BattleMenu, "controls/tray/energy/number"));
    }

    [Fact]
    public void ThePauseStopsTheBattleAndOffersToRestartAndToGiveUp()
    {
        Enter();
        Fight(12);
        Tap(Key.Escape);
        float elapsed = Root.Battle.ElapsedTime;
        Frames(60);
        Assert.Equal(elapsed, Root.Battle.ElapsedTime);
        Tap(Key.Escape);
        Assert.True(Root.Battle.ElapsedTime > elapsed);

        // Forgets the sounds so far. The menu sounds that follow are sorted, as their order
        // doesn't matter, but a second click or a stray close would still make the lists differ.
        Device.Sounds.Clear();
        Click(BattleMenu, "controls/pause");
        Assert.Equal(["click", "open"], Device.Sounds.Values.Select(static sound => sound.Sound.Name).Where(static name => name is "click" or "open" or "close").Order());
        Click("BattlePause", "window/restart");
        FramesUntilFighting();
        Assert.Equal((150, 0, 1), (Supplies.CurrentBulletCount, Root.UnitMgr.GetCurrentPopulation(0), Clock.TimeScale));
        Fight(5);

        Tap(Key.Escape);
        Click("BattlePause", "window/giveup");
        Click("MessageBox", "window/ok");
        AssertAtHome();
        Assert.Equal(0, StarsOnServer);
    }

    [Fact]
    public void TheBattleStaysPausedWhileThePlayerIsAskedAboutGivingUp()
    {
        Enter();
        Tap(Key.Escape);
        Device.Input.Press(Key.Escape);
        Frames();
        Device.Input.Release(Key.Escape);
        Click("BattlePause", "window/giveup");
        Assert.True(IsOpen("MessageBox") && IsOpen("BattlePause") && Root.GamePaused);

        Click("MessageBox", "window/cancel");
        Tap(Key.Escape);
        Assert.False(IsOpen("BattlePause") || Root.GamePaused);
    }

    [Fact]
    public void AFaultyScriptCostsNoUnitItsViewAndNobodyElseAMessage()
    {
        Enter();
        // Where the failing function is added with a plus, it runs in front of the real handler in
        // the same delegate. That handler must still get its turn, or units would be left without
        // views.
        ScriptHost.Scripts.Run("""
            local function fail() error("faulty") end
            local views, units, battle = Qorlith.QorUnitMgr.Instance, Orvane.Unit.OrvUnitMgr, Qorlith.QorBattle.Instance
            views.onUnitCreated, views.onUnitRemoved, battle.onBattleUpdate, InGameUI.AddHud = fail, fail, fail, fail
            units.CreateHandle, units.DeleteHandle = fail + units.CreateHandle, fail + units.DeleteHandle
            units.PlayerCreateHandle, units.PlayerCreateGroupHandle = fail, fail + units.PlayerCreateGroupHandle
            local fight = SceneManager.instance.gOrvRoots.UnitMgr
            fight.onUnitHurt, fight.onUnitArrived = fail, fail
            """);
        float elapsed = Root.Battle.ElapsedTime;
        for (int i = 0; i < 6; i++)
        {
            Assert.True(Host.CreateUnit(1001, 1, new(10, 0, 20), null));
            // The views get the group in the next tick.
            Frames();
            Step(60);
            // A copy, because destroying changes what Units walks through. Of five soldiers the
            // first and the fourth are taken, which leaves a gap inside the group too.
            OrvUnit[] soldiers = [.. Units.Where(static unit => unit.SoldierAttribute is not null)];
            Root.UnitMgr.DestroyEntity(soldiers[0]);
            Root.UnitMgr.DestroyEntity(soldiers[^2]);
            Step(1);
            Assert.Equal(Root.UnitMgr.UnitCount, LivingViews());
        }
        // A round takes 62 ticks: one in Frames, then 60, then one more. Six rounds make 372 ticks
        // or 12.4 seconds, so a failing callback must not cost the battle a tick.
        Assert.Equal(elapsed + 6 * 62 / 30f, Root.Battle.ElapsedTime, 0.01f);
        Kill("BaseEnemy");
        WatchTheEnd();
        Assert.Equal("Victory", TextOf("BattleResult", "window/title/text"));
        Leave();
        Assert.All(TakeProblems(), static line => Assert.Contains("faulty", line));
    }

    [Fact]
    public void AGroupDeployedInAnswerToARemovalGetsItsViewsOnce()
    {
        Enter();
        Assert.True(Host.CreateUnit(1001, 1, new(10, 0, 20), null));
        Frames(30);
        QorUnitMgr.Instance.onUnitRemoved = static _ =>
        {
            // The handler removes itself first, since it destroys units too and would otherwise
            // answer those removals with still more groups.
            QorUnitMgr.Instance.onUnitRemoved = null;
            Assert.True(Host.CreateUnit(1001, 1, new(10, 0, 20), null));
            // Two of them are gone before the views hear of them.
            Root.UnitMgr.DestroyEntity(Units.SkipLast(2).Last());
            // If the newest units are a to e in this order, the call before takes c, the third
            // from the end, and this one e. Views are then due for a, b and d.
            Root.UnitMgr.DestroyEntity(Units.Last());
        };
        Root.UnitMgr.DestroyEntity(Units.First(static unit => unit.SoldierAttribute is not null));
        Frames(2);
        Step(1);
        Assert.Equal(Root.UnitMgr.UnitCount, LivingViews());
    }

    [Theory]
    [InlineData("onUnitCreated")]
    [InlineData("onUnitRemoved")]
    public void WhoLeavesWhenAUnitComesOrGoesLeavesNothingBehind(string moment)
    {
        Enter();
        // With two groups, more units are still to be announced when the first makes the player
        // leave. For removals, they get a second to receive their views, and are then destroyed
        // together.
        for (int i = 0; i < 2; i++)
            Assert.True(Host.CreateUnit(1001, 1, new(10, 0, 20), null));
        if (moment == "onUnitRemoved")
        {
            Step(30);
            foreach (OrvUnit unit in Units.Where(static unit => unit.SoldierAttribute is not null).ToArray())
                Root.UnitMgr.DestroyEntity(unit);
        }
        ScriptHost.Scripts.Run($"Qorlith.QorUnitMgr.Instance.{moment} = require('battle/session').leave");
        Frames(2);
        AssertAtHome();
    }

    [Fact]
    public void TheScreenRefusesWhatTheBattleWouldTake()
    {
        Enter();
        Vector3 behind = new(10, 0, 20);
        Play("army1", new(22, 0, 20));
        Assert.Equal(0, Population());
        // The card is still in the hand.
        Press(OnScreen(behind));
        Release();
        Assert.Equal(5, Population());

        Play("army1", behind);
        Assert.Equal(5, Population());
        // Tests one limit at a time. Ten bullets are too few for the group; later 500 are plenty,
        // but with 5 of 9 places taken just 4 remain. The step after a change lets the screen take
        // notice.
        Root.Battle.SetBullet(10);
        Step(1);
        Play("army3", behind);
        Root.Battle.SetBullet(500);
        Root.Battle.SetMaxPopulation(9);
        Step(1);
        Play("army3", behind);
        Host.isScreenLock = true;
        Play("army4", behind);
        Assert.Equal(5, Population());

        Host.isScreenLock = false;
        Play("skills", behind);
        Play("skills", behind);
        Step(1);
        Assert.Equal((40, "40"), (Supplies.currentEnergy, TextOf(BattleMenu, "controls/tray/energy/number")));

        int Population()
        {
            Step(2);
            return Root.UnitMgr.GetCurrentPopulation(0);
        }
    }

    [Fact]
    public void DraggingTheGroundMovesTheCamera()
    {
        Enter();
        float before = Camera.Main!.Owner.Position.X;
        Press(new(900, 400));
        // The pointer goes from 900 to 400 in 24 moves, the first of 40 pixels, the others of 20.
        // Dragging to the left must move the view towards greater x.
        for (int x = 860; x >= 400; x -= 20)
        {
            Device.Input.Pointer = new(x, 400);
            Step(1);
        }
        Release();
        Step(30);
        Assert.InRange(Camera.Main.Owner.Position.X - before, 8, 16);
    }

    /// <summary>
    /// The extras are the tags that a kind's own events add; monster has none. The reward of +30,
    /// which a common victory brings, is absent, and the next battle must show no such tags.
    /// </summary>
    [Theory]
    [InlineData("random", "random: ambush", "random: sniper")]
    [InlineData("guild", "guild: warlord")]
    [InlineData("monster")]
    public void SpecialKindsBringTheirOwnEventsAndPayWithoutStars(string kind, params string[] extras)
    {
        Enter(kind);
        Assert.False(GameStateBattle.Instance.IsCommonBattle);
        Assert.Equal(extras, Extras());
        Kill("BaseEnemy");
        WatchTheEnd();
        Assert.Equal(["+600", "+150"], Rewards());
        Assert.Equal(0, StarsOnServer);

        Tap(Key.Escape);
        AssertAtHome();
        Enter("camp/fight");
        Assert.Empty(Extras());

        static IEnumerable<string> Extras() => Units.Select(static unit => unit.Tag).Where(static tag => tag.Contains(':'));
    }

    [Fact]
    public void LeavingAtAnyStepOfTheLoadingLeavesNothingBehind()
    {
        // Makes twelve rounds. With -1 the player leaves without waiting for the level's data,
        // otherwise 0 to 10 frames after its arrival. The path finder is kept in a local, as its
        // threads are counted when the battle is gone.
        for (int steps = -1; steps <= 10; steps++)
        {
            Choose("valley/fight");
            NiceAstarPath paths = Host.Astar;
            paths.threadCount = ThreadCount.One;
            if (steps >= 0)
                FramesUntil(static () => Host.CurLevelData is not null);
            Frames(steps);
            Leave();
            Assert.Equal(0, paths.NumParallelThreads);
        }
    }

    [Fact]
    public void LeavingDuringTheSlowMotionRestoresTheSpeed()
    {
        Enter();
        Fight(15);
        Kill("BaseEnemy");
        FramesUntil(static () => Clock.TimeScale < 0.7f);
        Leave();
    }

    [Fact]
    public void ARefusalLeadsBackToTheCity()
    {
        Server.Run(static zone => zone.Get<BattleService>().Levels.Remove(1001));
        Choose("valley/fight");
        FramesUntil(static () => IsOpen("MessageBox"));
        Assert.Contains("doesn't know this battle", TextOf("MessageBox", "window/text"), StringComparison.Ordinal);
        Tap(Key.Escape);
        AssertAtHome();
    }

    /// <summary>
    /// The first five cases damage the text: a closing tag is cut off, or a name leads nowhere. The
    /// last replaces Level by itself, so the text stays whole and the false claim of a zip does the
    /// damage.
    /// </summary>
    [Theory]
    [InlineData("</Level>", "", false)]
    [InlineData("Map", "Nothing", false)]
    [InlineData("lv01_graph", "gone", false)]
    [InlineData("lv01_events", "gone", false)]
    [InlineData("lv01_scene", "gone", false)]
    [InlineData("Level", "Level", true)]
    public void ADamagedLevelGivesOneMessageBoxAndThenTheCity(string text, string damage, bool claimsZip)
    {
        ChangeLevel(level => level.Replace(text, damage, StringComparison.Ordinal), claimsZip);
        Choose("valley/fight");
        FramesUntil(static () => IsOpen("MessageBox"));
        Frames(30);
        Click("MessageBox", "window/ok");

        AssertAtHome();
        Assert.Single(TakeProblems(), static line => line.Contains("can't be loaded", StringComparison.Ordinal));
    }

    [Fact]
    public void AMissingAssetIsWaitedForWhileContentIsOnItsWay()
    {
        // The byte-order mark is no damage.
        ChangeLevel(static level => '\uFEFF' + level.Replace("lv01_scene", "late", StringComparison.Ordinal));
        Choose("valley/fight");
        AssetBundleManager.Instance!.ischecking = true;
        FramesUntil(static () => Host.LevelRoot != null);
        Frames(30);
        Assert.False(IsOpen("MessageBox") || IsOpen(BattleMenu));

        // Corrects the name in the data that the loading works from. The battle can start now just
        // because the loading tries again and reads the name anew.
        Host.CurLevelData!.levelSceneName = "lv01_scene";
        FramesUntilFighting();
    }

    /// <summary>
    /// The hundreds stand for the first star, the tens for the second, the ones for the third. So
    /// 110 gives true, true, false, and 1 counts as 001.
    /// </summary>
    [Theory]
    [InlineData(101, true, false, true)]
    [InlineData(110, true, true, false)]
    [InlineData(1, false, false, true)]
    public void StarsAreReportedAsDigitsAndOnlyOneReportCounts(int digits, params bool[] stars)
    {
        Assert.False(Host.RequestEscapeBattle(1001, false, true, digits, 1, null));
        Enter();
        List<uint> codes = [];
        // The second report claims three stars. It is answered with an error code, and the account
        // keeps the stars of the first.
        foreach (int reported in (int[])[digits, 111])
            Host.RequestEscapeBattle(1001, false, true, reported, 1, (_, data) => codes.Add(Protocol.Codec.Decode<MsgBattleEndResponse>(data).code));
        FramesUntil(() => codes.Count == 2);

        Assert.Equal([0, (uint)RequestCode.Code_BattleCkeck_None], codes);
        Assert.Equal(stars, OnServer(static player => player.Account.Stars[1001]));
    }

    /// <summary>The views equal the simulation's units, one for one, until they are frozen.</summary>
    protected override void AfterFrame()
    {
        // A group that was deployed in this frame reaches the views in the next tick.
        if (Host.gOrvRoots is null || !IsOpen(BattleMenu) || QorUnitMgr.Instance.IgnoreDisposeMsg || Game.Input.Released.Count > 0)
            return;
        // Equal numbers let the loop ask for a view at the same index, but don't suffice: the
        // views must also stand in the simulation's order, with the same table id and tag.
        Assert.Equal(Root.UnitMgr.UnitCount, QorUnitMgr.Instance.UnitCount);
        for (int i = 0; i < Root.UnitMgr.UnitCount; i++)
        {
            QorUnit view = QorUnitMgr.Instance.GetUnit(i)!;
            Assert.Equal((((OrvData)Root.UnitMgr.GetUnit(i)!.Data!).id, Root.UnitMgr.GetUnit(i)!.Tag), (view.tableid, view.unitTag));
        }
    }

    /// <summary>
    /// Counts the components in the scene and not the manager's list, so a second view of a unit,
    /// or one left behind, is noticed.
    /// </summary>
    private static int LivingViews() => QorUnitMgr.Instance.Owner.GetAll<QorUnit>().Count(static view => !view.IsDead);

    private static string[] Rewards() =>
        [.. Menus.FindMenu("BattleResult")!.Owner.FindChild("window/rewards")!.GetAll<Label>().Select(static label => label.Text)];

    /// <summary>
    /// Must run before the client asks for battle 1001. The bytes are never zipped here, so passing
    /// true sends plain text under a false flag.
    /// </summary>
    private void ChangeLevel(Func<string, string> change, bool claimsZip = false) => Server.Run(zone =>
    {
        Level level = zone.Get<BattleService>().Levels[1001];
        level.Config = new BattleSceneConfig { config = Encoding.UTF8.GetBytes(change(Encoding.UTF8.GetString(level.Config.config!))), zip = claimsZip };
    });

    private void WatchTheEnd()
    {
        while (!IsOpen("BattleResult"))
        {
            // Keeps the loop from running forever: once the battle is no longer in progress, a
            // game-over state must be set, or the result menu won't come.
            Assert.True(Root.Battle.Status == OrvBattleStatus.InProgress || Host.gameOverState != SceneManager.GameOverStateType.GOST_NIL);
            Step(1);
        }
        FramesUntilAnswered();
        Frames(15);
    }
}
