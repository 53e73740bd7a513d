using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Consecutive widgets of a panel that share their textures, in one mesh and one draw call.</summary>
internal sealed class WidgetBatch
{
    /// <summary>
    /// The alpha by which shaders drop a widget that has faded out, and save its pixels. 0 won't do: a gradient may end in it.
    /// </summary>
    private const float Invisible = -1;

    private readonly Mesh mesh = new() { Name = "widgets" };
    private readonly List<Widget> widgets = [];
    private Material? material, wanted;
    private Texture? texture;
    private GlyphPage? glyphs;
    private bool mustRebuild, isNew, hasMaskedQuads;

    /// <summary>Takes as many widgets as can be batched.</summary>
    /// <returns>How many.</returns>
    public int Fill(ReadOnlySpan<Widget> next)
    {
        widgets.Clear();
        (texture, glyphs, wanted) = (null, null, next[0].CustomMaterial);
        int taken = 0;
        while (taken < next.Length && (taken == 0 || !next[taken].NeedsOwnBatch && !next[0].NeedsOwnBatch) && Takes(next[taken]))
        {
            next[taken].Batch = this;
            widgets.Add(next[taken++]);
        }
        mustRebuild = isNew = true;
        hasMaskedQuads = false;
        return taken;
    }

    public void Clear()
    {
        widgets.Clear();
        mesh.Clear();
    }

    /// <summary>Copies one widget's changes into the mesh.</summary>
    public void Update(Widget widget, WidgetChanges changes)
    {
        int count = widget.Quads.Vertices.Length;
        if (count != widget.VertexCount)
            mustRebuild = true;
        if (!mustRebuild)
            Write(widget, changes);
    }

    public void Draw(Panel panel, in PanelRenderState renderState, bool hasNewState, int queue)
    {
        if (mustRebuild)
            Rebuild();
        widgets[0].TakeQueue(queue);
        if (mesh.Positions.Count == 0 || (wanted?.Shader ?? renderState.Shader) is not { } shader)
            return;
        // Always its own copy: the same material may be drawn in several render queues.
        material ??= new(shader);
        material.Shader = shader;
        material.RenderQueue = queue;
        if (wanted is not null)
            material.Uniforms.CopyFrom(wanted.Uniforms);
        if (hasNewState || isNew || wanted is not null)
            SetValues(renderState);
        RenderPipeline.QueueMesh(mesh, panel.Owner.LocalToWorld, material, panel.Owner.Layer);
    }

    private void SetValues(in PanelRenderState renderState)
    {
        isNew = false;
        if (texture is not null)
            material!.Uniforms.Set("_MainTex", texture);
        if (glyphs is not null)
            material!.Uniforms.Set("_GlyphTex", glyphs.Texture);
        material!.Uniforms.Set("_HasMaskedQuads", hasMaskedQuads);
        renderState.SetOn(material.Uniforms);
    }

    private bool Takes(Widget widget)
    {
        if (!ReferenceEquals(widget.CustomMaterial, wanted) || !Agree(widget.RenderedTexture, texture) || !Agree(widget.Glyphs, glyphs))
            return false;
        texture ??= widget.RenderedTexture;
        glyphs ??= widget.Glyphs;
        return true;

        static bool Agree(object? wanted, object? has) => wanted is null || has is null || ReferenceEquals(wanted, has);
    }

    private void Rebuild()
    {
        mustRebuild = false;
        int vertices = 0;
        foreach (Widget widget in widgets)
        {
            widget.FirstVertex = vertices;
            vertices += widget.VertexCount = widget.Quads.Vertices.Length;
        }
        CollectionsMarshal.SetCount(mesh.Positions, vertices);
        CollectionsMarshal.SetCount(mesh.Normals, vertices);
        CollectionsMarshal.SetCount(mesh.Uvs, vertices);
        CollectionsMarshal.SetCount(mesh.Colors, vertices);
        SetQuads(vertices / 4);
        foreach (Widget widget in widgets)
            Write(widget, WidgetChanges.All);
        mesh.ComputeBounds();
    }

    /// <summary>Two triangles per quad, always in the same pattern.</summary>
    private void SetQuads(int count)
    {
        int known = mesh.Indices.Count / 6;
        CollectionsMarshal.SetCount(mesh.Indices, count * 6);
        Span<int> indices = CollectionsMarshal.AsSpan(mesh.Indices);
        for (int quad = known; quad < count; quad++)
        {
            int first = quad * 4;
            ReadOnlySpan<int> corners = [first, first + 1, first + 2, first + 2, first + 3, first];
            corners.CopyTo(indices[(quad * 6)..]);
        }
    }

    private void Write(Widget widget, WidgetChanges changes)
    {
        ReadOnlySpan<WidgetVertex> from = widget.Quads.Vertices;
        int first = widget.FirstVertex;
        bool reshapes = (changes & WidgetChanges.Shape) != 0;
        if (reshapes || (changes & WidgetChanges.Transform) != 0)
        {
            Span<Vector3> positions = CollectionsMarshal.AsSpan(mesh.Positions)[first..];
            Matrix transform = widget.TransformInPanel;
            for (int i = 0; i < from.Length; i++)
                positions[i] = transform.TransformPoint(from[i].Position);
            mesh.MarkDirty(MeshBuffers.Positions);
            // The bounds only grow until the next rebuild: recomputing them would cost more than drawing a few off-screen quads.
            if (from.Length > 0)
                mesh.Bounds = mesh.Bounds.Union(BoundingBox.FromPoints(positions[..from.Length]));
        }
        if (reshapes || (changes & WidgetChanges.Alpha) != 0)
        {
            Span<Color> colors = CollectionsMarshal.AsSpan(mesh.Colors)[first..];
            float alpha = widget.AlphaInPanel;
            for (int i = 0; i < from.Length; i++)
                colors[i] = from[i].Color.WithAlpha(alpha > 0 ? from[i].Color.A * alpha : Invisible);
            mesh.MarkDirty(MeshBuffers.Colors);
        }
        if (!reshapes)
            return;
        Span<Vector2> uvs = CollectionsMarshal.AsSpan(mesh.Uvs)[first..];
        Span<Vector3> sources = CollectionsMarshal.AsSpan(mesh.Normals)[first..];
        for (int i = 0; i < from.Length; i++)
            uvs[i] = from[i].Uv;
        WriteSources(from, CollectionsMarshal.AsSpan(mesh.Positions)[first..], sources, widget.TransformInPanel is { M01: 0, M10: 0 });
        mesh.MarkDirty(MeshBuffers.Other);
    }

    /// <summary>
    /// Unrotated quads snap to whole pixels, where edges and glyphs are sharp. A glyph moves as a whole, so each of its vertices
    /// carries its offset from the first; other quads may share edges, and must round these alike.
    /// </summary>
    private void WriteSources(
        ReadOnlySpan<WidgetVertex> from, ReadOnlySpan<Vector3> positions, Span<Vector3> sources, bool isVertical)
    {
        for (int i = 0; i < from.Length; i++)
        {
            float source = from[i].Source;
            if (source == WidgetSource.Masked)
            {
                // The material learns of the first one with its next values.
                isNew |= !hasMaskedQuads;
                hasMaskedQuads = true;
                sources[i] = new(source, from[i].MaskUv.X, from[i].MaskUv.Y);
                continue;
            }
            bool isGlyph = source is >= WidgetSource.FirstChannel and < WidgetSource.Plain;
            Vector3 offset = isGlyph ? positions[i] - positions[i & ~3] : default;
            sources[i] = new(isVertical ? source + WidgetSource.Vertical : source, offset.X, offset.Y);
        }
    }
}
