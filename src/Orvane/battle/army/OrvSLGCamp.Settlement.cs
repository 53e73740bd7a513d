using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Orvane.SLGPVP;

public partial class OrvSLGCamp
{
    /// <summary>The enemy's dead by kind: army type × 100 + level.</summary>
    public Dictionary<int, OrvSLGATKResult> atk_kill_armys { get => field ??= new(SlotCount); set; }

    /// <summary>The enemy's injured by kind.</summary>
    public Dictionary<int, OrvSLGATKResult> atk_injured_armys { get => field ??= new(SlotCount); set; }

    public long kill_army_count;
    public long injured_army_count;

    /// <summary>Counts the camp's dead. The argument only serves scripts that pass one.</summary>
    public float CalDeadAccount(float _ = 0) => CalDeadAccount(new Dictionary<uint, long>());

    /// <summary>Credits the target camp's dead to those who hurt them.</summary>
    public long CalKillAccount(OrvSLGCamp target)
    {
        float[] hurts = GetTotalExportHurt();
        long credited = 0;
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
            for (int slot = 0; phalanx is not null && slot < SlotCount; slot++)
                credited += phalanx.CalKillAccount(hurts[slot], target.mPhalanxs[slot]);
        long dead = (long)target.GetTotalDead();
        if (credited != dead)
            CorrectKills(credited - dead);
        return dead;
    }

    /// <summary>
    /// Revives a fraction of the camp's dead and takes them from the target camp's kills. Returns the log text.
    /// </summary>
    public string CalRevertNumWithRate(float per, OrvSLGCamp target)
    {
        var log = new StringBuilder();
        CalRevertNumWithRate(per, target, log);
        return log.ToString();
    }

    /// <summary>Turns a fraction of the camp's dead into injured soldiers. Returns the log text.</summary>
    public string CalInjuredNum(float per)
    {
        var log = new StringBuilder();
        CalInjuredNum(per, log);
        return log.ToString();
    }

    /// <summary>Notes the enemy's dead and injured by kind.</summary>
    public void FillKillAndInjuredResult(OrvSLGCamp enemy)
    {
        atk_kill_armys.Clear();
        atk_injured_armys.Clear();
        foreach (OrvSLGPhalanx? phalanx in enemy.mPhalanxs)
        {
            if (phalanx is null)
                continue;
            foreach (OrvArmyGroup group in phalanx.AccountMaps)
                foreach (OrvSLGAccount account in group.Accounts)
                    CountLosses(account);
        }
    }

    public void GetDeadAndLostForce(out ulong dead, out float force)
    {
        dead = 0;
        force = 0;
        foreach (OrvSLGPlayer player in players)
            foreach (OrvSLGAccount account in player.Accounts)
            {
                dead += (ulong)account.DeadCount;
                force += account.LossForce;
            }
    }

    public ulong GetTotalDead()
    {
        GetDeadAndLostForce(out ulong dead, out _);
        return dead;
    }

    public long GetTotalKill()
    {
        long kills = 0;
        foreach (OrvSLGPlayer player in players)
            kills += player.GetKill();
        return kills;
    }

    /// <summary>The experience that the camp's losses are worth to the enemy.</summary>
    public float GetLossExp()
    {
        float exp = 0;
        foreach (OrvSLGPlayer player in players)
            foreach (OrvSLGAccount account in player.Accounts)
                exp += account.Exp;
        return exp;
    }

    /// <summary>Only a camp whose sponsor sent a commander earns experience.</summary>
    public bool hadVaildExp() => players.Exists(player => player.EarnsExp);

    public int GetInjuredNum() => players.Sum(player => player.GetInjuredNum());

    internal long CalDeadAccount(Dictionary<uint, long> scratch)
    {
        long dead = 0;
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
            dead += phalanx?.CalAllDeadAccount(scratch) ?? 0;
        return Math.Min(dead, GetTotalArmyCount());
    }

    internal void CalRevertNumWithRate(float per, OrvSLGCamp target, StringBuilder? log)
    {
        log?.Append(CultureInfo.InvariantCulture, $"----计算回复比例 per:{per}--------------\n");
        long revived = 0;
        for (int i = 0; i < players.Count; i++)
        {
            log?.Append(CultureInfo.InvariantCulture, $"++++++ player : {i}+++++++\n");
            players[i].CalRevertNumWithRate(per, log);
            revived += players[i].TotalRevertCount;
        }
        target.TakeKills(revived);
    }

    internal void CalInjuredNum(float per, StringBuilder? log)
    {
        log?.Append(CultureInfo.InvariantCulture, $"----计算伤兵比例 per:{per}--------------\n");
        foreach (OrvSLGPlayer player in players)
            player.CalInjuredNum(per, log);
    }

    private void CountLosses(OrvSLGAccount account)
    {
        int kind = account.Army.ArmyType * 100 + account.Army.Level;
        Count(atk_kill_armys, kind, account.DeadCount);
        kill_army_count += account.DeadCount;
        Count(atk_injured_armys, kind, account.InjuredNum);
        injured_army_count += account.InjuredNum;
    }

    private static void Count(Dictionary<int, OrvSLGATKResult> armys, int kind, long number)
    {
        ref OrvSLGATKResult result = ref CollectionsMarshal.GetValueRefOrAddDefault(armys, kind, out _);
        result.ArmyID = kind;
        result.Num += number;
    }

    /// <summary>
    /// Rounding credits some kills too many or too few; one phalanx bears the difference, at each of its levels.
    /// </summary>
    private void CorrectKills(long excess)
    {
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
        {
            if (phalanx is null)
                continue;
            bool corrected = false;
            foreach (OrvArmyGroup group in phalanx.AccountMaps)
                corrected |= group.TakeKills(excess);
            if (corrected)
                return;
        }
    }

    /// <summary>Revived soldiers are no kills: each player gives some back, by its share of all kills.</summary>
    private void TakeKills(long revived)
    {
        long kills = GetTotalKill(), taken = 0;
        foreach (OrvSLGPlayer player in players)
        {
            long share = player == players[^1] ? Math.Max(0, revived - taken)
                : kills == 0 ? 0
                : (long)Math.Round((double)player.GetKill() / kills * revived);
            foreach (OrvSLGAccount account in player.Accounts)
            {
                long given = Math.Min(share, account.KillCount);
                account.KillCount -= given;
                share = Math.Max(0, share - given);
                taken += given;
            }
        }
    }
}
