namespace Orvane;

/// <summary>What a unit is seen doing. Views and level events rely on the values.</summary>
public enum OrvUnitAnimState
{
    SUAS_None = -1,
    SUAS_IDLE = 0,
    SUAS_RUN = 1,
    SUAS_ATTACK = 2,
    SUAS_STANDBY = 3,
    SUAS_DEAD = 4,
    SUAS_DEAD_FLY = 5,
    SUAS_RELOAD = 6,
    SUAS_HURT = 7,
    SUAS_STUN = 8,
    SUAS_BORN = 9,
    SUAS_CELLECTION = 10,
    SUAS_LANDING = 11,
    SUAS_SHOW = 12,
}
