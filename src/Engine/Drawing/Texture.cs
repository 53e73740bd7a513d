namespace Engine;

/// <summary>A picture that shaders read; its first row is the lowest.</summary>
public class Texture : Asset
{
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>Shows its pixels as squares instead of blending them.</summary>
    public bool Pixelated { get; set; }

    /// <summary>Repeats beyond its edges instead of stretching them.</summary>
    public bool Repeats { get; set; }
}
