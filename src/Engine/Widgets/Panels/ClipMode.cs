namespace Engine;

/// <summary>What a panel shows of its widgets.</summary>
public enum ClipMode
{
    /// <summary>All of them.</summary>
    None,

    /// <summary>What lies in its clip area.</summary>
    Hard,

    /// <summary>The same, fading towards the edges.</summary>
    Soft,

    /// <summary>What its mask covers, which is stretched over the clip area.</summary>
    Mask,
}
