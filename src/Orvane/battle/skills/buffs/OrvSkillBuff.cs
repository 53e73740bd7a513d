using Engine;
using static Orvane.OrvDefineSkillTypes;

namespace Orvane;

/// <summary>Changes attributes of the unit that carries the buff, for a time.</summary>
public class OrvSkillBuff : OrvSkillBehaviour<OrvSkillBuff, OrvSkillBuffData>
{
    private static readonly fInt AtOnce = -1;

    private readonly List<(OrvBuffAffectAttribute Attribute, OrvSkillBuffData.ModifyParam Param)> mHeld = [];

    /// <summary>Where the views show the buff, seen from the unit.</summary>
    private Vector3 mHeightOffset;

    private fInt mDuration;

    /// <summary>Until the next application; below 0: in the next update.</summary>
    private fInt mFrequency;

    private OrvUnit Carrier => mSkill.Originator!;

    public override void OnEnable()
    {
        base.OnEnable();
        (mDuration, mFrequency, mHeightOffset) = (default, AtOnce, Vector3.Zero);
        if (Data.ModifyParams.Count == 0)
            return;
        float height = Carrier.mSoldierAttribute?.UnitData._unitHeight ??
            Carrier.mBuildAttribute!.DefenseData._unitDefenseHeight;
        mHeightOffset = new(0, height, 0);
        foreach (OrvSkillBuffData.ModifyParam param in Data.ModifyParams)
        {
            if (Carrier.UnitAttribute.AllotBuffAffectAtt(param.Tag) is not { } attribute)
                continue;
            param.ParseParam(attribute);
            mHeld.Add((attribute, param));
            if (param.Mode is ModifyMode.MM_Value or ModifyMode.MM_Value_Hurt)
                attribute.Set(ValueOf(attribute, param));
        }
    }

    public override void OnDisable()
    {
        foreach ((OrvBuffAffectAttribute attribute, _) in mHeld)
            Carrier.UnitAttribute.RecycleBuffAffectAtt(attribute);
        mHeld.Clear();
    }

    public override void OnRelease()
    {
        Carrier.UnitAttribute.ForgetBuff(this);
        base.OnRelease();
    }

    public override void OnEnterPool()
    {
        base.OnEnterPool();
        mHeld.Clear();
    }

    public override void Update(float _dt)
    {
        if (Carrier.IsDestroy)
        {
            // A shot may still have put it on a unit that was dying.
            BuffDestroy();
            return;
        }
        mSkill.CurPos = Carrier.CurPosV3 + mHeightOffset;
        mSkill.SetCurDir(Carrier.mCurDir, false);
        if (UpdateTime(_dt))
            UpdateAtts();
    }

    /// <summary>Lets the buff last as long as a new one. Its applications go on as they were.</summary>
    public void ResetBuffTime() => mDuration = default;

    public void BuffDestroy() => End();

    /// <summary>A value of the row, for the level that the buff was given with.</summary>
    public fInt GetBuffFValue(fInt default_value)
    {
        int level = mSkill._InheritBuffLevel;
        if (level < 0)
            return default_value;
        OrvSkillBuffData.LevelFuncParam function = Data.levelFuncParam;
        return function.AParam * level * level + function.BParam * level + function.CParam + default_value;
    }

    public fInt CalculateSkillBuffHurt(fInt base_damage) => SkillResult.CalculateSkillBuffHurt(
        Carrier, mSkill, mRoot.SkillMgr, mSkill._InheritDamage != 0 ? mSkill._InheritDamage : base_damage);

    /// <summary>Whether to apply the buff now.</summary>
    private bool UpdateTime(fInt dt)
    {
        if (Data._wDuration >= 0)
        {
            mDuration += dt;
            if (mDuration >= Data._wDuration)
            {
                BuffDestroy();
                return false;
            }
        }
        bool isDue = mFrequency < 0;
        if (isDue)
            mFrequency = Data._wFrequency;
        else if (Data._wFrequency != 0)
            mFrequency -= dt;
        return isDue;
    }

    private void UpdateAtts()
    {
        foreach ((OrvBuffAffectAttribute attribute, OrvSkillBuffData.ModifyParam param) in mHeld)
        {
            switch (param.Mode)
            {
                case ModifyMode.MM_Add or ModifyMode.MM_Add_Hurt:
                    attribute.Add(ValueOf(attribute, param));
                    break;
                case ModifyMode.MM_Add_Percent or ModifyMode.MM_Add_Percent_Hurt:
                    attribute.AddPercent(ValueOf(attribute, param));
                    break;
                case ModifyMode.MM_Value or ModifyMode.MM_Value_Hurt when attribute.EqualSource():
                    // What the buff gave is used up, like a shield.
                    BuffDestroy();
                    return;
            }
        }
    }

    /// <summary>What a parameter means for this buff: level and damage formula count for decimal attributes only.</summary>
    private OrvBuffValue ValueOf(OrvBuffAffectAttribute attribute, OrvSkillBuffData.ModifyParam param)
    {
        if (param.Tag == (int)BuffAffectType.BAT_UNIT_TEAM && param.Mode is ModifyMode.MM_Value or ModifyMode.MM_Value_Hurt)
            return TeamFor(param._Param.IValue);
        if (!attribute.IsType<fInt>())
            return param._Param;
        fInt value = GetBuffFValue(param._Param.FValue);
        return param.Mode >= ModifyMode.MM_Value_Hurt ? CalculateSkillBuffHurt(value) : value;
    }

    /// <summary>
    /// The team that the buff gives its carrier. Rows have it for carriers of team 2. In a duel both players have such buffs, so
    /// they do the same to team 1; what they do to third teams is as the level's first side sees it.
    /// </summary>
    private int TeamFor(int team)
    {
        if (!mRoot.Battle.IsLockStep)
            return team;
        return (Carrier.uTeamId % 10) switch
        {
            OrvUnitMgr.PlayerTeam => OrvBattle.OtherSide(team),
            OrvUnitMgr.EnemyTeam => team,
            _ => mRoot.Battle.GetPVPTeam(team),
        };
    }
}
