namespace Engine;

/// <summary>
/// Shows what stands before its object, in the window or in a picture. Screen points are pixels of the window from its
/// lower left corner, whatever size the world is drawn at; their z is the distance along the camera's view.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The one that code means when it names none: see <see cref="Main"/>.</summary>
    public bool IsMain;

    /// <summary>Cameras draw in this order, lowest first.</summary>
    public float Depth;

    /// <summary>A bit for each layer that it shows.</summary>
    public int CullingMask = Engine.Layers.All;

    public ClearMode Clear;
    public Color Background = Color.Black;

    /// <summary>From the lower to the upper edge, in degrees.</summary>
    public float FieldOfView = 60;

    public float Near = 0.3f;
    public float Far = 1000;

    /// <summary>Far things look as large as near ones.</summary>
    public bool Orthographic;

    /// <summary>Half the height that a flat camera shows.</summary>
    public float OrthographicSize = 5;

    /// <summary>The part of the window or picture that it fills, from 0 to 1.</summary>
    public Rect ViewportRect = new(0, 0, 1, 1);

    /// <summary>
    /// Draws at the window's own pixels, as widgets want it; the world has a size of its own, see <see cref="Screen"/>.
    /// </summary>
    public bool FullResolution;

    /// <summary>The picture that it draws into; none is the window.</summary>
    public RenderTarget? Target;

    private string? replacement;

    /// <summary>The first working camera that is marked as main, or none.</summary>
    public static Camera? Main => Game.Rendering.MainCamera;

    /// <summary>Without the object's scale: a camera sees things at their size.</summary>
    public Matrix WorldToCamera => Matrix.FromTransform(Owner.Position, Owner.Rotation, Vector3.One).Inverse;

    /// <summary>From the camera's space to the device's: the same for the window and for pictures.</summary>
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

    /// <summary>Its part of the window, or of its picture, in pixels.</summary>
    private Rect Area => PixelRect(Target is { IsDestroyed: false } target ? (target.Width, target.Height) : (Screen.Width, Screen.Height));

    /// <summary>
    /// From now on it draws everything with the shader of this name whose tag is that of the thing's own shader, and
    /// leaves out what has none. An empty name ends this.
    /// </summary>
    public void ReplaceShaders(string name) => replacement = name.Length == 0 ? null : name;

    /// <summary>Where a point of the world appears: 0 to 1 across its viewport, and how far away.</summary>
    public Vector3 ToViewport(Vector3 world)
    {
        Vector3 seen = WorldToCamera.TransformPoint(world);
        Vector4 p = Projection.Project(seen);
        // A point beside the camera is nowhere on the screen; it must not become "not a number" all the same.
        float w = MathF.Abs(p.W) < 1e-6f ? 1e-6f : p.W;
        return new(p.X / w / 2 + 0.5f, p.Y / w / 2 + 0.5f, seen.Z);
    }

    /// <summary>The point of the world that appears there, so far away along its view.</summary>
    public Vector3 FromViewport(float x, float y, float distance)
    {
        Matrix p = Projection;
        float w = Orthographic ? 1 : distance;
        var seen = new Vector3((x * 2 - 1) * w / p.M00, (y * 2 - 1) * w / p.M11, distance);
        return Owner.Position + Owner.Rotation * seen;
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

    /// <summary>The ray that begins at its near plane and goes through a point of the screen.</summary>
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
