/*
 * Checks scrolling by drag, flick, wheel, scroll bar and code. Scrolling moves the view's own
 * object, with the rows below it, while its clip area shifts the other way and so stays in place
 * on screen. Most numbers rest on the constructor's view of 300 units and on ten rows of 50, which
 * leave 500 - 300 = 200 units to scroll.
 */
namespace Engine.Tests;

public class ScrollViewTests : UiTest
{
    private readonly ScrollView view;
    private readonly SceneObject rows;

    /// <summary>A view of 200 × 300 units.</summary>
    public ScrollViewTests()
    {
        SceneObject sceneObject = AddObject(Root.Owner, "view");
        Panel panel = sceneObject.Add<Panel>();
        (panel.Clipping, panel.ClipArea) = (ClipMode.Hard, new(-100, -150, 200, 300));
        view = sceneObject.Add<ScrollView>();
        // The first row's centre: 150 - 50 / 2 = 125 puts its upper edge at the top of the view.
        rows = AddObject(sceneObject, "rows", 0, 125);
    }

    /// <summary>Ten rows of 50 units.</summary>
    private void AddRows()
    {
        Grid grid = rows.Add<Grid>();
        (grid.IsVertical, grid.CellHeight) = (true, 50);
        for (int i = 0; i < 10; i++)
            AddSolid(rows, $"{i}", 0, 0, 200, 50);
        Frames(2);
    }

    /// <summary>
    /// Zero at the start of the list, growing as later rows come into view.
    /// </summary>
    private float Scrolled => view.Owner.LocalPosition.Y;

    [Fact]
    public void DraggingMovesTheRowsAndBringsThemBackFromBeyondTheEnd()
    {
        AddRows();
        int finished = 0;
        view.DragFinished += () => finished++;

        PointTo(0, 0);
        Press();
        PointTo(0, 40);
        PointTo(0, 100);
        Assert.Equal(100, Scrolled, 0.01f);
        // The area is relative to the moved object, so it has gone down by the scrolled distance:
        // -150 - 100 = -250.
        Assert.Equal(new Rect(-100, -250, 200, 300), view.Panel.ClipRegion);
        PointTo(0, 340);
        Frames(5);
        // The drag may pull the list past its end at 200. It goes back only after the release.
        Assert.InRange(Scrolled, 201, 340);
        Release();
        Frames(60);

        Assert.Equal((200, 1), (MathF.Round(Scrolled), finished));
    }

    [Fact]
    public void ItCoastsAfterAFlickButNotAfterThePointerRested()
    {
        AddRows();
        PointTo(0, 0);
        Press();
        PointTo(0, 30);
        PointTo(0, 60);
        Release();
        Frames(60);
        // More than the 60 units that were dragged, so the list went on by itself.
        Assert.InRange(Scrolled, 80, 200);

        view.GoToStart();
        PointTo(0, 0);
        Press();
        PointTo(0, 30);
        PointTo(0, 60);
        // The pointer rests before the release, which must use up the speed of the drag.
        Frames(10);
        Release();
        Frames(60);
        Assert.Equal(60, Scrolled, 1f);

        // A list that was closed while it was dragged comes back in order.
        Press();
        PointTo(0, 0);
        // Pulls the list far beyond its start, and closing it then keeps the release from ending
        // the drag in the usual way.
        PointTo(0, -300);
        view.Owner.Active = false;
        Release();
        view.Owner.Active = true;
        view.RefreshBounds();
        Frames(60);
        Assert.Equal(0, Scrolled, 1f);
    }

    [Fact]
    public void TheWheelAndABarMoveTheRowsToo()
    {
        TextureWidget track = AddSolid(Root.Owner, "bar", 120, 0, 10, 300);
        // Switched off until the bar has its direction, its thumb and its view.
        track.Owner.Active = false;
        ScrollBar bar = track.Owner.Add<ScrollBar>();
        (bar.Direction, bar.Foreground, view.VerticalBar) = (FillDirection.Down, Add<TextureWidget>(track.Owner, "thumb", 0, 0, 10, 300), bar);
        track.Owner.Active = true;
        AddRows();
        // The bar's size is the visible share, 300 / 500 = 0.6.
        Assert.Equal((0.6f, 0f), (bar.Size, bar.Value));

        PointTo(0, 0);
        Device.Input.Wheel = -0.1f;
        Frames(60);
        Assert.Equal(90, Scrolled, 0.5f);
        // The value is the share of the way scrolled: 90 / 200 = 0.45.
        Assert.Equal(0.45f, bar.Value, 0.01f);

        Device.Input.Wheel = -10;
        Frames(60);
        Assert.Equal(200, Scrolled, 0.5f);
        bar.Value = 0;
        // No frame runs in between, so setting the bar must move the view at once.
        Assert.Equal(0, Scrolled, 0.5f);
    }

    [Fact]
    public void WhenRowsGoTheRestComesBackIntoView()
    {
        AddRows();
        view.GoTo(0, 1);
        Assert.Equal(200, Scrolled, 0.5f);

        for (int i = 0; i < 7; i++)
            rows.Child(i).Destroy();
        rows.Get<Grid>()!.RequestReposition();
        Frames(60);

        Assert.Equal(0, Scrolled, 0.5f);
    }

    [Fact]
    public void AFewObjectsShowAListOfAnyLength()
    {
        var filled = new Dictionary<SceneObject, int>();
        WrapContent list = rows.Add<WrapContent>();
        (list.ItemSize, list.Count) = (50, 1000);
        // A reused object overwrites its entry, so the values are the rows shown now and not those
        // ever filled.
        list.Fill = (sceneObject, row) => filled[sceneObject] = row;
        for (int i = 0; i < 9; i++)
            AddSolid(rows, $"{i}", 0, 0, 200, 50);
        Frames(2);
        Assert.Equal(Enumerable.Range(0, 9), filled.Values.Order());

        view.GoTo(0, 0.5f);
        Frames();
        // The root is at a height of 1000 in the world, where one unit is 360 of the screen's, so
        // this picks the rows whose centres are within the view.
        int[] seen = [.. filled.Where(static entry => MathF.Abs(entry.Key.Position.Y - 1000) * 360 < 150).Select(static entry => entry.Value).Order()];
        Assert.Equal(6, seen.Length);
        // The list is 50,000 units long and can scroll by 49,700. Half of that is 24,850, and
        // 24,850 / 50 = 497 is the first of six rows in view.
        Assert.Equal(497, seen[0]);

        view.GoTo(0, 1);
        Frames();
        Assert.Equal(Enumerable.Range(991, 9), filled.Values.Order());
    }
}
