/*
 * Animates through the widget's Height property, so a changed value also goes through whatever
 * resizing its setter does.
 */
namespace Engine;

/// <summary>Animates a widget's height.</summary>
public sealed class HeightTween : FloatTween
{
    public override float Value
    {
        get => Get<Widget>()?.Height ?? 0;
        set
        {
            if (Get<Widget>() is { } widget)
                widget.Height = value;
        }
    }
}
