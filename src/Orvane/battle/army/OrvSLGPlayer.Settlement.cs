/*
 * Settles what becomes of a player's dead once the phalanxes have written DeadCount into its
 * accounts, and adds up the accounts for the battle result. CalRevertNumWithRate brings some back
 * to life and CalInjuredNum moves some into beds. Both read DeadCount and lower it, so the second
 * to run works on what the first left, and their order changes the outcome. The public overloads
 * wrap internal ones that write to a StringBuilder; with a null log the numbers are the same and
 * no text is built.
 */
using System.Globalization;
using System.Text;

namespace Orvane.SLGPVP;

public partial class OrvSLGPlayer
{
    internal bool EarnsExp => IsSponsor == 1 && HadCommander == 1;

    public long GetKill()
    {
        long kills = 0;
        foreach (OrvSLGAccount account in Accounts)
            kills += account.KillCount;
        return kills;
    }

    /// <summary>All soldiers brought, fighting or not.</summary>
    public long GetTotalArmy()
    {
        long total = 0;
        // A null Armys gives an empty span, and so a total of zero.
        foreach (ref readonly OrvArmy army in Armys.AsSpan())
            total += army.Count;
        return total;
    }

    public int GetInjuredNum()
    {
        int injured = 0;
        foreach (OrvSLGAccount account in Accounts)
            injured += account.InjuredNum;
        return injured;
    }

    /// <summary>Revives a fraction of the dead of each army type, the first armies first. Returns the log text.</summary>
    public string CalRevertNumWithRate(float per)
    {
        var log = new StringBuilder();
        CalRevertNumWithRate(per, log);
        return log.ToString();
    }

    /// <summary>Turns a fraction of the dead into injured soldiers, as far as the beds reach.</summary>
    /// <returns>The beds, less those that stayed empty.</returns>
    public int CalInjuredNum(float per, ref string log)
    {
        var text = new StringBuilder(log);
        int left = CalInjuredNum(per, text);
        log = text.ToString();
        return left;
    }

    /// <summary>The player as a script table, to try its battle again.</summary>
    public string ToLuaString()
    {
        var text = new StringBuilder("\nplayer = {\n\t Formation = {");
        foreach (int type in Formation ?? [])
            text.Append(CultureInfo.InvariantCulture, $"{type},");
        text.Append("},\n\t Armys = \n\t{");
        foreach (OrvArmy army in Armys ?? [])
        {
            text.Append("\n\t\t{");
            text.Append(CultureInfo.InvariantCulture, $"\n\t\t\tID ={army.ID},\n\t\t\tCount ={army.Count},");
            text.Append(CultureInfo.InvariantCulture, $"\n\t\t\tLevel ={army.Level},\n\t\t\tArmyType ={army.ArmyType},");
            // The invariant culture keeps the point in a number such as 1.5; a decimal comma from
            // the machine's locale would break the value apart in the script table.
            text.Append(CultureInfo.InvariantCulture, $"\n\t\t\tPhalanxType ={army.PhalanxType},\n\t\t\tHP ={army.HP},");
            text.Append(CultureInfo.InvariantCulture, $"\n\t\t\tAttack ={army.Attack},\n\t\t\tArmor ={army.Armor},");
            text.Append(CultureInfo.InvariantCulture, $"\n\t\t\tPenetrate ={army.Penetrate},\n\t\t}},");
        }
        return text.Append("\n\t}\n}").ToString();
    }

    public string ToFormationString() => "Formation:" + OrvSLGPvP.PrintList(Formation ?? []);

    internal void CalRevertNumWithRate(float per, StringBuilder? log)
    {
        log?.Append("====== 计算兵种回复=======\n");
        for (int i = 0; i < Accounts.Count; i++)
        {
            int type = Accounts[i].Army.ArmyType;
            // Revive treats a type across all accounts at once, so only the type's first account
            // triggers it. For types 1, 2, 1 the third account is skipped; otherwise the rate
            // would apply to type 1 twice.
            if (FirstOfType(type) == i)
                Revive(type, per, log);
        }
    }

    internal int CalInjuredNum(float per, StringBuilder? log)
    {
        log?.Append(CultureInfo.InvariantCulture, $"====== 计算伤兵 : {per}=======\n");
        if (InjuredNum == 0)
            return 0;
        long dead = 0;
        foreach (OrvSLGAccount account in Accounts)
            dead += CanBeInjured(account) ? account.DeadCount : 0;
        // 300 dead at a rate of 0.2 make 60 injured, but with 40 beds only 40.
        int injured = (int)Math.Min(InjuredNum, (long)MathF.Round(dead * per));
        log?.Append(CultureInfo.InvariantCulture, $"主城床位数:{InjuredNum}  死亡总数：{dead}");
        log?.Append(CultureInfo.InvariantCulture, $" 伤兵率产生的伤兵数：{dead * per} 最终伤兵数：{injured}\n");

        // The best soldiers get the beds.
        int left = injured;
        for (int level = OrvArmy.HighestLevel; level >= 1 && left > 0; level--)
            left = InjureLevel(level, left);
        // The result is not the number of injured: with 100 beds and 60 injured who all find a
        // place, left is 0 and 100 is returned, while GetInjuredNum gives 60.
        return (int)InjuredNum - left;
    }

    /// <summary>Towers have no crew to nurse.</summary>
    private static bool CanBeInjured(OrvSLGAccount account) =>
        account.Army.ArmyType is not (OrvArmy.MachineGunTower or OrvArmy.Cannon);

    private int FirstOfType(int type)
    {
        // The type must come from one of the accounts, or the search runs past the end of the list
        // and throws.
        int first = 0;
        while (Accounts[first].Army.ArmyType != type)
            first++;
        return first;
    }

    private void Revive(int type, float per, StringBuilder? log)
    {
        long dead = 0;
        foreach (OrvSLGAccount account in Accounts)
            dead += account.Army.ArmyType == type ? account.DeadCount : 0;
        // InjuredPre raises the rate by so many percent: 200 dead at 0.3 with an InjuredPre of 10
        // give 200 * 0.3 * 1.1 = 66.
        long revived = (long)MathF.Round(dead * per * (InjuredPre * 0.01f + 1));
        log?.Append(CultureInfo.InvariantCulture, $"部队类型：{type} 该类型部队总处理数：{dead} 该类型部队复活数:{revived}\n");
        foreach (OrvSLGAccount account in Accounts)
        {
            if (account.Army.ArmyType != type || account.Army.Level is < 1 or > OrvArmy.HighestLevel)
                continue;
            // Accounts are served in list order until the revived are used up: 66 over accounts
            // with 50 and 150 dead bring back 50 and 16. The minimum also stops a high rate from
            // reviving more than died.
            long back = Math.Min(revived, account.DeadCount);
            account.DeadCount -= back;
            // The battle result adds up LossForce, so the revived have to be taken out of it here.
            account.LossForce = account.Army.Fight * account.DeadCount;
            TotalRevertCount += back;
            revived -= back;
            log?.Append(CultureInfo.InvariantCulture, $" 复活类型：{type} 复活等级:{account.Army.Level} 复活数量：{back}");
            log?.Append(CultureInfo.InvariantCulture, $" 该兵种该等级下死亡数量: {account.DeadCount}\n");
        }
    }

    /// <summary>Gives beds to the dead of one level; returns the beds left for the levels below.</summary>
    private int InjureLevel(int level, int beds)
    {
        // The sum and the last account are found before anything changes, because the loop below
        // lowers DeadCount while its shares still need the full sum.
        long dead = 0;
        OrvSLGAccount? last = null;
        foreach (OrvSLGAccount account in Accounts)
            if (account.Army.Level == level && CanBeInjured(account))
            {
                dead += account.DeadCount;
                last = account;
            }

        int left = beds;
        foreach (OrvSLGAccount account in Accounts)
        {
            if (account.Army.Level != level || !CanBeInjured(account) || account.DeadCount <= 0 || left <= 0)
                continue;
            // With fewer dead than beds all of them get one, and the spare beds pass to the level
            // below. Otherwise the beds are split in proportion to the dead, and the last account
            // takes what rounding leaves over: 10 beds for three accounts with 15 dead each give
            // 3, 3 and 4.
            if (dead < beds)
                account.InjuredNum = (int)account.DeadCount;
            else if (account == last)
                account.InjuredNum = left;
            else
                account.InjuredNum = (int)Math.Min(
                    Math.Min(account.DeadCount, (long)MathF.Round((float)account.DeadCount / dead * beds)), left);
            // The injured leave the dead, so that the result can subtract both from the total
            // without counting anybody twice. InjuredNum is replaced, not added to, so a second
            // run would forget the injured of the first.
            account.DeadCount = Math.Max(0, account.DeadCount - account.InjuredNum);
            left -= account.InjuredNum;
        }
        return left;
    }
}
