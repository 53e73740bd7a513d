using Engine.Desktop;

namespace Gallery;

/// <summary>
/// Browses the demos: a list in the corner and the arrow keys choose one, dragging orbits the camera, the wheel zooms.
/// </summary>
public sealed class DemoBrowser : Component
{
    private DesktopDevice device = null!;
    private Type[] demos = [];
    private int at;
    private Vector2 pointer;

    public static void Open(DesktopDevice device, Type[] demos, int first)
    {
        DemoBrowser browser = new SceneObject("hall") { Persistent = true }.Add<DemoBrowser>();
        browser.device = device;
        browser.demos = demos;
        browser.GoTo(first);
        Menu.Add([.. demos.Select(static demo => demo.Name)], browser.GoTo);
    }

    /// <summary>Replaces the current demo.</summary>
    public static Demo Show(Type demo)
    {
        Game.SceneGraph.Clear(keepPersistent: true);
        RenderSettings.Fog = false;
        return (Demo)new SceneObject(demo.Name).Add(demo);
    }

    protected override void OnUpdate()
    {
        // A control with the keyboard focus needs the same keys.
        if (UiEvents.Selected is not null)
            return;
        DeviceInput input = Game.Input;
        if (input.Pressed.Contains(Key.Escape))
            Game.Quit();
        if (input.Pressed.Contains(Key.Right))
            GoTo(at + 1);
        if (input.Pressed.Contains(Key.Left))
            GoTo(at - 1);
        Vector2 moved = input.Pointer - pointer;
        pointer = input.Pointer;
        if (Camera.Main is not { } camera)
            return;
        if (input.Held.Contains(Key.LeftButton))
            Turn(camera.Owner, moved);
        camera.Owner.Position += camera.Owner.Forward * (input.Wheel * 10);
    }

    private void GoTo(int index)
    {
        at = (index + demos.Length) % demos.Length;
        Show(demos[at]);
        device.Title = $"{demos[at].Name} ({at + 1} of {demos.Length})";
    }

    /// <summary>Around the point on the ground that the camera looks at.</summary>
    private static void Turn(SceneObject eye, Vector2 moved)
    {
        float distance = eye.Forward.Y < -0.01f ? -eye.Position.Y / eye.Forward.Y : 10;
        Vector3 point = eye.Position + eye.Forward * distance;
        Vector3 turn = eye.Euler;
        float down = turn.X > 180 ? turn.X - 360 : turn.X;
        eye.Euler = new(Math.Clamp(down - moved.Y * 0.3f, 2, 88), turn.Y + moved.X * 0.3f, 0);
        eye.Position = point - eye.Forward * distance;
    }
}
