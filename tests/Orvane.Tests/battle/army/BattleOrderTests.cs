/*
 * Checks how rounds and whole battles run: the order of turns, second attacks, the moments for
 * skills, the end, the recovery and the refusal of bad input. Tests of a single round hand camps
 * from Started to Round, often through OrderOfRound, which writes each attack as a word such as
 * "d2". Tests of whole battles hand players to StartBattle, which makes the camps itself.
 * AttackRound counts the attacks made, over all rounds of a battle.
 */
using Orvane.SLGPVP;
using static Orvane.Tests.Battle.Army.Camps;

namespace Orvane.Tests.Battle.Army;

[Collection(nameof(ArmyTuning))]
public class BattleOrderTests
{
    private readonly OrvSLGPvP battle = new();

    public BattleOrderTests() => ArmyTuning.WithoutChance();

    [Fact]
    public void Camps_take_turns_the_defenders_first_and_empty_slots_pass()
    {
        // A million hit points against attacks of 1 keep everybody standing through the round. The
        // defenders' first turn goes to slot 2, and when they run out after slot 5, the attackers
        // go on alone with slot 9.
        OrvSLGCamp[] camps = Started(
            Attacker((1, Plain(1, 1, 1e6f, 1)), (3, Plain(2, 1, 1e6f, 1)), (9, Plain(3, 1, 1e6f, 1))),
            Defender((2, Plain(1, 1, 1e6f, 1)), (5, Plain(2, 1, 1e6f, 1))));

        Assert.Equal("d2 a1 d5 a3 a9", OrderOfRound(camps, 0));
    }

    [Fact]
    public void Only_the_first_round_grants_second_attacks()
    {
        // A hit of 300 is over a quarter of the 1000 points in slot 2, the attacker's own row, so
        // it would earn a second attack.
        OrvSLGCamp[] camps = Started(
            Attacker((2, Plain(1, 1, 100, 300))), Defender((1, Plain(1, 1, 1000, 1)), (2, Plain(5, 1, 1000, 1))));

        Assert.Equal("d1 a2 a2 d2", OrderOfRound(camps, 0));
        // Unhurt again, the target would allow a second attack as before; only the number of the
        // round differs.
        camps[1][1]!.CurHP = 1000;
        Assert.Equal("d1 a2 d2", OrderOfRound(camps, 1));
    }

    [Fact]
    public void Skills_act_before_the_first_attack_and_after_every_second()
    {
        OrvSLGCamp[] camps = Started(
            Attacker((1, Plain(1, 1, 100, 1)), (2, Plain(2, 1, 100, 1))),
            Defender((1, Plain(1, 1, 100, 1)), (2, Plain(2, 1, 100, 1)), (3, Plain(3, 1, 100, 1))));
        var rounds = new List<(int, int)>();
        string OnRoundStart(int round, int attacks)
        {
            rounds.Add((round, attacks));
            // Fells the attackers as a deadly skill would, when four of the five phalanxes have
            // had their turn.
            if (attacks == 4)
                foreach (OrvSLGPhalanx? phalanx in camps[0].mPhalanxs)
                    phalanx?.CurHP = 0;
            return "";
        }
        battle.Round(camps[0], camps[1], 0, new(1), false, OnRoundStart, null);

        // The fifth attack doesn't happen: the skills felled a camp.
        Assert.Equal([(1, 0), (2, 2), (3, 4)], rounds);
        Assert.Equal(4, battle.AttackRound);
        Assert.True(battle.CheckRoundEnd(camps, 1));
    }

    [Fact]
    public void A_battle_that_nobody_wins_ends_after_200_rounds_for_the_defenders()
    {
        // Neither side has any attack, so nobody can fall and only the limit ends the battle: 200
        // rounds of two attacks make 400.
        OrvSLGCamp[] camps = battle.StartBattle(
            [Attacker((1, Plain(1, 1, 1e6f))), Defender((1, Plain(1, 1, 1e6f)))], 1, false, "", "", "");

        Assert.Equal(400, battle.AttackRound);
        var result = new OrvSLGPVPResult();
        result.FillResult(camps, false, true);
        Assert.Equal([0, 1], result.WinCamp);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(9, 0.5f, 0.3f)]
    [InlineData(10, 0.4f, 0.25f)]
    [InlineData(399, 0.05f, 0.05f)]
    [InlineData(400, 0, 0)]
    public void The_shorter_the_battle_the_more_a_camp_recovers(int attacks, float living, float fallen)
    {
        OrvSLGCamp[] camps = Started(Attacker((1, Plain(1, 1, 100))), Defender((1, Plain(1, 1, 100))));
        // Camp 0 is the living one and camp 1 the fallen one, in the order of the expected rates.
        // The cases sit on both sides of limits: the tenth attack lowers 0.5 to 0.4, while 0 and
        // 400 attacks give nothing.
        camps[1][0]!.CurHP = 0;

        Assert.Equal([living, fallen], camps.Select(camp => battle.GetResultRevertPer(camp, attacks)));
    }

    [Fact]
    public void A_side_without_troops_loses_at_once()
    {
        // Has neither formation nor armies, which StartBattle must accept.
        OrvSLGPlayer empty = new() { uid = 2, IsDefend = 1 };
        OrvSLGCamp[] camps = battle.StartBattle([Attacker((1, Plain(1, 10, 100))), empty], 1, true, "", "", "");

        var result = new OrvSLGPVPResult();
        result.FillResult(camps, false, true);
        Assert.Equal([1, 0], result.WinCamp);
        // All ten soldiers live, since there was nobody to fight.
        Assert.Equal([10, 0], result.ArmyLivedNum);
    }

    [Theory]
    [InlineData("no defender", "No player defends")]
    [InlineData("third side", "stands on side 2")]
    [InlineData("type twice", "type 1 may stand in one slot only")]
    [InlineData("one rate", "no pair of rates")]
    [InlineData("rate in words", "no pair of rates")]
    public void Input_that_makes_no_battle_is_refused_before_it_begins(string fault, string message)
    {
        OrvSLGPlayer attacker = Attacker((1, Plain(1, 1, 100))), defender = Defender((1, Plain(1, 1, 100)));
        OrvSLGPlayer[] players = fault == "no defender" ? [attacker] : [attacker, defender];
        if (fault == "third side")
            defender.IsDefend = 2;
        // Puts type 1 into slots 1 and 3.
        if (fault == "type twice")
            defender.Formation = [1, 0, 1];
        // A pair is two numbers with a comma between them: the first text has only one, the second
        // has a word in place of a number.
        string rates = fault == "one rate" ? "0.5" : fault == "rate in words" ? "half,0.2" : "";

        Exception failure = Assert.ThrowsAny<Exception>(() => battle.StartBattle(players, 1, false, "", rates, ""));
        Assert.Contains(message, failure.Message);
        // No attack was made, so the refusal came before the first round.
        Assert.Equal(0, battle.AttackRound);
    }

    /// <summary>
    /// Plays one round and joins the attacks in the order in which the callback reports them: "d"
    /// or "a" for the side, then the attacker's slot from 1. An attacker with two attacks appears
    /// twice.
    /// </summary>
    private string OrderOfRound(OrvSLGCamp[] camps, int round)
    {
        var order = new List<string>();
        battle.Round(camps[0], camps[1], round, new(1), false, null, (attacker, _, _, _) =>
            order.Add((attacker.IsDefend == 1 ? "d" : "a") + attacker.FormationID));
        return string.Join(' ', order);
    }
}
