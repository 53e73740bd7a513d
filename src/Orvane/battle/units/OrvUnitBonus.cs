/*
 * Carries the researched values of one kind of unit and puts them to use in two ways. The Apply
 * methods write them into clones of table rows, which a unit then uses in place of the shared row,
 * and ToProtoMsg packs them all into a message.
 */
using ProtoMsg;

namespace Orvane.Unit;

/// <summary>A kind of unit as its owner's research made it. The values replace those in the tables; they are not added.</summary>
public class OrvUnitBonus
{
    public float WeaponDamageBonus;
    public float WeaponCDBonus;
    public float WeaponAntiDefBonus;
    public float WeaponReloadBonus;
    public float WeaponRangeBonus;
    public float WeaponMaxRangeBonus;
    public int WeaponClipBonus;
    public float UnitHPBonus;
    public float UnitDefBonus;
    /// <summary>
    /// Neither this nor the critical value goes into a cloned row; here they only reach the
    /// message.
    /// </summary>
    public float UnitDodgeBonus;
    public float UnitCriticalBonus;
    public float UnitVisionBonus;
    public float UnitSpeedBonus;
    public int UnitGroupNeedBulletBonus;

    /// <summary>A copy of the row with this bonus; the row itself serves other units too.</summary>
    public OrvUnitData Apply2UnitData(OrvUnitData data)
    {
        OrvUnitData own = data.Clone();
        // Overwrites without a check, so a bonus left at 0 gives a row with 0 hit points, not the
        // table's value.
        own._unitMaxHp = UnitHPBonus;
        own._unitDefense = UnitDefBonus;
        own._unitSpeed = UnitSpeedBonus;
        own._unitVisionRadius = UnitVisionBonus;
        own._unitNeedBullet = UnitGroupNeedBulletBonus;
        return own;
    }

    /// <inheritdoc cref="Apply2UnitData"/>
    public OrvSkillWeaponData Apply2WeaponData(OrvSkillWeaponData data)
    {
        // AddWeaponSkill calls this for each weapon of a unit, so two different weapons end up
        // with the same damage, range and clip.
        OrvSkillWeaponData own = data.Clone();
        own._wDamage = WeaponDamageBonus;
        own._wShootCD = WeaponCDBonus;
        own._wAntiDefense = WeaponAntiDefBonus;
        own._wReload = WeaponReloadBonus;
        own._wAttackRange = WeaponRangeBonus;
        own._wMaxDistance = WeaponMaxRangeBonus;
        own._wClip = WeaponClipBonus;
        return own;
    }

    /// <summary>
    /// The whole-number values are cast to uint, so they are expected to be 0 or more.
    /// </summary>
    public PBUnitBonus ToProtoMsg(int unitId) => new()
    {
        unitID = (uint)unitId,
        weaponDamage = WeaponDamageBonus,
        weaponCD = WeaponCDBonus,
        weaponAntiDef = WeaponAntiDefBonus,
        weaponReload = WeaponReloadBonus,
        weaponRange = WeaponRangeBonus,
        weaponMaxRange = WeaponMaxRangeBonus,
        weaponClip = (uint)WeaponClipBonus,
        unitHP = UnitHPBonus,
        unitDef = UnitDefBonus,
        unitDodge = UnitDodgeBonus,
        unitCritical = UnitCriticalBonus,
        unitVision = UnitVisionBonus,
        unitSpeed = UnitSpeedBonus,
        unitGroupNeedBullet = (uint)UnitGroupNeedBulletBonus,
    };
}
