/*
 * Pools a fixed number of march lines and gathers them into a single draw call. Push and
 * Push4OnlyLine take a free slot and let its TLine build its own vertex arrays; Pop hides the line
 * and gives the slot back. Neither touches the mesh: they set needsApply, and the next Apply
 * copies the changed slots, so many changes cost one pass. DrawLine queues whatever the last Apply
 * left there.
 */
using System.Runtime.InteropServices;

namespace Qorlith;

/// <summary>All lines of the map as one mesh, in which each slot owns a fixed range.</summary>
public sealed class TLineManager
{
    private readonly WorldData world;
    private readonly Material? material;
    private readonly int layer;
    private readonly StackCombineInt freeSlots;
    /// <summary>
    /// Set whenever a slot is taken, freed or changed from outside, and cleared only at the end of
    /// Apply.
    /// </summary>
    private bool needsApply;

    public TLineManager(WorldData world, int slotCount, TLineSetting setting, int layer)
    {
        this.world = world;
        this.layer = layer;
        material = setting.mat;
        Lines = new TLine[slotCount];
        freeSlots = StackCombineInt.Filled(slotCount);

        // The lists get their full length here because Copy writes into them by offset and never
        // grows them. For example, 10 slots of 20 points reserve 200 points, whether or not the
        // slots are used.
        int points = slotCount * setting.point_num;
        CollectionsMarshal.SetCount(Mesh.Positions, points * TLine.VerticesPerPoint);
        CollectionsMarshal.SetCount(Mesh.Normals, points * TLine.VerticesPerPoint);
        CollectionsMarshal.SetCount(Mesh.Uvs, points * TLine.VerticesPerPoint);
        CollectionsMarshal.SetCount(Mesh.Colors, points * TLine.VerticesPerPoint);
        CollectionsMarshal.SetCount(Mesh.Indices, points * TLine.IndicesPerPoint);
    }

    /// <summary>By slot; a line is made when its slot is first used.</summary>
    public TLine?[] Lines { get; }

    public Mesh Mesh { get; } = new() { Name = "[3DT]TLineManager_Mesh", Parts = [] };

    /// <summary>Adds a march: a line with a vehicle that travels by server time.</summary>
    /// <returns>Null when every slot is taken.</returns>
    public TLine? Push(int id, Vector3 start, Vector3 end, Vec2Int targetPos, Color color, float speed, int plane_type,
        int type, int status, int entryType, int cur_time, int start_time, int total_time, bool isEffect)
    {
        TLine? line = TakeSlot();
        line?.Set(id, start, end, targetPos, color, speed, plane_type, type, status, entryType, cur_time, start_time, total_time, isEffect);
        return line;
    }

    /// <summary>Adds a line without a vehicle.</summary>
    /// <returns>Null when every slot is taken.</returns>
    public TLine? Push4OnlyLine(Vector3 start, Vector3 end, Color color, float speed)
    {
        TLine? line = TakeSlot();
        line?.SetOnlyLine(start, end, color, speed);
        return line;
    }

    public void Pop(TLine line)
    {
        // A line no longer in use is ignored: pushing its index a second time would hand one slot
        // to two marches.
        if (line.Index < 0 || !line.Vaild)
            return;
        line.Hide();
        freeSlots.Push(line.Index);
        needsApply = true;
    }

    /// <summary>Copies the slots that have changed into the mesh.</summary>
    public void Apply()
    {
        if (!needsApply)
            return;
        foreach (TLine? line in Lines)
        {
            if (line is { NeedUpdate: true })
                Copy(line);
        }
        Mesh.MarkDirty(MeshBuffers.All);
        // Must follow the copying, since it reads the mesh's colours and positions to leave out
        // slots that are wholly transparent.
        MeshCombine.UpdateParts(Mesh, Lines.Length);
        // The box reaches three chunks from the centre to each side: a chunk size of 10 gives 60
        // across.
        UpdateBound(world.CenterPos, world.ChunkSize * 3);
        if (world.world.VehiceSMC != null)
            world.world.VehiceSMC.Apply();
        needsApply = false;
    }

    public void Update()
    {
        foreach (TLine? line in Lines)
            line?.Update();
    }

    public void UpdateBound(Vector3 center, float halfSize) => MeshCombine.UpdateMeshBounds(Mesh, center, halfSize);

    /// <summary>Draws all lines in this frame.</summary>
    public void DrawLine()
    {
        if (material != null)
            RenderPipeline.QueueMesh(Mesh, Matrix.Identity, material, layer);
    }

    /// <summary>
    /// TTrail calls this when a march starts, waits or arrives, which changes its line without
    /// passing through Push or Pop.
    /// </summary>
    public void ForceApply() => needsApply = true;

    private TLine? TakeSlot()
    {
        int slot = freeSlots.Pop();
        if (slot < 0)
            return null;
        needsApply = true;
        // The TLine stays in its slot after Pop and serves the next march there, so a reference
        // kept past Pop may later show another march.
        return Lines[slot] ??= new TLine(slot, world);
    }

    private void Copy(TLine line)
    {
        // The target span runs on to the end of the buffer, so an array longer than its slot would
        // spill into the next line.
        line.Ns.CopyTo(CollectionsMarshal.AsSpan(Mesh.Normals)[line.VIndex..]);
        if (!line.NeedUpdateLine)
        {
            line.Vs.CopyTo(CollectionsMarshal.AsSpan(Mesh.Positions)[line.VIndex..]);
            line.Us.CopyTo(CollectionsMarshal.AsSpan(Mesh.Uvs)[line.VIndex..]);
            line.Cs.CopyTo(CollectionsMarshal.AsSpan(Mesh.Colors)[line.VIndex..]);
            line.Ts.CopyTo(CollectionsMarshal.AsSpan(Mesh.Indices)[line.TIndex..]);
        }
        line.Reset();
    }
}
