/*
 * Collects the terrain's decoration and edge pieces into one batch per prototype, so that a
 * prototype's index is also the index of its batch. A push takes a slot in a batch and returns it;
 * the caller must keep that slot, since a pop needs it together with the same index. What pushes
 * change reaches a mesh only when the update methods come round to its batch, while drawing goes
 * through all batches each time.
 */
namespace Qorlith;

/// <summary>The terrain's batches: one for each kind of decoration, and one for each kind of edge piece or obstacle.</summary>
internal sealed class SpriteBatches
{
    private readonly WorldData world;
    /// <summary>
    /// The batch of each array whose turn is next. Both outlast the call, so successive updates go
    /// round all batches.
    /// </summary>
    private int nextSprites, nextFixed;

    public SpriteBatches(WorldData world)
    {
        this.world = world;
        float quality = world.world.MeshQuality;
        // Quality thins out decoration only; edge pieces are built with a factor of 1 and keep
        // their full count.
        Sprites = [.. (world.SpriteFactory?.SpriteMeshs ?? []).Select(prototype => MakeBatch(prototype, quality))];
        Fixed = [.. (world.SpriteFactory?.FixedSpriteMeshs ?? []).Select(prototype => MakeBatch(prototype, 1))];
    }

    public MeshCombine[] Sprites { get; private set; }
    public MeshCombine[] Fixed { get; private set; }

    /// <param name="offset">In whole patterns.</param>
    /// <returns>The slot in its batch, or -1 when that is full.</returns>
    public int PushSpriteMeshInfo(TerrainSpriteData data, Vec2Int offset)
    {
        MeshCombine batch = Sprites[data.prototypeIndex];
        int slot = batch.PushObjPoint(data);
        // The item's own place lies within the pattern, so an offset of (2, -1) moves it by twice
        // HRValue.X and back by one HRValue.Y.
        batch.Combine(data, slot, world.HRValue.X * offset.x, world.HRValue.Y * offset.y);
        return slot;
    }

    public void PopSpriteMeshInfo(int prototypeIndex, int index) => Sprites[prototypeIndex].PopObjPoint(index);

    /// <returns>The slot in its batch, or -1 when that is full or there is no such type.</returns>
    public int PushFixedSpriteMeshInfo(int fixed_type, float x, float y, float z)
    {
        // As an unsigned number a negative type becomes huge, so one comparison rejects both ends
        // of the range.
        if ((uint)fixed_type >= Fixed.Length)
            return -1;
        int slot = Fixed[fixed_type].PushObjPoint();
        Fixed[fixed_type].Combine(slot, x, y, z);
        return slot;
    }

    /// <inheritdoc cref="PushFixedSpriteMeshInfo(int, float, float, float)"/>
    public int PushFixedSpriteMeshInfo(int fixed_type, Vec2Int wpos)
    {
        Vector3 at = PlaceOfPiece(wpos);
        return PushFixedSpriteMeshInfo(fixed_type, at.X, at.Y, at.Z);
    }

    public void PopFixedSpriteMeshInfo(int fixed_type, int index)
    {
        if ((uint)fixed_type < Fixed.Length)
            Fixed[fixed_type].PopObjPointNoData(index);
    }

    /// <summary>Where the edge piece of a world tile stands.</summary>
    public Vector3 PlaceOfPiece(Vec2Int wpos)
    {
        float tile = world.LogicBlockSize;
        // With a tile size of 2, tile 5 starts at 10; half a tile more gives its centre, 11,
        // before the world's offset is taken off.
        return new(
            TileMath.Floor(tile * wpos.x) - world.HRValue.Z + tile / 2,
            world.world.Build_Offset_Height,
            TileMath.Floor(tile * wpos.y) - world.HRValue.W + tile / 2);
    }

    /// <summary>Uploads at most one batch of each sort; they take turns.</summary>
    public void UpdateSprites(Vector3 center, float size)
    {
        UpdateNext(Sprites, ref nextSprites, center, size);
        UpdateNext(Fixed, ref nextFixed, center, 4 * size);
    }

    /// <summary>Gives every batch its turn.</summary>
    public void UpdateAllSprites(Vector3 center, float size)
    {
        // The longer array sets the count. The shorter one goes round more than once, which costs
        // little because unchanged batches are skipped.
        for (int i = 0; i < Math.Max(Sprites.Length, Fixed.Length); i++)
            UpdateSprites(center, size);
    }

    public void Draw() => ForEach(static batch => batch.DrawMesh());

    public void DrawNow() => ForEach(static batch => batch.DrawMeshNow());

    public void Destroy()
    {
        ForEach(static batch => batch.Destroy());
        (Sprites, Fixed) = ([], []);
    }

    private static void UpdateNext(MeshCombine[] batches, ref int next, Vector3 center, float size)
    {
        if (batches.Length == 0)
            return;
        MeshCombine batch = batches[next];
        // Moves on before the check, so an unchanged batch uses up its turn too, and a changed one
        // waits at most one round.
        next = (next + 1) % batches.Length;
        if (!batch.NeedUpdateMesh)
            return;
        batch.UpdateMesh(center, size);
        batch.DontNeedUpdateMesh();
    }

    private void ForEach(Action<MeshCombine> act)
    {
        Array.ForEach(Sprites, act);
        Array.ForEach(Fixed, act);
    }

    private MeshCombine MakeBatch(TerrainSpriteMesh prototype, float quality)
    {
        if (prototype.mesh is null || prototype.mat is null)
            throw new InvalidDataException($"A prototype of {world.Name} lacks its mesh or material.");
        // A negative limit in the prototype stands for the world's default. At quality 0.5 a
        // default of 200 gives 100 slots, and however low the quality, one slot remains.
        int count = prototype.maxNumInChunk < 0 ? world.MaxSpriteNumInChunk : prototype.maxNumInChunk;
        int vertices = prototype.maxVCount < 0 ? world.world.MeshCombMaxVCount : prototype.maxVCount;
        return new(
            prototype.mesh, world.MaterialForQuality(prototype.mat), prototype.size, prototype.castShadow ? world.SpriteLayer : 0,
            Math.Max(1, Maths.Round(quality * count)), Maths.Round(quality * vertices));
    }
}
