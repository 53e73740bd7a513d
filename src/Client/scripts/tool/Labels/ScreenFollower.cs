/// <summary>Keeps a widget over a point of a unit, and projects it only when something has moved.</summary>
internal sealed class ScreenFollower
{
    private Camera? camera;
    private SceneObject? anchor;
    private Projection? last;

    public void SetTarget(Camera? targetCamera, SceneObject? targetAnchor) => (camera, anchor, last) = (targetCamera, targetAnchor, null);

    /// <summary>Puts the widget over a fixed point once. An anchor that it has stays.</summary>
    public void Place(SceneObject widget, Camera? targetCamera, Vector3 position)
    {
        camera = targetCamera;
        if (camera != null)
            UiCamera.PlaceOver(widget, position, camera);
    }

    public void Follow(SceneObject widget)
    {
        if (camera == null || anchor == null)
            return;
        var now = new Projection(camera.Owner.Position, anchor.Position, Screen.Width, Screen.Height, widget.Parent?.WorldScale ?? Vector3.One);
        if (last is { } before && before.Matches(now))
            return;
        last = now;
        UiCamera.PlaceOver(widget, now.Anchor, camera);
    }

    /// <summary>What a widget's position depends on. The screen's scale follows the window's size a little later.</summary>
    private readonly record struct Projection(Vector3 Camera, Vector3 Anchor, int Width, int Height, Vector3 ScreenScale)
    {
        public bool Matches(Projection other) =>
            Camera == other.Camera && Anchor == other.Anchor && Width == other.Width && Height == other.Height &&
            ScreenScale.Equals(other.ScreenScale);
    }
}
