namespace Qorlith;

/// <summary>Draws what a camera sees in black, but for the lights: those of one layer are seen by this camera alone.</summary>
internal sealed class MaskCamera
{
    private const string Name = "MaskCam";

    private readonly Camera main, camera;

    public MaskCamera(Camera main, int maskLayers)
    {
        this.main = main;
        SceneObject holder = main.Owner.FindChild(Name) ?? NewChild(main.Owner);
        camera = holder.Get<Camera>() ?? holder.Add<Camera>();
        camera.ReplaceShaders("MaskReplace");
        (camera.Clear, camera.Background, camera.Depth, camera.Enabled) = (ClearMode.Color, Color.Black, main.Depth - 1, false);
        camera.CullingMask = main.CullingMask | maskLayers;
        main.CullingMask &= ~maskLayers;
    }

    /// <summary>Null while the camera is off.</summary>
    public Texture? Image => camera.Enabled ? camera.Target : null;

    /// <summary>While it is on, it follows the main camera's lens and the window's size.</summary>
    public void Update(bool isWanted)
    {
        camera.Enabled = isWanted;
        if (!isWanted)
            return;
        (camera.FieldOfView, camera.Near, camera.Far) = (main.FieldOfView, main.Near, main.Far);
        int width = Math.Max(1, Screen.Width), height = Math.Max(1, Screen.Height);
        if (camera.Target?.Width == width && camera.Target.Height == height)
            return;
        camera.Target?.Destroy();
        camera.Target = new RenderTarget(width, height, depthBits: 16) { Name = "mask" };
    }

    public void Release()
    {
        camera.Enabled = false;
        camera.Target?.Destroy();
        camera.Target = null;
    }

    private static SceneObject NewChild(SceneObject parent)
    {
        var child = new SceneObject(Name);
        child.SetParent(parent, keepWorldTransform: false);
        return child;
    }
}
