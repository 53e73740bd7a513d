namespace Qorlith;

/// <summary>What a wandering map object is doing.</summary>
public enum WorldMapAnimationStatus
{
    /// <summary>Turns towards its next target.</summary>
    Idle,

    /// <summary>Stands after a walk.</summary>
    Show,
    Run,
    Stop,
}
