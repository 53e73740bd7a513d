namespace Engine;

/// <summary>A shape at its object's place that rays and casts can hit. Nothing moves or stops by it.</summary>
public abstract class Collider : Component
{
    /// <summary>Its place in the list of <see cref="Physics"/>, counted from 1; 0 is nowhere.</summary>
    internal int ListPlace;

    /// <summary>A box around the shape in the object's own space.</summary>
    public abstract Box LocalBounds { get; }

    public Box WorldBounds => Owner.LocalToWorld.Around(LocalBounds);

    /// <summary>How far along the ray it enters the shape; none when it misses, or begins inside.</summary>
    internal abstract float? Hit(Ray ray);

    /// <summary>Quickly rules out most shapes that a ray can't hit.</summary>
    internal bool MayHit(Ray ray, float length)
    {
        Box bounds = LocalBounds;
        Matrix place = Owner.LocalToWorld;
        Vector3 toCenter = place.Point(bounds.Center) - ray.Origin;
        // A diagonal of the turned box is at most as long as its three half edges together.
        float reach = place.Direction(new(bounds.HalfSize.X, 0, 0)).Length + place.Direction(new(0, bounds.HalfSize.Y, 0)).Length +
            place.Direction(new(0, 0, bounds.HalfSize.Z)).Length;
        float along = Vector3.Dot(toCenter, ray.Direction);
        return along >= -reach && along <= length + reach && toCenter.LengthSquared - along * along <= reach * reach;
    }

    internal override void Enlist() => Game.Physics.Add(this);
    internal override void Dismiss() => Game.Physics.Remove(this);
}
