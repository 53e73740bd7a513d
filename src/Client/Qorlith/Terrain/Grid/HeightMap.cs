using Engine;

namespace Qorlith;

/// <summary>An image of the terrain: red is its height, green its shade. Pixels lie column by column, with x mirrored.</summary>
internal sealed record HeightMap(int Width, int Height, Color[] Pixels);
