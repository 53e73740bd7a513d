namespace Orvane;

/// <summary>How much the path finder logs about its searches.</summary>
public enum PathLog
{
    None = 0,
    Normal = 1,
    Heavy = 2,

    /// <summary>Reports are kept for the game to show, not logged.</summary>
    InGame = 3,
    OnlyErrors = 4,
}
