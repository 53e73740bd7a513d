namespace Engine;

public abstract class VectorTween : ValueTween<Vector3>
{
    /// <summary>In the world's space, not in that of the object above.</summary>
    public bool InWorld;

    protected sealed override Vector3 Between(Vector3 from, Vector3 to, float part) => from + (to - from) * part;
}
