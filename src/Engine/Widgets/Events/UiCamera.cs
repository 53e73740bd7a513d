namespace Engine;

/// <summary>
/// Configures the camera on its object for widgets: orthographic, at full resolution, over what other cameras have rendered.
/// </summary>
public sealed class UiCamera : Component
{
    /// <summary>The one that renders first, or null.</summary>
    public static Camera? Main
    {
        get
        {
            Camera? first = null;
            foreach (UiCamera camera in Game.Widgets.Cameras)
            {
                if (first is null || camera.Camera.Depth < first.Depth)
                    first = camera.Camera;
            }
            return first;
        }
    }

    internal Camera Camera { get; private set; } = null!;

    /// <summary>
    /// Moves a UI object over a world point as a camera shows it, rounded to whole units. Without a UI camera it stays where it
    /// is.
    /// </summary>
    public static void PlaceOver(SceneObject sceneObject, Vector3 world, Camera camera)
    {
        if (Main is not { } screen)
            return;
        Vector3 uiPoint = screen.FromScreen(camera.ToScreen(world));
        Vector3 position = new(uiPoint.X, uiPoint.Y, 0);
        if (sceneObject.Parent is { } parent)
            position = parent.ToLocalPoint(position);
        position = new(Maths.Round(position.X), Maths.Round(position.Y), position.Z);
        // Most objects stand still most of the time, and cost nothing then.
        if (!position.Equals(sceneObject.LocalPosition))
            sceneObject.LocalPosition = position;
    }

    protected internal override void OnCreate()
    {
        Camera = Get<Camera>() ?? Add<Camera>();
        (Camera.Orthographic, Camera.OrthographicSize, Camera.FullResolution, Camera.Clear) = (true, 1, true, ClearMode.Depth);
        (Camera.Near, Camera.Far) = (-10, 10);
    }

    internal override void Register() => Game.Widgets.Cameras.Add(this);

    internal override void Unregister() => Game.Widgets.Cameras.Remove(this);
}
