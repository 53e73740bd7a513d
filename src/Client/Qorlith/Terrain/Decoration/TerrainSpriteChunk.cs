namespace Qorlith;

/// <summary>
/// The decoration and edge pieces of one chunk. They are queued in one frame and pushed into the batches in a later one.
/// </summary>
internal sealed class TerrainSpriteChunk
{
    private const int NoSlot = -1;

    private readonly SpriteBatches batches;
    private readonly int limit;

    /// <summary>For each pattern index that was ever pushed: where its items are in <see cref="items"/>, or -1.</summary>
    private int[]?[] mLogicMap;

    private Item[] items;
    private Piece[] pieces;
    private int itemCount, pieceCount;

    public TerrainSpriteChunk(WorldData world)
    {
        batches = world.Batches;
        limit = Math.Max(1, (int)(world.world.MeshQuality * world.MaxSpriteNumInChunk));
        items = new Item[limit];
        pieces = new Piece[world.MaxSpriteNumInChunk];
        mLogicMap = new int[]?[world.LogicWCount * world.LogicHCount];
    }

    /// <summary>Queues an item for a world tile, unless the chunk has all that the quality allows.</summary>
    public void AddSprite(TerrainSpriteData sprite, LogicBlockMap map, int wx, int wy)
    {
        if (itemCount == limit)
            return;
        map.LogicPos2WScale(wx, wy, out Vec2Int period);
        items[itemCount++] = new(sprite, period, NoSlot);
    }

    public void AddFixedSprite(int fixed_type, int wx, int wy) => AddPiece(fixed_type, batches.PlaceOfPiece(new(wx, wy)));

    public void AddFixedSprite(int fixed_type, float x, float y, float z) => AddPiece(fixed_type, new(x, y, z));

    /// <summary>Pushes all that is queued.</summary>
    public void FillSprite()
    {
        for (int i = 0; i < itemCount; i++)
        {
            if (items[i].Sprite is not { } sprite)
                continue;
            items[i].Slot = batches.PushSpriteMeshInfo(sprite, items[i].Period);
            (mLogicMap[sprite.posIndex] ??= NoPlaces(sprite.count))[sprite.localIndex] = i;
        }
        foreach (ref Piece piece in pieces.AsSpan(0, pieceCount))
            piece.Slot = batches.PushFixedSpriteMeshInfo(piece.Type, piece.At.X, piece.At.Y, piece.At.Z);
    }

    /// <summary>Removes the items of one pattern tile.</summary>
    /// <returns>The index, or -1 when this chunk never showed anything there.</returns>
    public int HideSprite(int posIndex)
    {
        if (mLogicMap[posIndex] is not { } places)
            return -1;
        foreach (int place in places)
        {
            if (place >= 0)
                Remove(ref items[place]);
        }
        return posIndex;
    }

    /// <summary>Takes everything out of the batches and forgets it.</summary>
    public void Reset()
    {
        foreach (ref Item item in items.AsSpan(0, itemCount))
            Remove(ref item);
        foreach (Piece piece in pieces.AsSpan(0, pieceCount))
            batches.PopFixedSpriteMeshInfo(piece.Type, piece.Slot);
        (itemCount, pieceCount) = (0, 0);
    }

    public void Destroy() => (items, pieces, mLogicMap, itemCount, pieceCount) = ([], [], [], 0, 0);

    private static int[] NoPlaces(int count)
    {
        int[] places = new int[count];
        Array.Fill(places, -1);
        return places;
    }

    private void AddPiece(int type, Vector3 at) => pieces[pieceCount++] = new(type, at, NoSlot);

    /// <summary>The item may be hidden already, or not pushed yet.</summary>
    private void Remove(ref Item item)
    {
        if (item.Sprite is not { } sprite)
            return;
        if (mLogicMap[sprite.posIndex] is { } places)
            places[sprite.localIndex] = -1;
        batches.PopSpriteMeshInfo(sprite.prototypeIndex, item.Slot);
        item = new(null, default, NoSlot);
    }

    /// <param name="Period">How many whole patterns lie below its tile.</param>
    private record struct Item(TerrainSpriteData? Sprite, Vec2Int Period, int Slot);

    private record struct Piece(int Type, Vector3 At, int Slot);
}
