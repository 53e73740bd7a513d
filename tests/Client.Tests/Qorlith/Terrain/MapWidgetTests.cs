/*
 * Checks a diamond of tiles, the plane camera with its shadow picture, a delayed mover and the
 * debug panel. The tile and mover tests build bare scene objects, while the other two sign in
 * through OpenMap and work on the running client. Frames advances that client, so results that
 * need time or a later update are read only after it has run.
 */
namespace Client.Tests;

/// <summary>The small components of the map's screens.</summary>
public class MapWidgetTests : MapTest
{
    [Fact]
    public void ATiledMapIsADiamondOfItsVisibleTilesWithKnownSprites()
    {
        // The object stays inactive until size and atlas are set, so the widget is activated with
        // both in place.
        var owner = new SceneObject("tiles") { Active = false };
        var tiles = owner.Add<TiledMap>();
        tiles.mapSize = 3;
        tiles.mAtlas = new Atlas
        {
            Texture = new Texture(128, 64),
            Sprites = { ["whole"] = new() { Area = new(0, 0, 60, 40) }, ["odd"] = new() { Area = new(64, 0, 59, 40) } },
        };
        owner.Active = true;
        tiles.SetTile(2, 0, "whole", new Color(1, 0, 0), true);
        tiles.SetTile(1, 1, "whole", Color.White, true);
        tiles.SetTile(1, 1, null, Color.White, false);
        tiles.SetTile(0, 1, "unknown", Color.White, true);
        tiles.SetTile(0, 2, "odd", Color.White, true);
        (List<Vector3> corners, List<Vector2> uvs, List<uint> colors) = ([], [], []);

        tiles.OnFill(corners, uvs, colors);

        // Corners run left bottom, left top, right top, right bottom. Tile (2, 0) with its 60 by
        // 40 sprite spans x 30 to 90 and y 20 to 60, and (0, 2) mirrors it from x -90.
        Assert.Equal([new(30, 20, 0), new(30, 60, 0), new(90, 60, 0), new(90, 20, 0), new(-90, 20, 0)], corners[..5]);
        // The hidden tile and the one with an unknown sprite add nothing, which leaves 2 * 4
        // corners. The second sprite starts at 64 / 128 = 0.5 of the texture.
        Assert.Equal((8, new Vector2(0.5f, 0), new Color(1, 0, 0).ToBytes()), (corners.Count, uvs[4], colors[3]));
        Assert.Equal(-60 + 28.98f, corners[6].X, 0.01f);
        Assert.Contains("unknown", Assert.Single(TakeProblems()));
        tiles.HideAllTile();
        tiles.SetTile(0, 0, "whole", Color.White, true);
        tiles.SetTile(2, 0, "whole", Color.White, true);
        // OnFill appends to the lists. At size 2 only (0, 0) lies inside and adds 4 corners; at
        // size 50 both tiles add 8, so shrinking the map must not forget (2, 0).
        tiles.mapSize = 2;
        tiles.OnFill(corners, uvs, colors);
        tiles.mapSize = 50;
        tiles.OnFill(corners, uvs, colors);
        Assert.Equal(8 + 4 + 8, corners.Count);
    }

    [Fact]
    public void ThePlaneCameraShowsItsModelsWithAShadowAndEndsWithTheScreen()
    {
        OpenMap();
        PlaneCamera planes = PlaneCamera.Instance;
        Frames();
        var plane = new SceneObject("plane");
        planes.SetPos(plane, new Vector2(1, 0.5f));

        TextureWidget[] pictures = [.. SceneObject.Find("WorldMap/Container/path_bg")!.GetAll<TextureWidget>()];
        Assert.Equal([(1500, 1500, 2), (1457, 1476, 1)],
            pictures.Select(static picture => ((int)picture.Width, (int)picture.Height, picture.Depth)));
        Assert.InRange((pictures[1].Owner.LocalPosition - new Vector3(25.6f, -16.8f, 0)).Length, 0, 0.01f);
        Assert.InRange((plane.Position - new Vector3(5 * 1280 / 1500f, 0, 8)).Length, 0, 0.01f);
        Assert.Equal(Layers.Find("UI"), plane.Layer);

        Press("WorldMap", "city");
        Assert.True(planes.IsDestroyed && plane.IsDestroyed);
        Assert.Null(SceneObject.Find("PlaneCamera"));
    }

    [Fact]
    public void TheMoverMovesEvenlyAfterItsDelayAndTellsOnlyOfTheMoveThatArrives()
    {
        PreViewAnimation mover = new SceneObject("mover").Add<PreViewAnimation>();
        var moved = new SceneObject("moved") { Parent = new SceneObject("parent") { LocalScale = Vector3.One * 3 } };
        // The object's own tween loops and has an empty curve, so an even move that ends shows
        // that the mover does not keep these settings.
        PositionTween own = moved.Add<PositionTween>();
        (own.Enabled, own.Repeat, own.Curve) = (false, TweenRepeat.Loop, new Curve());
        var arrivals = new List<string>();
        mover.MoveTo(moved, Vector3.One, 0, 1, () => arrivals.Add("replaced"));
        mover.MoveTo(moved, new Vector3(60, 0, 0), 0.5f, 2, () => arrivals.Add("last"));

        // After 30 frames, one second, 0.5 s of the 2 s move have passed: 60 / 4 = 15. The
        // tolerance allows one frame, which is 1 unit. The parent's scale of 3 must not change the
        // world position reached.
        Frames(30);
        Assert.Equal(15, moved.Position.X, 1.1f);
        Frames(60);
        Assert.Equal(["last"], arrivals);
        Assert.Equal(60, moved.Position.X, 0.001f);
    }

    [Fact]
    public void TheDebugPanelSwitchesKeywordsAndShowsItsState()
    {
        OpenMap();
        Menus.CreateMenu("MapDebug", false);
        Frames(10);
        (string Button, string[] On, string Lit)[] steps =
        [
            ("OpenBlockRect", ["_BORDER_ON"], "01001110"),
            ("DebugBlock", ["_BORDER_ON"], "00011110"),
            ("DebugBlock", [], "00001110"),
            ("Line", [], "00001111"),
            ("Detal", ["_DETal8"], "00001110"),
            ("Detal", ["_DETal4"], "00001110"),
            ("WaterRefl", ["_DETal4"], "00001010"),
            ("WaterSpec", ["_DETal4"], "00001000"),
            ("WaterSpec", ["_DETal4", "WATER_SPEC_ON"], "00001010"),
        ];
        string[] keywords = ["_BORDER_ON", "_DETal8", "_DETal4", "_DETal2", "WATER_REFL_ON", "WATER_SPEC_ON"];
        Button?[] buttons = Menus.FindMenu("MapDebug")!.Owner.GetInChildren<WorldUI>()!.Btns;

        // The steps build on one another, so their order matters. Each digit of lit stands for one
        // button, 1 where it shows btn_1, and the fourth digit must agree with the debug mode.
        foreach ((string button, string[] on, string lit) in steps)
        {
            Click("MapDebug", "panel/" + button);
            Assert.Equal(on, keywords.Where(static keyword => Uniforms.Global.GetFloat(keyword) != 0));
            Assert.Equal(lit, string.Concat(buttons.Select(static each => each!.Get<Sprite>()!.SpriteName == "btn_1" ? '1' : '0')));
            Assert.Equal(lit[3] == '1', World.WorldInfo.isDebugMode);
        }
    }
}
