namespace Engine;

/// <summary>A picture for widgets: a part of an atlas, or a PNG file of its own.</summary>
/// <param name="texture">What it is on.</param>
/// <param name="area">Its part of the texture in pixels from the lower left.</param>
public sealed class SpriteAsset(Texture texture, Rect area) : Asset
{
    public SpriteAsset(Texture texture) : this(texture, new(0, 0, texture.Width, texture.Height))
    {
    }

    public Texture Texture => texture;

    public Rect Area => area;

    /// <summary>Pixels that keep their size when it is drawn in nine parts.</summary>
    public Edges Border { get; init; }

    /// <summary>Empty pixels that the atlas has saved around it.</summary>
    public Edges Padding { get; init; }

    /// <summary>Its part of the texture from 0 to 1.</summary>
    public Rect Uv => new(area.X / texture.Width, area.Y / texture.Height, area.Width / texture.Width, area.Height / texture.Height);

    /// <summary>Units that one of its pixels takes: less than 1 for pictures made for fine screens.</summary>
    public float PixelSize { get; init; } = 1;

    /// <summary>In units, with its padding.</summary>
    public Vector2 FullSize =>
        new Vector2(area.Width + Padding.Left + Padding.Right, area.Height + Padding.Bottom + Padding.Top) * PixelSize;

    internal Edges UvBorder => new(
        Border.Left / texture.Width, Border.Right / texture.Width, Border.Bottom / texture.Height, Border.Top / texture.Height);
}
