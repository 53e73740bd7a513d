namespace Engine;

public sealed class BoxCollider : Collider
{
    public Vector3 Center;
    public Vector3 Size = Vector3.One;

    public override BoundingBox LocalBounds => new(Center, Size / 2);

    internal override float? Hit(Ray ray)
    {
        // In the box's own space its sides stand along the axes. Lengths change on the way there, parts of the ray don't.
        Matrix toBox = Owner.WorldToLocal;
        Vector3 from = toBox.TransformPoint(ray.Origin) - Center, way = toBox.TransformDirection(ray.Direction);
        float enter = float.NegativeInfinity, leave = float.PositiveInfinity;
        bool hits = toBox.M33 != 0 &&
            Cut(from.X, way.X, Size.X / 2, ref enter, ref leave) &&
            Cut(from.Y, way.Y, Size.Y / 2, ref enter, ref leave) &&
            Cut(from.Z, way.Z, Size.Z / 2, ref enter, ref leave);
        return hits && enter >= 0 ? enter : null;
    }

    /// <summary>Leaves of a line the part that lies between two sides of the box.</summary>
    private static bool Cut(float from, float way, float half, ref float enter, ref float leave)
    {
        half = MathF.Abs(half);
        if (way == 0)
            return MathF.Abs(from) <= half;
        float first = (-half - from) / way, second = (half - from) / way;
        enter = MathF.Max(enter, MathF.Min(first, second));
        leave = MathF.Min(leave, MathF.Max(first, second));
        return enter <= leave;
    }
}
