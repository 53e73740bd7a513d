/*
 * Plays whole scenarios on the open map against a local server. Input goes in as jumps, drags,
 * taps and presses on named buttons; results are read from the map manager, the menus and the
 * objects drawn. The constructor opens the map, so a test body begins at the home tile (106, 202)
 * of the normal world. OnServer and OnWorld reach the server's own state, and
 * AssertViewIsTheServers compares the view with it. Answers and drawing take frames, so a test
 * lets frames or time pass before it asserts what depends on them.
 */
using LocalServer;
using ProtoMsg;
using static ProtoMsg.SceneEntryType;

namespace Client.Tests;

/// <summary>The map as a player uses it.</summary>
public class WorldMapPlayTests : MapTest
{
    /// <summary>
    /// The test framework makes a new instance for every test case, so each theory row also gets a
    /// freshly opened map.
    /// </summary>
    public WorldMapPlayTests() => OpenMap();

    /// <summary>
    /// Looks the march up anew on each use, because the entry may change or go as the server
    /// answers. It is null when the player has no march, and throws when there are two, so a test
    /// may have only one under way.
    /// </summary>
    private static SEntryPathInfo? OwnMarch =>
        Net.pathData.SEntryPathInfo.Values.SingleOrDefault(static march => march.charid == Map.CharId);

    [Fact]
    public void TheMapOpensAtHomeWhereEveryKindOfEntryIsDrawn()
    {
        Assert.Equal(new Vec2Int(106, 202), Map.CenterPos);
        Assert.Same(World.WCamera, Camera.Main);
        string name = OnServer(static player => player.Account.Name);
        Assert.Contains(ShownAt(106, 202)!.HUD.Owner.GetAll<Label>(), label => label.Text == "[GVL]" + name);
        // From here a window of 30 by 30 tiles is examined: 112 - 14 = 98 to 112 + 15 = 127
        // across, and 194 to 223 likewise around 208.
        Jump(112, 208);

        IEnumerable<SEntryData> near = OnWorld(static world => world.Entries.ToList())
            .Where(static entry => entry.data!.pos is { x: >= 98 and <= 127, y: >= 194 and <= 223 });
        // Twenty kinds must stand in the window. A kind added to or taken from the server's world
        // near home changes this list.
        Assert.Equal([.. Enumerable.Range(1, 18), 26, 27], near.Select(static entry => (int)entry.data!.entryType).Distinct().Order());
        Assert.All(near, entry =>
        {
            (int x, int y) = ((int)entry.data!.pos!.x, (int)entry.data.pos.y);
            Assert.NotEqual(0, BuildCodeAt(x, y));
            // A building needs bare ground: under its whole footprint, not just its anchor tile,
            // the ground sprite has to be 0.
            Assert.All(Board.Footprint(new Tile(x, y), (Shape)entry.data.posblockid),
                static tile => Assert.Equal(0, Map.GetSprite(tile.X, tile.Y)));
        });
        // Sorted by type first, as the dictionary promises no order. Six marches are expected, no
        // two of the same type.
        Assert.Equal([1u, 5, 8, 9, 15, 21], Net.pathData.SEntryPathInfo.Values.Select(static march => march.pathType).Order().ToArray());
        Assert.Equal(3, Map.RangeMgr!.Owner.ChildCount);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void ADragRoundTheWorldAcrossBothSeamsShowsWhatTheServerHolds(int direction)
    {
        (int wrapsX, int wrapsY) = (0, 0);
        // A vertical drag moves the view diagonally, so X and Y change together. Going up from
        // (106, 202), Y passes the seam after 150 tiles and X after 246; the loop then goes on
        // until X is within 10 tiles of home again.
        for (int drags = 1; wrapsX == 0 || wrapsY == 0 || Math.Abs(Map.CenterX - 106) > 10; drags++)
        {
            // Keeps a camera that is stuck from looping forever.
            Assert.True(drags < 150, "The camera doesn't get round.");
            Vec2Int before = Map.CenterPos;
            Drag(0, -560 * direction);
            FramesUntilAnswered();
            // The world is 352 tiles wide, and one drag covers far less than 300. A larger
            // difference therefore means the seam was crossed, as from 350 to 3, which differ by
            // 347.
            wrapsX += Math.Abs(Map.CenterPos.x - before.x) > 300 ? 1 : 0;
            wrapsY += Math.Abs(Map.CenterPos.y - before.y) > 300 ? 1 : 0;
            // Buildings are placed a few per frame, so the view is complete only some frames after
            // the answer.
            Frames(12);
            AssertViewIsTheServers();
        }
        // One round crosses each seam once. A second count would mean that the centre had jumped
        // back and forth at the edge.
        Assert.Equal((1, 1), (wrapsX, wrapsY));
    }

    [Fact]
    public void TheGroundFollowsTheHandAndALeapToTheWrappedTileDoesNotMoveThePicture()
    {
        Jump(1, 200);
        Vector3 before = Map.worldCamera!.Owner.Position;
        Drag(400, 0);

        // At the view's middle a pixel covers 0.129 units, and the screen's right is (1, 0, -1).
        Vector3 expected = before - new Vector3(1, 0, -1).Normalized * 400 * 0.129f + new Vector3(352 * 16, 0, 0);
        // One unit is a sixteenth of a tile, while a leap that is missing or made twice would be
        // off by 352 * 16 = 5632 units.
        Assert.InRange((Map.worldCamera.Owner.Position - expected).Length, 0, 1);
        // The drag covers 400 * 0.129 = 51.6 units, which is 36.5 along each axis or about 2.3
        // tiles. X goes from 1 below zero and comes back in at 350; Y goes from 200 to 202.
        Assert.Equal("X 350   Y 202", TextOf("WorldMap", "place/tile"));
        // Nor may anything blink: no response has come since.
        Assert.NotNull(ShownAt(355, 200));
    }

    [Fact]
    public void JumpsShowWhatTheServerHolds()
    {
        // Takes in both corners of the world, views that span a seam, open country, a column below
        // zero and the way back home.
        foreach ((int x, int y) in (ReadOnlySpan<(int, int)>)[(0, 0), (351, 351), (180, 170), (349, 199), (-3, 200), (106, 202)])
        {
            Jump(x, y);
            AssertViewIsTheServers();
        }
    }

    [Fact]
    public void TheOverviewShowsTheGuildsAndATapJumpsThere()
    {
        // Opens a tile card first, so that the check below can show that the jump closes it along
        // with the overview.
        TapTile(107, 199);
        Press("WorldMap", "overview");
        Label name = Menus.FindMenu("WorldOverview")!.Owner.GetAll<Label>().Single(static label => label.Text == "Sun Riders");
        // The click goes where the label really is, so the test holds when the overview is laid
        // out differently.
        Vector3 point = UiCamera.Main!.ToScreen(name.Owner.Position);
        Click(point.X, point.Y);
        Settle();

        Assert.Equal((null, null), (Menus.FindMenu("WorldOverview"), Menus.FindMenu("TileInfo")));
        // The centre only has to lie inside the guild's border; the exact tile depends on where
        // the label stands.
        Assert.Equal("Sun Riders", Map.GetBorderData()!.GetBorderDataByXY(Map.CenterX, Map.CenterY)?.guildname);
        Press("WorldMap", "home");
        Assert.Equal(new Vec2Int(106, 202), Map.CenterPos);
    }

    [Fact]
    public void AMarchComesByPushCanBeFollowedArrivesAndGoes()
    {
        TapTile(108, 205);
        Assert.Equal(("Guild hall", "X 108   Y 205"), (TextOf("TileInfo", "card/title"), TextOf("TileInfo", "card/tile")));
        // The whole building is selected.
        Assert.Equal(16, Uniforms.Global.GetVector("_SelectSetting").Z);
        TapTile(103, 208);
        // It has set out before the clock moves on.
        Press("TileInfo", "card/action");
        Play(2);

        SEntryPathInfo march = OwnMarch!;
        // A drawn line and the server's march are joined by this id alone.
        TLine line = Lines.Single(each => each.Trail.AircraftId == march.pathId);
        Assert.Equal(PathData.PathGreen, line.LineColor);
        // The vehicle moves, so its present position is tapped, not a tile.
        TapWorld(line.Trail.VIns!.Owner.Position);
        Assert.Equal(march.charname, TextOf("PathInfo", "card/title"));
        Click("PathInfo", "card/action");
        // Height is dropped from the vehicle's position, because the camera's owner is compared
        // with it on the ground.
        Assert.InRange((line.Trail.VIns.Owner.Position with { Y = 0 } - Map.worldCamera!.Owner.Position).Length, 0, 1);

        // Two seconds have been played already, so this completes the way out. The status turns to
        // -1, and the way back takes march.time once more.
        Play((int)march.time - 2);
        Assert.Equal(-1, OwnMarch!.status);
        Assert.StartsWith("Returning", TextOf("PathInfo", "card/facts"));
        Play((int)march.time);
        Assert.Null(OwnMarch);
        // The end of the march has to clear all that hung on it: the entry, the line, the card and
        // the camera's following.
        Assert.DoesNotContain(Lines, each => each.Trail.AircraftId == march.pathId);
        Assert.Null(Menus.FindMenu("PathInfo"));
        Assert.Equal(0, Map.FollowId());
    }

    /// <summary>
    /// The same button of the card gives a different march depending on whose home stands on the
    /// tile.
    /// </summary>
    [Theory]
    [InlineData(109, 201, TeamMoveType.TeamMoveType_Garrison)]
    [InlineData(114, 202, TeamMoveType.TeamMoveType_AttackPlayer)]
    public void AMarchAttacksOnlyTheHomesOfOthers(int x, int y, TeamMoveType type)
    {
        TapTile(x, y);
        Press("TileInfo", "card/action");
        Assert.Equal((uint)type, OwnMarch!.pathType);
    }

    [Fact]
    public void AMarchGoesOnWhileTheMapIsClosed()
    {
        TapTile(107, 199);
        Click("TileInfo", "card/action");
        Settle();
        // Read before the map closes, while the march is still on its way out.
        uint seconds = OwnMarch!.time;
        Menus.CloseMenu("WorldMap");
        Settle();
        // The clock leaps past the arrival by 1.5 seconds with no map open to see it.
        ServerClock.Advance(TimeSpan.FromSeconds(seconds + 1.5));
        Press("MainCityUI", "world");

        Assert.Equal(-1, OwnMarch!.status);
        TTrail trail = Lines.Single(static line => line.Trail.AircraftId == OwnMarch.pathId).Trail;
        // The reopened map must place the vehicle 1.5 seconds into its return, plus the little
        // that opening takes. A trail begun afresh would stand near 0.
        Assert.InRange(trail.mCurTime, 1, 2.5f);
    }

    [Fact]
    public void AGuildBuildingIsPlacedOnlyOnFreeOwnLandAndTheTerritoryGrows()
    {
        Press("WorldMap", "build");
        TerrainUnionBuildPreview preview = Map.GetUnionBuildPreview()!;
        Frames(30);
        Assert.True(preview.CanBuild(), "It begins on a free site.");
        // On the home; half outside the territory; on free land.
        foreach ((int x, int y, int red) in (ReadOnlySpan<(int, int, int)>)[(106, 202, 1), (110, 202, 2), (109, 202, 0)])
        {
            Slide(x, y);
            Frames();
            // The preview covers 2 by 2 tiles with the given tile as its lowest corner, hence four
            // visible squares. At (106, 202) only the home's tile is red; at (110, 202) the two
            // squares of column 111 are; at (109, 202) none is. The free site has to come last,
            // because the confirmation below builds there.
            TextureWidget[] squares = [.. preview.PreviewBox!.Owner.GetAll<TextureWidget>().Where(static square => square.Alpha > 0)];
            Assert.Equal((x, y, red == 0), (preview.CurSelectPosX(), preview.CurSelectPosY(), preview.CanBuild()));
            Assert.Equal((4, red), (squares.Length, squares.Count(square => square.Texture == preview.RedTex)));
        }
        Assert.Equal(0u, Map.GetBorderData()!.GetGuildIdByXY(111, 202));

        Press("WorldMap", "placing/confirm");

        // Asks for the corner opposite (109, 202), so the server's building must fill its whole
        // footprint.
        Assert.Equal((uint)SceneEntryType_GuildBuild, Map.ShowTileInfo(110, 203)?.data!.entryType);
        Assert.True(Map.GetBorderData()!.IsSelfBorder(111, 202, (uint)Map.GuildId));
        // int.MinValue stands for no site chosen; a preview that kept its site would still react
        // after the building is placed.
        Assert.Equal((false, int.MinValue), (preview.CanBuild(), preview.CurSelectPosX()));
        AssertViewIsTheServers();
    }

    [Fact]
    public void APlayerWhoLeavesWhileTheirGuildBuildingIsOnItsWayTakesNoPreviewAlong()
    {
        Press("WorldMap", "build");
        Click("WorldMap", "placing/confirm");
        // Waits only until the placing panel hides, not for everything to settle, so that the jump
        // comes as early as it can.
        FramesUntil(static () => !Menus.FindMenu("WorldMap")!.Owner.FindChild("placing")!.Active);
        Jump(180, 170);

        Assert.Equal(int.MinValue, Map.GetUnionBuildPreview()!.CurSelectPosX());
        // With a preview still active, the tap would not bring up the tile's card.
        TapTile(180, 170);
        Assert.NotNull(Menus.FindMenu("TileInfo"));
    }

    [Theory]
    [InlineData("arena", WorldMode.Moba)]
    [InlineData("guildarena", WorldMode.GuildMoba)]
    public void AnArenaIsEnteredAGateTakenAndTheArenaLeft(string button, WorldMode mode)
    {
        Press("WorldMap", button);

        Assert.Equal((mode, 13, 13), (World.MobaMode, Map.CenterX, Map.CenterY));
        Assert.Equal((43u, 43u), (Map.ShowTileInfo(43, 43)!.data!.pos!.x, Map.ShowTileInfo(43, 43)!.data!.pos!.y));
        Assert.Equal((22_000_500, 22_000_501, 33_000_502), (ShownAt(46, 42)!.smc_id, ShownAt(42, 46)!.smc_id, ShownAt(46, 46)!.smc_id));
        Assert.Equal(PathData.PathRed, Assert.Single(Lines).LineColor);

        TapTile(46, 42);
        // The card shows arena coordinates, 32 less than the map's on both axes: (46, 42) reads X
        // 14, Y 10.
        Assert.Equal(("East gate", "X 14   Y 10"), (TextOf("TileInfo", "card/title"), TextOf("TileInfo", "card/tile")));
        Click("TileInfo", "card/action");
        Play(1);
        Assert.Equal((46u, 42u), (OwnMarch!.targetPos!.x, OwnMarch.targetPos.y));
        Play((int)OwnMarch.time);
        // Asked at (47, 43), although the march went to (46, 42): any tile of the gate's footprint
        // leads to the same entry.
        Assert.Equal((1u, 1), (Map.ShowTileInfo(47, 43)!.mobaBuild!.rulingTeam, Map.ShowTileInfo(47, 43)!.mobaBuild!.garrisons.Count));

        Drag(0, 600);
        Drag(0, 600);
        Settle();
        Assert.Equal((4, 4), (Map.CenterX, Map.CenterY));

        Press("WorldMap", "leave");
        Assert.Equal((WorldMode.Normal, 106, 202), (World.MobaMode, Map.CenterX, Map.CenterY));
        AssertViewIsTheServers();
    }

    [Fact]
    public void EscapeLeadsBackOneStepAtATimeAndTheMusicFollows()
    {
        Press("WorldMap", "arena");
        // Each press of Escape may undo one thing only: first the arena, then placing, then the
        // map, and at last the sign in the city.
        Tap(Key.Escape);
        Settle();
        Assert.Equal((WorldMode.Normal, "world"), (World.MobaMode, Music()));

        Click("WorldMap", "build");
        Tap(Key.Escape);
        Assert.False(Menus.FindMenu("WorldMap")!.Owner.FindChild("placing")!.Active);

        Tap(Key.Escape);
        Assert.Equal(("MainCityUI", "city"), (Menus.GetTopMenuOnRoot()!.Name, Music()));

        ScriptHost.Scripts.Run("maincity.Show('hospital')");
        Tap(Key.Escape);
        // Both must be absent: the sign has closed, and the same key press has not gone on to open
        // a message box.
        Assert.False(Menus.FindMenu("MainCityUI")!.Owner.FindChild("sign")!.Active || Menus.FindMenu("MessageBox") != null);

        // Fails when no looping sound plays and also when two do, so a track that isn't stopped on
        // a change is noticed.
        string Music() => Device.Sounds.Values.Single(static sound => sound.Loops).Sound.Name;
    }

    [Fact]
    public void AfterAReconnectionTheMapShowsWhatChangedMeanwhileAndGetsPushesAgain()
    {
        Jump(110, 206);
        // Reconnection replaces the map manager. The old one is kept so that the wait below ends
        // only when a different instance is there.
        WorldMapMgr before = Map;
        OnServer(static player => player.Disconnect());
        // Placed while the player is cut off, so no push can bring it; the new map has to ask for
        // it.
        OnWorld(static world => world.Place(SceneEntryType_Barrack, new Tile(110, 207), new()));
        FramesUntil(() => WorldMapMgr.instance is { } map && !ReferenceEquals(map, before));
        Settle();
        Assert.Equal(new Vec2Int(110, 206), Map.CenterPos);
        AssertViewIsTheServers();

        // Placed after the return with no move of the camera, so only a push can bring it into
        // view.
        OnWorld(static world => world.Place(SceneEntryType_Barrack, new Tile(111, 208), new()));
        Settle();
        AssertViewIsTheServers();
    }

    [Fact]
    public void ClosingAndOpeningLeavesNothingBehind()
    {
        var scenes = new List<string>();
        for (int visit = 0; visit < 3; visit++)
        {
            // A tile card and the overview are left open, so closing the map has to take them
            // along.
            TapTile(107, 199);
            Press("WorldMap", "overview");
            Menus.CloseMenu("WorldMap");
            Settle();
            Assert.Null(WorldMapMgr.instance);
            Assert.Equal("MainCityUI", Menus.GetTopMenuOnRoot()!.Name);
            Assert.True(Camera.Main!.Owner.IsDescendantOf(City!));
            Assert.Equal(City!.Get<MainCity>()!.fogEnd, RenderSettings.FogEnd);
            // The server too must know that the player has stopped watching, or it would go on
            // pushing to a closed map.
            Assert.Null(Server.Run(static zone => zone.Get<MapService>().TravellerOf(zone.Players.Single()).Watching));
            // Counts the components under each root and sorts the texts, so that only a change in
            // content makes two visits differ.
            scenes.Add(string.Join(", ",
                Game.SceneGraph.Roots.Select(static root => $"{root.Name} {root.GetAll<Component>(true).Count}").Order()));
            Press("MainCityUI", "world");
            AssertViewIsTheServers();
        }
        Assert.True(scenes.Distinct().Count() == 1, string.Join('\n', scenes));
    }

    [Fact]
    public void TheLocalModeShowsTheScriptsHomesAndMarchesAndAsksNoServer()
    {
        Menus.CloseMenu("WorldMap");
        ScriptHost.Call("WorldMap.Enter", "offline");
        Settle();

        Assert.Equal((100, 102, 104), (ShownAt(106, 202)!.smc_id, ShownAt(109, 201)!.smc_id, ShownAt(107, 207)!.smc_id));
        Assert.Equal([0], EffectsAt(106, 202));
        Assert.Equal([PathData.PathGreen, PathData.PathRed, PathData.PathRed],
            Lines.OrderBy(static line => line.Trail.AircraftId).Select(static line => line.LineColor));
        // The first tap picks the home up and the second sets it down: it goes from (106, 202) to
        // (104, 201) with its effect.
        TapTile(106, 202);
        TapTile(104, 201);
        Assert.Null(ShownAt(106, 202));
        Assert.Empty(EffectsAt(106, 202));
        Assert.NotNull(ShownAt(104, 201));
        // Versions rise with the server's answers; 0 shows that none was taken in.
        Assert.Equal((0, 0), (Map.MapVersion(), Map.PathVersion()));
    }
}
