/// <summary>
/// Renders models of aircraft into a texture that the world map's screen shows twice: as it is, and beneath that as its shadow.
/// It ends with that screen.
/// </summary>
public class PlaneCamera : Component
{
    private const int RenderSize = 1500;
    private const float PlaneDistance = 8;
    private const string ContainerPath = "WorldMap/Container";
    private const string ShadowShader = "Unlit/Transparent Colored Shadow";

    private static PlaneCamera? instance;

    private Camera? cam;
    private RenderTarget? rTexture;
    private TextureWidget? sTexture;
    private SceneObject? PlaneRoot;
    private int layer;

    /// <summary>The region of the texture that the screen shows.</summary>
    private float scaleX = 1280f / RenderSize, scaleY = 640f / RenderSize;

    /// <summary>
    /// Made on first use, and again on the first use after Close. The camera and texture follow
    /// only in OnStart.
    /// </summary>
    public static PlaneCamera Instance => instance != null ? instance : instance = new SceneObject(nameof(PlaneCamera)).Add<PlaneCamera>();

    /// <param name="position">On the screen, from 0 to 1.</param>
    public void SetPos(SceneObject plane, Vector2 position)
    {
        // The screen's container may not have existed in OnStart, so each call tries again until
        // the picture is there.
        if (sTexture == null)
            InitShowTexture();
        // Before OnStart there is no camera, and the call leaves the plane untouched.
        if (cam == null)
            return;
        if (plane.Parent != PlaneRoot)
            plane.Parent = PlaneRoot;
        // The camera draws a single layer, so a plane with its parts on another would be
        // invisible.
        if (plane.Layer != layer)
            plane.SetLayerRecursively(layer);
        // The picture is larger than the part on show, so the point is scaled by that part's
        // share: with a container 1280 wide, X shrinks to 1280 / 1500, about 0.853 of its value.
        Vector3 point = cam.FromViewport(position.X, position.Y, PlaneDistance);
        (plane.LocalScale, plane.LocalPosition) = (Vector3.One, new Vector3(point.X * scaleX, point.Y * scaleY, 0));
    }

    public void InitShowTexture()
    {
        // Does nothing before OnStart has made the texture or while the container is missing;
        // SetPos repeats the call later.
        if (rTexture is null || SceneObject.Find(ContainerPath)?.Get<Widget>() is not { } container)
            return;
        if (container.Owner.FindChild("path_bg") is not { } background)
            return;
        (scaleX, scaleY) = (container.Width / RenderSize, container.Height / RenderSize);
        sTexture = AddPicture(background, RenderSize, RenderSize, depth: 2);
        // The shadow shows the same texture slightly smaller and one depth lower. For a container
        // of 1280 by 640 it measures 1500 - 43 = 1457 by 1500 - 21 = 1479.
        TextureWidget shadow =
            AddPicture(sTexture.Owner, RenderSize - MathF.Round(scaleX * 50), RenderSize - MathF.Round(scaleY * 50), depth: 1);
        shadow.Shader = Shader.Find(ShadowShader);
        // Shifts the shadow right and down, by about 25.6 and 14.9 for that container. As a child
        // of the picture it moves along with it.
        shadow.Owner.LocalPosition = new Vector3(scaleX * 30, scaleY * -35, 0);
    }

    public void Close()
    {
        // One that is closed in the frame of its creation must not start any more.
        Owner.Active = false;
        Owner.Destroy();
        // Lets the next use of Instance build a new object instead of returning the one being
        // destroyed.
        instance = null;
    }

    protected override void OnStart()
    {
        // Must come before the children are made, because AddChild copies the parent's layer to
        // them.
        Owner.Layer = layer = Layers.Find("UI");
        rTexture = new RenderTarget(RenderSize, RenderSize, depthBits: 24);
        cam = AddChild(Owner, "Camera").Add<Camera>();
        (cam.CullingMask, cam.Orthographic, cam.Target) = (1 << layer, true, rTexture);
        (cam.Clear, cam.Background) = (ClearMode.Color, Color.Clear);
        PlaneRoot = AddChild(Owner, nameof(PlaneRoot));
        // Moves the planes' root away from the camera by the distance SetPos uses, which is why
        // planes have a local Z of 0.
        PlaneRoot.LocalPosition = new Vector3(0, 0, PlaneDistance);
        // Comes last because it needs the render texture.
        InitShowTexture();
    }

    /// <summary>
    /// The texture belongs to this component; it is null if OnStart never ran.
    /// </summary>
    protected override void OnDestroyed() => rTexture?.Destroy();

    private static SceneObject AddChild(SceneObject parent, string name)
    {
        var child = new SceneObject(name) { Layer = parent.Layer };
        child.SetParent(parent, keepWorldTransform: false);
        return child;
    }

    private TextureWidget AddPicture(SceneObject parent, float width, float height, int depth)
    {
        var picture = AddChild(parent, "Texture").Add<TextureWidget>();
        (picture.Texture, picture.Width, picture.Height, picture.Depth) = (rTexture, width, height, depth);
        return picture;
    }
}
