using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Draws the widgets below it, as few meshes as their textures allow, and can cut them off at the edges of an area. Panels
/// cover one another by depth.
/// </summary>
public sealed class Panel : UiRect
{
    /// <summary>Higher panels are drawn over lower ones; equal ones in the order in which they were made.</summary>
    public int Depth;

    public ClipMode Clipping;

    /// <summary>The area to which it is cut, in its object's space.</summary>
    public Rect ClipArea = new(-100, -100, 200, 200);

    /// <summary>Moves the clip area: scrolling moves the panel one way and this the other.</summary>
    public Vector2 ClipOffset;

    /// <summary>How many units a soft edge takes.</summary>
    public Vector2 Softness = new(4, 4);

    /// <summary>The picture whose alpha cuts it out, for <see cref="ClipMode.Mask"/>.</summary>
    public SpriteAsset? Mask;

    /// <summary>Render queues kept free above it, for models that stand between this panel and the next.</summary>
    public int ReservedQueues;

    /// <summary>For a panel in the world: nothing hides its widgets, neither the ground nor what stands before them.</summary>
    public bool CoversWorld;

    private static readonly HashSet<SceneObject> onWay = [];

    private readonly List<Widget> widgets = [];
    private readonly List<WidgetBatch> batches = [];
    private PanelRenderState look;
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

    /// <summary>What can be seen of it, in its object's space.</summary>
    public Rect ClipRegion => new(ClipArea.X + ClipOffset.X, ClipArea.Y + ClipOffset.Y, ClipArea.Width, ClipArea.Height);

    public override Rect? Area => Clipping == ClipMode.None ? null : ClipRegion;

    /// <summary>The panel that draws the widgets of an object.</summary>
    /// <param name="make">Adds one to the topmost object if there is none.</param>
    public static Panel? Of(SceneObject sceneObject, bool make = false)
    {
        SceneObject top = sceneObject;
        for (SceneObject? at = sceneObject; at is not null; at = at.Parent)
        {
            if (at.Get<Panel>() is { IsActive: true } panel)
                return panel;
            top = at;
        }
        return make ? top.Add<Panel>() : null;
    }

    /// <summary>
    /// How far bounds, given in the panel's space, must move to lie in what can be seen. Larger ones must only cover it.
    /// </summary>
    public Vector2 OffsetInto(Rect bounds)
    {
        Rect seen = ClipRegion;
        if (Clipping == ClipMode.Soft)
            seen = new(seen.X + Softness.X, seen.Y + Softness.Y, seen.Width - Softness.X * 2, seen.Height - Softness.Y * 2);
        return new(Offset(bounds.X, bounds.Right, seen.X, seen.Right), Offset(bounds.Y, bounds.Top, seen.Y, seen.Top));

        static float Offset(float low, float high, float from, float to)
        {
            float beyondLow = from - low, beyondHigh = to - high;
            return Math.Clamp(0, MathF.Min(beyondLow, beyondHigh), MathF.Max(beyondLow, beyondHigh));
        }
    }

    /// <summary>Moves its widgets, while the area that can be seen stays where it is.</summary>
    /// <param name="by">In the space of the object above.</param>
    public void Scroll(Vector3 by)
    {
        Vector3 scale = Owner.LocalScale;
        Owner.LocalPosition += by;
        ClipOffset -= new Vector2(by.X / scale.X, by.Y / scale.Y);
    }

    /// <summary>Whether a point of the world can be seen in this panel and those around it.</summary>
    public bool Shows(Vector3 point)
    {
        Vector3 local = Owner.ToLocalPoint(point);
        return (Clipping == ClipMode.None || ClipRegion.Contains(new(local.X, local.Y))) && (Outer?.Shows(point) ?? true);
    }

    /// <summary>The panels' order: more than 0 when this one covers the other.</summary>
    public int CompareTo(Panel other) => (Depth, InstanceId).CompareTo((other.Depth, other.InstanceId));

    /// <summary>The panel around this one.</summary>
    internal Panel? Outer => Owner.Parent is { } parent ? Of(parent) : null;

    internal void Add(Widget widget)
    {
        widget.Panel = this;
        widget.ListIndex = widgets.Count;
        widgets.Add(widget);
        isUnordered = true;
    }

    internal void Remove(Widget widget)
    {
        // The last one takes its place until all are put in order again: a long list may go widget by widget.
        Widget last = widgets[^1];
        widgets[widget.ListIndex] = last;
        last.ListIndex = widget.ListIndex;
        widgets.RemoveAt(widgets.Count - 1);
        isUnordered = true;
    }

    /// <summary>Whether a root holds it, and not the world.</summary>
    internal bool IsOnScreen { get; private set; }

    /// <summary>On a screen, about how many pixels one of its units takes.</summary>
    internal float PixelsPerUnit { get; private set; }

    /// <summary>The same without all scales of its own, which may be on their way to 1.</summary>
    internal float DefaultPixelsPerUnit { get; private set; }

    /// <summary>About how many pixels a unit of one of its widgets takes. In the world, each has its own distance.</summary>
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

    /// <summary>Puts its meshes into the frame.</summary>
    /// <param name="queue">The first render queue that is free.</param>
    /// <returns>The next one.</returns>
    internal int Draw(int queue)
    {
        if (isUnordered)
            Regroup();
        StartingQueue = queue;
        if (DrawCount > 0)
        {
            var now = new PanelRenderState(this);
            bool isNew = !now.Equals(look);
            look = now;
            for (int i = 0; i < DrawCount && look.IsVisible; i++)
                batches[i].Draw(this, look, isNew, queue + i);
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
        // What a panel further up has drawn so far is now this one's.
        foreach (Widget widget in Owner.GetAll<Widget>())
            widget.LeavePanel();
    }

    internal override void Unregister()
    {
        Game.Widgets.Remove(this);
        while (widgets.Count > 0)
            widgets[^1].LeavePanel();
    }

    /// <summary>Puts the widgets in order and shares them out among meshes.</summary>
    private void Regroup()
    {
        isUnordered = false;
        order = 0;
        // Of a large world's objects, only those above widgets are of interest.
        foreach (Widget widget in widgets)
        {
            for (SceneObject? at = widget.Owner; at is not null && onWay.Add(at) && !ReferenceEquals(at, Owner); at = at.Parent)
            {
            }
        }
        Number(Owner);
        onWay.Clear();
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

    /// <summary>Equal depths keep the order of the tree.</summary>
    private void Number(SceneObject sceneObject)
    {
        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            if (sceneObject.Components[i] is Widget widget)
                widget.SortKey = ((long)widget.Depth << 32) + order++;
        }
        for (int i = 0; i < sceneObject.ChildCount; i++)
        {
            if (onWay.Contains(sceneObject.Child(i)))
                Number(sceneObject.Child(i));
        }
    }
}
