namespace Qorlith;

/// <summary>How far a layer of the map has come with a change, which it spreads over frames.</summary>
public enum BuildState
{
    Normal,
    Start,
    Build,
    End,
}
