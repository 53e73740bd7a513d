/*
 * Carries one battle at a time through loading, running, ending and clearing, on a single shared
 * instance. StartPVP stores the battle's inputs and hands control to a loader; the Load methods,
 * InitOrvRoots and InitBattle then fill the shared fields step by step. Later steps build on
 * earlier ones: scenery and graph need CurLevelData, and the controller needs the scene object and
 * the root. Update does nothing until InitBattle has made the controller, then steps the battle,
 * and after its end counts down to the scripts' callback. ClearLevel drops this state so that
 * another battle can be loaded.
 */
using Orvane.Level;
using Orvane.SLGPVP;
using Protocol;

namespace Qorlith;

/// <summary>
/// The host of a battle of armies: it loads the scene, makes the world in which the figures live, ticks it with the
/// <see cref="BattleController"/>, tells the scripts of the end, and clears it all away.
/// </summary>
public partial class QorSLGPVPMgr
{
    private const float WorldSize = 300;

    private static QorSLGPVPMgr? mInstance;

    /// <inheritdoc cref="ArmyLayout.ReadMarch" path="/returns"/>
    public Vector3[] mBattleMoveAnimPoints = new Vector3[4];

    public OrvTableMgr? gOrvTableData;
    public OrvRoot? gOrvRoots;
    public Action? onSceneLoadFinished;

    /// <summary>The look of the battle's scene.</summary>
    public SceneEntity? Entity;

    public QorSLGPVPLoader? mLoader;
    public string mStrAConfig = "", mStrDConfig = "", mStrPhalanxConfig = "";

    /// <summary>It stays set until the next battle has been loaded.</summary>
    public bool mIsGameOver;

    private LevelStage? stage;
    private SceneObject? mSceneObj;
    private BattleEffects? effects;
    private NiceAstarPath? mAstar;
    private OrvSLGPlayer[]? mSlgPvpPlayers;
    private uint mSlgRandomSeed;
    private bool mEnbaleLog;
    /// <summary>
    /// Seconds counted since the battle ended, and the seconds to exceed before the scripts are
    /// told; InitBattle sets both.
    /// </summary>
    private float mBattleEndWaitTime, mBattleEndWaitTotalTime;

    private QorSLGPVPMgr()
    {
    }

    public static QorSLGPVPMgr instance => mInstance ??= new QorSLGPVPMgr();

    public XLevelDataXML? CurLevelData { get; set; }
    public string CurChapterName { get; private set; } = "";
    public string CurLevelName { get; private set; } = "";
    public SceneObject? LevelRoot => stage?.Root;

    /// <summary>It gets no graph: figures move on the playback's own grid.</summary>
    public NiceAstarPath Astar => mAstar ??= new NiceAstarPath();

    public HeroBuffShowInfo? HeroBuffs { get; private set; }

    /// <summary>Null until the battle has been loaded.</summary>
    public QorSLGPVPBattleController? BattleController { get; private set; }

    public static byte[] Encode<T>(T cmd) where T : Contract => Codec.Encode(cmd);

    public static T Decode<T>(byte[] data) where T : Contract, new() => Codec.Decode<T>(data);

    /// <returns>The loader, to be updated in each frame before this manager.</returns>
    public QorSLGPVPLoader StartPVP(
        int battleId, OrvSLGPlayer[]? players, HeroBuffShowInfo? buffs, uint random_seed, bool enable_log,
        string strAConfig, string strDConfig, string strPhalanxConfig, Action? done)
    {
        (mSlgPvpPlayers, HeroBuffs, mSlgRandomSeed, mEnbaleLog) = (players, buffs, random_seed, enable_log);
        (mStrAConfig, mStrDConfig, mStrPhalanxConfig) = (strAConfig, strDConfig, strPhalanxConfig);
        // The field is set before Enter runs, so a ClearLevel during Enter can cancel this loader.
        // The local keeps the return value non-null even then.
        QorSLGPVPLoader loader = mLoader = new QorSLGPVPLoader(this);
        loader.Enter(battleId, players, done);
        return loader;
    }

    /// <inheritdoc cref="SceneManager.LoadLevelData"/>
    public bool LoadLevelData(int _battleId, string? config)
    {
        (CurChapterName, CurLevelName) = BattleAssets.NamesOf(_battleId);
        // The names are already replaced at this point, while CurLevelData keeps its earlier
        // value.
        if (string.IsNullOrEmpty(config))
            return false;
        CurLevelData = XLevelDataXML.Read(config, CurLevelName);
        return true;
    }

    public bool LoadAStarData()
    {
        if (CurLevelData is null || BattleAssets.ReadGraph(CurChapterName, CurLevelData) is not { } graph)
            return false;
        Astar.Awake(graph);
        return true;
    }

    public bool LoadEffectAsset()
    {
        // A repeated load would otherwise lose the only reference held here to the earlier effects
        // without destroying them.
        effects?.Destroy();
        effects = BattleEffects.Load("BoomResidualEmitter_SLG", needsGlow: false);
        return effects is not null;
    }

    /// <inheritdoc cref="SceneManager.InitOrvRoots"/>
    public void InitOrvRoots(int[]? expActiveEvent, Action? init_cb)
    {
        // Run LoadEffectAsset first: Bind below receives whatever effects holds at that moment,
        // which may be null.
        OrvDisDaCenter messages = BattleViews.Make<QorDisDaCenter>().DisCenter!;
        gOrvTableData = Main.Instance.TableMgr;
        gOrvRoots = new OrvRoot(messages, gOrvTableData, 0, 0, WorldSize, WorldSize) { Astar = Astar, InitActiveEventUIDs = expActiveEvent };
        // The callback can already reach the new root through gOrvRoots, but runs before its
        // Initialize.
        init_cb?.Invoke();
        gOrvRoots.Initialize();
        BattleViews.Bind(messages, gOrvTableData, effects);
    }

    public bool LoadLevel()
    {
        if (CurLevelData is null)
            return false;
        stage ??= new LevelStage();
        mSceneObj = stage.LoadScenery(CurChapterName, CurLevelData);
        // A scene object without a SceneEntity still counts as loaded; only a missing scene object
        // makes the result false.
        Entity = mSceneObj?.Get<SceneEntity>();
        Entity?.LoadPrefabs();
        return mSceneObj is not null;
    }

    /// <param name="selectArmlist">Rows of the unit table.</param>
    public bool preloadUnit(List<int>? selectArmlist)
    {
        bool hasAll = true;
        IEnumerable<string?> models = (selectArmlist ?? []).Select(id => gOrvTableData?.GetUnitData(id)?._unitPrefab);
        // Rows without a model are skipped and don't count as failures, so a null or empty list
        // gives true. Two rows that share a model cache it once. Because &= doesn't short-circuit,
        // the remaining models are still cached after one fails.
        foreach (string model in models.OfType<string>().Distinct())
            hasAll &= LoadSteps.CacheUnit(model, 0);
        return hasAll;
    }

    public bool LoadAndPlayBgMusic(int battleid) => CurLevelData is not null && BattleAssets.PlayMusic(battleid);

    /// <summary>Puts the armies on the field.</summary>
    public void InitBattle()
    {
        mBattleEndWaitTotalTime = ArmyTuning.Number(Main.Instance.TableMgr, OrvGlobalDataId.SLGPVPBattleEndWaitTime);
        (mBattleEndWaitTime, mIsGameOver) = (0, false);
        mBattleMoveAnimPoints = ArmyLayout.ReadMarch();
        OrvSLGPVPInfo info = ArmyLayout.Read();
        // StartPVP accepts null players; it is here that they stop the battle, before a controller
        // is made.
        info.Players = mSlgPvpPlayers ?? throw new InvalidDataException("It has no players: set SlgPlayers before each battle.");
        info.RandomSeed = mSlgRandomSeed;
        (info.strAConfig, info.strDConfig, info.strPhalanxConfig) = (mStrAConfig, mStrDConfig, mStrPhalanxConfig);
        // LoadLevel and InitOrvRoots must have succeeded, since both arguments are passed without
        // a null check.
        BattleController = new QorSLGPVPBattleController(mSceneObj!, gOrvRoots!, info);
        BattleController.InitBattle(mEnbaleLog);
    }

    public void OnLoadFinished()
    {
        onSceneLoadFinished?.Invoke();
        BattleController?.StartCamAnim("SLGPVPCAM");
    }

    /// <param name="dt">Seconds; below 0 for the frame's.</param>
    public void Update(float dt)
    {
        if (BattleController is not { } controller)
            return;
        float seconds = dt < 0 ? GameTime.deltaTime : dt;
        // From the end on, neither the controller nor the root is stepped; only the wait runs.
        if (controller.isBattleEnd())
        {
            UpdateEnd(controller.Battle, seconds);
            return;
        }
        controller.Update(seconds);
        gOrvRoots?.Update(seconds);
    }

    public void BattleEnd() => BattleController?.BattleEnd();

    public void SkipCamAnim() => BattleController?.SkipCamAnim();

    /// <summary>Clears whatever there is of a battle, however far its loading has come.</summary>
    public void ClearLevel()
    {
        // Noted now because the root is set to null below, and the last steps depend on it.
        bool hadRoot = gOrvRoots is not null;
        mLoader?.Cancel();
        BattleController?.ClearEffect();
        gOrvRoots?.Restart();
        BattleViews.Destroy();
        effects?.Destroy();
        stage?.Destroy();
        mAstar?.OnApplicationQuit();
        (mSlgPvpPlayers, mSlgRandomSeed, mLoader, BattleController) = (null, 0, null, null);
        (gOrvRoots, gOrvTableData, CurLevelData, mAstar) = (null, null, null, null);
        (effects, stage, mSceneObj, Entity) = (null, null, null, null);
        // Reset even when no root was made, so a changed time scale doesn't outlast the battle.
        GameTime.timeScale = 1;
        if (!hadRoot)
            return;
        AudioManager.instance?.StopMusic();
        ResourceUnload.instance?.ReleaseUnusedResource();
    }

    private void UpdateEnd(OrvSLGPVPBattle battle, float dt)
    {
        // The comparison comes before the addition, so the notice falls in a later frame than the
        // one that passes the limit. With a limit of 1 and steps of 0.5, three frames raise the
        // time to 1.5 and the fourth notifies.
        if (mBattleEndWaitTime <= mBattleEndWaitTotalTime)
        {
            mBattleEndWaitTime += dt;
            return;
        }
        if (mIsGameOver)
            return;
        // Set before the callbacks, so that they run once per battle even though Update keeps
        // coming here.
        mIsGameOver = true;
        GameStateSLGBattle state = GameStateSLGBattle.Instance;
        // Cleared before the callbacks; players that a callback sets for the next battle therefore
        // survive.
        state.SlgPlayers = null;
        if (state.onGameOver is null)
            return;
        // A debug result goes, encoded, to the debug callback instead of the normal one. Without
        // onGameOver neither is called.
        if (battle.DebugResult is { } result)
            state.onGameOver_Debug?.Invoke(Encode(result));
        else
            state.onGameOver();
    }
}
