/*
 * Settles battles that were never fought and checks the dead, revived, injured, kills, winner,
 * experience and figures shown. A typical test builds players with Attacker and Defender, lets
 * Started form the camps, writes hit points or hurt straight into the phalanxes and calls Account.
 * The outcome is then read from the players' Accounts, or from a result that FillResult makes of
 * the camps. Camp 0 holds the attackers and camp 1 the defenders; slot 1 of a player is index 0 in
 * a camp.
 */
using Orvane.SLGPVP;
using static Orvane.Tests.Battle.Army.Camps;
using static Orvane.Tests.Battle.Army.SampleBattles;

namespace Orvane.Tests.Battle.Army;

/// <summary>
/// xUnit doesn't run the tests of one collection side by side, which matters because BattleType is
/// static.
/// </summary>
[Collection(nameof(ArmyTuning))]
public class SettlementTests
{
    private readonly OrvSLGPvP battle = new();

    public SettlementTests() => SampleBattles.Tune();

    [Fact]
    public void The_lowest_levels_die_first()
    {
        // Each army has 10 soldiers of 10 hit points. Of the 125 lost, 100 kill the lowest level,
        // and the other 25 kill 2.5 of level 2, rounded up to 3.
        OrvSLGPlayer defender = Defender((1, Plain(1, 10, 10, 0, 3)), (1, Plain(1, 10, 10)), (1, Plain(1, 10, 10, 0, 2)));
        Settle(Attacker((1, Plain(1, 1, 1))), defender, lost: 125);

        Assert.Equal([0, 10, 3], defender.Accounts.Select(account => account.DeadCount));
    }

    [Fact]
    public void Players_share_losses_by_their_hit_points_each_part_rounded_up()
    {
        // Both stand in slot 1 and so share one phalanx of 300 hit points, 200 of them the first
        // player's.
        OrvSLGPlayer first = Defender((1, Plain(1, 20, 10))), second = Defender((1, Plain(1, 10, 10)));
        second.uid = 3;
        Settle(Attacker((1, Plain(1, 1, 1))), first, second, lost: 100);

        // 66.7 and 33.3 hit points.
        Assert.Equal([7, 4], [first.Accounts[0].DeadCount, second.Accounts[0].DeadCount]);
    }

    [Fact]
    public void Kills_follow_the_hurt_dealt_and_add_up_to_the_dead()
    {
        OrvSLGPlayer attacker = Attacker((1, Plain(1, 1, 1, 3)), (2, Plain(2, 1, 1, 1)), (2, Plain(2, 1, 1, 2, 2)));
        OrvSLGPlayer defender = Defender((1, Plain(1, 100, 10)));
        OrvSLGCamp[] camps = Started(attacker, defender);
        // 100 of 1000 hit points are gone, which makes 10 dead to share out.
        camps[1][0]!.CurHP = 900;
        (camps[0][0]!.ExportHurt[0], camps[0][1]!.ExportHurt[0]) = (25, 75);
        battle.Account(camps, "", "");

        // 2.5 and 7.5 of 10 dead go to the even 2 and 8; the 8 are shared 1 to 2.
        Assert.Equal([2, 3, 5], attacker.Accounts.Select(account => account.KillCount));
        Assert.Equal(10, camps[0].atk_kill_armys[101].Num);
    }

    [Fact]
    public void Nobody_who_hurt_nobody_kills()
    {
        OrvSLGPlayer attacker = Attacker((1, Plain(1, 5, 1)));
        // Settle takes hit points away without noting any hurt, so the 5 dead have no killer. The
        // result still lists the attacker's army, with 0.
        OrvSLGCamp[] camps = Settle(attacker, Defender((1, Plain(1, 10, 10))), lost: 50);
        var result = new OrvSLGPVPResult();
        result.FillResult(camps, false, true);

        Assert.Equal(0, attacker.GetKill());
        Assert.Equal(0, Assert.Single(result.ACampPlayers[0].ATKKillResults).Num);
    }

    [Theory]
    [InlineData("", 100, 0, 100, 0)]
    [InlineData("0.5,0.2", 100, 0, 40, 10)]
    [InlineData("0.5,0.2", 4, 0, 46, 4)]
    [InlineData("0.5,0.2", 0, 0, 50, 0)]
    [InlineData("0.5,1", 1000, 0, 0, 50)]
    [InlineData("0.5,0", 100, 20, 40, 0)]
    public void Some_dead_are_revived_and_of_the_rest_as_many_injured_as_beds_allow(
        string rates, uint beds, float moreRevived, long dead, int injured)
    {
        OrvSLGPlayer defender = Defender((1, Plain(1, 100, 10)));
        (defender.InjuredNum, defender.InjuredPre) = (beds, moreRevived);
        // All 100 soldiers fall. With 0.5,0.2 half are revived, a fifth of the other 50 are
        // injured and 40 stay dead. Only 4 beds leave 46 dead, and an InjuredPre of 20 raises the
        // revived from 50 to 60.
        Settle(Attacker((1, Plain(1, 1, 1))), defender, lost: 1000, rates);

        Assert.Equal((dead, injured), (defender.Accounts[0].DeadCount, defender.Accounts[0].InjuredNum));
    }

    [Fact]
    public void The_best_soldiers_get_the_beds_and_towers_none()
    {
        OrvSLGPlayer defender = Defender(
            (1, Plain(1, 10, 10)), (1, Plain(1, 10, 10, 0, 4)), (2, Plain(2, 20, 10, 0, 4)), (7, Tower(4)));
        defender.InjuredNum = 12;
        OrvSLGCamp[] camps = Started(Attacker((1, Plain(1, 1, 1))), defender);
        foreach (int slot in new[] { 0, 1, 6 })
            camps[1][slot]!.CurHP = 0;
        // Nobody is revived and all the rest could be injured, so the 12 beds are the limit. The
        // two armies of level 4 share them 10 to 20, which gives 4 and 8.
        battle.Account(camps, "", "0,1");

        Assert.Equal([0, 4, 8, 0], defender.Accounts.Select(account => account.InjuredNum));
        Assert.Equal([10, 6, 12, 4], defender.Accounts.Select(account => account.DeadCount));
    }

    [Fact]
    public void Revived_soldiers_are_no_kills()
    {
        OrvSLGPlayer attacker = Attacker((1, Plain(1, 1, 1, 1)));
        OrvSLGCamp[] camps = Started(attacker, Defender((1, Plain(1, 100, 10))));
        camps[1][0]!.CurHP = 0;
        // The hurt is enough for all 100 soldiers, but 30 of them are revived, which leaves 70
        // kills.
        camps[0][0]!.ExportHurt[0] = 1000;
        battle.Account(camps, "", "0.3,0");

        Assert.Equal(70, attacker.GetKill());
    }

    [Theory]
    [InlineData(true, true, false, false, 0)]
    [InlineData(true, false, false, false, 1)]
    [InlineData(false, true, true, true, 0)]
    [InlineData(false, false, true, false, 0)]
    [InlineData(false, false, false, true, 0)]
    [InlineData(false, false, true, true, 1)]
    public void Defenders_win_a_draw_unless_they_are_a_monster(
        bool attackersLive, bool defendersLive, bool eventBattle, bool monster, uint attackersWin)
    {
        // The flags are set by hand because FillResult finds the winner by them. When neither side
        // lives, the attackers win only in an event battle against a monster; one of the two isn't
        // enough.
        OrvSLGCamp[] camps = Started(Attacker((1, Plain(1, 1, 1))), Defender((1, Plain(1, 1, 1))));
        (camps[0].isLived, camps[1].isLived, camps[1].isActMonster) = (attackersLive, defendersLive, monster);
        var result = new OrvSLGPVPResult();
        result.FillResult(camps, eventBattle, true);

        Assert.Equal([attackersWin, 1 - attackersWin], result.WinCamp);
    }

    [Theory]
    [InlineData(1, true, ProtoMsg.SceneBattleType.SceneBattleType_Normal, 20)]
    [InlineData(0, true, ProtoMsg.SceneBattleType.SceneBattleType_Normal, 0)]
    [InlineData(1, false, ProtoMsg.SceneBattleType.SceneBattleType_Normal, 0)]
    [InlineData(1, true, ProtoMsg.SceneBattleType.SceneBattleType_Siege, 0)]
    public void A_sponsor_with_a_commander_earns_the_enemys_losses_but_not_in_a_siege(
        int commander, bool givesExp, ProtoMsg.SceneBattleType type, float exp)
    {
        OrvSLGPlayer attacker = Attacker((1, Rifle(10)));
        (attacker.IsSponsor, attacker.HadCommander) = (1, commander);
        OrvSLGCamp[] camps = Settle(attacker, Defender((1, Rifle(10))), lost: 200);
        OrvSLGPvP.BattleType = type;
        var result = new OrvSLGPVPResult();
        result.FillResult(camps, false, givesExp);
        // BattleType is static and would otherwise stay a siege for the tests that follow.
        OrvSLGPvP.BattleType = ProtoMsg.SceneBattleType.SceneBattleType_Normal;

        Assert.Equal([exp, 0], result.Exp);
        Assert.Equal(exp, result.ACampPlayers[0].Exp);
    }

    [Fact]
    public void Waves_count_only_the_defenders_that_were_met()
    {
        OrvSLGPlayer attacker = Attacker((1, Rifle(10)));
        OrvSLGPlayer[] waves = [Defender((1, Rifle(5))), Defender((1, Rifle(7))), Defender((1, Rifle(9)))];
        // Only the first wave fights, and the 100 hit points are all 5 of its soldiers.
        Settle(attacker, waves[0], lost: 100);
        var result = new OrvSLGPVPResult();
        result.FillResult4Wave([attacker], waves, 3);
        // The second call replaces what the first one filled in: 5 + 7 = 12 defenders, of whom 7
        // live, without the 9 of the third wave.
        result.FillResult4Wave([attacker], waves, 2);

        Assert.Equal([10, 12], result.ArmyTotalNum);
        Assert.Equal([10, 7], result.ArmyLivedNum);
        Assert.Equal([1, 0], result.WinCamp);
        Assert.Equal(2, result.DCampPlayers.Count);
    }

    [Fact]
    public void A_settlement_on_its_own_is_logged()
    {
        Settle(Attacker((1, Plain(1, 1, 1))), Defender((1, Plain(1, 100, 10))), lost: 1000, "0.5,0.2");

        Assert.Contains("该类型部队复活数:50\n", battle.Log);
    }

    // Figures that stand for a phalanx of one or two kinds of soldiers.
    [Theory]
    [InlineData(1, 1000, 0, "100", 10, 0)]
    [InlineData(1, 1000, 0, "10", 20, 0)]
    [InlineData(1, 1001, 0, "", 20, 0)]
    [InlineData(2, 30, 10, "1,5", 6, 2)]
    [InlineData(2, 100, 1, "1,50", 2, 1)]
    [InlineData(4, 1, 0, "1,1,1,9", 1, 0)]
    [InlineData(5, 900, 0, "1,1,1,1,1", 6, 0)]
    [InlineData(3, 0, 0, "1,1,1", 0, 0)]
    public void Figures_stand_for_soldiers(
        int type, int first, int second, string divisors, int firstShown, int secondShown)
    {
        // An ArmyType of its own gives the second army its own entry in the display. The divisor
        // still goes by type: with "1,5" and type 2, 30 and 10 soldiers become 6 and 2 figures.
        OrvArmy other = Plain(type, second, 1);
        other.ArmyType = 77;
        // A started figure counts as a whole one, so 1 / 50 shows 1, while no soldiers show 0.
        // There is a limit too: 1000 / 10 shows 20 for type 1, and 900 / 1 shows 6 for type 5.
        OrvSLGPhalanx phalanx = new OrvSLGPvP()
            .GeneratePhalanx([Attacker((1, Plain(type, first, 1)), (1, other)), Defender()], divisors)[0][0]!;

        Assert.Equal([firstShown, secondShown], phalanx.ToDisplayArmys().Select(army => army.Count));
    }

    private OrvSLGCamp[] Settle(OrvSLGPlayer attacker, OrvSLGPlayer defender, long lost, string rates = "") =>
        Settle([attacker, defender], lost, rates);

    private void Settle(OrvSLGPlayer attacker, OrvSLGPlayer defender, OrvSLGPlayer other, long lost) =>
        Settle([attacker, defender, other], lost, "");

    /// <summary>Settles a battle in which the defenders' first phalanx lost so many hit points to nobody.</summary>
    private OrvSLGCamp[] Settle(OrvSLGPlayer[] players, long lost, string rates)
    {
        OrvSLGCamp[] camps = Started(players);
        // This has to come between Started, which makes the phalanx, and Account, which reads it.
        // ExportHurt isn't touched, so the attackers earn no kills.
        camps[1][0]!.CurHP -= lost;
        battle.Account(camps, "", rates);
        return camps;
    }
}
