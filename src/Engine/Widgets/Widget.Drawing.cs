namespace Engine;

public abstract partial class Widget
{
    private WidgetChanges changes = WidgetChanges.All;
    private int transformVersion, pathHash;
    private (Texture? Texture, GlyphPage? Glyphs, Material? Material) drawnWith;

    internal QuadList Quads { get; } = new();

    /// <summary>From its local space to its panel's.</summary>
    internal Matrix TransformInPanel { get; private set; }

    /// <summary>Its alpha multiplied with its ancestors' up to the panel, excluding the panel's.</summary>
    internal float AlphaInPanel { get; private set; }

    /// <summary>Its panel is no longer its nearest ancestor panel.</summary>
    internal bool IsDetached { get; private set; }

    /// <summary>The mesh that has its quads, and where they begin in it.</summary>
    internal WidgetBatch? Batch { get; set; }

    /// <inheritdoc cref="Batch"/>
    internal int FirstVertex { get; set; }

    /// <inheritdoc cref="Batch"/>
    internal int VertexCount { get; set; }

    /// <summary>What the panel orders it by.</summary>
    internal long SortKey { get; set; }

    /// <summary>Its index in the panel's list.</summary>
    internal int ListIndex { get; set; }

    /// <summary>The texture of its quads; null for plain colours.</summary>
    internal virtual Texture? RenderedTexture => null;

    /// <summary>The page that holds its glyphs.</summary>
    internal virtual GlyphPage? Glyphs => null;

    /// <summary>A custom material keeps it from being batched with its neighbours.</summary>
    internal virtual Material? CustomMaterial => null;

    /// <summary>Whether it draws something else than quads, and so has a render queue of its own.</summary>
    internal virtual bool NeedsOwnBatch => false;

    /// <summary>The colour for <see cref="Draw"/>: its alpha includes its ancestors'.</summary>
    private protected Color Tint => color.WithAlpha(1);

    /// <summary>Generates its quads.</summary>
    internal abstract void Draw(QuadList quads);

    /// <summary>For widgets with their own batch: receives the render queue to draw in.</summary>
    internal virtual void TakeQueue(int queue)
    {
    }

    /// <summary>Marks something dirty for the next frame.</summary>
    private protected void Change(WidgetChanges what) => changes |= what;

    /// <summary>Once a frame: checks whether its appearance is out of date.</summary>
    private protected virtual void CheckDirty()
    {
    }

    internal override void Register()
    {
        base.Register();
        changes = WidgetChanges.All;
        if (FitsCollider)
            RefitCollider();
        Game.Widgets.WithoutPanel.Add(this);
    }

    internal override void Unregister()
    {
        Panel?.Remove(this);
        Panel = null;
    }

    /// <summary>Looks up its panel again before the next frame is rendered.</summary>
    internal void LeavePanel()
    {
        if (Panel is null)
            return;
        Unregister();
        changes = WidgetChanges.All;
        Game.Widgets.WithoutPanel.Add(this);
    }

    /// <summary>Brings everything up to date that its panel is about to draw.</summary>
    /// <returns>What the panel must update.</returns>
    internal WidgetChanges TakeChanges()
    {
        CheckDirty();
        // Drawing nothing is better than the white that shaders sample from a destroyed texture.
        if (drawnWith.Texture is { IsDestroyed: true })
            Change(WidgetChanges.Shape);
        bool moved = transformVersion != Owner.TransformVersion;
        if (!moved && changes == WidgetChanges.None)
            return WidgetChanges.None;
        if (moved || (changes & WidgetChanges.Alpha) != 0)
            UpdateTransform();
        WidgetChanges now = changes;
        changes = WidgetChanges.None;
        return (now & WidgetChanges.Shape) == 0 ? now : now | Redraw();
    }

    private void UpdateTransform()
    {
        transformVersion = Owner.ObserveTransform();
        var path = new PathToPanel(this, Panel!);
        if (!path.Arrives || path.Objects != pathHash)
            Change(WidgetChanges.Order);
        if (!path.Transform.Equals(TransformInPanel))
            Change(WidgetChanges.Transform);
        if (path.Alpha != AlphaInPanel)
            Change(WidgetChanges.Alpha);
        (TransformInPanel, AlphaInPanel, pathHash, IsDetached) = (path.Transform, path.Alpha, path.Objects, !path.Arrives);
    }

    private WidgetChanges Redraw()
    {
        Quads.Clear();
        Draw(Quads);
        var now = (RenderedTexture, Glyphs, CustomMaterial);
        if (now.Equals(drawnWith))
            return WidgetChanges.None;
        drawnWith = now;
        return WidgetChanges.Order;
    }

    private static void FadeDescendants(SceneObject sceneObject)
    {
        for (int i = 0; i < sceneObject.ChildCount; i++)
        {
            SceneObject child = sceneObject.Child(i);
            child.Get<Widget>()?.Change(WidgetChanges.Alpha);
            FadeDescendants(child);
        }
    }
}
