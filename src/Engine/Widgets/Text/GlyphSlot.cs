namespace Engine;

/// <summary>A rasterized glyph's location on its page, and its bearings. Lengths are in pixels.</summary>
/// <param name="Uv">Its texture coordinates, from 0 to 1.</param>
/// <param name="Channel">The page's colour channel that holds it.</param>
/// <param name="Left">From the glyph's origin to its left edge.</param>
/// <param name="Bottom">From the baseline up to its bottom edge.</param>
internal readonly record struct GlyphSlot(Rect Uv, int Channel, int Left, int Bottom, int Width, int Height);
