namespace Engine;

/// <summary>Measures the widgets below an object.</summary>
public static class WidgetBounds
{
    /// <summary>The area around all working widgets of an object and below it, or none.</summary>
    /// <param name="space">In whose space; that of the object itself unless given.</param>
    public static Rect? Of(SceneObject thing, SceneObject? space = null)
    {
        Box? all = null;
        Add(thing, TreePlaces.Between(thing, space ?? thing), ref all);
        return all is { } box ? new(box.Min.X, box.Min.Y, box.Size.X, box.Size.Y) : null;
    }

    private static void Add(SceneObject thing, in Matrix place, ref Box? all)
    {
        if (thing.IsGone || !thing.ActiveInScene)
            return;
        for (int i = 0; i < thing.Components.Count; i++)
        {
            if (thing.Components[i] is not Widget { IsOn: true } widget)
                continue;
            Rect area = widget.LocalArea;
            Box box = place.Around(new(new(area.Center.X, area.Center.Y, 0), new(area.Width / 2, area.Height / 2, 0)));
            all = all?.With(box) ?? box;
        }
        for (int i = 0; i < thing.ChildCount; i++)
        {
            SceneObject child = thing.Child(i);
            Add(child, place * Matrix.Place(child.LocalPosition, child.LocalRotation, child.LocalScale), ref all);
        }
    }
}
