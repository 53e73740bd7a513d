/*
 * Plays army battles in the whole client, from the city's button until the player is home again.
 * Load clicks that button, waits for the battle's menu and subscribes to the state's events, which
 * Note stores in told with their times. RunUntil passes frames until a condition holds, and Told
 * filters the events for comparison. Resolve computes a battle from its seed without showing it,
 * which gives the figures that the shown battle must match. Director, Playback and Labels reach
 * into a running battle, so they can be used only once one has loaded.
 */
using System.Globalization;
using System.Reflection;
using Orvane.SLGPVP;
using ProtoMsg;

namespace Client.Tests;

/// <summary>Battles of armies, from the city's button to their end.</summary>
public class ArmyBattleTests : BattleTest
{
    private const string Menu = GameStateSLGBattle.Menu, Result = "ArmyResult";

    /// <summary>
    /// Events in the order in which they happened, with real seconds counted from loadedAt.
    /// </summary>
    private readonly List<(string What, float Seconds)> told = [];
    private float loadedAt;

    /// <summary>
    /// xUnit builds the class anew for each test, so each one starts at home with a fresh record of
    /// the objects and the air that AssertAtHome compares.
    /// </summary>
    public ArmyBattleTests() => StartAtHome();

    private static GameStateSLGBattle State => GameStateSLGBattle.Instance;
    private static QorSLGPVPMgr Manager => QorSLGPVPMgr.instance;
    private static QorSLGPVPBattleController Director => Manager.BattleController!;
    private static OrvSLGPVPBattle Playback => Director.Battle;
    private static UnitHud[] Labels => [.. Menus.FindMenu(Menu)!.Owner.GetAll<UnitHud>()];

    [Fact]
    public void ABattleEndsWithTheResolversOwnResultAndCanBeFoughtAgain()
    {
        Load();
        // Kept now, because fighting again replaces the seed and Resolve needs the one that this
        // battle was fought with.
        int seed = State.Slg_Random_Seed;
        SceneBattleResult? shown = null;
        State.onGameOver_Debug += bytes => shown = QorSLGPVPMgr.Decode<SceneBattleResult>(bytes);
        RunUntil(static () => IsOpen(Result));
        Frames(90);

        // Has to be checked before Resolve, which fills SlgPlayers again.
        Assert.Null(State.SlgPlayers);
        Assert.DoesNotContain(Device.Sounds.Values, static sound => sound.Loops);
        OrvSLGPVPResult resolved = Resolve(seed);
        Assert.Equal(resolved.WinCamp[1] == 1 ? "Victory" : "Defeat", TextOf(Result, "window/title/text"));
        Assert.Equal(resolved.ArmyLivedNum, shown!.ArmyLivedNum);
        // The loser's army was seen to fall to the last.
        Assert.Equal(0ul, shown.ArmyLivedNum[2 - (int)shown.winteam]);
        // The invariant culture fixes the comma between thousands, whatever the machine's own
        // settings are.
        Assert.Equal(FormattableString.Invariant($"{resolved.ArmyDeadNum[0]:N0}"), TextOf(Result, "window/Army_All/attackers dead"));
        Assert.Equal($"{resolved.DCampPlayers[0].ArmyResults[3].InjuredNum}", TextOf(Result, "window/Army_Tanks/defenders wounded"));
        // A battle fought to its end tells only its result. "over" belongs to one that is ended
        // early.
        Assert.Equal(["result"], Told("result", "over"));

        Click(Result, "window/again");
        // The pattern is also false while there is no controller, so the wait can begin before the
        // new battle has loaded.
        RunUntil(static () => Manager.BattleController is { Battle.BattleRound: > 0 });
        Assert.NotEqual(seed, State.Slg_Random_Seed);
        Leave();
    }

    /// <summary>
    /// The first hero comes a second after the intro. "heroes" follows the last hero by 2.5 seconds
    /// (9.5 to 12, or 7 to 9.5), or the intro by one if there is none, and "state" comes 2.5
    /// seconds after that. Without any buffs object the heroes' phase is left out and the state
    /// comes at 7.75.
    /// </summary>
    [Theory]
    [InlineData("0 1 2 3 4", "intro 5, hero0 6, hero1 7, hero2 8, hero3 9, hero4 9.5, heroes 12, state 14.5")]
    [InlineData("5 3", "intro 5, hero5 6, hero3 7, heroes 9.5, state 12")]
    [InlineData("", "intro 5, heroes 6, state 8.5")]
    [InlineData(null, "intro 5, state 7.75")]
    public void ThePhasesKeepTheirTimes(string? heroes, string timetable)
    {
        // BuffsOf only asks which digits occur, so the order in "5 3" has no influence: that hero
        // 5 comes before hero 3 is the client's own doing.
        Load(() => State.heroBuffs = heroes is null ? null : BuffsOf(heroes));
        RunUntil(() => Told("state").Length > 0);

        string[][] expected = [.. timetable.Split(", ").Select(static entry => entry.Split(' '))];
        // Takes as many events as the timetable has, so an unexpected one among them fails, while
        // later ones don't matter.
        Assert.Equal(expected.Select(static entry => entry[0]), told.Take(expected.Length).Select(static entry => entry.What));
        // Each countdown may take a frame or two more.
        foreach ((string[] entry, (_, float seconds)) in expected.Zip(told))
            Assert.InRange(seconds - float.Parse(entry[1], CultureInfo.InvariantCulture), -0.1f, 0.25f);
        Assert.False(Part("skip").Active);
    }

    [Fact]
    public void AHerosBuffsRiseOverThePhalanxesThatTheirSignsName()
    {
        // Both slots changed below are among hero 0's twelve. The 7 in the first must show over
        // phalanx 1 of mACamp, the -7 in the last over phalanx 4 of mDCamp.
        HeroBuffShowInfo buffs = BuffsOf("0");
        (buffs.HeroBuffIds[0], buffs.HeroBuffIds[11]) = (7, -7);
        Load(() => State.heroBuffs = buffs);
        RunUntil(() => Told("hero0").Length > 0);

        (SceneObject swords, SceneObject crosses) = (Effects("jiagong").Single(), Effects("jiaxue").Single());
        Assert.Equal(Playback.GetCamp4Slg(Playback.mACamp!)!.GetBattPhalanxType(1)!.mBuffPos, swords.Position);
        Assert.Equal(Playback.GetCamp4Slg(Playback.mDCamp!)!.GetBattPhalanxType(4)!.mBuffPos, crosses.Position);
        Assert.Equal((true, false), (swords.Children[0].Active, crosses.Children[0].Active));
        // The two don't start together: at first only the swords' child is active, and 12 frames
        // later the crosses' child is too, at scale 1.3.
        Frames(12);
        Assert.Equal((true, 1.3f), (crosses.Children[0].Active, crosses.Children[0].LocalScale.X));
        Frames(60);
        // The prefix covers both names, jiagong and jiaxue.
        Assert.Empty(Effects("jia"));
    }

    [Fact]
    public void SkipsBringTheCameraToRestAndThenTheArmiesMarch()
    {
        Load();
        Vector3 flying = Camera.Main!.Owner.Position;
        // The first click ends the camera's flight, and the second one the heroes' phase.
        Click(Menu, "controls/skip");
        Vector3 resting = Camera.Main.Owner.Position;
        Assert.True(resting.Y > flying.Y + 8);
        Click(Menu, "controls/skip");
        OrvBattPhalanx rifles = Playback.GetCamp4Slg(Playback.mACamp!)!.GetBattPhalanxType(1)!;
        Vector3 start = rifles.UnitCenter, before = rifles.GetUnit(0)!.CurPosV3;
        float longestStep = 0;
        // The condition is asked once before each frame, so it also serves to measure each step.
        // The first call compares the start with itself and gives 0.
        RunUntil(() =>
        {
            Vector3 now = rifles.GetUnit(0)!.CurPosV3;
            (longestStep, before) = (MathF.Max(longestStep, (now - before).Length), now);
            return Playback.BattleRound > 0;
        });

        // Told keeps the order of events. Skipping replaces "heroes" by "skipped", and no hero has
        // been shown.
        Assert.Equal(["intro", "skipped"], Told("intro", "skipped", "heroes", "hero0"));
        Assert.InRange((resting - Camera.Main.Owner.Position).Length, 0, 0.001f);
        // The phalanx has moved as a whole, but no single frame carried its first unit further
        // than 0.2, so nobody jumped into place.
        Assert.InRange((rifles.UnitCenter - start).Length, 0.5f, 4.5f);
        Assert.InRange(longestStep, 0.01f, 0.2f); // they walk
    }

    [Fact]
    public void WhoGoesOnClickingSkipIsAskedBeforeTheBattleIsLeft()
    {
        Load();
        // Worked out once, so that each click lands on the same point of the screen, whatever is
        // shown there by then.
        Vector2 skip = CenterOf(Part("skip"));
        for (int clicks = 0; !IsOpen("MessageBox"); clicks++)
        {
            // Allows six clicks at most, so a box that never opens fails the test and doesn't hang
            // it.
            Assert.InRange(clicks, 0, 5);
            Click(skip.X, skip.Y);
        }
        // One click more at the same point must not answer the question by accident.
        Click(skip.X, skip.Y);
        Assert.Equal("Stay", TextOf("MessageBox", "window/cancel/text"));
        Click("MessageBox", "window/cancel");
        // The battle goes on after "Stay", which the rounds prove.
        RunUntil(static () => Playback.BattleRound > 0);

        Click(Menu, "controls/end");
        Click("MessageBox", "window/ok");
        AssertAtHome();
    }

    [Fact]
    public void WhoConfirmsLeavingAfterTheEndStillSeesTheResult()
    {
        Load();
        // The question stays open while the battle runs on behind it, so the result appears before
        // the answer is given.
        Tap(Key.Escape);
        RunUntil(static () => IsOpen(Result));
        Frames(30);
        Click("MessageBox", "window/ok");
        Assert.True(IsOpen(Result));
        Click(Result, "window/home");
        AssertAtHome();
    }

    [Fact]
    public void EachAttackKeepsItsLabelsOverItsPhalanxesWhileItIsShown()
    {
        Load();
        int hits = 0;
        // The checks run inside the event, at the moment when the attack's labels and rings have
        // to be in place.
        State.onShowBeatHurt += (position, _, _) =>
        {
            hits++;
            Assert.InRange(Labels.Length, 2, 3);
            // Each label has its ring or other mark on the ground, so the two counts agree.
            Assert.Equal(Labels.Length, Effects("PVPRed", "PVPBlue", "PVPYellow").Length);
            Assert.Contains(Effects("PVPRed", "PVPBlue"), ring => ring.Position == position);
            Vector3[] numbers = [.. Menus.FindMenu(Menu)!.Owner.FindChild("controls")!.Children.Where(static child => child.Active && child.Name.StartsWith("hit", StringComparison.Ordinal)).Select(static hit => hit.LocalPosition)];
            // No two numbers shown at once may lie on the same spot.
            Assert.Equal(numbers.Length, numbers.Distinct().Count());
            // Holds in both directions: a label with Red in its name is left of the middle, and
            // any other is not.
            Assert.All(Labels, label => Assert.Equal(label.Owner.Name.Contains("Red", StringComparison.Ordinal), label.Owner.LocalPosition.X < 0));
        };
        RunUntil(static () => Playback.BattleRound > 6);

        Assert.InRange(hits, 6, 18);
        Assert.Contains(Menus.FindMenu(Menu)!.Owner.FindChild("hud")!.Children, static arrow => arrow.Active && arrow.Get<Sprite>() != null);
        // With the last figures of whole phalanxes.
        RunUntil(static () => IsOpen(Result));
    }

    [Fact]
    public void LabelsGoASecondAfterTheirAttackUnlessTheNextHasBegun()
    {
        // Without buffs there is no heroes' phase, so the state comes sooner.
        Load(static () => State.heroBuffs = null);
        RunUntil(() => Told("state").Length > 0);
        // The first skill's slow motion keeps the playback's own messages away.
        Tell(OrvSLGPVPHpType.SourceBefore, OrvSLGPVPHpType.SourceAfter);
        Director.Update(0.5f);
        Tell(OrvSLGPVPHpType.SourceBefore, OrvSLGPVPHpType.TargetBefore);
        // That makes 1.25 seconds since the first attack but only 0.75 since the second, which has
        // therefore kept the labels.
        Director.Update(0.75f);
        Assert.Equal(2, Labels.Length);

        Tell(OrvSLGPVPHpType.SourceAfter);
        // At 0.9 seconds after the last attack both labels are still there. The 0.2 below makes
        // 1.1, which is past the second.
        Director.Update(0.9f);
        Assert.Equal(2, Labels.Length);
        Director.Update(0.2f);
        Assert.Empty(Labels);
        Assert.Empty(Effects("PVPRed", "PVPBlue"));

        // Stands in for the playback: announces a skill, then shows one figure for each type. Time
        // passes only through the calls of Director.Update.
        static void Tell(params int[] types)
        {
            Director.OnDisposeMsg(new(default, default, OrvSPMsgType.SMT_SKILL_ACTIVE, new OrvSLGPVPSkillActived([], 9)));
            foreach (int type in types)
                Director.DisposeHUD(default, Vector3.Right, new(type, false, false, 1));
        }
    }

    [Fact]
    public void SlowMotionEndsByRealTimeOrWithTheBattle()
    {
        Load();
        RunUntil(static () => Clock.TimeScale < 1);
        // Measured in real seconds, because at a scale of 0.2 the game's own clock would count
        // only a fifth of them.
        float start = Clock.RealSeconds;
        Assert.Equal(0.2f, Clock.TimeScale);
        RunUntil(static () => Clock.TimeScale == 1);
        Assert.InRange(Clock.RealSeconds - start, 0.99f, 1.1f);

        // Leaves in the middle of a second slow motion. AssertAtHome then demands a time scale of
        // 1.
        RunUntil(static () => Clock.TimeScale < 1);
        Tap(Key.Escape);
        Assert.True(IsOpen(Menu) && Clock.TimeScale < 1);
        Click("MessageBox", "window/ok");
        AssertAtHome();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEarlyEndHasNoResultAndIsToldOnlyToWhoListens(bool listens)
    {
        Load();
        RunUntil(static () => Playback.BattleRound > 0);
        // Drops the screen's own handler as well as the test's note, so nothing leads home and the
        // test has to leave by itself.
        if (!listens)
            State.onGameOver = null;
        float start = Clock.RealSeconds;
        State.BattleEnd();
        RunUntil(static () => Manager.mIsGameOver);

        // Two real seconds lie between the call and the battle being over.
        Assert.InRange(Clock.RealSeconds - start, 2, 2.3f);
        Assert.Equal(listens ? ["over"] : [], Told("result", "over"));
        if (!listens)
            Leave();
        AssertAtHome();
    }

    [Fact]
    public void LeavingAtAnyStepOfTheLoadingLeavesNothing()
    {
        object? listeners = Listeners();
        bool wasLoaded = false;
        // Each round lets loading run one frame longer, from 14 frames on, and breaks it off,
        // until a round gets as far as the open menu.
        for (int frames = 14; !wasLoaded; frames++)
        {
            ScriptHost.Scripts.Run("require('army/session').enter()");
            Frames(frames);
            // Both calls are made whether or not the battle has loaded, and have to do no harm in
            // between.
            State.BattleSkillAnim();
            State.BattleEnd();
            // Read before leaving, which closes the menu.
            wasLoaded = IsOpen(Menu);
            Leave();
        }

        Assert.Null(State.SlgPlayers);
        // Delegates are equal when they hold the same handlers in the same order, so one left
        // behind by a broken loading would show.
        Assert.Equal(listeners, Listeners());

        // Outside its class an event can only be added to or removed from, so its private field is
        // read by reflection.
        static object? Listeners() => typeof(AssetBundleManager)
            .GetField(nameof(AssetBundleManager.onCheckPercent), BindingFlags.Instance | BindingFlags.NonPublic)!
            .GetValue(AssetBundleManager.Instance);
    }

    [Theory]
    [InlineData("onAnimFinish")]
    [InlineData("onShowHero")]
    [InlineData("onShowHeroFinish")]
    [InlineData("onShowBattleState")]
    [InlineData("onShowBeatHurt")]
    public void WhoLeavesWhenSomethingIsShownIsShownNothingMore(string moment)
    {
        Load();
        // Each handler notes its name, and the one for the chosen moment also leaves. The list is
        // global because a later run of the script host reads it.
        ScriptHost.Scripts.Run($$"""
            local state, leave = GameStateSLGBattle.Instance, require("army/session").leave
            shown = {}
            for _, name in ipairs { "onAnimFinish", "onShowHero", "onShowHeroFinish", "onShowBattleState", "onShowBeatHurt" } do
              state[name] = function()
                shown[#shown + 1] = name
                if name == "{{moment}}" then leave() end
              end
            end
            """);
        RunUntil(static () => Main.Instance.IsInMainState());
        AssertAtHome();
        // The chosen moment has to be the last one noted and to occur once. Lua's count arrives as
        // a double, hence 1.0.
        Assert.Equal([moment, 1.0], ScriptHost.Scripts.Run($$"""
            local count = 0
            for _, name in ipairs(shown) do count = count + (name == "{{moment}}" and 1 or 0) end
            return shown[#shown], count
            """));
    }

    [Fact]
    public void AReusedLabelsSecondBarMoves()
    {
        Load();
        UnitHud label = Director.HudPool.CreateHud(default, 1, red: true)!;
        label.SetHp(0.5f);
        Frames();
        Director.HudPool.RecoverHud(red: true, label);
        // Proves that the pool returned the label just recovered, without which the rest would
        // test a new one.
        Assert.Same(label, Director.HudPool.CreateHud(default, 1, red: true));
        label.SetHp(0.4f);
        Frames(45);
        // The second bar follows over several frames, so it is given 45 to reach 0.4 from its
        // earlier value.
        Assert.Equal(0.4f, label.Owner.FindChild("hud frame/hp sub slider")!.Get<ProgressBar>()!.Value);
    }

    [Theory]
    [InlineData("level/ch01/dat/slg01.xml", false)]
    [InlineData("obj/units/u_sniper.json", false, "no unit \"u_sniper\"")]
    [InlineData("effect/boomresidualemitter_slg.json", false, "no effect \"BoomResidualEmitter_SLG\"")]
    [InlineData("slgpvp/battlelayout.json", false)]
    [InlineData("sound/music/battle1.ogg", true)]
    [InlineData("slgpvp/slgpvpcam.json", true)]
    [InlineData("prefabs/hud/unithudred.json", true)]
    public void AMissingFileNeverBlocks(string file, bool isPlayable, string reason = "")
    {
        string content = CopyContent();
        // Single throws unless exactly one file matches, so a renamed file can't pass for a
        // missing one. The deletion touches only the copied content.
        File.Delete(Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories)
            .Single(path => path.Replace('\\', '/').EndsWith(file, StringComparison.OrdinalIgnoreCase)));
        // The content folder is given at the start, so the client is started again, and its state
        // at home recorded again.
        Game.Stop();
        Game.Start(Device, Game.Folders with { Content = content });
        StartAtHome();
        Click("MainCityUI", "army");
        // Ends with either outcome: a message that says the battle can't begin, or a battle past
        // its first round.
        RunUntil(static () => IsOpen("MessageBox") || Manager.BattleController is { Battle.BattleRound: > 1 });

        Assert.Equal(isPlayable, !IsOpen("MessageBox"));
        if (isPlayable)
            return;
        Frames(30);
        Click("MessageBox", "window/ok");
        AssertAtHome();
        string[] problems = TakeProblems();
        // One missing file makes one such line, not one for each attempt to use it.
        Assert.Single(problems, static line => line.Contains("can't be loaded", StringComparison.Ordinal));
        Assert.Contains(problems, line => line.Contains(reason, StringComparison.Ordinal));
    }

    [Fact]
    public void AMissingSceneIsWaitedForWhileContentIsOnItsWay()
    {
        Click("MainCityUI", "army");
        // The level's data can be changed once the roots exist, and the scene's name has to change
        // before the scene is found.
        RunUntil(static () => Manager.gOrvRoots is not null);
        (AssetBundleManager.Instance!.ischecking, Manager.CurLevelData!.levelSceneName) = (true, "late");
        Frames(30);
        // While ischecking is set, a scene that isn't there is neither reported nor passed over.
        Assert.False(IsOpen("MessageBox") || IsOpen(Menu));

        Manager.CurLevelData.levelSceneName = "slg01_scene";
        RunUntil(static () => IsOpen(Menu));
    }

    [Theory]
    [InlineData("1,2,3,4,5,0.5,7", null)]
    [InlineData("1,2,3", "needs 6 numbers")]
    [InlineData("1,2,3,4,5,x", "where a number belongs")]
    public void TuningTakesSixNumbersOrSaysWhatIsWrong(string text, string? error)
    {
        Main.Instance.TableMgr.GetGlobalData((int)OrvGlobalDataId.WinRevertPercent)!.value = text;
        // Catches the failure, so that the restraint's force can be checked for wrong texts too.
        Exception? failure = Record.Exception(GameStateSLGBattle.InitSimulateSLGPVPCfg);

        Assert.Equal(1.25f, OrvSLGPvP.RestraintForce);
        if (error is not null)
        {
            Assert.Contains(error, failure!.Message);
            return;
        }
        // Of seven numbers the first six are taken, and the 7 is ignored.
        Assert.Equal([1, 2, 3, 4, 5, 0.5f], OrvSLGPvP.WinRevertPercent);
        Assert.Equal([1, -1, -1, 0, 1, -1], OrvSLGPvP.RestraintRelations[3]);
    }

    [Fact]
    public void EitherSideCanWin()
    {
        // No battle is loaded in this test, so the tuning is read here before the resolver runs.
        GameStateSLGBattle.InitSimulateSLGPVPCfg();
        // The seeds are fixed, so the count is the same on each run. At most 90 wins in 100 leave
        // the other side at least 10.
        Assert.InRange(Enumerable.Range(1, 100).Count(static seed => Resolve(seed).WinCamp[1] == 1), 45, 90);
    }

    private static SceneObject Part(string path) => Menus.FindMenu(Menu)!.Owner.FindChild("controls/" + path)!;

    /// <summary>
    /// Looks only at active objects at the top of the scene graph, and by the start of their names,
    /// so "jia" finds several kinds.
    /// </summary>
    private static SceneObject[] Effects(params string[] names) =>
        [.. Game.SceneGraph.Roots.Where(top => top.Active && names.Any(name => top.Name.StartsWith(name, StringComparison.Ordinal)))];

    /// <summary>The battle that the city's button begins, resolved at once.</summary>
    private static OrvSLGPVPResult Resolve(int seed)
    {
        // Fills the players from the script each time, because they are null once a battle has
        // ended.
        ScriptHost.Scripts.Run("GameStateSLGBattle.Instance.SlgPlayers = require('army/forces').players()");
        var result = new OrvSLGPVPResult();
        var resolver = new OrvSLGPvP { SkillDataMap = Main.Instance.TableMgr.GetSLGSkillTable() };
        result.FillResult(resolver.StartBattle(State.SlgPlayers!, (uint)seed, false, "0,0.3", "0,0.2", ""), false, true);
        return result;
    }

    /// <summary>Heroes at these indices, who give nothing.</summary>
    private static HeroBuffShowInfo BuffsOf(string heroes)
    {
        var buffs = new HeroBuffShowInfo();
        // Each hero has twelve slots, and -100 in the first marks one who is absent. "5 3" puts 0
        // at 60 and 36, and -100 at the other eight places.
        for (int hero = 0; hero < 10; hero++)
            buffs.HeroBuffIds[hero * 12] = heroes.Contains((char)('0' + hero)) ? 0 : -100;
        return buffs;
    }

    /// <summary>In frames of full length, however many it takes.</summary>
    private static void RunUntil(Func<bool> isSo)
    {
        // Asks before the first frame, so a condition that already holds costs none. After 6000
        // frames the test fails and doesn't wait forever.
        for (int frames = 0; !isSo(); frames++)
        {
            Assert.True(frames < 6000, "It never happened.");
            Frames();
        }
    }

    private string[] Told(params string[] wanted) => [.. told.Select(static entry => entry.What).Where(wanted.Contains)];

    /// <param name="change">Changes the inputs that the script has prepared.</param>
    private void Load(Action? change = null)
    {
        // With a change, the button only serves to have the script prepare the players and the
        // seed. Both are kept while the state is left, which clears the players, then put back and
        // changed before the battle is entered again.
        Click("MainCityUI", "army");
        if (change is not null)
        {
            (OrvSLGPlayer[]? players, int seed) = (State.SlgPlayers, State.Slg_Random_Seed);
            Main.Instance.ChangeGameState(GameStateNull.Instance, "", null);
            (State.SlgPlayers, State.Slg_Random_Seed) = (players, seed);
            change();
            Main.Instance.ChangeGameState(State, "{}", null);
        }
        RunUntil(static () => IsOpen(Menu));
        // Counted from the menu's opening, so the time until the loading screen closes is part of
        // each noted time.
        loadedAt = Clock.RealSeconds;
        State.onAnimFinish += () => Note("intro");
        State.onShowHeroFinish += () => Note("heroes");
        State.onSkipShowHeroFinish += () => Note("skipped");
        State.onShowBattleState += (_, _) => Note("state");
        State.onGameOver += () => Note("over");
        State.onGameOver_Debug += _ => Note("result");
        // The screen has cards only for the script's own heroes.
        State.onShowHero = (change is null ? State.onShowHero : null) + (hero => Note($"hero{hero}"));
        RunUntil(static () => !IsOpen("loading"));
    }

    /// <summary>
    /// Real seconds, so that slow motion doesn't stretch the times.
    /// </summary>
    private void Note(string what) => told.Add((what, Clock.RealSeconds - loadedAt));
}
