/*
 * Tests SkinMeshCombine, which hands out pooled map objects and draws them through a few
 * combiners, along with the batch configuration and the objects' own behaviour on the map. The
 * batch tests call Create for a small batch, then Push and Pop objects, and Draw plays the part of
 * one frame. The others Open a whole map, place objects with Show or SetBuild and let frames run.
 */
using System.Text;

namespace Client.Tests;

public class SkinMeshCombineTests : MapObjectsTest
{
    private SkinMeshCombine batch = null!;

    [Fact]
    public void AnObjectThatComesBackKeepsItsPlaceAndCostsNoRebuild()
    {
        Create();
        SMCInfo first = Push(0)!;
        Draw();
        Mesh mesh = batch.Owner.GetAll<SkinnedRenderer>().Single(static renderer => renderer.Enabled).Mesh!;
        // With the flags cleared, any later write to the mesh shows as a dirty buffer; the final
        // assertion relies on that.
        mesh.DirtyBuffers = MeshBuffers.None;

        batch.Pop(first);
        Assert.Equal((SMCInfo.HidePos, false, false, false), (first.Owner.Position, first.isValid, first.anim!.IsPlaying, first.HUD.Owner.Active));
        // Getting the same object back, still in its place, is what lets the mesh stay as it is.
        Assert.Same(first, Push(0));
        Draw();

        Assert.Equal((new Vector3(1, 0, 2), true, true, true), (first.Owner.Position, first.isValid, first.anim.IsPlaying, first.HUD.Owner.Active));
        Assert.Equal(MeshBuffers.None, mesh.DirtyBuffers);
    }

    [Fact]
    public void AnAnimatorRunsOnlyWhileItsObjectIsPlaced()
    {
        Create();
        SMCInfo info = Push(0)!;
        info.animator = info.AnimationBones!.Add<StateAnimator>();
        // With a single state the controller has one place to begin, so "first" after the second
        // Push shows that the animator started over.
        info.animator.Controller = new() { States = [new() { Name = "first", Clip = info.anim!.Clips["idle"] }] };

        batch.Pop(info);
        Assert.Equal((false, ""), (info.animator.Enabled, info.animator.State));
        Push(0);
        Assert.Equal((true, "first"), (info.animator.Enabled, info.animator.State));
    }

    [Fact]
    public void CombinersFillInTurnAndOneIsRebuiltPerFrame()
    {
        Create();
        SMCInfo[] objects = [Push(0)!, Push(0)!, Push(0)!];
        // Three of four places are taken, so it is the pool of three objects per template that has
        // run out.
        Assert.Null(Push(0));
        // The first combiner fills up, from its last place down, before the second one is used.
        Assert.Equal([(0, 1), (0, 0), (1, 1)], objects.Select(static info => (info.indexCombiner, info.index)));

        // Each Draw rebuilds one combiner: the first shows both objects of combiner 0, and the
        // third object has to wait for the next.
        Draw();
        Assert.Equal([true, true, false], objects.Select(IsDrawn));
        Draw();
        Assert.True(IsDrawn(objects[2]));
    }

    [Fact]
    public void IdleObjectsGiveUpTheirPlacesOnlyWhenAsked()
    {
        Create();
        SMCInfo[] objects = [Push(0)!, Push(0)!, Push(0)!, Push(1)!];
        // All four places belong to objects in use, so there is nothing to clear even when asked.
        Assert.Null(Push(1, autoClear: true));
        batch.Pop(objects[0]);
        // The popped object still holds its place, and without autoClear the batch does not take
        // it away.
        Assert.Null(Push(1));

        SMCInfo newcomer = Push(1, autoClear: true)!;
        // Two frames, because the batch rebuilds one combiner in each.
        Draw();
        Draw();

        Assert.Equal(-1, objects[0].indexCombiner);
        Assert.Equal([false, true, true, true, true], objects.Append(newcomer).Select(IsDrawn));
    }

    [Fact]
    public void ATemplateWithoutAMeshStopsItsBatch()
    {
        // Template 1 loses its mesh before Init, and then even template 0, whose mesh is there,
        // can't be pushed; the refusal is reported as well.
        Create(static batch => batch.SourceMap.Meshs[1] = null);
        Assert.Equal(["Misss 1  paint", "Misss castle"], TakeProblems());
        Assert.Null(Push(0));
        Assert.Single(TakeProblems());
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void TheLowShadowIsForTheLowestQuality(int quality, bool isShown)
    {
        Open(quality);
        Assert.Equal(isShown, Show(X, Y, 100).LowShadow!.Active);
    }

    /// <summary>
    /// Rows are an index and a path. Spaces and \r are tolerated; a negative index, a non-number or
    /// a third column drops the row silently. Index 6 leaves a gap at 5. A path that gives no batch
    /// empties its slot, as for 1 and 2 in the second case. An index given twice is an error, and
    /// neither row counts.
    /// </summary>
    [Theory]
    [InlineData(" 6 ,batches/arena\r\n-1,batches/arena\nx,batches/arena\n7,batches/arena,\n", "homes fields monsters landmarks arena - arena", 0)]
    [InlineData("0,batches/fields\n1,missing\n2,objects/farm", "fields - - landmarks arena", 0)]
    [InlineData("5,batches/arena\n5,batches/fields", "homes fields monsters landmarks arena", 1)]
    [InlineData("", "homes fields monsters landmarks arena", 0)]
    public void TheConfigurationAddsAndReplacesBatches(string text, string batches, int errors)
    {
        Open();
        SMCHelper.AddBatches(World, new TextAsset("config", Encoding.UTF8.GetBytes(text)));
        Frames(70);

        // An empty slot is written as "-", so that gaps count in the comparison.
        Assert.Equal(batches, string.Join(' ', World.SMC!.Select(static batch => batch?.Name.Replace("(Clone)", "") ?? "-")));
        Assert.All(World.SMC!.OfType<SkinMeshCombine>(), static batch => Assert.Equal("Canvas", batch.Owner.Parent!.Name));
        Assert.Equal(errors, TakeProblems().Length);
    }

    [Fact]
    public void AWandererIdlesWalksAndStandsWithinItsSquareFacingItsWay()
    {
        Open();
        SMCInfo elite = Show(X, Y, 302);
        List<WorldMapAnimationStatus> states = [elite.worldMapAnimationStatus];
        float walked = 0;
        for (int frame = 0; frame < 30 * 30; frame++)
        {
            Vector3 before = elite.Owner.Position;
            Frames();
            Vector3 step = elite.Owner.Position - before, away = elite.Owner.Position - CenterOf(X, Y);
            Assert.True(MathF.Abs(away.X) < 15 && MathF.Abs(away.Z) < 15 && away.Y == 0, $"{away}");
            walked += step.Length;
            // Very short steps say too little about the direction, so they are left out of the
            // angle check.
            if (step.Length > 0.05f)
                Assert.InRange(Vector3.Angle(step, elite.AnimationBones!.Forward), 0, 6);
            if (states[^1] != elite.worldMapAnimationStatus)
                states.Add(elite.worldMapAnimationStatus);
        }
        Assert.StartsWith("Idle Run Show Idle Run Show Idle Run Show", string.Join(' ', states));
        Assert.True(walked > 0);
    }

    [Fact]
    public void AWandererThatIsGivenBackInMidWalkStaysHidden()
    {
        Open();
        SMCInfo elite = Show(X, Y, 302);
        FramesUntil(() => elite.worldMapAnimationStatus == WorldMapAnimationStatus.Run);
        Frames(10);

        // Template 0 takes the elite off the tile in the middle of its walk; the following frames
        // would reveal a walk that still moves it.
        Show(X, Y, 0);
        Frames(200);

        Assert.Equal((SMCInfo.HidePos, WorldMapAnimationStatus.Stop), (elite.Owner.Position, elite.worldMapAnimationStatus));
        Assert.Equal(Vector3.Forward, elite.AnimationBones!.Forward);
    }

    [Fact]
    public void MonstersDoNotMoveInStep()
    {
        Open();
        for (int i = 0; i < 12; i++)
            SetBuild(X + i, Y, 300);
        Redraw();
        // Objects that all started their clip at the same point would give a spread of 0.
        IEnumerable<float> phases = Enumerable.Range(0, 12).Select(i => Layer.GetCacheBuildSMCInfo(X + i, Y)!.anim!.State("idle")!.NormalizedTime);
        Assert.True(phases.Max() - phases.Min() > 0.09f);
    }

    /// <summary>Two combiners of two places, and three objects per template.</summary>
    private void Create(Action<SkinMeshCombine>? change = null)
    {
        Open();
        batch = ResourceLibrary.instance.GetWorldTerrainPrefab("batches/homes")!.Instantiate().Get<SkinMeshCombine>()!;
        // The sizes and the caller's change must be in place before Init, which sets the batch up
        // from them.
        batch.Details = batch.Details with { ComSize = 2, CacheSize = 2, PoolSize = 3 };
        change?.Invoke(batch);
        batch.Init(Terrain);
    }

    private SMCInfo? Push(int template, bool autoClear = false) => batch.Push(template, new(1, 0, 2), (int)WorldHUDType.BUILDING, 0, autoClear);

    private void Draw()
    {
        batch.Apply();
        batch.UpdateSMC(default, 100);
    }
}
