namespace Engine;

/// <summary>
/// Something flat that is drawn in a panel: the nearest one above, or else one on the topmost object. Widgets of one panel
/// are drawn by <see cref="Depth"/>, and equal ones in the order of the tree. The pointer meets only those with a
/// <see cref="BoxCollider"/>.
/// </summary>
public abstract class Widget : UiRect
{
    private float width = 100, height = 100;
    private Color color = Color.White;
    private Pivot pivot = Pivot.Center;
    private int depth;
    private Rect drawnPart = new(0, 0, 1, 1);
    private WidgetChanges changes = WidgetChanges.All;
    private int placeVersion, objectsOnWay;
    private (Texture?, GlyphPage?, Material?) drawnWith;

    /// <summary>Lower ones are drawn first.</summary>
    [Saved]
    public int Depth
    {
        get => depth;
        set
        {
            if (depth == value)
                return;
            depth = value;
            Change(WidgetChanges.Order);
        }
    }

    [Saved]
    public virtual float Width
    {
        get => width;
        set
        {
            if (width != value)
                Resize(value, height);
        }
    }

    [Saved]
    public virtual float Height
    {
        get => height;
        set
        {
            if (height != value)
                Resize(width, value);
        }
    }

    [Saved]
    public Color Color
    {
        get => color;
        set
        {
            if (color.Equals(value))
                return;
            bool fades = color.A != value.A, paints = !color.WithAlpha(1).Equals(value.WithAlpha(1));
            color = value;
            if (paints)
                Change(WidgetChanges.Shape);
            if (!fades)
                return;
            Change(WidgetChanges.Alpha);
            FadeBelow(Owner);
        }
    }

    /// <summary>Changing it leaves the object where it is.</summary>
    [Saved]
    public Pivot Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            pivot = value;
            Resize(width, height);
        }
    }

    public override float Alpha
    {
        get => color.A;
        set => Color = color.WithAlpha(value);
    }

    /// <summary>Keeps the box collider on the same object as large as this widget.</summary>
    public bool FitsCollider = true;

    public sealed override Rect? Area => LocalArea;

    /// <summary>Where it is drawn, in its object's own space.</summary>
    public Rect LocalArea
    {
        get
        {
            float w = Width, h = Height;
            return new(-PivotPart.X * w, -PivotPart.Y * h, w, h);
        }
    }

    /// <summary>The part of its area that it fills, from 0 to 1: bars change it.</summary>
    [Saved]
    public Rect DrawnPart
    {
        get => drawnPart;
        set
        {
            drawnPart = value;
            Change(WidgetChanges.Shape);
        }
    }

    /// <summary>The panel that draws it, once it has been laid out.</summary>
    public Panel? Panel { get; internal set; }

    private protected Rect DrawnArea => LocalArea.Part(drawnPart);

    /// <summary>From the left and lower edge, as parts of width and height.</summary>
    internal Vector2 PivotPart => new((int)pivot % 3 / 2f, (int)pivot / 3 / 2f);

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

    /// <summary>Its place in the panel's order.</summary>
    internal long SortKey { get; set; }

    /// <summary>The texture of its quads; none is needed for plain colours.</summary>
    internal virtual Texture? Texture => null;

    /// <summary>What its letters are on.</summary>
    internal virtual GlyphPage? Glyphs => null;

    /// <summary>A material of its own keeps it out of the draws of its neighbours.</summary>
    internal virtual Material? OwnMaterial => null;

    /// <summary>Whether it draws something else than quads, and so has a render queue of its own.</summary>
    internal virtual bool IsAlone => false;

    /// <summary>Makes the box collider on its object as large as it is.</summary>
    public void RefitCollider()
    {
        if (Owner.Get<BoxCollider>() is not { } box)
            return;
        Rect area = LocalArea;
        box.Center = new(area.Center.X, area.Center.Y, 0);
        box.Size = new(area.Width, area.Height, 0);
    }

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

    private protected virtual void Resize(float newWidth, float newHeight)
    {
        (width, height) = (newWidth, newHeight);
        MarkResized();
    }

    private protected void MarkResized()
    {
        AreaVersion++;
        Change(WidgetChanges.Shape);
        if (FitsCollider && IsOn)
            RefitCollider();
    }

    private protected override void Fill(Rect area)
    {
        Vector3 at = Owner.LocalPosition, scale = Owner.LocalScale;
        float w = scale.X == 0 ? 0 : area.Width / scale.X, h = scale.Y == 0 ? 0 : area.Height / scale.Y;
        if (w != width || h != height)
            Resize(w, h);
        // A label may have kept a size of its own.
        var now = new Vector3(area.X + PivotPart.X * area.Width, area.Y + PivotPart.Y * area.Height, at.Z);
        if (!now.Equals(at))
            Owner.LocalPosition = now;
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
