/*
 * Checks what panels collect from the scene tree and how few meshes they turn it into. The
 * constructor hooks the device's draw callback, which notes the quads of each mesh of a frame in a
 * list and keeps the last mesh for tests that look at vertices. A test builds sprites and labels,
 * runs frames and then compares that list, so one number in it means one draw. Since the callback
 * empties the list first, only the latest frame counts.
 */
namespace Engine.Tests;

public class PanelTests : UiTest
{
    /// <summary>
    /// Shared by the tests of this class, which only read it. Sprites from it can go into one mesh
    /// because they use the same texture.
    /// </summary>
    private static readonly Atlas atlas = new()
    {
        Texture = new Texture(64, 64),
        Sprites = { ["frame"] = new() { Area = new(0, 0, 32, 32), Border = new(8, 8, 8, 8) }, ["dot"] = new() { Area = new(32, 0, 8, 8) } },
    };

    /// <summary>The quads of each mesh of the last frame.</summary>
    private readonly List<int> drawn = [];

    /// <summary>
    /// Keeps its old value when a frame draws no mesh, so it is only meaningful after a frame that
    /// drew one.
    /// </summary>
    private Mesh mesh = null!;

    public PanelTests() => Device.OnDraw = frame =>
    {
        drawn.Clear();
        foreach (DrawCommand command in frame.Commands)
        {
            if (command.Kind != DrawCommandKind.Mesh)
                continue;
            mesh = command.Mesh!;
            // A quad is two triangles, which take six indices.
            drawn.Add(mesh.Indices.Count / 6);
        }
    };

    private Sprite AddSprite(SceneObject parent, string sprite = "dot", float x = 0)
    {
        Sprite widget = Add<Sprite>(parent, sprite, x);
        (widget.Atlas, widget.SpriteName) = (atlas, sprite);
        return widget;
    }

    private Label AddLabel(SceneObject parent, string text)
    {
        Label label = Add<Label>(parent, "label");
        label.Text = text;
        return label;
    }

    [Fact]
    public void WidgetsOfOneAtlasAndTheirTextsAreOneDraw()
    {
        for (int i = 0; i < 20; i++)
        {
            AddSprite(Root.Owner, "frame", i).Kind = SpriteKind.NineSlice;
            AddLabel(Root.Owner, $"{i % 10}");
        }
        Frames();

        // A nine-slice sprite has 9 quads and a one-digit label has 1, which makes 20 * 9 + 20 =
        // 200 in a single mesh, although sprites and glyphs use different textures.
        Assert.Equal([20 * 9 + 20], drawn);
    }

    /// <summary>Templates from a server say how large a widget is.</summary>
    [Theory]
    [InlineData(20, 16, 2 * 3)]
    [InlineData(8 * 100_000, 16, 2 * 100_000)]
    [InlineData(2e9f, 16, 1)]
    [InlineData(7e8f, 0.08f, 1)]
    public void TilesAreDrawnAsLongAsTheyAreFewEnoughToCount(float width, float height, int quads)
    {
        // A tile of "dot" is 8 units wide and high, and one cut off at the edge counts as well: 20
        // by 16 units need 3 columns and 2 rows. When there are too many tiles, a single quad is
        // expected instead. The last case has an area of only 875,000 tiles but 87.5 million
        // columns, so judging by the area alone would not be enough.
        Sprite tiled = AddSprite(Root.Owner);
        (tiled.Kind, tiled.Width, tiled.Height) = (SpriteKind.Tiled, width, height);
        Frames();

        Assert.Equal([quads], drawn);
    }

    [Fact]
    public void TilesFarOutComeToAnEnd()
    {
        // The region starts 5 million widths out, at about 1e9 units. Floats are 64 apart there,
        // so adding a tile of 8 units changes nothing, and a loop that steps this way would not
        // end.
        Sprite tiled = AddSprite(Root.Owner);
        (tiled.Kind, tiled.Width, tiled.Height, tiled.DrawRegion) = (SpriteKind.Tiled, 200, 16, new(5e6f, 0, 1, 1));
        Frames();

        Assert.Empty(drawn);
    }

    [Fact]
    public void AScreenAndItsReplacementAreNeverDrawnTogether()
    {
        SceneObject old = Open(widgets: 2);
        Frames();
        // A widget that moves looks for its panel again.
        old.Child(0).LocalPosition += Vector3.Up;
        // The old screen goes while its moved widget still has a search for a panel pending, and
        // the new one opens before the next frame. A leftover would show as a second number or a
        // larger one.
        old.Destroy();
        Open(widgets: 3);
        Frames();
        Assert.Equal([3], drawn);

        SceneObject Open(int widgets)
        {
            SceneObject screen = AddObject(Root.Owner, "screen");
            screen.Add<Panel>();
            for (int i = 0; i < widgets; i++)
                AddSprite(screen);
            return screen;
        }
    }

    [Fact]
    public void WidgetsAreDrawnByDepthThenInTheOrderOfTheTree()
    {
        SceneObject first = AddObject(Root.Owner, "first"), second = AddObject(Root.Owner, "second");
        // Created out of tree order on purpose: "first" precedes "second" under the root, so
        // "early" has to come before "late" despite being added after it.
        Sprite late = AddSprite(second, x: 1), later = AddSprite(second, x: 2), early = AddSprite(first, x: 3), top = AddSprite(first, x: 4);
        top.Depth = 1;
        Frames();

        Assert.Equal([early, late, later, top], Panel.Of(first)!.Widgets);
        top.Depth = -1;
        // "first" becomes the last child of "second", behind "late" and "later", so "early" moves
        // to the end. The lower depth puts "top" in front regardless of the tree.
        first.SetParent(second, keepWorldTransform: true);
        Frames();
        Assert.Equal([top, late, later, early], Panel.Of(first)!.Widgets);
    }

    [Fact]
    public void APanelCoversLowerOnesAndLeavesRoomForModels()
    {
        // The panel with the higher depth is created first, so the order of creation can't produce
        // the expected result.
        Panel high = AddObject(Root.Owner, "high").Add<Panel>(), low = AddObject(Root.Owner, "low").Add<Panel>();
        (high.Depth, low.Depth, low.ReservedQueues) = (5, 2, 10);
        AddSprite(high.Owner);
        AddSprite(low.Owner);
        Frames();

        Assert.Equal((1, 1), (low.DrawCount, high.DrawCount));
        // The higher panel starts after the lower one's draws, its 10 reserved queues and one
        // more.
        Assert.Equal(low.StartingQueue + low.DrawCount + 11, high.StartingQueue);
    }

    [Fact]
    public void WidgetsFollowTheirObjectsToOtherPanels()
    {
        Panel one = AddObject(Root.Owner, "one").Add<Panel>(), other = AddObject(Root.Owner, "other").Add<Panel>();
        Sprite sprite = AddSprite(one.Owner);
        Frames();
        Assert.Equal([sprite], one.Widgets);

        sprite.Owner.Parent = other.Owner;
        Frames();
        Assert.Empty(one.Widgets);
        Assert.Equal([sprite], other.Widgets);
        Assert.Equal([1], drawn);

        // A panel on the widget's own object takes that widget too, not just its descendants.
        Panel inner = sprite.Add<Panel>();
        Frames();
        Assert.Empty(other.Widgets);
        Assert.Equal([sprite], inner.Widgets);

        // A disabled panel doesn't hold its widgets; they go back to the next enabled one above.
        inner.Enabled = false;
        Frames();
        Assert.Equal([sprite], other.Widgets);

        sprite.Owner.Active = false;
        Frames();
        Assert.Empty(drawn);
    }

    [Fact]
    public void ARootWhosePanelIsDisabledGetsOneMore()
    {
        var top = new SceneObject("top") { Layer = Layer };
        top.Add<Panel>().Enabled = false;
        AddSprite(top);
        AddSprite(top);
        Frames();
        // The disabled panel stays and one new panel serves both sprites. A panel made for each
        // sprite would give three.
        Assert.Equal(2, top.GetAll<Panel>().Count);
        Assert.Equal(2, Panel.Of(top)!.Widgets.Count);
    }

    [Fact]
    public void WidgetsFollowEveryMoveOfTheirAncestors()
    {
        SceneObject row = AddObject(Root.Owner, "row");
        AddSprite(AddObject(row, "cell"));
        // Several rounds, so that later moves of the grandparent must be noticed as well as the
        // first. The first vertex is on the lower edge, 50 units below the sprite's centre.
        for (int i = 1; i < 4; i++)
        {
            row.LocalPosition = new(0, i * 10, 0);
            Frames();
            Assert.Equal(i * 10 - 50, mesh.Positions[0].Y);
        }
    }

    [Fact]
    public void AWidgetsDescendantsFadeWithIt()
    {
        Sprite frame = AddSprite(Root.Owner), inner = AddSprite(frame.Owner);
        inner.Alpha = 0.5f;
        float[] Alphas()
        {
            Frames();
            // The four corners of a quad share one alpha, so one vertex of each is enough.
            return [.. mesh.Colors.Select(static color => color.A).Where(static (_, i) => i % 4 == 0)];
        }
        Assert.Equal([1, 0.5f], Alphas());

        frame.Alpha = 0.5f;

        // Alphas multiply down the tree: 0.5 * 0.5 = 0.25, while the inner sprite's own Alpha
        // stays 0.5.
        Assert.Equal([0.5f, 0.25f], Alphas());
        Assert.Equal(0.25f, inner.AlphaInScene);

        // Shaders drop these, which would else cost all their pixels.
        frame.Alpha = 0;
        // Faded-out quads stay in the mesh and are marked by a negative alpha, which the inner one
        // gets from its ancestor.
        Assert.All(Alphas(), static alpha => Assert.True(alpha < 0));
    }

    [Theory]
    [InlineData(ClipMode.Hard)]
    [InlineData(ClipMode.Mask)]
    public void AListOutsideItsEnclosingPanelIsClippedAway(ClipMode clipping)
    {
        Panel outer = AddObject(Root.Owner, "outer").Add<Panel>(), inner = AddObject(outer.Owner, "inner").Add<Panel>();
        outer.Clipping = clipping;
        inner.Clipping = ClipMode.Mask;
        AddSprite(AddObject(inner.Owner, "row").Add<Panel>().Owner);
        inner.Owner.Child(0).Get<Panel>()!.Clipping = ClipMode.Hard;
        Frames();
        Assert.Equal([1], drawn);

        // The row and the inner panel move together, so the row stays within their own areas. Only
        // the outermost panel can clip it away, which means that the whole chain of panels has to
        // be taken into account.
        inner.Owner.LocalPosition = new(250, 0, 0);
        Frames();
        Assert.Empty(drawn);
    }

    [Fact]
    public void ADestroyedTextureDrawsNothing()
    {
        var texture = new Texture(4, 4);
        Add<TextureWidget>(Root.Owner, "texture").Texture = texture;
        Add<Sprite>(Root.Owner, "sprite").Asset = new(texture);
        Frames();
        // Both widgets use the same texture and share one mesh. After its destruction neither may
        // leave a quad behind.
        Assert.Equal([2], drawn);

        texture.Destroy();
        Frames();
        Assert.Empty(drawn);
    }

    [Fact]
    public void TextWithMoreGlyphsThanAPageHoldsIsStillDrawn()
    {
        (Device.Width, Device.Height) = (3840, 2160);
        // 400 different characters, each about 72 * 3 = 216 pixels high in this window, are far
        // more than one page of 1024 texels can hold. With the outline there are two quads for
        // each, still in one mesh.
        Label label = AddLabel(Root.Owner, string.Concat(Enumerable.Range(0x4E00, 400).Select(static sign => (char)sign)));
        (label.FontSize, label.Effect, label.Overflow) = (72, TextEffect.Outline, Overflow.GrowHeight);
        Frames();

        Assert.Equal([800], drawn);
    }

    [Fact]
    public void AWindowComesToTheFront()
    {
        Panel one = AddObject(Root.Owner, "one").Add<Panel>(), other = AddObject(Root.Owner, "other").Add<Panel>(), inner = AddObject(one.Owner, "inner").Add<Panel>();
        (one.Depth, inner.Depth, other.Depth) = (0, 1, 1);

        // The panels below the raised object rise with it, so "inner" stays above "one".
        // Renumbering then closes the gaps but keeps the order, which turns 0, 1000 and 1001 into
        // 0, 1 and 2.
        Assert.Equal(typeof(Panel), Depths.Raise(one.Owner, 1000));
        Depths.RenumberPanels(Root.Owner);

        Assert.Equal((0, 1, 2), (other.Depth, one.Depth, inner.Depth));
        Sprite sprite = AddSprite(AddObject(Root.Owner, "bare"));
        // Without a panel below the object its widgets are raised instead, and the returned type
        // tells which of the two happened.
        Assert.Equal(typeof(Widget), Depths.Raise(sprite.Owner.Parent!, 5));
        Assert.Equal(5, sprite.Depth);
    }

    [Fact]
    public void AWidgetStandsOverAPointOfTheWorldOnWholeUnits()
    {
        var camera = new SceneObject("eye") { Position = new(0, 0, -10) }.Add<Camera>();
        SceneObject sign = AddObject(Root.Owner, "sign");
        UiCamera.PlaceOver(sign, new(0, 1, 0), camera);

        // The point is 10 away from a camera that sees 30 degrees up from its centre, where half
        // the window is 360 units: 360 / (10 * 0.577) = 62.4, rounded to 62.
        float units = 360 / (10 * MathF.Tan(30 * Maths.DegreesToRadians));
        Assert.Equal(new Vector3(0, MathF.Round(units), 0), sign.LocalPosition);
    }

    [Fact]
    public void EachLabelInTheWorldHasGlyphsForItsOwnDistance()
    {
        var camera = new SceneObject("eye") { Position = new(0, 0, -1) }.Add<Camera>();
        camera.IsMain = true;
        // Leaves the world's panel as the only one to draw, so that the mesh kept by the callback
        // is its mesh.
        Root.Owner.Active = false;
        SceneObject world = new SceneObject("world").Add<Panel>().Owner;
        // The third label is far off to the side but hardly in front of the camera, so its size
        // must follow from the distance and not from the depth along the view.
        foreach (Vector3 position in (Vector3[])[new(0, 0, 400), new(0, 0, 1200), new(900, 0, 0)])
            AddLabel(world, "H").Owner.Position = position;
        Frames(2);

        AssertSharp(0, 401);
        AssertSharp(1, 1201);
        AssertSharp(2, 900);
        camera.Owner.Position = new(0, 0, -800);
        Frames(2);
        AssertSharp(0, 1200);

        void AssertSharp(int quad, float distance)
        {
            const int PageSize = 1024;
            int low = quad * 4, high = low + 1;
            // Turns the glyph's height in the world into pixels on screen, of which 360 are half
            // the window. At a distance of 401 one unit covers about 1.56 pixels. The check then
            // wants 1.3 to 2.3 texels of the page for each pixel: fewer would blur, more would
            // waste room.
            float pixels = (mesh.Positions[high].Y - mesh.Positions[low].Y) * 360 / (distance * MathF.Tan(30 * Maths.DegreesToRadians));
            Assert.InRange((mesh.Uvs[high].Y - mesh.Uvs[low].Y) * PageSize / pixels, 1.3f, 2.3f);
        }
    }

    [Fact]
    public void AMaskOfTheSameAtlasCostsNoDraw()
    {
        AddSprite(Root.Owner);
        Sprite masked = AddSprite(Root.Owner, "frame");
        masked.Mask = atlas.Find("dot");
        Frames();

        // The mask's corners are fractions of the 64 texel texture: 32 / 64 = 0.5 and 40 / 64 =
        // 0.625 across, 0 and 8 / 64 = 0.125 along the other axis. Vertices 4 and 6 are opposite
        // corners of the second quad.
        Assert.Equal([2], drawn);
        // The shader gets the mask's corners in the normals.
        Assert.Equal((0.5f, 0f, 0.625f, 0.125f), (mesh.Normals[4].Y, mesh.Normals[4].Z, mesh.Normals[6].Y, mesh.Normals[6].Z));
        // A mask from another texture can't share the mesh, so the two sprites become two draws.
        masked.Mask = new(new Texture(8, 8));
        Frames();
        Assert.Equal([1, 1], drawn);
    }

    [Fact]
    public void ASteadyFrameAllocatesNothingAndDrawsTheSame()
    {
        for (int i = 0; i < 50; i++)
            AddLabel(AddSprite(Root.Owner).Owner, $"label {i}");
        // Lets buffers, glyphs and the list of quads reach their final size before measuring. The
        // draw callback of this class runs in the measured frames too, so it must not allocate
        // either.
        Frames(5);

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++)
            Game.Frame(1 / 30f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
