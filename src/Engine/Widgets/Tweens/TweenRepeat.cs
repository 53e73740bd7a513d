namespace Engine;

public enum TweenRepeat
{
    Never,

    /// <summary>Begins again from the start.</summary>
    Loop,

    PingPong,
}
