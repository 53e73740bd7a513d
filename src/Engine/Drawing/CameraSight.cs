/*
 * Tests renderers and loose meshes against a camera's layers and frustum, sorts what is left and
 * writes it to the frame as instanced draws. Append sets the camera's state, the Look methods fill
 * the two lists through Add, and AppendSeen reads them once they are sorted. Projections go
 * between the solid things and the see-through ones. The lists and fields are shared by all the
 * methods and hold for one camera at a time, so calls must not overlap.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Finds what one camera sees, and appends it to the frame in the right order. Used again for every camera.</summary>
internal sealed class CameraSight(Drawing drawing, DrawList frame)
{
    /// <summary>
    /// Stays in the order of finding, because the entries of the other list point into it by index.
    /// Only that list is sorted.
    /// </summary>
    private readonly List<SeenMesh> seen = [];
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
        // The product takes a point from the world to the camera first and then through the
        // projection, so world bounds can be tested directly.
        frustum = new(view.Projection * view.WorldToCamera);
        layers = camera.Layers;
        replacement = camera.Replacement;
        seen.Clear();
        order.Clear();
        foreach (Renderer renderer in CollectionsMarshal.AsSpan(drawing.Renderers))
            Look(renderer);
        // Taken by reference, so that Look can store the matrix index in the list itself. The list
        // must not change its length meanwhile.
        foreach (ref LooseMesh loose in CollectionsMarshal.AsSpan(drawing.LooseMeshes))
            Look(ref loose);
        CollectionsMarshal.AsSpan(order).Sort();
        AppendSeen();
    }

    private void Look(Renderer renderer)
    {
        if (!renderer.IsOn || renderer.IsGone || !Shows(renderer.Owner.Layer) || renderer.SharedMaterial is not { IsGone: false } material)
            return;
        Box bounds = renderer.WorldBounds;
        if (!frustum.Touches(WhereDrawn(bounds, material)))
            return;
        // Set before the mesh is checked, so a renderer in view counts as seen even with nothing
        // to draw. Drawing compares this number with the current frame to tell the components.
        renderer.SeenFrame = Clock.FrameCount;
        if (renderer.DrawnMesh is { IsGone: false, Indices.Count: > 0 } mesh && ShaderFor(material) is { } shader)
            Add(new(mesh, material, shader, renderer.Owner.Layer, bounds, renderer.MatricesIn(frame, camera), renderer.ParticleCount), renderer.SortPoint(bounds), renderer.SortingOrder);
    }

    private void Look(ref LooseMesh loose)
    {
        if (!Shows(loose.Layer) || loose.Mesh is { IsGone: true } or { Indices.Count: 0 } || !frustum.Touches(WhereDrawn(loose.Bounds, loose.Material)) ||
            ShaderFor(loose.Material) is not { } shader)
            return;
        // A negative start means that no camera has added the matrix in this frame. The first one
        // that sees the mesh does, and later ones use the same index.
        if (loose.MatrixStart < 0)
            loose.MatrixStart = frame.AddMatrix(loose.Place);
        Add(new(loose.Mesh, loose.Material, shader, loose.Layer, loose.Bounds, loose.MatrixStart, 0), loose.Bounds.Center, 0);
    }

    /// <summary>
    /// One bit for each layer: with layers = 5, binary 101, layers 0 and 2 show and layer 1
    /// doesn't.
    /// </summary>
    private bool Shows(int layer) => (layers >> layer & 1) != 0;

    /// <summary>What the world bend moves can be in view though its place isn't.</summary>
    private Box WhereDrawn(in Box bounds, Material material) =>
        drawing.Bend is { } bend && Bends(material.Shader) ? bounds.With(bend.Displace(bounds.Center)) : bounds;

    /// <summary>A screen stays flat, whatever stands on it.</summary>
    private bool Bends(Shader shader) => shader.Bends && !camera.AtWindowSize;

    private Shader? ShaderFor(Material material) =>
        replacement is null ? material.Shader : drawing.Shaders.FindReplacement(replacement, material.Shader.Tag);

    private void Add(in SeenMesh thing, Vector3 sortPoint, int sortingOrder)
    {
        // Below the limit, material and mesh go into the order, which brings things that can be
        // merged together. From the limit on, the sorting order and the depth in camera space
        // count instead. The index is seen.Count, so this must come before the thing is added to
        // seen.
        int queue = replacement is null ? thing.Material.RenderQueue : thing.Shader.RenderQueue;
        order.Add(queue < DrawOrder.FirstSortedByDistance
            ? new(seen.Count, queue, thing.Material, thing.Mesh)
            : new(seen.Count, queue, sortingOrder, worldToCamera.Point(sortPoint).Z));
        seen.Add(thing);
    }

    /// <summary>Equal neighbours become one draw. Projectors shine on what is solid, before anything see-through.</summary>
    private void AppendSeen()
    {
        bool projected = false;
        for (int i = 0; i < order.Count;)
        {
            // The first entry sorted by distance marks the end of the solid things.
            if (!projected && order[i].IsSortedByDistance)
            {
                AppendProjections();
                projected = true;
            }
            SeenMesh first = seen[order[i].Index];
            int instances = frame.Instances.Length;
            // Takes in the run of neighbours that merge with its first thing. If three equal
            // crates come before a lamp, this yields one draw with three instances, and the lamp
            // begins the next run.
            do
                AddInstances(seen[order[i].Index]);
            while (++i < order.Count && first.MergesWith(seen[order[i].Index]));
            // Counted from the frame and not from the run, since a thing with particles adds
            // several instances.
            int count = frame.Instances.Length - instances;
            foreach (ShaderPass pass in first.Shader.Passes)
                frame.Draw(first.Mesh, pass, first.Material.Values, instances, count, Bends(first.Shader), first.Particles > 0);
        }
        // Nothing was sorted by distance, so the projections are still due.
        if (!projected)
            AppendProjections();
    }

    private void AddInstances(in SeenMesh thing)
    {
        // The first instance is added even when Particles is 0, as for an ordinary mesh. With 3
        // particles, the matrices begin at 0, 1 and 2 times ParticleRows after the start.
        frame.AddInstance(thing.Matrices);
        for (int i = 1; i < thing.Particles; i++)
            frame.AddInstance(thing.Matrices + i * DrawList.ParticleRows);
    }

    private void AppendProjections()
    {
        // With other shaders in place of the scene's own, the camera wants something else than its looks.
        if (replacement is not null)
            return;
        foreach (Projector projector in drawing.Projectors)
        {
            if (projector.Material is { IsGone: false } material)
                AppendProjection(projector, material);
        }
    }

    /// <summary>Draws what stands in the projector's space once more, with the projector's material.</summary>
    private void AppendProjection(Projector projector, Material material)
    {
        Matrix worldToSlide = projector.WorldToSlide;
        material.Values.Set("_Projector", worldToSlide);
        var light = new Frustum(worldToSlide);
        // Goes through what this camera has found, so a thing out of its view gets no projection
        // even if it stands in the projector's space.
        foreach (ref readonly SeenMesh thing in CollectionsMarshal.AsSpan(seen))
        {
            // Here a set bit leaves the layer out, the reverse of the camera's mask.
            if ((projector.IgnoreLayers >> thing.Layer & 1) != 0 || !light.Touches(thing.Bounds) ||
                thing.Material.RenderQueue >= DrawOrder.FirstSortedByDistance)
                continue;
            int instances = frame.Instances.Length;
            AddInstances(thing);
            // Things are not merged here. The count matches what AddInstances has just added: one
            // at least, otherwise one for each particle.
            foreach (ShaderPass pass in material.Shader.Passes)
                frame.Draw(thing.Mesh, pass, material.Values, instances, Math.Max(1, thing.Particles), Bends(thing.Shader), thing.Particles > 0);
        }
    }
}
