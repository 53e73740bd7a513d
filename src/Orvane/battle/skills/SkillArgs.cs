namespace Orvane;

/// <summary>What the damage of a skill hangs on.</summary>
public struct SkillArgs
{
    public fInt targetDef;
    public int targetDefType;
    public fInt weaponAntiDefense;
    public fInt weaponDamage;
    public fInt attackWeaponCoef1;
    public int weaponDamageType;

    /// <summary>Factor on the damage that one team does to another.</summary>
    public fInt defenseCoef;
}
