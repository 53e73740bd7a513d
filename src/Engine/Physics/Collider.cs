namespace Engine;

/// <summary>A shape at its object's place that rays and casts can hit. Nothing moves or stops by it.</summary>
public abstract class Collider : Component
{
    /// <summary>Its place in the list of <see cref="Physics"/>, counted from 1; 0 is nowhere.</summary>
    internal int ListIndex;

    /// <summary>A box around the shape in the object's own space.</summary>
    public abstract BoundingBox LocalBounds { get; }

    public BoundingBox WorldBounds => Owner.LocalToWorld.TransformBounds(LocalBounds);

    /// <summary>How far along the ray it enters the shape; none when it misses, or begins inside.</summary>
    internal abstract float? Hit(Ray ray);

    /// <summary>Quickly rules out most shapes that a ray can't hit.</summary>
    internal bool MayHit(Ray ray, float length)
    {
        BoundingBox bounds = LocalBounds;
        Matrix transform = Owner.LocalToWorld;
        Vector3 toCenter = transform.TransformPoint(bounds.Center) - ray.Origin;
        // A diagonal of the turned box is at most as long as its three half edges together.
        float maxDistance = transform.TransformDirection(new(bounds.HalfExtents.X, 0, 0)).Length + transform.TransformDirection(new(0, bounds.HalfExtents.Y, 0)).Length +
            transform.TransformDirection(new(0, 0, bounds.HalfExtents.Z)).Length;
        float along = Vector3.Dot(toCenter, ray.Direction);
        return along >= -maxDistance && along <= length + maxDistance && toCenter.LengthSquared - along * along <= maxDistance * maxDistance;
    }

    internal override void Register() => Game.Physics.Add(this);
    internal override void Unregister() => Game.Physics.Remove(this);
}
