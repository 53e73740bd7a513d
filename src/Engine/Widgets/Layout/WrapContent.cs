namespace Engine;

/// <summary>A virtualized list: a row that leaves the scroll view at one end is recycled at the other.</summary>
public sealed class WrapContent : Component
{
    /// <summary>From one row to the next, in units.</summary>
    public float ItemSize = 100;

    /// <summary>How many rows the list has.</summary>
    public int Count = int.MaxValue;

    /// <summary>Fills an object with the row at an index; called whenever it is recycled.</summary>
    public Action<SceneObject, int>? Fill;

    private readonly List<int> shown = [];
    private ScrollView? view;
    private int transformVersion = -1;

    private bool IsHorizontal => view!.Direction == ScrollDirection.Horizontal;

    /// <summary>Refills all rows; call it after the list has changed.</summary>
    public void Refill()
    {
        shown.Clear();
        transformVersion = -1;
        if (view is not null && Count < int.MaxValue)
            view.FullArea = FindFullArea();
        view?.RefreshBounds();
        Wrap();
    }

    protected internal override void OnStart()
    {
        view = Owner.GetInParents<ScrollView>();
        if (view is null)
            Log.Warning($"{Owner.Path} wraps nothing: it is not inside a scroll view.");
        Refill();
    }

    protected internal override void OnLateUpdate()
    {
        if (view is not null && transformVersion != view.Owner.TransformVersion)
            Wrap();
    }

    /// <summary>With n objects, each shows every nth row: of these, the one in view.</summary>
    private void Wrap()
    {
        if (view is null || Owner.ChildCount == 0)
            return;
        transformVersion = view.Owner.TransformVersion;
        int objects = Owner.ChildCount, first = Math.Max(0, Math.Min(FirstInView(objects), Count - objects));
        for (int i = 0; i < objects; i++)
        {
            int row = first + ((i - first) % objects + objects) % objects;
            if (i == shown.Count)
                shown.Add(-1);
            if (shown[i] == row)
                continue;
            shown[i] = row;
            Show(Owner.Child(i), row);
        }
    }

    /// <summary>The row at the beginning of the view, less those that are kept beyond it.</summary>
    private int FirstInView(int objects)
    {
        Rect visible = view!.Panel.ClipRegion;
        Vector3 start = RelativeTransform.Between(view.Owner, Owner).TransformPoint(new(visible.X, visible.Top, 0));
        float passed = IsHorizontal ? start.X : -start.Y, length = IsHorizontal ? visible.Width : visible.Height;
        int spare = Math.Max(0, objects - (int)MathF.Ceiling(length / ItemSize));
        return (int)MathF.Floor(passed / ItemSize + 0.5f) - spare / 2;
    }

    private void Show(SceneObject sceneObject, int row)
    {
        sceneObject.Active = row < Count;
        Vector3 at = sceneObject.LocalPosition;
        sceneObject.LocalPosition = IsHorizontal ? new(row * ItemSize, at.Y, at.Z) : new(at.X, -row * ItemSize, at.Z);
        if (row < Count)
            Fill?.Invoke(sceneObject, row);
    }

    /// <summary>A row is centred on its position.</summary>
    private Rect FindFullArea()
    {
        Vector3 first = RelativeTransform.Between(Owner, view!.Owner).Translation;
        float length = Count * ItemSize;
        Rect visible = view.Panel.ClipRegion;
        return IsHorizontal
            ? new(first.X - ItemSize / 2, visible.Y, length, visible.Height)
            : new(visible.X, first.Y + ItemSize / 2 - length, visible.Width, length);
    }
}
