namespace Orvane;

/// <summary>
/// The damage of skills, before luck, shields and the like. Every step cuts digits, so their order is part of the result.
/// </summary>
public static class SkillResult
{
    /// <summary>Explosions with it only bring their debuff and their special effect.</summary>
    private const int HarmlessType = 6;

    /// <param name="coef">How the type of damage fares against the type of armour.</param>
    /// <param name="defenseConst">The less it is, the more armour counts.</param>
    public static fInt CalculateHurt(in SkillArgs skillarg, fInt coef, fInt defenseConst)
    {
        fInt hurt = skillarg.weaponDamage * skillarg.attackWeaponCoef1;
        // Armour stops no healing.
        if (skillarg.weaponDamage < 0)
            return hurt;
        fInt armour = defenseConst + (skillarg.targetDef - skillarg.weaponAntiDefense);
        fInt passing = armour > 1 ? defenseConst / armour : defenseConst;
        return hurt * passing * coef * skillarg.defenseCoef;
    }

    public static fInt CalculateSkillWeaponHurt(OrvUnit target, OrvSkill ins, OrvSkillMgr skill_mgr) =>
        Calculate(target, ins, skill_mgr, ((OrvSkillWeaponData)ins.Data!)._wDamage);

    public static fInt CalculateSkillExplodeHurt(OrvUnit target, OrvSkill ins, OrvSkillMgr skill_mgr) =>
        ins.DamageType == HarmlessType ? default
        : ins._InheritDamage != 0 ? Calculate(target, ins, skill_mgr, ins._InheritDamage)
        : Calculate(target, ins, skill_mgr, ((OrvSkillExplodeData)ins.Data!)._wDamage);

    public static fInt CalculateSkillBuffHurt(OrvUnit target, OrvSkill ins, OrvSkillMgr skill_mgr, fInt damage) =>
        Calculate(target, ins, skill_mgr, damage);

    /// <summary>The coefficient that a unit gives to what it fires.</summary>
    internal static float WeaponCoef(OrvUnit unit) =>
        unit.mSoldierAttribute?.UnitAttributeWeaponCoef ?? unit.mBuildAttribute?.UnitAttributeWeaponCoef ?? 1;

    private static fInt Calculate(OrvUnit target, OrvSkill skill, OrvSkillMgr skills, fInt damage)
    {
        OrvUnitMgr units = target.UnitMgr;
        var args = new SkillArgs
        {
            weaponAntiDefense = Math.Max(skill.WeaponAntiDefense, 0),
            weaponDamage = damage,
            attackWeaponCoef1 = skill.AttackWeaponCoef < 0 ? 1 : skill.AttackWeaponCoef,
            weaponDamageType = Math.Max(skill.DamageType, 0),
            defenseCoef = units.CalCoef(skill.TeamID, target.uTeamId),
        };
        if (target.mSoldierAttribute is { } soldier)
            (args.targetDef, args.targetDefType) = (soldier.UnitAttributeDefense, soldier.UnitData._unitDefenseType);
        else if (target.mBuildAttribute is { } building)
            (args.targetDef, args.targetDefType) = (building.UnitAttributeDefense, building.DefenseData._unitDefenseArmType);

        fInt coef = skills.GetCoef(args.weaponDamageType, args.targetDefType);
        fInt hurt = CalculateHurt(args, coef, units.DefenseFactor);
        return skill.Originator is { } originator
            ? (1 + originator.UnitAttribute.AdditionAttackPercent.FCurValue) * hurt
            : hurt;
    }
}
