/*
 * Writes the battle's text log and builds the result message at its end. LogStart and LogRound
 * gather text in mLog only when EnableLog is set; BuildResult adds to it and writes it out in any
 * case. BuildResult then has mPvpCore settle the camps and carries the outcome over, player by
 * player, into the message's own types.
 */
using System.Text;
using ProtoMsg;

namespace Orvane.SLGPVP;

public partial class OrvSLGPVPBattle
{
    private readonly StringBuilder mLog = new();

    private void LogStart()
    {
        if (!EnableLog)
            return;
        mLog.Append("--------------------回合--------------------");
        // The list of phalanxes goes to the debug log at once, while the camps' printout goes into
        // mLog and comes out at the end.
        var phalanxes = new StringBuilder();
        foreach ((string name, OrvSLGCamp camp) in new[] { ("ACamp", mCamps[0]), ("DCamp", mCamps[1]) })
        {
            mLog.Append(mPvpCore.PrintCamps(camp));
            phalanxes.Append(name).Append(" = \n");
            foreach (OrvSLGPhalanx? phalanx in camp.mPhalanxs)
                if (phalanx is not null)
                    phalanxes.Append(phalanx).Append('\n');
        }
        DebugUtils.Log(phalanxes.ToString());
    }

    private void LogRound(string log)
    {
        if (!EnableLog)
            return;
        mLog.Append(log).Append('\n');
        DebugUtils.Log(log);
    }

    /// <summary>Settles the battle as if it had been resolved at once.</summary>
    private SceneBattleResult BuildResult()
    {
        // With EnableLog off, mLog holds just the text of PrintRevertParas.
        DebugUtils.Log(mLog.Append(mPvpCore.PrintRevertParas()).ToString());
        // Has to come before FillResult, which reads the same camps, and before the core's log and
        // the random record are written out.
        mPvpCore.Settle(mCamps, Info.strAConfig, Info.strDConfig);
        DebugUtils.Log($"============ 该场战斗的参数1为：{Info.strAConfig} 参数2为 ：{Info.strDConfig}");
        DebugUtils.Log(
            $"--------------------random {mRandom.Record.Count}--------------------\n" +
            mPvpCore.Log + OrvSLGPvP.PrintList(mRandom.Record));

        var settled = new OrvSLGPVPResult();
        settled.FillResult(mCamps, false, true);
        // Any value but 1 in WinCamp[0] makes team 2 the winner; a draw has no value of its own.
        var result = new SceneBattleResult { winteam = settled.WinCamp[0] == 1 ? 1u : 2 };
        result.ArmyTotalNum.AddRange(settled.ArmyTotalNum);
        result.ArmyDeadNum.AddRange(settled.ArmyDeadNum);
        result.ArmyLivedNum.AddRange(settled.ArmyLivedNum);
        result.ArmyLossFighting.AddRange(settled.ArmyLossFighting);
        result.Exp.AddRange(settled.Exp);
        result.ArmyInjuredNum.AddRange(settled.ArmyInjuredNum);
        result.ACampPlayers.AddRange(settled.ACampPlayers.Select(RecordOf));
        result.DCampPlayers.AddRange(settled.DCampPlayers.Select(RecordOf));
        return result;
    }

    private static SceneBattlePlayerResult RecordOf(OrvSLGPlayerResult player)
    {
        var record = new SceneBattlePlayerResult
        {
            uid = player.uid,
            pathId = player.pathId,
            name = player.name,
            icon = player.icon,
            level = player.level,
            BattleForce = player.BattleForce,
            Destroy = player.Destroy,
        };
        // Armies are told apart by type and level here; their ID isn't passed on.
        record.ArmyResults.AddRange(player.ArmyResults.Select(army => new SceneBattleArmyResult
        {
            Army = new() { baseid = (uint)army.Army.ArmyType, level = (uint)army.Army.Level },
            TotalNum = army.TotalNum,
            DeadNum = army.DeadNum,
            KillNum = army.KillNum,
            InjuredNum = army.InjuredNum,
        }));
        return record;
    }
}
