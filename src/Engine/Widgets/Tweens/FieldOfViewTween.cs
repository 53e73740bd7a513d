namespace Engine;

/// <summary>Widens or narrows what a camera sees.</summary>
public sealed class FieldOfViewTween : FloatTween
{
    public override float Value
    {
        get => Get<Camera>()?.FieldOfView ?? 0;
        set
        {
            if (Get<Camera>() is { } camera)
                camera.FieldOfView = value;
        }
    }
}
