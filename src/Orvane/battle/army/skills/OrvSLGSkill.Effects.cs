/*
 * Carries out one execution of a skill on the targets picked at activation. ExeActivedSkill calls
 * ExeImpactSkill for the targets and then ExeSpurtingSkill for their neighbours. Both only add to
 * the round's OrvSLGSkillResult, which the manager accounts once every skill has had its turn. The
 * target lists may be shared with linked skills, so a phalanx removed here is gone for those as
 * well. Crit values are taken with the manager's one generator, so the order of targets and calls
 * is part of the outcome.
 */
using System.Globalization;

namespace Orvane.SLGPVP;

public partial class OrvSLGSkill
{
    private OrvSLGSkillValueType ValueType => (OrvSLGSkillValueType)mData.skill_type;

    private string ValueTypeText => OrvSLGSSKillTypeStr.Of(OrvSLGSSKillTypeStr.SkillValueTypeStr, mData.skill_type);

    private void ExeImpactSkill(OrvSLGSkillResult result)
    {
        // A value type outside this range has no effect and leaves the list unpruned, but the
        // release is still recorded below.
        if (ValueType is >= OrvSLGSkillValueType.SSSVT_HP_VALUE and <= OrvSLGSkillValueType.SSSVT_MAX_HP_PERCENT)
        {
            // Must come before the share is worked out, so that the fallen don't take a part of
            // it.
            RemoveFallen(mImpactPhalanxs);
            float power = mData.GetSkillValue(Hero.level);
            float addend = mData.GetFixedValue(Hero.level);
            // A power of 100 over 3 targets gives 34 each, 102 in all. With no targets the float
            // division doesn't throw, and the loop below is skipped.
            float share = MathF.Ceiling(power / mImpactPhalanxs.Count);
            foreach (OrvSLGPhalanx phalanx in mImpactPhalanxs)
                if (result.GetPhalanxResult(mSkillImpactCamp, phalanx) is { } effect)
                    Impact(effect, power, addend, share);
        }
        Record(mImpactPhalanxs, false);
    }

    private void Impact(OrvSLGSkillPhalanxResult effect, float power, float addend, float share)
    {
        OrvSLGPhalanx phalanx = effect.Phalanx;
        // Only a fixed hit point value is split among the targets; the other types give each
        // target the full power. Percentages are fractions: power 0.1, addend 20 and 500 current
        // hit points make 70.
        float measure = ValueType switch
        {
            OrvSLGSkillValueType.SSSVT_HP_VALUE => share,
            OrvSLGSkillValueType.SSSVT_HP_PERCENT => addend + power * phalanx.RealCurHp,
            OrvSLGSkillValueType.SSSVT_MAX_HP_PERCENT => power * phalanx.HP + addend,
            // Adds nothing, yet counts as a change.
            OrvSLGSkillValueType.SSSVT_ARMOR_VALUE => 0,
            _ => power,
        };
        float amount = measure * mData.GetResistance(phalanx.PhalanxType) * mData.GetCritValue(mMgr.Random);
        // Shares of the maximum are cut off, the other hit point effects rounded up: 70.4 counts
        // as 70 here and as 71 in the next branch.
        if (ValueType == OrvSLGSkillValueType.SSSVT_MAX_HP_PERCENT)
            effect.hp += (long)amount;
        else if (ValueType is OrvSLGSkillValueType.SSSVT_HP_VALUE or OrvSLGSkillValueType.SSSVT_HP_PERCENT)
            effect.hp += (long)MathF.Ceiling(amount);
        else
            effect.Change(ValueType, amount);
        WriteEffect(phalanx, amount);
    }

    private void ExeSpurtingSkill(OrvSLGSkillResult result)
    {
        var type = (OrvSLGSpurtingType)mData.spurting_type;
        if (type == OrvSLGSpurtingType.SSPT_NO_SUPPORT)
            return;
        bool byValue = type == OrvSLGSpurtingType.SSPT_VALUE;
        // Any other spurting type, and a fixed value combined with SSSVT_MAX_HP_PERCENT, changes
        // nothing, yet the neighbours are still recorded for display.
        if (byValue || type == OrvSLGSpurtingType.SSPT_PERCENT)
            switch (ValueType)
            {
                case >= OrvSLGSkillValueType.SSSVT_ATTACK_VALUE and <= OrvSLGSkillValueType.SSSVT_ARMOR_PERCENT:
                    SpurtChange(result);
                    break;
                case OrvSLGSkillValueType.SSSVT_HP_VALUE or OrvSLGSkillValueType.SSSVT_HP_PERCENT:
                case OrvSLGSkillValueType.SSSVT_MAX_HP_PERCENT when !byValue:
                    SpurtHp(result, byValue);
                    break;
            }
        Record(mSpurtingPhalanxs, true);
    }

    /// <summary>
    /// Gives each living neighbour the full spurting power, not a share, whether the spurting type
    /// is a value or a percentage.
    /// </summary>
    private void SpurtChange(OrvSLGSkillResult result)
    {
        RemoveFallen(mSpurtingPhalanxs);
        float power = mData.GetSpurtingValue(Hero.level);
        foreach (OrvSLGPhalanx phalanx in mSpurtingPhalanxs)
        {
            if (result.GetPhalanxResult(mSkillImpactCamp, phalanx) is not { } effect)
                continue;
            float amount = power * mData.GetResistance(phalanx.PhalanxType) * mData.GetCritValue(mMgr.Random);
            effect.Change(ValueType, amount);
            WriteSplash(phalanx, phalanx, amount);
        }
    }

    /// <summary>
    /// Each neighbour is paired with the skill's target at the same position. A fixed value hurts that target again; a
    /// percentage is of that target's hit points and hurts the neighbour. Neighbours without a pair are left out.
    /// </summary>
    private void SpurtHp(OrvSLGSkillResult result, bool byValue)
    {
        // Pairs are counted after the fallen have left both lists; ExeImpactSkill has just pruned
        // the targets.
        RemoveFallen(mSpurtingPhalanxs);
        float power = mData.GetSpurtingValue(Hero.level);
        // Divides by all living neighbours, paired or not: power 100 with 4 neighbours and 1
        // target makes one hit of 25.
        float share = MathF.Ceiling(power / mSpurtingPhalanxs.Count);
        int pairs = Math.Min(mSpurtingPhalanxs.Count, mImpactPhalanxs.Count);
        for (int i = 0; i < pairs; i++)
        {
            OrvSLGPhalanx target = mImpactPhalanxs[i], neighbour = mSpurtingPhalanxs[i];
            if (result.GetPhalanxResult(mSkillImpactCamp, byValue ? target : neighbour) is not { } effect)
                continue;
            long hp = ValueType == OrvSLGSkillValueType.SSSVT_MAX_HP_PERCENT ? target.HP : target.RealCurHp;
            // As a percentage, power 0.1 and a target with 800 hit points make 80 for the
            // neighbour, before resistance and crit.
            float measure = byValue ? share : power * hp;
            // The resistance is that of the neighbour's type, even when the target bears the
            // amount.
            float amount = measure * mData.GetResistance(neighbour.PhalanxType) * mData.GetCritValue(mMgr.Random);
            effect.hp += (int)MathF.Ceiling(amount);
            WriteSplash(neighbour, effect.Phalanx, amount);
        }
    }

    private static void RemoveFallen(List<OrvSLGPhalanx> phalanxs) => phalanxs.RemoveAll(phalanx => phalanx.CurHP == 0);

    private void Record(List<OrvSLGPhalanx> phalanxs, bool spurting)
    {
        // The side is read from the first phalanx, so the list can't be empty. One entry is
        // enough, as a skill's targets all come from the one camp it works on.
        if (phalanxs.Count == 0)
            return;
        // Without a display callback CurRound is null and the entry isn't even built. The types
        // are copied into the entry, so it stays intact when the shared lists are pruned or
        // cleared later.
        mMgr.CurRound?.releases.Add(new()
        {
            is_defend = phalanxs[0].IsDefend == 1,
            is_spurting = spurting,
            phalanx_type = [.. phalanxs.Select(phalanx => phalanx.PhalanxType)],
            search_type = (OrvSLGSearchType)mData.search_type,
            is_explode = mData.is_explode,
            explode_id = mData.explodeld,
        });
    }

    private void WriteEffect(OrvSLGPhalanx phalanx, float amount)
    {
        // Checked first to spare the formatting when nothing is logged. The invariant culture
        // keeps the decimal point the same on every machine, and the amount is logged before
        // rounding.
        if (mMgr.EnableLog)
            mMgr.Write(NameOf(phalanx), "被 ", ValueTypeText, "受到了 ", amount.ToString(CultureInfo.InvariantCulture), "的影响");
    }

    /// <param name="target">Who bears the splash that reached the neighbour.</param>
    private void WriteSplash(OrvSLGPhalanx neighbour, OrvSLGPhalanx target, float amount)
    {
        if (!mMgr.EnableLog)
            return;
        string value = amount.ToString(CultureInfo.InvariantCulture);
        mMgr.Write(NameOf(neighbour), "被 ", ValueTypeText, "受到了溅射 ", value, "的影响", "给目标 ", NameOf(target));
    }

    private static string NameOf(OrvSLGPhalanx phalanx) => OrvSLGSSKillTypeStr.ArmyName(phalanx.PhalanxType);
}
