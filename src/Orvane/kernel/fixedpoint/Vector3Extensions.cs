using Engine;

namespace Fixedpoint;

public static class Vector3Extensions
{
    /// <summary>The ground plane's part of a vector. The height is asked for only to mirror <see cref="Vector2Extensions.To3D"/>.</summary>
    public static Vector2 To2D(this Vector3 v, float y = 0) => new(v.X, v.Z);
}
