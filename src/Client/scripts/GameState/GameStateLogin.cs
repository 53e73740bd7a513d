/// <summary>Signs the player in and chooses a server. There is no server yet, and nothing answers in its place.</summary>
public class GameStateLogin : GameState
{
    private static GameStateLogin? instance;

    protected GameStateLogin()
    {
    }

    public static GameStateLogin Instance => instance ??= new GameStateLogin();

    /// <summary>The step of the login.</summary>
    public EInitState state => EInitState.eCount;

    public override void OnEnter(string _param, Action? done) =>
        Log.Error("Nobody can sign in yet: there is no server. Start the client with Constants.ENABLE_FAKE_DATA.");

    public override void OnUpdate()
    {
    }

    public override void OnLeave()
    {
    }

    public override void OnFixedUpdate()
    {
    }

    /// <summary>The steps of a login, in their usual order. Scripts know them by number.</summary>
    public enum EInitState
    {
        eIdel,
        eCheckSDK,
        eCheckConfig,
        eAccountLogin,
        eConnectServerRandom,
        eVerifyAccount,
        eVerifyAccountOK,
        eRequestServerList,
        eRequestServerListOK,
        eCheckEXEUpdate,
        eCheckUpdate,
        eSelectZone,
        eConnectGameServer,
        eGameVerifyAccount,
        eGetGameSave,
        eGetGameData,
        ePreloadGameResource,
        eEnterNormalGame,
        eEnterTeachBattle,
        eSelectCountry,

        /// <summary>None of them: no login has begun.</summary>
        eCount,
    }
}
