namespace Engine;

/// <summary>What a clip does when its time is over.</summary>
public enum ClipWrap
{
    /// <summary>It ends, and what it moved stays in the last pose.</summary>
    Once,

    /// <summary>It begins again.</summary>
    Loop,

    /// <summary>It goes back the way it came, and so on.</summary>
    PingPong,

    /// <summary>It goes on showing the last pose until something else ends it.</summary>
    Hold,
}
