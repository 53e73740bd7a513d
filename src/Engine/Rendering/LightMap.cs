namespace Engine;

/// <summary>Light baked into a texture, and where it came from. Kept for scenes; nothing is drawn from it.</summary>
public sealed record LightMap(Texture? Color, Texture? Direction);
