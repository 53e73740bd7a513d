using Engine;

namespace Qorlith;

/// <summary>The piece of land that repeats across the world, as the authoring routines need to know it.</summary>
/// <param name="Width">In tiles, as is <paramref name="Height"/>.</param>
/// <param name="Range">In world units.</param>
internal readonly record struct TerrainPattern(float TileSize, int Width, int Height, Rect Range);
