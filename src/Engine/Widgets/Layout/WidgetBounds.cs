namespace Engine;

/// <summary>Measures the widgets of a hierarchy.</summary>
public static class WidgetBounds
{
    /// <summary>The bounds of all active widgets on an object and its descendants, or null.</summary>
    /// <param name="space">The object whose local space is used; defaults to the measured one.</param>
    public static Rect? Of(SceneObject sceneObject, SceneObject? space = null)
    {
        BoundingBox? all = null;
        Add(sceneObject, RelativeTransform.Between(sceneObject, space ?? sceneObject), ref all);
        return all is { } box ? new(box.Min.X, box.Min.Y, box.Size.X, box.Size.Y) : null;
    }

    private static void Add(SceneObject sceneObject, in Matrix transform, ref BoundingBox? all)
    {
        if (sceneObject.IsDestroyed || !sceneObject.ActiveInScene)
            return;
        for (int i = 0; i < sceneObject.Components.Count; i++)
        {
            if (sceneObject.Components[i] is not Widget { IsActive: true } widget)
                continue;
            Rect area = widget.LocalArea;
            BoundingBox box = transform.TransformBounds(new(new(area.Center.X, area.Center.Y, 0), new(area.Width / 2, area.Height / 2, 0)));
            all = all?.Union(box) ?? box;
        }
        for (int i = 0; i < sceneObject.ChildCount; i++)
        {
            SceneObject child = sceneObject.Child(i);
            Add(child, transform * Matrix.FromTransform(child.LocalPosition, child.LocalRotation, child.LocalScale), ref all);
        }
    }
}
