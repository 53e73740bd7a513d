using System.Runtime.InteropServices;

namespace Qorlith;

/// <summary>
/// Draws several skinned objects as one mesh that follows the bones of them all. Moving an object costs nothing here; the
/// mesh is rebuilt only after places were taken or freed, and only where a place is new or has shifted.
/// </summary>
public sealed class SMCombiner
{
    private readonly SMSourceMgr sources;
    private readonly SMIns?[] places;
    private readonly List<SMIns> packed;

    /// <summary>What the mesh holds, which lags behind the places until it is rebuilt.</summary>
    private readonly List<Written> written;

    private readonly StackCombineInt freePlaces;
    private readonly SkinnedRenderer renderer;
    private readonly bool isCached;
    private int vertexCount, indexCount, boneCount;
    private bool needsApply, needsRebuild;

    /// <param name="cached">Reserves the memory for all places and keeps it; otherwise <see cref="ClearCache"/> frees what is spare.</param>
    public SMCombiner(SMSourceMgr sources, SceneObject root, CacheDetails details, int layer, WorldData world, bool cached)
    {
        this.sources = sources;
        isCached = cached;
        places = new SMIns[details.CacheSize];
        packed = new(details.CacheSize);
        written = new(details.CacheSize);
        freePlaces = StackCombineInt.Filled(details.CacheSize);

        string name = sources.Mat?.Name ?? "";
        Mesh = new Mesh { Name = $"[3DT]{name}_SM_Mesh", Parts = new(details.CacheSize) };
        if (cached)
            Reserve(details);

        var holder = new SceneObject("SMC_" + name) { Layer = layer };
        holder.SetParent(root, keepWorldTransform: false);
        renderer = holder.Add<SkinnedRenderer>();
        renderer.Mesh = Mesh;
        renderer.SharedMaterial = sources.Mat == null ? null : world.MaterialForQuality(sources.Mat);
        renderer.AnimatesOffscreen = true;
        renderer.Bones = new SceneObject[details.CacheSize * details.BCount];
    }

    public Mesh Mesh { get; }

    /// <returns>The place that the object got; -1 when all are taken.</returns>
    public int Push(int sourceIndex, SkinnedRenderer? model)
    {
        int place = freePlaces.Pop();
        if (place < 0)
            return -1;
        (places[place] ??= new()).Init(place, sources[sourceIndex], model);
        needsApply = true;
        return place;
    }

    public void Pop(int place)
    {
        if (place < 0 || places[place] is not { mVaild: true } taken)
            return;
        taken.Clear();
        freePlaces.Push(place);
        needsApply = true;
    }

    /// <summary>Packs the taken places without gaps, in the order of their numbers.</summary>
    public void Apply()
    {
        if (!needsApply)
            return;
        packed.Clear();
        (vertexCount, indexCount, boneCount) = (0, 0, 0);
        foreach (SMIns? place in places)
        {
            if (place is not { mVaild: true })
                continue;
            place.SetIndex(vertexCount, indexCount, boneCount, out vertexCount, out indexCount, out boneCount);
            packed.Add(place);
        }
        needsApply = false;
        needsRebuild = true;
    }

    /// <summary>Rebuilds the mesh if <see cref="Apply"/> has changed the packing.</summary>
    /// <returns>Whether it did.</returns>
    public bool UpdateMesh(Vector3 bcenter, float bsize)
    {
        if (!needsRebuild)
            return false;
        // Places may have been freed since the packing.
        Apply();
        FitBuffers();
        written.Clear();
        foreach (SMIns place in packed)
        {
            if (place.mState != InsState.IS_NIL)
                Write(place);
            if (place.mBones is not null)
                written.Add(new(place.mSource!, place.mTIndex, place.mBIndex));
        }
        Mesh.MarkDirty(MeshBuffers.All);
        UpdateBounds(bcenter, bsize);
        needsRebuild = false;
        return true;
    }

    /// <summary>Cameras cull by these bounds and never ask the bones, so they must follow the view.</summary>
    public void UpdateBounds(Vector3 center, float halfSize)
    {
        MeshCombine.UpdateMeshBounds(Mesh, center, halfSize);
        renderer.LocalBounds = Mesh.Bounds;
    }

    /// <summary>Finds where each object is now, so that cameras leave out those that are pooled or out of view.</summary>
    public void UpdateParts()
    {
        Mesh.Parts!.Clear();
        foreach (Written place in written)
            Mesh.Parts.Add(new(new(place.FirstIndex, place.Source.TCount), FlatShadow.Include(Measure(place))));
    }

    public void ClearCache()
    {
        if (isCached)
            return;
        Mesh.Positions.TrimExcess();
        Mesh.Normals.TrimExcess();
        Mesh.Uvs.TrimExcess();
        Mesh.Weights.TrimExcess();
        Mesh.Indices.TrimExcess();
        Mesh.BindPoses.TrimExcess();
    }

    /// <summary>A vertex lies between the points to which its bones would take it alone.</summary>
    private BoundingBox Measure(Written place)
    {
        BoundingBox? all = null;
        for (int i = place.FirstBone; i < place.FirstBone + place.Source.BCount; i++)
        {
            Matrix bone = (renderer.Bones[i] ?? renderer.Owner).LocalToWorld;
            BoundingBox moved = Matrix.MultiplyAffine(bone, Mesh.BindPoses[i]).TransformBounds(place.Source.Bounds);
            all = all?.Union(moved) ?? moved;
        }
        return all ?? place.Source.Bounds;
    }

    private void Reserve(CacheDetails details)
    {
        int vertices = details.CacheSize * details.VCount;
        Mesh.Positions.Capacity = vertices;
        Mesh.Normals.Capacity = vertices;
        Mesh.Uvs.Capacity = vertices;
        Mesh.Weights.Capacity = vertices;
        Mesh.Indices.Capacity = details.CacheSize * details.TCount;
        Mesh.BindPoses.Capacity = details.CacheSize * details.BCount;
    }

    /// <summary>The mesh ends with its last place: a tail of empty triangles would still be uploaded and skinned.</summary>
    private void FitBuffers()
    {
        CollectionsMarshal.SetCount(Mesh.Positions, vertexCount);
        CollectionsMarshal.SetCount(Mesh.Normals, vertexCount);
        CollectionsMarshal.SetCount(Mesh.Uvs, vertexCount);
        CollectionsMarshal.SetCount(Mesh.Weights, vertexCount);
        CollectionsMarshal.SetCount(Mesh.Indices, indexCount);
        CollectionsMarshal.SetCount(Mesh.BindPoses, boneCount);
        if (renderer.Bones.Length < boneCount)
            Array.Resize(ref renderer.Bones, boneCount);
        renderer.Bones.AsSpan(boneCount).Clear();
    }

    private void Write(SMIns place)
    {
        SMSource source = place.mSource!;
        place.ResetState();
        if (place.mBones is null || source.Bs.Length != source.VCount)
        {
            // What an earlier object left in this range must not be drawn.
            Range(Mesh.Indices, place.mTIndex, source.TCount).Clear();
            MapLog.ErrorOnce("WWWWWWWWWWWWWWWWWWWWorld 緩存出錯 " + source.Name);
            return;
        }
        source.Vs.CopyTo(Range(Mesh.Positions, place.mVIndex, source.VCount));
        source.Ns.CopyTo(Range(Mesh.Normals, place.mVIndex, source.VCount));
        source.Us.CopyTo(Range(Mesh.Uvs, place.mVIndex, source.VCount));
        source.Bps.CopyTo(Range(Mesh.BindPoses, place.mBIndex, source.BCount));
        place.mBones.CopyTo(renderer.Bones, place.mBIndex);
        CopyWeights(source.Bs, Range(Mesh.Weights, place.mVIndex, source.VCount), place.mBIndex);
        CopyIndices(source.Ts, Range(Mesh.Indices, place.mTIndex, source.TCount), place.mVIndex);
    }

    private static void CopyWeights(ReadOnlySpan<BoneWeights> from, Span<BoneWeights> to, int firstBone)
    {
        from.CopyTo(to);
        foreach (ref BoneWeights weights in to)
        {
            weights.Bone0 += firstBone;
            weights.Bone1 += firstBone;
            weights.Bone2 += firstBone;
            weights.Bone3 += firstBone;
        }
    }

    private static void CopyIndices(ReadOnlySpan<int> from, Span<int> to, int firstVertex)
    {
        for (int i = 0; i < from.Length; i++)
            to[i] = from[i] + firstVertex;
    }

    private static Span<T> Range<T>(List<T> buffer, int start, int count) => CollectionsMarshal.AsSpan(buffer).Slice(start, count);

    private readonly record struct Written(SMSource Source, int FirstIndex, int FirstBone);
}
