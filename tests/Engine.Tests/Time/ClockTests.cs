namespace Engine.Tests;

public class ClockTests : GameTest
{
    /// <summary>A script that divides by zero would otherwise stop the game in an endless row of fixed steps.</summary>
    [Theory]
    [InlineData(float.PositiveInfinity)]
    [InlineData(float.NaN)]
    [InlineData(-1f)]
    public void AnInvalidTimeScaleIsRejected(float scale)
    {
        Assert.Throws<ArgumentOutOfRangeException>(() => Clock.TimeScale = scale);
        Frames();

        Assert.Equal((1f, 1 / 30f), (Clock.TimeScale, Clock.Delta));
    }
}
