/*
 * Turns the scene's renderers and queued meshes into draw commands for one camera at a time.
 * Append first takes over the camera's state, which the later steps read from fields; then the two
 * Cull overloads test layer, bounds and shader and put the survivors into two parallel lists.
 * Sorting touches only the keys in the order list, which point into the visible list by index, so
 * the visible list must keep its order. AppendVisible then walks the sorted keys, writes instances
 * and commands to the shared frame list, and fits the projector passes in between.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Culls and sorts for one camera, and appends the result to the draw list. Reused for every camera.</summary>
internal sealed class CameraCuller(RenderPipeline pipeline, DrawList frame)
{
    private readonly List<VisibleMesh> visible = [];
    private readonly List<DrawOrder> order = [];
    private Camera camera = null!;
    private Matrix worldToCamera;
    private Frustum frustum;
    private int layers;
    private string? replacement;

    public void Append(Camera camera, in CameraView view)
    {
        this.camera = camera;
        worldToCamera = view.WorldToCamera;
        // The product takes world points to clip space, so the planes lie in world space and world
        // bounds can be tested against them directly.
        frustum = new(view.Projection * view.WorldToCamera);
        layers = camera.CullingMask;
        replacement = camera.Replacement;
        visible.Clear();
        order.Clear();
        foreach (Renderer renderer in CollectionsMarshal.AsSpan(pipeline.Renderers))
            Cull(renderer);
        foreach (ref QueuedMesh queued in CollectionsMarshal.AsSpan(pipeline.QueuedMeshes))
            Cull(ref queued);
        CollectionsMarshal.AsSpan(order).Sort();
        AppendVisible();
    }

    private void Cull(Renderer renderer)
    {
        if (!renderer.IsActive || renderer.IsDestroyed || !Shows(renderer.Owner.Layer) ||
            renderer.SharedMaterial is not { IsDestroyed: false } material)
            return;
        BoundingBox bounds = renderer.WorldBounds;
        if (!frustum.Intersects(WhereDrawn(bounds, material)))
            return;
        // Stamped before the mesh and shader are checked: a renderer in view counts as visible in
        // this frame even when it has nothing to draw, say for want of a replacement shader.
        renderer.VisibleFrame = Clock.FrameCount;
        if (renderer.RenderMesh is not { IsDestroyed: false, Indices.Count: > 0 } mesh || ShaderFor(material) is not { } shader)
            return;
        int matrices = renderer.MatricesIn(frame, camera);
        var seen = new VisibleMesh(mesh, material, shader, renderer.Owner.Layer, bounds, matrices, renderer.ParticleCount);
        if (mesh.Parts is null || CullParts(ref seen, mesh.IsSkinned ? Matrix.Identity : renderer.Owner.LocalToWorld))
            Add(seen, renderer.SortPoint(bounds), renderer.SortingOrder);
    }

    private void Cull(ref QueuedMesh queued)
    {
        if (!Shows(queued.Layer) || queued.Mesh is { IsDestroyed: true } or { Indices.Count: 0 } ||
            !frustum.Intersects(WhereDrawn(queued.Bounds, queued.Material)) || ShaderFor(queued.Material) is not { } shader)
            return;
        // A negative start means that the matrix is not in the frame's list yet. The start is
        // written back through the reference, so the next camera that sees this mesh reuses the
        // rows instead of adding them again.
        if (queued.MatrixStart < 0)
            queued.MatrixStart = frame.AddMatrix(queued.Transform);
        var seen = new VisibleMesh(queued.Mesh, queued.Material, shader, queued.Layer, queued.Bounds, queued.MatrixStart, 0);
        if (queued.Mesh.Parts is null || CullParts(ref seen, queued.Transform))
            Add(seen, queued.Bounds.Center, 0);
    }

    private bool Shows(int layer) => (layers >> layer & 1) != 0;

    /// <summary>The world bend can move a mesh into view though its unbent bounds are outside.</summary>
    private BoundingBox WhereDrawn(in BoundingBox bounds, Material material) =>
        pipeline.Bend is { } bend && Bends(material.Shader) ? bend.Sweep(bounds) : bounds;

    /// <summary>The UI never bends, whatever is rendered in it.</summary>
    private bool Bends(Shader shader) => shader.Bends && !camera.FullResolution;

    private Shader? ShaderFor(Material material) =>
        replacement is null ? material.Shader : pipeline.Shaders.FindReplacement(replacement, material.Shader.Tag);

    /// <summary>Narrows a mesh to its visible parts; false if there are none.</summary>
    private bool CullParts(ref VisibleMesh obj, in Matrix transform)
    {
        int first = frame.IndexRanges.Length;
        foreach (ref readonly MeshPart part in CollectionsMarshal.AsSpan(obj.Mesh.Parts))
        {
            if (frustum.Intersects(WhereDrawn(transform.TransformBounds(part.Bounds), obj.Material)))
                frame.AddIndexRange(part.Indices, first);
        }
        // Touching parts have been joined: with 2 runs already in the list, visible parts at 0 to
        // 30, 30 to 90 and 120 to 150 leave the runs 0 to 90 and 120 to 150, and the range 2..4.
        obj = obj with { IndexRanges = first..frame.IndexRanges.Length };
        // Callers must drop the mesh on false, since an empty range would draw all of it.
        return frame.IndexRanges.Length > first;
    }

    private void Add(VisibleMesh obj, Vector3 sortPoint, int sortingOrder)
    {
        // A replacement shader brings its own queue, so one set on the material has no say then.
        int queue = replacement is null ? obj.Material.RenderQueue : obj.Shader.RenderQueue;
        order.Add(queue < DrawOrder.FirstSortedByDistance
            ? new(visible.Count, queue, obj.Material, obj.Mesh)
            : new(visible.Count, queue, sortingOrder, worldToCamera.TransformPoint(sortPoint).Z));
        visible.Add(obj);
    }

    /// <summary>
    /// Consecutive equal meshes are instanced in one draw call. Projectors apply after opaque meshes, before transparent ones.
    /// </summary>
    private void AppendVisible()
    {
        bool projected = false;
        for (int i = 0; i < order.Count;)
        {
            if (!projected && order[i].IsSortedByDistance)
            {
                // Must come before this mesh's instances are counted, as it appends instances of
                // its own to the same list.
                AppendProjections();
                projected = true;
            }
            VisibleMesh first = visible[order[i].Index];
            int instances = frame.Instances.Length;
            do
                AddInstances(visible[order[i].Index]);
            while (++i < order.Count && first.MergesWith(visible[order[i].Index]));
            // Taken from the growth of the list, not from the number of meshes merged, because a
            // particle mesh adds an instance for each particle.
            int count = frame.Instances.Length - instances;
            Uniforms? received = ReceivedProjector(first)?.Material!.Uniforms;
            foreach (ShaderPass pass in first.Shader.Passes)
                Draw(first, pass, first.Material, instances, count, received);
        }
        if (!projected)
            AppendProjections();
    }

    /// <summary>
    /// Whether to bend follows the mesh's shader even when the material is a projector's, so that
    /// the second drawing lands on the first.
    /// </summary>
    private void Draw(in VisibleMesh obj, ShaderPass pass, Material material, int first, int count, Uniforms? received = null) =>
        frame.Draw(obj.Mesh, pass, material.Uniforms, first, count, Bends(obj.Shader), obj.Particles > 0, obj.IndexRanges, received);

    /// <summary>The projector that the mesh's shader applies itself. A second of that kind gets a pass like any other.</summary>
    private Projector? ReceivedProjector(in VisibleMesh obj)
    {
        if (obj.Shader.Receives is not { } name)
            return null;
        foreach (Projector projector in pipeline.Projectors)
        {
            if (projector.Material is { IsDestroyed: false } material && material.Shader.Name == name && !projector.Ignores(obj.Layer))
                return projector;
        }
        return null;
    }

    private void AddInstances(in VisibleMesh obj)
    {
        // Particles lie 5 rows apart: a start of 100 and 3 particles give 100, 105 and 110. A
        // count of 0 still gives one instance, which AppendProjection matches with its Math.Max.
        frame.AddInstance(obj.Matrices);
        for (int i = 1; i < obj.Particles; i++)
            frame.AddInstance(obj.Matrices + i * DrawList.ParticleRows);
    }

    private void AppendProjections()
    {
        // With replacement shaders the camera renders data, not the scene's appearance.
        if (replacement is not null)
            return;
        foreach (Projector projector in pipeline.Projectors)
        {
            if (projector.Material is { IsDestroyed: false } material)
                AppendProjection(projector, material);
        }
    }

    /// <summary>Draws the meshes in the projector's frustum once more, with the projector's material.</summary>
    private void AppendProjection(Projector projector, Material material)
    {
        Matrix worldToProjector = projector.WorldToProjector;
        material.Uniforms.Set("_Projector", worldToProjector);
        var light = new Frustum(worldToProjector);
        foreach (ref readonly VisibleMesh obj in CollectionsMarshal.AsSpan(visible))
        {
            // Skips what the projector can't touch, meshes drawn after the projections, and a mesh
            // whose own shader already applies this projector, which would otherwise get it twice.
            if (projector.Ignores(obj.Layer) || !light.Intersects(obj.Bounds) ||
                obj.Material.RenderQueue >= DrawOrder.FirstSortedByDistance || ReferenceEquals(ReceivedProjector(obj), projector))
                continue;
            int instances = frame.Instances.Length;
            AddInstances(obj);
            foreach (ShaderPass pass in material.Shader.Passes)
                Draw(obj, pass, material, instances, Math.Max(1, obj.Particles));
        }
    }
}
