namespace Engine;

public abstract class VectorTween : ValueTween<Vector3>
{
    /// <summary>In the world's space, not in that of the object above.</summary>
    public bool WorldSpace;

    protected sealed override Vector3 Lerp(Vector3 from, Vector3 to, float t) => from + (to - from) * t;
}
