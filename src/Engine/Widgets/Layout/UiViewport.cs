namespace Engine;

/// <summary>
/// Fits the viewport of the camera on its object between two UI objects, such as the corners of a preview's frame.
/// </summary>
public sealed class UiViewport : Component
{
    public SceneObject? TopLeft, BottomRight;

    protected internal override void OnLateUpdate()
    {
        if (TopLeft == null || BottomRight == null || UiCamera.Main is not { } screen || Get<Camera>() is not { } camera)
            return;
        Vector3 from = screen.ToViewport(TopLeft!.Position), to = screen.ToViewport(BottomRight!.Position);
        camera.ViewportRect = new(from.X, to.Y, MathF.Max(0, to.X - from.X), MathF.Max(0, from.Y - to.Y));
    }
}
