/*
 * Places rows, grids and scroll views on the screen, plays clicks, drags and keys on them and
 * checks where things come to rest. The constructor builds the shared scroll view without
 * momentum, so positions follow from the drag and the springs. Drag leaves the button down, which
 * lets a test look at the held state before Release.
 */
namespace Client.Tests;

public sealed class ListComponentTests : UiTest
{
    private readonly ScrollView view;

    /// <summary>A list that shows 300 × 300 units around the screen's centre.</summary>
    public ListComponentTests()
    {
        Panel panel = AddObject(Root.Owner, "list").Add<Panel>();
        (panel.Clipping, panel.ClipArea) = (ClipMode.Hard, new(-150, -150, 300, 300));
        view = panel.Add<ScrollView>();
        view.HasMomentum = false;
    }

    /// <summary>
    /// As numbers the names sort -1, 9, 10, where text would put 10 before 9. A name that is no
    /// number throws. The key sorts the grid only while no input field is selected.
    /// </summary>
    [Fact]
    public void CellsSortByTheirNumbersAndTheKeyLeavesATypingPlayerAlone()
    {
        CustomSortUIGrid grid = AddObject(Root.Owner, "grid").Add<CustomSortUIGrid>();
        grid.Sorting = GridSorting.Custom;
        Frames();
        foreach (string name in (string[])["10", "9", "-1"])
            AddObject(grid.Owner, name);

        UiEvents.Selected = AddObject(Root.Owner, "field").Add<InputField>().Owner;
        Type(Key.A);
        Assert.Empty(grid.Cells);
        UiEvents.Selected = null;
        Type(Key.A);
        Assert.Equal(["-1", "9", "10"], grid.Cells.Select(static cell => cell.Name));

        AddObject(grid.Owner, "row");
        Assert.Throws<FormatException>(grid.Reposition);
    }

    [Theory]
    [InlineData(true, 60, 30)]
    [InlineData(false, 40, 170)]
    public void ARowUnfoldsToItsContentAndIgnoresClicksWhileItMoves(bool sumsHeights, float lastHeight, float openFrame)
    {
        SceneObject row = AddObject(Root.Owner, "row", 400), content = AddObject(row, "content");
        Widget back = Add<Sprite>(row, "bg_list", height: 80), frame = Add<Sprite>(row, "frame", height: 30), fill = Add<Sprite>(row, "#AutoHeight");
        HeightTween tween = back.Add<HeightTween>();
        (tween.From, tween.Enabled) = (80, false);
        AddSolid(back.Owner, "btn_open").Add<Button>();
        for (int i = 0; i < 3; i++)
            Add<Sprite>(content, "line", y: i * -50, height: i == 2 ? lastHeight : 40);
        ParadeTableItemController item = Configure<ParadeTableItemController>(row, item =>
        {
            (item.AutoHightRoot, item.RootUnitHight, item.AutoHightRootOffset, item.isActive) = (content, 10, 5, sumsHeights);
            (item.AutoAdjustHightWidgets, item.AutoAdjustWidgetOffsets) = ([fill, null, frame], [2]);
        });
        // The content is 140 high in both cases: 40 + 40 + 60 added up, or 100 from the first line
        // to the last plus its 40. The open row is then 80 + 140 + 3 * 10 + 5 = 255, and fill is
        // 140 + 2 = 142. The null widget is passed over.
        item.CalAutoHight();

        Click(400, 0);
        Click(400, 0);
        // IsTableActive holds while the row moves and not when it stands open. The second click
        // fell into the move and changed nothing.
        Assert.True(item.IsTableActive());
        Frames(15);
        Assert.Equal((false, 255, 142, openFrame), (item.IsTableActive(), back.Height, fill.Height, frame.Height));
        Click(400, 0);
        Frames(15);
        Assert.Equal((80, 142), (back.Height, fill.Height));
    }

    /// <summary>
    /// A row follows a leftward drag with 0.3 units for each unit beyond 40: 200 gives 48 and 500
    /// gives 138. Let go, 48 springs back to 0 and 138 rests at 100.
    /// </summary>
    [Theory]
    [InlineData(-40, 0, 0, 0)]
    [InlineData(-200, 0, -48, 0)]
    [InlineData(-500, 0, -138, -100)]
    [InlineData(300, 0, 0, 0)]
    [InlineData(0, 100, 0, 0)]
    public void ARowTakesHorizontalDragsAndLeavesVerticalOnesToTheList(float x, float y, float held, float rested)
    {
        SceneObject[] rows = AddRows(view.Owner);
        foreach (SceneObject row in rows)
            Configure<ScrollItemEx>(row, item => item.scrollView = view);

        Drag(x, y);
        Assert.Equal(held, rows[1].LocalPosition.X, 0.5f);
        Assert.Equal(y, view.Owner.LocalPosition.Y, 0.5f);
        Release();
        Frames(30);
        Assert.Equal(rested, rows[1].LocalPosition.X);

        Click(0, 100);
        Frames(30);
        Assert.Equal((0, false), (rows[1].LocalPosition.X, rows[1].Get<ScrollItemEx>()!.IsScroll));
    }

    /// <summary>
    /// What counts is the pull at release: 400 loads more, but 400 taken back by 300 leaves 100 and
    /// loads nothing.
    /// </summary>
    [Theory]
    [InlineData(200, 0, 0)]
    [InlineData(400, 0, 1)]
    [InlineData(400, -300, 0)] // taken back
    public void OnlyAPullBeyondTheThresholdLoadsMoreAndTheListAlwaysComesBack(float pull, float back, int expectedLoads)
    {
        SceneObject grid = AddObject(view.Owner, "Grid");
        AddRows(grid);
        SpringPanelController controller = view.Add<SpringPanelController>();
        controller.juhua = AddObject(view.Owner, "spinner");
        controller.juhua.Active = false;
        int loads = 0;
        controller.OnUpdateContent = () => loads++;
        Frames();
        view.GoTo(0, 1);

        Drag(0, pull);
        for (float y = pull; y > pull + back; y -= 10)
            PointTo(0, y - 10);
        Release();
        Assert.Equal((expectedLoads, expectedLoads == 0), (loads, view.Enabled));
        if (loads > 0)
        {
            // While loading, the view is disabled and the spinner waits below the last row, which
            // is centred on -400. OnFreshContent ends that once the new content is in place.
            Assert.Equal((true, -450), (controller.juhua.Active, controller.juhua.LocalPosition.Y));
            AddSolid(grid, "more", y: -700, height: 500);
            controller.OnFreshContent();
            controller.RestrictBounds();
        }
        Frames(60);
        Assert.Equal((true, false, 0), (view.Enabled, controller.juhua.Active, view.Panel.OffsetInto(view.Bounds).Y));
    }

    [Fact]
    public void ScriptedMovesAddUpWhileTheSpringRuns()
    {
        UISpringPanel mover = view.Add<UISpringPanel>();
        view.SpringsBack = false;
        mover.SetSpringPanelMove(new(0, 10.5f, 0));
        mover.SetSpringPanelMove(new(0, 20, 0));
        mover.SetPringPanelMoveRelative(new(0, 5, 0));
        Frames(30);
        mover.SetPringPanelMoveRelative(new(0, 5, 0));
        // The moves add up to 35.5 and the list settles on whole units. The last 5 has had no
        // frame, so the position is still 35 while the clip offset already stands at -40.
        Assert.Equal(35, view.Owner.LocalPosition.Y, 0.01f);
        Assert.Equal(-40, view.Panel.ClipOffset.Y, 0.01f);
    }

    [Theory]
    [InlineData("pc", 1250)]
    [InlineData("notch", 100)]
    [InlineData("", 100)]
    public void AWidgetIsInsetOnlyOnItsKindOfDevice(string key, float width)
    {
        EarlierRun.Forget();
        new SceneObject("Main").Add<GUIMgr>();
        Widget bar = Add<Sprite>(Root.Owner, "bar");
        Configure<UIFitConfig>(bar.Owner, fit => (fit.deviceKey, fit.leftOffset, fit.rightOffset) = (key, 10, -20));
        Frames();
        // On pc the bar spans the 1280 wide screen less both insets: 1280 - 10 - 20 = 1250. With
        // another key it keeps its 100.
        Assert.Equal(width, bar.Width, 0.01f);
    }

    private static SceneObject[] AddRows(SceneObject parent) =>
        [.. Enumerable.Range(0, 6).Select(i => AddSolid(parent, "row", y: 100 - i * 100, width: 300).Owner)];

    /// <summary>From the screen's centre, ten units a frame; the button stays down.</summary>
    private void Drag(float x, float y)
    {
        PointTo(0, 0);
        Press();
        // One of x and y is zero in these calls, so the sum gives the distance: -500 takes 50
        // steps.
        float steps = MathF.Abs(x + y) / 10;
        for (int i = 1; i <= steps; i++)
            PointTo(x * i / steps, y * i / steps);
    }
}
