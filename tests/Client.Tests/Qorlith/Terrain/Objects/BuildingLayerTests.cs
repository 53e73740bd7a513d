/*
 * Drives the layer that turns the codes of the tiles into buildings, and the two effect layers
 * beside it, on a map without a server. A test writes codes or effect ids into the block map, and
 * Redraw or Show then runs a whole pass until the layer is back in its normal state. The tests
 * hold the layers to reuse: what is still right keeps its instance, and what is no longer needed
 * goes back to a pool.
 */
namespace Client.Tests;

public class BuildingLayerTests : MapObjectsTest
{
    public BuildingLayerTests() => Open();

    [Fact]
    public void EveryPictureHasAModelThatKeepsToItsTiles()
    {
        (int First, int Count)[] batches = [(100, 6), (200, 4), (300, 5), (400, 10), (500, 4)];
        int[] twoTiles = [301, 303, 400, 403, 500, 501, 503], threeTiles = [401, 402, 404, 405, 406, 407, 408, 502];
        foreach (int picture in batches.SelectMany(static batch => Enumerable.Range(batch.First, batch.Count)))
        {
            SMCInfo info = Show(X, Y, picture);
            Assert.True(IsDrawn(info), $"{picture}");
            // The hundreds choose the batch and the rest the mesh: 301 is mesh 1 of the batch at
            // index 2. The bone's scale turns the mesh's size into world units.
            Vector3 size = World.SMC![picture / 100 - 1]!.SourceMap.Meshs[picture % 100]!.Bounds.Size * info.AnimationBones!.LocalScale.X;
            int tiles = threeTiles.Contains(picture) ? 3 : twoTiles.Contains(picture) ? 2 : 1;
            // A model must fill its tiles without leaving them: for two tiles the longer side lies
            // between 19.2 and 32 units.
            Assert.InRange(MathF.Max(size.X, size.Z), (tiles - 0.8f) * 16, tiles * 16);
        }
    }

    [Fact]
    public void AFootprintHasOneObjectInItsMiddle()
    {
        for (int i = 0; i < 6; i++)
            SetBuild(X + i / 2, Y + i % 2, MapData.EncodeBuildLIndex(3, 2, i / 2, i % 2, 400));
        Redraw();

        SMCInfo hall = Assert.Single(World.Owner.GetAll<SMCInfo>());
        // Three columns have their middle one tile (16) from the first tile's centre, two rows
        // half a tile (8).
        Assert.Equal(CenterOf(X, Y) + new Vector3(16, 0, 8), hall.Owner.Position);
        Assert.True(hall.IsMulit);
        // Column X + 2 + 352 is X + 2 one world further on, and (2, 1) is that tile's place within
        // the building.
        Assert.Same(hall.Owner, Layer.GetCacheBuildTrf(X + 2 + 352, Y + 1, 2, 1));
        Assert.Null(Layer.GetCacheBuildTrf(X + 100, Y, 0, 0));
    }

    [Fact]
    public void FiveObjectsArePlacedPerFrameAndThoseThatAreRightCostNone()
    {
        for (int i = 0; i < 12; i++)
            SetBuild(X + i, Y, 200);
        // The first frame places nothing, the next ones 5, 5 and the last 2. Two more objects
        // would still fit into that third frame's share.
        Assert.Equal(["Build 0", "Build 5", "Build 10", "End 12", "Normal 12"], Pass(5));
        // With all twelve in place, the pass needs no frames for placing and reaches its end in
        // the second.
        Assert.Equal(["Build 12", "End 12"], Pass(2));

        IEnumerable<string> Pass(int frames)
        {
            // Runs only when the result is enumerated, which Assert.Equal does at once, so the two
            // passes don't overlap.
            Map.UpdateSprite();
            for (int i = 0; i < frames; i++)
            {
                Frames();
                yield return $"{Layer.buildState} {World.Owner.GetAll<SMCInfo>().Count(static info => info.isValid)}";
            }
        }
    }

    [Fact]
    public void AMoveKeepsWhatStaysInViewAndGivesBackTheRest()
    {
        // The first column of the view is the one that a step to the right pushes out; left + 3
        // remains inside.
        int left = Layer.StartPos.x;
        SMCInfo leaving = Show(left, Y, 100), staying = Show(left + 3, Y, 101);

        MoveTo(X + 1, Y);

        Assert.Same(staying, Layer.GetCacheBuildSMCInfo(left + 3, Y));
        Assert.Equal((true, false), (staying.isValid, leaving.isValid));
    }

    /// <summary>
    /// A new code swaps the object, 0 removes it, and -1 leaves the present one standing.
    /// </summary>
    [Theory]
    [InlineData(101, 101)]
    [InlineData(0, null)]
    [InlineData(-1, 100)]
    public void ATileFollowsItsCode(int code, int? shown)
    {
        SMCInfo before = Show(X, Y, 100);
        Assert.Equal(shown, Show(X, Y, code)?.smc_id);
        Assert.Equal(shown == 100, before.isValid);
    }

    [Fact]
    public void ABatchWithNothingToRebuildIsStillSeenFarAway()
    {
        SMCInfo home = Show(X, Y, 100);
        SetBuild(X + 150, Y, 100);

        MoveTo(X + 150, Y);

        // The home's instance is handed to the new tile, as the picture is the same. The batch's
        // mesh therefore needs no rebuilding, yet the renderer must count as visible 150 tiles
        // away.
        Assert.Same(home, Layer.GetCacheBuildSMCInfo(X + 150, Y));
        Assert.True(home.Owner.Parent!.GetAll<SkinnedRenderer>().Single(static renderer => renderer.Enabled).IsVisible);
    }

    [Fact]
    public void WhatHasNoTemplateCostsOnlyItselfAndIsLoggedOnce()
    {
        SetBuild(X - 3, Y, 37);
        SetBuild(X - 2, Y, 1203);
        SetBuild(X - 1, Y, 199);
        SetEffects(X, Y, 99, 6);
        Map.PlayEffect(X, Y, -1, 5);
        Redraw();

        // Show runs a second pass over the same bad codes, which must not log them again.
        Assert.True(IsDrawn(Show(X, Y, 100)));
        Assert.Equal([6], Effects(X, Y).Select(static effect => effect.id));
        // Three building codes, effect 99 and timed effect -1 make five.
        Assert.Equal(5, TakeProblems().Length);
    }

    [Fact]
    public void ALabelThatFailsCostsNoObject()
    {
        // With no label templates left, making the home's label fails.
        Array.Clear(Terrain.worldMapHUD);
        World.worldMapNet.mapData.SetData(X, Y, new() { data = new() { entryType = 1, pos = new() { x = X, y = Y } }, home = new() });
        SetBuild(X, Y, 100);
        Redraw();

        Assert.True(IsDrawn(Show(X + 1, Y, 101)));
        Assert.True(IsDrawn(Layer.GetCacheBuildSMCInfo(X, Y)!));
        Assert.Single(TakeProblems());
    }

    [Fact]
    public void ATileKeepsTheEffectsThatStayAndPoolsTheOthers()
    {
        SetEffects(X, Y, 4, 5);
        Redraw();
        BuildEffectCache[] before = Effects(X, Y);

        SetEffects(X, Y, 5, 6);
        Redraw();
        Assert.Equal([5, 6], Effects(X, Y).Select(static effect => effect.id));
        // Effect 5 is in both lists, so its instance moves from the second place to the first
        // instead of being replaced.
        Assert.Same(before[1], Effects(X, Y)[0]);
        Assert.False(before[0].Go!.Active);

        SetEffects(X, Y);
        SetEffects(X + 1, Y, 4);
        Redraw();
        Assert.Empty(Effects(X, Y));
        // Tile X + 1 gets the very instance of effect 4 that the first change had pooled.
        Assert.Same(before[0], Assert.Single(Effects(X + 1, Y)));
        Assert.Equal(CenterOf(X + 1, Y) with { Y = 0.5f }, before[0].Go!.Position);

        MoveTo(X + 50, Y);
        Assert.DoesNotContain(World.worldMapBuildEffect!.Owner.Children, static effect => effect.Active);
    }

    [Fact]
    public void AnEffectBeyondTheSeamNeitherFlickersNorStaysBehind()
    {
        SetEffects(2, Y, 0);
        MoveTo(351, Y);
        SceneObject shield = Assert.Single(Effects(2, Y)).Go!;
        // Seen from column 351, column 2 lies beyond the seam and is drawn at 2 + 352 = 354.
        Assert.Equal(CenterOf(354, Y).X, shield.Position.X);

        for (int frame = 0; frame < 4; frame++)
        {
            // Looks after every single frame, since an effect hidden and shown again would pass a
            // check made at the end.
            MoveTo(352, Y, frames: 1);
            Assert.True(shield.Active);
        }
        // Column 0 is the same place as 352, but the effect has to come back from 354 to 2 with
        // the view.
        MoveTo(0, Y);
        Assert.Equal(CenterOf(2, Y).X, shield.Position.X);
    }

    /// <summary>
    /// The times 5 and 100 show at once for that many seconds; 5030 waits 3 seconds and then shows
    /// for 5.03, until 8.03.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 5)]
    [InlineData(100, 0, 100)]
    [InlineData(5030, 3, 8.03f)]
    public void ATimedEffectShowsBetweenItsDelayAndItsEnd(float time, float from, float until)
    {
        // The second round uses the first one's instance.
        for (int round = 0; round < 2; round++)
        {
            Map.PlayEffect(X + round, Y, 5, time);
            EffectCache effect = Assert.Single(World.worldMapEffect!.effectCaches);
            Assert.Equal(CenterOf(X + round, Y), effect.Go.Position);
            List<float> shown = [];
            for (int frame = 0; effect.IsUse; frame++, Frames())
            {
                if (effect.Go.Active)
                    shown.Add(frame / 30f);
            }
            // A frame is a thirtieth of a second, so 0.07 allows for two frames.
            Assert.Equal(from, shown[0], 0.07f);
            Assert.Equal(until, shown[^1], 0.07f);
            Assert.False(effect.Go.Active);
        }
    }

    [Fact]
    public void TimedEffectsOutsideARectangleCanBeEnded()
    {
        Map.PlayEffect(X, Y, 0, 5);
        Map.PlayEffect(X + 50, Y, 5, 5);
        World.worldMapEffect!.ClearView(World.worldMapUpdata.CurRect);
        Assert.Equal([0], PlayingEffects);
    }

    [Fact]
    public void AFullViewAtRestAllocatesNothing()
    {
        // Fills 7 by 4 tiles with objects of all five batches, effects and lines. The timed
        // effects last 100 seconds, longer than the 640 frames (about 21 seconds) of this test.
        for (int i = 0; i < 28; i++)
        {
            SetBuild(X + i % 7, Y + i / 7, 100 * (1 + i % 5) + i % 4);
            SetEffects(X + i % 7, Y + i / 7, i);
            Map.PlayEffect(X, Y, i % 15, 100);
            Terrain.AddLine(i + 1, CenterOf(X - 5, Y), CenterOf(X + 5, Y + i), default, Color.White, 5, i % 10, 1, 1, 0, 0, 0, 500, false);
        }
        Redraw();
        // Pools and buffers grow during these frames, before anything is measured.
        Frames(400);

        // A particle buffer may still grow once by chance; what a frame allocates shows in every round.
        Assert.Contains(0, Enumerable.Range(0, 4).Select(static _ =>
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Frames(60);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }));
    }

    /// <summary>
    /// A tile without effects has no list and gives an empty array. The inner array can be longer
    /// than the list, so it is cut at Count.
    /// </summary>
    private BuildEffectCache[] Effects(int x, int y) =>
        World.worldMapBuildEffect!.GetEffectList(Terrain.WBlockMap.IndexOf(x, y)) is { } list ? list.innerArray[..list.Count] : [];
}
