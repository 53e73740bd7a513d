/*
 * Builds the text blocks of the battle log and changes nothing in the battle. With logging on,
 * StartBattle appends the heroes before their skills act, the camps before the first round, and
 * the recovery figures, settlement and random draws at the end; Round adds both camps after each
 * attack. Numbers are formatted with the invariant culture, so the same battle gives the same text
 * under any system locale.
 */
using System.Globalization;
using System.Text;

namespace Orvane.SLGPVP;

public partial class OrvSLGPvP
{
    private static readonly CultureInfo plain = CultureInfo.InvariantCulture;

    /// <summary>Scripts call it; it never wrote anything.</summary>
    public void PrintLog()
    {
    }

    /// <summary>The phalanxes of a camp with hit points, attack and armour as they are in force.</summary>
    public string PrintCamps(OrvSLGCamp camp)
    {
        string side = camp.SideLabel;
        var text = new StringBuilder($"\n-------------{side}--------------\n");
        foreach (OrvSLGPhalanx? phalanx in camp.mPhalanxs)
        {
            if (phalanx is null)
                continue;
            // A negative skill value means that none is in force, while 0 counts as one: with
            // Attack 120, a SkillAttack of -1 prints 120 and one of 0 prints 0.
            float attack = phalanx.SkillAttack >= 0 ? phalanx.SkillAttack : phalanx.Attack;
            float armor = phalanx.SkillArmor >= 0 ? phalanx.SkillArmor : phalanx.Armor;
            text.Append(plain, $"{side}{OrvSLGSSKillTypeStr.ArmyName(phalanx.PhalanxType)} ,");
            text.Append(plain, $"{phalanx.CurHP + phalanx.SkillHP} ,{attack} ,{armor}\n");
        }
        return text.ToString();
    }

    public string PrintHero(OrvSLGPlayer[] players)
    {
        var text = new StringBuilder("\n-------------玩家的英雄--------------\n");
        foreach (OrvSLGPlayer player in players)
        {
            string side = player.IsDefend == 1 ? "【防守方 玩家】" : "【进攻方 玩家】";
            // A player without heroes adds no line.
            foreach (OrvSLGPVPHero hero in player.Heros ?? [])
            {
                text.Append(plain, $"{side}{player.uid} ,{hero.baseid} ,{hero.level} ,{hero.skill_id}");
                foreach (uint skill in hero.other_skill_ids ?? [])
                    text.Append(plain, $",OTSKILL={skill}");
                text.Append('\n');
            }
        }
        return text.ToString();
    }

    /// <summary>What decides how much the camps recover.</summary>
    internal string PrintRevertParas() =>
        string.Create(plain, $"--------------------win lose paras--------------------{AttackRound}\n") +
        PrintList(WinLoseRoundCount) + "\n" + PrintList(WinRevertPercent) + "\n" + PrintList(LoseRevertPercent) + "\n";

    /// <summary>
    /// Each entry is followed by a comma, the last too: 0.5 and 0.25 give "0.5,0.25,". A culture
    /// with decimal commas would blur the entries.
    /// </summary>
    internal static string PrintList<T>(IEnumerable<T> entries) where T : IFormattable =>
        string.Concat(entries.Select(entry => entry.ToString(null, plain) + ","));

    /// <summary>
    /// Reads the accounts as they stand, so it has to follow Settle.
    /// </summary>
    private static string PrintSettlement(OrvSLGPlayer[] players)
    {
        var text = new StringBuilder("--------------------结算--------------------\n");
        foreach (OrvSLGPlayer player in players)
        {
            // No line break here: the player's first account continues the heading's line.
            text.Append(player.IsDefend > 0 ? "防守方的玩家结算信息" : "攻击方的玩家结算信息");
            foreach (OrvSLGAccount account in player.Accounts)
            {
                text.Append(plain, $"【部队】{account.Army.ID}星级:{account.Army.Level}");
                text.Append(plain, $"死亡数量：{account.DeadCount}击杀数量：{account.KillCount}\n");
            }
        }
        return text.ToString();
    }

    private static string PrintDraws(OrvRandom random) =>
        "--------------------random--------------------\n" + PrintList(random.Record);
}
