/*
 * Checks the login from the first screen to the city, with a real client and a local server joined
 * by a relay. The relay records the messages that pass and can change, cut or swallow them, by
 * Change, Once or Tamper, which have to be set before the message in question passes. BeginClient
 * starts the client, and the tests then press start themselves or use SignIn or TryToSignIn.
 * FramesUntil drives the game up to a given login step or box. Most failures end in
 * AssertToldAndLedBack, which expects a message and a way back in.
 */
using System.Globalization;
using Protocol;
using ProtoMsg;
using Step = GameStateLogin.EInitState;

namespace Client.Tests;

public class LoginTests : RelayTest
{
    /// <summary>Every frame of a login, each lost whole, cut in the middle, or followed by the end of the connection.</summary>
    public static MatrixTheoryData<string, double> Cuts =>
        new(["1/30", "1/31", "1/42", "1/43", "1/44", "1/45", "1/50", "1/51", "1/61", "1/62", "2/11", "2/12", "2/1802"], [0, 0.5, 1]);

    [Fact]
    public void EnterLeadsIntoTheCityWithNameMoneyAndTimeFromTheServer()
    {
        // Three days between the clocks leave no doubt whose time the client shows, as the check
        // below allows just 60 seconds.
        ServerClock.Advance(TimeSpan.FromDays(3));
        // The account is prepared under this machine's id before the client connects, so that the
        // login finds it instead of making a new one. The 5 is added to the 8,000 that a new
        // account has.
        Server.Run(static zone =>
        {
            LocalServer.Account account = zone.FindOrRegister(Game.Machine.Id).Account;
            account.Name = "Hilda";
            account.AddMoney(MoneyType.MoneyType_Food, 5);
        });
        BeginClient();
        FramesUntil(static () => LoginStep == Step.eRequestServerListOK);
        Assert.Equal(("Greenvale", "Hilda"), (Shown("login", "choice/zone/name"), Shown("login", "choice/zone/character")));
        Assert.Equal(TextOf("Login_LocalNotice"), Shown("login", "notice/text"));

        // Not while it is meant for the console.
        Menus.ToggleLuaConsole();
        Tap(Key.Enter);
        Frames(5);
        Assert.Equal(Step.eRequestServerListOK, LoginStep);
        Menus.ToggleLuaConsole();

        Tap(Key.Enter);
        FramesUntil(static () => Main.Instance.IsInMainState());

        Assert.Null(Menus.FindMenu("login"));
        Assert.Equal(("Hilda", "8,005"), (Shown("MainCityUI", "player/name"), Shown("MainCityUI", "food/number")));
        Assert.InRange(GameTime.GetSecTime() - ServerClock.GetUtcNow().ToUnixTimeSeconds(), -60, 60);
    }

    [Fact]
    public void ASecondThatBeginsWhileTheServersTimeIsOnItsWayIsNoDifference()
    {
        ServerClock.Stop();
        // The clock stands still except for this second, which passes after the server has written
        // its answer. A client that compared the answer with the time of its arrival would be one
        // second behind.
        Relay.Change<MsgServerGameTimeResponse>(_ => ServerClock.Advance(TimeSpan.FromSeconds(1)));
        BeginClient();
        GameTime.DeviceClock = ServerClock;
        SignIn();
        Assert.Equal(ServerClock.GetUtcNow().ToUnixTimeSeconds(), GameTime.GetSecTime());
    }

    [Fact]
    public void MoneyThatTheServerPushesRollsUp()
    {
        StartClient();
        // The push carries the new total of 20,000, not the amount to add.
        OnServer(static player => player.Push(
            new MsgFreshMoneyPush { money = new() { money = { new() { type = (uint)MoneyType.MoneyType_Food, value = 20_000 } } } }));
        FramesUntil(static () => Shown("MainCityUI", "food/number") != "8,000");
        Frames(10);
        // Ten frames after the first change the number must be strictly between the old and the
        // new total.
        Assert.InRange(int.Parse(Shown("MainCityUI", "food/number")!, CultureInfo.InvariantCulture), 8_001, 19_999);
        Frames(30);
        Assert.Equal("20,000", Shown("MainCityUI", "food/number"));
    }

    [Fact]
    public void AServerThatAnswersWithTheLeastLetsThePlayerIn()
    {
        Relay.Tamper = static frame =>
        {
            // An empty body decodes to a message with default values. The client thus learns of no
            // zone, and the relay has to put the real id into its request 44, or the server would
            // refuse it.
            if (frame.Message.type_id is 31 or 43 or 62 or 12)
                frame.Message.message = [];
            else if (frame.Message.type_id == 44)
                frame.Change<MsgLoginSelectZone_CS>(static request => request.zoneId = LocalServer.Zone.Id);
        };
        StartClient();
        Assert.Equal((TextOf("Player_Name"), "0"), (Shown("MainCityUI", "player/name"), Shown("MainCityUI", "gems/number")));
    }

    [Theory]
    [InlineData(31, RequestCode.Code_Login_AccKeyEmpty)]
    [InlineData(43, RequestCode.Code_Login_ZoneMaintain)]
    [InlineData(45, RequestCode.Code_Login_ZoneNotExist)]
    [InlineData(51, RequestCode.Code_Login_PasswdIncorrect)]
    public void ARefusalIsToldAndLeadsBack(uint response, RequestCode code)
    {
        Relay.Once(1, response, frame =>
        {
            // The same message type carries the code in all four responses, which works as long as
            // they have the code in the same field.
            frame.Message.message = Codec.Encode(new MsgLoginSelectZone_SC { code = (uint)code });
            // The whole frame arrives and then the connection ends. The player must be told of the
            // refusal, not of the lost connection.
            frame.CutAfter = 1;
        });
        BeginClient();
        TryToSignIn();
        AssertToldAndLedBack(TextOf(code.ToString()));
    }

    [Theory]
    [InlineData(106, "Your account is banned until {0}.")]
    [InlineData(4016, "The server has refused that (code 4016).")]
    [InlineData(12345, "(system error: code=12345)")]
    public void BansTellTheirEndAndUnknownCodesTheirNumber(uint code, string text)
    {
        const uint end = 2_000_000_000;
        // All three cases get an end of the ban, but the text for the ban alone has a place for
        // it.
        Relay.Change<MsgLoginVerifyAccount_ver2_SC>(response => (response.code, response.forbid) = (code, end));
        BeginClient();
        // Formatted in the local time zone, as the player is to see it.
        string date = DateTimeOffset.FromUnixTimeSeconds(end).ToLocalTime().ToString("yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture);
        AssertToldAndLedBack(text.Replace("{0}", date));
    }

    [Theory]
    [InlineData("list")]
    [InlineData("list's servers")]
    [InlineData("login server")]
    [InlineData("game server")]
    [InlineData("game server's port")]
    [InlineData("cipher")]
    [InlineData("account's response")]
    [InlineData("zone list")]
    public void WhatIsDownOrUnusableIsToldAndLeadsBack(string broken)
    {
        string list = Relay.List!;
        // No list at all, a list without servers, or one whose server can't be reached.
        Relay.List = broken switch { "list" => null, "list's servers" => "<html/>", "login server" => Relay.ListOf(0, "none"), _ => list };
        // These faults are made in the relay: ports outside 1 to 65535, an initialisation vector
        // one byte short, and bodies that can't be decoded.
        Action? spoil = broken switch
        {
            "game server" => () => Relay.Change<MsgLoginSelectZone_SC>(static ticket => ticket.port = 0),
            "game server's port" => () => Relay.Change<MsgLoginSelectZone_SC>(static ticket => ticket.port = 70_000),
            "cipher" => () => Relay.Change<MsgLoginSelectZone_SC>(static ticket => ticket.encryptKey!.iv!.data.RemoveAt(0)),
            "account's response" => () => Relay.Once(1, 31, static frame => frame.Message.message = [0xFF]),
            "zone list" => () => Relay.Once(1, 43, static frame => frame.Message.message = [0xFF]),
            _ => null,
        };
        spoil?.Invoke();
        BeginClient();
        TryToSignIn();

        // Message 50 opens the login at the game server, so none of these faults may let the
        // client get that far.
        Assert.DoesNotContain(Relay.Seen, static message => message.type_id == 50);
        Assert.Equal(broken is "list" or "cipher" or "account's response" ? 1 : 0, TakeProblems().Length);
        // The way back signs in again and needs a usable list, so the good one is restored first.
        Relay.List = list;
        AssertToldAndLedBack(TextOf("login_hint7"));
    }

    [Fact]
    public void WhyTheGamesOwnServerDidNotStartIsTold()
    {
        const string reason = "Access to the path '/data/Server' is denied.";
        // With no list named the game relies on its own server, whose failure is then set by hand.
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        BeginClient();
        GameStateLogin.ServerFailure = reason;
        FramesUntil(static () => BoxText is not null);
        Assert.Contains(reason, BoxText);
    }

    [Theory]
    [InlineData(2, 2)]
    [InlineData(5, 3)]
    public void AtMostThreeLoginServersAreTriedEachOnce(int listed, int tried)
    {
        Relay.List = Relay.ListOf([.. Enumerable.Range(0, listed).Select(static i => $"port{i}")]);
        using LogCapture log = Log.Capture();
        BeginClient();
        TryToSignIn();
        // Attempts are counted by the text of their log lines, so a change to that wording has to
        // be made here too.
        string[] attempts = [.. log.Lines.Select(static line => line.Text).Where(static text => text.Contains("connect ip:"))];
        // As many different lines as lines means that no server was tried twice.
        Assert.Equal((tried, tried), (attempts.Length, attempts.Distinct().Count()));
    }

    [Theory]
    [MemberData(nameof(Cuts))]
    public void ACutNeverStrandsThePlayer(string address, double part)
    {
        uint[] ids = [.. address.Split('/').Select(uint.Parse)];
        // The first number and the message type pick the frame. The part is the share of it that
        // gets through before the connection ends.
        Relay.Once(ids[0], ids[1], frame => frame.CutAfter = part);
        BeginClient();
        TryToSignIn();
        // Tamper becomes null once the cut has happened. Without this wait a slow frame could be
        // cut during the checks below.
        FramesUntil(() => Relay.Tamper is null);

        // Before the game server has let the player in, the login starts over; from then on the client reconnects.
        bool isResumed = address is "1/61" or "1/62" or "2/11" or "2/12" or "2/1802" || (part == 1 && address is "1/45" or "1/51");
        // A cut at 1/45 shows the difference: at 0.5 the ticket for the game server is lost and
        // the login starts over, at 1 it has arrived whole and the client goes on by itself.
        if (!isResumed)
            AssertToldAndLedBack(TextOf("login_hint7"));
        bool isAnswered = false;
        // The city alone could be left standing on a dead connection. An answer to a new request
        // proves that it works.
        Network.Request(new MsgServerGameTimeRequest(), _ => isAnswered = true);
        FramesUntil(() => isAnswered);
        Assert.Null(BoxText);
        Assert.Equal("150", Shown("MainCityUI", "gems/number"));
    }

    [Fact]
    public void AConnectionLostWhileTheCityLoadsIsToldToo()
    {
        BeginClient();
        PressStart();
        FramesUntil(static () => LoginStep == Step.ePreloadGameResource);
        // Reports the failed reconnection directly, just while the city is being loaded.
        Network.reconnectFail();
        AssertToldAndLedBack(TextOf("login_hint7"));
        // The interrupted loading and the repeated one together must leave a single city.
        Assert.Single(Game.SceneGraph.FindComponents<MainCity>());
    }

    [Fact]
    public void DataThatDoNotComeInTwentySecondsFailTheLogin()
    {
        // The response vanishes while the connection stays open, so nothing but the time limit can
        // end the waiting.
        Relay.Once(2, 12, static frame => frame.Replacement = []);
        BeginClient();
        PressStart();
        // A relay that hasn't swallowed this login's response yet would take the next login's.
        FramesUntil(() => LoginStep == Step.eGetGameData && Relay.Tamper is null);
        // A single frame of 21 seconds passes the limit without a real wait.
        Game.Frame(21);
        AssertToldAndLedBack(TextOf("login_hint7"));
    }

    /// <summary>
    /// Compared with 11.18, "11.2" is newer and "11.100" older, since it equals 11.1. Text that is
    /// no number makes an update due only when it is forced.
    /// </summary>
    [Theory]
    [InlineData("11.2", false, true)]
    [InlineData("11.100", false, false)]
    [InlineData("", false, false)]
    [InlineData("soon", false, false)]
    [InlineData("soon", true, true)]
    public void VersionsAreComparedAsDecimalNumbers(string offered, bool isForced, bool isDue) =>
        Assert.Equal(isDue, GameStateLogin.IsUpdateDue(new DtoAreaInfo { exeUpdateVer = offered, isExeUpdate = isForced }, "11.18"));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAnUpdateThatIsNotForcedCanBePutOff(bool isForced)
    {
        Relay.Change<MsgLoginGetZoneListInfo_SC>(list => (list.myAreaInfo[0].exeUpdateVer, list.myAreaInfo[0].isExeUpdate) = ("99", isForced));
        BeginClient();
        TryToSignIn();
        Assert.StartsWith(TextOf(isForced ? "Login_UpdateForced" : "Login_UpdateOffered"), BoxText);
        // Cancel quits the game if the update is forced. Otherwise the login carries on into the
        // city.
        ScriptHost.Call("MessageBox.Cancel");
        Assert.Equal(isForced, Game.HasQuit);
        if (!isForced)
            FramesUntil(static () => Main.Instance.IsInMainState());
    }

    [Fact]
    public void ThePlayerCanChooseAnotherZone()
    {
        // The zone is added on the way to the client and the server doesn't know it, hence the
        // refusal at the end.
        Relay.Change<MsgLoginGetZoneListInfo_SC>(static list => list.allAreaInfo[0].zonelist.Add(new() { zoneId = 9, zoneName = "Far" }));
        BeginClient();
        FramesUntil(static () => LoginStep == Step.eRequestServerListOK);
        Frames(15);
        Click("login", "choice/zone/next");
        Assert.Equal(("Far", TextOf("Login_NewCharacter")), (Shown("login", "choice/zone/name"), Shown("login", "choice/zone/character")));
        Click("login", "choice/start");
        AssertToldAndLedBack(TextOf("Code_Login_ZoneNotExist"));
    }

    [Fact]
    public void AChannelWithCountriesWaitsForThePlayersChoices()
    {
        Game.Preferences.Set("firstlogin", 1);
        BeginClient();
        BrennkitManager.instance.platform = AccType.AccType_ios_india;
        FramesUntil(static () => LoginStep == Step.eCheckConfig);
        // The two script functions have to be in place before the step that calls them, so they
        // are defined while the client is still checking its configuration.
        Run("function login.SelectCountry(list) countries = list end function login.ShowTmgp() asked = true end");
        FramesUntil(static () => LoginStep == Step.eSelectCountry);
        Assert.Equal("N;1", Run("return countries"));

        GameStateLogin.Instance.SelectCounty(1);
        // Ten frames later the login still stands at this step, as it waits for SDKLogin.
        Frames(10);
        Assert.Equal((Step.eCheckSDK, true), (LoginStep, Run("return asked")));
        GameStateLogin.Instance.SDKLogin(4);
        SignIn();
        // The 4 given to SDKLogin arrives at the server as the account type of the first message.
        Assert.Equal(4u, Codec.Decode<MsgLoginVerifyAccount_ver2_CS>(Relay.Seen.First().message).accType);
    }

    [Fact]
    public void ACountryWithoutAReachableServerIsTold()
    {
        BeginClient();
        AwaitStartButton();
        GameStateLogin.Instance.SelectCounty(2);
        FramesUntil(static () => BoxText is not null);
        // The box appears first, and the login is back in its idle step one frame later.
        Frames();
        Assert.Equal((TextOf("login_hint7"), Step.eIdel), (BoxText, LoginStep));
    }

    [Fact]
    public void SigningOutLeadsToTheLoginScreenAndBackIn()
    {
        StartClient();
        Click("MainCityUI", "options");
        Click("Options", "window/page general/account/signout");
        // Waits for both sides: the client has its server list again and the server has noticed
        // that the player left.
        FramesUntil(() => LoginStep == Step.eRequestServerListOK && !Server.Run(static zone => zone.Players.Single().IsOnline));
        SignIn();
    }

    [Fact]
    public void ThePublisherAnswersABindAShareAndALogout()
    {
        StartClient();
        Run("GameStateLogin.Instance:SDKBind(4, function(code, type, key, token, name) bound = code .. key .. name end)");
        FramesUntil(static () => Run("return bound") is not null);
        // The Lua callback joins the code 1, this machine's id as the key, and the name.
        Assert.Equal($"1{Game.Machine.Id}player", Run("return bound"));

        Menus.CreateMenu("ShareUnion", top: false);
        Frames(15);
        Click("ShareUnion", "window/share");
        Assert.Contains("Greenvale", Device.Clipboard);
        Assert.Equal(TextOf("Share_Copied"), Menus.FindMenu("Global")!.Owner.FindChild("notes")!.GetInChildren<Label>()!.Text);

        BrennkitManager.instance.Logout();
        // After the publisher's logout the ordinary sign-in has to work again.
        SignIn();
    }

    [Fact]
    public void NoLogLineOrCrashFileHoldsASecret()
    {
        using LogCapture log = Log.Capture();
        BeginClient();
        // Makes the network write its messages to the log, where a secret would show.
        Network.enableLog = true;
        SignIn();
        BrennkitManager.instance.OnLoginCallback($$"""{"code":1,"uid":"{{Game.Machine.Id}}","session":"the-token"}""");
        // Forces a reconnection, since that exchange carries a key as well. The loop below waits
        // for the second response 51.
        Relay.CutAll();
        FramesUntil(() => Relay.Seen.Count(static message => message.type_id == 51) == 2 && !Network.HasOpenRequests);
        Assert.Contains(Relay.Seen, static message => message.type_id == 1052);
        // The frame with password and key arrives damaged.
        Relay.Once(1, 45, static frame => frame.Replacement = [.. frame.ToBytes()[..4], 0xFF, .. frame.ToBytes()[5..]]);
        Network.BackToLogin();
        PressStart();
        FramesUntil(static () => BoxText is not null);

        string written = string.Concat(log.Lines.Select(static line => line.Text + line.Stack))
            + File.ReadAllText(Path.Combine(Game.Folders.Data, CrashReports.FileName));
        // Proves that messages were logged. Without it the checks for missing secrets would pass
        // on an empty log.
        Assert.Contains("receive data:", written);
        Assert.All(Secrets().Append("the-token"), secret => Assert.DoesNotContain(secret, written, StringComparison.OrdinalIgnoreCase));
        // A run of 40 hexadecimal digits would be a dump of raw bytes, in which a secret could
        // stand in another form.
        Assert.DoesNotMatch("[0-9A-Fa-f]{40}", written);
        TakeProblems();
    }

    /// <summary>
    /// Collects the secrets from the messages the relay has seen, so they are the values really
    /// used in this run. It has to be called after the exchanges, as later messages would be
    /// missed.
    /// </summary>
    private IEnumerable<string> Secrets()
    {
        yield return Game.Machine.Id;
        foreach (MsgPackageData message in Relay.Seen.Where(static message => message.type_id == 45))
        {
            var ticket = Codec.Decode<MsgLoginSelectZone_SC>(message.message);
            yield return $"{ticket.loginPasswd}";
            yield return Convert.ToHexString(AES.ConverToByteArray(ticket.encryptKey!.key!));
        }
        foreach (MsgPackageData message in Relay.Seen.Where(static message => message.type_id == 51))
        {
            uint key = Codec.Decode<MsgLoginGameVerifyAccount_SC>(message.message).reconnKey;
            yield return $"{key}";
            // The same 32 bits read as a signed number, in case a log line prints them so:
            // 4294967295 would appear as -1.
            yield return $"{unchecked((int)key)}";
        }
    }
}
