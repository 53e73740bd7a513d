namespace Engine;

/// <summary>A shape attached to an object that rays and casts can hit. There is no collision response.</summary>
public abstract class Collider : Component
{
    /// <summary>Its 1-based index in the list of <see cref="Physics"/>; 0 when unregistered.</summary>
    internal int ListIndex;

    /// <summary>The shape's bounding box in local space.</summary>
    public abstract BoundingBox LocalBounds { get; }

    public BoundingBox WorldBounds => Owner.LocalToWorld.TransformBounds(LocalBounds);

    /// <summary>How far along the ray it enters the shape; null when it misses, or begins inside.</summary>
    internal abstract float? Hit(Ray ray);

    /// <summary>Quickly rules out most shapes that a ray can't hit.</summary>
    internal bool MayHit(Ray ray, float length)
    {
        BoundingBox bounds = LocalBounds;
        Matrix transform = Owner.LocalToWorld;
        Vector3 toCenter = transform.TransformPoint(bounds.Center) - ray.Origin;
        // A diagonal of the rotated box is at most as long as its three half extents together.
        float maxDistance = transform.TransformDirection(new(bounds.HalfExtents.X, 0, 0)).Length + transform.TransformDirection(new(0, bounds.HalfExtents.Y, 0)).Length +
            transform.TransformDirection(new(0, 0, bounds.HalfExtents.Z)).Length;
        float along = Vector3.Dot(toCenter, ray.Direction);
        return along >= -maxDistance && along <= length + maxDistance && toCenter.LengthSquared - along * along <= maxDistance * maxDistance;
    }

    internal override void Register() => Game.Physics.Add(this);
    internal override void Unregister() => Game.Physics.Remove(this);
}
