/*
 * Feeds simulated input to the controller frame by frame and checks what it reports. Mouse and
 * Fingers set the device's state and end in Poll, which runs a frame, updates the controller and
 * returns its flags as one text. The controller remembers earlier frames, so the order of the
 * calls in a test is the gesture itself.
 */
namespace Client.Tests;

public class ControllerTests : ClientTest
{
    private readonly Controller controller;

    public ControllerTests()
    {
        controller = new Controller();
        // Fingers are the same for all.
        controller.Clear();
    }

    /// <summary>
    /// The flags that are set, in this fixed order; empty when there are none.
    /// </summary>
    private string Flags =>
        string.Join(' ', new[]
        {
            controller.IsDown() ? "down" : "", controller.IsPressed() ? "pressed" : "", controller.IsDragged() ? "dragged" : "",
            controller.IsReleased() ? "released" : "", controller.IsClick() ? "click" : "", controller.IsPinch() ? "pinch" : "",
        }.Where(static flag => flag.Length > 0));

    /// <summary>
    /// Null leaves the button as it is, so a press lasts over several calls. The wheel is set anew
    /// each time and so turns for one frame only.
    /// </summary>
    private string Mouse(float x, bool? isDown = null, float wheel = 0)
    {
        Device.Input.Pointer = new(x, 100);
        Device.Input.Wheel = wheel;
        if (isDown == true)
            Device.Input.Press(Key.LeftButton);
        if (isDown == false)
            Device.Input.Release(Key.LeftButton);
        return Poll();
    }

    /// <summary>
    /// A finger's id is its place in the list, so only the last ones can be lifted without the
    /// others changing identity. The platform stays Android for the rest of the test.
    /// </summary>
    private string Fingers(params (float X, TouchPhase Phase)[] fingers)
    {
        Game.Machine.Platform = PlatformKind.Android;
        Device.Input.Touches.Clear();
        for (int i = 0; i < fingers.Length; i++)
            Device.Input.Touches.Add(new Touch(i, new(fingers[i].X, 100), fingers[i].Phase));
        return Poll();
    }

    private string Poll()
    {
        // The frame has to run first, as it makes the input set before it visible to the
        // controller.
        Frames();
        controller.UpdateControl();
        return Flags;
    }

    [Fact]
    public void APressThatStaysIsAClick()
    {
        Assert.Equal("down", Mouse(500, true));
        Assert.Equal("pressed", Mouse(520));
        // The delta is the old place minus the new one: 500 - 520.
        Assert.Equal(-20, controller.GetDeltaX());
        Assert.Equal("released click", Mouse(520, false));
        Assert.Equal(520, controller.GetReleasePosition().X);
        Assert.Equal("", Mouse(600));
        // The release position is still there in the frame of the release, but one frame later the
        // current position is gone.
        Assert.Equal(default, controller.GetCurrentPosition());
    }

    [Fact]
    public void APressThatMovesAwayIsADrag()
    {
        Mouse(500, true);
        // Two hundredths of the window's width.
        Assert.Equal("pressed dragged", Mouse(526));
        // Back at its start the press is still a drag, so its release is no click.
        Assert.Equal("pressed dragged", Mouse(500));
        Assert.Equal("released", Mouse(500, false));
    }

    [Fact]
    public void AQuickFlickIsNoClick()
    {
        Assert.Equal("down", Mouse(500, true));
        Device.Input.Pointer = new(600, 100);
        // Press and release are one frame apart, so no frame ever reported a drag. The 100 pixels
        // must be noticed at the release itself.
        Assert.Equal("released", Mouse(600, false));
    }

    [Fact]
    public void AQuickClickIsNotMissed()
    {
        Device.Input.Pointer = new(500, 100);
        Device.Input.Press(Key.LeftButton);
        // Pressed and released within one frame: the press is reported now and the release in the
        // next frame.
        Assert.Equal("down", Mouse(500, false));
        Assert.Equal("released click", Mouse(500));
        Assert.Equal("", Mouse(500));
    }

    [Fact]
    public void TheWheelTakesTheFrame()
    {
        // The wheel hides the press that comes with it, which is then reported one frame late.
        Assert.Equal("pinch", Mouse(500, true, wheel: 0.1f));
        Assert.Equal(10, controller.GetPinchDelta());
        Assert.Equal("down", Mouse(500));
        Mouse(510);
        Mouse(510, wheel: -0.1f);
        Assert.Empty(controller.GetTouches());
        Assert.Equal("pressed", Mouse(514));
        // The delta spans the frame that the wheel took, 510 - 514, whereas the touch itself
        // starts again without one.
        Assert.Equal((-4, default), (controller.GetDeltaX(), controller.GetTouches()[0].delta));
    }

    [Fact]
    public void AHeldPressGoesOnWhereItIsWhenInputWasCleared()
    {
        Mouse(500, true);
        controller.Clear();
        Assert.Equal("", Flags);
        Mouse(510);
        // The press goes on from 510 as if it had begun there, so the way from 500 doesn't count.
        Assert.Equal(0, controller.GetDeltaX());
    }

    [Fact]
    public void TwoFingersPinch()
    {
        Assert.Equal("down", Fingers((100, TouchPhase.Began)));
        Assert.Equal("", Fingers((100, TouchPhase.Stationary), (200, TouchPhase.Began)));
        // The distance has grown from 100 to 105, which isn't enough yet; at 106 it is.
        Assert.Equal("", Fingers((100, TouchPhase.Stationary), (205, TouchPhase.Moved)));
        Assert.Equal("pinch", Fingers((100, TouchPhase.Stationary), (206, TouchPhase.Moved)));
        // The whole growth since the fingers met, not just the last pixel.
        Assert.Equal(6, controller.GetPinchDelta());
        // Measured from the last pinch, 106 to 110 is only 4.
        Assert.Equal("", Fingers((100, TouchPhase.Stationary), (210, TouchPhase.Moved)));

        // The finger that stays moves on from its place, and the next pinch begins anew.
        Assert.Equal("pressed", Fingers((110, TouchPhase.Moved)));
        // The finger went from 100 to 110 as the other left, but that must not look like a jump.
        Assert.Equal(0, controller.GetDeltaX());
        Assert.Equal("", Fingers((110, TouchPhase.Stationary), (400, TouchPhase.Began)));
        Assert.Equal("released click", Fingers((110, TouchPhase.Ended)));
        Assert.Equal("", Fingers());
        Assert.Empty(controller.GetTouches());
    }

    [Fact]
    public void AJerkIsShakingAndGravityIsNot()
    {
        for (int i = 0; i < 100; i++)
        {
            // Gravity sets in by 0.05 a frame and is full after 20, so the other frames test a
            // steady pull.
            Device.Input.Acceleration = new(0, -MathF.Min(1, i * 0.05f), 0);
            Poll();
            Assert.False(controller.IsShaking());
        }
        Device.Input.Acceleration = new(2.2f, -1, 0);
        Poll();
        Assert.True(controller.IsShaking());
    }

    [Fact]
    public void ThingsUnderThePointerAreFoundOnceAFrame()
    {
        // Without a camera there is nothing to find, and that is no error.
        Assert.Null(controller.GetHitByCurrentPosition(Layers.All));
        Assert.Equal(default, controller.GetHitPositionByCurrentPosition(Layers.All));
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.IsMain = true;
        SceneObject near = MakeBox(10), far = MakeBox(50);
        MakeBox(200);
        Device.Input.Pointer = new(640, 360);
        Device.Input.Press(Key.LeftButton);
        Poll();

        Assert.Same(near, controller.GetHitByCurrentPosition(camera, Layers.All)!.Value.Object);
        // The box at 200 is out of reach, so only two of the three are found.
        Assert.Equal(2, controller.GetHitsByCurrentPosition(camera, Layers.All)!.Length);
        Assert.Null(controller.GetHitByCurrentPosition(camera, 1 << 3));
        // The answer is kept for the frame, so even a destroyed box is still found until the next
        // Poll. A query with another mask has its own answer.
        near.DestroyNow();
        Assert.Same(near, controller.GetHitByCurrentPosition(camera, Layers.All)!.Value.Object);
        Poll();
        // Without a camera argument the main camera is used.
        Assert.Same(far, controller.GetHitByCurrentPosition(Layers.All)!.Value.Object);
    }

    private static SceneObject MakeBox(float z)
    {
        var box = new SceneObject("box") { Position = new(0, 0, z) };
        box.Add<BoxCollider>();
        return box;
    }
}
