namespace Engine;

/// <summary>What a clip does when it reaches its end.</summary>
public enum ClipWrap
{
    /// <summary>It stops, and the last pose stays.</summary>
    Once,

    /// <summary>It begins again.</summary>
    Loop,

    /// <summary>It plays forwards and backwards in alternation.</summary>
    PingPong,

    /// <summary>It keeps applying the last pose until it is stopped.</summary>
    Hold,
}
