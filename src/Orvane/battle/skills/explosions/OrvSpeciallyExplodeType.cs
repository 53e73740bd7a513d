namespace Orvane;

/// <summary>What an explosion does besides damage. Each names the parameters that it needs.</summary>
public enum OrvSpeciallyExplodeType
{
    SET_NONE = 0,

    /// <summary>Its team aims at marked targets only. Buff for the team.</summary>
    SET_PointFire = 1,

    /// <summary>A unit comes, lures those hit and dies with the explosion. Unit, buff for it.</summary>
    SET_CreateBait = 2,

    /// <summary>Those hit move to its centre.</summary>
    SET_ForceMove = 3,

    /// <summary>Buffs that take over its damage. Any number of them.</summary>
    SET_Debuff_InheritDamage = 4,

    /// <summary>Some of those hit get a buff, as far as their population goes. Buff, population.</summary>
    SET_TeamBetray = 5,

    /// <summary>Units come, in rings around it. Armies of the units; buffs for them.</summary>
    SET_CreateUnit = 6,

    /// <summary>
    /// A grid of explosions follows. Distance aside and ahead, count, explosion, seconds between two cells, factor on the
    /// distance ahead.
    /// </summary>
    SET_CreateExplode = 7,

    /// <summary>All those hit die.</summary>
    SET_DeadExplode = 8,
}
