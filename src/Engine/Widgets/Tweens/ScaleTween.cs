namespace Engine;

/// <summary>Makes its object larger or smaller.</summary>
public sealed class ScaleTween : VectorTween
{
    public override Vector3 Value
    {
        get => Owner.LocalScale;
        set => Owner.LocalScale = value;
    }
}
