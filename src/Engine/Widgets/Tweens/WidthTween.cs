namespace Engine;

/// <summary>Makes a widget wider or narrower.</summary>
public sealed class WidthTween : FloatTween
{
    public override float Value
    {
        get => Get<Widget>()?.Width ?? 0;
        set
        {
            if (Get<Widget>() is { } widget)
                widget.Width = value;
        }
    }
}
