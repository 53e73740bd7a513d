namespace Engine;

/// <summary>A cylinder with a hemisphere at either end.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Center;
    public float Radius = 0.5f;

    /// <summary>From end to end, including the hemispheres.</summary>
    public float Height = 2;

    /// <summary>Its long axis: 0 is x, 1 y, 2 z.</summary>
    public int Axis = 1;

    public override BoundingBox LocalBounds => new(Center, new Vector3(Radius, Radius, Radius) + AxisDirection * HalfCylinder);

    private float HalfCylinder => MathF.Max(0, Height / 2 - Radius);

    private Vector3 AxisDirection => Axis == 0 ? Vector3.Right : Axis == 1 ? Vector3.Up : Vector3.Forward;

    internal override float? Hit(Ray ray)
    {
        // Computed in world space, where it stays round: a non-uniform scale widens it by the larger of the two factors.
        Matrix transform = Owner.LocalToWorld;
        float radius = Radius * MathF.Max(
            transform.TransformDirection(Axis == 0 ? Vector3.Up : Vector3.Right).Length,
            transform.TransformDirection(Axis == 2 ? Vector3.Up : Vector3.Forward).Length);
        Vector3 center = transform.TransformPoint(Center), half = transform.TransformDirection(AxisDirection * HalfCylinder);
        float? hit = Enter(ray, center - half, center + half, radius);
        return hit >= 0 ? hit : null;
    }

    private static float? Enter(Ray ray, Vector3 low, Vector3 high, float radius)
    {
        Vector3 cylinder = high - low, fromLow = ray.Origin - low;
        float length = cylinder.LengthSquared, speed = Vector3.Dot(cylinder, ray.Direction), start = Vector3.Dot(cylinder, fromLow);
        // The infinite cylinder: a quadratic equation for the distance along the ray.
        float a = length - speed * speed;
        bool isAlong = a <= 1e-6f * length;
        float height = speed > 0 ? 0 : length;
        if (!isAlong)
        {
            float b = length * Vector3.Dot(fromLow, ray.Direction) - start * speed;
            float c = length * fromLow.LengthSquared - start * start - radius * radius * length;
            float root = b * b - a * c;
            if (root < 0)
                return null;
            float hit = (-b - MathF.Sqrt(root)) / a;
            height = start + hit * speed;
            if (height > 0 && height < length)
                return hit;
        }
        return EnterSphere(ray, height <= 0 ? low : high, radius);
    }

    private static float? EnterSphere(Ray ray, Vector3 center, float radius)
    {
        Vector3 from = ray.Origin - center;
        float b = Vector3.Dot(from, ray.Direction);
        float root = b * b - from.LengthSquared + radius * radius;
        return root < 0 ? null : -b - MathF.Sqrt(root);
    }
}
