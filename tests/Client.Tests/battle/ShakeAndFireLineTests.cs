/*
 * Checks two battle effects frame by frame on bare scene objects. The shake tests move one camera
 * object and measure its distance from home with LargestOffset. The fire line tests build an owner
 * with a projector through NewFireLine, call Init first, and then look at the owner's position or
 * the material's colour.
 */
namespace Client.Tests;

public class ShakeAndFireLineTests : ClientTest
{
    private static readonly Vector3 home = new(10, 20, 0);

    private readonly SceneObject camera = new("camera") { Position = home };

    [Theory]
    [InlineData(0)]
    [InlineData(0.1f)]
    public void AShakeEndsWhereTheObjectWasMovedToAndSettlesBeforeTheNext(float period)
    {
        ShakeUtil.Shake(camera, 0.5f, Vector3.Up, Vector3.Zero, period);
        Assert.InRange(LargestOffset(10), 0.5f, 1);
        // The object is moved in the middle of the shake and moved back after it. Had the shake
        // put back the place where it began, the object would now be one unit away from home.
        camera.LocalPosition += Vector3.Right;
        Frames(6);
        camera.LocalPosition -= Vector3.Right;

        // This call comes too soon after the last shake and moves nothing; the same call ten
        // frames later shakes again.
        ShakeUtil.Shake(camera, 0.5f, Vector3.Up, Vector3.Zero, period);
        Assert.InRange(LargestOffset(10), 0, 1e-4f);
        ShakeUtil.Shake(camera, 0.5f, Vector3.Up, Vector3.Zero, period);
        Assert.InRange(LargestOffset(10), 0.5f, 1);
    }

    [Fact]
    public void ALongFrameLeavesNoOffsetAndTheNextShakeRuns()
    {
        ShakeUtil.Shake(camera, 0.05f, Vector3.Up, Vector3.Up, 0);
        Frames();
        // The frame is far longer than the 0.05 seconds of the shake, so the end is passed within
        // it and must still take the whole offset away.
        Game.Frame(0.33f);
        Assert.Equal(home, camera.Position);

        ShakeUtil.Shake(camera, 0.5f, Vector3.Up, Vector3.Up, 0);
        Assert.Equal(1, LargestOffset(2));
    }

    [Theory]
    [InlineData(56, 4, 14, 44)]
    [InlineData(4, 56, 46, 16)]
    public void TheProjectorsEdgeIsTheFireLineAndItCoversTheStartsSide(float start, float end, float line, float middle)
    {
        FirelineController fireLine = NewFireLine(out _);
        fireLine.Init(new(start, 0, 20), default, new(end, 0, 20));

        fireLine.MoveTo(new(line, 0, 20), false);

        // Half the projector's width is 20 * 1.5 = 30. With the start at 56 the middle lies at 14
        // + 30 = 44; with the start at 4 it lies at 46 - 30 = 16. Height and depth stay the
        // owner's.
        Assert.Equal(new Vector3(middle, 10, 20), fireLine.Owner.Position);
    }

    [Fact]
    public void FlashingFadesACopyOfTheMaterial()
    {
        FirelineController fireLine = NewFireLine(out Material shared);
        fireLine.Init(new(56, 0, 20), default, new(4, 0, 20));
        // Read after Init, when the projector no longer holds the shared material.
        Material own = fireLine.Get<Projector>()!.Material!;

        fireLine.Flash(0.5f, 0.5f);
        Frames(15);
        Assert.Equal(0, own.Color.A, 0.001f);
        Frames(15);
        // The copy is on its way back from 0 while the shared material keeps its 0.8, so other
        // users of it do not flash.
        Assert.Equal((0.3f, 0.8f), (MathF.Round(own.Color.A, 3), shared.Color.A));
        fireLine.StopFlash();
        Assert.Equal(shared.Color, own.Color);
    }

    private FirelineController NewFireLine(out Material material)
    {
        var owner = new SceneObject("FireLine") { Position = new(30, 10, 20) };
        Projector projector = owner.Add<Projector>();
        projector.Material = material = new Material(Shader.Find("Projected/Colored")!) { Color = new(1, 0, 0, 0.8f) };
        (projector.OrthographicSize, projector.AspectRatio) = (20, 1.5f);
        return owner.Add<FirelineController>();
    }

    /// <summary>
    /// Looks only after each frame, so a peak between two frames is not seen.
    /// </summary>
    private float LargestOffset(int frames)
    {
        float largest = 0;
        for (int i = 0; i < frames; i++)
        {
            Frames();
            largest = MathF.Max(largest, Vector3.Distance(camera.Position, home));
        }
        return largest;
    }
}
