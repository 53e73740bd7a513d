namespace Engine;

/// <summary>One sprite of an atlas. Lengths are in pixels.</summary>
[Serialized]
public sealed class AtlasEntry
{
    /// <summary>From the texture's lower left.</summary>
    public Rect Area;

    public Edges Border;

    /// <summary>The transparent margin that was trimmed; the sprite is drawn as if it were there.</summary>
    public Edges Padding;
}
