namespace Orvane.SLGPVP;

/// <summary>
/// A hero's skill in a battle. It waits for its condition, picks its targets once, and then works on them in skill
/// rounds until it is used up.
/// </summary>
public partial class OrvSLGSkill
{
    private readonly OrvSLGSKillMgr mMgr;
    private readonly OrvSLGSkillData mData;
    private readonly OrvSLGCamp mSourceCamp;
    private readonly OrvSLGCamp mTargetCamp;

    /// <summary>The skill that brought this one about. The two share their lists of targets.</summary>
    private readonly OrvSLGSkill? mMainSkill;

    private readonly List<OrvSLGPhalanx> mImpactPhalanxs;
    private readonly List<OrvSLGPhalanx> mSpurtingPhalanxs;

    /// <summary>The camp that the skill works on, its own or the enemy's.</summary>
    private OrvSLGCamp? mSkillImpactCamp;

    /// <summary>Executions left.</summary>
    private int mCount;

    public OrvSLGSkill(
        OrvSLGSKillMgr mgr, OrvSLGSkillData data, OrvSLGPVPHero hero, OrvSLGCamp source, OrvSLGCamp target)
    {
        (mMgr, mData, Hero, mSourceCamp, mTargetCamp) = (mgr, data, hero, source, target);
        mImpactPhalanxs = [];
        mSpurtingPhalanxs = [];
    }

    public OrvSLGSkill(OrvSLGSkillData data, OrvSLGSkill main)
    {
        (mMgr, mData, Hero, mSourceCamp, mTargetCamp) = (main.mMgr, data, main.Hero, main.mSourceCamp, main.mTargetCamp);
        (mMainSkill, mSkillImpactCamp) = (main, main.mSkillImpactCamp);
        (mImpactPhalanxs, mSpurtingPhalanxs) = (main.mImpactPhalanxs, main.mSpurtingPhalanxs);
        isActived = true;
    }

    public OrvSLGPVPHero Hero { get; }
    public bool isActived { get; private set; }

    /// <summary>False once the skill is used up; the manager then drops it.</summary>
    public bool isValid { get; private set; } = true;

    private OrvSLGCamp ImpactCamp => mSkillImpactCamp ?? (mData.active_value > 0 ? mSourceCamp : mTargetCamp);

    /// <summary>
    /// True when the skill is active and has yet to be executed in this round. A skill that becomes active here is
    /// executed at once.
    /// </summary>
    public bool CheckActive(int skill_round, OrvSLGSkillResult result)
    {
        if (!isValid || isActived)
            return isValid;
        mSkillImpactCamp = ImpactCamp;
        if (!MeetsCondition(mSkillImpactCamp, skill_round))
            return false;
        isActived = true;
        WriteActivation();
        SearchTarget(mSkillImpactCamp);
        SpurtingTarget(mSkillImpactCamp);
        ActiveSkill(result);
        return false;
    }

    /// <summary>The first execution, and that of the skills which this one brings about.</summary>
    public void ActiveSkill(OrvSLGSkillResult result)
    {
        if (mImpactPhalanxs.Count == 0)
        {
            isValid = false;
            return;
        }
        bool helpsImpactCamp = mData.active_value >= 0;
        mMgr.CurRound?.actives.Add(new(mSkillImpactCamp!.IsDefend == helpsImpactCamp, mData.skill_id, Hero.baseid));
        mCount = mData.count;
        ExeActivedSkill(result);
        ActiveNextSkill(result);
    }

    /// <summary>Works when the executions left are a multiple of the interval; each call uses one up.</summary>
    public void ExeActivedSkill(OrvSLGSkillResult result)
    {
        if (!isValid || !isActived)
            return;
        if (mData.interval_count == 0 || mCount % mData.interval_count == 0)
        {
            ExeImpactSkill(result);
            ExeSpurtingSkill(result);
        }
        mCount--;
        CheckCount();
    }

    public void CheckCount()
    {
        if (isActived && mCount <= 0)
            isValid = false;
    }

    /// <summary>Empties the lists, for the skills too that share them.</summary>
    public void Destroy()
    {
        mImpactPhalanxs.Clear();
        mSpurtingPhalanxs.Clear();
    }

    internal void WriteCreation(string heading)
    {
        if (mMgr.EnableLog)
            mMgr.Write(heading, mData.skill_id, "受技能影响的阵营：", ImpactCamp.SideLabel, "（英雄）", Hero.baseid);
    }

    private void WriteActivation()
    {
        if (!mMgr.EnableLog)
            return;
        string condition = OrvSLGSSKillTypeStr.Of(OrvSLGSSKillTypeStr.ActiveTypeStr, mData.active_type);
        mMgr.Write(mSourceCamp.SideLabel, "（英雄）", Hero.baseid, "的SLGSKill：", mData.skill_id, "满足 ->", condition, "被激活");
    }

    private bool MeetsCondition(OrvSLGCamp camp, int skill_round)
    {
        var type = (OrvSLGActiveType)mData.active_type;
        switch (type)
        {
            case OrvSLGActiveType.SSAT_ROUND:
                return (int)Math.Abs(mData.active_value) <= skill_round;
            case OrvSLGActiveType.SSAT_TOTAL_HP:
                float current = 0, full = 0;
                foreach (OrvSLGPhalanx? phalanx in camp.mPhalanxs)
                {
                    current += phalanx?.CurHP ?? 0;
                    full += phalanx?.HP ?? 0;
                }
                return current / full < mData.active_value;
            case >= OrvSLGActiveType.SSAT_HP and <= OrvSLGActiveType.SSAT_CANNON_HP:
                foreach (OrvSLGPhalanx? phalanx in camp.mPhalanxs)
                    if (phalanx is not null && Watches(type, phalanx.PhalanxType)
                        && (float)phalanx.CurHP / phalanx.HP < mData.active_value)
                        mImpactPhalanxs.Add(phalanx);
                return mImpactPhalanxs.Count > 0;
            default:
                return false;
        }
    }

    private static bool Watches(OrvSLGActiveType type, int phalanx_type) => type switch
    {
        OrvSLGActiveType.SSAT_HP => true,
        OrvSLGActiveType.SSAT_RIFLE_HP => phalanx_type == OrvSLGPhalanx.Rifleman,
        OrvSLGActiveType.SSAT_SNIPER_HP => phalanx_type == OrvSLGPhalanx.Sniper,
        OrvSLGActiveType.SSAT_RPG_HP => phalanx_type == OrvSLGPhalanx.RocketSoldier,
        OrvSLGActiveType.SSAT_TANK_HP => phalanx_type == OrvSLGPhalanx.Tank,
        OrvSLGActiveType.SSAT_MG_TOWER_HP => phalanx_type == OrvSLGPhalanx.MachineGunTower,
        OrvSLGActiveType.SSAT_CANNON_HP => phalanx_type == OrvSLGPhalanx.Cannon,
        _ => false,
    };

    private void ActiveNextSkill(OrvSLGSkillResult result)
    {
        int next = mData.next_active_skill_id;
        if (next == 0)
            return;
        for (OrvSLGSkill? skill = this; skill is not null; skill = skill.mMainSkill)
            if (skill.mData.skill_id == next)
            {
                DebugUtils.LogError($"Army skill {next} brings itself about; the chain ends at skill {mData.skill_id}.");
                return;
            }
        mMgr.CreateSkill(next, this)?.ActiveSkill(result);
    }
}
