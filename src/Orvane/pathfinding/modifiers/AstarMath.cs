using Engine;

namespace Orvane;

public static class AstarMath
{
    /// <summary>The point of a line from one end to the other that lies nearest to a point.</summary>
    public static Vector3 NearestPointStrict(Vector3 lineStart, Vector3 lineEnd, Vector3 point)
    {
        Vector3 way = lineEnd - lineStart;
        float length = way.Length;
        Vector3 direction = length > 0 ? way / length : Vector3.Zero;
        return lineStart + direction * Math.Clamp(Vector3.Dot(point - lineStart, direction), 0, length);
    }

    public static Vector3 CubicBezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float s = 1 - t;
        return s * s * s * p0 + 3 * s * s * t * p1 + 3 * s * t * t * p2 + t * t * t * p3;
    }

    /// <summary>Where a value lies between two others, from 0 to 1.</summary>
    public static float MapTo(float startMin, float startMax, float value) =>
        Math.Clamp((value - startMin) / (startMax - startMin), 0, 1);

    public static float MapToRange(float targetMin, float targetMax, float value) =>
        targetMin + (targetMax - targetMin) * value;
}
