namespace Orvane;

/// <summary>Numbers that tables use for skills and for the attributes of units.</summary>
public class OrvDefineSkillTypes : IOrvAITypeSearcher
{
    public enum SKillType
    {
        ST_Weapon,
        ST_Explode,
        ST_Buff,
    }

    /// <summary>The attributes of a unit that buffs change.</summary>
    public enum BuffAffectType
    {
        BAT_UNIT_HURT = 0,
        BAT_UNIT_POINT_FIRE_TARGET = 1,
        BAT_UNIT_POINT_FIRE_STATE = 2,
        BAT_UNIT_VISION = 3,
        BAT_UNIT_HURT_FACTOR = 4,
        BAT_UNIT_HP_SHIELD = 5,
        BAT_UNIT_STUN_STATE = 6,
        BAT_UNIT_BAIT_STATE = 7,
        BAT_UNIT_FORCE_MOVE = 8,
        BAT_UNIT_MOVE_SPEED = 9,
        BAT_UNIT_ADDITION_ATTACK_PERCENT = 10,
        BAT_UNIT_TEAM = 11,
        BAT_UNIT_ENABLE_ATTACK = 12,
        BAT_UNIT_LANDING = 13,
        BAT_UNIT_ACTIVE_AI = 14,
        BAT_UNIT_IGNORE_HURT = 15,
        BAT_UNIT_IN_FIRE = 16,

        /// <summary>The first weapon's range; those of the others follow.</summary>
        BAT_UNIT_ATTACK_RADIUS = 100,
    }

    /// <summary>Explosions and buffs are made by their rows alone.</summary>
    public OrvAIFactory? GetTypeFromEnum(int index) =>
        index == (int)SKillType.ST_Weapon ? OrvSkillWeapon.Make : null;
}
