namespace Gallery;

/// <summary>A demo that is a UI screen.</summary>
public abstract class WidgetDemo : Demo
{
    protected const int Layer = 5;

    protected UiRoot Root { get; private set; } = null!;

    /// <summary>That of the game's own screens.</summary>
    protected static Atlas Atlas => Game.Content.Load<Atlas>("ui/common")!;

    protected sealed override void OnCreate()
    {
        var back = new SceneObject("backdrop camera").Add<Camera>();
        (back.Background, back.CullingMask, back.Depth) = (new(0.23f, 0.3f, 0.38f), 0, -1);
        Root = UiRoot.Create("UI Root", Layer, 1);
        Build();
    }

    protected abstract void Build();

    /// <summary>Gives a widget a collider, so that it receives pointer events.</summary>
    protected static SceneObject Solid(Widget widget)
    {
        widget.Add<BoxCollider>();
        widget.RefitCollider();
        return widget.Owner;
    }

    protected static T Add<T>(Component below, string name, float x, float y, float width, float height, int depth = 0) where T : Widget, new() =>
        Add<T>(below.Owner, name, x, y, width, height, depth);

    internal static T Add<T>(SceneObject parent, string name, float x, float y, float width, float height, int depth = 0) where T : Widget, new()
    {
        var sceneObject = new SceneObject(name) { Layer = parent.Layer };
        sceneObject.SetParent(parent, keepWorldTransform: false);
        sceneObject.LocalPosition = new(x, y, 0);
        T widget = sceneObject.Add<T>();
        (widget.Width, widget.Height, widget.Depth) = (width, height, depth);
        return widget;
    }

    protected static Sprite AddSprite(Component below, string sprite, float x, float y, float width, float height, int depth = 0) =>
        AddSprite(below.Owner, sprite, x, y, width, height, depth);

    internal static Sprite AddSprite(SceneObject parent, string sprite, float x, float y, float width, float height, int depth = 0)
    {
        Sprite widget = Add<Sprite>(parent, sprite, x, y, width, height, depth);
        (widget.Atlas, widget.SpriteName) = (Atlas, sprite);
        widget.Kind = widget.CurrentSprite!.Border.AreZero ? SpriteKind.Simple : SpriteKind.NineSlice;
        return widget;
    }

    protected static Label AddLabel(Component below, string text, float x, float y, float size = 20, Pivot pivot = Pivot.Center, int depth = 5) =>
        AddLabel(below.Owner, text, x, y, size, pivot, depth);

    internal static Label AddLabel(SceneObject parent, string text, float x, float y, float size = 20, Pivot pivot = Pivot.Center, int depth = 5)
    {
        Label label = Add<Label>(parent, "label", x, y, 0, 0, depth);
        (label.Text, label.FontSize, label.Overflow, label.Pivot) = (text, size, Overflow.Grow, pivot);
        return label;
    }
}
