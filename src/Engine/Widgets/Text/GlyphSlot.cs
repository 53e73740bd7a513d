namespace Engine;

/// <summary>Where a drawn glyph is, and how it stands to the point at which it is written. Lengths are in pixels.</summary>
/// <param name="Uv">Its part of the page, from 0 to 1.</param>
/// <param name="Channel">The page's colour channel that has it.</param>
/// <param name="Left">From the glyph's point to its left edge.</param>
/// <param name="Bottom">From the line that letters stand on up to its lower edge.</param>
internal readonly record struct GlyphSlot(Rect Uv, int Channel, int Left, int Bottom, int Width, int Height);
