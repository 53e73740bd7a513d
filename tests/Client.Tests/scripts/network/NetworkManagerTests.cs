/*
 * Drives the network manager over a loopback connection whose far end the test reads and writes
 * itself. The constructor connects and accepts, then runs frames until the manager is in its
 * normal state. After that the manager moves on only through Update and UpdateUntil, while Receive
 * and Respond play the server's part. Reads and large writes on the peer block, so where the
 * manager has to keep running meanwhile, they go to another task.
 */
using System.Net;
using System.Net.Sockets;
using LocalServer;
using Protocol;
using ProtoMsg;

namespace Client.Tests;

/// <summary>The manager alone, over a socket whose other end is the test.</summary>
public sealed class NetworkManagerTests : MenuTest
{
    /// <summary>
    /// Limits both the waiting in UpdateUntil and each blocking read of the peer, so a missing
    /// frame fails the test instead of hanging it.
    /// </summary>
    private const int DeadlineMilliseconds = 30_000;

    /// <summary>
    /// Port 0 lets the system pick a free port, which can be read from LocalEndpoint once the
    /// listener has started.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly NetworkManager network;
    /// <summary>
    /// Replaced when a test lets the manager reconnect, since each connection has a socket of its
    /// own.
    /// </summary>
    private NetworkStream peer;

    public NetworkManagerTests()
    {
        Menu("Waiting");
        // Takes the place of the real message box, so that the number of things told is the number
        // of boxes shown.
        Script("MessageBox = { Show = function() tell('box') end }");
        Begin();
        network = NetworkManager.instance;
        listener.Start();
        // The listener must be running by now: its port is known only then, and its backlog takes
        // the connection before Accept asks for it.
        network.ConnectServer("127.0.0.1", $"{((IPEndPoint)listener.LocalEndpoint).Port}");
        peer = Accept();
        UpdateUntil(() => network.state == NetworkManager.EState.eState_Normal);
    }

    private static bool IsLocked => Menus.FindMenu("Waiting") is not null;

    /// <summary>The key is 00 01 … 0F, the iv 10 11 … 1F.</summary>
    private static MsgEncryptKeyData Cipher => new LocalServer.Cipher(Sequence(0), Sequence(16)).Describe();

    [Fact]
    public void AServerMayBeNamedByTheAddressOfAllInterfaces()
    {
        // The constructor has already connected, so that connection has to go first.
        network.Close();
        network.ConnectServer("0.0.0.0", $"{((IPEndPoint)listener.LocalEndpoint).Port}");
        UpdateUntil(() => network.state == NetworkManager.EState.eState_Normal);
    }

    // The expected bytes come from "openssl enc -aes-128-cfb -K … -iv …", on input filled up with zeros.
    [Fact]
    public void TheCipherAgreesWithOpenSsl()
    {
        byte[] expected = Convert.FromHexString("749b99118fa1660bfe2e8c68faf1e1b2c6fff3174b21e5286fc1aa51c18bb06f");
        MsgEncryptKeyData settings = Cipher;
        // 1 becomes 257, whose low byte is still 1, and a 17th number follows. The result must
        // stay the same, so only the low bytes of the first 16 numbers count.
        settings.key!.data[1] += 256;
        settings.key.data.Add(99);
        Assert.Equal(expected, AES.AESEncrypt("seventeen bytes!!"u8.ToArray(), settings.key, settings.iv!));
        // 17 bytes are filled up to 32, and decrypting does not take the 15 zeros off again.
        Assert.Equal([.. "seventeen bytes!!"u8, .. new byte[15]], AES.AESDecrypt(expected, settings.key, settings.iv!));
        // 17 bytes are no whole number of 16-byte blocks.
        Assert.ThrowsAny<Exception>(() => AES.AESDecrypt(expected[..17], settings.key, settings.iv!));
    }

    [Fact]
    public void AHeartbeatLeavesAfter150SecondsAsOpenSslWouldEncryptIt()
    {
        (network.EncryptKey, network.EnableAutoConnect) = (Cipher, true);
        Update(149);
        // A frame without passing time gives the manager another chance to send, so a heartbeat
        // that was due too early would show.
        Update(0);
        Assert.False(peer.DataAvailable);
        Update(1);
        Update(0);
        // The first two bytes are the body's length, low byte first: 16, which makes 20 bytes with
        // the head of four.
        Assert.Equal(Convert.FromHexString("10000801" + "0df8e775f1cf196e900eee118e949293"), Read(20));
    }

    [Fact]
    public void AFrameThatComesByteByByteIsDispatchedWithItsLastByte()
    {
        int pushes = 0;
        network.RegisterPushMsgCallback(1, 27, (_, _, _) => pushes++);
        // A frame of length 0 has no body. It must be passed over without a push and without
        // spoiling the frame behind it.
        byte[] emptyFrame = [0, 0, 0, 0];
        byte[] bytes = [.. emptyFrame, .. Framing.Write(Envelopes.Wrap(new MsgOfflineByDuplicateLoginPush(), 0), null)];
        for (int sent = 1; sent <= bytes.Length; sent++)
        {
            // Checked before each byte is sent, so the push may come only after the last one.
            Assert.Equal(0, pushes);
            peer.WriteByte(bytes[sent - 1]);
            // Waits until the manager has taken this very byte, so that no two arrive together.
            // The tail goes on counting past the empty frame.
            UpdateUntil(() => network.MainSocket!.GetRecvBuffTail() == sent);
            Update(0);
        }
        Assert.Equal(1, pushes);
    }

    [Fact]
    public void MoreThanTheReceiveBufferHoldsArrivesWholeAndBeforeTheClose()
    {
        int pushes = 0;
        // Only a message of full length counts, so one that was cut or merged with another would
        // be missed in the total.
        network.RegisterPushMsgCallback(9, 9, (_, _, data) => pushes += data.Length == 8000 ? 1 : 0);
        byte[] frame = Framing.Write(new() { msg = new() { category_id = 9, type_id = 9, message = new byte[8000] } }, null);
        // 400 frames of 8,000 bytes are over 3 million bytes, more than the sockets take at once.
        // The write blocks until the updates below drain it, so it needs its own task.
        _ = Task.Run(() =>
        {
            for (int i = 0; i < 400; i++)
                peer.Write(frame);
            peer.Close();
        });
        UpdateUntil(() => network.state == NetworkManager.EState.eState_Idel);
        // All pushes were handled before the close, which was told once.
        Assert.Equal((400, 1), (pushes, Told().Length));
        // Without a connection a request gets the number 0 and doesn't lock the screen.
        Assert.Equal(0u, network.Request(new MsgGetMoneyRequest(), lockScreen: true));
        Assert.False(IsLocked);
    }

    [Fact]
    public void ABatchWaitsForAllTrackedRequestsBeforeIt()
    {
        // The next number must be 1: the count skips 0, which stands for no request.
        network.m_iMsgSequence = uint.MaxValue;
        // With neither handler nor lock, this request isn't tracked. It is never answered here,
        // and nothing waits for it.
        network.Request(new MsgGetMoneyRequest());
        network.sendRequestPackage();
        network.Request(new MsgServerGameTimeRequest(), lockScreen: true);
        network.Request(new MsgServerGameTimeRequest(), lockScreen: true);
        network.sendRequestPackage();
        network.Request(new MsgGetMoneyRequest());
        Assert.Equal([1u, 2, 3], Receive(3).Select(static frame => frame.Message.seqid));

        // Answers may come out of order. Request 3 is done, but 2 is still open, which keeps both
        // the lock and request 4 waiting.
        Respond(3);
        UpdateUntil(() => network.GetMsgStackCount() == 1);
        network.sendRequestPackage();
        Assert.True(IsLocked && !peer.DataAvailable);

        Respond(2);
        UpdateUntil(() => !IsLocked);
        network.sendRequestPackage();
        Assert.Equal(4u, Receive(1)[0].Message.seqid);
    }

    [Fact]
    public void LongEnvelopesAreCompressedAndOnAResendTheShortOnes()
    {
        // With the envelope's 12 bytes, the first is just 8,192 long. The last fits a frame only when compressed.
        foreach (int length in (int[])[8180, 8181, 100_000])
            network.RequestLua(2, 11, new byte[length], null, false);
        network.sendRequestPackage();
        Assert.Equal([(1u, false), (2, true), (3, true)], Receive(3).Select(static frame => (frame.Message.seqid, frame.IsCompressed)));

        // With this set, a lost connection leads to a reconnect instead of the idle state.
        network.EnableAutoConnect = true;
        peer.Close();
        UpdateUntil(() => network.state == NetworkManager.EState.eState_Reconnect_Send);
        peer = Accept();
        // The first frame on the new connection is the login. Only its answer, which carries the
        // key for the next reconnect, lets the lost requests follow.
        MsgPackageData login = Receive(1)[0].Message;
        peer.Write(Framing.Write(Envelopes.Respond(login, new MsgLoginGameVerifyAccount_SC { reconnKey = uint.MaxValue }), null));
        UpdateUntil(() => network.state == NetworkManager.EState.eState_ResendLostMsg);

        // Lost requests return newest first, though they have neither handler nor lock. 1 and 2
        // swap their compression, while 3 keeps it, because a length of two bytes ends at 65,535.
        Assert.Equal([(3u, true), (2, false), (1, true)], Receive(3).Select(static frame => (frame.Message.seqid, frame.IsCompressed)));
        Assert.Equal(uint.MaxValue, LoginRequests.Reconnect(Account).reconnKey);
    }

    [Fact]
    public void WhatExceedsTheSendBufferLeavesLaterAndWhatExceedsAFrameIsDropped()
    {
        // Noise doesn't shrink when compressed, so 70,000 bytes remain too long for a frame. The
        // fixed seed makes each run the same.
        var random = new Random(1);
        foreach (int length in (int[])[60_000, 70_000, 60_000, 60_000])
        {
            byte[] noise = new byte[length];
            random.NextBytes(noise);
            network.RequestLua(2, 11, noise, static (_, _) => { }, true);
        }
        Task<List<(MsgPackageData Message, bool)>> first = Task.Run(() => Receive(2));
        network.sendRequestPackage();
        UpdateUntil(() => first.IsCompleted);
        Assert.Contains("dropped", Assert.Single(TakeProblems()));
        // Of four requests the second was dropped, which also takes back its handler and its lock.
        // 1 and 3 are on their way, while 4 still waits, so two are sent but three are expected.
        Assert.Equal((2, 3, 3), (network.GetMsgStackCount(), network.resMapCount(), network.GetLockScreenCount()));

        Respond(1);
        Respond(3);
        Task<uint> rest = Task.Run(() => Receive(1)[0].Message.seqid);
        UpdateUntil(() => rest.IsCompleted);
        Respond(4);
        UpdateUntil(() => !IsLocked);
    }

    [Fact]
    public void HandlersThatFailLeaveNothingOfTheirFrameUndone()
    {
        var heard = new List<string>();
        network.RegisterPushMsgCallback(1, 27, (_, _, _) => throw new InvalidOperationException("push"));
        network.RegisterPushMsgCallback(1, 28, (_, _, _) => heard.Add("native"));
        LuaNetwork.RegisterPush(1, 28, (_, _) => heard.Add("script"));
        // Null does not remove the script's handler. As the result below shows, the script's
        // registration has also displaced the native one.
        LuaNetwork.RegisterPush(1, 28, null);
        network.Request(new MsgServerGameTimeRequest(), static _ => throw new InvalidOperationException("response"), lockScreen: true);
        network.sendRequestPackage();

        MessagePackage response = Envelopes.Respond(Receive(1)[0].Message, null);
        // The pushes travel in the same frame as the response, so the first failure could stop the
        // second push, the response and the unlocking.
        response.pushmsg = new() { msg = { new() { category_id = 1, type_id = 27, message = [] }, new() { category_id = 1, type_id = 28, message = [] } } };
        peer.Write(Framing.Write(response, null));
        UpdateUntil(() => network.GetMsgStackCount() == 0);

        Assert.Equal(["script"], heard);
        Assert.False(IsLocked);
        Assert.Equal(["InvalidOperationException: push", "InvalidOperationException: response"], TakeProblems());
    }

    public override void Dispose()
    {
        // The manager closes before its peer does, as some tests leave EnableAutoConnect on and a
        // lost connection would start a reconnect.
        network.Close();
        peer.Dispose();
        listener.Dispose();
        base.Dispose();
    }

    private static byte[] Sequence(int first) => [.. Enumerable.Range(first, 16).Select(static value => (byte)value)];

    private NetworkStream Accept()
    {
        // Blocks until a connection is there. NoDelay sends single bytes at once instead of
        // gathering them.
        Socket socket = listener.AcceptSocket();
        (socket.NoDelay, socket.ReceiveTimeout) = (true, DeadlineMilliseconds);
        return new NetworkStream(socket, ownsSocket: true);
    }

    private void Update(float seconds)
    {
        // Time moves on first, so that the manager's timers see it in the same frame. Receiving
        // comes before sending.
        Game.Frame(seconds);
        network.Update();
        network.UpdateCheckSendPackage();
    }

    private void UpdateUntil(Func<bool> isSo)
    {
        // The condition is tested before the first frame, so one that already holds runs none.
        // Game time grows by only a millisecond a round, which keeps long timers such as the
        // heartbeat's from running out.
        for (long end = Environment.TickCount64 + DeadlineMilliseconds; !isSo(); Thread.Sleep(1))
        {
            Assert.True(Environment.TickCount64 < end, "It never happened.");
            Update(0.001f);
        }
    }

    private byte[] Read(int count)
    {
        byte[] bytes = new byte[count];
        peer.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>
    /// The head has four bytes: the body's length in the first two, low byte first, and 64 in the
    /// last when the body is compressed. Nothing is decrypted, so this works only while no key is
    /// set.
    /// </summary>
    private List<(MsgPackageData Message, bool IsCompressed)> Receive(int count) => [.. Enumerable.Range(0, count).Select(_ =>
    {
        byte[] head = Read(4);
        byte[] body = Read(head[0] | head[1] << 8);
        bool isCompressed = head[3] == 64;
        return (Codec.Decode<MessagePackage>(isCompressed ? CompressUtils.DecompressBytes(body) : body).msg!, isCompressed);
    })];

    /// <summary>
    /// The sequence number ties the answer to its request, so tests can answer in whatever order
    /// they like.
    /// </summary>
    private void Respond(uint sequence) => peer.Write(Framing.Write(Envelopes.Wrap(new MsgServerGameTimeResponse(), sequence), null));
}
