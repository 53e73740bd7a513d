namespace Engine;

/// <summary>Makes the camera beside it one for widgets: flat, at the window's own pixels, over what others have drawn.</summary>
public sealed class UiCamera : Component
{
    /// <summary>The one that is drawn first, or none.</summary>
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
    /// Puts an object of a screen over what a camera sees at a point of the world, on whole units. Without a camera for
    /// widgets it stays where it is.
    /// </summary>
    public static void PlaceOver(SceneObject sceneObject, Vector3 world, Camera camera)
    {
        if (Main is not { } screen)
            return;
        Vector3 seen = screen.FromScreen(camera.ToScreen(world));
        Vector3 position = new(seen.X, seen.Y, 0);
        if (sceneObject.Parent is { } parent)
            position = parent.ToLocalPoint(position);
        position = new(Maths.Round(position.X), Maths.Round(position.Y), position.Z);
        // Most things stand still most of the time, and cost nothing then.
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
