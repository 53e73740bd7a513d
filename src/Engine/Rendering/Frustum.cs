/*
 * Takes six planes from the rows of a matrix to clip space and tests boxes against them, in the
 * space that the matrix starts from.
 */
namespace Engine;

/// <summary>A view frustum as six planes whose inner side is positive.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(in Matrix m)
    {
        // Inside, clip x lies from -w to w, so w + x is the left plane.
        var x = new Vector4(m.M00, m.M01, m.M02, m.M03);
        var y = new Vector4(m.M10, m.M11, m.M12, m.M13);
        var z = new Vector4(m.M20, m.M21, m.M22, m.M23);
        var w = new Vector4(m.M30, m.M31, m.M32, m.M33);
        (left, right, bottom, top, near, far) = (w + x, w - x, w + y, w - y, w + z, w - z);
    }

    /// <summary>False only for boxes that are surely outside.</summary>
    public bool Intersects(in BoundingBox box) =>
        Reaches(near, box) && Reaches(left, box) && Reaches(right, box) &&
        Reaches(bottom, box) && Reaches(top, box) && Reaches(far, box);

    private static bool Reaches(in Vector4 plane, in BoundingBox box)
    {
        // The most inward corner decides: plane (1, 0, 0, -5), centre 4 and half extent 2 give 4 -
        // 5 + 2 = 1, which reaches.
        Vector3 c = box.Center, h = box.HalfExtents;
        return plane.X * c.X + plane.Y * c.Y + plane.Z * c.Z + plane.W +
            MathF.Abs(plane.X) * h.X + MathF.Abs(plane.Y) * h.Y + MathF.Abs(plane.Z) * h.Z >= 0;
    }
}
