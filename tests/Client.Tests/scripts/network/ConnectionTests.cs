/*
 * Breaks the connection of a running client in various ways and checks how it recovers. Relay sits
 * between client and server: Once arms a change to a coming frame of a given type, Change alters a
 * response, and CutAll drops the connections. A single loss should be mended by a new login, after
 * which open requests are answered. A second loss in a row, a ban, a sign-in elsewhere or garbage
 * should show a message and lead back to the login. A change must be armed before the request or
 * cut that runs into it.
 */
using LocalServer;
using LocalServer.Tests;
using ProtoMsg;

namespace Client.Tests;

/// <summary>What happens to the connection of a player who is in the city.</summary>
public class ConnectionTests : RelayTest
{
    public ConnectionTests() => StartClient();

    private static bool IsLocked => Menus.FindMenu("Waiting") is not null;

    /// <summary>
    /// Counts the logins that passed the relay. The first is that of the start, so 2 means exactly
    /// one reconnect.
    /// </summary>
    private int Logins => Relay.Seen.Count(static message => message.type_id == 51);

    [Fact]
    public void FramesArriveInPiecesCompressedAndWithPushesRiding()
    {
        var push = new MsgFreshMoneyPush { money = new() { money = { new() { type = (uint)MoneyType.MoneyType_Oil, value = 7 } } } };
        Relay.Once(1, 62, frame =>
        {
            frame.Envelope.pushmsg = new() { msg = { Envelopes.Wrap(push, 0).msg! } };
            (frame.IsCompressed, frame.ChunkSize) = (true, 1);
        });
        // The callback sees 41 + 7 = 48, so the pushed 7 oil has been applied before the response
        // that carried it is handed over. The last argument locks the screen.
        Run("""
            require("net").request("MsgServerGameTimeRequest", { clientTime = 41 }, function(response)
              seen = response.clientTime + MoneyListData.Get("oil")
            end, true)
            """);
        Assert.True(IsLocked);
        FramesUntilAnswered();
        Assert.Equal((48.0, false), (Run("return seen"), IsLocked));
        FramesUntil(static () => Shown("MainCityUI", "oil/number") == "7");
    }

    /// <summary>
    /// Type 61 is the request and 62 its response. A cut at 61 with part 0 loses the request
    /// itself, while one at 62 loses an answer the server has already given, which must not lead to
    /// two callbacks.
    /// </summary>
    [Theory]
    [InlineData(61, 0)]
    [InlineData(61, 1)]
    [InlineData(62, 0)]
    [InlineData(62, 0.5)]
    [InlineData(62, 1)]
    public void AfterACutEveryRequestIsAnsweredOnce(uint type, double part)
    {
        Relay.Once(1, type, frame => frame.CutAfter = part);
        var answered = new List<ulong>();
        for (ulong i = 1; i <= 3; i++)
        {
            Network.Request(
                new MsgServerGameTimeRequest { clientTime = i },
                data => answered.Add(Network.Decode<MsgServerGameTimeResponse>(data).clientTime), lockScreen: true);
        }
        Network.Request(new MsgGetMoneyRequest(), lockScreen: true);

        FramesUntil(() => Logins == 2 && Network.state == NetworkManager.EState.eState_Normal);
        FramesUntilAnswered();

        // Sorted first, so the test demands one answer for each request but no particular order
        // among them.
        Assert.Equal([1ul, 2, 3], answered.Order().ToArray());
        Assert.False(IsLocked);
        Assert.Equal(TextOf("Global_Reconnected"), Menus.FindMenu("Global")!.Owner.FindChild("notes")!.GetInChildren<Label>()!.Text);
    }

    [Fact]
    public void AResponseThatNeverComesIsAskedForAgainAfterThirtySeconds()
    {
        Relay.Once(1, 62, static frame => frame.Replacement = []);
        bool isAnswered = false;
        Network.Request(new MsgServerGameTimeRequest(), _ => isAnswered = true);
        // Tamper becomes null once the armed change is used up, so the clock jumps only after the
        // response was swallowed.
        FramesUntil(() => Relay.Tamper is null);
        Game.Frame(30);
        FramesUntil(() => isAnswered);
        Assert.Equal(2, Logins);
    }

    [Fact]
    public void AWindowThatWasMinimisedUntilTheServerHungUpReconnectsAndCatchesUp()
    {
        Game.Pause(true);
        OnServer(static player =>
        {
            player.Disconnect();
            player.Account.AddMoney(MoneyType.MoneyType_Diamond, 1);
        });
        Game.Pause(false);
        Game.Frame(900);
        // The 151 includes the diamond added after the disconnect, so the client has fetched its
        // money anew and not just reconnected.
        FramesUntil(static () => Shown("MainCityUI", "gems/number") == "151");
        Assert.Null(BoxText);
    }

    [Theory]
    [InlineData(50)]
    [InlineData(51)]
    [InlineData(62)]
    public void ASecondFailureInARowLeadsBackToTheLogin(uint type)
    {
        // The second cut is armed only when the first happens. It hits the new login at 50 or 51,
        // or at 62 the answer to the repeated request, which still counts as the second failure in
        // a row.
        Relay.Once(1, 61, first =>
        {
            first.CutAfter = 0;
            Relay.Once(1, type, static second => second.CutAfter = 0);
        });
        Network.Request(new MsgServerGameTimeRequest(), lockScreen: true);
        AssertToldAndLedBack(TextOf("login_hint7"));
    }

    [Fact]
    public void ALossThatWaitsBehindAQuestionIsStillToldWhenTheAnswerClosesAllMenus()
    {
        Menus.MessageBox("Give up?", Menus.CloseAllMenu, static () => { }, null, null);
        // The port closes before the cut, or the client could reconnect and there would be no loss
        // to tell.
        Relay.CloseGamePort();
        Relay.CutAll();
        FramesUntil(static () => Network.state == NetworkManager.EState.eState_Idel);
        Frames(15);
        Assert.Equal("Give up?", BoxText);
        Click("MessageBox", "window/ok");
        Assert.Equal(TextOf("login_hint7"), BoxText);
    }

    [Fact]
    public void APlayerWhoSignsInElsewhereIsToldSo()
    {
        using var elsewhere = SocketClient.SignIn(Server, Game.Machine.Id);
        AssertToldAndLedBack(TextOf("login_ui7"));
    }

    [Fact]
    public void ABanAtTheReconnectIsTold()
    {
        // The client is already logged in, so the changed response takes effect only at the login
        // that follows the cut.
        Relay.Change<MsgLoginGameVerifyAccount_SC>(static response => response.code = (uint)RequestCode.Code_Login_AccountForbid);
        Relay.CutAll();
        AssertToldAndLedBack(TextOf("Code_Login_AccountForbid").Replace("{0}", GameTime.SecondToStringYMDLocal(0)));
    }

    [Theory]
    [InlineData("no envelope")]
    [InlineData("no message")]
    [InlineData("no zlib stream")]
    [InlineData("too much padding")]
    public void GarbageEndsTheConnectionAndLeadsBackToTheLogin(string fault)
    {
        byte[] body = fault == "no message" ? [0x22, 0x00] : [0xFF, 0xFF];
        byte[] frame = FrameCodec.Write(body, compress: false, Network.EncryptKey)!;
        // Byte 2 is taken as the padding, and 200 is more than the frame holds. Byte 3 holds the
        // flags: Zip on a body that was written uncompressed promises a zlib stream that isn't
        // there.
        frame[2] = fault == "too much padding" ? (byte)200 : frame[2];
        frame[3] = fault == "no zlib stream" ? (byte)PackageHeadFlags.Zip : (byte)0;
        Relay.Once(1, 62, response => response.Replacement = frame);
        Network.Request(new MsgServerGameTimeRequest(), lockScreen: true);

        AssertToldAndLedBack(TextOf("System_NumberError"));
        Assert.Contains(TakeProblems(), static problem => problem.StartsWith("receive data:16 bytes") && problem.Contains("cid:1 tid:61"));
    }

    [Fact]
    public void AMapBlockWhoseRenewalIsRefusedKeepsWhatItHeld()
    {
        Click("MainCityUI", "world");
        FramesUntil(static () => WorldMapMgr.instance?.ShowTileInfo(106, 202) is not null);
        int version = WorldMapMgr.instance!.MapVersion();
        // The refusal has to be in place before the push, which makes the client ask for block 6 +
        // 12 * 22 = 270 again.
        Relay.Change<PosISceneEntrysInfoResponse>(static response => response.code = 7);
        OnServer(static player => player.Push(new SceneMapEventPush { data = { new() { posi = 6 + 12 * 22, freshtype = 1 } } }));
        FramesUntil(() => WorldMapMgr.instance.MapVersion() > version);

        Assert.NotNull(WorldMapMgr.instance.ShowTileInfo(106, 202));
    }

    [Fact]
    public void AConnectedFrameAllocatesNothing()
    {
        // Lets the work of the start die down before anything is measured.
        Frames(200);
        // On a busy machine a one-off allocation can come late. What a steady frame allocates shows in every second.
        Assert.Equal(0, Enumerable.Range(0, 3).Min(static _ =>
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Frames(30);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }));
    }
}
