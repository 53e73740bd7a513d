namespace Engine;

public abstract class VectorTween : ValueTween<Vector3>
{
    /// <summary>In world space instead of the parent's.</summary>
    public bool WorldSpace;

    protected sealed override Vector3 Lerp(Vector3 from, Vector3 to, float t) => from + (to - from) * t;
}
