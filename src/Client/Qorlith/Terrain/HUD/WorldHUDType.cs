namespace Qorlith;

/// <summary>The kinds of label templates, and the kinds of data that a <see cref="WorldHUDMgr"/> shows.</summary>
public enum WorldHUDType
{
    BASE,
    RESOURCE,
    REBEL_ARMY,
    REBEL_ARMY_TREASURE,
    REBEL_ARMY_BASE,
    ALLIANCE_BUILDING,
    TERRITORY,

    /// <summary>The template of marches, and a manager that shows one.</summary>
    EXPEDITION,
    REBEL_ARMY_FORTRESS,
    OCCUPY,
    GOVERNMENT,
    TURRENT,
    ELITE_REBEL_ARMY,
    MOBA_BASE,

    /// <summary>A manager that shows nothing yet.</summary>
    DEFAULT,

    /// <summary>A manager that shows a map entry.</summary>
    BUILDING,

    /// <summary>A template whose labels always report to the scripts.</summary>
    LUA_BEHAVIOR,
}
