using Engine;

namespace Orvane;

/// <summary>
/// A rectangle on the battle's ground: its X is the world's x, its Y the world's z. Centre and size always describe the
/// same rectangle as the corners.
/// </summary>
public struct OrvQuadRect
{
    public fInt mX;
    public fInt mY;
    public fInt mMinX;
    public fInt mMinY;
    public fInt mMaxX;
    public fInt mMaxY;
    public fInt mWidth;
    public fInt mHeight;

    private static readonly fInt Half = 0.5f;
    private static readonly fInt Tolerance = 1e-5f;
    private static readonly fInt Never = -1;

    /// <param name="x">The centre.</param>
    /// <param name="y">The centre.</param>
    public OrvQuadRect(fInt x, fInt y, fInt width, fInt height)
    {
        (mX, mY, mWidth, mHeight) = (x, y, width, height);
        Refrush();
    }

    /// <inheritdoc cref="OrvQuadRect(fInt, fInt, fInt, fInt)"/>
    public OrvQuadRect(float x, float y, float width, float height) : this((fInt)x, (fInt)y, (fInt)width, (fInt)height)
    {
    }

    public readonly fInt X => mX;
    public readonly fInt Y => mY;
    public readonly fInt MinX => mMinX;
    public readonly fInt MinY => mMinY;
    public readonly fInt MaxX => mMaxX;
    public readonly fInt MaxY => mMaxY;
    public readonly fInt Width => mWidth;
    public readonly fInt Height => mHeight;

    public readonly fVector3 MinPoint => new(mMinX, default, mMinY);
    public readonly fVector3 MaxPoint => new(mMaxX, default, mMaxY);
    public readonly fVector3 CenterPoint => new(mX, default, mY);

    /// <summary>Moves the centre.</summary>
    public void SetPos(fInt x, fInt y)
    {
        (mX, mY) = (x, y);
        Refrush();
    }

    /// <inheritdoc cref="SetPos(fInt, fInt)"/>
    public void SetPos(float x, float y) => SetPos((fInt)x, (fInt)y);

    /// <summary>Changes the size around the same centre.</summary>
    public void SetScale(fInt w, fInt h)
    {
        (mWidth, mHeight) = (w, h);
        Refrush();
    }

    /// <inheritdoc cref="SetScale(fInt, fInt)"/>
    public void SetScale(float w, float h) => SetScale((fInt)w, (fInt)h);

    /// <summary>Works the corners out again from centre and size.</summary>
    public void Refrush()
    {
        fInt halfWidth = mWidth * Half, halfHeight = mHeight * Half;
        (mMinX, mMinY) = (mX - halfWidth, mY - halfHeight);
        (mMaxX, mMaxY) = (mX + halfWidth, mY + halfHeight);
    }

    public void Set(fInt minX, fInt minY, fInt maxX, fInt maxY)
    {
        (mMinX, mMinY, mMaxX, mMaxY) = (minX, minY, maxX, maxY);
        (mWidth, mHeight) = (maxX - minX, maxY - minY);
        (mX, mY) = ((maxX + minX) * Half, (maxY + minY) * Half);
    }

    /// <summary>Grows to the smallest rectangle around both.</summary>
    public void Combine(in OrvQuadRect other) => Set(
        fInt.Min(mMinX, other.mMinX), fInt.Min(mMinY, other.mMinY),
        fInt.Max(mMaxX, other.mMaxX), fInt.Max(mMaxY, other.mMaxY));

    /// <summary>Whether the two share some ground; a common edge is none.</summary>
    public readonly bool Intersects(in OrvQuadRect other) =>
        mMinX < other.mMaxX && mMinY < other.mMaxY && mMaxX > other.mMinX && mMaxY > other.mMinY;

    /// <summary>Whether the other lies inside; the edges may touch.</summary>
    public readonly bool Contains(in OrvQuadRect other) =>
        other.mMinX >= mMinX && other.mMinY >= mMinY && other.mMaxX <= mMaxX && other.mMaxY <= mMaxY;

    /// <summary>Whether the point lies inside; the edge is outside.</summary>
    public readonly bool Contains(fInt x, fInt y) => mMinX < x && x < mMaxX && mMinY < y && y < mMaxY;

    /// <summary>
    /// Whether the ray from start through end enters the rectangle. It doesn't stop at end, and one that begins inside
    /// doesn't enter.
    /// </summary>
    public readonly bool Intersects(Vector3 start, Vector3 end) => Enters(start, (fVector3)end - (fVector3)start, out _);

    /// <inheritdoc cref="Intersects(Vector3, Vector3)"/>
    /// <param name="hit_point">Where it enters, at the height of start.</param>
    public readonly bool Intersects(Vector3 start, Vector3 end, out fVector3 hit_point)
    {
        fVector3 direction = (fVector3)end - (fVector3)start;
        direction.y = default;
        return Enters(start, direction, out hit_point);
    }

    /// <summary>
    /// <see cref="Intersects(Vector3, Vector3)"/> for what stands before the end point: a rectangle whose centre lies
    /// beyond it doesn't count.
    /// </summary>
    public readonly bool IntersectBack(Vector3 start, Vector3 end)
    {
        fVector3 from = OnGround(start), to = OnGround(end);
        fVector3 direction = to - from;
        return fVector3.Dot(direction, CenterPoint - to) <= 0 && Enters(from, direction, out _);
    }

    /// <summary>Whether the line from start to end meets the rectangle; a start inside always does.</summary>
    public readonly bool IntersectsEx(Vector3 start, Vector3 end)
    {
        fVector3 from = OnGround(start);
        fVector3 way = OnGround(end) - from;
        fInt partX = PartToNearSide(from.x, way.x, mMinX, mMaxX, out bool besideX);
        fInt partY = PartToNearSide(from.z, way.z, mMinY, mMaxY, out bool besideY);
        if (!besideX && !besideY)
            return true;

        // The side reached last decides, and the point on it must lie between the other two sides. A ray that points away is
        // looked at one length back, on both axes.
        fInt part = partX;
        bool checkX = false, checkY = true;
        if (part < Never)
            (part, checkX) = (Never, true);
        if (partY > part)
            (part, checkX, checkY) = (partY, true, false);
        // The fraction is compared with the whole length, not with 1: every client must find the same hits.
        return part <= way.magnitude
            && (!checkX || IsNear(from.x + part * way.x, mMinX, mMaxX))
            && (!checkY || IsNear(from.z + part * way.z, mMinY, mMaxY));
    }

    public override readonly string ToString() =>
        $"({mX},{mY},{mMinX},{mMinY},{mMaxX},{mMaxY},{mWidth},{mHeight})";

    private readonly bool Enters(fVector3 start, fVector3 direction, out fVector3 point)
    {
        point = new(default, start.y, default);
        if (direction.x != 0)
        {
            fInt part = ((direction.x > 0 ? mMinX : mMaxX) - start.x) / direction.x;
            if (part > 0)
            {
                point = start + direction * part;
                if (mMinY < point.z && point.z < mMaxY)
                    return true;
            }
        }
        if (direction.z == 0)
            return false;
        fInt partY = ((direction.z > 0 ? mMinY : mMaxY) - start.z) / direction.z;
        if (partY <= 0)
            return false;
        point = start + direction * partY;
        return mMinX < point.x && point.x < mMaxX;
    }

    /// <summary>The fraction of the way at which the nearer of two sides is reached.</summary>
    private static fInt PartToNearSide(fInt from, fInt way, fInt min, fInt max, out bool beside)
    {
        beside = from < min || from > max;
        return beside && way != 0 ? ((from < min ? min : max) - from) / way : Never;
    }

    private static bool IsNear(fInt value, fInt min, fInt max) => value >= min - Tolerance && value <= max + Tolerance;

    private static fVector3 OnGround(Vector3 point) => new((fInt)point.X, default, (fInt)point.Z);
}
