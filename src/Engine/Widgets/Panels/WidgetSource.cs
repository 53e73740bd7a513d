namespace Engine;

/// <summary>Where the widget shader gets a quad's picture: widgets of one atlas and their texts are one draw.</summary>
internal static class WidgetSource
{
    /// <summary>The atlas or texture.</summary>
    public const float Texture = 0;

    /// <summary>A channel of the glyph page: this one and the three after it.</summary>
    public const float FirstChannel = 1;

    /// <summary>The quad's colour alone.</summary>
    public const float Plain = 5;

    /// <summary>The texture, cut out by the alpha of another part of it.</summary>
    public const float Masked = 6;

    /// <summary>Added for quads that stand upright, and so may be moved to whole pixels.</summary>
    public const float Vertical = 8;
}
