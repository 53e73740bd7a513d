/*
 * Drives the home city with a simulated pointer, button and wheel, and checks what comes of it:
 * the camera's position, the sign over a building and the state of the menu. The constructor adds
 * the component that passes input to the controller in each frame, begins the screens in English
 * and lets MainCityUI settle, so a test starts from a view at rest. Hold performs a whole press,
 * move and release, and PointOf supplies the pixel at which a building is seen.
 */
namespace Client.Tests;

/// <summary>The player's hand over the home city.</summary>
public class MainCityTests : ScreenTest
{
    private readonly SceneObject sign;

    public MainCityTests()
    {
        new SceneObject("hand").Add<Hand>();
        Startup.BeginScreens("EN");
        sign = Open("MainCityUI").FindChild("sign")!;
        Frames(60);
    }

    private static Vector3 Eye => Camera.Main!.Owner.Position;

    /// <summary>
    /// Lets a frame pass before the press, so that it is read at the start point, and a few at the
    /// end point before the release, so that the move is noticed. The last 60 let the view come to
    /// rest. With equal points this is a tap.
    /// </summary>
    private void Hold(Vector2 from, Vector2 to)
    {
        Device.Input.Pointer = from;
        Frames();
        Device.Input.Press(Key.LeftButton);
        Frames();
        Device.Input.Pointer = to;
        Frames(3);
        Device.Input.Release(Key.LeftButton);
        Frames(60);
    }

    private static Vector2 PointOf(string building)
    {
        // The point lies two units above the building's origin and is worked out from the camera's
        // present place, so a result goes stale once the view has moved.
        Vector3 point = Camera.Main!.ToScreen(SceneObject.Find("maincity")!.FindChild(building)!.Position + new Vector3(0, 2, 0));
        return new(point.X, point.Y);
    }

    [Fact]
    public void ATapTellsWhatABuildingIs()
    {
        Hold(PointOf("market"), PointOf("market"));
        Assert.Equal(("Market", true), (sign.FindChild("title")!.Get<Label>()!.Text, sign.Active));
        // The view has come to the building, and the sign stands over it.
        Assert.Equal(640, PointOf("market").X, 20f);
        // Y grows upwards on the screen, so the sign has to stand no lower than the building's
        // point.
        Assert.InRange(UiCamera.Main!.ToScreen(sign.Position).Y, PointOf("market").Y, 650);

        Hold(new(640, 20), new(640, 20));
        Assert.False(sign.Active);
    }

    /// <summary>By the second, the view has begun to move, and something else is under the pointer.</summary>
    [Fact]
    public void ADoubleTapTellsWhatABuildingIsToo()
    {
        // The point is taken once, before the first tap. The second press falls on the same pixel
        // while the view is on its way, and must leave the Barracks sign open.
        Device.Input.Pointer = PointOf("barracks");
        Frames();
        for (int i = 0; i < 2; i++)
        {
            Device.Input.Press(Key.LeftButton);
            Frames();
            Device.Input.Release(Key.LeftButton);
            Frames(6);
        }
        Assert.Equal(("Barracks", true), (sign.FindChild("title")!.Get<Label>()!.Text, sign.Active));
    }

    [Fact]
    public void TheViewFollowsTheHandWithinTheLand()
    {
        Vector3 before = Eye;
        Hold(new(900, 400), new(600, 400));
        Assert.True(Eye.X > before.X + 5);
        // Ten pulls of 1000 pixels each ask for far more than the land holds, so the eye has to
        // stop at a bound between 20 and 60.
        for (int i = 0; i < 10; i++)
            Hold(new(1100, 400), new(100, 400));
        Assert.InRange(Eye.X, 20, 60);

        before = Eye;
        Device.Input.Wheel = 0.3f;
        Frames(30);
        Assert.True(Eye.Y < before.Y - 2);
    }

    [Fact]
    public void WhatBeginsOnAButtonLeavesTheCityAlone()
    {
        Vector3 before = Eye;
        Hold(new(72, 90), new(500, 400));
        Assert.Equal(before, Eye);

        // A quick hand has left the button before the frame that tells of the press.
        Device.Input.Pointer = new(72, 90);
        // No frame runs between the press and the move. The press must be judged by where it
        // happened, (72, 90), and not by where the frame finds the pointer, (200, 200).
        Device.Input.Press(Key.LeftButton);
        Device.Input.Pointer = new(200, 200);
        Frames();
        Device.Input.Pointer = new(500, 400);
        Frames(3);
        Device.Input.Release(Key.LeftButton);
        Frames(60);
        Assert.Equal(before, Eye);
    }

    [Fact]
    public void WhoLeavesComesBackToANewCity()
    {
        SceneObject city = SceneObject.Find("maincity")!;
        GameStateMain.Instance.OnLeave();
        GameStateMain.Instance.OnEnter("", null);
        Frames(10);
        Assert.True(SceneObject.Find("maincity") is { } now && now != city);
        Assert.True(Menus.IsMainCityUIOpen());
        // The sign field was filled before the city was left, so the assertion below looks the
        // sign up by its path in the menu that is open now.
        Hold(PointOf("barracks"), PointOf("barracks"));
        Assert.True(Menus.UIRoot!.FindChild("MainCityUI/sign")!.Active);
    }

    [Fact]
    public void WhoLeavesWhileMoneyRollsUpFindsAllOfIt()
    {
        // Three frames show just a part of the roll-up to 12,500. The menu that opens after the
        // closing has to begin with the whole sum.
        Run("MoneyListData.Update { money = { { type = MoneyListData.Types.gold, value = 12500 } } }");
        Frames(3);
        Menus.CloseMenu("MainCityUI");
        Frames();
        Assert.Equal("12,500", Menus.CreateMenu("MainCityUI", top: false)!.Owner.FindChild("gold/number")!.Get<Label>()!.Text);
    }

    [Fact]
    public void LookingAtTheCityAllocatesNothing()
    {
        Hold(PointOf("market"), PointOf("market"));
        // By then all members that the scripts use are compiled.
        Frames(200);
        // The runtime still compiles something anew now and then, and counts that here.
        long[] allocated = [.. Enumerable.Range(0, 10).Select(static _ => AllocatedBy(5))];
        // Steady allocation would show in all ten samples of five frames. Four samples may be
        // spoilt by the runtime; a fifth fails the test, and the message lists the bytes of each.
        Assert.True(allocated.Count(static bytes => bytes > 0) < 5, string.Join(' ', allocated));

        static long AllocatedBy(int frames)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < frames; i++)
                Game.Frame(1 / 30f);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    /// <summary>The client reads the hand's input in each frame before the scripts run.</summary>
    private sealed class Hand : Component
    {
        protected override void OnUpdate() => Controller.instance.UpdateControl();
    }
}
