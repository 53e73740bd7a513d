namespace Engine;

/// <summary>How fog grows with the distance.</summary>
public enum FogMode
{
    /// <summary>Evenly, from a start to an end.</summary>
    Linear = 1,

    Exponential = 2,
    ExponentialSquared = 3,
}
