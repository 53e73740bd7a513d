namespace Engine;

public sealed class BoxCollider : Collider
{
    public Vector3 Center;
    public Vector3 Size = Vector3.One;

    public override BoundingBox LocalBounds => new(Center, Size / 2);

    internal override float? Hit(Ray ray)
    {
        // In local space the box is axis-aligned. The transform changes lengths, but not the ray's parameter.
        Matrix toBox = Owner.WorldToLocal;
        Vector3 from = toBox.TransformPoint(ray.Origin) - Center, direction = toBox.TransformDirection(ray.Direction);
        float enter = float.NegativeInfinity, leave = float.PositiveInfinity;
        bool hits = toBox.M33 != 0 &&
            ClipToSlab(from.X, direction.X, Size.X / 2, ref enter, ref leave) &&
            ClipToSlab(from.Y, direction.Y, Size.Y / 2, ref enter, ref leave) &&
            ClipToSlab(from.Z, direction.Z, Size.Z / 2, ref enter, ref leave);
        return hits && enter >= 0 ? enter : null;
    }

    /// <summary>Clips the ray's interval to the slab between two opposite faces.</summary>
    private static bool ClipToSlab(float from, float direction, float half, ref float enter, ref float leave)
    {
        half = MathF.Abs(half);
        if (direction == 0)
            return MathF.Abs(from) <= half;
        float first = (-half - from) / direction, second = (half - from) / direction;
        enter = MathF.Max(enter, MathF.Min(first, second));
        leave = MathF.Min(leave, MathF.Max(first, second));
        return enter <= leave;
    }
}
