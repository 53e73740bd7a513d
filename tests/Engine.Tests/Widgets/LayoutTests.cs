/*
 * Checks how widgets, labels, grids and tables get their sizes and places in a window that shows
 * at least 1280 by 720 units, with zero at its centre and Y growing upwards. The tests build small
 * trees with the inherited helpers, change properties or the device's size, and compare exact
 * numbers. Layout by anchors, grids and tables is read after a frame has run, while a label's size
 * is read straight after a property was set.
 */
namespace Engine.Tests;

public class LayoutTests : UiTest
{
    [Fact]
    public void AnchoredWidgetsFollowTheWindowAndTheirTargets()
    {
        TextureWidget bar = Add<TextureWidget>(Root.Owner, "bar", height: 40), icon = Add<TextureWidget>(bar.Owner, "icon", width: 30, height: 30);
        (bar.LeftAnchor, bar.RightAnchor, bar.TopAnchor) = (new() { Offset = 10 }, new() { Offset = -10 }, new());
        // Without a target the icon's anchor takes the edge of its parent, the bar, not of the
        // window: 1260 / 2 - 5 - 30 / 2 = 610.
        icon.RightAnchor = new() { Offset = -5 };
        bar.Reanchor();
        icon.Reanchor();
        Frames();
        Assert.Equal((1260, 40, new Vector3(0, 340, 0)), (bar.Width, bar.Height, bar.Owner.LocalPosition));
        Assert.Equal((30, 610), (icon.Width, icon.Owner.LocalPosition.X));

        (Device.Width, Device.Height) = (2400, 1080);
        // A wide window keeps 720 units of height and shows 2400 / 1080 * 720 = 1600 across. The
        // bar gets 1600 - 20 = 1580, and the icon 790 - 5 - 15 = 770.
        Frames();
        Assert.Equal((1580, new Vector3(0, 340, 0)), (bar.Width, bar.Owner.LocalPosition));
        Assert.Equal(770, icon.Owner.LocalPosition.X);
        // A narrow window shows all of the width, and more above and below.
        (Device.Width, Device.Height) = (800, 800);
        // All 1280 units of width in a square window mean 1280 units of height, so the bar is at
        // 640 - 20 = 620.
        Frames();
        Assert.Equal((1260, 620), (bar.Width, bar.Owner.LocalPosition.Y));

        (bar.LeftAnchor, bar.RightAnchor) = (null, null);
        // Without side anchors the bar keeps the width it is given, and the icon still follows its
        // edge: 50 - 5 - 15 = 30.
        bar.Width = 100;
        Frames();
        Assert.Equal(30, icon.Owner.LocalPosition.X);
    }

    [Fact]
    public void ALabelCanBeMeasuredAtOnce()
    {
        Label label = Add<Label>(Root.Owner, "label");
        label.Overflow = Overflow.Grow;
        label.Text = "a word";
        // No frame runs between setting the text and reading the size, so the getters must already
        // reflect the new text.
        float narrow = label.Width, line = label.Height;
        label.Text = "a word and more";
        Assert.True(label.Width > narrow * 1.8f && label.Height == line);

        label.Overflow = Overflow.GrowHeight;
        // This width just holds "a word", so the longer text has to break into three lines.
        label.Width = narrow;
        Assert.Equal((narrow, line * 3), (label.Width, label.Height));

        (label.Overflow, label.Width, label.Height) = (Overflow.Shrink, narrow, line);
        // Shrink keeps the box and makes the text smaller, so it is the text's size that is
        // checked here.
        Assert.True(label.TextSize.X <= narrow && label.TextSize.Y <= line + 0.5f);

        // The size of the window changes nothing.
        float before = label.TextSize.X;
        Device.Height = 1000;
        Frames();
        Assert.Equal(before, label.TextSize.X);
    }

    [Fact]
    public void AColliderGrowsWithItsLabel()
    {
        Label label = Add<Label>(Root.Owner, "label");
        BoxCollider box = label.Add<BoxCollider>();
        (label.Text, label.Overflow) = ("a word", Overflow.Grow);
        // The collider was added before the text was set, yet it must fit before any frame has
        // run.
        Assert.Equal((label.Width, label.Height), (box.Size.X, box.Size.Y));
        label.Text = "a word and more";
        Frames();
        Assert.Equal(label.Width, box.Size.X);
    }

    [Fact]
    public void EvenTheWidestGlyphAndAMissingFontAreDrawn()
    {
        Label label = Add<Label>(Root.Owner, "label");
        (label.Text, label.FontSize, label.Overflow) = ("\uFDFD", 150, Overflow.Grow);
        Frames();
        Assert.Equal(1, Game.Widgets.DrawCount);

        (label.Text, label.Font) = ("abc", new Font { Files = ["nowhere.ttf"] });
        Frames();
        Assert.True(label.Width > 0);
        // A font without a usable file still gives the text a width, and the failure is reported
        // once, not for each glyph or frame.
        Assert.Single(TakeProblems());
    }

    /// <summary>Glyphs are rasterized by index, so their images must not be smaller than they say.</summary>
    [Fact]
    public void NoFontStretchesItsGlyphsBeyondAllMeasure()
    {
        var font = new Font { Files = Font.Default.Files, Stretch = 412_945 };
        Label label = Add<Label>(Root.Owner, "label");
        (label.Font, label.FontSize, label.Overflow, label.Text) = (font, 150, Overflow.Grow, "\uFDFD");
        Frames();
        // The absurd stretch reads back as 4, so the limit shows in the property itself and not
        // only in the drawing.
        Assert.Equal((4, 1), (font.Stretch, Game.Widgets.DrawCount));
    }

    [Fact]
    public void AGridSortsAndPutsItsObjectsIntoCells()
    {
        Grid grid = AddObject(Root.Owner, "grid").Add<Grid>();
        (grid.MaxPerLine, grid.CellWidth, grid.CellHeight, grid.Sorting) = (2, 10, 20, GridSorting.Custom);
        // Names are compared as numbers, because as text "10" would come before "2".
        grid.Order = static (a, b) => int.Parse(a.Name).CompareTo(int.Parse(b.Name));
        foreach (string name in new[] { "10", "9", "2", "3" })
            AddObject(grid.Owner, name);
        grid.Owner.FindChild("3")!.Active = false;
        Frames();

        // The inactive "3" gets no cell and leaves no gap, so "10" is the third object and begins
        // the second line at -20.
        Assert.Equal(["2", "9", "10"], grid.Cells.Select(static cell => cell.Name));
        Assert.Equal([new(0, 0, 0), new(10, 0, 0), new(0, -20, 0)], grid.Cells.Select(static cell => cell.LocalPosition));
    }

    [Fact]
    public void ATableGivesEachRowTheHeightItNeeds()
    {
        Table table = AddObject(Root.Owner, "table").Add<Table>();
        // Padding adds 5 above and below each row. Rows of 40 and 60 units have their centres at
        // -20 and -40 - 30 = -70.
        table.Padding = new(0, 5);
        TextureWidget first = Add<TextureWidget>(table.Owner, "first", height: 30), second = Add<TextureWidget>(table.Owner, "second", height: 50);
        Frames();
        Assert.Equal((-20, -70), (first.Owner.LocalPosition.Y, second.Owner.LocalPosition.Y));

        first.Height = 130;
        // With a height of 130 the first row takes 140 units, which puts the centres at -70 and
        // -140 - 30 = -170.
        table.RequestReposition();
        Frames();
        Assert.Equal((-70, -170), (first.Owner.LocalPosition.Y, second.Owner.LocalPosition.Y));
    }

    [Fact]
    public void ATemplateDescribesAScreen()
    {
        var sceneObject = new SceneObject("x");
        Label label = sceneObject.Add<Label>();
        // The target lies outside the copied tree, so the copy must refer to the very same object.
        label.LeftAnchor = new() { Target = Root.Owner, Offset = 3 };
        (label.Text, label.FontSize, label.Depth) = ("copied", 31, 7);

        Label copy = sceneObject.Instantiate().Get<Label>()!;

        Assert.Equal(("copied", 31, 7, Root.Owner, 3), (copy.Text, copy.FontSize, copy.Depth, copy.LeftAnchor!.Target, copy.LeftAnchor.Offset));
    }
}
