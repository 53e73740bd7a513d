/*
 * Copies the account's current state into sign-in messages, without sending them or changing the
 * account. VerifyAccount builds the login server's message on its own, while EnterGame and
 * Reconnect both start from ForGameServer and add what sets them apart. Both read the login
 * password from the account, so it must have been stored there before either is called.
 */
using ProtoMsg;

/// <summary>The requests with which the client proves its account.</summary>
internal static class LoginRequests
{
    /// <summary>For the login server.</summary>
    public static MsgLoginVerifyAccount_ver2_CS VerifyAccount(BrennkitManager account) => new()
    {
        accType = (uint)account.loginType,
        accUserName = account.uname,
        accKey = account.uid ?? "",
        accToken = account.session,
        lastZoneId = (uint)account.zoneId,
        exeVersion = GameSetting.instance.option.mExeVersion ?? "",
        resVersion = GameSetting.instance.option.mResVersion ?? "",
        package = account.GetPackageName(),
        deviceid = PlatformUtils.GetUniqueIdentifier(),
        platType = (uint)account.platform,
        timestamp = account.timestamp,
        signature = account.signature,
        devicetoken = account.devicetoken,
        clientLang = (uint)Game.Machine.Language,
    };

    /// <summary>For the game server, with the password from the login server.</summary>
    public static MsgLoginGameVerifyAccount_CS EnterGame(BrennkitManager account)
    {
        MsgLoginGameVerifyAccount_CS login = ForGameServer(account);
        login.charId = (uint)account.charId;
        // With the package "a.b" and the channel "7" the server gets "a.b-channel.7"; without a
        // channel the name stays bare, as it does in a reconnect.
        if (!string.IsNullOrEmpty(account._Channel))
            login.package += "-channel." + account._Channel;
        return login;
    }

    /// <summary>For the game server, after a lost connection.</summary>
    public static MsgLoginGameVerifyAccount_CS Reconnect(BrennkitManager account)
    {
        MsgLoginGameVerifyAccount_CS login = ForGameServer(account);
        login.isreconn = true;
        // The key's bits matter, not its sign: -1 goes out as 4294967295 instead of raising an
        // overflow.
        login.reconnKey = unchecked((uint)account.reconnectKey);
        return login;
    }

    /// <summary>
    /// Each call makes a new message, so the callers can go on changing theirs.
    /// </summary>
    private static MsgLoginGameVerifyAccount_CS ForGameServer(BrennkitManager account) => new()
    {
        accId = account.loginId,
        accType = (uint)account.loginType,
        loginPasswd = account.loginPassword,
        accKey = account.uid ?? "",
        accUserName = account.uname,
        deviceId = PlatformUtils.GetUniqueIdentifier(),
        package = account.GetPackageName(),
        acctoken = account.session,
        pf = account.salt,
        pfkey = account.signature,
        payToken = account.keyurl,
        platType = (uint)account.platform,
    };
}
