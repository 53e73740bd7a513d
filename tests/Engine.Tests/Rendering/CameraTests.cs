/*
 * Checks how a camera converts between world and screen, which camera is the main one, and how far
 * WorldBend displaces points. Screen points are pixels from the lower left corner of a window of
 * 1280 by 720, with the distance ahead of the camera as Z.
 */
namespace Engine.Tests;

public class CameraTests : DrawingTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWorldPointRoundTripsThroughTheScreen(bool flat)
    {
        Camera camera = AddCamera();
        camera.Orthographic = flat;
        // The view fills the right half of the window, hence X between 640 and 1280.
        camera.ViewportRect = new(0.5f, 0, 0.5f, 1);
        camera.Owner.Position = new(1, 8, -3);
        camera.Owner.Euler = new(40, 25, 0);
        Vector3 point = new(4, 1, 6);

        Vector3 screen = camera.ToScreen(point);

        Assert.InRange(screen.X, 640, 1280);
        AssertNear(point, camera.FromScreen(screen));
        Ray ray = camera.ScreenRay(new(screen.X, screen.Y));
        // Takes the place on the ray nearest to the point, which is the point itself if the ray
        // passes through it.
        AssertNear(point, ray.At(Vector3.Dot(point - ray.Origin, ray.Direction)));
    }

    [Fact]
    public void ScreenPointsCountFromTheLowerLeftWithXToTheRight()
    {
        Camera camera = AddCamera();

        AssertNear(new(640, 360, 5), camera.ToScreen(new(0, 0, 5)));
        Assert.True(camera.ToScreen(new(1, 0, 5)).X > 640 && camera.ToScreen(new(0, 1, 5)).Y > 360);
        Assert.True(camera.ToScreen(new(0, 0, -5)).Z < 0);
        // At the camera's own position the distance to divide by is zero.
        Assert.False(float.IsNaN(camera.ToScreen(camera.Owner.Position).X));
    }

    [Fact]
    public void TheMainCameraIsTheFirstActiveMarkedOne()
    {
        AddCamera();
        // A camera that isn't marked doesn't count, even if it is the only one.
        Assert.Null(Camera.Main);
        Camera first = AddCamera(), second = AddCamera();
        first.IsMain = second.IsMain = true;
        Assert.Same(first, Camera.Main);
        first.Owner.Destroy();
        Assert.Same(second, Camera.Main);
    }

    [Fact]
    public void TheWorldBendMovesWhatLiesBeyondItsBeginning()
    {
        WorldBend bend = new SceneObject("bend") { Position = new(10, 0, 0) }.Add<WorldBend>();
        (bend.BendX, bend.BiasX, bend.BendZ, bend.BiasZ) = (-2, 2, -3, 1);

        // The point is 2 away in X and 1 in Z, just as far as the two biases, so it doesn't move.
        AssertNear(new(12, 1, 1), bend.Displace(new(12, 1, 1)));
        // Beyond the biases remain 12 - 2 = 10 in X and 10 - 1 = 9 in Z. The height changes by
        // bend times square over 1000: -2 * 100 / 1000 = -0.2 and -3 * 81 / 1000 = -0.243.
        AssertNear(new(22, -0.2f - 0.243f, -10), bend.Displace(new(22, 0, -10)));
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length < 0.01f, $"{actual} is not near {expected}");
}
