/*
 * Drives unit views by hand: OnCreate makes the managers, then six runners and the sandbags, and
 * OnUpdate moves the runners around a circle and makes a corpse of one at intervals. The order in
 * OnCreate matters, because units come from QorUnitMgr, which is first given its tables. A runner
 * leaves the circle only for the moment in which its corpse is made.
 */
using Orvane;
using Qorlith;

namespace Gallery.Demos;

/// <summary>
/// Unit views without a battle: runners who draw ribbons and fall one after another, their corpses in one mesh, and a line of
/// sandbags merged into another.
/// </summary>
public sealed class Units : Demo
{
    private const int Rifleman = 1001, EnemyRifleman = 2001, Sandbags = 3001;
    /// <summary>
    /// Speed / Radius is the angle a second: 0.6, so a lap takes about 10.5 s.
    /// </summary>
    private const float Radius = 5, Speed = 3, SecondsBetweenFalls = 0.7f;

    private readonly QorUnit[] runners = new QorUnit[6];
    /// <summary>
    /// One message for all runners: Run refills it before each send.
    /// </summary>
    private readonly OrvUnitMsg state = new() { AnimState = (int)OrvUnitAnimState.SUAS_RUN, AdvancedAnimState = -1, Speed = Speed };
    private float seconds;
    private int fallen;

    /// <summary>
    /// 150 frames of 1/30 s are 5 s, enough for seven falls; the seventh, at 4.9 s, is the first
    /// runner's again.
    /// </summary>
    public override int FramesToScreenshot => 150;

    protected override void OnCreate()
    {
        Startup.Prepare();
        GameSetting.instance.option.mQualityLevel = 1;
        AddSun(0.8f);
        LookAt(new(0, 0, 1), 23, down: 40);
        Show("ground", Primitives.Plane(), default, Paint("Lit", new(0.56f, 0.68f, 0.33f))).Owner.LocalScale = Vector3.One * 80;
        AddManagers();
        AddRunners();
        AddSandbags();
    }

    protected override void OnUpdate()
    {
        seconds += Clock.Delta;
        foreach ((int i, QorUnit runner) in runners.Index())
            Run(runner, i);
        // At most one fall an update: after a long frame, the count catches up over the next ones.
        if (seconds < (fallen + 1) * SecondsBetweenFalls)
            return;
        // Somewhere within the circle.
        QorUnit model = runners[fallen++ % runners.Length];
        Vector3 position = model.Owner.Position;
        // The circle's centre is the origin, so scaling the position moves the model inwards, to a
        // distance of 0.5 to 3.5.
        model.Owner.Position *= GameRandom.Range(0.1f, 0.7f);
        QorDeadMgr.Instance.MakeCorpse(model.BakeObj!);
        model.Owner.Position = position;
    }

    private static void AddManagers()
    {
        Type[] managers =
            [typeof(QorObjPoolMgr), typeof(QorUnitMgr), typeof(QorUnitMBMgr), typeof(QorDeadMgr), typeof(QorBakeBatchesMgr), typeof(AudioManager)];
        foreach (Type manager in managers)
            new SceneObject(manager.Name).Add(manager);
        // Made only if there is none yet, unlike the managers above.
        if (QorTableSingleton.Existing == null)
            new SceneObject(nameof(QorTableSingleton)).Add<QorTableSingleton>();
        // The loader is set before Initialize, so that tables can be loaded through it, and the
        // unit manager gets the tables only after that.
        OrvTableMgr.assetbundleLoader = new ContentLoader();
        QorTableSingleton.Instance.Initialize(null);
        QorUnitMgr.Instance.Initialize(QorTableSingleton.Instance.Tables);
        QorDeadMgr.Instance.CorpseEffect = ResourceLibrary.instance.GetEffectInstance("CorpseEffect")!.Get<QorCorpseEffect>();
    }

    private static void AddSandbags()
    {
        for (int i = -2; i <= 2; i++)
        {
            // Placed before it is handed over, and inactive because the merged mesh shows it
            // instead. Batching follows once, when all five are added.
            QorUnit sandbags = QorUnitMgr.Instance.CreateUnit4SLG(Sandbags, OrvUnitType.SUT_BUILD)!;
            (sandbags.Owner.Position, sandbags.Owner.Active) = (new(i * 4, 0, 8), false);
            QorBakeBatchesMgr.Instance.AddBakeObj(sandbags.BakeObj!);
        }
        QorBakeBatchesMgr.Instance.Batching();
    }

    private void AddRunners()
    {
        QorTrailRenderer ribbons = new SceneObject("ribbons").Add<QorTrailRenderer>();
        ribbons.TrailMat = Game.Content.Load<Material>("effects/ribbon");
        ribbons.TrailData = new() { Lifetime = 1.2f, Width = 0.3f, MaxPoints = 40, Color = new(1, 0.9f, 0.5f) };
        for (int i = 0; i < runners.Length; i++)
        {
            runners[i] = QorUnitMgr.Instance.CreateUnit4SLG(i % 2 == 0 ? Rifleman : EnemyRifleman, OrvUnitType.SUT_SOLDIER)!;
            // One renderer serves all six ribbons, each following the first tag bone of its
            // runner.
            ribbons.CreateTrailObj(runners[i].Anim!.Get<QorBakeTagBones>()!.TagBones[0]!);
        }
    }

    /// <summary>Nothing else sends such a view messages, or ticks it.</summary>
    private void Run(QorUnit runner, int index)
    {
        (float sine, float cosine) = MathF.SinCos(seconds * Speed / Radius + index * MathF.Tau / runners.Length);
        (state.Pos, state.Dir, state.isImmediately) = (new Vector3(cosine, 0, sine) * Radius, new(-sine, 0, cosine), true);
        // Dir is the tangent of the circle at Pos, so the runner looks where it goes. The message
        // goes first, so that the tick already works with the new place.
        runner.Syncer.SyncMsg(state);
        runner.UpdateFromMgr();
    }

    private sealed class ContentLoader : AssetbundleLoader
    {
        public T? LoadAssetData<T>(string fullpath) where T : LiveObject => Game.Content.Load<T>(fullpath);
    }
}
