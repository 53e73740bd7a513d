namespace Engine;

/// <summary>How a panel clips its widgets.</summary>
public enum ClipMode
{
    /// <summary>No clipping.</summary>
    None,

    /// <summary>What lies in its clip area.</summary>
    Hard,

    /// <summary>The same, fading towards the edges.</summary>
    Soft,

    /// <summary>What its mask covers, which is stretched over the clip area.</summary>
    Mask,
}
