/*
 * Checks view components one at a time, among them effects, corpses, ribbons, batches and level
 * markers. Each test builds the few scene objects it needs, sets the component's fields, lets
 * frames pass and reads the public state that results. Controller, Emitter and Statue make the
 * set-ups that recur, while AddUnit, Frames and Seconds work on the managers and templates that
 * the base constructor has prepared. Times are picked to lie on either side of an expected moment,
 * and meshes are quads, so that vertex counts and bounds can be worked out by hand.
 */
namespace Client.Tests;

public class ViewComponentTests : ViewTest
{
    private static ParticleEmitter Emitter(SceneObject parent) => new SceneObject("emitter") { Parent = parent }.Add<ParticleEmitter>();

    /// <summary>An asset whose controller and looping emitter are on children.</summary>
    private static QorParticleController Controller()
    {
        QorSkillAsset asset = new SceneObject("effect").Add<QorSkillAsset>();
        QorParticleController controller = new SceneObject("controller") { Parent = asset.Owner }.Add<QorParticleController>();
        controller.PSystem = Emitter(controller.Owner);
        // Init comes last, when the controller and its emitter already hang below the asset. The
        // tests then reach the asset through controller.Asset.
        asset.Init();
        return controller;
    }

    /// <summary>
    /// Takes the driver of a freshly added unit and swaps its mesh for a quad of four vertices, one
    /// unit wide. A statue at x therefore spans x - 0.5 to x + 0.5, which the expected bounds below
    /// rely on.
    /// </summary>
    private static QorBakeObject Statue(float x)
    {
        QorBakeObject driver = AddUnit().BakeObj!;
        driver.Owner.Position = new(x, 0, 0);
        driver.BakeMesh = Primitives.Quad();
        return driver;
    }

    [Fact]
    public void ScalingIsRelativeToTheTemplate()
    {
        QorParticleController controller = Controller();
        controller.PSystem!.Owner.LocalPosition = Vector3.Up;
        // The factor 2 comes twice on purpose: scaling the current values instead of the
        // template's would give 4 the second time. The 1 at the end shows that the way back is
        // exact too.
        foreach (float factor in (float[])[2, 2, 1])
        {
            controller.ScaleFactor = factor;
            controller.Active();
            Assert.Equal((factor, factor), (controller.PSystem.StartSize, controller.PSystem.Owner.LocalPosition.Y));
        }
    }

    [Fact]
    public void ADelayedLoopPlaysForItsTime()
    {
        QorParticleController controller = Controller();
        controller.VaildTime = 1.5f;

        // The delay of 1 and the time of 1.5 put the end at 2.5 seconds. The checks fall at 0.9,
        // before the start, at 2.5, the last moment at which it still plays, and at 2.7, when the
        // whole asset is off.
        controller.Asset!.DelayActive(1);
        Seconds(0.9f);
        Assert.False(controller.PSystem!.IsActive);
        Seconds(1.6f);
        Assert.True(controller.PSystem.IsActive);
        Seconds(0.2f);
        Assert.False(controller.Asset.Owner.Active);
    }

    [Fact]
    public void ASecondEmitterGoesWithTheFirstAndProlongsTheEffect()
    {
        QorParticleController controller = Controller();
        controller.DisPsystem = Emitter(controller.Owner);
        controller.DisPsystem.Duration = 1;
        controller.VaildTime = 0.5f;
        controller.Active();

        // The controller outlives both emitters: its 0.5 seconds and the second emitter's duration
        // of 1 make 1.5, which lies between the checks at 1.3 and 1.7.
        Seconds(1.3f);
        Assert.Equal((false, false, true), (controller.PSystem!.IsActive, controller.DisPsystem.IsActive, controller.IsActive));
        Seconds(0.4f);
        Assert.False(controller.IsActive);
    }

    [Theory]
    [InlineData(GameEnviroment.EEnviroment.eDebug, false, true)]
    [InlineData(GameEnviroment.EEnviroment.eDebug, true, false)]
    [InlineData(GameEnviroment.EEnviroment.eDist, false, false)]
    public void OnlyDevelopersRestartEffectsByKey(GameEnviroment.EEnviroment build, bool isTyping, bool restarts)
    {
        GameEnviroment.NETWORK_ENV = build;
        ParticleEmitter emitter = Controller().PSystem!;
        // Long enough for at least two particles to gather. A count below two after the key press
        // can then only mean that the emitter began anew.
        Seconds(0.8f);
        if (isTyping)
        {
            UiEvents.Selected = new SceneObject("field").Add<Label>().Owner;
            UiEvents.Selected.Add<InputField>();
        }

        Device.Input.Press(Key.A);
        Frames();

        Assert.Equal(restarts, emitter.Count < 2);
    }

    [Theory]
    [InlineData("water", false)]
    [InlineData("land", true)]
    public void AnAssetHidesAboveItsTag(string ground, bool isShown)
    {
        // The ground's box reaches from y = -1.5 to -0.5 and the asset's from -0.5 to 0.5, so the
        // ground lies directly below. Only its tag differs between the cases.
        new SceneObject("ground") { Tag = ground, Position = new(0, -1, 0) }.Add<BoxCollider>().Size = Vector3.One;
        QorSkillAsset asset = Controller().Asset!;
        asset.Add<BoxCollider>().Size = Vector3.One;
        (asset.TargetTag, asset.mMask) = ("water", Layers.All);

        asset.Show();

        Assert.Equal((isShown, isShown), (asset.Owner.Active, asset.Get<BoxCollider>()!.Enabled));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(2, 1, false)]
    [InlineData(2, 2, true)]
    public void DetailsNeedTheirQuality(int needed, int quality, bool isShown)
    {
        GameSetting.instance.option.mQualityLevel = quality;
        // The object starts inactive so that the needed level is set before the component is first
        // switched on. Activation is the step under test: with a need of 2, quality 1 switches the
        // object off again and quality 2 leaves it on.
        var detail = new SceneObject("detail") { Active = false };
        detail.Add<QorQualityController>().SupportMinLevel = needed;

        detail.Active = true;

        Assert.Equal(isShown, detail.Active);
    }

    [Fact]
    public void AJetBurnsOutAtItsTargetAndEndsAfterItsBatches()
    {
        ParticleEmitter emitter = Emitter(new SceneObject("unit"));
        emitter.WorldSpace = true;
        QorFlamethrower jet = emitter.Add<QorFlamethrower>();
        (jet.DisUnit, jet.DisRate) = (10, 5);
        jet.init();

        // At speed 3 the way of 30 takes 10 seconds, so after 6 no particle has arrived and all
        // that were emitted can still be counted.
        jet.Active(new(30, 0, 0), speed: 3);
        Seconds(6);

        // The first batch isn't counted until it is over: 10, 10, then the 5 that were left before the second.
        Assert.Equal(25, emitter.Count);
        Particle first = emitter.Particles[0];
        AssertNear(new(30, 0, 0), first.Position + first.Velocity * first.Lifetime);
    }

    [Fact]
    public void RibbonsAreOneMeshThatTheLowestQualityDoesNotDraw()
    {
        QorTrailRenderer ribbons = new SceneObject("ribbons").Add<QorTrailRenderer>();
        ribbons.TrailMat = Game.Content.Load<Material>("paint");
        ribbons.TrailData.MaxPoints = 4;
        SceneObject[] targets = [new("a"), new("b")];
        PCTrailObj[] trails = [.. targets.Select(ribbons.CreateTrailObj)];
        // Six moves would leave more than four points, so a count of exactly 4 shows that
        // MaxPoints drops the surplus.
        for (int i = 0; i < 6; i++)
        {
            Array.ForEach(targets, static target => target.Position += Vector3.Right * 0.1f);
            Frames();
        }
        Assert.All(trails, static trail => Assert.Equal(4, trail.Trail.Count));
        targets[0].Destroy();
        Seconds(0.6f);
        Assert.True(trails[0].IsFinished);

        GameSetting.instance.option.mQualityLevel = 0;
        // No frame passes between this call and the check, so the ribbons have to react to the
        // saving itself.
        GameSetting.instance.SaveOption();
        Assert.False(ribbons.Owner.Active);
    }

    [Fact]
    public void TheOldestCorpseMakesRoom()
    {
        QorDeadMgr dead = new SceneObject("dead").Add<QorDeadMgr>();
        dead.CorpseEffect = dead.Add<QorCorpseEffect>();
        ParticleEmitter blood = dead.CorpseEffect.Psystem = dead.Add<ParticleEmitter>();
        // With its own emission off, the emitter holds only the blood that corpses asked for,
        // which makes its count comparable with theirs.
        blood.Emits = false;
        QorBakeObject unit = Statue(0);
        // One unit is moved and reused, so each corpse must keep the place the unit had at the
        // call. Of the 42 corpses at x = 0 to 41 the first has to go: 41 quads have 164 vertices,
        // and the leftmost one left, at x = 1, begins at 0.5.
        for (int x = 0; x < 42; x++)
        {
            unit.Owner.Position = new(x, 0, 0);
            dead.MakeCorpse(unit);
        }
        Seconds(5);

        Mesh merged = Assert.Single(dead.Owner.Children).Get<MeshRenderer>()!.Mesh!;
        Assert.Equal((41 * 4, 0.5f, 41), (merged.Positions.Count, merged.Bounds.Min.X, blood.Count));
        // The unit's mesh is an asset that others still use.
        dead.Owner.DestroyNow();
        Assert.Equal(4, unit.BakeMesh!.Positions.Count);
    }

    [Fact]
    public void EachMergeHoldsWhatWasQueuedSinceTheLast()
    {
        QorBakeBatchesMgr batches = new SceneObject("batches").Add<QorBakeBatchesMgr>();
        batches.AddBakeObj(Statue(0));
        batches.AddBakeObj(Statue(10));

        batches.Batching();
        Mesh merged = Assert.Single(batches.Owner.Children).Get<MeshRenderer>()!.Mesh!;
        Assert.Equal((8, 11), (merged.Positions.Count, merged.Bounds.Size.X));
        // Nothing was queued since the last merge, so the same mesh object, still held in merged,
        // is emptied. Before that it had two quads of four vertices, reaching from -0.5 to 10.5,
        // hence 8 and 11.
        batches.Batching();
        Assert.Empty(merged.Positions);
    }

    [Fact]
    public void TheManagerStepsSwitchedOffDriversUntilItIsFrozen()
    {
        QorBakeBatchesMgr batches = new SceneObject("batches").Add<QorBakeBatchesMgr>();
        QorBakeObject driver = AddUnit().BakeObj!;
        // A driver that is switched off does not step itself, so each counted step comes from the
        // manager. The callback counts its calls and returns false each time.
        driver.Enabled = false;
        int steps = 0;
        driver.ForcePlay("run", _ => ++steps < 0);
        batches.AddUpdateBakeObj(driver);

        Frames(3);
        batches.NeedUPdateBakeObj = false;
        Frames(3);
        // The manager is thawed before the driver is removed, so that only the removal can explain
        // why the last three frames add no step. Of nine frames just the first three count.
        batches.NeedUPdateBakeObj = true;
        batches.RemoveUpdateBakeObj(driver);
        Frames(3);

        Assert.Equal(3, steps);
    }

    [Fact]
    public void MarkersOfALevelBecomeRecordsOfTheSimulation()
    {
        SceneObject cover = new("cover") { Position = new(10, 0, 5), Forward = Vector3.Right };
        // The cover faces along x, so one unit behind it in its own space is x = 10 - 1 = 9 in the
        // world. The identity rotation makes the slot face the same way as the cover.
        QorSlotTag slot = new SceneObject("slot") { Parent = cover, LocalPosition = new(0, 0, -1), LocalRotation = Quaternion.Identity }
            .Add<QorSlotTag>();
        QorLevelQuadSpace space = cover.Add<QorLevelQuadSpace>();
        space.RootSpace.RootRect = new(10f, 5, 4, 2);
        space.SubSpaces = [new() { RootRect = new(9f, 5, 2, 2) }, new() { RootRect = new(11f, 5, 2, 2) }];
        // The list isn't empty beforehand, to show that GetAllRect appends: the old 0 stays in
        // front, then come the root's 10 and the parts' 9 and 11.
        List<OrvQuadRect> rects = [new(0f, 0, 1, 1)];

        space.GetAllRect(rects);

        AssertNear(new(9, 0, 5), slot.ToSlotNode().Pos);
        AssertNear(Vector3.Right, slot.ToSlotNode().Forward);
        Assert.Equal([0, 10, 9, 11], rects.Select(static rect => (float)rect.X));
    }

    [Fact]
    public void ModelsOfAScreenShareABatchByTheirNames()
    {
        QorBatchMgr batches = new SceneObject("panel").Add<QorBatchMgr>();
        // Without spaces and the bracketed ending the first two names are both Hero01 and share a
        // batch. The third begins with its bracket and gets a batch of its own, hence the sizes 2
        // and 1.
        SkinnedRenderer[] models = [.. ((string[])["Hero 01 (3)", "Hero01(7)", "(Hero01)"]).Select(Model)];
        Material own = models[1].SharedMaterial!;
        foreach (SkinnedRenderer model in models)
        {
            Assert.True(batches.Register(model.Owner));
            batches.Add(model.Owner);
        }

        Assert.False(batches.Register(new SceneObject("empty")));
        Assert.Equal([2, 1], batches.Owner.GetAll<SkinnedBatch>().Select(static batch => batch.Members.Count));
        Assert.Same(models[0].SharedMaterial, models[1].SharedMaterial);
        batches.Delete(models[1].Owner);
        Assert.Same(own, models[1].SharedMaterial);

        static SkinnedRenderer Model(string name)
        {
            SkinnedRenderer model = new SceneObject(name).Add<SkinnedRenderer>();
            // Each model gets its own copy of the material. Otherwise they would share one from
            // the start, and neither the sharing nor the return of the old material on Delete
            // could be seen.
            model.SharedMaterial = Game.Content.Load<Material>("paint")!.Copy();
            return model;
        }
    }
}
