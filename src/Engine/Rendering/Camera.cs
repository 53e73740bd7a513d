namespace Engine;

/// <summary>
/// Renders the scene from its object's transform, to the window or a render target. Screen points are window pixels from the
/// lower left corner, whatever the world's render resolution; their z is the distance along the view direction.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Marks the default camera: see <see cref="Main"/>.</summary>
    public bool IsMain;

    /// <summary>Cameras draw in this order, lowest first.</summary>
    public float Depth;

    /// <summary>The mask of layers that it renders.</summary>
    public int CullingMask = Engine.Layers.All;

    public ClearMode Clear;
    public Color Background = Color.Black;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView = 60;

    public float Near = 0.3f;
    public float Far = 1000;

    /// <summary>Uses a parallel projection instead of a perspective one.</summary>
    public bool Orthographic;

    /// <summary>Half the height that an orthographic camera shows.</summary>
    public float OrthographicSize = 5;

    /// <summary>Its normalized viewport in the window or render target.</summary>
    public Rect ViewportRect = new(0, 0, 1, 1);

    /// <summary>
    /// Renders at the window's resolution, as widgets need; the world has its own resolution, see <see cref="Screen"/>.
    /// </summary>
    public bool FullResolution;

    /// <summary>What it renders into; null for the window.</summary>
    public RenderTarget? Target;

    private string? replacement;

    /// <summary>The first active camera that is marked as main, or null.</summary>
    public static Camera? Main => Game.Rendering.MainCamera;

    /// <summary>The view matrix. It ignores the object's scale.</summary>
    public Matrix WorldToCamera => Matrix.FromTransform(Owner.Position, Owner.Rotation, Vector3.One).Inverse;

    /// <summary>From view space to clip space: the same for the window and for render targets.</summary>
    public Matrix Projection
    {
        get
        {
            Rect area = Area;
            float aspect = area.Height > 0 && area.Width > 0 ? area.Width / area.Height : 1;
            return Orthographic ? Matrix.Orthographic(OrthographicSize, aspect, Near, Far) : Matrix.Perspective(FieldOfView, aspect, Near, Far);
        }
    }

    internal string? Replacement => replacement;

    /// <summary>Its viewport in pixels.</summary>
    private Rect Area => PixelRect(Target is { IsDestroyed: false } target ? (target.Width, target.Height) : (Screen.Width, Screen.Height));

    /// <summary>
    /// From now on it renders each mesh with the shader of this name whose tag matches the mesh's own shader, and skips meshes
    /// without a match. An empty name ends the replacement.
    /// </summary>
    public void ReplaceShaders(string name) => replacement = name.Length == 0 ? null : name;

    /// <summary>A world point in viewport coordinates: x and y from 0 to 1, z the distance.</summary>
    public Vector3 ToViewport(Vector3 world)
    {
        Vector3 viewPoint = WorldToCamera.TransformPoint(world);
        Vector4 p = Projection.Project(viewPoint);
        // A point in the camera's plane has no projection; it must not become NaN all the same.
        float w = MathF.Abs(p.W) < 1e-6f ? 1e-6f : p.W;
        return new(p.X / w / 2 + 0.5f, p.Y / w / 2 + 0.5f, viewPoint.Z);
    }

    /// <summary>The world point at viewport coordinates and a distance along the view direction.</summary>
    public Vector3 FromViewport(float x, float y, float distance)
    {
        Matrix p = Projection;
        float w = Orthographic ? 1 : distance;
        var viewPoint = new Vector3((x * 2 - 1) * w / p.M00, (y * 2 - 1) * w / p.M11, distance);
        return Owner.Position + Owner.Rotation * viewPoint;
    }

    public Vector3 ToScreen(Vector3 world)
    {
        Vector3 v = ToViewport(world);
        Rect area = Area;
        return new(area.X + v.X * area.Width, area.Y + v.Y * area.Height, v.Z);
    }

    public Vector3 FromScreen(Vector3 screen)
    {
        Rect area = Area;
        return FromViewport((screen.X - area.X) / area.Width, (screen.Y - area.Y) / area.Height, screen.Z);
    }

    /// <summary>The ray from the near plane through a screen point.</summary>
    public Ray ScreenRay(Vector2 screen)
    {
        Vector3 near = FromScreen(new(screen.X, screen.Y, Near));
        return new(near, FromScreen(new(screen.X, screen.Y, Near + 1)) - near);
    }

    internal Rect PixelRect((int Width, int Height) whole) => new(
        ViewportRect.X * whole.Width, ViewportRect.Y * whole.Height,
        ViewportRect.Width * whole.Width, ViewportRect.Height * whole.Height);

    internal override void Register() => Game.Rendering.Cameras.Add(this);
    internal override void Unregister() => Game.Rendering.Cameras.Remove(this);
}
