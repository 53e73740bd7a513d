namespace Qorlith;

/// <summary>The steps of a map layer that spreads its work over frames.</summary>
public enum BuildState
{
    Normal,
    Start,
    Build,
    End,
}
