namespace Qorlith;

/// <summary>A line of text. With two children, the first is its background and the second the text; with one, that is the text.</summary>
public class WorldHUDLabel : WorldHUDWidget
{
    /// <summary>Whether <see cref="width"/> is that of the text's widget, or what the text would take unbroken.</summary>
    public bool UseToolkitLabel = true;

    /// <summary>Whether the background follows the text's size, times <see cref="AdaptationFactor"/>.</summary>
    public bool BackgroundAdaptation = true;

    public Vector2 AdaptationFactor = new(1.5f, 1.3f);

    /// <summary>How much white is mixed into <see cref="color"/>, from 0 to 1: pure red is hard to read on a dark plate.</summary>
    public float Paleness;

    private Color currentColor;
    private string? currentText;

    public override string text
    {
        get => currentText ?? "";
        set
        {
            if (currentText is not null && currentText == value)
                return;
            Caption.Text = currentText = value;
            if (BackgroundAdaptation)
                DoBackgroundAdaptation();
        }
    }

    public override Color color
    {
        get => currentColor;
        set
        {
            if (value == currentColor)
                return;
            currentColor = value;
            Caption.Color = Color.Lerp(value, Color.White.WithAlpha(value.A), Paleness);
        }
    }

    public override float width => (UseToolkitLabel ? Caption.Width : Caption.PreferredWidth) * defaultSize.X;

    // Found on first use: a widget may be filled before it has ever been active.
    private Label Caption => field ??= (Owner.ChildCount is 1 or 2 ? Owner.Child(Owner.ChildCount - 1).Get<Label>() : null)
        ?? throw new InvalidOperationException($"{Owner.Path} needs a Label on the last of one or two children.");

    public void SetFontSize(int size)
    {
        Caption.FontSize = size;
        if (BackgroundAdaptation)
            DoBackgroundAdaptation();
    }

    public void DoBackgroundAdaptation()
    {
        if (Owner.ChildCount != 2 || Owner.Child(0).Get<Widget>() is not { } plate)
            return;
        plate.Width = AdaptationFactor.X * Caption.Width;
        plate.Height = AdaptationFactor.Y * Caption.Height;
    }
}
