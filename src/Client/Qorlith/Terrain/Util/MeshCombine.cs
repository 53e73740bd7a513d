using System.Runtime.InteropServices;

namespace Qorlith;

/// <summary>
/// Many copies of one small mesh in one draw. Each copy owns a slot of vertices whose triangles never change: placing it writes
/// positions and colours, removing it makes it transparent. Changes go straight into the result's lists, and reach the device
/// with <see cref="UpdateMesh"/>.
/// </summary>
public class MeshCombine
{
    private readonly Mesh template;
    private readonly Material mShadowMat = new(Shader.Find("ShadowReplace")!);
    private readonly StackCombineInt mValidFlags;
    private readonly TerrainSpriteData?[] mPushObjPoints;
    private readonly float mDSize;
    private readonly int mLayer;

    /// <param name="layer">On layer 0 it stays out of the shadow map.</param>
    /// <param name="max_v">Limits the slots further, but never to none.</param>
    public MeshCombine(Mesh mesh, Material mat, float size, int layer, int max_count, int max_v)
    {
        (template, Mat, mDSize, mLayer) = (mesh, mat, size, layer);
        VCount = mesh.Positions.Count;
        if (max_count * VCount < max_v)
            Capacity = max_count;
        else if (VCount > 0)
            Capacity = Math.Max(max_v, VCount) / VCount;
        mPushObjPoints = new TerrainSpriteData?[Capacity];
        mValidFlags = StackCombineInt.Filled(Capacity);
        ResultMesh = MakeSlots(mesh, Capacity, $"[3DT]{mesh.Name}_CM_Mesh");
    }

    public Material Mat { get; }
    public Mesh ResultMesh { get; }

    /// <summary>Of one copy.</summary>
    public int VCount { get; }

    public int Capacity { get; }

    /// <summary>The slots that are taken.</summary>
    public int Count => Capacity - mValidFlags.Count;

    public bool NeedUpdateMesh { get; private set; }

    /// <summary>Until its update, the device has what an emptied batch held: a piece that is only renewed mustn't blink.</summary>
    private bool IsSeen => Count > 0 || NeedUpdateMesh;

    /// <summary>Gives a mesh a flat box on the ground for bounds: the map's meshes span the view and need no measuring.</summary>
    public static void UpdateMeshBounds(Mesh mesh, Vector3 center, float halfSize) =>
        mesh.Bounds = new(new(center.X, 0, center.Z), new(halfSize, 0, halfSize));

    /// <summary>
    /// Makes a part of each slot that isn't transparent, so that cameras draw only what they see: most of a batch is free or far away.
    /// </summary>
    /// <param name="slots">How many of equal size the mesh consists of.</param>
    internal static void UpdateParts(Mesh mesh, int slots)
    {
        List<MeshPart> parts = mesh.Parts ??= new(slots);
        parts.Clear();
        for (int slot = 0; slot < slots; slot++)
        {
            int vertices = mesh.Positions.Count / slots, indices = mesh.Indices.Count / slots;
            if (IsTransparent(CollectionsMarshal.AsSpan(mesh.Colors).Slice(slot * vertices, vertices)))
                continue;
            var bounds = BoundingBox.FromPoints(CollectionsMarshal.AsSpan(mesh.Positions).Slice(slot * vertices, vertices));
            parts.Add(new(new(slot * indices, indices), FlatShadow.Include(bounds)));
        }
    }

    /// <summary>A mesh with the triangles, normals and texture coordinates of so many copies, none of them placed yet.</summary>
    internal static Mesh MakeSlots(Mesh template, int count, string name)
    {
        var mesh = new Mesh { Name = name, Parts = new(count) };
        int vertices = template.Positions.Count;
        CollectionsMarshal.SetCount(mesh.Positions, vertices * count);
        CollectionsMarshal.SetCount(mesh.Colors, vertices * count);
        CollectionsMarshal.AsSpan(mesh.Positions).Clear();
        CollectionsMarshal.AsSpan(mesh.Colors).Clear();
        mesh.Normals.Capacity = template.Normals.Count * count;
        mesh.Uvs.Capacity = template.Uvs.Count * count;
        mesh.Indices.Capacity = template.Indices.Count * count;
        for (int slot = 0; slot < count; slot++)
        {
            mesh.Normals.AddRange(template.Normals);
            mesh.Uvs.AddRange(template.Uvs);
            foreach (int index in template.Indices)
                mesh.Indices.Add(index + slot * vertices);
        }
        return mesh;
    }

    /// <returns>The slot, or -1 when none is free.</returns>
    public int PushObjPoint()
    {
        int slot = mValidFlags.Pop();
        NeedUpdateMesh |= slot >= 0;
        return slot;
    }

    /// <inheritdoc cref="PushObjPoint()"/>
    internal int PushObjPoint(TerrainSpriteData data)
    {
        int slot = PushObjPoint();
        if (slot >= 0)
            mPushObjPoints[slot] = data;
        return slot;
    }

    /// <summary>Places a piece that has no record.</summary>
    public void Combine(int slot, float x, float y, float z)
    {
        if (slot >= 0)
            Place(slot, 1, new(x, y, z), Color.Clear, isOpaque: true);
    }

    /// <summary>Places a decoration item on the ground, shifted from where its record has it.</summary>
    internal void Combine(TerrainSpriteData? data, int slot, float offsetX, float offsetZ)
    {
        if (data is not null && slot >= 0)
            Place(slot, data.scale, new(data.wPos.X + offsetX, 0, data.wPos.Z + offsetZ), data.Color, isOpaque: true);
    }

    /// <summary>Places every recorded item again, where its record has it.</summary>
    public void Combine()
    {
        for (int slot = 0; slot < Capacity; slot++)
        {
            if (mPushObjPoints[slot] is { } data)
                Place(slot, data.scale, new(data.wPos.X, 0, data.wPos.Z), data.Color, isOpaque: false);
        }
    }

    /// <summary>Frees the slot of a decoration item.</summary>
    public void PopObjPoint(int slot)
    {
        if (slot < 0 || mPushObjPoints[slot] is not { } data)
            return;
        data.ChunkIndex = -1;
        mPushObjPoints[slot] = null;
        PopObjPointNoData(slot);
    }

    /// <summary>Frees the slot of a piece that has no record.</summary>
    public void PopObjPointNoData(int slot)
    {
        if (slot < 0)
            return;
        HideObj(slot);
        mValidFlags.Push(slot);
        NeedUpdateMesh = true;
    }

    public void HideObj(int slot)
    {
        if (slot < 0)
            return;
        foreach (ref Color color in SlotOf(ResultMesh.Colors, slot))
            color.A = 0;
    }

    /// <summary>
    /// Hands the changes to the device. An empty batch does so too: else what it hid last would be back when it is drawn again.
    /// </summary>
    /// <param name="fast">Only the colours have changed.</param>
    public void UpdateMesh(Vector3 center, float halfSize, bool fast = false)
    {
        ResultMesh.MarkDirty(fast ? MeshBuffers.Colors : MeshBuffers.Positions | MeshBuffers.Colors);
        if (!fast)
            UpdateMeshBounds(ResultMesh, center, halfSize);
        UpdateParts(ResultMesh, Capacity);
    }

    public void DontNeedUpdateMesh() => NeedUpdateMesh = false;

    public void DrawMesh()
    {
        if (IsSeen)
            RenderPipeline.QueueMesh(ResultMesh, Matrix.Identity, Mat, mLayer);
    }

    /// <summary>Draws it into the shadow map, whose camera has just rendered.</summary>
    public void DrawMeshNow()
    {
        if (IsSeen && mLayer != 0)
            RenderPipeline.DrawImmediate(ResultMesh, Matrix.Identity, mShadowMat);
    }

    /// <summary>Empties the result. Nothing can be placed afterwards.</summary>
    public void Clear()
    {
        ResultMesh.Clear();
        Array.Clear(mPushObjPoints);
        NeedUpdateMesh = false;
    }

    public void Destroy()
    {
        Clear();
        ResultMesh.Destroy();
        mShadowMat.Destroy();
        mValidFlags.Destroy();
    }

    private static bool IsTransparent(ReadOnlySpan<Color> colors)
    {
        foreach (ref readonly Color color in colors)
        {
            if (color.A > 0)
                return false;
        }
        return true;
    }

    private void Place(int slot, float scale, Vector3 at, Color tint, bool isOpaque)
    {
        Span<Vector3> positions = SlotOf(ResultMesh.Positions, slot);
        Span<Color> colors = SlotOf(ResultMesh.Colors, slot);
        bool hasColors = template.Colors.Count == VCount;
        for (int i = 0; i < VCount; i++)
        {
            positions[i] = template.Positions[i] * (mDSize * scale) + at;
            Color color = hasColors ? template.Colors[i] + tint : tint;
            colors[i] = isOpaque ? color.WithAlpha(1) : color;
        }
    }

    private Span<T> SlotOf<T>(List<T> buffer, int slot) => CollectionsMarshal.AsSpan(buffer).Slice(slot * VCount, VCount);
}
