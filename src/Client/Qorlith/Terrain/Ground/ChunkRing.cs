namespace Qorlith;

/// <summary>
/// The ground: three by three chunks in one mesh. The camera always stands in the middle one, because the row that it leaves
/// behind is moved to the front.
/// </summary>
internal sealed class ChunkRing
{
    private const int Side = 3;
    private const int Middle = 4;

    private readonly float chunkSize;
    private int mCurChunkIndex;

    /// <param name="start">Of the middle chunk, in chunks.</param>
    public ChunkRing(WorldData world, Vector2 start)
    {
        chunkSize = world.ChunkSize;
        Mesh = MeshCombine.MakeSlots(world.ChunkMesh, Side * Side, "[3DT]WorldData_Mesh");
        Chunks = [.. Enumerable.Range(0, Side * Side).Select(index => new Chunk(index, world))];
        Center = Chunks[Middle];
        LayOut(start);
    }

    public Mesh Mesh { get; }
    public Chunk[] Chunks { get; }
    public Chunk Center { get; private set; }

    public bool IsIdle => Array.TrueForAll(Chunks, static chunk => chunk.State == ChunkUpdateState.CUS_NIL);

    /// <returns>Whether the centre has changed.</returns>
    public bool Follow(Vector3 pos)
    {
        if (WorldData.RectContains(Center.CenterRect, pos.X, pos.Z))
            return false;
        Vector2 from = Center.localPos;
        RenewDecoration(Center);
        Chunk? next = ChunkAt(pos);
        Vector2 step = next is null ? default : next.localPos - from;
        if (next is null || step.X != 0 && step.Y != 0)
        {
            LayOut(new(Maths.Round(pos.X / chunkSize), Maths.Round(pos.Z / chunkSize)));
            return true;
        }
        foreach (Chunk chunk in Chunks)
        {
            if (Vector2.Dot(step, from - chunk.localPos) > 0)
                chunk.UpdateLocalPos(chunk.localPos.X + Side * step.X, chunk.localPos.Y + Side * step.Y);
        }
        Center = next;
        RenewDecoration(next);
        return true;
    }

    /// <summary>Brings the vertices of moved chunks to their new places.</summary>
    /// <returns>Whether there were any.</returns>
    public bool UpdateMesh()
    {
        bool changed = false;
        foreach (Chunk chunk in Chunks)
        {
            if (chunk.State != ChunkUpdateState.CUS_CHUNK_MESH)
                continue;
            chunk.UpdateMesh(Mesh);
            changed = true;
        }
        if (changed)
        {
            Mesh.MarkDirty(MeshBuffers.Positions | MeshBuffers.Colors);
            MeshCombine.UpdateMeshBounds(Mesh, Center.WorldPos, Side * chunkSize / 2);
            MeshCombine.UpdateParts(Mesh, Chunks.Length);
        }
        return changed;
    }

    /// <summary>One chunk takes a step with its decoration; they take turns.</summary>
    public void UpdateChunkSprite()
    {
        Chunks[mCurChunkIndex].UpdateSprite();
        mCurChunkIndex = (mCurChunkIndex + 1) % Chunks.Length;
    }

    public void Destroy()
    {
        foreach (Chunk chunk in Chunks)
            chunk.Destroy();
        Mesh.Destroy();
    }

    private static void RenewDecoration(Chunk chunk)
    {
        if (chunk.State != ChunkUpdateState.CUS_CHUNK_MESH)
            chunk.State = ChunkUpdateState.CHS_CHUNK_SPRITE;
    }

    private Chunk? ChunkAt(Vector3 pos)
    {
        foreach (Chunk chunk in Chunks)
        {
            if (WorldData.RectContains(chunk.MeshRect, pos.X, pos.Z))
                return chunk;
        }
        return null;
    }

    private void LayOut(Vector2 middle)
    {
        for (int i = 0; i < Chunks.Length; i++)
            Chunks[i].UpdateLocalPos(middle.X + WorldData.ChunkMatrix[i].X, middle.Y + WorldData.ChunkMatrix[i].Y);
        Center = Chunks[Middle];
    }
}
