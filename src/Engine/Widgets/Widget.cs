namespace Engine;

/// <summary>
/// A 2D element drawn by a panel: the nearest ancestor's, or else one added to the root object. Widgets of one panel are drawn by
/// <see cref="Depth"/>, and equal ones in hierarchy order. The pointer hits only those with a <see cref="BoxCollider"/>. This
/// file holds the properties, the other how it gets into its panel's meshes.
/// </summary>
public abstract partial class Widget : UiRect
{
    private float width = 100, height = 100;
    private Color color = Color.White;
    private Pivot pivot = Pivot.Center;
    private int depth;
    private Rect drawRegion = new(0, 0, 1, 1);

    /// <summary>Lower ones are drawn first.</summary>
    [Serialized]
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

    [Serialized]
    public virtual float Width
    {
        get => width;
        set
        {
            if (width != value)
                Resize(value, height);
        }
    }

    [Serialized]
    public virtual float Height
    {
        get => height;
        set
        {
            if (height != value)
                Resize(width, value);
        }
    }

    [Serialized]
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
            FadeDescendants(Owner);
        }
    }

    /// <summary>Changing it leaves the object where it is.</summary>
    [Serialized]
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

    /// <summary>Its rectangle in local space.</summary>
    public Rect LocalArea
    {
        get
        {
            float w = Width, h = Height;
            return new(-PivotOffset.X * w, -PivotOffset.Y * h, w, h);
        }
    }

    /// <summary>The region of its area that it fills, from 0 to 1: bars change it.</summary>
    [Serialized]
    public Rect DrawRegion
    {
        get => drawRegion;
        set
        {
            drawRegion = value;
            Change(WidgetChanges.Shape);
        }
    }

    /// <summary>The panel that draws it, once it has been laid out.</summary>
    public Panel? Panel { get; internal set; }

    private protected Rect DrawnArea => LocalArea.SubRect(drawRegion);

    /// <summary>From the left and lower edge, as fractions of width and height.</summary>
    internal Vector2 PivotOffset => new((int)pivot % 3 / 2f, (int)pivot / 3 / 2f);

    /// <summary>Makes the box collider on its object as large as it is.</summary>
    public void RefitCollider()
    {
        if (Owner.Get<BoxCollider>() is not { } box)
            return;
        Rect area = LocalArea;
        box.Center = new(area.Center.X, area.Center.Y, 0);
        box.Size = new(area.Width, area.Height, 0);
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
        if (FitsCollider && IsActive)
            RefitCollider();
    }

    private protected override void Fill(Rect area)
    {
        Vector3 at = Owner.LocalPosition, scale = Owner.LocalScale;
        float w = scale.X == 0 ? 0 : area.Width / scale.X, h = scale.Y == 0 ? 0 : area.Height / scale.Y;
        if (w != width || h != height)
            Resize(w, h);
        // A label may have kept a size of its own.
        var now = new Vector3(area.X + PivotOffset.X * area.Width, area.Y + PivotOffset.Y * area.Height, at.Z);
        if (!now.Equals(at))
            Owner.LocalPosition = now;
    }
}
