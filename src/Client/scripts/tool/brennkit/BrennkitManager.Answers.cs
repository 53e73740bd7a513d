/*
 * Turns the publisher's responses into the manager's state and into steps of the game. Most are
 * JSON objects: Parse reads them, TryReadCode takes out the code, and the handler stores it in
 * mResultCode, which the request methods reset and the game states poll. Logout, exit and error
 * responses are bare strings that are compared directly. A login also stores the account, calls
 * onLoginDelegate and, outside the init and login states, sends the session to the game server.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using ProtoMsg;

/// <summary>The responses of the publisher's services, forwarded by <see cref="BrennkitCallback"/>.</summary>
public partial class BrennkitManager
{
    private const string ShareMenu = "ShareUnion";

    public void OnInitCallback(string _param)
    {
        JsonObject answer = Parse(_param);
        if (!TryReadCode(answer, out int code))
            return;
        // Only the key's presence counts, not its value: {"code":1,"no_wexin":0} still stores 1.
        Game.Preferences.Set("no_wexin", answer.ContainsKey("no_wexin") ? 1 : 0);
        Log.Info("OnInitCallback:" + code);
        mResultCode = (ERetCode)code;
        // Once this is true, InitPlatform reports success without asking the publisher again. A
        // later response with another code sets it back to false.
        mPlatformInited = code == (int)ERetCode.eCode_Succ;
    }

    public void OnLoginCallback(string _param)
    {
        // Unlocking comes before parsing, so a malformed response, which throws, or one without a
        // code can't leave the screen locked.
        GUIMgr.Instance.UnlockScreen();
        JsonObject answer = Parse(_param);
        // The device token and the channel are taken before the code is looked at, so a failed
        // login updates them as well. A missing token keeps the old one.
        devicetoken = Text(answer, "devicetoken") ?? devicetoken;
        if (Text(answer, "_channel") is { } channel)
        {
            _Channel = channel;
            Log.Info("OnLoginCallback channel:" + channel);
        }
        if (!TryReadCode(answer, out int code))
            return;
        Log.Info("OnLoginCallback:" + code);
        // The account is stored before the result and the delegate, so whoever reacts to either
        // already reads the new uid and session.
        if (code == (int)ERetCode.eCode_Succ)
            TakeAccount(answer);
        mResultCode = (ERetCode)code;
        onLoginDelegate?.Invoke();
        if (!Main.Instance.IsInInitState() && !Main.Instance.IsInLoginState())
            TellServerOfSession();
    }

    public void OnInitServerCallback(string _param)
    {
        if (TryReadCode(Parse(_param), out int code))
            mResultCode = (ERetCode)code;
    }

    /// <summary>
    /// The routines run on Main because the manager is no component. Words other than these three
    /// are ignored.
    /// </summary>
    public void OnLogoutCallback(string _param)
    {
        if (_param == "ovra")
            Main.Instance.StartRoutine(logoutProcess());
        else if (_param is "Quillon" or "normal")
            Main.Instance.StartRoutine(logoutQuillonProcess());
    }

    /// <summary>
    /// Locks the screen for the second before the return to the login, so the player can't act in
    /// between.
    /// </summary>
    public IEnumerator<Wait?> logoutProcess()
    {
        GUIMgr.Instance.LockScreen();
        yield return Wait.Seconds(1);
        logoutMsbOnOk();
    }

    public IEnumerator<Wait?> logoutQuillonProcess()
    {
        GUIMgr.Instance.LockScreen();
        yield return Wait.Seconds(1);
        logoutQuillonMsbOnOk();
    }

    /// <summary>Keeps what the player wants next time, and goes back to the login.</summary>
    public void logoutMsbOnOk()
    {
        // A player who hasn't chosen another language keeps the current one.
        if (!string.IsNullOrEmpty(GUIMgr.Instance.targetLanguage))
            GameSetting.instance.option.mLanguage = GUIMgr.Instance.targetLanguage;
        // Saving must follow the language change above, or the choice would not be in the saved
        // options.
        GameSetting.instance.SaveOption();
        GameSetting.instance.ClearLoginInfo();
        GameSetting.instance.SaveLoginInfo();
        // Clears the old result before the login state returns; otherwise its polling could take
        // an earlier success for a new one.
        mResultCode = ERetCode.eCode_None;
        NetworkManager.instance.BackToLogin();
    }

    public void logoutQuillonMsbOnOk() => logoutMsbOnOk();

    public void OnSocialCallback(string _param)
    {
        if (!TryReadCode(Parse(_param), out int code))
            return;
        mResultCode = (ERetCode)code;
        // The share menu is told only of a success, and only if it is found. The listeners below
        // get the raw document for any code.
        if (code == (int)ERetCode.eCode_Succ)
            GUIMgr.Instance.FindMenu(ShareMenu)?.CallFunc("SocialCallback");
        GUIMgr.Instance.onSocialCallback?.Invoke(_param);
    }

    /// <summary>The publisher has agreed to quit, or leaves the confirmation to the game's own dialog.</summary>
    public void OnExitCallback(string _param)
    {
        // For these two, an empty string opens the scripts' dialog, "exit" quits, and anything
        // else does nothing.
        if (mPlatform is AccType.AccType_adr_quick or AccType.AccType_adr_qihu)
        {
            if (_param.Length == 0)
                ScriptHost.Call("ShowExit");
            else if (_param == "exit")
                Game.Quit();
        }
        else if (mPlatform == AccType.AccType_adr_pribe && _param.Length > 0)
        {
            // An empty string doesn't get here: for this platform it falls through to the plain
            // quit below.
            ScriptHost.Call("ExitGame");
        }
        else
        {
            Game.Quit();
        }
    }

    public void OnSDKErrorCallback(string _param)
    {
        // Picks the name of a text, which GetText then looks up; an unknown code shows nothing.
        // The global prefix is needed because the method Text hides the class of that name here.
        string? text = _param switch
        {
            "90001" => nameof(global::Text.login_error_google1),
            "90002" => nameof(global::Text.login_error_google2),
            "90003" => nameof(global::Text.login_error_google3),
            _ => null,
        };
        if (text is not null)
            GUIMgr.Instance.MessageBox(TextManager.Instance.GetText(text), null, null, null, null);
    }

    /// <summary>The publisher waits for the manager: that it can be called says that it is there.</summary>
    public void OnWakeupCallback(string _param)
    {
    }

    /// <summary>
    /// Valid JSON that is no object, such as [1] or null, becomes an empty object, which
    /// TryReadCode then refuses. Malformed or empty text throws.
    /// </summary>
    private static JsonObject Parse(string document) => JsonNode.Parse(document) as JsonObject ?? [];

    /// <summary>
    /// A number and a string read alike: 1 and "1" both give "1". A missing key and a JSON null
    /// both give null.
    /// </summary>
    private static string? Text(JsonObject answer, string key) => answer[key]?.ToString();

    /// <summary>Every response has a code; without one it is meaningless.</summary>
    private static bool TryReadCode(JsonObject answer, out int code)
    {
        code = 0;
        if (Text(answer, "code") is not { } text)
        {
            Log.Info("callback format is invalid!");
            return false;
        }
        // Text that is no whole number, such as "ok", throws here instead of returning false.
        code = int.Parse(text, CultureInfo.InvariantCulture);
        return true;
    }

    /// <summary>
    /// Without a value, uid and uname become empty, while the other fields keep what they hold, so
    /// a response may leave those out.
    /// </summary>
    private void TakeAccount(JsonObject answer)
    {
        uid = Text(answer, "uid") ?? "";
        uname = Text(answer, "uname") ?? "";
        session = Text(answer, "session") ?? session;
        keyurl = Text(answer, "keyurl") ?? keyurl;
        salt = Text(answer, "salt") ?? salt;
        signature = Text(answer, "signature") ?? signature;
        timestamp = Text(answer, "timestamp") ?? timestamp;
        if (Text(answer, "logintype") is { } type)
            loginType = int.Parse(type, CultureInfo.InvariantCulture);
    }

    /// <summary>The publisher renewed the session while the player was playing.</summary>
    private void TellServerOfSession() =>
        NetworkManager.instance.Request(
            (uint)MsgCategory.Client, (uint)ClientTypeId.Client.MsgUpdateAccessDataRequest,
            new MsgUpdateAccessDataRequest { acctoken = session, pf = salt, pfkey = signature, payToken = keyurl }, null, false);
}
