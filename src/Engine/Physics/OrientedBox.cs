namespace Engine;

/// <summary>An oriented bounding box in world space.</summary>
internal readonly struct OrientedBox
{
    private readonly Vector3 center, halfExtents;
    private readonly Vector3 x, y, z;

    public OrientedBox(BoundingBox box, in Matrix transform)
    {
        center = transform.TransformPoint(box.Center);
        x = transform.TransformDirection(Vector3.Right);
        y = transform.TransformDirection(Vector3.Up);
        z = transform.TransformDirection(Vector3.Forward);
        halfExtents = Vector3.Scale(box.HalfExtents, new(x.Length, y.Length, z.Length));
        (x, y, z) = (x.Normalized, y.Normalized, z.Normalized);
    }

    /// <summary>How far this box can move until it meets another; null when it never does, or touches it already.</summary>
    public float? Sweep(in OrientedBox other, Vector3 direction, float length)
    {
        // Separating axes: the face normals of both boxes, and the cross products of their edges.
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

    /// <summary>Clips the sweep to the interval in which the boxes overlap along an axis.</summary>
    private bool Cut(Vector3 axis, in OrientedBox other, Vector3 direction, ref float enter, ref float leave)
    {
        if (axis.LengthSquared < 1e-6f)
            return true;
        float maxDistance = Reach(axis) + other.Reach(axis);
        float apart = Vector3.Dot(other.center - center, axis), speed = Vector3.Dot(direction, axis);
        if (MathF.Abs(speed) < 1e-9f)
            return MathF.Abs(apart) < maxDistance;
        float first = (apart - maxDistance) / speed, second = (apart + maxDistance) / speed;
        enter = MathF.Max(enter, MathF.Min(first, second));
        leave = MathF.Min(leave, MathF.Max(first, second));
        return enter <= leave;
    }

    private float Reach(Vector3 axis) =>
        MathF.Abs(Vector3.Dot(x, axis)) * halfExtents.X + MathF.Abs(Vector3.Dot(y, axis)) * halfExtents.Y + MathF.Abs(Vector3.Dot(z, axis)) * halfExtents.Z;
}
