/*
 * Resolves the sample battles with fixed seeds and compares attacks, random draws, winner and
 * survivors with known figures. Each case is resolved twice, with and without the log, to show
 * that logging does not alter the course. Resolve builds new players each time; the constructor
 * sets the static tuning beforehand, since the figures hold for that tuning only.
 */
using Orvane.SLGPVP;

namespace Orvane.Tests.Battle.Army;

[Collection(nameof(ArmyTuning))]
public class SampleBattleTests
{
    public SampleBattleTests() => SampleBattles.Tune();

    // The figures come from a resolver that was written apart from this one.
    [Theory]
    [InlineData("ordinary", 1, 30, 54, true, 962, 502)]
    [InlineData("ordinary", 2, 29, 52, true, 916, 502)]
    [InlineData("ordinary", 1000, 32, 59, true, 928, 502)]
    [InlineData("hero", 1, 30, 60, true, 957, 502)]
    [InlineData("hero", 2, 25, 50, true, 1038, 502)]
    [InlineData("hero", 1000, 26, 50, true, 987, 502)]
    [InlineData("large", 1, 85, 142, false, 0, 194)]
    [InlineData("large", 2, 75, 124, false, 0, 209)]
    [InlineData("large", 7, 111, 176, true, 10, 0)]
    public void A_seed_gives_one_battle(
        string name, uint seed, int attacks, int draws, bool attackersWin, int attackersLeft, int defendersLeft)
    {
        (OrvSLGPvP battle, OrvSLGPVPResult result) = Resolve(name, seed, true);

        Assert.Equal(attacks, battle.AttackRound);
        // The number of draws is the strictest check: one draw more or less shifts all that
        // follow, even if the winner stays the same.
        Assert.Equal(draws, DrawsIn(battle.Log));
        Assert.Equal(attackersWin ? [1, 0] : [0, 1], result.WinCamp);
        Assert.Equal([(ulong)attackersLeft, (ulong)defendersLeft], result.ArmyLivedNum);

        (OrvSLGPvP unlogged, OrvSLGPVPResult same) = Resolve(name, seed, false);
        Assert.Equal(attacks, unlogged.AttackRound);
        Assert.Equal(result.ArmyLivedNum, same.ArmyLivedNum);
        Assert.DoesNotContain('\n', unlogged.Log);
    }

    private static (OrvSLGPvP, OrvSLGPVPResult) Resolve(string name, uint seed, bool log)
    {
        var battle = new OrvSLGPvP { SkillDataMap = SampleBattles.Skills };
        // The large battle gets no rates, unlike the one that the playback tests show, so results
        // for the same seed need not agree between them.
        OrvSLGCamp[] camps = name == "large"
            ? battle.StartBattle(SampleBattles.Large(), seed, log, "", "", "")
            : battle.StartBattle(
                SampleBattles.Ordinary(name == "hero"), seed, log,
                SampleBattles.OrdinaryAttackerRates, SampleBattles.OrdinaryDefenderRates, "");
        var result = new OrvSLGPVPResult();
        result.FillResult(camps, false, true);
        return (battle, result);
    }

    /// <summary>
    /// The last line of the log lists the draws with a comma after each. A log without a line break
    /// would make the index -1 and throw, so only logged battles may be passed.
    /// </summary>
    private static int DrawsIn(string log) => log[log.LastIndexOf('\n')..].Count(letter => letter == ',');
}
