namespace Engine;

/// <summary>Lets the camera beside it fill the part of a screen between two objects, such as the frame of a preview.</summary>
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
