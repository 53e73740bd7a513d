/*
 * Plays whole battles frame by frame and checks what a viewer would be shown against what the
 * battle resolver decides. Start creates the root with this class as its message receiver, then
 * the battle, whose own messages go into a list; created effects reach a second list through
 * DisposeMsg. Play advances figures, battle and root by fixed steps, so no test depends on the
 * clock. Tests compare messages, effects and figures with the camps that were resolved, and the
 * constructor first sets the static tuning that resolving reads.
 */
using Engine;
using Orvane.SLGPVP;
using static Orvane.SLGPVP.OrvBattPhalanx.UnitState;

namespace Orvane.Tests.Battle.Army;

/// <summary>
/// The tuning is static and shared with other test classes. xUnit does not run classes of one
/// collection in parallel, so none changes it during another's battle.
/// </summary>
[Collection(nameof(ArmyTuning))]
public class PlaybackTests : IOrvMsgDispose
{
    private const float Frame = 1 / 30f;

    private const string Map =
        """{"mapWidth":60,"mapHeight":30,"unitSize":1.0001,"startPoint_x":-29.9999,"startPoint_y":-14.9999,"obstacle_coords":[]}""";

    private readonly List<OrvSLGPVPMsg> messages = [];
    private readonly List<(string Asset, Vector3 Place)> effects = [];
    private OrvRoot root = null!;

    public PlaybackTests() => SampleBattles.Tune();

    [Theory]
    [InlineData("ordinary", 1)]
    [InlineData("hero", 2)]
    [InlineData("large", 7)]
    public void A_logged_battle_ends_with_the_result_that_resolving_it_at_once_gives(string name, uint seed)
    {
        OrvSLGPVPBattle shown = Start(PlayersOf(name), seed, log: true);
        PlayToEnd(shown);

        // Players are made anew and the rates are taken from the shown battle, so both ways start
        // from equal input and the same seed without sharing player objects.
        OrvSLGCamp[] camps = new OrvSLGPvP { SkillDataMap = SampleBattles.Skills }.StartBattle(
            PlayersOf(name), seed, false, shown.Info.strAConfig, shown.Info.strDConfig, "");
        var result = new OrvSLGPVPResult();
        result.FillResult(camps, false, true);
        // The shown result numbers the winning side 1 or 2, whereas WinCamp has a flag for each
        // camp.
        Assert.Equal(result.WinCamp[0] == 1 ? 1u : 2, shown.DebugResult!.winteam);
        Assert.Equal(result.ArmyLivedNum, shown.DebugResult.ArmyLivedNum);
        Assert.Equal(result.ArmyInjuredNum, shown.DebugResult.ArmyInjuredNum);
        Assert.Equal(result.Exp, shown.DebugResult.Exp);
        Assert.Equal(
            result.DCampPlayers[0].ArmyResults.Select(army => army.KillNum),
            shown.DebugResult.DCampPlayers[0].ArmyResults.Select(army => army.KillNum));
    }

    [Fact]
    public void Figures_fall_to_the_part_of_the_hit_points_that_is_left()
    {
        OrvSLGPVPBattle shown = Start(PlayersOf("ordinary"), 1);
        PlayToEnd(shown);

        // DebugResult is filled only when logging is on; here it is off, as in the test of a
        // battle cut short.
        Assert.Null(shown.DebugResult);
        Assert.Contains(effects, effect => effect.Asset == "bullet");
        foreach (OrvSLGCamp camp in new[] { shown.mACamp!, shown.mDCamp! })
            foreach (OrvSLGPhalanx phalanx in camp.mPhalanxs.OfType<OrvSLGPhalanx>())
            {
                OrvBattPhalanx figures = shown.GetCamp4Slg(camp)!.GetPhalax4Slg(phalanx)!;
                // RealPart is the share of hit points left; the figures on the field are a smaller
                // number than the soldiers, so both are compared through ToLivedNum.
                Assert.Equal(OrvSLGPVPBattle.ToLivedNum(figures.TotalNum, phalanx.RealPart), figures.GetLivedNum());
            }
    }

    [Fact]
    public void The_first_shot_of_each_attack_tells_what_it_does()
    {
        PlayToEnd(Start(PlayersOf("ordinary"), 1));

        // Before any attack the state shows round 0 with both camps whole.
        Assert.Equal((0, 1, 1), State(messages[0]));
        int[] hits = [.. Enumerable.Range(0, messages.Count).Where(i => messages[i].type == OrvSPMsgType.SMT_SCORE)];
        Assert.NotEmpty(hits);
        foreach (int hit in hits)
        {
            // Each score message stands between the hit that earned it and the state that follows.
            // Looking one back can't leave the list, because the first message is a state. Rounds
            // end at 30, the number of attacks in this battle with seed 1.
            Assert.Contains(HpType(messages[hit - 1]), new[] { OrvSLGPVPHpType.Hit, OrvSLGPVPHpType.BeatenBack });
            Assert.InRange(State(messages[hit + 1]).Round, 1, 30);
        }
        int[] kinds = [.. messages.Select(HpType)];
        int begun = kinds.Count(kind => kind == OrvSLGPVPHpType.SourceBefore);
        // Equal counts show that each attack that was begun is also brought to its end.
        Assert.Equal(begun, kinds.Count(kind => kind == OrvSLGPVPHpType.SourceAfter));
    }

    [Fact]
    public void Attacks_wait_while_heroes_use_their_skills()
    {
        // The hit phalanxes stand in the first four slots, at x 8, 8, 8 and 14 and z -8, 0, 8 and
        // -8. Their middle is (9.5, -2), and the explosion appears 5 further back, at 14.5.
        OrvSLGPVPBattle shown = Start(PlayersOf("hero"), 2);
        Play(shown, 1.5f);
        OrvSLGPVPMsg heroes = Assert.Single(messages, message => message.type == OrvSPMsgType.SMT_SKILL_ACTIVE);
        var skills = (OrvSLGPVPSkillActived)heroes.param;
        Assert.Equal(-9, Assert.Single(skills.hero_base_ids));
        Assert.Equal((1, 0), (skills.max_count, shown.BattleRound));

        // Behind the middle of the four phalanxes that were hit; towers don't count.
        Assert.Equal(new Vector3(14.5f, 0, -2), Assert.Single(effects, effect => effect.Asset == "boom_big").Place);

        Play(shown, 1.5f);
        // The first attack starts only after the skill has been shown, and by then the state
        // carries the tenth that the defenders have lost.
        Assert.Equal(1, shown.BattleRound);
        Assert.Contains(messages, message => message.param is OrvSLGPVPState { CampHps: [1, 0.9f] });
    }

    [Fact]
    public void Camps_march_in()
    {
        OrvSLGPVPBattle shown = Start(PlayersOf("ordinary"), 1);
        OrvBattCamp camp = shown.GetCamp4Slg(shown.mACamp!)!;
        OrvBattPhalanx rifles = camp.GetBattPhalanxType(OrvSLGPhalanx.Rifleman)!;
        float Middle() => Enumerable.Range(0, rifles.TotalNum).Average(i => rifles.GetUnit(i)!.CurPosV3.X);
        float start = Middle();
        // Both calls change only cells and targets. The average x must stay put until the loop
        // below moves the figures for 30 seconds, without UpdateBattle, so that no attack
        // interferes.
        camp.RemovePVPUnit2Free();
        camp.SetPVPUnitMovedTarget(new(-10, 0, 0), new(0, 0, 0));
        // They have other cells, but walk there.
        Assert.Equal(start, Middle(), 0.001f);
        for (int frame = 0; frame < 900; frame++)
            shown.UpdateBattleUnitMove(Frame);

        // Figures are scattered by chance and make room for one another.
        Assert.InRange(Middle(), -8, 2);
    }

    [Fact]
    public void A_running_figure_aims_only_when_it_has_arrived_and_a_tower_never_runs()
    {
        OrvSLGPVPBattle shown = Start(PlayersOf("ordinary"), 1);
        OrvBattCamp camp = shown.GetCamp4Slg(shown.mDCamp!)!;
        (OrvBattPhalanx rifles, OrvBattPhalanx cannons) = (camp.GetBattPhalanxType(1)!, camp.GetPhalax4Slg(shown.mDCamp![7]!)!);
        // The first update lets the figures leave their starting states, so that the states set
        // next are what the second update works on.
        camp.UpdatePhalanx(Frame);
        // Only figure 0 has somewhere to go and keeps running. Figures 1 and 2 have no way left
        // and begin their attack in the same update.
        rifles.GetPVPUnit(0)!.SetTargetPoint(0, 0);
        rifles.SetUnitState(0, US_Run);
        rifles.SetUnitState(1, US_Run);
        rifles.SetUnitState(2, US_Enter_Run);
        cannons.SetUnitState(0, US_Run);
        camp.UpdatePhalanx(Frame);

        Assert.Equal([US_Run, Us_Enter_Attack, Us_Enter_Attack], Enumerable.Range(0, 3).Select(rifles.GetUnitState));
        Assert.Equal(US_IDLE, cannons.GetUnitState(0));
    }

    [Fact]
    public void Some_waiting_figures_stand_by_between_half_a_second_and_two()
    {
        OrvSLGPVPBattle shown = Start(PlayersOf("large"), 1);
        OrvBattPhalanx[] phalanxes = [.. shown.mACamp!.mPhalanxs.OfType<OrvSLGPhalanx>().Select(shown.GetCamp4Slg(shown.mACamp)!.GetPhalax4Slg)!];
        // Each call moves the animation on, so the two calls below add up: 0.49 seconds, then 2.01
        // in total.
        int StandingByAfter(float seconds) => phalanxes.Sum(phalanx =>
        {
            phalanx.UpdateIdleAnim(seconds);
            return Enumerable.Range(0, phalanx.TotalNum).Count(i =>
                phalanx.GetUnit(i)!.SoldierAttribute!.AdvancedAnimState == OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_STANDBY));
        });

        Assert.Equal(0, StandingByAfter(0.49f));
        // Not all figures may stand by at once: at least eight, as many as there are phalanxes,
        // have to keep their pose.
        Assert.InRange(StandingByAfter(1.52f), 1, phalanxes.Sum(phalanx => phalanx.TotalNum) - 8);
    }

    [Fact]
    public void A_battle_that_is_ended_stands_still()
    {
        OrvSLGPVPBattle shown = Start(PlayersOf("ordinary"), 1);
        shown.BattleEnd();
        // Messages are gathered from the start, so the empty list also shows that InitBattle sends
        // none.
        Play(shown, 1);

        Assert.Empty(messages);
        Assert.Null(shown.DebugResult);
    }

    /// <summary>
    /// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. A share of 0.01 would round to
    /// 0 but is raised to 1, since only a share of 0 may clear the field.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 0)]
    [InlineData(10, 0.01f, 1)]
    [InlineData(10, 0.25f, 2)]
    [InlineData(10, 0.35f, 4)]
    public void Some_figure_stays_while_any_hit_points_do(int total, float fraction, int left) =>
        Assert.Equal(left, OrvSLGPVPBattle.ToLivedNum(total, fraction));

    void IOrvMsgDispose.DisposeMsg(OrvMsgSteam? stream)
    {
        // Effects come in packs grouped by kind; only messages that create a skill are kept, each
        // with the asset and place of its commands.
        foreach (OrvCreateSkillMsg created in stream!.MsgPack.SelectMany(kind => kind).OfType<OrvCreateSkillMsg>())
            effects.AddRange(created.AddCommands.Select(command => (command.assetName, command.pos)));
    }

    private static OrvSLGPlayer[] PlayersOf(string name) =>
        name == "large" ? SampleBattles.Large() : SampleBattles.Ordinary(name == "hero");

    private static (int Round, float Attackers, float Defenders) State(OrvSLGPVPMsg message)
    {
        var state = Assert.IsType<OrvSLGPVPState>(message.param);
        return (state.Round, state.CampHps[0], state.CampHps[1]);
    }

    /// <summary>
    /// Messages without hit point details count as 0.
    /// </summary>
    private static int HpType(OrvSLGPVPMsg message) => (message.param as OrvSLGPVPHpInfo)?.type ?? 0;

    private void PlayToEnd(OrvSLGPVPBattle shown)
    {
        for (int seconds = 0; !shown.IsBattleEnd; seconds++)
        {
            Play(shown, 1);
            // Bounds the playback at about ten simulated minutes, so a battle that never ends
            // fails the test instead of hanging it.
            Assert.InRange(seconds, 0, 600);
        }
    }

    private void Play(OrvSLGPVPBattle shown, float seconds)
    {
        for (float time = 0; time < seconds; time += Frame)
        {
            // Figures move first, then the battle goes on with their new places, and the root
            // comes last, once both have had their turn in the frame.
            shown.UpdateBattleUnitMove(Frame);
            shown.UpdateBattle(Frame);
            root.Update(Frame);
        }
    }

    private OrvSLGPVPBattle Start(OrvSLGPlayer[] players, uint seed, bool log = false)
    {
        root = new OrvRoot(this, SampleTables.Files().Add([.. SampleBattles.Skills.Values]).Load(), 0, 0, 300, 300);
        root.Initialize();
        // Three rows of three slots: slot 0 stands at (-8, -8), slot 8 at (-20, 8). The right side
        // mirrors x, so slots of equal number face each other.
        Vector3[] places =
            [.. Enumerable.Range(0, 9).Select(slot => new Vector3(-8 - 6 * (slot / 3), 0, -8 + 8 * (slot % 3)))];
        var info = new OrvSLGPVPInfo
        {
            Players = players,
            RandomSeed = seed,
            MapData = Map,
            LeftPhalanxLayout = places,
            LeftDir = Vector3.Right,
            RightPhalanxLayout = [.. places.Select(position => new Vector3(-position.X, 0, position.Z))],
            RightDir = -Vector3.Right,
            MGLayout = [new(22, 0, -10), new(22, 0, -4), new(22, 0, 4), new(22, 0, 10)],
            PLayout = [new(26, 0, -6), new(26, 0, 0), new(26, 0, 6)],
            strPhalanxConfig = "50,15,12,8,15,15,1,1",
            strAConfig = SampleBattles.OrdinaryAttackerRates,
            strDConfig = SampleBattles.OrdinaryDefenderRates,
        };
        // Receiver and logging are set before InitBattle, so nothing that the battle sends or logs
        // can be missed.
        var shown = new OrvSLGPVPBattle(info, root) { EnableLog = log, OnDisposeMsg = messages.Add };
        shown.InitBattle();
        return shown;
    }
}
