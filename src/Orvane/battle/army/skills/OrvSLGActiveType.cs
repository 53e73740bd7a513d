namespace Orvane.SLGPVP;

/// <summary>What activates a hero skill: a skill round, or hit points below a fraction of the full.</summary>
public enum OrvSLGActiveType
{
    SSAT_ROUND,
    SSAT_TOTAL_HP,

    /// <summary>The hit points of any phalanx; the types that follow watch one kind of phalanx.</summary>
    SSAT_HP,

    SSAT_RIFLE_HP,
    SSAT_SNIPER_HP,
    SSAT_RPG_HP,
    SSAT_TANK_HP,
    SSAT_MG_TOWER_HP,
    SSAT_CANNON_HP,
}
