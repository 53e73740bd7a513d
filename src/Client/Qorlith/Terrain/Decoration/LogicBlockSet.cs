namespace Qorlith;

/// <summary>The tiles of one chunk: decides which of them get an edge piece, which decoration, and which nothing.</summary>
public sealed class LogicBlockSet(Chunk chunk, WorldData world)
{
    private readonly int mWCount = (int)(chunk.MeshRect.Width / world.LogicBlockSize);
    private readonly int mHCount = (int)(chunk.MeshRect.Height / world.LogicBlockSize);

    private Vector3 FirstCenter => chunk.MeshRect.MinPoint + new Vector3(world.LogicBlockSize / 2, 0, world.LogicBlockSize / 2);
    private Vec2Int FirstTile => world.LBlockMap.WorldPos2WLogicPos(FirstCenter, world);
    private Vec2Int FirstPatternTile => world.LBlockMap.WorldPos2LogicPos(FirstCenter, world);

    /// <summary>Queues what the chunk shows. Only the centre chunk has decoration.</summary>
    public void Update(bool update_fixed)
    {
        (Vec2Int first, Vec2Int pattern) = (FirstTile, FirstPatternTile);
        bool isCenter = world.CenterChunk == chunk;
        for (int a = 0; a < mWCount; a++)
        {
            for (int b = 0; b < mHCount; b++)
            {
                int wx = first.x + a, wy = first.y + b;
                (int sx, int sy) = (wx, wy);
                if (HMMeshTool.isMainServerBorder(ref sx, ref sy, world) && update_fixed)
                    chunk.SpriteChunk.AddFixedSprite(WorldData.GetFixedBorder(sx, sy, world), wx, wy);
                else if (isCenter && !Main.Instance.isOccupied((int)WorldObjectType.ALL, sx, sy))
                    AddSprites(world.LBlockMap.LogicPos2Index(pattern.x + a, pattern.y + b), wx, wy);
            }
        }
    }

    /// <summary>Removes the decoration of tiles on which something is built.</summary>
    public void HideSpriteForBuild()
    {
        (Vec2Int first, Vec2Int pattern) = (FirstTile, FirstPatternTile);
        for (int a = 0; a < mWCount; a++)
        {
            for (int b = 0; b < mHCount; b++)
            {
                if (world.WBlockMap.GetBuild(new Vec2Int(first.x + a, first.y + b)) > 0)
                    chunk.SpriteChunk.HideSprite(world.LBlockMap.LogicPos2Index(pattern.x + a, pattern.y + b));
            }
        }
    }

    /// <summary>Turns a world tile into one of this chunk; an axis on which it lies outside becomes -1.</summary>
    public void WorldPos2LocalPos(ref Vec2Int wpos)
    {
        Vec2Int first = FirstTile;
        int x = wpos.x - first.x, y = wpos.y - first.y;
        wpos = new((uint)x < mWCount ? x : -1, (uint)y < mHCount ? y : -1);
    }

    /// <summary>Wraps a tile into the world.</summary>
    public Vec2Int GetWLocalPos(Vec2Int wpos) =>
        new(TileMath.Mod(wpos.x, world.LogicServerSizeX), TileMath.Mod(wpos.y, world.LogicServerSizeY));

    private void AddSprites(int patternIndex, int wx, int wy)
    {
        foreach (TerrainSpriteData sprite in world.SpriteFactory?.SpritesMap[patternIndex] ?? [])
            chunk.SpriteChunk.AddSprite(sprite, world.LBlockMap, wx, wy);
    }
}
