using Orvane.SLGPVP;

namespace Orvane.Tests.Battle.Army;

[Collection(nameof(ArmyTuning))]
public class SampleBattleTests
{
    [Fact]
    public void Smoke()
    {
        foreach (uint seed in new uint[] { 1, 2, 3 })
        foreach (int kind in new[] { 0, 1, 2 })
        {
            var pvp = new OrvSLGPvP { SkillDataMap = SampleBattles.Skills };
            var players = kind == 2 ? SampleBattles.Large() : SampleBattles.Ordinary(kind == 1);
            var camps = pvp.StartBattle(players, seed, true, kind == 2 ? "" : "0.2,0.3", kind == 2 ? "" : "0.5,0.2", "");
            var result = new OrvSLGPVPResult();
            result.FillResult(camps, false, true);
            Console.WriteLine($"{kind} {seed} attacks {pvp.AttackRound} win {result.WinCamp[0]} lived {string.Join(",", result.ArmyLivedNum)} dead {string.Join(",", result.ArmyDeadNum)} inj {string.Join(",", result.ArmyInjuredNum)} exp {string.Join(",", result.Exp)}");
            if (seed == 1 && kind == 1) Console.WriteLine(pvp.Log);
        }
    }
}
