namespace Engine;

public abstract partial class Widget
{
    private WidgetChanges changes = WidgetChanges.All;
    private int placeVersion, objectsOnWay;
    private (Texture? Texture, GlyphPage? Glyphs, Material? Material) drawnWith;

    internal QuadList Quads { get; } = new();

    /// <summary>From its own space to its panel's.</summary>
    internal Matrix PlaceInPanel { get; private set; }

    /// <summary>Of it and all above it up to the panel, but not of the panel.</summary>
    internal float AlphaInPanel { get; private set; }

    /// <summary>Its object stands no longer below its panel, or below a nearer one.</summary>
    internal bool IsAstray { get; private set; }

    /// <summary>The mesh that has its quads, and where they begin in it.</summary>
    internal WidgetBatch? Batch { get; set; }

    /// <inheritdoc cref="Batch"/>
    internal int FirstVertex { get; set; }

    /// <inheritdoc cref="Batch"/>
    internal int VertexCount { get; set; }

    /// <summary>What the panel orders it by.</summary>
    internal long SortKey { get; set; }

    /// <summary>Its place in the panel's list.</summary>
    internal int ListPlace { get; set; }

    /// <summary>The texture of its quads; none is needed for plain colours.</summary>
    internal virtual Texture? Texture => null;

    /// <summary>What its letters are on.</summary>
    internal virtual GlyphPage? Glyphs => null;

    /// <summary>A material of its own keeps it out of the draws of its neighbours.</summary>
    internal virtual Material? OwnMaterial => null;

    /// <summary>Whether it draws something else than quads, and so has a render queue of its own.</summary>
    internal virtual bool IsAlone => false;

    /// <summary>The colour for <see cref="Draw"/>: its alpha comes with those of all above.</summary>
    private protected Color Tint => color.WithAlpha(1);

    /// <summary>Says what it draws.</summary>
    internal abstract void Draw(QuadList quads);

    /// <summary>For those that are alone: where in the order they are drawn.</summary>
    internal virtual void TakeQueue(int queue)
    {
    }

    /// <summary>Something must be drawn anew with the next frame.</summary>
    private protected void Change(WidgetChanges what) => changes |= what;

    /// <summary>Once a frame: whether it still looks as it should.</summary>
    private protected virtual void Look()
    {
    }

    internal override void Enlist()
    {
        base.Enlist();
        changes = WidgetChanges.All;
        if (FitsCollider)
            RefitCollider();
        Game.Widgets.Homeless.Add(this);
    }

    internal override void Dismiss()
    {
        Panel?.Remove(this);
        Panel = null;
    }

    /// <summary>Looks for its panel anew before the next picture.</summary>
    internal void LeavePanel()
    {
        if (Panel is null)
            return;
        Dismiss();
        changes = WidgetChanges.All;
        Game.Widgets.Homeless.Add(this);
    }

    /// <summary>Brings everything up to date that its panel is about to draw.</summary>
    /// <returns>What the panel must take over.</returns>
    internal WidgetChanges TakeChanges()
    {
        Look();
        // Nothing is better than the white area that shaders make of a destroyed texture.
        if (drawnWith.Texture is { IsGone: true })
            Change(WidgetChanges.Shape);
        bool moved = placeVersion != Owner.PlaceVersion;
        if (!moved && changes == WidgetChanges.None)
            return WidgetChanges.None;
        if (moved || (changes & WidgetChanges.Alpha) != 0)
            FindPlace();
        WidgetChanges now = changes;
        changes = WidgetChanges.None;
        return (now & WidgetChanges.Shape) == 0 ? now : now | Redraw();
    }

    private void FindPlace()
    {
        placeVersion = Owner.LookAtPlace();
        var way = new WayToPanel(this, Panel!);
        if (!way.Arrives || way.Objects != objectsOnWay)
            Change(WidgetChanges.Order);
        if (!way.Place.Equals(PlaceInPanel))
            Change(WidgetChanges.Place);
        if (way.Alpha != AlphaInPanel)
            Change(WidgetChanges.Alpha);
        (PlaceInPanel, AlphaInPanel, objectsOnWay, IsAstray) = (way.Place, way.Alpha, way.Objects, !way.Arrives);
    }

    private WidgetChanges Redraw()
    {
        Quads.Clear();
        Draw(Quads);
        var now = (Texture, Glyphs, OwnMaterial);
        if (now.Equals(drawnWith))
            return WidgetChanges.None;
        drawnWith = now;
        return WidgetChanges.Order;
    }

    private static void FadeBelow(SceneObject thing)
    {
        for (int i = 0; i < thing.ChildCount; i++)
        {
            SceneObject child = thing.Child(i);
            child.Get<Widget>()?.Change(WidgetChanges.Alpha);
            FadeBelow(child);
        }
    }
}
