namespace Engine;

/// <summary>An image for widgets: a region of an atlas, or a PNG file of its own.</summary>
/// <param name="texture">The texture that holds it.</param>
/// <param name="area">Its region in pixels from the lower left.</param>
public sealed class SpriteAsset(Texture texture, Rect area) : Asset
{
    public SpriteAsset(Texture texture) : this(texture, new(0, 0, texture.Width, texture.Height))
    {
    }

    public Texture Texture => texture;

    public Rect Area => area;

    /// <summary>The nine-slice border, in pixels.</summary>
    public Edges Border { get; init; }

    /// <summary>Transparent pixels that the atlas has trimmed from around it.</summary>
    public Edges Padding { get; init; }

    /// <summary>Its texture coordinates, from 0 to 1.</summary>
    public Rect Uv => new(area.X / texture.Width, area.Y / texture.Height, area.Width / texture.Width, area.Height / texture.Height);

    /// <summary>Units per pixel: less than 1 for high-resolution art.</summary>
    public float PixelSize { get; init; } = 1;

    /// <summary>In units, with its padding.</summary>
    public Vector2 FullSize =>
        new Vector2(area.Width + Padding.Left + Padding.Right, area.Height + Padding.Bottom + Padding.Top) * PixelSize;

    internal Edges UvBorder => new(
        Border.Left / texture.Width, Border.Right / texture.Width, Border.Bottom / texture.Height, Border.Top / texture.Height);
}
