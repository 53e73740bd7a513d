/*
 * Times whole army battles and counts what they allocate. Measure tunes the sample battles once,
 * then each wanted figure hands one set of players to ResolveAll, which fights 10,000 battles in a
 * row. The total is divided by that number, so a figure stands for one battle.
 */
using Orvane.SLGPVP;
using Orvane.Tests.Battle.Army;

namespace Benchmarks;

/// <summary>Army battles resolved from seeds 1 to 10,000 on one thread, without a log.</summary>
public sealed class ArmyBenchmarks : ISubject
{
    private const int Seeds = 10_000;

    public string Name => "army";

    public void Measure(Report report)
    {
        SampleBattles.Tune();
        if (report.Wants("army.ordinary"))
            report.Add(
                "army.ordinary",
                MicrosecondsABattle(
                    SampleBattles.Ordinary(), SampleBattles.OrdinaryAttackerRates, SampleBattles.OrdinaryDefenderRates),
                "us");
        if (report.Wants("army.large"))
            report.Add("army.large", MicrosecondsABattle(SampleBattles.Large(), "", ""), "us");
        if (report.Wants("army.alloc"))
            report.Add("army.alloc", BytesABattle(SampleBattles.Large()), "B");
    }

    /// <summary>
    /// The least of five timed passes after an untimed one: a pass of 50,000 us gives 5 us a
    /// battle.
    /// </summary>
    private static double MicrosecondsABattle(OrvSLGPlayer[] players, string attackerRates, string defenderRates) =>
        Benchmarks.Measure.LeastMicroseconds(() => ResolveAll(players, attackerRates, defenderRates), 5) / Seeds;

    /// <summary>
    /// AllocatedBytes makes one uncounted pass first, so what only a first use allocates stays out
    /// of the figure.
    /// </summary>
    private static double BytesABattle(OrvSLGPlayer[] players) =>
        Benchmarks.Measure.AllocatedBytes(() => ResolveAll(players, "", ""), 1) / Seeds;

    private static void ResolveAll(OrvSLGPlayer[] players, string attackerRates, string defenderRates)
    {
        for (uint seed = 1; seed <= Seeds; seed++)
        {
            // A battle adds its accounts to the players, who are new for each battle in the game.
            foreach (OrvSLGPlayer player in players)
            {
                player.Accounts.Clear();
                player.TotalRevertCount = 0;
            }
            new OrvSLGPvP().StartBattle(players, seed, false, attackerRates, defenderRates, "");
        }
    }
}
