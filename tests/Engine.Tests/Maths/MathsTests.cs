/*
 * Compares the engine's own maths with the system's functions and with results worked out by hand.
 * The tests share no state. Angles of rotations are in degrees, forward is the positive Z axis and
 * right the positive X axis. Tolerances allow for rounding in single precision.
 */
namespace Engine.Tests;

public class MathsTests
{
    [Fact]
    public void OwnFunctionsAgreeWithTheSystemsToTheLastDigitOrSo()
    {
        // The range covers about three full turns to either side, and x / 20 stays within the -1
        // to 1 that Acos accepts.
        for (float x = -20; x <= 20; x += 0.00731f)
        {
            Assert.Equal(MathF.Sin(x), Maths.Sin(x), 2e-7f);
            Assert.Equal(MathF.Cos(x), Maths.Cos(x), 2e-7f);
            Assert.Equal(MathF.Atan2(x, 3), Maths.Atan2(x, 3), 3e-7f);
            Assert.Equal(MathF.Atan2(3, -x), Maths.Atan2(3, -x), 3e-7f);
            Assert.Equal(MathF.Acos(x / 20), Maths.Acos(x / 20), 3e-7f);
        }
    }

    /// <summary>
    /// The angles themselves are compared, not the rotations. With a pitch of 90 degrees yaw and
    /// roll turn about the same axis, so the last case passes only if the whole turn comes back as
    /// yaw.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 200, 350)]
    [InlineData(300, 10, 90)]
    [InlineData(90, 45, 0)]
    public void EulerAnglesRoundTrip(float x, float y, float z)
    {
        Vector3 back = Quaternion.FromEuler(new(x, y, z)).Euler;

        Assert.True((back - new Vector3(x, y, z)).Length < 0.05f, $"{back}");
    }

    [Fact]
    public void AnUnrotatedViewLooksAlongForwardWithRightOnTheRight()
    {
        Matrix screen = Matrix.Perspective(60, 1, 1, 100);

        Vector4 point = screen.Project(new(1, 2, 10));

        // A point in view has a positive W, and its depth lies between -W and W.
        Assert.True(point.W > 0 && point.X > 0 && point.Y > 0 && MathF.Abs(point.Z) < point.W);
    }

    [Fact]
    public void YawGoesFromForwardToRightAndLookAtRecoversIt()
    {
        Quaternion rotation = Quaternion.FromEuler(new(0, 90, 0));

        Assert.Equal(Vector3.Right, Round(rotation * Vector3.Forward));
        Assert.True(rotation == Quaternion.LookAt(Vector3.Right));
    }

    /// <summary>
    /// The limit is 30 degrees. A target 90 degrees away leaves 60, and one at atan(0.1), about
    /// 5.71 degrees, is reached. The opposite direction has no single plane to turn in, but the
    /// result must stay level. A zero target turns nothing.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 30)]
    [InlineData(5, 0, 5, 30)]
    [InlineData(0, 0, -1, 30)]
    [InlineData(0.1f, 0, 1, 5.710593f)]
    [InlineData(0, 0, 0, 0)]
    public void ADirectionRotatesTowardsAnotherByAtMostAnAngle(float x, float y, float z, float turned)
    {
        Vector3 from = new(0, 0, 2), to = new(x, y, z);

        Vector3 after = Vector3.RotateTowards(from, to, 30);

        Assert.Equal(turned, Vector3.Angle(from, after), 0.01f);
        Assert.Equal(Vector3.Angle(from, to) - turned, Vector3.Angle(after, to), 0.01f);
        // The length stays that of the first vector, whatever the length of the target.
        Assert.Equal(2, after.Length, 1e-5f);
        Assert.Equal(0, after.Y);
    }

    /// <summary>The threshold lies at about 0.16 degrees; vehicles in a battle line up by it.</summary>
    [Theory]
    [InlineData(0.002f, 0.002f)]
    [InlineData(0.004f, 0)]
    public void TheLastBitOfARotationIsTakenWholeWhateverTheLimit(float x, float reached) =>
        Assert.Equal(reached, Vector3.RotateTowards(Vector3.Forward, new(x, 0, 1), 0).X, 1e-6f);

    /// <summary>
    /// Direction and length are interpolated separately: halfway from length 1 to 2 is 1.5, and at
    /// 45 degrees each part is 1.5 * 0.70711 = 1.06066. Opposite directions go by way of the right,
    /// and a fraction of 4 counts as 1.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 0, 0.5f, 1.06066f, 1.06066f)]
    [InlineData(0, 0, -1, 0.5f, 1, 0)]
    [InlineData(0, 0, 3, 0.5f, 0, 2)]
    [InlineData(2, 0, 0, 4, 2, 0)]
    public void SlerpInterpolatesBetweenDirections(float x, float y, float z, float fraction, float turnedX, float turnedZ)
    {
        Vector3 turned = Vector3.Slerp(Vector3.Forward, new(x, y, z), fraction);

        Assert.Equal(new(turnedX, 0, turnedZ), turned, (one, other) => Vector3.Distance(one, other) < 1e-5f);
    }

    [Fact]
    public void ACurvePassesItsKeysWithTheirTangents()
    {
        var curve = new Curve(new(1, 2, 0, 1), new(3, 4, 1, 0));
        Curve straight = Curve.Linear(new(0, 0), new(1, 10), new(3, 0));

        // Before the first key and after the last one the curve keeps their values, 2 and 4.
        Assert.Equal([2, 2, 3, 4, 4], new[] { 0f, 1, 2, 3, 9 }.Select(curve.Evaluate));
        Assert.Equal([5, 10, 5], new[] { 0.5f, 1, 2 }.Select(straight.Evaluate));
    }

    [Fact]
    public void AnInverseUndoesATransformAndASingularOneGivesZeros()
    {
        Matrix transform = Matrix.FromTransform(new(1, 2, 3), Quaternion.FromEuler(new(10, 20, 30)), new(2, 3, 4));

        Assert.True(transform.Inverse.TransformPoint(transform.TransformPoint(new(5, 6, 7))) == new Vector3(5, 6, 7));
        // A scale of zero can't be undone; the result has to be zeros and not NaN.
        Assert.Equal(Vector3.Zero, Matrix.FromTransform(Vector3.One, Quaternion.Identity, Vector3.Zero).Inverse.TransformPoint(Vector3.One));
    }

    private static Vector3 Round(Vector3 v) => new(Maths.Round(v.X), Maths.Round(v.Y), Maths.Round(v.Z));
}
