namespace Engine;

/// <summary>Where a ray or a moving box first hit something.</summary>
public readonly record struct RayHit(Collider Collider, float Distance, Vector3 Point)
{
    public SceneObject Object => Collider.Owner;
}
