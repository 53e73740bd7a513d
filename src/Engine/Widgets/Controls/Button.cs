namespace Engine;

/// <summary>
/// Raises an event when it is clicked, and shows hover and press on a widget. Disabled, it is grey and can't be clicked.
/// </summary>
public class Button : Control
{
    private const float FadeSeconds = 0.12f;

    /// <summary>The widget that shows its state; defaults to the one on its object.</summary>
    public Widget? Background;

    /// <summary>Tints multiplied with the widget's colour.</summary>
    public Color HoverColor = new(1.12f, 1.12f, 1.12f);

    /// <inheritdoc cref="HoverColor"/>
    public Color PressedColor = new(0.75f, 0.75f, 0.75f);

    /// <inheritdoc cref="HoverColor"/>
    public Color DisabledColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>Sprites for each state; an empty one leaves the sprite as it is.</summary>
    public string NormalSprite = "", HoverSprite = "", PressedSprite = "", DisabledSprite = "";

    public List<UiEventHandler> Clicked = [];

    private Color ownColor;
    private bool isOver, isDown;
    private ColorTween? fade;

    protected internal override void OnCreate()
    {
        if (Background == null)
            Background = Get<Widget>();
        ownColor = Background?.Color ?? Color.White;
        if (NormalSprite.Length == 0 && Background is Sprite sprite)
            NormalSprite = sprite.SpriteName;
        // One that begins disabled is never told so.
        if (!Enabled)
            Show(immediately: true);
    }

    protected internal override void OnEnabled()
    {
        (isOver, isDown) = (UiEvents.UnderPointer == Owner, false);
        Show(immediately: true);
    }

    protected internal override void OnDisabled() => Show(immediately: true);

    protected internal override void OnHover(bool isOver)
    {
        this.isOver = isOver;
        Show();
    }

    protected internal override void OnPress(bool isDown)
    {
        this.isDown = isDown;
        Show();
    }

    protected internal override void OnClick()
    {
        if (IsActive)
            UiEventHandler.Raise(Clicked, Owner);
    }

    private void Show(bool immediately = false)
    {
        if (Background == null)
            return;
        (Color color, string sprite) = !Enabled ? (DisabledColor, DisabledSprite)
            : isDown ? (PressedColor, PressedSprite)
            : isOver ? (HoverColor, HoverSprite)
            : (Color.White, NormalSprite);
        if (Background is Sprite face && (sprite.Length > 0 || NormalSprite.Length > 0))
            face.SpriteName = sprite.Length > 0 ? sprite : NormalSprite;
        // Other code may fade it meanwhile.
        color = (color * ownColor).WithAlpha(Background!.Alpha);
        if (immediately)
        {
            fade?.Enabled = false;
            Background.Color = color;
            return;
        }
        fade ??= Background.Add<ColorTween>();
        fade.KeepsAlpha = true;
        fade.Begin(FadeSeconds, color);
    }
}
