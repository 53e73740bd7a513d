/*
 * Holds one result for each phalanx of a camp, in the same slots as the camp's own array, so that
 * the effects of a round's skills add up before they touch a phalanx. Results are filled through
 * GetPhalanxResult, applied by AccountHp and AccountAD, and emptied by Reset; without that, the
 * next round would apply them again. FillPhalanxCurHP reads the phalanxes themselves, so it shows
 * the round's damage only after AccountHp.
 */
using System.Globalization;
using System.Text;

namespace Orvane.SLGPVP;

/// <summary>What one skill round does to a camp.</summary>
public class OrvSLGSkillCampResult
{
    private readonly OrvSLGSkillPhalanxResult?[] mPhalanxs;

    public OrvSLGSkillCampResult(OrvSLGCamp camp)
    {
        Camp = camp;
        // An empty slot stays null, which keeps the indices equal to the camp's.
        mPhalanxs = Array.ConvertAll(
            camp.mPhalanxs, phalanx => phalanx is null ? null : new OrvSLGSkillPhalanxResult(phalanx));
    }

    public OrvSLGCamp Camp { get; }

    /// <summary>
    /// Slots count from 0: OrvSLGSkillResult passes FormationID - 1.
    /// </summary>
    public OrvSLGSkillPhalanxResult? GetPhalanxResult(int slot) => mPhalanxs[slot];

    public void Reset()
    {
        foreach (OrvSLGSkillPhalanxResult? result in mPhalanxs)
            result?.Reset();
    }

    /// <summary>The fraction of its hit points that each slot has left.</summary>
    public float[] FillPhalanxCurHP() => Array.ConvertAll(
        mPhalanxs, result => result is { Phalanx: { HP: > 0 } phalanx } ? (float)phalanx.CurHP / phalanx.HP : 0);

    public void AccountHp(StringBuilder? log)
    {
        foreach (OrvSLGSkillPhalanxResult? result in mPhalanxs)
        {
            if (result is null)
                continue;
            // Comes before the log, which therefore shows CurHP with the damage already taken off.
            result.AccountHp();
            if (log is null || result.hp == 0)
                continue;
            OrvSLGPhalanx phalanx = result.Phalanx;
            log.Append(CultureInfo.InvariantCulture, $"{Side}技能HP结算  ->{NameOf(phalanx)} 受到的技能产生的HP {result.hp}");
            log.Append(CultureInfo.InvariantCulture, $" 照成 CurHP   {phalanx.CurHP}   SkillHP {phalanx.SkillHP}\n");
        }
    }

    public void AccountAD(StringBuilder? log)
    {
        foreach (OrvSLGSkillPhalanxResult? result in mPhalanxs)
        {
            if (result is null)
                continue;
            // Needed even when no skill changed anything: it then sets NoSkill, which ends the
            // values of the round before.
            result.AccountAD();
            if (log is null || !result.changeAttack && !result.changeArmor)
                continue;
            OrvSLGPhalanx phalanx = result.Phalanx;
            log.Append(CultureInfo.InvariantCulture, $"{Side}技能攻防结算  ->{NameOf(phalanx)} 受到的技能产生的攻 ");
            log.Append(result.changeAttack ? phalanx.SkillAttack.ToString(CultureInfo.InvariantCulture) : "没有照成攻击力影响");
            log.Append(" 受到的技能产生的防 ");
            log.Append(result.changeArmor ? phalanx.SkillArmor.ToString(CultureInfo.InvariantCulture) : "没有照成防御力影响");
            log.Append('\n');
        }
    }

    private string Side => Camp.SideLabel;

    private static string NameOf(OrvSLGPhalanx phalanx) => OrvSLGSSKillTypeStr.ArmyName(phalanx.PhalanxType);
}
