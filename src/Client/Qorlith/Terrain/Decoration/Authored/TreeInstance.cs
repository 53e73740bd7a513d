using Engine;

namespace Qorlith;

/// <summary>A decoration item as it is authored.</summary>
/// <param name="Position">From 0 to 1 across the terrain; its y runs against the world's z.</param>
internal readonly record struct TreeInstance(Vector2 Position, int PrototypeIndex, float HeightScale);
