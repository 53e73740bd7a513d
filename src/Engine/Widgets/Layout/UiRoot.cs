namespace Engine;

/// <summary>
/// The root of a widget hierarchy: it is as large as the window, 720 units high, and its centre is at 0, 0. So a screen is laid
/// out once, and only its width follows the window's aspect ratio. In a window that is too narrow for it, units shrink.
/// </summary>
public sealed class UiRoot : UiArea
{
    /// <summary>Units that are always visible.</summary>
    public float MinHeight = 720;

    /// <inheritdoc cref="MinHeight"/>
    public float MinWidth = 1280;

    private Vector2 size;

    /// <summary>The window's height in UI units.</summary>
    public float Height => MathF.Max(MinHeight, MinWidth * Screen.Height / Math.Max(1, Screen.Width));

    public float Width => Height * Screen.Width / Math.Max(1, Screen.Height);

    public override Rect? Area => new(-Width / 2, -Height / 2, Width, Height);

    /// <summary>Creates a root with a camera of its own, far from the game's world.</summary>
    /// <param name="layer">The layer of all that it shows.</param>
    /// <param name="depth">Roots render in this order.</param>
    public static UiRoot Create(string name, int layer, float depth)
    {
        var top = new SceneObject(name) { Layer = layer, Position = new(1000, 1000, 0) };
        var eye = new SceneObject("camera") { Layer = layer };
        eye.SetParent(top, keepWorldTransform: false);
        UiRoot root = top.Add<UiRoot>();
        eye.Add<UiCamera>();
        Camera camera = eye.Get<Camera>()!;
        camera.Depth = depth;
        camera.CullingMask = 1 << layer;
        return root;
    }

    /// <summary>Adopts the window's size.</summary>
    /// <returns>Whether it has changed.</returns>
    internal bool Follow()
    {
        var now = new Vector2(Width, Height);
        if (now.Equals(size))
            return false;
        size = now;
        AreaVersion++;
        // UI cameras see two units of the world from edge to edge.
        float scale = 2 / Height;
        Owner.LocalScale = new(scale, scale, scale);
        return true;
    }

    internal override void Register()
    {
        Game.Widgets.Roots.Add(this);
        Follow();
    }

    internal override void Unregister() => Game.Widgets.Roots.Remove(this);
}
