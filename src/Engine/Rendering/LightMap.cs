namespace Engine;

/// <summary>Light baked into a texture, and its direction. Stored for scenes, but not used in rendering.</summary>
public sealed record LightMap(Texture? Color, Texture? Direction);
