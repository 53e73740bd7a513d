using System.Runtime.InteropServices;

namespace Qorlith;

/// <summary>One square of the ring of ground around the camera.</summary>
public sealed class Chunk
{
    /// <summary>A camera that trembles on a chunk's edge mustn't move the ring back and forth.</summary>
    private const float CenterMargin = 1.01f;

    private readonly Mesh template;

    internal Chunk(int index, WorldData world)
    {
        (Index, worldData, template) = (index, world, world.ChunkMesh);
        SetRects();
        SpriteChunk = new(world);
        LBlockSet = new(this, world);
    }

    /// <summary>Its slot in the ground's mesh; -1 once it is destroyed.</summary>
    public int Index { get; private set; }

    public WorldData worldData { get; }
    public LogicBlockSet LBlockSet { get; }
    public ChunkUpdateState State { get; internal set; }
    public int VCount => template.Positions.Count;

    /// <summary>In chunks.</summary>
    public Vector2 localPos { get; private set; }

    public Vector3 WorldPos => new(localPos.X * worldData.ChunkSize, 0, localPos.Y * worldData.ChunkSize);
    public QuadRect MeshRect { get; private set; }

    /// <summary>Its vertices in the ground's mesh, where they were last written.</summary>
    public ReadOnlySpan<Vector3> Result_Vertices => CollectionsMarshal.AsSpan(worldData.WorldMesh!.Positions).Slice(Index * VCount, VCount);

    public ReadOnlySpan<Color> Result_Color => CollectionsMarshal.AsSpan(worldData.WorldMesh!.Colors).Slice(Index * VCount, VCount);

    /// <summary>While the camera is in here, this chunk stays the centre.</summary>
    internal QuadRect CenterRect { get; private set; }

    internal TerrainSpriteChunk SpriteChunk { get; }

    public Color GetColor(int index) => template.Colors.Count == VCount ? template.Colors[index] : Color.Clear;

    public void UpdateLocalPos(float x, float y)
    {
        localPos = new(x, y);
        SetRects();
        State = ChunkUpdateState.CUS_CHUNK_MESH;
    }

    /// <summary>Writes its vertices into its slot of the ground's mesh.</summary>
    internal void UpdateMesh(Mesh ground)
    {
        int first = Index * VCount;
        Span<Vector3> positions = CollectionsMarshal.AsSpan(ground.Positions).Slice(first, VCount);
        HMMeshTool.HeighMap2MeshSimple(CollectionsMarshal.AsSpan(template.Positions), positions, WorldPos);
        for (int i = 0; i < VCount; i++)
            ground.Colors[first + i] = GetColor(i);
        State = ChunkUpdateState.CHS_CHUNK_SPRITE;
    }

    /// <summary>One of the two steps that renew its decoration.</summary>
    internal void UpdateSprite()
    {
        if (State == ChunkUpdateState.CHS_CHUNK_SPRITE)
        {
            SpriteChunk.Reset();
            LBlockSet.Update(update_fixed: true);
            State = ChunkUpdateState.CHS_CHANGE;
        }
        else if (State == ChunkUpdateState.CHS_CHANGE)
        {
            SpriteChunk.FillSprite();
            // Buildings that came first would have trees in them until the view moves.
            LBlockSet.HideSpriteForBuild();
            State = ChunkUpdateState.CUS_NIL;
        }
    }

    internal void Destroy()
    {
        Index = -1;
        SpriteChunk.Destroy();
        State = ChunkUpdateState.CUS_NIL;
    }

    private void SetRects()
    {
        float size = worldData.ChunkSize;
        MeshRect = new(WorldPos.X, WorldPos.Z, size, size);
        CenterRect = new(WorldPos.X, WorldPos.Z, size * CenterMargin, size * CenterMargin);
    }
}
