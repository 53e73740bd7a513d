namespace Orvane.SLGPVP;

/// <summary>How a hero skill splashes onto the neighbours of its targets.</summary>
public enum OrvSLGSpurtingType
{
    SSPT_NO_SUPPORT,
    SSPT_VALUE,
    SSPT_PERCENT,
}
