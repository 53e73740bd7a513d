namespace Engine;

/// <summary>
/// Many sprites on one texture, so that widgets that show them share a draw call. Its file names them:
/// <code>{"type": "Atlas", "texture": "ui/common", "sprites": {"frame": {"area": [0, 0, 64, 64], "border": {"left": 8, "right": 8}}}}</code>
/// </summary>
public sealed class Atlas : DataAsset
{
    public Texture? Texture;

    /// <summary>A custom material for widgets that draw its sprites.</summary>
    public Material? Material;

    /// <summary>Units per pixel: less than 1 for high-resolution art.</summary>
    public float PixelSize = 1;

    public Dictionary<string, AtlasEntry> Sprites = [];

    private readonly Dictionary<string, SpriteAsset> found = [];

    /// <summary>The sprite of this name, or null.</summary>
    public SpriteAsset? Find(string name)
    {
        if (found.TryGetValue(name, out SpriteAsset? sprite))
            return sprite;
        if (Texture is null || !Sprites.TryGetValue(name, out AtlasEntry? entry))
            return null;
        return found[name] = new(Texture, entry.Area) { Name = name, Border = entry.Border, Padding = entry.Padding, PixelSize = PixelSize };
    }
}
