using Engine;

namespace Fixedpoint;

public static class Vector3Extensions
{
    /// <summary>
    /// A vector's projection onto the ground plane. The height is asked for only to mirror <see cref="Vector2Extensions.To3D"/>.
    /// </summary>
    public static Vector2 To2D(this Vector3 v, float y = 0) => new(v.X, v.Z);
}
