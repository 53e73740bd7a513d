namespace Engine;

/// <summary>Changes the height that a flat camera shows.</summary>
public sealed class FlatSizeTween : FloatTween
{
    public override float Value
    {
        get => Get<Camera>()?.FlatSize ?? 0;
        set
        {
            if (Get<Camera>() is { } camera)
                camera.FlatSize = value;
        }
    }
}
