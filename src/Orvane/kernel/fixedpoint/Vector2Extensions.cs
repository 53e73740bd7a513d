using Engine;

namespace Fixedpoint;

public static class Vector2Extensions
{
    /// <summary>Lays a plane vector on the ground at a height.</summary>
    public static Vector3 To3D(this Vector2 v, float y) => new(v.X, y, v.Y);
}
