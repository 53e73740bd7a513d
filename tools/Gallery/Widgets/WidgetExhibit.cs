namespace Gallery;

/// <summary>An exhibit that is a screen.</summary>
public abstract class WidgetExhibit : Exhibit
{
    protected const int Layer = 5;

    protected UiRoot Root { get; private set; } = null!;

    /// <summary>That of the game's own screens.</summary>
    protected static Atlas Atlas => Game.Content.Load<Atlas>("ui/common")!;

    protected sealed override void OnCreate()
    {
        var back = new SceneObject("backdrop camera").Add<Camera>();
        (back.Background, back.Layers, back.Depth) = (new(0.23f, 0.3f, 0.38f), 0, -1);
        Root = UiRoot.Make("UI Root", Layer, 1);
        Build();
    }

    protected abstract void Build();

    protected static T Add<T>(Component below, string name, float x, float y, float width, float height, int depth = 0) where T : Widget, new() =>
        Add<T>(below.Owner, name, x, y, width, height, depth);

    internal static T Add<T>(SceneObject below, string name, float x, float y, float width, float height, int depth = 0) where T : Widget, new()
    {
        var thing = new SceneObject(name) { Layer = below.Layer };
        thing.SetParent(below, keepWorldPlace: false);
        thing.LocalPosition = new(x, y, 0);
        T widget = thing.Add<T>();
        (widget.Width, widget.Height, widget.Depth) = (width, height, depth);
        return widget;
    }

    protected static Sprite AddSprite(Component below, string sprite, float x, float y, float width, float height, int depth = 0) =>
        AddSprite(below.Owner, sprite, x, y, width, height, depth);

    internal static Sprite AddSprite(SceneObject below, string sprite, float x, float y, float width, float height, int depth = 0)
    {
        Sprite widget = Add<Sprite>(below, sprite, x, y, width, height, depth);
        (widget.Atlas, widget.SpriteName) = (Atlas, sprite);
        widget.Kind = widget.Shown!.Border.AreZero ? SpriteKind.Plain : SpriteKind.NineParts;
        return widget;
    }

    protected static Label AddLabel(Component below, string text, float x, float y, float size = 20, Pivot pivot = Pivot.Center, int depth = 5) =>
        AddLabel(below.Owner, text, x, y, size, pivot, depth);

    internal static Label AddLabel(SceneObject below, string text, float x, float y, float size = 20, Pivot pivot = Pivot.Center, int depth = 5)
    {
        Label label = Add<Label>(below, "label", x, y, 0, 0, depth);
        (label.Text, label.FontSize, label.Overflow, label.Pivot) = (text, size, Overflow.Grow, pivot);
        return label;
    }
}
