/*
 * Sums up a finished battle as totals for each side and one entry for each player. FillResult
 * reads two camps that fought each other, FillResult4Wave the players of a run of waves. Both call
 * Begin first, because the wave path adds onto the totals and both paths append to the player
 * lists. Each side then passes through CountLived, which needs the total, dead and injured already
 * in place. Deaths, kills, revivals and injuries are taken as they stand, so they must be settled
 * before either fill.
 */
using ProtoMsg;

namespace Orvane.SLGPVP;

/// <summary>
/// What came of a settled army battle. Of the two entries the first is the attackers', the second the defenders'.
/// </summary>
public class OrvSLGPVPResult
{
    /// <summary>1 for the winner.</summary>
    public uint[] WinCamp = new uint[2];

    /// <summary>
    /// A camp battle counts the soldiers in its phalanxes, so armies without a slot are left out;
    /// waves count all soldiers that a player brought.
    /// </summary>
    public ulong[] ArmyTotalNum = new ulong[2];
    public ulong[] ArmyDeadNum = new ulong[2];
    public ulong[] ArmyInjuredNum = new ulong[2];
    public float[] ArmyLossFighting = new float[2];
    public ulong[] ArmyLivedNum = new ulong[2];
    public float[] Exp = new float[2];
    public List<OrvSLGPlayerResult> ACampPlayers = [];
    public List<OrvSLGPlayerResult> DCampPlayers = [];

    /// <summary>Reads the settled camps.</summary>
    /// <param name="actMonster">Attackers who fell together with an event's monster win.</param>
    /// <param name="hadBattleExp">The battle gives experience.</param>
    public void FillResult(OrvSLGCamp[] camps, bool actMonster, bool hadBattleExp)
    {
        (OrvSLGCamp attackers, OrvSLGCamp defenders) = camps[0].IsDefend ? (camps[1], camps[0]) : (camps[0], camps[1]);
        // If both sides survive, the defenders win. If both fell, the defenders win too, unless
        // actMonster is set and their camp is a monster's.
        bool attackersWin = attackers.isLived
            ? !defenders.isLived
            : !defenders.isLived && actMonster && defenders.isActMonster;
        Begin(attackersWin);

        bool givesExp = hadBattleExp && OrvSLGPvP.BattleType != SceneBattleType.SceneBattleType_Siege;
        FillCamp(0, attackers, givesExp ? defenders.GetLossExp() : 0, ACampPlayers);
        FillCamp(1, defenders, givesExp ? attackers.GetLossExp() : 0, DCampPlayers);
    }

    /// <summary>The attackers have beaten so many waves of defenders, one player a wave.</summary>
    public void FillResult4Wave(OrvSLGPlayer[] aplayers, OrvSLGPlayer[] dplayers, int wave_count)
    {
        Begin(attackersWin: true);
        FillWaves(0, aplayers, ACampPlayers);
        // The clamp keeps a count below zero or above the number of defenders from making the
        // slice throw. Defenders of waves not beaten get no result entry.
        FillWaves(1, dplayers.AsSpan(0, Math.Clamp(wave_count, 0, dplayers.Length)), DCampPlayers);
    }

    /// <summary>Forgets the battle before: scripts fill one result again and again.</summary>
    private void Begin(bool attackersWin)
    {
        WinCamp[0] = attackersWin ? 1u : 0;
        WinCamp[1] = attackersWin ? 0 : 1u;
        // ArmyLivedNum needs no clearing, because CountLived assigns it for both sides on either
        // path.
        Array.Clear(ArmyTotalNum);
        Array.Clear(ArmyDeadNum);
        Array.Clear(ArmyInjuredNum);
        Array.Clear(ArmyLossFighting);
        Array.Clear(Exp);
        ACampPlayers.Clear();
        DCampPlayers.Clear();
    }

    private void FillCamp(int side, OrvSLGCamp camp, float exp, List<OrvSLGPlayerResult> results)
    {
        long total = 0;
        foreach (OrvSLGPhalanx? phalanx in camp.mPhalanxs)
            total += phalanx?.TotalCount ?? 0;
        ArmyTotalNum[side] = (ulong)total;
        ArmyInjuredNum[side] = (ulong)camp.GetInjuredNum();
        camp.GetDeadAndLostForce(out ArmyDeadNum[side], out ArmyLossFighting[side]);
        CountLived(side);
        Exp[side] = camp.hadVaildExp() ? exp : 0;

        long losses = camp.kill_army_count + camp.injured_army_count;
        foreach (OrvSLGPlayer player in camp.players)
        {
            OrvSLGPlayerResult result = ResultOf(player);
            // Each player who earns experience gets the camp's whole amount, not a part of it.
            result.Exp = player.EarnsExp ? exp : 0;
            // The camp's tables hold sums by kind, not by player, so a player's share follows its
            // kills: 30 of 120 losses give 0.25. Without losses the share is zero, which avoids a
            // division by zero.
            float fraction = losses == 0 ? 0 : (float)result.Destroy / losses;
            AddPart(result.ATKKillResults, camp.atk_kill_armys, fraction);
            AddPart(result.ATKInjuredResults, camp.atk_injured_armys, fraction);
            results.Add(result);
        }
    }

    private void FillWaves(int side, ReadOnlySpan<OrvSLGPlayer> players, List<OrvSLGPlayerResult> results)
    {
        foreach (OrvSLGPlayer player in players)
        {
            ArmyTotalNum[side] += (ulong)player.GetTotalArmy();
            ArmyInjuredNum[side] += (ulong)player.GetInjuredNum();
            foreach (OrvSLGAccount account in player.Accounts)
            {
                ArmyDeadNum[side] += (ulong)account.DeadCount;
                ArmyLossFighting[side] += account.LossForce;
            }
            results.Add(ResultOf(player));
        }
        CountLived(side);
    }

    private void CountLived(int side)
    {
        ulong total = ArmyTotalNum[side], lost = ArmyDeadNum[side] + ArmyInjuredNum[side];
        // The numbers are unsigned, so the subtraction runs only when it can't wrap below zero:
        // 100 soldiers with 30 dead and 20 injured leave 50.
        ArmyLivedNum[side] = lost > total ? total : total - lost;
    }

    private static OrvSLGPlayerResult ResultOf(OrvSLGPlayer player)
    {
        var result = new OrvSLGPlayerResult
        {
            uid = player.uid,
            pathId = player.pathId,
            name = player.name,
            icon = player.icon,
            level = player.level,
            BattleForce = (ulong)player.GetTotalArmy(),
            Destroy = (ulong)player.GetKill(),
            Heros = player.Heros,
        };
        foreach (OrvSLGAccount account in player.Accounts)
            result.ArmyResults.Add(new()
            {
                Army = account.Army,
                TotalNum = (ulong)account.Army.Count,
                DeadNum = (ulong)account.DeadCount,
                KillNum = (ulong)account.KillCount,
                InjuredNum = (ulong)account.InjuredNum,
            });
        return result;
    }

    /// <summary>Credits a player with its share of the camp's table.</summary>
    private static void AddPart(List<OrvSLGATKResult> results, Dictionary<int, OrvSLGATKResult> armys, float fraction)
    {
        // Adding 0.5 before the floor rounds halves up: 0.25 of 10 is 2.5 and becomes 3. Each
        // entry is rounded alone, so the players' parts needn't add up to the camp's number.
        foreach ((int kind, OrvSLGATKResult army) in armys)
            results.Add(new() { ArmyID = kind, Num = (long)MathF.Floor(fraction * army.Num + 0.5f) });
    }
}
