/*
 * Checks the land under the map: the ring of three by three chunks round the camera, the
 * decoration, towers and obstacles drawn as batches, and picking, selection, arenas, shadows and
 * clean-up. A test opens the map with OpenLand, moves the camera with MoveTo and lets frames pass,
 * because chunks and batches are rebuilt over several frames; a smaller frame count looks at a
 * state in between. What is visible is read from the combined meshes by Copies and Shown, turned
 * into tiles by TileAt, and compared with ExpectedDecoration or the block data. A tile is 16 units
 * wide, a chunk 32 tiles, and the world 352 tiles, after which it repeats.
 */
namespace Client.Tests;

public class LandTests : LandTest
{
    /// <summary>
    /// Splits Batches.Fixed: the first four hold one piece each at the world's corner, the next two
    /// hold long rows, and those from here on hold the obstacles.
    /// </summary>
    private const int FirstObstacle = 6;

    public LandTests() => StartClient();

    /// <summary>
    /// Chunk 0 ends at 256, but the ring moves only when the camera is a little farther: 258 stays,
    /// 259 moves. One step along an axis marks three chunks; a diagonal or longer way marks all
    /// nine. The last case lies exactly between chunks, where 2.5 gives 2 and 3.5 gives 4, as
    /// rounding halves to even does.
    /// </summary>
    [Theory]
    [InlineData(258, 0, 0, 0, new int[0])]
    [InlineData(259, 0, 1, 0, new[] { 0, 3, 6 })]
    [InlineData(0, -300, 0, -1, new[] { 0, 1, 2 })]
    [InlineData(300, 300, 1, 1, new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8 })]
    [InlineData(2.5f * 512, 3.5f * 512, 2, 4, new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8 })]
    public void TheRingMovesOnlyTheChunksThatFallBehind(float x, float z, int centerX, int centerY, int[] moved)
    {
        OpenLand(16, 16);
        Terrain.CheckChunks(new(x, 0, z));
        // This must be read before Update, which works on the marked chunks.
        Assert.Equal(moved, Enumerable.Range(0, 9).Where(index => Terrain[index]!.State == ChunkUpdateState.CUS_CHUNK_MESH));
        var center = new Vector2(centerX, centerY);
        Assert.Equal(center, Terrain.CenterChunk!.localPos);
        var tile = new Vec2Int(centerX * 32 + 32, centerY * 32 + 31);
        Terrain.CenterChunk.LBlockSet.WorldPos2LocalPos(ref tile);
        // An x one past the chunk's last tile becomes -1, while y 31 is still inside.
        Assert.Equal(new(-1, 31), tile);
        Assert.Equal(WorldData.ChunkMatrix.ToHashSet(), Terrain.Chunks.Select(chunk => chunk.localPos - center).ToHashSet());
        Terrain.Update();
        BoundingBox ground = BoundingBox.FromPoints([.. Terrain.WorldMesh!.Positions]);
        // The ground reaches one and a half chunks, 768 units, from the centre: for centre (2, 4)
        // its least x is 256 and its greatest z is 2816.
        Assert.Equal((centerX * 512 - 768, centerY * 512 + 768), (ground.Min.X, ground.Max.Z));
    }

    [Theory]
    [InlineData(0, "tarsk/Terrain/Diffuse no Shadow", 0.25f)]
    [InlineData(1, "tarsk/Terrain/Diffuse", 0.35f)]
    [InlineData(2, "tarsk/Terrain/Diffuse", 1)]
    [InlineData(5, "tarsk/Terrain/Diffuse", 1)]
    public void EachQualityDecoratesEveryFreeTileOfTheCentreChunk(int quality, string shader, float share)
    {
        OpenLand(80, 240, quality);
        Assert.Equal(share, World.MeshQuality);
        Assert.All(Terrain.Batches.Sprites.Concat(Terrain.Batches.Fixed), batch => Assert.Equal(shader, batch.Mat.Shader.Name));
        // Tile (80, 240) is in chunk (2, 7), since 80 / 32 is 2 and 240 / 32 is 7. The decorated
        // tiles are the same for each quality.
        Assert.Equal(ExpectedDecoration(2, 7), DecoratedTiles());

        MoveTo(97, 240);
        Assert.Equal(ExpectedDecoration(3, 7), DecoratedTiles());
    }

    [Fact]
    public void ACrowdedChunkKeepsWhatItsQualityAllows()
    {
        Game.Content.Load<WorldData>("WorldTerrain/WorldData")!.MaxSpriteNumInChunk = 302;
        OpenLand(80, 240, quality: 0);
        // A quarter of 302 is 75.5, and the half is dropped.
        Assert.Equal(75, DecoratedTiles().Count);
    }

    [Fact]
    public void DecorationMakesRoomForBuildingsWhicheverComesFirst()
    {
        OpenLand(80, 240);
        Vec2Int[] tiles = [.. ExpectedDecoration(3, 7).Where(static tile => tile.x < 104).Take(2)];
        // After two frames the new chunk is not settled, so the first building is there before the
        // decoration is complete; the second comes when it already stands.
        MoveTo(120, 240, frames: 2);
        Terrain.WBlockMap.SetBuild(tiles[0], 100);
        Frames(SettleFrames);
        Assert.Equal(tiles[..1], ExpectedDecoration(3, 7).Except(DecoratedTiles()));

        Terrain.WBlockMap.SetBuild(tiles[1], 100);
        // No frame runs before the check, so this call alone has to take the piece away.
        Terrain.HideAllSpriteForBuild(World.CameraRig.WCurdRect);
        Assert.Equal(tiles, ExpectedDecoration(3, 7).Except(DecoratedTiles()));
    }

    [Fact]
    public void WithTheFacadesSwitchOffOnlyTheGroundFollows()
    {
        OpenLand(80, 240);
        // The switch works against its name: false keeps the decoration at the old chunk, true
        // lets it follow.
        WorldMapMgr.instance!.NoUpdateWorld = false;
        MoveTo(110, 240);
        Assert.Equal(ExpectedDecoration(2, 7), DecoratedTiles());
        WorldMapMgr.instance.NoUpdateWorld = true;
        Frames(SettleFrames);
        Assert.Equal(ExpectedDecoration(3, 7), DecoratedTiles());
    }

    [Fact]
    public void RestlessMovesAtTheWorldsCornerLoseNoSlot()
    {
        OpenLand(5, 5);
        var random = new Random(3);
        // At most 13 frames pass between moves, fewer than SettleFrames, so rebuilding is
        // interrupted again and again. The fixed seed makes each run the same. A slot lost on the
        // way would show in the counts below.
        for (int i = 0; i < 120; i++)
            MoveTo(random.Next(-50, 50), random.Next(-50, 50), frames: random.Next(1, 14));
        MoveTo(-3, 5);
        Assert.Equal([1, 1, 1, 1, 188, 188], Terrain.Batches.Fixed[..FirstObstacle].Select(static batch => Shown(batch).Count()));
        // The four single pieces stand on the tiles that meet at the world's corner, one on each
        // side of both axes.
        Assert.Equal(
            [new(0, 0), new(0, -1), new(-1, -1), new Vec2Int(-1, 0)],
            Terrain.Batches.Fixed[..4].Select(batch => TileAt(Shown(batch).Single())));
        Assert.All(Shown(Terrain.Batches.Fixed[5]), piece => Assert.InRange(TileAt(piece).x, -1, 0));
        Assert.Equal(ExpectedDecoration(-1, 0), DecoratedTiles());

        Terrain.ClearAllSprites();
        Assert.All(Terrain.Batches.Sprites.Concat(Terrain.Batches.Fixed[..FirstObstacle]), static batch => Assert.Equal(0, batch.Count));
    }

    [Fact]
    public void TheTowersAtTheWorldsCornerStayWhileTheRingMovesPastThem()
    {
        OpenLand(1, 1);
        HashSet<Mesh?> drawn = [];
        Device.OnDraw = frame =>
        {
            foreach (DrawCommand draw in frame.Commands)
                drawn.Add(draw.Mesh);
        };
        // The position is set directly, as MoveTo would run all frames at once and a tower missing
        // in just one of them would go unnoticed.
        World.CameraRig.Owner.Position = CenterOf(-2, 1);
        for (int i = 0; i < SettleFrames; i++)
        {
            drawn.Clear();
            Frames();
            Assert.All(Terrain.Batches.Fixed[..4], batch => Assert.Contains(batch.ResultMesh, drawn));
        }
    }

    [Fact]
    public void InEveryRingOfEveryCopyOfTheWorldAllObstaclesStandOnBlockedTiles()
    {
        OpenLand(16, 16);
        var all = new WorldObject[1000];
        // The world is 11 chunks wide, so 13 steps from -1 to 11 cover it and one chunk beyond on
        // each side.
        for (int ring = 0; ring < 13 * 13; ring++)
        {
            // From one chunk before the seam to one behind it; a row's last and the next row's first are a world apart.
            MoveTo((ring % 13 - 1) * 32 + 16, (ring / 13 - 1) * 32 + 16, frames: 1);
            // The ring begins 768 below its centre; adding the 256 by which TileAt shifts leaves
            // -512. Three chunks make the 1536.
            int left = (int)Terrain.CenterPos.X - 512, low = (int)Terrain.CenterPos.Z - 512;
            int inRing = World.World3D!.GetObjects(left, low, left + 1536, low + 1536, all);
            MeshCombine[] batches = Terrain.Batches.Fixed[FirstObstacle..];
            // Equal counts mean that no obstacle of the ring is left out and none is drawn twice.
            Assert.Equal(inRing, batches.Sum(static batch => Shown(batch).Count()));
            foreach (MeshCombine batch in batches)
            {
                // A model's highest point is in the middle of a tree or a mountain.
                foreach (Vector3 top in Copies(batch).Select(static copy => copy.MaxBy(static at => at.Y)))
                {
                    Vector3 away = top - Terrain.CenterPos;
                    // An obstacle's top may reach up to 12 tiles beyond the ring's edge.
                    Assert.InRange(MathF.Max(MathF.Abs(away.X), MathF.Abs(away.Z)), 0, 768 + 12 * 16);
                    Assert.True(IsBlocked(TileAt(top)));
                }
            }
        }
    }

    [Fact]
    public void AnObstacleKeepsItsSlotInTheRingAndFollowsAJumpIntoAnotherCopy()
    {
        OpenLand(360, 200);
        WorldMapObstacle layer = World.worldMapUpdata.worldMapObstacle;
        ChunkObstacle[] before = [.. layer.ChunkObstacles];
        // Tile 360 is tile 8 in the next copy of the world, so each obstacle must come back 352 *
        // 16 = 5632 units lower. Both lists are sorted, as this comparison is not about slots.
        MoveTo(8, 200, frames: 1);
        Assert.Equal(before.Select(static o => o.wPosx - 352 * 16).Order(), layer.ChunkObstacles.Select(static o => o.wPosx).Order());

        ChunkObstacle[] staying = [.. layer.ChunkObstacles.Where(static obstacle => obstacle.wPosx > 0)];
        MoveTo(40, 200, frames: 1);
        Assert.NotEmpty(staying);
        // Those that stay in the ring keep their order at the front of the list.
        Assert.Equal(staying, layer.ChunkObstacles.Take(staying.Length));
    }

    [Fact]
    public void ATapFindsThePointThatIsDrawnThere()
    {
        OpenLand(106, 202);
        Camera camera = World.WCamera!;
        for (int i = 0; i < 200; i++)
        {
            // Steps of 9.3 and 17.1 don't divide evenly into tiles, so the 200 points fall on
            // varied places within them.
            Vector3 point = CenterOf(106, 202) + new Vector3(i % 20 * 9.3f - 50, 0, i / 20 * 17.1f - 50);
            Vector3 seen = camera.ToScreen(World.CW!.Displace(point));
            // The drawn land is bent by Displace. The ray through the bent point's place on the
            // screen must lead back to the flat point.
            Assert.InRange(Vector3.Distance(point, World.GetRay2Terrain(camera.ScreenRay(new(seen.X, seen.Y)))), 0, 1);
        }
    }

    [Fact]
    public void TheMapFollowsADragAndReportsOnlyWholeTiles()
    {
        OpenLand(106, 202);
        World3DCamera rig = World.CameraRig;
        Vector3 before = World.WCamera!.ToScreen(CenterOf(106, 202));
        rig.CameraMove(new(0, 0, -600));
        Frames();
        Vector3 after = World.WCamera.ToScreen(CenterOf(106, 202));
        Assert.Equal(before.X, after.X, 0.1f);
        Assert.True(after.Y < before.Y - 5);
        // The view has moved, but not by a whole tile, so the territory layer has not been told to
        // rebuild.
        Assert.Equal(BuildState.Normal, World.worldMapUpdata.worldMapTerritory.buildState);

        MoveTo(107, 202, frames: 1);
        Assert.Equal(BuildState.Start, World.worldMapUpdata.worldMapTerritory.buildState);
        Assert.Equal(new QuadRect(111, 206, 24, 24), World.worldMapUpdata.CurRect);
    }

    [Fact]
    public void ASelectionGoesAfterItsTime()
    {
        OpenLand(106, 202);
        Terrain.ShowSelectionBox(new(106, 202), 3, 1, 1);
        // The box is still there after 28 frames and gone after 32.
        Frames(28);
        Vector3 center = CenterOf(107, 202) + new Vector3(0.75f, 0, 0.5f);
        // Three tiles from 106 have their middle in 107. The last two numbers are half the size: 3
        // * 16 / 2 = 24 and 1 * 16 / 2 = 8.
        Assert.Equal(new Vector4(center.X, center.Z, 24, 8), Uniforms.Global.GetVector("_SelectSetting"));
        Panel box = World.SelectionBox!;
        Assert.Equal((true, center, 768), (box.Owner.ActiveInScene, box.Owner.Position, box.Owner.GetInChildren<TextureWidget>()!.Width));
        Frames(4);
        Assert.Equal((false, 0), (box.Owner.ActiveInScene, Uniforms.Global.GetFloat("_SELECT_ON")));
    }

    [Theory]
    [InlineData(WorldMode.Moba)]
    [InlineData(WorldMode.GuildMoba)]
    public void AnArenaHasAWallAndTilesOfItsOwn(WorldMode mode)
    {
        OpenLand(34, 47, mode: mode);
        (int x, int y) = (42, 43);
        World.ChangePosToMoba(ref x, ref y);
        // Arena tiles count from 32, so 42 becomes 10 and 43 becomes 11.
        Assert.Equal((10, 11), (x, y));
        BoundingBox wall = World.Owner.GetAll<MeshRenderer>().Single(static renderer => renderer.Name.StartsWith("arena-wall")).WorldBounds;
        Assert.Equal((new(32, 32), new(62, 62)), (TileAt(wall.Min), TileAt(wall.Max)));
        Assert.True(IsBlocked(new(32, 40)));

        var offset = new Vector3(-100, 0, 40);
        Assert.False(World.IsInMobaBorder(ref offset));
        // The offset is changed in place: the way towards the wall is cut to one tile, and z is
        // left as it was.
        Assert.Equal(new Vector3(-16, 0, 40), offset);
        MoveTo(31, 47, frames: 1);
        Assert.True(World.IsInMobaBorder(ref offset));

        CloseLand();
        OpenLand(31, 47);
        // An ordinary map opened afterwards has neither the border nor the arena's blocked tile.
        Assert.False(World.IsInMobaBorder(ref offset) || IsBlocked(new(32, 40)));
    }

    [Fact]
    public void WithoutTheScriptsAnswerTheWorldIsTheSharedOneAndStartsOnce()
    {
        ScriptHost.Scripts.Run("Global.GetMobaMode = nil");
        WorldMapMgr.IsDebug = true;
        World world = ResourceLibrary.instance.GetWorldTerrainPrefab("WorldMap")!.Instantiate().GetInChildren<World>()!;
        // No frame has run since the map was created, so it has no ground to hit yet and gives
        // zero.
        Assert.Equal(Vector3.Zero, world.GetRay2Terrain(new(Vector3.One, -Vector3.Up)));
        Frames();
        Mesh? ground = world.WorldInfo.WorldMesh;
        Assert.Equal((true, WorldMode.Normal), (world.Vaild, world.MobaMode));
        world.Init();
        // A second Init keeps the existing mesh instead of building another.
        Assert.Same(ground, world.WorldInfo.WorldMesh);
        Assert.Contains("Global.GetMobaMode", Assert.Single(TakeProblems()));
    }

    [Fact]
    public void ClosingFreesTheMeshesGivesTheLightBackAndLeavesNothingToTheNextMap()
    {
        // Set before the map opens, so that the values seen after closing can only be the ones it
        // gave back.
        City!.Active = false;
        (RenderSettings.Fog, RenderSettings.AmbientLight) = (true, Color.Black);
        OpenLand(106, 202);
        Terrain.NeedShowMarkerBox = true;
        Terrain.WBlockMap.SetBuild(0, 100);
        // A time of 100 keeps the selection alive until closing, so it can't just have run out.
        Terrain.ShowSelectionBox(default, 1, 1, 100);
        Mesh[] meshes = [Terrain.WorldMesh!, Terrain.BoxDrawer!.Mesh, Terrain.Batches.Sprites[0].ResultMesh];
        Assert.False(RenderSettings.Fog);
        CloseLand();
        Assert.All(meshes, static mesh => Assert.True(mesh.IsDestroyed));
        Assert.Equal((true, Color.Black), (RenderSettings.Fog, RenderSettings.AmbientLight));

        OpenLand(80, 240);
        Assert.Equal((false, 0, 0), (Terrain.NeedShowMarkerBox, Terrain.WBlockMap.GetBuild(0), Uniforms.Global.GetFloat("_SELECT_ON")));
        Assert.Equal(ExpectedDecoration(2, 7), DecoratedTiles());
    }

    [Fact]
    public void AFixedShadowMapFollowsTheCameraAndGetsTheBatches()
    {
        OpenLand(106, 202);
        World.InitShadow(Color.White, 500);
        Frames();
        // Without a projection configuration InitShadow creates nothing.
        Assert.Null(World.ProjShadow);
        Assert.Null(SceneObject.Find("ShadowMap"));

        World.mProjCfg = new() { LightDir = new(90, 0, 0), Hight = 40, ShadowFixedRect = new(40, 40, 120, 160) };
        World.InitShadow(Color.White, 500);
        SceneObject light = World.ProjShadow!.Owner;
        MeshCombine batch = Terrain.Batches.Sprites[0];
        bool isCast = false;
        // The batch counts as cast only if its own mesh is drawn with the first pass of the shadow
        // shader.
        Device.OnDraw = frame => isCast = frame.Commands.ToArray().Any(draw =>
            ReferenceEquals(draw.Mesh, batch.ResultMesh) && ReferenceEquals(draw.Pass, Shader.Find("ShadowReplace")!.Passes[0]));
        MoveTo(110, 204, frames: 1);
        Assert.True(isCast);
        Assert.InRange(Vector3.Distance(CenterOf(110, 204) + new Vector3(0, 140, 20), light.Position), 0, 0.01f);
        Assert.Equal(200, light.Get<Camera>()!.OrthographicSize);
        CloseLand();
        Assert.True(light.IsDestroyed);
    }

    [Fact]
    public void AtRestNothingIsAllocatedOrUploaded()
    {
        OpenLand(3, 200);
        Terrain.NeedShowMarkerBox = true;
        Frames(60);
        Mesh[] meshes = [Terrain.WorldMesh!, Terrain.BoxDrawer!.Mesh, .. Terrain.Batches.Fixed.Select(static batch => batch.ResultMesh)];
        // Emptied by hand, so a flag found afterwards means that a mesh was changed while nothing
        // moved.
        Array.ForEach(meshes, static mesh => mesh.DirtyBuffers = MeshBuffers.None);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.All(meshes, static mesh => Assert.Equal(MeshBuffers.None, mesh.DirtyBuffers));
    }

    /// <summary>The vertices of each copy that is seen.</summary>
    private static IEnumerable<Vector3[]> Copies(MeshCombine batch) =>
        batch.ResultMesh.Positions.Chunk(batch.VCount).Where((_, slot) => batch.ResultMesh.Colors[slot * batch.VCount].A > 0);

    /// <summary>The middle of each copy that is seen.</summary>
    private static IEnumerable<Vector3> Shown(MeshCombine batch) => Copies(batch).Select(static copy => BoundingBox.FromPoints(copy).Center);

    /// <summary>
    /// Tile 0 begins at -256: x = 8 lies in tile 16, and x = -280 in tile -2. Flooring keeps this
    /// right below zero.
    /// </summary>
    private static Vec2Int TileAt(Vector3 point) => new(TileMath.Floor((point.X + 256) / 16), TileMath.Floor((point.Z + 256) / 16));

    /// <summary>
    /// Block data exists for one copy of the world only, so tile -1 is looked up as 351.
    /// </summary>
    private static bool IsBlocked(Vec2Int tile) => Main.Instance.GetBlockInfo(TileMath.Mod(tile.x, 352), TileMath.Mod(tile.y, 352)) > 0;

    private HashSet<Vec2Int> DecoratedTiles() => [.. Terrain.Batches.Sprites.SelectMany(Shown).Select(TileAt)];

    /// <summary>
    /// The factory's pieces are placed relative to chunk (0, 0); they are moved by 512 units a
    /// chunk, and those on blocked tiles are left out.
    /// </summary>
    private HashSet<Vec2Int> ExpectedDecoration(int chunkX, int chunkY) =>
    [
        .. Terrain.SpriteFactory!.Sprites.Select(item => TileAt(item.wPos + new Vector3(chunkX, 0, chunkY) * 512))
            .Where(static tile => !IsBlocked(tile)),
    ];
}
