/// <summary>Prepares what the client needs before anyone can play, and waits for the publisher's services.</summary>
public class GameStateInit : GameState
{
    private static GameStateInit? instance;

    private bool mInit;

    protected GameStateInit()
    {
    }

    public static GameStateInit Instance => instance ??= new GameStateInit();

    public override void OnEnter(string _param, Action? done)
    {
        mInit = false;
        // Runs before the first OnUpdate reads ENABLE_FAKE_DATA, so a distribution client goes to
        // the login state rather than straight to the main one.
        if (GameEnviroment.NETWORK_ENV == GameEnviroment.EEnviroment.eDebug)
            GameVersion.EXE = "1.0";
        else if (GameEnviroment.NETWORK_ENV == GameEnviroment.EEnviroment.eDist)
            Constants.ENABLE_FAKE_DATA = Constants.ENABLE_CHEAT = Constants.LOG_ENABLE = Constants.LOG_NETWORK_ENABLE = false;
        done?.Invoke();
    }

    public override void OnUpdate()
    {
        // The first update only prepares. Later ones poll the platform's result, and the state
        // stays here until that is a success.
        if (!mInit)
            Prepare();
        else if (BrennkitManager.instance.ResultCode == BrennkitManager.ERetCode.eCode_Succ)
            GetStateMachine()!.ChangeState(Constants.ENABLE_FAKE_DATA ? GameStateMain.Instance : GameStateLogin.Instance, "", null);
    }

    public override void OnLeave()
    {
    }

    public override void OnFixedUpdate()
    {
    }

    private void Prepare()
    {
        BrennkitManager.instance.InitPlatform();
        GameSetting.instance.Init();
        LoadTexts(TextManager.Instance);
        ResourceLibrary.instance.Clear();
        GameTime.timeScale = 1;
        GameTime.gameSpeed = 1;
        Game.Device.KeepScreenOn();
        // Set last: if a step above throws, the state still counts as unprepared.
        mInit = true;
    }

    private static void LoadTexts(TextManager texts)
    {
        // The system's language is tried only when the one from the preferences can't be loaded.
        bool areRead = texts.LoadLanguage4Prefs() || texts.LoadLanguage(BrennkitManager.instance.GetSystemLanguage());
        // Texts that load with an empty header count as unreadable too. The notice doesn't stop
        // the preparation.
        if (!areRead || texts.GetTextHeader().Count == 0)
            DamageNotice.Show("The texts can't be read.");
    }
}
