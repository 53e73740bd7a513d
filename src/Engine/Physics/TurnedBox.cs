namespace Engine;

/// <summary>A box in the world that may stand at any angle.</summary>
internal readonly struct TurnedBox
{
    private readonly Vector3 center, halfSize;
    private readonly Vector3 x, y, z;

    public TurnedBox(Box box, in Matrix place)
    {
        center = place.Point(box.Center);
        x = place.Direction(Vector3.Right);
        y = place.Direction(Vector3.Up);
        z = place.Direction(Vector3.Forward);
        halfSize = Vector3.Scale(box.HalfSize, new(x.Length, y.Length, z.Length));
        (x, y, z) = (x.Normalized, y.Normalized, z.Normalized);
    }

    /// <summary>How far this box can move until it meets another; none when it never does, or touches it already.</summary>
    public float? Meets(in TurnedBox other, Vector3 direction, float length)
    {
        // Two boxes are apart as long as a gap is seen along one of these: the sides of both, and what stands on two edges.
        ReadOnlySpan<Vector3> own = [x, y, z], others = [other.x, other.y, other.z];
        float enter = float.NegativeInfinity, leave = length;
        foreach (Vector3 a in own)
        {
            if (!Cut(a, other, direction, ref enter, ref leave))
                return null;
            foreach (Vector3 b in others)
            {
                if (!Cut(Vector3.Cross(a, b), other, direction, ref enter, ref leave))
                    return null;
            }
        }
        foreach (Vector3 b in others)
        {
            if (!Cut(b, other, direction, ref enter, ref leave))
                return null;
        }
        return enter > 0 ? enter : null;
    }

    /// <summary>Leaves of the way the part on which the boxes overlap along an axis.</summary>
    private bool Cut(Vector3 axis, in TurnedBox other, Vector3 direction, ref float enter, ref float leave)
    {
        if (axis.LengthSquared < 1e-6f)
            return true;
        float reach = Reach(axis) + other.Reach(axis);
        float apart = Vector3.Dot(other.center - center, axis), speed = Vector3.Dot(direction, axis);
        if (MathF.Abs(speed) < 1e-9f)
            return MathF.Abs(apart) < reach;
        float first = (apart - reach) / speed, second = (apart + reach) / speed;
        enter = MathF.Max(enter, MathF.Min(first, second));
        leave = MathF.Min(leave, MathF.Max(first, second));
        return enter <= leave;
    }

    private float Reach(Vector3 axis) =>
        MathF.Abs(Vector3.Dot(x, axis)) * halfSize.X + MathF.Abs(Vector3.Dot(y, axis)) * halfSize.Y + MathF.Abs(Vector3.Dot(z, axis)) * halfSize.Z;
}
