using Engine;

namespace Orvane;

/// <summary>Geometry on the ground, the plane of x and z, and easing curves.</summary>
public static class MathUtil
{
    public static bool FastCheckInRange(float x1, float z1, float x2, float z2, float _range, float _rangeSqr) =>
        IsInBox(x1 - x2, z1 - z2, _range) && GetDistanceSqr(x1, z1, x2, z2) <= _rangeSqr;

    public static bool FastCheckInRange2(float x1, float z1, float x2, float z2, float _range) =>
        FastCheckInRange(x1, z1, x2, z2, _range, _range * _range);

    /// <summary>Also returns the squared distance, so it is always computed and the range itself not needed.</summary>
    public static bool FastCheckInRange(
        float x1, float z1, float x2, float z2, float _range, float _rangeSqr, out float _disSqr)
    {
        _disSqr = GetDistanceSqr(x1, z1, x2, z2);
        return _disSqr <= _rangeSqr;
    }

    public static bool FastCheckInRange2(float x1, float z1, float x2, float z2, float _range, out float _disSqr) =>
        FastCheckInRange(x1, z1, x2, z2, _range, _range * _range, out _disSqr);

    public static float GetDistanceSqr(float x1, float z1, float x2, float z2)
    {
        float dx = x1 - x2, dz = z1 - z2;
        return dx * dx + dz * dz;
    }

    /// <summary>The squared distance of a point from the segment between two others.</summary>
    public static float PointToSegDist_Sqr(float x, float y, float x1, float y1, float x2, float y2)
    {
        float ex = x2 - x1, ey = y2 - y1;
        float along = (x - x1) * ex + (y - y1) * ey;
        if (along <= 0)
            return GetDistanceSqr(x, y, x1, y1);
        float lengthSquared = ex * ex + ey * ey;
        if (along >= lengthSquared)
            return GetDistanceSqr(x, y, x2, y2);
        float fraction = along / lengthSquared;
        return GetDistanceSqr(x, y, x1 + ex * fraction, y1 + ey * fraction);
    }

    /// <summary>Whether an offset from a sector's tip lies in it; the tip itself doesn't.</summary>
    /// <param name="cosTheta">The cosine of half the sector's opening.</param>
    public static bool IsPointInCircularSector2(float dx, float dy, float ux, float uy, float squaredR, float cosTheta)
    {
        float lengthSquared = dx * dx + dy * dy;
        if (lengthSquared > squaredR)
            return false;
        float along = dx * ux + dy * uy;
        // Both sides are squared, which spares the root but needs equal signs.
        if (along >= 0 && cosTheta >= 0)
            return along * along > lengthSquared * cosTheta * cosTheta;
        if (along < 0 && cosTheta < 0)
            return along * along < lengthSquared * cosTheta * cosTheta;
        return along >= 0;
    }

    /// <param name="_selfForwardDir">A direction of length 1.</param>
    /// <param name="_angleCos">The cosine of half the fan's opening.</param>
    public static bool IsTargetInFan(
        Vector3 _selfPosition, Vector3 _targetPosition, Vector3 _selfForwardDir, float _radius, float _radiusSqr, float _angleCos)
    {
        float dx = _targetPosition.X - _selfPosition.X, dz = _targetPosition.Z - _selfPosition.Z;
        return IsInBox(dx, dz, _radius)
            && IsPointInCircularSector2(dx, dz, _selfForwardDir.X, _selfForwardDir.Z, _radiusSqr, _angleCos);
    }

    /// <param name="_angle">The fan's whole opening in degrees. Heights count for it, but not for the radius.</param>
    public static bool IsTargetInFan2(
        Vector3 _selfPosition, Vector3 _targetPosition, Vector3 _forwardDir, float _radius, float _angle) =>
        GetDistanceSqr(_targetPosition.X, _targetPosition.Z, _selfPosition.X, _selfPosition.Z) <= _radius * _radius
        && Vector3.Angle(_forwardDir, _targetPosition - _selfPosition) <= _angle * 0.5f;

    /// <summary>Whether the target is in the rectangle in front of a position.</summary>
    public static bool IsTargetInRect(
        Vector3 _selfPosition, Vector3 _targetPosition, Vector3 _selfForwardDir, float _rectLength, float _rectWidth) =>
        IsTargetInRect2(
            _targetPosition, _selfPosition, _selfPosition + _selfForwardDir * _rectLength, _selfForwardDir, _rectWidth);

    /// <summary>Whether the target is in the rectangle between two positions; its edges count.</summary>
    public static bool IsTargetInRect2(
        Vector3 _targetPosition, Vector3 _srcPosition, Vector3 _desPosition, Vector3 _selfForwardDir, float _rectWidth)
    {
        var aside = new Vector3(-_selfForwardDir.Z * _rectWidth * 0.5f, 0, _selfForwardDir.X * _rectWidth * 0.5f);
        Vector3 backLeft = _srcPosition + aside, backRight = _srcPosition - aside;
        Vector3 frontLeft = _desPosition + aside, frontRight = _desPosition - aside;
        // Between two opposite edges, a point is on different sides of them.
        return Side(frontRight, frontLeft) * Side(backRight, backLeft) <= 0
            && Side(frontLeft, backLeft) * Side(frontRight, backRight) <= 0;

        float Side(Vector3 from, Vector3 to) => Multiply(to, _targetPosition, from);
    }

    /// <summary>How far c is from the line through a and b. Without a line it is the negative distance from a.</summary>
    public static float SignedDistancePointToLine(Vector3 a, Vector3 b, Vector3 c)
    {
        float length = MathF.Sqrt(GetDistanceSqr(b.X, b.Z, a.X, a.Z));
        return length > 0 ? Multiply(b, c, a) / length : -Vector3.Distance(a, c);
    }

    // The easing curves go from start at 0 to end at 1, and on beyond.
    public static float easeInLiner(float start, float end, float value) => start + (end - start) * value;

    public static float easeOutLiner(float start, float end, float value) => easeInLiner(start, end, value);

    public static float easeInQuad(float start, float end, float value) => start + (end - start) * value * value;

    public static float easeOutQuad(float start, float end, float value) => start - (end - start) * value * (value - 2);

    public static float easeInOutQuad(float start, float end, float value)
    {
        float half = (end - start) / 2, twice = value * 2;
        if (twice < 1)
            return start + half * twice * twice;
        float rest = twice - 1;
        return start - half * (rest * (rest - 2) - 1);
    }

    public static float easeInCubic(float start, float end, float value) => start + (end - start) * value * value * value;

    public static float easeOutCubic(float start, float end, float value)
    {
        float rest = value - 1;
        return start + (end - start) * (rest * rest * rest + 1);
    }

    public static float easeInOutCubic(float start, float end, float value)
    {
        float half = (end - start) / 2, twice = value * 2;
        if (twice < 1)
            return start + half * twice * twice * twice;
        float rest = twice - 2;
        return start + half * (rest * rest * rest + 2);
    }

    public static Vector3 easeInLiner(Vector3 start, Vector3 end, float value) => Ease(easeInLiner, start, end, value);
    public static Vector3 easeOutLiner(Vector3 start, Vector3 end, float value) => Ease(easeOutLiner, start, end, value);
    public static Vector3 easeInQuad(Vector3 start, Vector3 end, float value) => Ease(easeInQuad, start, end, value);
    public static Vector3 easeOutQuad(Vector3 start, Vector3 end, float value) => Ease(easeOutQuad, start, end, value);
    public static Vector3 easeInOutQuad(Vector3 start, Vector3 end, float value) => Ease(easeInOutQuad, start, end, value);
    public static Vector3 easeInCubic(Vector3 start, Vector3 end, float value) => Ease(easeInCubic, start, end, value);
    public static Vector3 easeOutCubic(Vector3 start, Vector3 end, float value) => Ease(easeOutCubic, start, end, value);
    public static Vector3 easeInOutCubic(Vector3 start, Vector3 end, float value) => Ease(easeInOutCubic, start, end, value);

    private static Vector3 Ease(Func<float, float, float, float> curve, Vector3 start, Vector3 end, float value) =>
        new(curve(start.X, end.X, value), curve(start.Y, end.Y, value), curve(start.Z, end.Z, value));

    private static bool IsInBox(float dx, float dz, float range) => MathF.Abs(dx) <= range && MathF.Abs(dz) <= range;

    /// <summary>On the ground, the cross product of the ways from p0 to the two others.</summary>
    private static float Multiply(Vector3 p1, Vector3 p2, Vector3 p0) =>
        (p1.X - p0.X) * (p2.Z - p0.Z) - (p2.X - p0.X) * (p1.Z - p0.Z);
}
