namespace Engine;

/// <summary>Measures the widgets below an object.</summary>
public static class WidgetBounds
{
    /// <summary>The area around all working widgets of an object and below it, or none.</summary>
    /// <param name="space">In whose space; that of the object itself unless given.</param>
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
