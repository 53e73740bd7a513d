namespace Engine;

/// <summary>Makes the camera beside it one for widgets: flat, at the window's own pixels, over what others have drawn.</summary>
public sealed class UiCamera : Component
{
    /// <summary>The one that is drawn first, or none.</summary>
    public static Camera? Main => Game.Widgets.Cameras.Count > 0 ? Game.Widgets.Cameras[0].Camera : null;

    internal Camera Camera { get; private set; } = null!;

    protected internal override void OnCreate()
    {
        Camera = Get<Camera>() ?? Add<Camera>();
        (Camera.Flat, Camera.FlatSize, Camera.AtWindowSize, Camera.Clear) = (true, 1, true, ClearMode.Depth);
        (Camera.Near, Camera.Far) = (-10, 10);
    }

    internal override void Enlist() => Game.Widgets.Cameras.Add(this);

    internal override void Dismiss() => Game.Widgets.Cameras.Remove(this);
}
