using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Draws its descendant widgets in as few meshes as their textures allow, and can clip them to an area. Panels are ordered by
/// depth.
/// </summary>
public sealed class Panel : UiRect
{
    /// <summary>Higher panels are drawn over lower ones; equal ones in the order in which they were created.</summary>
    public int Depth;

    public ClipMode Clipping;

    /// <summary>The area that it clips to, in local space.</summary>
    public Rect ClipArea = new(-100, -100, 200, 200);

    /// <summary>Moves the clip area: scrolling moves the panel one way and this the other.</summary>
    public Vector2 ClipOffset;

    /// <summary>How many units a soft edge takes.</summary>
    public Vector2 Softness = new(4, 4);

    /// <summary>The sprite whose alpha masks it, for <see cref="ClipMode.Mask"/>.</summary>
    public SpriteAsset? Mask;

    /// <summary>Render queues kept free above it, for models rendered between this panel and the next.</summary>
    public int ReservedQueues;

    /// <summary>
    /// For a world-space panel: its widgets skip the depth test, so neither the ground nor objects in front hide them.
    /// </summary>
    public bool CoversWorld;

    private static readonly HashSet<SceneObject> ancestors = [];

    private readonly List<Widget> widgets = [];
    private readonly List<WidgetBatch> batches = [];
    private PanelRenderState renderState;
    private WorldView view;
    private bool isUnordered;
    private int order;

    /// <summary>The widgets that it draws, in order.</summary>
    public IReadOnlyList<Widget> Widgets => widgets;

    /// <summary>The render queue of its first mesh; each further one has the next.</summary>
    public int StartingQueue { get; private set; }

    /// <summary>How many meshes it draws.</summary>
    public int DrawCount { get; private set; }

    public override float Alpha { get; set; } = 1;

    /// <summary>Its visible region, in local space.</summary>
    public Rect ClipRegion => new(ClipArea.X + ClipOffset.X, ClipArea.Y + ClipOffset.Y, ClipArea.Width, ClipArea.Height);

    public override Rect? Area => Clipping == ClipMode.None ? null : ClipRegion;

    /// <summary>The panel that draws the widgets of an object.</summary>
    /// <param name="make">Adds one to the root object if no panel is found.</param>
    public static Panel? Of(SceneObject sceneObject, bool make = false)
    {
        SceneObject top = sceneObject;
        for (SceneObject? at = sceneObject; at is not null; at = at.Parent)
        {
            if (EnabledOn(at) is { } panel)
                return panel;
            top = at;
        }
        return make ? top.Add<Panel>() : null;
    }

    /// <summary>
    /// How far bounds, given in panel space, must move to lie in the visible region. Larger ones must only cover it.
    /// </summary>
    public Vector2 OffsetInto(Rect bounds)
    {
        Rect visible = ClipRegion;
        if (Clipping == ClipMode.Soft)
            visible = new(visible.X + Softness.X, visible.Y + Softness.Y, visible.Width - Softness.X * 2, visible.Height - Softness.Y * 2);
        return new(Offset(bounds.X, bounds.Right, visible.X, visible.Right), Offset(bounds.Y, bounds.Top, visible.Y, visible.Top));

        static float Offset(float low, float high, float from, float to)
        {
            float beyondLow = from - low, beyondHigh = to - high;
            return Math.Clamp(0, MathF.Min(beyondLow, beyondHigh), MathF.Max(beyondLow, beyondHigh));
        }
    }

    /// <summary>Moves its widgets, while the visible region stays where it is.</summary>
    /// <param name="by">In the parent's space.</param>
    public void Scroll(Vector3 by)
    {
        Vector3 scale = Owner.LocalScale;
        Owner.LocalPosition += by;
        ClipOffset -= new Vector2(by.X / scale.X, by.Y / scale.Y);
    }

    /// <summary>Whether a world point passes the clipping of this panel and all enclosing ones.</summary>
    public bool Shows(Vector3 point)
    {
        Vector3 local = Owner.ToLocalPoint(point);
        return (Clipping == ClipMode.None || ClipRegion.Contains(new(local.X, local.Y))) && (Outer?.Shows(point) ?? true);
    }

    /// <summary>The panels' order: more than 0 when this one covers the other.</summary>
    public int CompareTo(Panel other) => (Depth, InstanceId).CompareTo((other.Depth, other.InstanceId));

    /// <summary>The enclosing panel.</summary>
    internal Panel? Outer => Owner.Parent is { } parent ? Of(parent) : null;

    /// <summary>An object's own panel. A root whose panel is disabled may have been given another.</summary>
    internal static Panel? EnabledOn(SceneObject sceneObject)
    {
        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            if (sceneObject.Components[i] is Panel { IsActive: true, IsDestroyed: false } panel)
                return panel;
        }
        return null;
    }

    internal void Add(Widget widget)
    {
        widget.Panel = this;
        widget.ListIndex = widgets.Count;
        widgets.Add(widget);
        isUnordered = true;
    }

    internal void Remove(Widget widget)
    {
        // Swap-remove, until the next sort: a long list may be removed widget by widget.
        Widget last = widgets[^1];
        widgets[widget.ListIndex] = last;
        last.ListIndex = widget.ListIndex;
        widgets.RemoveAt(widgets.Count - 1);
        isUnordered = true;
    }

    /// <summary>Whether it is under a UI root rather than in the world.</summary>
    internal bool IsOnScreen { get; private set; }

    /// <summary>Under a UI root, its approximate pixels per unit.</summary>
    internal float PixelsPerUnit { get; private set; }

    /// <summary>The same without local scales, which may be animating towards 1.</summary>
    internal float DefaultPixelsPerUnit { get; private set; }

    /// <summary>The approximate pixels per unit of one of its widgets. In the world, each has its own distance.</summary>
    internal float PixelsPerUnitOf(in Matrix transformInPanel) =>
        transformInPanel.TransformDirection(Vector3.Up).Length
        * (IsOnScreen ? PixelsPerUnit : view.PixelsPerUnitAt(transformInPanel.TransformPoint(default)));

    /// <summary>Brings its widgets up to date.</summary>
    internal void RefreshWidgets()
    {
        UiRoot? root = Owner.GetInParents<UiRoot>();
        IsOnScreen = root is not null;
        if (root is null)
            view = new(Owner, Camera.Main);
        else
            (PixelsPerUnit, DefaultPixelsPerUnit) = (Owner.WorldScale.Y * Screen.Height / 2f, Screen.Height / root.Height);
        for (int i = widgets.Count - 1; i >= 0; i--)
        {
            Widget widget = widgets[i];
            WidgetChanges changes = widget.TakeChanges();
            if (changes == WidgetChanges.None)
                continue;
            if (widget.IsDetached)
                widget.LeavePanel();
            else if ((changes & WidgetChanges.Order) != 0)
                isUnordered = true;
            else if (!isUnordered)
                widget.Batch!.Update(widget, changes);
        }
    }

    /// <summary>Queues its meshes for the frame.</summary>
    /// <param name="queue">The first free render queue.</param>
    /// <returns>The next one.</returns>
    internal int Draw(int queue)
    {
        if (isUnordered)
            Regroup();
        StartingQueue = queue;
        if (DrawCount > 0)
        {
            var now = new PanelRenderState(this);
            bool isNew = !now.Equals(renderState);
            renderState = now;
            for (int i = 0; i < DrawCount && renderState.IsVisible; i++)
                batches[i].Draw(this, renderState, isNew, queue + i);
        }
        return queue + DrawCount + (ReservedQueues > 0 ? ReservedQueues + 1 : 0);
    }

    private protected override void Fill(Rect area)
    {
        Vector3 at = Owner.LocalPosition, scale = Owner.LocalScale;
        ClipArea = new(
            (area.X - at.X) / scale.X - ClipOffset.X, (area.Y - at.Y) / scale.Y - ClipOffset.Y, area.Width / scale.X, area.Height / scale.Y);
        AreaVersion++;
    }

    internal override void Register()
    {
        base.Register();
        Game.Widgets.Add(this);
        // Takes over the widgets that an ancestor's panel has drawn so far.
        foreach (Widget widget in Owner.GetAll<Widget>())
            widget.LeavePanel();
    }

    internal override void Unregister()
    {
        Game.Widgets.Remove(this);
        while (widgets.Count > 0)
            widgets[^1].LeavePanel();
    }

    /// <summary>Sorts the widgets and groups them into batches.</summary>
    private void Regroup()
    {
        isUnordered = false;
        order = 0;
        // Of a large world's objects, only the ancestors of widgets are of interest.
        foreach (Widget widget in widgets)
        {
            for (SceneObject? at = widget.Owner; at is not null && ancestors.Add(at) && !ReferenceEquals(at, Owner); at = at.Parent)
            {
            }
        }
        Number(Owner);
        ancestors.Clear();
        widgets.Sort(static (a, b) => a.SortKey.CompareTo(b.SortKey));
        for (int i = 0; i < widgets.Count; i++)
            widgets[i].ListIndex = i;
        DrawCount = 0;
        for (int i = 0; i < widgets.Count;)
        {
            if (DrawCount == batches.Count)
                batches.Add(new());
            i += batches[DrawCount++].Fill(CollectionsMarshal.AsSpan(widgets)[i..]);
        }
        for (int i = DrawCount; i < batches.Count; i++)
            batches[i].Clear();
    }

    /// <summary>Equal depths keep hierarchy order.</summary>
    private void Number(SceneObject sceneObject)
    {
        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            if (sceneObject.Components[i] is Widget widget)
                widget.SortKey = ((long)widget.Depth << 32) + order++;
        }
        for (int i = 0; i < sceneObject.ChildCount; i++)
        {
            if (ancestors.Contains(sceneObject.Child(i)))
                Number(sceneObject.Child(i));
        }
    }
}
