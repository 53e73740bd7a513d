/*
 * Writes each interpolated colour to its object's widget, and does nothing where there is none.
 */
namespace Engine;

/// <summary>Colours a widget.</summary>
public sealed class ColorTween : ValueTween<Color>
{
    /// <summary>Leaves the alpha unchanged.</summary>
    public bool KeepsAlpha;

    public override Color Value
    {
        get => Get<Widget>()?.Color ?? Color.White;
        set
        {
            // With KeepsAlpha, the widget's present alpha replaces the interpolated one, so other
            // code can fade it meanwhile.
            if (Get<Widget>() is { } widget)
                widget.Color = KeepsAlpha ? value.WithAlpha(widget.Alpha) : value;
        }
    }

    protected override Color Lerp(Color from, Color to, float t) => Color.Lerp(from, to, t);
}
