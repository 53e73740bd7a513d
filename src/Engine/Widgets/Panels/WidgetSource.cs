namespace Engine;

/// <summary>Where the widget shader samples a quad from: sprites of one atlas and their text share a draw call.</summary>
internal static class WidgetSource
{
    /// <summary>The atlas or texture.</summary>
    public const float Texture = 0;

    /// <summary>A channel of the glyph page: this one and the three after it.</summary>
    public const float FirstChannel = 1;

    /// <summary>The quad's colour alone.</summary>
    public const float Plain = 5;

    /// <summary>The texture, masked by the alpha of another region of it.</summary>
    public const float Masked = 6;

    /// <summary>Added for axis-aligned quads, which may snap to whole pixels.</summary>
    public const float Vertical = 8;
}
