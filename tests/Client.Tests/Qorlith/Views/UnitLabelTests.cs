/*
 * Checks a unit's label: its fades, its delayed second bar and its place on the screen. The
 * constructor adds one unit and moves its label under a screen root, and the tests then call Show
 * and SetHp and let time pass. Labels are pooled, so one test hands the same label on to a second
 * unit.
 */
namespace Client.Tests;

public class UnitLabelTests : ViewTest
{
    private readonly QorUnit unit;
    private readonly UnitHud label;

    public UnitLabelTests()
    {
        unit = AddUnit();
        label = unit.HUD!;
        label.Owner.SetParent(UiRoot.Create("screen", layer: 5, depth: 1).Owner, keepWorldTransform: false);
        Frames();
    }

    private Widget Frame => label.Owner.FindChild("hud frame")!.Get<Widget>()!;

    [Fact]
    public void ItFadesInOnceAndOutAfterItWasLastShown()
    {
        Assert.Equal((false, 120, 16), (label.Owner.Active, Frame.Width, Frame.Height));
        label.Show();
        Assert.Equal(0, Frame.Alpha);
        // After two seconds the label is fully visible, and showing it again must not start the
        // fade from zero.
        Seconds(2);
        label.Show();
        Assert.Equal(1, Frame.Alpha);

        // The fade-out is under way 3.15 seconds after the last Show and over by 3.45.
        Seconds(3.15f);
        Assert.InRange(Frame.Alpha, 0.1f, 0.9f);
        Seconds(0.3f);
        Assert.False(label.Owner.Active);
    }

    [Fact]
    public void AHitWhileItFadesOutKeepsIt()
    {
        label.Show();
        Seconds(3.15f);

        label.Show();
        Seconds(1);

        Assert.Equal((true, 1), (label.Owner.Active, Frame.Alpha));
    }

    [Fact]
    public void TheSecondBarFollowsAfterADelay()
    {
        ProgressBar trailing = label.Owner.FindChild("hud frame/hp sub slider")!.Get<ProgressBar>()!;
        label.Show();
        foreach ((float before, float after) in ((float, float)[])[(1, 0.6f), (0.6f, 0.2f)])
        {
            label.SetHp(after);
            // At 0.4 seconds the second bar still holds the old value, and 1.2 seconds after the
            // change it has arrived.
            Seconds(0.4f);
            Assert.Equal(before, trailing.Value);
            Seconds(0.8f);
            Assert.Equal(after, trailing.Value);
        }
    }

    [Fact]
    public void TheNextUnitsSecondBarMovesThoughTheLastDiedWhileItsOwnDid()
    {
        label.Show();
        label.SetHp(0);
        Frames();
        // The label goes back to the pool while its second bar is still due to move. That pending
        // move must not block the next unit's.
        RemoveUnits(0);
        Assert.Same(label, AddUnit().HUD);
        label.Show();
        label.SetHp(0.6f);
        Seconds(1.2f);
        Assert.Equal(0.6f, label.Owner.FindChild("hud frame/hp sub slider")!.Get<ProgressBar>()!.Value);
    }

    [Fact]
    public void ItIsProjectedAgainOnlyWhenTheUnitTheCameraOrTheWindowHasChanged()
    {
        // Without this the label would fade out during the four seconds below.
        label.AlwaysShow = true;
        label.Show();
        Seconds(4);
        // A position that no projection would give: if it is still zero after a frame, the label
        // was not placed again.
        label.Owner.LocalPosition = Vector3.Zero;
        Frames();
        Assert.Equal(Vector3.Zero, label.Owner.LocalPosition);

        Action[] changes =
        [
            () => Send(new OrvUnitMsg { isImmediately = true, Pos = new(1, 0, 0), AdvancedAnimState = -1 }),
            () => Eye.Owner.Position += Vector3.Up,
            () => (Device.Width, Device.Height) = (600, 900),
        ];
        foreach (Action change in changes)
        {
            change();
            Frames(2);
            // Both points are compared in pixels, since the label and the unit belong to different
            // cameras. Depth says nothing here and is dropped.
            Vector3 shown = UiCamera.Main!.ToScreen(label.Owner.Position), anchor = Eye.ToScreen(unit.Owner.FindChild("hp")!.Position);
            AssertNear(anchor with { Z = 0 }, shown with { Z = 0 }, tolerance: 1);
        }
    }
}
