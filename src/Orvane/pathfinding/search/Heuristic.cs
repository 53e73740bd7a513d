namespace Orvane;

/// <summary>How a search estimates what is left of the way.</summary>
public enum Heuristic
{
    Manhattan = 0,
    DiagonalManhattan = 1,
    Euclidean = 2,
    None = 3,
}
