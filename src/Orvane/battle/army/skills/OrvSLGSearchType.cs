namespace Orvane.SLGPVP;

/// <summary>Whom a hero skill picks.</summary>
public enum OrvSLGSearchType
{
    SSST_RANDOM_ARMY,
    SSST_RANDOM_ROW,
    SSST_RANDOM_COLUMN,

    /// <summary>The phalanx of a given type.</summary>
    SSST_ARMY,

    SSST_LARGEST_ARMY,
    SSST_ALL,

    /// <summary>Those whose state activated the skill.</summary>
    SSST_ACTIVE_TARGET,
}
