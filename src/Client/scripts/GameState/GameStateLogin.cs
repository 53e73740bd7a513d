/*
 * Keeps the login as a current and a next step: OnUpdate takes over the next one, runs its entry
 * action in EnterStep, then polls in CheckStep for whatever ends it. Steps move on through the
 * state property, set by that polling, by the response handlers given to Ask, or by public methods
 * for the menu's choices. The login server is asked first, and its answer supplies the address and
 * key of the game server. The steps share the account data in BrennkitManager and the one
 * connection in NetworkManager. Refusals and lost connections park the machine in eIdel until the
 * player confirms the box.
 */
using System.Globalization;
using Protocol;
using ProtoMsg;
using static NetworkManager;

/// <summary>
/// Takes the player from the start to a session on a game server, one step a frame. The menu "login" shows how far that has
/// come, and its script moves on the steps in which the player chooses. Every failure ends in a box that leads back to the first step.
/// </summary>
public class GameStateLogin : GameState
{
    /// <summary>How many login servers are tried before an error is shown.</summary>
    public static readonly int RANDOM_TIMES = 3;

    private const string Menu = "login";
    private const string LoginTypeKey = "logintype", CountryKey = "countryindex", FirstLoginKey = "firstlogin";
    private const string BundleFolder = "Assetbundles_android/";
    /// <summary>
    /// Real seconds, counted by AwaitData from the moment eGetGameData is entered.
    /// </summary>
    private const float MostSecondsForData = 20;

    private static GameStateLogin? instance;

    /// <summary>The positions in the list of the login servers that have been tried.</summary>
    private readonly List<int> mIgnoreList = [];

    /// <summary>
    /// Two fields, so that a step can be requested anywhere but entered only in OnUpdate. They are
    /// equal while a step is waiting.
    /// </summary>
    private EInitState mState = EInitState.eCount, mNextState = EInitState.eCount;
    /// <summary>
    /// Connections begun since StartListCheck. ConnectLoginServer counts them and AwaitLoginServer
    /// holds them against RANDOM_TIMES.
    /// </summary>
    private int mConnectLSTimes;
    private string mGameServerIp = "";
    private uint mGameServerPort;
    private float mWaitResponseMsgTime;
    /// <summary>
    /// First the area the login server returns with the account, later the one the player chose in
    /// Login. OfferZone and CheckProgramVersion read it, so it must be set before their steps.
    /// </summary>
    private DtoAreaInfo mAreaData = new();
    private string resVersion = "", resUrl = "";
    private LuaBehaviour? loginScreen;
    /// <summary>
    /// True when the program check no longer holds up the login: either no update is due or the
    /// player declined it.
    /// </summary>
    private bool checkexeover;

    /// <summary>The chosen country: only its login servers are tried. 0 is any.</summary>
    private int order;

    protected GameStateLogin()
    {
    }

    /// <summary>
    /// SDKBind calls it only after a successful sign-in, so code is the success value there; a
    /// failure leads back to eCheckSDK without a call.
    /// </summary>
    public delegate void OnSDKBind(
        int code, uint acctype, string acckey, string acctoken, string accname, string package, string deviceid,
        string publickeyurl, string salt, string signature, string timestamp);

    /// <summary>The steps of a login, in their usual order. Scripts know them by number.</summary>
    public enum EInitState
    {
        /// <summary>
        /// The numeric order matters beyond the scripts: CheckStep watches ranges of steps for a
        /// lost connection, and EnterStep computes the progress bar by subtraction. A step put in
        /// between shifts both.
        /// </summary>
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
        /// <summary>
        /// Entered between eCheckConfig and eCheckSDK, although it has a number near the end. That
        /// keeps it outside the ranges in which a lost connection ends the login.
        /// </summary>
        eSelectCountry,

        /// <summary>None of them: no login has begun.</summary>
        eCount,
    }

    /// <summary>
    /// The same object serves each login, so its fields keep their values after OnLeave. What has
    /// to start fresh is reset in OnEnter, StartListCheck and AwaitAccount.
    /// </summary>
    public static GameStateLogin Instance => instance ??= new GameStateLogin();

    /// <summary>The current step. One that is set is entered in the next frame.</summary>
    public EInitState state
    {
        get => mState;
        // Only the last value set before OnUpdate counts. Setting the step that is already current
        // doesn't enter it again, which is why a retry in AwaitLoginServer calls EnterStep itself.
        set => mNextState = value;
    }

    /// <summary>Why the game's own server didn't start; null when it did, or when another one was named.</summary>
    public static string? ServerFailure { get; set; }

    private static BrennkitManager Account => BrennkitManager.instance;
    private static NetworkManager Network => NetworkManager.instance;
    private static List<ServerData> Servers => ConfigFileManager.instance.m_ConfigData.mListLoginServer;

    /// <summary>
    /// An idle connection counts as lost too, not only a failed one. AwaitLoginServer looks at
    /// eState_Error alone instead, and so keeps waiting while the connection is idle.
    /// </summary>
    private static bool IsConnectionLost => Network.state is EState.eState_Error or EState.eState_Idel;

    public override void OnEnter(string _param, Action? done)
    {
        loginScreen = GUIMgr.Instance.CreateMenu(Menu, true);
        // A screen without its script table is reported only when no content check is running.
        if (loginScreen?.GetModuleTable() is null && AssetBundleManager.Instance is not { ischecking: true })
            DamageNotice.Show($"The screen {Menu} can't be read.");
        CallScreen("ShowVersion", GameStateMain.Instance.GetVersion());
        Network.EnableAutoConnect = false;
        GUIMgr.Instance.UnlockScreen();
        // The first step is entered again even if the last login ended in it.
        (mState, mNextState) = (EInitState.eCount, EInitState.eCheckConfig);
        done?.Invoke();
    }

    /// <summary>
    /// A step is entered and checked in the same frame, so one whose condition already holds takes
    /// a single frame. A step requested during either call waits for the next frame, because
    /// CheckStep still goes by mState.
    /// </summary>
    public override void OnUpdate()
    {
        if (mNextState != mState)
        {
            mState = mNextState;
            EnterStep();
        }
        CheckStep();
    }

    public override void OnLeave()
    {
        GUIMgr.Instance.CloseMenu(Menu);
        // The closed screen counts as destroyed already, but its script can still be called.
        loginScreen?.CallFunc("ShowVelmarch");
        loginScreen = null;
        ResourceUnload.instance?.ReleaseUnusedResource();
    }

    public override void OnFixedUpdate()
    {
    }

    public int GetZoneId() => Account.zoneId;

    /// <summary>The player has chosen a zone and a character.</summary>
    /// <param name="AreaData">The zone's encoded <see cref="DtoAreaInfo"/>.</param>
    public void Login(int zoneId, int charId, byte[] AreaData)
    {
        (Account.zoneId, Account.charId) = (zoneId, charId);
        mAreaData = Codec.Decode<DtoAreaInfo>(AreaData);
        state = EInitState.eCheckEXEUpdate;
        GameSetting.instance.SaveLoginInfo();
    }

    /// <summary>The player has chosen how to sign in; -1 signs out.</summary>
    public void SDKLogin(int type)
    {
        if (type == -1)
        {
            // The screen is reset and the account emptied before eCheckSDK is entered. With type
            // 0, CheckStep stays there on platforms that wait for a choice, instead of signing in
            // again at once.
            CallScreen("ResetToStart");
            Account.Logout();
            (Account.loginType, Account.uid, Account.session) = (0, "", "");
            state = EInitState.eCheckSDK;
            return;
        }
        // The id and session belong to one way of signing in, so they are dropped when another is
        // chosen. Choosing the same type again keeps them.
        if (type != Account.loginType)
            (Account.uid, Account.session) = ("", "");
        Account.loginType = type;
        state = EInitState.eAccountLogin;
    }

    /// <summary>Signs in once more, and gives the script what it needs to bind that account.</summary>
    public void SDKBind(int type, OnSDKBind callback)
    {
        BrennkitManager account = Account;
        // Set before Login is called, so that even an immediate answer finds it. It removes itself
        // first, so a later sign-in doesn't run the binding again.
        account.onLoginDelegate = () =>
        {
            account.onLoginDelegate = null;
            if (account.ResultCode != BrennkitManager.ERetCode.eCode_Succ)
            {
                state = EInitState.eCheckSDK;
                return;
            }
            callback(
                (int)account.ResultCode, (uint)account.loginType, account.uid ?? "", account.session, account.uname,
                account.GetPackageName(), PlatformUtils.GetUniqueIdentifier(), account.keyurl, account.salt, account.signature,
                account.timestamp);
        };
        account.Login(type);
    }

    /// <summary>
    /// Goes straight to the sign-in with a given account, without the choice of type. The session
    /// is left as it is.
    /// </summary>
    public void EditorLogin(int type, int zoneId, string accKey)
    {
        (Account.loginType, Account.zoneId, Account.uid) = (type, zoneId, accKey);
        state = EInitState.eAccountLogin;
    }

    public void SelectCounty(int index)
    {
        // ConnectLoginServer compares this with each server's mServerOrder. The choice is also
        // saved, so OfferCountries can take it up in the next login without asking.
        order = index;
        Game.Preferences.Set(CountryKey, index);
        Game.Preferences.Save();
        state = EInitState.eCheckSDK;
    }

    /// <summary>
    /// Without the saved choice, OfferCountries asks again if the first-login key exists, and
    /// otherwise takes country 1.
    /// </summary>
    public void ResetCountry()
    {
        Game.Preferences.Delete(CountryKey);
        state = EInitState.eCheckConfig;
    }

    /// <summary>The script has the list of zones.</summary>
    public void OnRequestServerList()
    {
        // An answer that comes when another step is current is ignored; otherwise a late list
        // could pull the login back.
        if (mState == EInitState.eRequestServerList)
            state = EInitState.eRequestServerListOK;
    }

    /// <summary>The player goes on without the newer program.</summary>
    public void CancelUpdateVersion() => checkexeover = true;

    /// <summary>Tells the player that the server can't be reached, or why there is none, and starts over when that is confirmed.</summary>
    public void ReLogin()
    {
        // ServerFailure goes through TextMarkup.Escape because it is put into a text that the box
        // may read as markup.
        string text = ServerFailure is null
            ? TextManager.Instance.GetText(nameof(Text.login_hint7))
            : string.Format(
                CultureInfo.InvariantCulture, TextManager.Instance.GetText(nameof(Text.Login_NoServer)), TextMarkup.Escape(ServerFailure));
        GUIMgr.Instance.MessageBox(text, StartOver, null, null, null);
        // Leaving the failed step matters: CheckStep would find the same failure in each frame and
        // open another box. In eIdel it has nothing to check.
        state = EInitState.eIdel;
    }

    /// <summary>Signs out, and keeps the current language.</summary>
    public void StateChange2AccountLogin()
    {
        // Comes before the platform is looked at, so the saved login type is forgotten and the
        // language noted whichever way the sign-out takes.
        PrepareLogout(TextManager.Instance.GetCurrentLanguage().ToString());
        if (Account.platform == AccType.AccType_adr_pribe)
            Account.ExtraFunction("accountlogout");
        else
            FinishLogout();
    }

    /// <summary>Signs out, and comes back in this language.</summary>
    public void SettingAccountLogout(string language)
    {
        PrepareLogout(language);
        if (Account.platform is AccType.AccType_adr_ovra or AccType.AccType_adr_pribe)
            Account.ExtraFunction("accountlogout");
        else if (Account.platform is AccType.AccType_adr_quick or AccType.AccType_adr_qihu)
            Account.Logout();
        else
            FinishLogout();
    }

    /// <summary>Versions are decimal numbers, so 11.2 is newer than 11.18. One that is no number asks for nothing.</summary>
    internal static bool IsUpdateDue(DtoAreaInfo area, string? installed) =>
        area.isExeUpdate || ParseVersion(installed) < ParseVersion(area.exeUpdateVer);

    /// <summary>
    /// Only digits and one decimal point are accepted. "11.18" gives 11.18, which is below 11.2, so
    /// an update is due; "1.2.3" gives null, and a comparison with null is false, so none is asked
    /// for unless isExeUpdate is set.
    /// </summary>
    private static decimal? ParseVersion(string? text) =>
        decimal.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out decimal version) ? version : null;

    private static void ForgetLoginType()
    {
        Game.Preferences.Delete(LoginTypeKey);
        Game.Preferences.Save();
    }

    private static void PrepareLogout(string language)
    {
        ForgetLoginType();
        GUIMgr.Instance.targetLanguage = language;
    }

    private static void FinishLogout()
    {
        if (Account.platform is AccType.AccType_ios_kr_halvory or AccType.AccType_ios_tw_halvory)
            Account.logoutQuillonMsbOnOk();
        else
            Account.logoutMsbOnOk();
    }

    /// <summary>Scripts and tables have changed under the running client.</summary>
    private static void RestartWithNewContent()
    {
        TextManager.Instance.Clear();
        Game.Scenes.Unload("first");
        Network.Close();
        Main.StartAgain();
    }

    /// <summary>
    /// Null leaves the tip on the screen as it was, for steps that have none of their own.
    /// </summary>
    private static string? TipOf(EInitState step) => step switch
    {
        EInitState.eCheckConfig or EInitState.eCheckEXEUpdate => nameof(Text.login_hint2),
        EInitState.eAccountLogin => nameof(Text.login_hint1),
        EInitState.eConnectServerRandom => nameof(Text.login_hint10),
        EInitState.eVerifyAccount => nameof(Text.login_hint11),
        EInitState.eRequestServerList => nameof(Text.ui_zone18),
        EInitState.eSelectZone => nameof(Text.login_hint12),
        EInitState.eConnectGameServer => nameof(Text.login_hint13),
        EInitState.eGameVerifyAccount => nameof(Text.login_hint14),
        EInitState.eIdel => "",
        _ => null,
    };

    private void EnterStep()
    {
        // For example, eCheckEXEUpdate gives 1/12 and eGetGameData 7/12. Before eCheckEXEUpdate
        // the bar isn't touched, as the difference would be zero or negative.
        if (mState >= EInitState.eCheckEXEUpdate)
            CallScreen("SetProgress", (mState - EInitState.eRequestServerListOK) / 12f);
        if (TipOf(mState) is { } tip)
            CallScreen("ShowTip", TextManager.Instance.GetText(tip));
        // Steps without an entry action fall to null and are handled by CheckStep alone.
        Action? enter = mState switch
        {
            EInitState.eCheckConfig => StartListCheck,
            EInitState.eSelectCountry => OfferCountries,
            EInitState.eCheckSDK => OfferLoginTypes,
            EInitState.eAccountLogin => static () => Account.Login(Account.loginType),
            EInitState.eConnectServerRandom => ConnectLoginServer,
            EInitState.eVerifyAccount => () => Ask<MsgLoginVerifyAccount_ver2_SC>(LoginRequests.VerifyAccount(Account), OnVerifyAccount),
            EInitState.eRequestServerList => () => CallScreen("RequestServerList"),
            EInitState.eRequestServerListOK => OfferZone,
            EInitState.eCheckEXEUpdate => CheckProgramVersion,
            EInitState.eCheckUpdate => CheckContent,
            EInitState.eSelectZone => SelectZone,
            EInitState.eConnectGameServer => ConnectGameServer,
            EInitState.eGameVerifyAccount => () => Ask<MsgLoginGameVerifyAccount_SC>(LoginRequests.EnterGame(Account), OnGameVerifyAccount),
            EInitState.eGetGameData => StartWaitingForData,
            EInitState.ePreloadGameResource => () => CallScreen("PreloadGameResource"),
            EInitState.eEnterTeachBattle => () => CallScreen("StartTeachBattle"),
            _ => null,
        };
        enter?.Invoke();
    }

    private void CheckStep()
    {
        // The first matching case wins. The one for a lost connection stands before those for the
        // server steps, so a lost connection isn't mistaken for progress: in eGetGameData it goes
        // to ReLogin before AwaitData counts the open requests.
        switch (mState)
        {
            case EInitState.eCheckConfig:
                AwaitList();
                break;
            // Goes on without the player when a type is already known or the platform offers no
            // choice. OfferLoginTypes has run just before and may have set the type back to 0.
            case EInitState.eCheckSDK when Account.loginType != 0 || !LoginChannels.WaitsForChoice(Account.platform):
                state = EInitState.eAccountLogin;
                break;
            case EInitState.eAccountLogin:
                AwaitAccount();
                break;
            case EInitState.eConnectServerRandom:
                AwaitLoginServer();
                break;
            case EInitState.eCheckEXEUpdate when checkexeover:
                state = EInitState.eCheckUpdate;
                break;
            // Also true when no check was started, as with an empty resUrl, so the login then goes
            // on in the same frame's check.
            case EInitState.eCheckUpdate when AssetBundleManager.Instance is not { ischecking: true }:
                state = EInitState.eSelectZone;
                break;
            // Up to the last step: during the login nothing else reports a lost connection.
            case (>= EInitState.eVerifyAccount and <= EInitState.eRequestServerList)
                or (>= EInitState.eSelectZone and <= EInitState.eEnterNormalGame and not EInitState.eGetGameSave) when IsConnectionLost:
                ReLogin();
                break;
            case EInitState.eVerifyAccountOK:
                state = EInitState.eRequestServerList;
                break;
            case EInitState.eConnectGameServer when Network.state == EState.eState_Connected:
                state = EInitState.eGameVerifyAccount;
                break;
            case EInitState.eGetGameData:
                AwaitData();
                break;
            // The screen is tested first because HasFinishedTeachBattle also answers false without
            // one, which would look like a player who still has the teach battle ahead. Only a
            // player who has finished it must wait for the city to load.
            case EInitState.ePreloadGameResource when loginScreen != null:
                if (!HasFinishedTeachBattle() || ScriptHost.Call("maincity.IsAllLoaded") is [true, ..])
                    state = EInitState.eEnterNormalGame;
                break;
            case EInitState.eEnterNormalGame when loginScreen != null:
                if (HasFinishedTeachBattle())
                    GetStateMachine()!.ChangeState(GameStateMain.Instance, "", null);
                else
                    state = EInitState.eEnterTeachBattle;
                break;
        }
    }

    private void StartOver() => state = EInitState.eCheckConfig;

    /// <summary>
    /// Each login starts here, after a failure as well, so what the previous attempt left must be
    /// undone before the list is fetched. The count of tries restarts here too.
    /// </summary>
    private void StartListCheck()
    {
        // A login that failed at the game server has left its connection and its cipher behind.
        Network.EnableAutoConnect = false;
        Network.Close();
        Network.EncryptKey = null;
        CallScreen("ResetToStart");
        ConfigFileManager.instance.StartCheckConf();
        mConnectLSTimes = 0;
    }

    private void AwaitList()
    {
        ConfigFileManager list = ConfigFileManager.instance;
        // The check of the list is driven from here, one Update a frame, and its result is read
        // right after.
        list.Update();
        if (list.CheckConfError() is { } error)
        {
            // Why the game's own server didn't start has been logged.
            if (ServerFailure is null)
                Log.Warning("The login list can't be downloaded: " + error);
            ReLogin();
            list.FinishCheckConf(forceFinish: false);
        }
        else if (list.CheckConfEnd())
        {
            // A downloaded list that can't be parsed is replaced by the local one, so the login
            // can still go on.
            if (!list.ParseConfData(forceLocal: false))
                list.ParseConfData(forceLocal: true);
            list.FinishCheckConf(forceFinish: false);
            state = LoginChannels.HasCountries(Account.platform) ? EInitState.eSelectCountry : EInitState.eCheckSDK;
        }
    }

    private void OfferCountries()
    {
        if (loginScreen == null)
            return;
        (bool wasHereBefore, bool hasChosen) = (Game.Preferences.Has(FirstLoginKey), Game.Preferences.Has(CountryKey));
        DebugUtils.Log($"{FirstLoginKey}:{wasHereBefore} {CountryKey}:{hasChosen}");
        // Three cases: someone new gets country 1 without a question, someone who has chosen gets
        // the saved country, and only someone who has been here but has no saved choice is asked.
        if (!wasHereBefore || hasChosen)
            SelectCounty(Game.Preferences.GetInt(CountryKey, 1));
        else
            CallScreen("SelectCountry", ConfigFileManager.instance.m_ConfigData.DescribeCountries());
    }

    private void OfferLoginTypes()
    {
        if (LoginChannels.ScreenFunction(Account.platform) is not { } function)
            return;
        if (LoginChannels.UsesAccountPlatform(Account.platform))
            Account.loginType = 0;
        // A result left from an earlier sign-in would otherwise end eAccountLogin before the new
        // one has answered.
        Account.ResultCode = BrennkitManager.ERetCode.eCode_None;
        CallScreen(function);
    }

    private void AwaitAccount()
    {
        if (Account.ResultCode == BrennkitManager.ERetCode.eCode_Succ)
        {
            // A new sign-in may try each server again. The positions must not outlive the list
            // they refer to, which may have been fetched anew.
            mIgnoreList.Clear();
            state = EInitState.eConnectServerRandom;
        }
        else if (Account.ResultCode != BrennkitManager.ERetCode.eCode_None)
        {
            // The way of signing in that failed isn't tried again unasked.
            int failedType = Account.loginType;
            GameSetting.instance.LoadLoginInfo();
            // If type 3 failed and the loaded type is 2, the login can go on with 2; if it is 3
            // again, it becomes 0, so that eCheckSDK can wait for a choice instead of failing in a
            // circle.
            if (Account.loginType == failedType)
                Account.loginType = 0;
            ForgetLoginType();
            Account.ResultCode = BrennkitManager.ERetCode.eCode_None;
            state = EInitState.eCheckSDK;
        }
    }

    private void ConnectLoginServer()
    {
        IEnumerable<int> untried = Enumerable.Range(0, Servers.Count).Except(mIgnoreList);
        // With four servers of order 2, 2, 1, 2, position 1 already tried and country 2 chosen,
        // positions 0 and 3 remain. With country 0 it would be 0, 2 and 3.
        int[] candidates = [.. untried.Where(i => order == 0 || Servers[i].mServerOrder == order)];
        if (candidates.Length == 0)
        {
            DebugUtils.Log("server info is invalid!");
            Fail();
            return;
        }
        int chosen = candidates[GameRandom.Range(0, candidates.Length)];
        Network.Close();
        Network.ConnectServer(Servers[chosen].mServerIp, Servers[chosen].mServerPort);
        mConnectLSTimes++;
        // Noted when the attempt begins, not when it fails, so that the retry draws among the
        // others.
        mIgnoreList.Add(chosen);
    }

    private void AwaitLoginServer()
    {
        if (Network.state == EState.eState_Connected)
            state = EInitState.eVerifyAccount;
        else if (Network.state == EState.eState_Error && mConnectLSTimes < RANDOM_TIMES && mIgnoreList.Count < Servers.Count)
            EnterStep();
        else if (Network.state == EState.eState_Error)
            ReLogin();
    }

    private void OnVerifyAccount(MsgLoginVerifyAccount_ver2_SC response)
    {
        if (response.code != 0)
        {
            GameSetting.instance.LoadLoginInfo();
            ForgetLoginType();
            ShowRefusal(response.code, response.forbid);
            return;
        }
        // An account without a last area gets an empty one, so the later steps need no test for
        // null. OfferZone then falls back to the zone in Account.
        mAreaData = response.lastAreaInfo ?? new DtoAreaInfo();
        if (mAreaData.zonelist is [var zone, ..])
            (Account.zoneId, Account.zoneName) = ((int)zone.zoneId, zone.zoneName);
        resVersion = mAreaData.resVersion;
        // Removing the folder before adding it makes the address end in it exactly once, whether
        // or not the server included it. Empty stays empty, which tells CheckContent to skip the
        // check.
        resUrl = mAreaData.resUpdateUrl.Length > 0 ? mAreaData.resUpdateUrl.Replace(BundleFolder, "") + BundleFolder : "";
        state = EInitState.eVerifyAccountOK;
        CallScreen("StartNotice", response.notice, GameVersion.EXE);
    }

    private void OfferZone()
    {
        uint zoneId = mAreaData.zonelist is [var zone, ..] ? zone.zoneId : (uint)Account.zoneId;
        CallScreen("ShowLogin", zoneId, Account.uid, Account.loginType, Account.uname);
    }

    private void CheckProgramVersion()
    {
        DebugUtils.Log($"updateText:{mAreaData.updateText} exeUpdateUrl:{mAreaData.exeUpdateUrl} isExeUpdate:{mAreaData.isExeUpdate}");
        // Set anew on each entry, so a refusal from an earlier login doesn't count for this one.
        // When an update is due, the login stays in this step until CancelUpdateVersion is called.
        checkexeover = !IsUpdateDue(mAreaData, GameSetting.instance.option.mExeVersion);
        if (!checkexeover)
            ScriptHost.Call("UpdateVersion.Show", mAreaData.updateText, mAreaData.exeUpdateUrl, mAreaData.isExeUpdate);
    }

    private void CheckContent()
    {
        AssetBundleManager bundles = AssetBundleManager.Instance!;
        // The handlers are attached before CheckAssets starts, so that they see its first report.
        // SelectZone calls ClearDelegate once the step is over.
        bundles.onCheckPercent += part =>
        {
            CallScreen("SetProgress", part);
            string tip = TextManager.Instance.GetText(nameof(Text.update_ui8));
            CallScreen("ShowTip", string.Format(CultureInfo.InvariantCulture, tip, part, bundles.GetTotalSize()));
        };
        bundles.isChecking += isChecking =>
        {
            // Both fields are set below because setting state alone would leave eCheckUpdate
            // current: CheckStep would see the check finished and request eSelectZone.
            if (!isChecking && bundles.needReload)
            {
                // Nothing more is to happen in what is left of this run.
                (mState, mNextState) = (EInitState.eIdel, EInitState.eIdel);
                RestartWithNewContent();
            }
        };
        bundles.SetVersion(resVersion);
        if (resUrl.Length > 0)
            bundles.CheckAssets(resUrl);
    }

    private void SelectZone()
    {
        AssetBundleManager.Instance?.ClearDelegate();
        Ask<MsgLoginSelectZone_SC>(new MsgLoginSelectZone_CS { zoneId = (uint)Account.zoneId }, OnSelectZone);
    }

    private void OnSelectZone(MsgLoginSelectZone_SC response)
    {
        if (response.code != 0)
        {
            ShowRefusal(response.code, forbid: 0);
            return;
        }
        // Tested before anything of the answer is kept, so an unusable key never reaches the
        // connection.
        if (!AES.IsUsable(response.encryptKey))
        {
            Log.Warning("The server asks for encryption, but its key is unusable.");
            Fail();
            return;
        }
        (Account.loginId, Account.loginPassword) = (response.accId, response.loginPasswd);
        // Set after the login server's last answer and before the game server is connected.
        // StartListCheck takes it away again, so the talk with a login server begins without it.
        Network.EncryptKey = response.encryptKey;
        (mGameServerIp, mGameServerPort) = (response.ip, response.port);
        state = EInitState.eConnectGameServer;
    }

    private void ConnectGameServer()
    {
        // The login server's connection is given up first, since both servers use the same
        // NetworkManager. Reconnecting is allowed only from here on.
        Network.Close();
        Network.ConnectServer(mGameServerIp, mGameServerPort.ToString(CultureInfo.InvariantCulture));
        Network.EnableAutoConnect = true;
    }

    private void OnGameVerifyAccount(MsgLoginGameVerifyAccount_SC response)
    {
        if (response.code != 0)
        {
            ShowRefusal(response.code, response.forbid);
            return;
        }
        // Keeps the bits and accepts the whole range: 4294967295 becomes -1 instead of raising an
        // overflow.
        Account.reconnectKey = unchecked((int)response.reconnKey);
        // First: a script that fails must not hold up the login.
        state = EInitState.eGetGameData;
        // Called while the old step is still current, so requests the script sends in this call
        // are already counted when AwaitData first looks. Sent later, they could be missed by a
        // count of 0.
        CallScreen("RequestData");
        Network.Request(new MsgFreshClientDevicetokenRequest { devicetoken = Account.devicetoken });
        CrashReports.NoteZone(Account.zoneId, Account.zoneName);
    }

    private void StartWaitingForData()
    {
        mWaitResponseMsgTime = 0;
        DebugUtils.Log($"Waiting for the responses to {Network.resMapCount()} requests.");
    }

    private void AwaitData()
    {
        mWaitResponseMsgTime += GameTime.realDeltaTime;
        // The count is tested before the time, so data that is complete goes through even in a
        // frame that passes the limit. With one request open, 19.8 seconds plus a frame of 0.5
        // leads to ReLogin.
        if (Network.resMapCount() == 0)
            state = EInitState.ePreloadGameResource;
        else if (mWaitResponseMsgTime > MostSecondsForData)
            ReLogin();
    }

    /// <summary>
    /// A missing screen or a script that returns nothing counts as not finished.
    /// </summary>
    private bool HasFinishedTeachBattle() => CallScreen("HasFinishedTeachBattle") is [true, ..];

    /// <summary>Sends a request of the login. A response that can't be decoded fails the login: the step would wait for ever.</summary>
    private void Ask<TResponse>(Contract request, Action<TResponse> onResponse) where TResponse : Contract, new() =>
        Network.Request(request, data =>
        {
            TResponse response;
            try
            {
                response = Codec.Decode<TResponse>(data);
            }
            catch (InvalidDataException failure)
            {
                Log.Warning(failure.Message);
                Fail();
                return;
            }
            // Stands outside the try, so that an InvalidDataException from the handler isn't taken
            // for a response that can't be decoded.
            onResponse(response);
        });

    /// <summary>Closes at once, so that neither a reconnect nor another response brings a second box.</summary>
    private void ShowRefusal(uint code, uint forbid)
    {
        Network.Close();
        Network.ErrorCodeHandler(code, StartOver, forbid);
        state = EInitState.eIdel;
    }

    /// <summary>
    /// For failures found while the connection may still be open. It is closed first, so nothing
    /// more arrives behind the box.
    /// </summary>
    private void Fail()
    {
        Network.Close();
        ReLogin();
    }

    /// <summary>
    /// Does nothing and returns null when there is no screen, so steps and late callbacks may call
    /// it at any time. A closed screen counts as none here, which is why OnLeave calls the script
    /// directly.
    /// </summary>
    private object?[]? CallScreen(string function, params object?[] arguments) =>
        loginScreen != null ? loginScreen.CallFunc(function, arguments) : null;
}
