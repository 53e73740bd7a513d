namespace Qorlith;

/// <summary>An obstacle that is shown.</summary>
/// <param name="spriteid">Its slot in the batch of its type.</param>
/// <param name="wPosx">In object units, in the copy of the world in which it stands; so is <paramref name="wPosy"/>.</param>
public readonly record struct ChunkObstacle(int spriteid, int typeId, float wPosx, float wPosy);
