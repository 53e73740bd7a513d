namespace Engine;

/// <summary>Finds the object under a window point: of all box colliders there, that of the topmost widget.</summary>
internal static class PointerHitTest
{
    /// <summary>The camera that renders last is tested first.</summary>
    public static SceneObject? Find(Vector2 point)
    {
        List<UiCamera> cameras = Game.Widgets.Cameras;
        cameras.Sort(static (a, b) => a.Camera.Depth.CompareTo(b.Camera.Depth));
        for (int i = cameras.Count - 1; i >= 0; i--)
        {
            if (Find(cameras[i].Camera, point) is { } found)
                return found;
        }
        return null;
    }

    private static SceneObject? Find(Camera camera, Vector2 point)
    {
        Ray ray = camera.ScreenRay(point);
        Collider? top = null;
        Panel? topPanel = null;
        foreach (Collider collider in Game.Physics.Colliders)
        {
            if ((camera.CullingMask >> collider.Owner.Layer & 1) == 0 || collider is not BoxCollider || collider.IsDestroyed ||
                !collider.MayHit(ray, camera.Far - camera.Near) || collider.Hit(ray) is not { } distance)
                continue;
            Panel? panel = Panel.Of(collider.Owner);
            if (panel is not null && !panel.Shows(ray.At(distance)) || top is not null && !Covers(collider, panel, top, topPanel))
                continue;
            (top, topPanel) = (collider, panel);
        }
        return top?.Owner;
    }

    private static bool Covers(Collider one, Panel? panel, Collider other, Panel? otherPanel)
    {
        if (panel is null || otherPanel is null)
            return panel is not null;
        return ReferenceEquals(panel, otherPanel) ? SortKeyOf(one) > SortKeyOf(other) : panel.CompareTo(otherPanel) > 0;
    }

    /// <summary>A collider without a widget lies below all widgets of its panel.</summary>
    private static long SortKeyOf(Collider collider) => collider.Owner.Get<Widget>()?.SortKey ?? long.MinValue;
}
