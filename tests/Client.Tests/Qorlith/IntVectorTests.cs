/*
 * Checks the arithmetic of IntVector2 and IntVector3 with small worked numbers: rounding,
 * distances, division, interpolation and the messages for a wrong index.
 */
namespace Client.Tests;

public class IntVectorTests
{
    /// <summary>
    /// Rounding each part of (0.5, 0.5, -1) gives (0, 0, -1), which adds up to -1, so y is
    /// corrected to 1.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, -1, 0, 1, -1)]
    [InlineData(1.2f, -0.4f, -0.8f, 1, 0, -1)]
    [InlineData(2.5f, 0, -2.5f, 2, 0, -2)] // halves go to the even neighbour
    public void RoundsToACellWhoseCoordinatesAddUpToZero(float x, float y, float z, int a, int b, int c) =>
        Assert.Equal(new IntVector3(a, b, c), IntVector3.Round(new(x, y, z)));

    [Fact]
    public void MeasuresDistances()
    {
        IntVector2 a = default, b = new(3, -4);
        Assert.Equal((7, 5f, 4), (IntVector2.ManhattanDistance(a, b), IntVector2.EuclideanDistance(a, b), IntVector2.ChebyshevDistance(a, b)));
        IntVector3 c = new(1, 2, -5);
        // The sum 1 + 2 + 5 is 8 and is not halved; the largest part is 5.
        Assert.Equal((8, 5), (IntVector3.ManhattanDistance(default, c), IntVector3.ChebyshevDistance(default, c)));
    }

    [Fact]
    public void DividesDownwards()
    {
        // C# would cut -7 / 2 to -3; these vectors round down to -4.
        Assert.Equal(new IntVector2(3, -4), new IntVector2(7, -7) / 2);
        Assert.Equal(new IntVector3(3, -4, 0), new IntVector3(7, -7, 1) / 2);
    }

    /// <summary>
    /// Halfway is (1, 0, 0); the offset adds 0.25 to x and y and takes 0.5 from z, so the sum stays
    /// zero.
    /// </summary>
    [Fact]
    public void ALineBetweenCellsStaysOffTheirBorders() =>
        Assert.Equal(new Vector3(1.25f, 0.25f, -0.5f), IntVector3.Lerp(default, new(2, 0, 0), 0.5f, 0.25f));

    [Fact]
    public void NamesAWrongDimension()
    {
        Assert.Equal("Invalid dimension (2)", Assert.Throws<IndexOutOfRangeException>(() => new IntVector2(1, 2)[2]).Message);
        Assert.Equal("Invalid dimension! (d = 3)", Assert.Throws<IndexOutOfRangeException>(() => new IntVector3(1, 2, 3)[3]).Message);
    }
}
