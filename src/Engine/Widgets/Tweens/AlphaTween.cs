namespace Engine;

/// <summary>Fades a widget or a panel, with its descendants.</summary>
public sealed class AlphaTween : FloatTween
{
    public override float Value
    {
        get => Get<UiRect>()?.Alpha ?? 1;
        set
        {
            if (Get<UiRect>() is { } rect)
                rect.Alpha = value;
        }
    }
}
