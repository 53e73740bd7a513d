namespace Qorlith;

/// <summary>All decoration of the terrain's pattern, and the prototypes that it and the fixed pieces are copies of.</summary>
public class TerrainSpriteFactory : DataAsset
{
    public TerrainSpriteMesh[] SpriteMeshs = [];

    /// <summary>By type: 0 to 3 are the world's corners, 4 and 5 its edges, the rest obstacles.</summary>
    public TerrainSpriteMesh[] FixedSpriteMeshs = [];

    [Serialized] internal TerrainSpriteData[] Sprites = [];

    /// <summary>The items of each pattern index, or null where it has none.</summary>
    internal TerrainSpriteData[]?[] SpritesMap { get; private set; } = [];

    public void InitEx(WorldData world)
    {
        SpritesMap = new TerrainSpriteData[]?[world.LogicWCount * world.LogicHCount];
        foreach (TerrainSpriteData sprite in Sprites)
        {
            if ((uint)sprite.posIndex < SpritesMap.Length)
                (SpritesMap[sprite.posIndex] ??= new TerrainSpriteData[sprite.count])[sprite.localIndex] = sprite;
        }
    }

    public void Clear() => SpritesMap = [];
}
