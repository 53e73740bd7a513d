using System.Globalization;
using ProtoMsg;

/// <summary>
/// The root of the client: creates its services in an order in which each finds those that it needs, and calls them in every
/// frame. It lives in the scene "Main" and is recreated, scripts included, whenever the client goes back to its login.
/// </summary>
public class Main : Component
{
    public const string SceneName = "Main";

    private const int BestQuality = 2;
    private const string DefaultBlockName = "WorldBlockInfo";
    private const int TerrainMask = 0x7F;
    private const int BiomeMask = 0x3F80;
    private const int RestartButtonWidth = 100;
    private const string UntranslatedError = "Something went wrong. The game goes back to its start.";

    /// <summary>Scripts may keep the root object here; the client neither sets nor reads it.</summary>
    public static SceneObject? objMain;

    private static Main? instance;

    /// <summary>As what the team's service files reports of crashes, by the kind of machine.</summary>
    public string CrashAppIDForiOS = BuildSettings.CrashApp, CrashAppIDForAndroid = BuildSettings.CrashApp;

    /// <summary>Switches that scripts set and read; the client ignores them.</summary>
    public bool isEditor, sendErroReport;

    private StateMachine<GameState>? gameStateMachine;
    private OrvTableMgr tableMgr = null!;
    private int mFixWidth, mFixHeight;
    private (int Width, int Height, int Quality) resolutionIsFor;
    private long mAppPauseTime;

    /// <summary>Seconds in the background after which the player has to sign in again; 0 is never.</summary>
    internal int mAppPauseConfigTime;

    private int mEnableExceptionReturnLogin;
    private bool isTellingOfError;
    private WorldBlockInfo? worldBlockInfo;
    private string mCurBlockName = "", mTargetBlockName = "";
    private SceneObject? restartButton;
    private LuaBehaviour? errorBox;

    public static Main Instance => instance!;

    public OrvTableMgr TableMgr => tableMgr;
    public int FixWidth => mFixWidth;
    public int FixHeight => mFixHeight;
    public State<GameState>? CurrentGameState => gameStateMachine?.CurrentState;

    public WorldBlockInfo? WorldBlockInfo
    {
        get
        {
            ReloadWorldBlockInfo();
            return worldBlockInfo;
        }
    }

    public OrvTableMgr GetTableMgr() => tableMgr;

    public void ChangeGameState(State<GameState> newState, string param, Action? done) =>
        gameStateMachine!.ChangeState(newState, param, done);

    public bool IsInGameState<T>() => gameStateMachine is not null && gameStateMachine.IsInState<T>();
    public bool IsInInitState() => IsInGameState<GameStateInit>();
    public bool IsInLoginState() => IsInGameState<GameStateLogin>();
    public bool IsInBattleState() => IsInGameState<GameStateBattle>();
    public bool IsInMainState() => IsInGameState<GameStateMain>();

    /// <summary>True outside of battles; the scripts know it by this name.</summary>
    public bool IsBattleState() => CurrentGameState is not GameStateBattle;

    /// <summary>Begins with the first game state again. The services stay.</summary>
    public void Restart()
    {
        Game.FrameRate = Constants.Frame_Limitation;
        gameStateMachine = new StateMachine<GameState>(GameStateInit.Instance);
    }

    /// <summary>Starts the client again from its root. Until then nothing reacts to the player any more.</summary>
    public static void StartAgain()
    {
        foreach (Control control in Game.SceneGraph.FindComponents<Control>())
        {
            if (control is EventListener or Button)
                control.Enabled = false;
        }
        Game.Scenes.Load(SceneName);
    }

    /// <summary>Receives every log line: an unhandled error offers the player the way back to the login.</summary>
    public void HandleLog(string logString, string stackTrace, LogLevel type)
    {
        // What fails once mostly fails in every frame, and the box may be what fails: one will do.
        if (type != LogLevel.Exception || mEnableExceptionReturnLogin <= 0 || (isTellingOfError && errorBox is not { IsDestroyed: true }))
            return;
        isTellingOfError = true;
        errorBox = null;
        string text = TextManager.Instance.GetText(nameof(Text.System_Error));
        // An error can come before the texts are loaded.
        if (text.Length == 0)
            GUIMgr.Instance.MessageBox(UntranslatedError, OnErrorConfirmed, null, "OK", null);
        else
            GUIMgr.Instance.MessageBox(text, OnErrorConfirmed, null, null, null);
        errorBox = GUIMgr.Instance.FindMenu("MessageBox");
    }

    public void ReloadWorldBlockInfo()
    {
        if (mTargetBlockName.Length > 0)
        {
            if (mTargetBlockName == mCurBlockName)
                return;
            worldBlockInfo = Game.Content.Load<WorldBlockInfo>(mTargetBlockName);
            if (worldBlockInfo is not null)
                mCurBlockName = mTargetBlockName;
        }
        else if (mCurBlockName != DefaultBlockName)
        {
            if (mCurBlockName.Length == 0)
                mCurBlockName = DefaultBlockName;
            worldBlockInfo = Game.Content.Load<WorldBlockInfo>(mCurBlockName);
        }
    }

    /// <summary>Selects the grid that the next query reads.</summary>
    public void ChangeWorldBlockInfo(string file_name) => mTargetBlockName = file_name;

    /// <summary>The terrain of a tile.</summary>
    public int GetBlockInfo(int x, int y) => TileValue(x, y) & TerrainMask;

    public bool isOccupied(int type, int x, int y)
    {
        int value = TileValue(x, y);
        return (WorldObjectType)type switch
        {
            WorldObjectType.ALL => value > 0,
            WorldObjectType.TERRAIN => (value & TerrainMask) != 0,
            WorldObjectType.BIOME => (value & BiomeMask) != 0,
            _ => false,
        };
    }

    public void ToggleEnableNetworkLog() => NetworkManager.instance.enableLog = !NetworkManager.instance.enableLog;

    public void ResetNetworkLog() => NetworkManager.instance.ResetLog();

    public void SetNetworkDelay(float delay) => NetworkManager.instance.analogDelay = delay;

    /// <summary>Scripts may call it; on a desktop there is nothing to do.</summary>
    public void ToggleShowNetworkLog()
    {
    }

    /// <summary>Shows a button that starts the client again.</summary>
    public void DrawRestartButton()
    {
        if (restartButton != null || GUIMgr.Instance.UITopRoot is not { } root)
            return;
        restartButton = new SceneObject("clear all") { Layer = root.Layer };
        restartButton.SetParent(root, keepWorldTransform: false);
        restartButton.Add<Panel>().Depth = short.MaxValue;
        Label label = restartButton.Add<Label>();
        (label.Text, label.Width) = (restartButton.Name, RestartButtonWidth);
        restartButton.Add<BoxCollider>();
        label.RefitCollider();
        UiEventHandler.Add(restartButton.Add<Button>().Clicked, static () =>
        {
            NetworkManager.instance.Close();
            StartAgain();
        });
    }

    /// <summary>Takes a root's services off its object, with their screens and city, to make room for a new root.</summary>
    internal static void RemoveFrom(SceneObject root)
    {
        CloseEarlierRun();
        (root.Get<Main>()?.CurrentGameState ?? GameStateMain.Instance).OnLeave();
        foreach (Type service in (Type[])[typeof(Main), typeof(CountDown), typeof(ScriptHost), typeof(GUIMgr), typeof(AssetBundleManager)])
            root.Get(service)?.Destroy();
    }

    protected override void OnCreate()
    {
        instance = this;
        try
        {
            MakeServices();
        }
        catch (Exception failure)
        {
            Enabled = false;
            CrashReports.Start(CrashAppIDForAndroid);
            DamageNotice.Show(failure.Message);
            throw;
        }
    }

    protected override void OnStart()
    {
        Game.FrameRate = Constants.Frame_Limitation;
        gameStateMachine = new StateMachine<GameState>(GameStateInit.Instance);
        ReloadWorldBlockInfo();
        mAppPauseTime = GameTime.GetSecTime();
        InitCrashReportSDK();
    }

    protected override void OnUpdate()
    {
        if (Game.Input.Pressed.Contains(Key.Escape))
            GoBack();
        FollowResolution();
        NetworkManager.instance.Update();
        Controller.instance.UpdateControl();
        if (gameStateMachine is not null)
            gameStateMachine.UpdateState();
        else
            Log.Error("gamestate is null");
        NetworkManager.instance.UpdateCheckSendPackage();
        ScriptHost.Scripts.CollectStep();
    }

    protected override void OnFixedUpdate() => gameStateMachine?.FixedUpdateState();

    protected override void OnPause(bool paused)
    {
        Log.Info(paused.ToString());
        if (mAppPauseConfigTime > 0)
        {
            if (paused)
                mAppPauseTime = GameTime.GetSecTime();
            else
                OfferLoginAfterPause();
        }
    }

    protected override void OnQuit()
    {
        // A client that couldn't start has nothing to notify.
        if (!Enabled)
            return;
        BrennkitManager.instance.SendDataReport(["pribe", "3"]);
        Log.Info("The application quits.");
        NetworkManager.instance.Close();
        SceneManager.instance.StopPathFinding();
        ScriptHost.Call("ExitGame");
    }

    protected override void OnDestroyed()
    {
        Log.Written -= OnLogWritten;
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    /// <summary>A client that has been running leaves its connection and screens behind.</summary>
    private static void CloseEarlierRun()
    {
        try
        {
            if (NetworkManager.Exists)
                NetworkManager.instance.Close();
            if (GUIMgr.Instance != null)
                GUIMgr.Instance.CloseAllMenu();
        }
        catch (Exception failure)
        {
            // What is left of an old run must not keep the new one from starting.
            Log.Warning($"The earlier run couldn't be closed: {failure.Message}");
        }
    }

    /// <summary>In an order in which each finds those that it needs.</summary>
    private void MakeServices()
    {
        if (GameEnviroment.NETWORK_ENV != GameEnviroment.EEnviroment.eDebug)
            SceneObject.Find("Reporter")?.Destroy();
        UiEvents.ClearHooks();
        CloseEarlierRun();
        AssetBundleManager bundles = Add<AssetBundleManager>();
        tableMgr = new OrvTableMgr();
        tableMgr.Init(bundles);
        GUIMgr screens = Add<GUIMgr>();
        Add<ScriptHost>().Begin();
        screens.InitMenuList();
        Add<CountDown>();
        mAppPauseConfigTime = NumberSetting(OrvGlobalDataId.ReloginOnBackground);
        mEnableExceptionReturnLogin = NumberSetting(OrvGlobalDataId.EnableExceptionReturnLogin);
        if (Get<BrennkitCallback>() == null)
            Add<BrennkitCallback>();
        Log.Written += OnLogWritten;
        FollowResolution();
    }

    private static void GoBack()
    {
        if (BrennkitManager.instance.platform is AccType.AccType_adr_telvo or AccType.AccType_adr_pribe)
            BrennkitManager.instance.Exit();
        else
            ScriptHost.Call("ExitGame");
    }

    private void OnErrorConfirmed()
    {
        isTellingOfError = false;
        if (!IsInLoginState())
            NetworkManager.instance.BackToLogin();
        // The fault may be in downloaded content, which would keep the player from the check that mends it.
        else if (AssetBundleManager.Instance is { HasContent: true, HasChecked: false } downloads)
            downloads.DeleteAllAssetBundles();
    }

    /// <summary>The table can name other apps than the build: two of them, the second for this kind of machine.</summary>
    private void InitCrashReportSDK()
    {
        string[] apps = tableMgr.GetGlobalData(OrvGlobalDataId.BuglyConfigId)?.value?.Split(',') ?? [];
        if (apps.Length >= 2)
            (CrashAppIDForiOS, CrashAppIDForAndroid) = (apps[0], apps[1]);
        CrashReports.Start(CrashAppIDForAndroid);
    }

    private void OnLogWritten(LogLine line) => HandleLog(line.Text, line.Stack, line.Level);

    private int TileValue(int x, int y) => WorldBlockInfo?[x, y] ?? 0;

    private int NumberSetting(OrvGlobalDataId id) =>
        tableMgr.GetGlobalData(id) is { } row && int.TryParse(row.value, CultureInfo.InvariantCulture, out int value) ? value : 0;

    private void OfferLoginAfterPause()
    {
        long now = GameTime.GetSecTime();
        long passTime = now - mAppPauseTime;
        Log.Info($"passTime:{passTime}  lastTimne:{mAppPauseTime} currentTime:{now} configTime:{mAppPauseConfigTime}");
        if (mAppPauseTime <= 0 || passTime <= mAppPauseConfigTime)
            return;
        Log.Info("==========Application Relogin Because Enter Background For Long Time===========");
        if (IsInLoginState())
            return;
        string text = TextManager.Instance.GetText(nameof(Text.ui_message_reentry));
        GUIMgr.Instance.MessageBox(text, static () => NetworkManager.instance.BackToLogin(), null, null, null);
    }

    /// <summary>
    /// Draws the world in one of a few sizes that every machine can fill; the best quality has all of the window's pixels, and
    /// the fastest does without soft edges. Window and quality change while the client runs.
    /// </summary>
    private void FollowResolution()
    {
        (int, int, int Quality) wanted = (Screen.Width, Screen.Height, GameSetting.instance.option.mQualityLevel);
        if (wanted == resolutionIsFor)
            return;
        resolutionIsFor = wanted;
        Screen.Multisampling = wanted.Quality > 0;
        (mFixWidth, mFixHeight) = ChooseResolution(Screen.Width, Screen.Height);
        if (wanted.Quality == BestQuality)
            Screen.SetSize(0, 0);
        else
            Screen.SetSize(mFixWidth, mFixHeight);
    }

    internal static (int Width, int Height) ChooseResolution(int width, int height)
    {
        (float designWidth, float designHeight) =
            width >= 1920 && height >= 1080 ? (1920f, 1080f) :
            width >= 1280 && height >= 720 ? (1280f, 720f) : (960f, 640f);
        return width / designWidth > height / designHeight
            ? ((int)(width / (height / designHeight)), (int)designHeight)
            : ((int)designWidth, (int)(height / (width / designWidth)));
    }
}
