/*
 * Takes a battle from its start data to its ticks in three phases: waiting, loading and running.
 * For a special or lock-step battle, scripts first store a start response; OnEnter then reads the
 * parameters, and RequestBattle uses that response or asks the server for the level. Each frame,
 * OnUpdate attempts at most one load step, and after the last it ticks the SceneManager that holds
 * the level. Restart goes through RequestBattle again with the stored data, while OnLeave drops
 * most of it and voids late responses.
 */
using System.Globalization;
using System.Text;
using Orvane.Battle;
using Protocol;
using ProtoMsg;
using Qorlith;

/// <summary>
/// A battle that the player fights, against a level or in lock-step against another player. Scripts prepare it and enter the
/// state, which gets the level, loads it in steps, and then ticks the <see cref="SceneManager"/>: once a frame, or as the
/// server's turns allow.
/// </summary>
public class GameStateBattle : GameState
{
    public const string Menu = "InGameUI";

    /// <summary>
    /// Must match the switch in RunLoadStep: cases 0 to 8, and step 9 as its default. A higher
    /// number would run the default step more than once.
    /// </summary>
    private const int MAX_LOAD_STEP = 10;

    /// <summary>The only activity whose random battles switch events on.</summary>
    private const uint ActivityWithEvents = 1;

    private static GameStateBattle? instance;

    /// <summary>What the special kinds of battle belong to; for the scripts.</summary>
    public uint activeId, missionId, pveMonsterUid;

    /// <summary>The player's heroes, each an encoded <see cref="HeroInfo"/>.</summary>
    public List<byte[]> heroInfoDataList = [];

    private readonly BattleEnterParameter parameter = new();
    private readonly QorLockStepSynchronizer mLockStep = new();
    private readonly LoadingScreen loadScreen = new();
    private readonly List<int> mActiveEventIDs = [];
    private Phase phase;
    private string? levelConfig;
    private int mLoadStep;
    /// <summary>
    /// The step last reported to the server. It starts at 0, so step 0 itself is never reported.
    /// </summary>
    private int mPvpLoadReportStep;
    private bool battleInited;

    /// <summary>Counts the waits for a level, so that a response that comes after its wait is known.</summary>
    private int requestCount;

    protected GameStateBattle()
    {
    }

    private enum Phase
    {
        /// <summary>For the level, or for the player to read why it failed.</summary>
        Waiting,
        Loading,
        Running,
    }

    public static GameStateBattle Instance => instance ??= new GameStateBattle();

    public int BattleId { get; set; }
    public int CharaUid { get; set; }

    /// <summary>The player's side, 1 or 2.</summary>
    public uint PvpTeam { get; set; }

    /// <summary>It outlives a battle: scripts set it for each.</summary>
    public bool IsPvpBattle { get; set; }

    public bool IsRandomBattle { get; private set; }
    public bool IsGuildMonsterBattle { get; private set; }
    public bool IsPveMonsterBattle { get; private set; }
    /// <summary>
    /// A lock-step battle counts as common too, so RequestBattle has to check IsPvpBattle as well.
    /// </summary>
    public bool IsCommonBattle => !IsRandomBattle && !IsGuildMonsterBattle && !IsPveMonsterBattle;
    public List<int> SelectArmy => parameter.Armies;
    public MsgBattleStartResponse? BattleStartResponse { get; private set; }

    private static SceneManager Host => SceneManager.instance;

    /// <param name="battleStartTime">Not used: the first turn supplies it.</param>
    /// <param name="turnCallback">Plays a turn's commands, just before its first tick.</param>
    public void SetPVPBattleStartResponse(
        uint battleStartTime, uint battleId, QorLockStepSynchronizer.DisposeMsgCallback? turnCallback, byte[]? drop, byte[]? config)
    {
        // This doesn't set IsPvpBattle. Unless scripts set it before entering, RequestBattle takes
        // the battle for a common one and asks the server for a level instead of using this
        // response.
        SetStartResponse(battleId, Codec.Decode<BattleMonsterDropInfo>(drop ?? []), Codec.Decode<BattleSceneConfig>(config ?? []));
        mLockStep.Start(turnCallback, static dt => Host.Update(dt));
    }

    public void SetPveMonsterBattleStartResponse(uint monsterUid, uint battleId, byte[] message)
    {
        BattleStartInfo? data = Codec.Decode<MsgBattleMapDigTreasureStartResponse>(message).data;
        SetStartResponse(battleId, data?.monsterDrop, data?.config);
        (activeId, missionId, pveMonsterUid) = (0, 0, monsterUid);
        // The flag sends RequestBattle to the stored response. It stays set until OnLeave, so a
        // restart loads the same data.
        IsPveMonsterBattle = true;
    }

    public void SetGuildMonsterBattleStartResponse(uint activityId, uint missionId, uint battleId, byte[] message)
    {
        BattleRandomPVEStartInfo? data = Codec.Decode<MsgBattleGuildMonsterStartResponse>(message).data;
        SetStartResponse(battleId, data?.monsterDrop, data?.config);
        (activeId, this.missionId) = (activityId, missionId);
        IsGuildMonsterBattle = true;
        // Events are appended to those already there. Only OnLeave empties the list, so a restart
        // still has them.
        AddActiveEvents(data?.events ?? []);
    }

    public void SetRandomBattleStartResponse(uint activeId, uint battleId, byte[] message)
    {
        var response = Codec.Decode<MsgBattleRandomPVEStartResponse>(message);
        SetStartResponse(battleId, response.monsterDrop, response.config);
        IsRandomBattle = true;
        if (activeId == ActivityWithEvents)
            AddActiveEvents(response.events);
        // Reported here because a random battle loads from its stored response and never reaches
        // OnBattleStartResponse, which reports the common ones.
        ReportBegin(battleId);
    }

    /// <summary>The server has released a turn; its start and end are in the server's milliseconds.</summary>
    public void SyncTime(ulong pre_time, ulong target_time) => mLockStep.SyncTime(pre_time, target_time);

    /// <summary>Loads the same battle again. Outside of a battle it does nothing.</summary>
    public void Restart()
    {
        if (!Main.Instance.IsInBattleState())
            return;
        // Clears much as OnLeave does, but keeps the armies, heroes, events, kind of battle and
        // start response, which the new load needs.
        GUIMgr.Instance.CloseAllMenu();
        Host.ClearLevel();
        GuideManager.instance.Clear();
        CollectGarbage();
        if (parameter.ShowsLoading)
            loadScreen.Open();
        RequestBattle();
    }

    /// <summary>Reports to the server how this client saw a lock-step battle end.</summary>
    /// <param name="winState">Above 0 won, below 0 lost, 0 out of time.</param>
    public void RequsetPVPBattleEnd(int winState)
    {
        if (!IsPvpBattle)
            return;
        uint opponent = PvpTeam == 2 ? 1u : 2u;
        // With PvpTeam 2, a winState of -1 gives winTeam 1, a winState of 1 gives 2, and 0 stays
        // 0.
        var request = new MsgBattlePvPCheckEndRequest { winTeam = winState == 0 ? 0 : winState > 0 ? PvpTeam : opponent };
        NetworkManager.instance.Request(request, LogEndCheck, lockScreen: true);
    }

    /// <summary>The first tick has described the battle, so the loading screen can go.</summary>
    public void OnBattleInited() => battleInited = true;

    /// <summary>Scripts may call it; entering the state does all that is needed.</summary>
    public void StartLevel(int chapterId, int battleId)
    {
    }

    public override void OnEnter(string _param, Action? done)
    {
        // A flag left over from the last battle would close the loading screen on the first
        // running frame, before the new battle's first tick.
        battleInited = false;
        if (parameter.Read(_param))
        {
            loadScreen.Open();
            loadScreen.FollowBundles(true);
        }
        RequestBattle();
        // Called without waiting for the level, which may still be on its way from the server.
        done?.Invoke();
    }

    public override void OnUpdate()
    {
        if (phase == Phase.Loading)
            UpdateLoad();
        else if (phase == Phase.Running)
            UpdateBattle();
    }

    public override void OnLeave()
    {
        // Comes first, so that a response still under way no longer matches requestCount and can't
        // start a load after the state is left.
        BeginWaiting();
        loadScreen.Forget();
        parameter.Armies.Clear();
        heroInfoDataList.Clear();
        mActiveEventIDs.Clear();
        BattleStartResponse = null;
        // If a flag stayed set with the response gone, RequestBattle would start nothing for the
        // next common battle.
        IsRandomBattle = IsGuildMonsterBattle = IsPveMonsterBattle = false;
        mLockStep.Stop();
        GuideManager.instance.Clear();
        GUIMgr.Instance.CloseAllMenu();
        Host.ClearLevel();
        CollectGarbage();
        ResourceUnload.instance?.ReleaseUnusedResource();
        DebugUtils.Log("leave battle state");
    }

    public override void OnFixedUpdate()
    {
    }

    /// <summary>Now, between battles, rather than in the middle of one.</summary>
    private static void CollectGarbage()
    {
        ScriptHost.Scripts.Collect();
        Heap.Shrink();
    }

    private static void ReportBegin(uint battleId) =>
        BrennkitManager.instance.SendDataReport(["level", battleId.ToString(CultureInfo.InvariantCulture), "begin", "0"]);

    private static void LogEndCheck(byte[] data)
    {
        uint code = Codec.Decode<MsgBattlePvPCheckEndReponse>(data).code;
        DebugUtils.Log($"SSSSSSSSSSSSSSSSSSSSSS MsgBattlePvPCheckEndRequest {(code != 0 ? "Error " : "")}{code}");
    }

    /// <returns>Null when the bytes are missing or damaged.</returns>
    private static string? Unpack(BattleSceneConfig? config)
    {
        // A config that is missing or has no bytes gives null, whether or not it is marked as
        // zipped.
        byte[]? bytes = config is { zip: true, config: { } packed } ? CompressUtils.DecompressBytes(packed) : config?.config;
        // GetString keeps a byte order mark as a character, so it is trimmed before the text is
        // read as a level.
        return bytes is null ? null : Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');
    }

    private void SetStartResponse(uint battleId, BattleMonsterDropInfo? drop, BattleSceneConfig? config)
    {
        BattleId = (int)battleId;
        // The battle's id travels as chapterlevel, from which load step 1 and StartBattle read it,
        // so each kind of battle loads the same way.
        BattleStartResponse = new MsgBattleStartResponse { chapterlevel = battleId, monsterDrop = drop, config = config };
    }

    private void AddActiveEvents(List<RandomBattleEventInfo> entries) =>
        mActiveEventIDs.AddRange(entries.SelectMany(static entry => entry.@event));

    private void BeginWaiting()
    {
        phase = Phase.Waiting;
        requestCount++;
    }

    private void BeginLoading(string? config)
    {
        levelConfig = config;
        mLoadStep = mPvpLoadReportStep = 0;
        phase = Phase.Loading;
    }

    private void RequestBattle()
    {
        BeginWaiting();
        // Fake data wins over everything else. A special or lock-step battle without a stored
        // response matches no branch and stays in Waiting.
        if (Constants.ENABLE_FAKE_DATA)
            UseFakeData();
        else if (!IsPvpBattle && IsCommonBattle)
            RequestLevel();
        else if (BattleStartResponse is not null)
            BeginLoading(Unpack(BattleStartResponse.config));
    }

    private void UseFakeData()
    {
        TextAsset? drops = Game.Content.Load<TextAsset>($"level/Chapter_Demo/drop/BattleDrops_{BattleId}");
        // The config is empty because the level's text is read locally below. The response must
        // exist all the same, since the load steps read its chapterlevel.
        SetStartResponse((uint)BattleId, drops is null ? null : Codec.Decode<BattleMonsterDropInfo>(drops.Bytes), new BattleSceneConfig());
        BeginLoading(BattleAssets.ReadLevel(BattleId));
    }

    private void RequestLevel()
    {
        // Each wait has its own number. If this one is 3 and the player restarts, requestCount
        // becomes 4 and the answer to 3 is ignored.
        int request = requestCount;
        // A result of 0 is taken as not sent. No answer would end the wait then, so it gives up at
        // once.
        if (NetworkManager.instance.Request(new MsgBattleStartRequest { chapterlevel = (uint)BattleId }, OnResponse, lockScreen: true) == 0)
            GiveUp("there is no connection");

        void OnResponse(byte[] data)
        {
            if (request == requestCount)
                OnBattleStartResponse(Codec.Decode<MsgBattleStartResponse>(data));
        }
    }

    private void OnBattleStartResponse(MsgBattleStartResponse response)
    {
        BattleStartResponse = response;
        if (response.code != 0)
        {
            // The phase stays Waiting, so nothing loads; ReturnToCity is handed to the error
            // handler.
            NetworkManager.instance.ErrorCodeHandler(response.code, ReturnToCity, 0);
            return;
        }
        BeginLoading(Constants.USE_LOCAL_LEVEL_DATA ? BattleAssets.ReadLevel(BattleId) : Unpack(response.config));
        ReportBegin(response.chapterlevel);
    }

    private void UpdateLoad()
    {
        // Runs from 0 at step 0 to 1 at step 9. Step 4 gives 0.444, which is reported as 44.
        float progress = mLoadStep / (float)(MAX_LOAD_STEP - 1);
        loadScreen.OnCheckPrecent(progress);
        ReprotPVPClientLoadProgress(mLoadStep, progress);
        // Step 0 is held back while old resources are still being unloaded. Without a
        // ResourceUnload instance the comparison is false, and loading goes on.
        if (mLoadStep == 0 && ResourceUnload.instance?.IsDone() == false)
            return;
        // The order counts: a step that isn't done keeps its number and is tried again next frame,
        // and a load that was given up meanwhile isn't advanced. After step 9 the number becomes
        // 10 and the load is over.
        if (!LoadSteps.Try(mLoadStep, RunLoadStep, GiveUp) || phase != Phase.Loading || ++mLoadStep < MAX_LOAD_STEP)
            return;
        ReprotPVPClientLoadProgress(mLoadStep, 0.99f);
        phase = Phase.Running;
    }

    private bool RunLoadStep()
    {
        switch (mLoadStep)
        {
            case 0:
                CollectGarbage();
                return true;
            case 1:
                // Throws rather than returning false, because false means not done yet, and a
                // damaged level would be tried again each frame.
                if (!Host.LoadLevelData((int)BattleStartResponse!.chapterlevel, levelConfig))
                    throw new InvalidDataException("Its level is missing or damaged.");
                return true;
            case 2:
                // Set for each load, since the one SceneManager serves both kinds of battle.
                Host.IsLockStep = IsPvpBattle;
                return Host.LoadAStarData();
            case 3:
                return Host.LoadEventsData();
            case 4:
                return Host.LoadEffectAsset();
            case 5:
                // StartBattle is handed over as a callback and reads gOrvRoots, which must be set
                // by the time it is called.
                Host.InitOrvRoots(null, StartBattle);
                return true;
            case 6:
                return Host.LoadLevel();
            case 7:
                return Host.preloadUnit(SelectArmy);
            case 8:
                // Music is optional: a failure is logged, and the load goes on.
                if (!Host.LoadAndPlayBgMusic(BattleId))
                    DebugUtils.Log("Load  bg music failed");
                return true;
            default:
                GUIMgr.Instance.CreateMenu(Menu, false);
                Host.OnLoadFinished();
                Host.gOrvRoots?.Battle.OnSceneLoadFinished();
                GuideManager.instance.Init();
                // The fight's first collection would otherwise have to move the whole level.
                GC.Collect(1);
                return true;
        }
    }

    private void StartBattle()
    {
        OrvRoot root = Host.gOrvRoots!;
        root.Battle.StartBattle(new OrvBattleStartInfo
        {
            battleId = (int)BattleStartResponse!.chapterlevel,
            charaUid = CharaUid,
            pvpTeamID = (int)PvpTeam,
            isPvpBattle = IsPvpBattle,
            dropInfo = BattleStartResponse.monsterDrop,
            selectedArmyList = SelectArmy,
            heroInfoList = heroInfoDataList.ConvertAll(static hero => Codec.Decode<HeroInfo>(hero)),
            battleBonus = parameter.Bonus,
        });
        // Copied into a new collection, so clearing mActiveEventIDs in OnLeave doesn't empty the
        // root's.
        if (mActiveEventIDs.Count > 0)
            root.InitActiveEventUIDs = [.. mActiveEventIDs];
    }

    private void ReprotPVPClientLoadProgress(int step, float rate)
    {
        // UpdateLoad calls this each frame, and a step can take several. Comparing with the last
        // step sends one message per step.
        if (!IsPvpBattle || step == mPvpLoadReportStep)
            return;
        mPvpLoadReportStep = step;
        NetworkManager.instance.Request(new MsgBattlePvPClientLoadProgressRequest { rate = (uint)(rate * 100) }, lockScreen: true);
    }

    private void UpdateBattle()
    {
        // The flag stays set, so Close is called on each later frame too and must bear repeated
        // calls.
        if (battleInited)
            loadScreen.Close();
        // Turns drive a lock-step battle only until it is decided. After that the host is updated
        // once a frame, as in other battles.
        if (IsPvpBattle && Host.gameOverState == SceneManager.GameOverStateType.GOST_NIL)
            mLockStep.Update();
        else
            Host.Update(-1);
        GuideManager.instance.update(GameTime.deltaTime);
    }

    private void GiveUp(string reason)
    {
        // Leaving the Loading phase makes UpdateLoad stop at this step, and the new requestCount
        // voids an answer still to come. Only then is the half-loaded level cleared.
        BeginWaiting();
        Host.ClearLevel();
        LoadSteps.ReportFailure(BattleId, reason);
    }

    private void ReturnToCity() => GetStateMachine()!.ChangeState(GameStateMain.Instance, "", null);
}
