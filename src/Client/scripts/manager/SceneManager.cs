using Orvane.Level;
using Orvane.Unit;
using ProtoMsg;
using Qorlith;
using static Orvane.OrvDefineDisMsgEnum;

/// <summary>
/// The host of a battle: it loads the level, makes the simulation, binds each kind of its messages to a view, ticks it, and
/// clears it all away. <see cref="GameStateBattle"/> says when; scripts deploy units and report the end through it.
/// </summary>
public class SceneManager
{
    private const string GroupTemplate = "GroupStyle_5";
    private const int PreloadCount = 3;

    /// <summary>A point that is higher lies on a building or on the scenery.</summary>
    private const float GroundHeight = 0.01f;

    /// <summary>Scripts know the response to a battle's report by the request's type id.</summary>
    private const uint BattleEndType = 103;

    public static float GameOverMinTimeScale = 0.5f;

    /// <summary>Real seconds of the slow motion at a battle's end.</summary>
    public static float GameOverAnimTotalTime = 3;

    private static SceneManager? mInstance;

    public OrvTableMgr? gOrvTableData;

    /// <summary>The simulation; null between battles.</summary>
    public OrvRoot? gOrvRoots;

    public OnSceneLoadFinished? onSceneLoadFinished;

    /// <summary>Raised after the slow motion.</summary>
    public OnGameOver? onGameOver;

    /// <summary>The level doesn't want the player to move the camera or act. The scripts see to that.</summary>
    public bool isScreenLock;

    /// <summary>The look of the current scene, a level's or the city's. It may have been destroyed: test with <c>== null</c>.</summary>
    public SceneEntity? Entity;

    private readonly GameOverSequence gameOver;
    private SceneObject? mGroupObj;
    private LevelStage? stage;
    private BattleEffects? effects;
    private NiceAstarPath? mAstar;
    private OrvEventDataset? mEDataSet;

    private SceneManager() => gameOver = new GameOverSequence(this);

    public delegate void OnSceneLoadFinished();

    public delegate void OnGameOver();

    public delegate void CallbackFunc(uint type, byte[] data);

    public enum GameOverStateType
    {
        GOST_NIL,
        GOST_INIT,
        GOST_MOVE_CAM,
        GOST_ANIM,
        GOST_SHOW_UI,
    }

    public static SceneManager instance => mInstance ??= new SceneManager();

    public XLevelDataXML? CurLevelData { get; private set; }
    public string CurChapterName { get; private set; } = "";
    public string CurLevelName { get; private set; } = "";
    public SceneObject? LevelRoot => stage?.Root;
    public NiceAstarPath Astar => mAstar ??= new NiceAstarPath();
    public bool GameWin { get; private set; }
    public GameOverStateType gameOverState => gameOver.State;

    /// <summary>Its children mark where the members of a group stand.</summary>
    public SceneObject? GroupObj => mGroupObj != null
        ? mGroupObj
        : mGroupObj = Library.GetLevelUnitInstanceFromPool(GroupTemplate, (int)OrvElementData.ElementType.LevelUnit);

    /// <summary>Paths must then reach their units in the same tick on every client. Set before the graph is loaded.</summary>
    internal bool IsLockStep { get; set; }

    internal static LuaBehaviour? BattleMenu => GUIMgr.Instance.FindMenu(GameStateBattle.Menu);

    private static ResourceLibrary Library => ResourceLibrary.instance;

    /// <param name="config">The level's XML document.</param>
    /// <exception cref="InvalidDataException">The document is damaged, or the tables have no such battle.</exception>
    public bool LoadLevelData(int battleId, string? config)
    {
        (CurChapterName, CurLevelName) = BattleAssets.NamesOf(battleId);
        if (string.IsNullOrEmpty(config))
            return false;
        CurLevelData = XLevelDataXML.Read(config, CurLevelName);
        return true;
    }

    public bool LoadAStarData()
    {
        if (CurLevelData is null || BattleAssets.ReadGraph(CurChapterName, CurLevelData) is not { } graph)
            return false;
        if (IsLockStep)
            (Astar.threadCount, Astar.maxFrameTime) = (ThreadCount.None, 1e9f);
        Astar.Awake(graph);
        return true;
    }

    public bool LoadEventsData()
    {
        if (CurLevelData is null)
            return false;
        TextAsset? file = Library.GetEventData(CurChapterName, CurLevelData.EventsFile);
        mEDataSet = file is null ? null : OrvEventDataset.Deserialize(file.Text, CurLevelData.EventsFile);
        if (mEDataSet is null)
            DebugUtils.LogWarning("Load Events Data failed!");
        return mEDataSet is not null;
    }

    public bool LoadEffectAsset()
    {
        effects?.Destroy();
        effects = BattleEffects.Load("BoomResidualEmitter", needsGlow: true);
        return effects is not null;
    }

    /// <summary>Creates the simulation. What it sends while it starts reaches the views in the first tick.</summary>
    /// <param name="expActiveEvent">Ids of events to enable.</param>
    /// <param name="init_cb">Runs when the root has its level, before its managers start.</param>
    public void InitOrvRoots(int[]? expActiveEvent, Action? init_cb)
    {
        OrvLevelData level = CurLevelData!.CreateOrvLevelData();
        OrvQuadRect ground = CurLevelData.LevelSpaces[0].RootRect;
        OrvDisDaCenter messages = BattleViews.Make<QorDisDaCenter>().DisCenter!;
        gOrvTableData = Main.Instance.TableMgr;
        gOrvRoots = new OrvRoot(messages, gOrvTableData, (float)ground.X, (float)ground.Y, (float)ground.Width, (float)ground.Height)
        {
            Astar = Astar,
            InitActiveEventUIDs = expActiveEvent,
            EventDataset = mEDataSet,
            LevelData = level,
        };
        init_cb?.Invoke();
        gOrvRoots.Initialize();
        BattleViews.Bind(messages, gOrvTableData, effects);
        BindLevelMessages(messages);
        BindBattleMessages(messages);
    }

    /// <summary>Brings the scenery and the fire line. Units and buildings come with the simulation's messages.</summary>
    public bool LoadLevel()
    {
        if (CurLevelData is null)
            return false;
        stage ??= new LevelStage();
        if (stage.LoadScenery(CurChapterName, CurLevelData) is not { } scenery)
            return false;
        if (scenery.Get<SceneEntity>() is { } entity)
        {
            Entity = entity;
            entity.LoadPrefabs();
        }
        stage.PlaceFireLine(CurLevelData, gOrvRoots!.UnitMgr.GetAttackDirection(0));
        stage.MarkPathPoints(CurLevelData);
        return true;
    }

    /// <summary>Fills the pools with the level's units, the player's, and their effects.</summary>
    public bool preloadUnit(List<int> armies)
    {
        mEDataSet?.GeneratePreload(gOrvRoots);
        if (mEDataSet is not { mPreloadNames.Count: > 0 })
            return true;
        IEnumerable<string> ownModels = armies.Select(id => gOrvTableData?.GetUnitData(id)?._unitPrefab).OfType<string>();
        bool hasAll = true;
        foreach (string model in mEDataSet.mPreloadNames.Union(ownModels))
            hasAll &= LoadSteps.CacheUnit(model, PreloadCount);
        foreach (string effect in mEDataSet.mPreloadSkillNames.Concat(["Bornsmoke", "BuildBoom", "Fire"]))
            Library.CacheEffectObject(effect, PreloadCount);
        new BattlePreload(gOrvRoots!, PreloadCount).Load(armies, mEDataSet);
        return hasAll;
    }

    public bool LoadAndPlayBgMusic(int battleId) => CurLevelData is not null && BattleAssets.PlayMusic(battleId);

    public void OnLoadFinished() => onSceneLoadFinished?.Invoke();

    /// <summary>One tick.</summary>
    /// <param name="dt">Seconds; below 0 for the frame's.</param>
    public void Update(float dt)
    {
        gOrvRoots?.Update(dt < 0 ? GameTime.deltaTime : dt);
        mAstar?.Update();
        if (IsLockStep)
            mAstar?.ReturnPaths(false);
        gameOver.Update(GameTime.deltaTime);
    }

    public SceneObject? GetFireline() => stage?.FireLine?.Owner;

    public void MoveFirelineTo(Vector3 target, bool immediate) => stage?.FireLine?.MoveTo(target, immediate);

    public SceneObject[]? GetMaskObjs() => Entity == null ? null : Entity.MaskObjs;

    /// <summary>Always: a group that finds no room at a point takes the nearest.</summary>
    public bool PointIsWalkable(Vector3 pos) => true;

    public bool CanCreateUnit(int groupId, Vector3 pos) => IsDeployable(groupId, pos) && HasValidUnitPos(groupId, pos);

    public bool HasValidUnitPos(int groupId, Vector3 pos) => GetValidUnitPos(groupId, pos).Count > 0;

    /// <summary>Where the members of a group would stand.</summary>
    public List<Vector3> GetValidUnitPos(int groupId, Vector3 pos) =>
        gOrvRoots is not null && GroupOffsets(pos) is { } offsets ? gOrvRoots.UnitMgr.GetGroupUnitPosition(groupId, pos, offsets) : [];

    /// <summary>Deploys a group. Whether the player can afford it is for the caller to ask.</summary>
    public bool CreateUnit(int unitId, int groupId, Vector3 pos, OrvUnitBonus? bonus) =>
        IsDeployable(groupId, pos) && GroupOffsets(pos) is { } offsets &&
        gOrvRoots!.UnitMgr.CreateGroupUnit(unitId, groupId, pos, offsets, bonus);

    /// <summary>
    /// The deployment as a command string that every client plays alike; null when it isn't possible. No unit is created yet.
    /// </summary>
    public string? CreateUnit2RedCmd(int unitId, int groupId, Vector3 pos, OrvUnitBonus? bonus) =>
        IsDeployable(groupId, pos) && GroupOffsets(pos) is { } offsets &&
        gOrvRoots!.UnitMgr.CreateGroupUnit2RedCmd(unitId, groupId, pos, offsets, bonus) is { } commands
            ? gOrvRoots.RecordMgr.RedCmd2Str(commands)
            : null;

    public void CreateUnit4RedCmd(string commands) => gOrvRoots?.UnitMgr.CreateGroupUnit4RedCmd(gOrvRoots.RecordMgr.Str2RedCmd(commands));

    public void SetTeamCoef(int team, OrvUnitDefenseCoef coef)
    {
        if (gOrvRoots?.UnitMgr.GetCoef(team) is not { } own)
            return;
        own.DamageBonuses1013 = coef.DamageBonuses1013;
        own.DamageBonuses1022 = coef.DamageBonuses1022;
        own.DamageReduction1021 = coef.DamageReduction1021;
        own.DamageReduction1023 = coef.DamageReduction1023;
    }

    public void AddUnlockMaxAmryID(int baseId, int maxId) => gOrvRoots?.Battle.SetAmryMaxID(baseId, maxId);

    /// <summary>Reports a battle's end, with its statistics.</summary>
    /// <param name="star">A decimal digit for each star: 101 is the first and the third.</param>
    /// <returns>False when no battle is running.</returns>
    public bool RequestEscapeBattle(uint id, bool escape, bool win, int star, uint battleTime, CallbackFunc? callback)
    {
        if (gOrvRoots is null)
            return false;
        var report = new MsgBattleEndRequest
        {
            chapterlevel = id,
            escape = escape,
            win = win,
            battleTime = battleTime,
            star = { star >= 100, star % 100 > 9, star % 10 > 0 },
            verifyData = gOrvRoots.Battle.CollectorMgr?.ToProtoMsg(),
        };
        NetworkManager.instance.Request(report, data => callback?.Invoke(BattleEndType, data));
        return true;
    }

    /// <summary>Clears whatever there is of a battle, however far its loading has come.</summary>
    public void ClearLevel()
    {
        bool hadRoot = gOrvRoots is not null;
        gOrvRoots?.Restart();
        (gOrvRoots, gOrvTableData, mEDataSet, CurLevelData) = (null, null, null, null);
        (isScreenLock, IsLockStep) = (false, false);
        gameOver.Cancel();
        if (hadRoot || effects is not null)
            ClearScene();
        StopPathFinding();
        if (!hadRoot)
            return;
        GameTime.timeScale = 1;
        AudioManager.instance?.StopMusic();
        ResourceUnload.instance?.ReleaseUnusedResource();
        UiEvents.ClearHooks();
    }

    public void DisposeLevelGlobelMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (tenum != SDDM_GAMEOVER_MSG || msg is not OrvGlobalLevelMsg { mCommand: var end })
            return;
        GameWin = end.cmdGameOver == OrvGlobalLevelMsg.GameResoult.GOERESULT_WIN;
        bool isOutOfTime = end.cmdGOType == OrvGlobalLevelMsg.GameOver_Type.GOTYPE_TIMESOUT;
        (Main.Instance.CurrentGameState as GameStateBattle)?.RequsetPVPBattleEnd(isOutOfTime ? 0 : GameWin ? 1 : -1);
        gameOver.Begin();
    }

    public void DisposeActiveGuideMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (tenum == SDDM_ACTIVE_GUIDE_MSG && msg is OrvLevelGuideMsg { mCommand: var guide })
            GuideManager.instance.StartGuide(guide.guideGroupId, new Vector3(guide.tartPosX, guide.tartPosY, guide.tartPosZ), null);
    }

    public void DisposeRagionUpdateMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (tenum == SDDM_RAGION_UPDATE_MSG && msg is OrvRagionUpdateMsg { mCommand: var region })
            SceneObject.FindIncludingInactive(region.RagionUpdateName)?.Active = region.RagionUpdateFlag;
    }

    public void DisposeActiveLevelHintMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (tenum == SDDM_ACTIVE_BATTLEHINT_MSG && msg is OrvLevelHintMsg hint)
            BattleMenu?.CallFunc("ShowIngameHint", hint.mCommand.battleHint);
    }

    public void DisposeProductionStartMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (tenum != SDDM_PRODUCTION_START_MSG || msg is not OrvProductionStartMsg { mCommand: var wave })
            return;
        if (UiCamera.Main != null && wave.teamId != OrvUnitMgr.PlayerTeam)
            BattleMenu?.CallFunc("AddEventCD", wave.id, wave.active, wave.timeSpan, wave.tartPosX, wave.tartPosY, wave.tartPosZ);
    }

    public void DisposeScreenLockMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (tenum == SDDM_SCREENLOCAK_MSG && msg is OrvLockStatusMsg screen)
            isScreenLock = screen.status == OrvLockStatus.Lock;
    }

    /// <summary>For developers at the console, like the next two.</summary>
    public void DebugTest(Vector3 pos) => DebugUtils.Log($"pos : {pos}");

    public void TouchTest()
    {
        RayHit? hit = Controller.instance.GetHitByCurrentPosition(Layers.Mask("masklayer"));
        DebugUtils.Log(hit is { Point: var point } ? $"hitpoint : {point}" : "cast nothing");
    }

    public void GCManual()
    {
        DebugUtils.Log("gc with manual");
        GC.Collect();
    }

    /// <summary>Ends its threads.</summary>
    internal void StopPathFinding()
    {
        mAstar?.OnApplicationQuit();
        mAstar = null;
    }

    private static void BindBattleMessages(OrvDisDaCenter messages)
    {
        QorBattle battle = BattleViews.Make<QorBattle>();
        battle.Initialize(null);
        messages.AddDisposeHandle(SDDM_BATTLE_INFO_MSG, battle.DisposeBattleInfoMsg);
        messages.AddDisposeHandle(SDDM_PLAYER_INFO_MSG, battle.DisposePlayerInfoMsg);
        messages.AddDisposeHandle(SDDM_BATTLE_INIT_MSG, battle.DisposeBattleInitMsg);
        messages.AddDisposeHandle(SDDM_BATTLE_STATUS_MSG, battle.DisposeBattleStatusMsg);
        messages.AddDisposeHandle(SDDM_BATTLE_UPDATE_MSG, battle.DisposeBattleUpdateMsg);
        messages.AddDisposeHandle(SDDM_BATTLE_DROP_MSG, battle.DisposeBattleDropMsg);
        messages.AddDisposeHandle(SDDM_PLAYER_UPDATE_MSG, battle.DisposePlayerUpdateMsg);
        messages.AddDisposeHandle(SDDM_DROP_UPDATE_MSG, battle.DisposeDropUpdateMsg);
        messages.AddDisposeHandle(SDDM_CAST_SKILL_MSG, battle.DisposeCastSkillMsg);
    }

    private void BindLevelMessages(OrvDisDaCenter messages)
    {
        messages.AddDisposeHandle(SDDM_GAMEOVER_MSG, DisposeLevelGlobelMsg);
        messages.AddDisposeHandle(SDDM_ACTIVE_GUIDE_MSG, DisposeActiveGuideMsg);
        messages.AddDisposeHandle(SDDM_RAGION_UPDATE_MSG, DisposeRagionUpdateMsg);
        messages.AddDisposeHandle(SDDM_ACTIVE_BATTLEHINT_MSG, DisposeActiveLevelHintMsg);
        messages.AddDisposeHandle(SDDM_PRODUCTION_START_MSG, DisposeProductionStartMsg);
        messages.AddDisposeHandle(SDDM_SCREENLOCAK_MSG, DisposeScreenLockMsg);
    }

    private bool IsDeployable(int groupId, Vector3 pos) =>
        gOrvRoots is not null && pos.Y <= GroundHeight && !gOrvRoots.UnitMgr.IsCrossFireLine(groupId, pos, 0);

    private Vector3[]? GroupOffsets(Vector3 pos)
    {
        if (GroupObj is not { } group)
            return null;
        group.Position = pos;
        return [.. group.Children.Select(static member => member.LocalPosition)];
    }

    private void ClearScene()
    {
        BattleViews.Destroy();
        mGroupObj?.Destroy();
        effects?.Destroy();
        stage?.Destroy();
        (mGroupObj, effects, stage, Entity) = (null, null, null, null);
    }
}
