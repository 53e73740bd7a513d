/*
 * Builds, combines, applies and inverts 4x4 transforms. FromTransform and the two projection
 * factories fill the entries, the products chain matrices with the right one applied first, and
 * the transform methods apply the result to points, directions or bounds. Affine matrices keep 0,
 * 0, 0, 1 as their last row, and TransformPoint, TransformBounds and MultiplyAffine count on that
 * by not reading it. A perspective matrix breaks that rule, so points go through Project and are
 * then divided by w.
 */
namespace Engine;

/// <summary>
/// A 4x4 matrix for column vectors: <c>a * b</c> applies b first. Projections are made for a view whose z grows forward, with
/// depth from -1 to 1.
/// </summary>
public struct Matrix : IEquatable<Matrix>
{
    /// <summary>
    /// The first digit is the row, the second the column. A default matrix is all zeros, not the
    /// identity.
    /// </summary>
    public float M00, M01, M02, M03;
    public float M10, M11, M12, M13;
    public float M20, M21, M22, M23;
    public float M30, M31, M32, M33;

    public static Matrix Identity => new() { M00 = 1, M11 = 1, M22 = 1, M33 = 1 };

    public readonly Vector3 Translation => new(M03, M13, M23);

    /// <summary>Scale, then rotate, then translate.</summary>
    public static Matrix FromTransform(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // Each column of the result is where one axis of unit length ends up, so rotating the
        // three scaled axes gives the upper 3x3 part without a matrix product.
        Vector3 x = rotation * new Vector3(scale.X, 0, 0);
        Vector3 y = rotation * new Vector3(0, scale.Y, 0);
        Vector3 z = rotation * new Vector3(0, 0, scale.Z);
        return new()
        {
            M00 = x.X,
            M01 = y.X,
            M02 = z.X,
            M03 = position.X,
            M10 = x.Y,
            M11 = y.Y,
            M12 = z.Y,
            M13 = position.Y,
            M20 = x.Z,
            M21 = y.Z,
            M22 = z.Z,
            M23 = position.Z,
            M33 = 1,
        };
    }

    /// <summary>
    /// The field of view is the full vertical angle in degrees, and aspect is width over height.
    /// Near and far must differ, and near must be above 0 for a usable depth.
    /// </summary>
    public static Matrix Perspective(float fieldOfView, float aspect, float near, float far)
    {
        float half = fieldOfView * Maths.DegreesToRadians / 2;
        // The cotangent of half the angle: at 90 degrees it is 1, so a point as high as it is far
        // away lands on the upper edge.
        float height = Maths.Cos(half) / Maths.Sin(half);
        // M32 copies the view's z into w, and M33 stays 0, so the later division shrinks distant
        // things. With near 1 and far 3, M22 is 2 and M23 is -3: z = 1 gives -1 / 1 = -1, and z =
        // 3 gives 3 / 3 = 1.
        return new()
        {
            M00 = height / aspect,
            M11 = height,
            M22 = (far + near) / (far - near),
            M23 = -2 * far * near / (far - near),
            M32 = 1,
        };
    }

    /// <summary>
    /// The last row stays affine, so w is 1 and size doesn't depend on distance. With near 1 and
    /// far 3, depth is z - 2, which runs from -1 to 1.
    /// </summary>
    public static Matrix Orthographic(float halfHeight, float aspect, float near, float far) => new()
    {
        M00 = 1 / (halfHeight * aspect),
        M11 = 1 / halfHeight,
        M22 = 2 / (far - near),
        M23 = -(far + near) / (far - near),
        M33 = 1,
    };

    public readonly Vector3 TransformPoint(Vector3 p) => new(
        M00 * p.X + M01 * p.Y + M02 * p.Z + M03,
        M10 * p.X + M11 * p.Y + M12 * p.Z + M13,
        M20 * p.X + M21 * p.Y + M22 * p.Z + M23);

    /// <summary>
    /// Leaves out the translation, as a direction has no place. Scale still applies, so a unit
    /// vector may come out with another length.
    /// </summary>
    public readonly Vector3 TransformDirection(Vector3 d) => new(
        M00 * d.X + M01 * d.Y + M02 * d.Z,
        M10 * d.X + M11 * d.Y + M12 * d.Z,
        M20 * d.X + M21 * d.Y + M22 * d.Z);

    /// <summary>Transforms a point to clip space: the other components are still to be divided by w.</summary>
    public readonly Vector4 Project(Vector3 p) => new(
        M00 * p.X + M01 * p.Y + M02 * p.Z + M03,
        M10 * p.X + M11 * p.Y + M12 * p.Z + M13,
        M20 * p.X + M21 * p.Y + M22 * p.Z + M23,
        M30 * p.X + M31 * p.Y + M32 * p.Z + M33);

    /// <summary>The axis-aligned bounds of a transformed box.</summary>
    public readonly BoundingBox TransformBounds(BoundingBox box)
    {
        Vector3 h = box.HalfExtents;
        // Taking absolute values adds up the furthest that any corner can reach on each axis,
        // without visiting all eight. A quarter turn about z makes half extents 1, 2, 3 into 2, 1,
        // 3. Other angles enlarge the box, so transforming a result again can give looser bounds
        // than one combined matrix.
        return new(TransformPoint(box.Center), new Vector3(
            MathF.Abs(M00) * h.X + MathF.Abs(M01) * h.Y + MathF.Abs(M02) * h.Z,
            MathF.Abs(M10) * h.X + MathF.Abs(M11) * h.Y + MathF.Abs(M12) * h.Z,
            MathF.Abs(M20) * h.X + MathF.Abs(M21) * h.Y + MathF.Abs(M22) * h.Z));
    }

    /// <summary>The inverse. A singular matrix, such as one with a scale of 0, gives zeros, never NaN.</summary>
    public readonly Matrix Inverse
    {
        get
        {
            // The 2x2 determinants of the upper two rows (a to f) and of the lower two (g to l),
            // one for each pair of columns. The determinant and all entries of the inverse are
            // built from these twelve, so the signs and pairings below depend on this order.
            float a = M00 * M11 - M01 * M10, b = M00 * M12 - M02 * M10, c = M00 * M13 - M03 * M10;
            float d = M01 * M12 - M02 * M11, e = M01 * M13 - M03 * M11, f = M02 * M13 - M03 * M12;
            float g = M20 * M31 - M21 * M30, h = M20 * M32 - M22 * M30, i = M20 * M33 - M23 * M30;
            float j = M21 * M32 - M22 * M31, k = M21 * M33 - M23 * M31, l = M22 * M33 - M23 * M32;
            float determinant = a * l - b * k + c * j + d * i - e * h + f * g;
            // The limit is absolute, so tiny scales count as singular too: a uniform scale of
            // 1e-11 has a determinant of about 1e-33 and gives zeros.
            if (MathF.Abs(determinant) < 1e-30f)
                return default;
            float r = 1 / determinant;
            return new()
            {
                M00 = (M11 * l - M12 * k + M13 * j) * r,
                M01 = (M02 * k - M01 * l - M03 * j) * r,
                M02 = (M31 * f - M32 * e + M33 * d) * r,
                M03 = (M22 * e - M21 * f - M23 * d) * r,
                M10 = (M12 * i - M10 * l - M13 * h) * r,
                M11 = (M00 * l - M02 * i + M03 * h) * r,
                M12 = (M32 * c - M30 * f - M33 * b) * r,
                M13 = (M20 * f - M22 * c + M23 * b) * r,
                M20 = (M10 * k - M11 * i + M13 * g) * r,
                M21 = (M01 * i - M00 * k - M03 * g) * r,
                M22 = (M30 * e - M31 * c + M33 * a) * r,
                M23 = (M21 * c - M20 * e - M23 * a) * r,
                M30 = (M11 * h - M10 * j - M12 * g) * r,
                M31 = (M00 * j - M01 * h + M02 * g) * r,
                M32 = (M31 * b - M30 * d - M32 * a) * r,
                M33 = (M20 * d - M21 * b + M22 * a) * r,
            };
        }
    }

    /// <summary>
    /// Each entry is a row of a times a column of b. The order matters: a parent's matrix goes on
    /// the left of its child's.
    /// </summary>
    public static Matrix operator *(in Matrix a, in Matrix b) => new()
    {
        M00 = a.M00 * b.M00 + a.M01 * b.M10 + a.M02 * b.M20 + a.M03 * b.M30,
        M01 = a.M00 * b.M01 + a.M01 * b.M11 + a.M02 * b.M21 + a.M03 * b.M31,
        M02 = a.M00 * b.M02 + a.M01 * b.M12 + a.M02 * b.M22 + a.M03 * b.M32,
        M03 = a.M00 * b.M03 + a.M01 * b.M13 + a.M02 * b.M23 + a.M03 * b.M33,
        M10 = a.M10 * b.M00 + a.M11 * b.M10 + a.M12 * b.M20 + a.M13 * b.M30,
        M11 = a.M10 * b.M01 + a.M11 * b.M11 + a.M12 * b.M21 + a.M13 * b.M31,
        M12 = a.M10 * b.M02 + a.M11 * b.M12 + a.M12 * b.M22 + a.M13 * b.M32,
        M13 = a.M10 * b.M03 + a.M11 * b.M13 + a.M12 * b.M23 + a.M13 * b.M33,
        M20 = a.M20 * b.M00 + a.M21 * b.M10 + a.M22 * b.M20 + a.M23 * b.M30,
        M21 = a.M20 * b.M01 + a.M21 * b.M11 + a.M22 * b.M21 + a.M23 * b.M31,
        M22 = a.M20 * b.M02 + a.M21 * b.M12 + a.M22 * b.M22 + a.M23 * b.M32,
        M23 = a.M20 * b.M03 + a.M21 * b.M13 + a.M22 * b.M23 + a.M23 * b.M33,
        M30 = a.M30 * b.M00 + a.M31 * b.M10 + a.M32 * b.M20 + a.M33 * b.M30,
        M31 = a.M30 * b.M01 + a.M31 * b.M11 + a.M32 * b.M21 + a.M33 * b.M31,
        M32 = a.M30 * b.M02 + a.M31 * b.M12 + a.M32 * b.M22 + a.M33 * b.M32,
        M33 = a.M30 * b.M03 + a.M31 * b.M13 + a.M32 * b.M23 + a.M33 * b.M33,
    };

    /// <summary>
    /// <c>a * b</c> for affine transforms, whose last row is always 0, 0, 0, 1: half the work, for every bone of every frame.
    /// </summary>
    public static Matrix MultiplyAffine(in Matrix a, in Matrix b) => new()
    {
        M00 = a.M00 * b.M00 + a.M01 * b.M10 + a.M02 * b.M20,
        M01 = a.M00 * b.M01 + a.M01 * b.M11 + a.M02 * b.M21,
        M02 = a.M00 * b.M02 + a.M01 * b.M12 + a.M02 * b.M22,
        M03 = a.M00 * b.M03 + a.M01 * b.M13 + a.M02 * b.M23 + a.M03,
        M10 = a.M10 * b.M00 + a.M11 * b.M10 + a.M12 * b.M20,
        M11 = a.M10 * b.M01 + a.M11 * b.M11 + a.M12 * b.M21,
        M12 = a.M10 * b.M02 + a.M11 * b.M12 + a.M12 * b.M22,
        M13 = a.M10 * b.M03 + a.M11 * b.M13 + a.M12 * b.M23 + a.M13,
        M20 = a.M20 * b.M00 + a.M21 * b.M10 + a.M22 * b.M20,
        M21 = a.M20 * b.M01 + a.M21 * b.M11 + a.M22 * b.M21,
        M22 = a.M20 * b.M02 + a.M21 * b.M12 + a.M22 * b.M22,
        M23 = a.M20 * b.M03 + a.M21 * b.M13 + a.M22 * b.M23 + a.M23,
        M33 = 1,
    };

    /// <summary>
    /// Compares exactly, with no tolerance, so matrices computed in different ways may differ by
    /// rounding.
    /// </summary>
    public readonly bool Equals(Matrix o) =>
        M00.Equals(o.M00) && M01.Equals(o.M01) && M02.Equals(o.M02) && M03.Equals(o.M03) &&
        M10.Equals(o.M10) && M11.Equals(o.M11) && M12.Equals(o.M12) && M13.Equals(o.M13) &&
        M20.Equals(o.M20) && M21.Equals(o.M21) && M22.Equals(o.M22) && M23.Equals(o.M23) &&
        M30.Equals(o.M30) && M31.Equals(o.M31) && M32.Equals(o.M32) && M33.Equals(o.M33);
    public override readonly bool Equals(object? other) => other is Matrix matrix && Equals(matrix);
    /// <summary>
    /// Combine takes at most eight values. Matrices that differ only in the entries left out share
    /// a hash code, and Equals tells them apart.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(M00, M11, M22, M03, M13, M23, M01, M12);
}
