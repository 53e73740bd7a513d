namespace Orvane.SLGPVP;

/// <summary>The armies of one level in a phalanx, in the order in which they entered.</summary>
public class OrvArmyGroup(int level)
{
    public readonly int Level = level;
    public readonly List<OrvSLGAccount> Accounts = new(1);

    public float GetTotalHp() => Accounts.Sum(account => account.TotalHp);

    public float GetHurtTotal() => Accounts.Sum(account => account.HurtFactor);

    public float GetKillTotal() => Accounts.Sum(account =>
        account.Army.Attack * account.Army.Count / (OrvSLGPvP.DefenseForce + account.Army.Penetrate));

    /// <summary>Credits each army with its share of the phalanx's kills, by its share of the phalanx's attack.</summary>
    public void RefrushKillCount(long kill, float total)
    {
        if (total == 0)
            return;
        foreach (OrvSLGAccount account in Accounts)
            account.KillCount += (long)MathF.Round(account.Army.Attack * account.Army.Count / total * kill);
    }

    /// <summary>
    /// Takes kills from the first army that keeps some; below 0 it is given them. False when there is none.
    /// </summary>
    public bool TakeKills(long kill)
    {
        foreach (OrvSLGAccount account in Accounts)
            if (account.KillCount > Math.Max(0, kill))
            {
                account.KillCount -= kill;
                return true;
            }
        return false;
    }
}
