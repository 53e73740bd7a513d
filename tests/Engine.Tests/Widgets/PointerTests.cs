/*
 * Feeds a simulated mouse or finger into the UI and checks which object is told what, and in which
 * order. Listeners write a line for each event into one shared list, which a test takes and
 * empties before the next step. Pointer positions given to the helper count from the window's
 * centre, while those set directly on the device are pixels, so 640, 360 there is 0, 0 here. Input
 * set on the device takes effect in the next frame.
 */
namespace Engine.Tests;

public class PointerTests : UiTest
{
    private readonly List<string> told = [];

    private SceneObject AddListener(SceneObject parent, string name, float x = 0, float width = 100, bool drags = false)
    {
        SceneObject sceneObject = AddSolid(parent, name, x, 0, width).Owner;
        EventListener listener = EventListener.Of(sceneObject);
        listener.Click = _ => told.Add($"{name} click");
        listener.DoubleClick = _ => told.Add($"{name} double");
        listener.Press = (_, isDown) => told.Add($"{name} press {isDown}");
        listener.Hover = (_, isOver) => told.Add($"{name} hover {isOver}");
        // An object without a drag handler lets drags go to an ancestor that has one, so the
        // handler is set only on request.
        if (drags)
            listener.Drag = (_, moved) => told.Add($"{name} drag {moved.X}");
        listener.Drop = (_, dragged) => told.Add($"{name} drop {dragged.Name}");
        return sceneObject;
    }

    private string[] Take()
    {
        // Copies the lines before clearing, as the result would otherwise be emptied too.
        string[] all = [.. told];
        told.Clear();
        return all;
    }

    [Fact]
    public void AnObjectIsHoveredPressedAndClicked()
    {
        AddListener(Root.Owner, "a");

        PointTo(10, 10);
        Press();
        Release();
        Assert.Equal(["a hover True", "a press True", "a press False", "a click"], Take());
        Press();
        Release();
        Assert.Equal(["a press True", "a press False", "a click", "a double"], Take());
        Press();
        // The object reaches 50 units to each side, so this is outside. The release still goes to
        // the object that was pressed, hovering changes only after it, and there is no click.
        PointTo(300, 0);
        Release();
        Assert.Equal(["a press True", "a press False", "a hover False"], Take());
        Assert.Null(UiEvents.UnderPointer);
        PointTo(0, 0);
        // The position stays over the object, so only this flag can end the hovering.
        Device.Input.IsPointerOutside = true;
        Frames();
        Assert.Equal(["a hover True", "a hover False"], Take());
    }

    [Theory]
    // Who keeps clicking isn't locked out.
    [InlineData(0.2f, 0.2f, 2)]
    // The player may have clicked at the beginning of a slow frame.
    [InlineData(0.2f, 2, 0)]
    [InlineData(0.5f, 0.2f, 3)]
    public void QuickClicksAreMeantForTheFirstOnesTarget(float pause, float frame, int reachNext)
    {
        SceneObject first = AddListener(Root.Owner, "first");
        Click(10, 10);
        // The new object takes the place of the clicked one, so a hasty second click would hit
        // something the player hasn't seen yet.
        first.Destroy();
        AddListener(Root.Owner, "next");
        Game.Frame(pause);
        Take();

        for (int i = 0; i < 3; i++)
        {
            Device.Input.Press(Key.LeftButton);
            // With a pause and a frame of 0.2 seconds the first of the three clicks is held back
            // and two arrive. A first frame of 2 seconds holds back all three, and after a pause
            // of 0.5 seconds none is.
            Game.Frame(i == 0 ? frame : 0.1f);
            // A press that is held back still counts as one on the screen, so the world behind
            // doesn't get it instead.
            Assert.True(UiEvents.IsPressOnScreen);
            Release();
        }
        Assert.Equal(reachNext, Take().Count(static line => line == "next click"));
        // Whatever was held back before, one of these two clicks, the second of which is farther
        // off, has to arrive.
        Click(14, 10);
        Click(30, 10);
        Assert.Contains("next click", Take());
    }

    /// <summary>A list is flicked on from the same spot, where another of its rows is by then.</summary>
    [Fact]
    public void ADragThatQuicklyFollowsAnotherBeginsOnWhatIsThereNow()
    {
        SceneObject row = AddListener(Root.Owner, "row", drags: true);
        PointTo(0, 0);
        Press();
        PointTo(20, 0);
        Release();
        row.Destroy();
        AddListener(Root.Owner, "next", drags: true);
        Take();

        PointTo(0, 0);
        Press();
        PointTo(20, 0);
        // Unlike a click, a drag isn't held back for the object that was there before.
        Assert.Contains("next drag 20", Take());
    }

    [Fact]
    public void QuickClicksOnTheWorldDoNotPressWhatTheFirstHasOpened()
    {
        Click(10, 10);
        AddListener(Root.Owner, "sign");
        Press();
        Release();
        // The sign is hovered but gets neither press nor click, because the quick press still
        // belongs to the world where the first click landed.
        Assert.Equal(["sign hover True"], Take());
        Assert.False(UiEvents.IsPressOnScreen);
    }

    [Fact]
    public void AMouseThatTheSystemTookAwayClicksAndDropsNothing()
    {
        AddListener(Root.Owner, "list", drags: true);
        AddListener(Root.Owner, "target", 200);
        PointTo(0, 0);
        Press();
        // The first cancelled release would have been a click, the second one, over the target, a
        // drop.
        Device.Input.Release(Key.LeftButton, isCancelled: true);
        Frames();
        PointTo(20, 0);
        Press();
        PointTo(200, 0);
        Device.Input.Release(Key.LeftButton, isCancelled: true);
        Frames();
        Assert.DoesNotContain(Take(), static line => line.Contains("click") || line.Contains("drop"));
    }

    [Fact]
    public void AQuickClickHitsWhereItWasPressed()
    {
        AddListener(Root.Owner, "a");
        Device.Input.Pointer = new(640, 360);
        Device.Input.Press(Key.LeftButton);
        // Press and release both come before the next frame, and the pointer has left by then.
        // They must therefore be handled at the place where they happened, not at the latest one.
        Device.Input.Release(Key.LeftButton);
        PointTo(300, 0);
        Assert.Equal(["a press True", "a press False", "a click"], Take());
        Assert.Null(UiEvents.UnderPointer);
    }

    [Fact]
    public void TheTopmostWidgetWithAnActiveColliderTakesThePointer()
    {
        // Both have the same depth and place, so the one added later is on top.
        SceneObject low = AddListener(Root.Owner, "low"), high = AddListener(Root.Owner, "high");
        Panel panel = AddObject(Root.Owner, "panel").Add<Panel>();
        panel.Depth = 3;
        SceneObject above = AddListener(panel.Owner, "above");
        Frames();

        PointTo(0, 0);
        Assert.Equal(above, UiEvents.UnderPointer);
        (panel.Clipping, panel.ClipArea) = (ClipMode.Hard, new(20, 20, 10, 10));
        Frames();
        Assert.Equal(high, UiEvents.UnderPointer);
        high.Get<BoxCollider>()!.Enabled = false;
        Frames();
        Assert.Equal(low, UiEvents.UnderPointer);
    }

    [Fact]
    public void ADragGoesToItsHandlerAndEndsInADrop()
    {
        SceneObject list = AddListener(Root.Owner, "list", drags: true);
        // The item has no drag handler: it gets the press, while its parent gets the drag.
        AddListener(list, "item", width: 50);
        AddListener(Root.Owner, "target", 200);
        Frames();

        PointTo(0, 0);
        Press();
        // Three units are too few to begin a drag, so nothing is told. The next line reports 20 -
        // 3 = 17, the movement since the last frame and not since the press.
        PointTo(3, 0);
        PointTo(20, 0);
        PointTo(200, 0);
        Release();

        // The target is told of the object that handled the drag, not the one pressed. Hovering
        // catches up only after the drop, and no click follows a drag.
        Assert.Equal(["item hover True", "item press True", "list drag 17", "list drag 180", "item press False", "target drop list", "item hover False", "target hover True"], Take());
    }

    [Fact]
    public void ADragEndsBeforeTheNextPressOfTheSameFrame()
    {
        AddListener(Root.Owner, "list", drags: true);
        AddListener(Root.Owner, "button", 200);
        PointTo(0, 0);
        Press();
        PointTo(20, 0);
        Take();

        // The same place as 200, 0 for the helper. Release and new press fall into one frame, so
        // the old drag must first get its last 200 - 20 = 180 units and its drop before the button
        // is pressed.
        Device.Input.Pointer = new(840, 360);
        Device.Input.Release(Key.LeftButton);
        Press();
        Release();

        Assert.Equal(["list drag 180", "list press False", "button drop list", "button press True", "button press False", "button click"], Take().Where(static line => !line.Contains("hover")));
    }

    [Fact]
    public void HooksSeeEveryEventAndKeysGoToTheSelectedObject()
    {
        SceneObject sceneObject = AddListener(Root.Owner, "a");
        // A hook is told after the object's own handler.
        UiEvents.Press += (sceneObject, isDown) => told.Add($"hook {sceneObject.Name} {isDown}");
        UiEvents.KeyDown += (sceneObject, key) => told.Add($"hook {sceneObject.Name} {key}");

        Click(0, 0);
        Type(Key.Space);
        Assert.Equal(["a hover True", "a press True", "hook a True", "a press False", "hook a False", "a click", "hook a Space"], Take());

        sceneObject.Destroy();
        // The click had selected the object. Once that is destroyed, a key has no receiver and the
        // hook isn't called.
        Type(Key.Space);
        // Hooks belong to UiEvents and not to an object of this test, so they would go on
        // listening if they weren't removed here.
        UiEvents.ClearHooks();
        Assert.Empty(Take());
        Assert.Null(UiEvents.Selected);
    }

    [Fact]
    public void AFingerTapsAndLeavesNothingHovered()
    {
        AddListener(Root.Owner, "a");

        Device.Input.Touches.Add(new(7, new(640, 360), TouchPhase.Began));
        Frames();
        // One pixel of movement is still a tap. A finger doesn't hover, so no such line may
        // appear.
        Device.Input.Touches[0] = new(7, new(641, 360), TouchPhase.Ended);
        Frames();
        Device.Input.Touches.Clear();
        Frames();

        Assert.Equal(["a press True", "a press False", "a click"], Take());
    }

    [Fact]
    public void MessagesByNameReachControlsToo()
    {
        SceneObject sceneObject = AddListener(Root.Owner, "a");

        // A message sent by its name takes the same way to the listener as a real press.
        sceneObject.Send("OnPress", true);

        Assert.Equal(["a press True"], Take());
    }
}
