namespace Engine;

/// <summary>Where a ray or a moving box met something first.</summary>
public readonly record struct RayHit(Collider Collider, float Distance, Vector3 Point)
{
    public SceneObject Object => Collider.Owner;
}
