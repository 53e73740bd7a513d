using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Protocol;
using ProtoMsg;

namespace LocalServer.Tests;

/// <summary>A player without a client: one connection, on which a test sends messages and waits for others.</summary>
public sealed class SocketClient : IDisposable
{
    public static readonly TimeSpan Deadline = TimeSpan.FromSeconds(30);

    private readonly TcpClient socket;
    private readonly Cipher? cipher;
    private readonly BlockingCollection<MsgPackageData> arriving = [];
    private readonly List<MsgPackageData> unread = [];

    /// <summary>Only connects.</summary>
    public SocketClient(int port, Cipher? cipher = null) : this(new TcpClient(IPAddress.Loopback.ToString(), port), cipher)
    {
    }

    /// <summary>Either end of a connection that exists.</summary>
    public SocketClient(TcpClient socket, Cipher? cipher)
    {
        (this.socket, this.cipher) = (socket, cipher);
        socket.NoDelay = true;
        NetworkStream stream = socket.GetStream();
        _ = Task.Run(() => ReadAll(stream));
    }

    /// <summary>What the login server handed out.</summary>
    public MsgLoginSelectZone_SC Ticket { get; private init; } = new();

    public uint PlayerId => Ticket.accId;

    public uint ReconnectKey { get; private set; }

    /// <summary>The number of the last request.</summary>
    public uint Sequence { get; set; }

    /// <summary>Goes through the whole login. The same key is the same player.</summary>
    public static SocketClient SignIn(Server server, string accountKey)
    {
        SocketClient client = Connect(SelectZone(server, accountKey));
        Assert.Equal(RequestCode.Code_OK, client.Enter());
        return client;
    }

    public static MsgLoginSelectZone_SC SelectZone(Server server, string accountKey)
    {
        using var login = new SocketClient(server.LoginPort);
        login.Request<MsgLoginVerifyAccount_ver2_SC>(new MsgLoginVerifyAccount_ver2_CS { accKey = accountKey });
        return login.Request<MsgLoginSelectZone_SC>(new MsgLoginSelectZone_CS { zoneId = Zone.Id });
    }

    /// <summary>Connects to the game server, without signing in.</summary>
    public static SocketClient Connect(MsgLoginSelectZone_SC ticket) => new((int)ticket.port, CipherOf(ticket.encryptKey!)) { Ticket = ticket };

    public static Cipher CipherOf(MsgEncryptKeyData settings) =>
        new([.. settings.key!.data.Select(static value => (byte)value)], [.. settings.iv!.data.Select(static value => (byte)value)]);

    /// <summary>Signs in to the game server; with a key, as a reconnect.</summary>
    public RequestCode Enter(uint? reconnectKey = null)
    {
        var response = Request<MsgLoginGameVerifyAccount_SC>(new MsgLoginGameVerifyAccount_CS
        {
            accId = Ticket.accId,
            loginPasswd = Ticket.loginPasswd,
            isreconn = reconnectKey is not null,
            reconnKey = reconnectKey ?? 0,
        });
        ReconnectKey = response.reconnKey;
        return (RequestCode)response.code;
    }

    /// <summary>A new connection that goes on where this one was.</summary>
    public SocketClient Reconnect()
    {
        SocketClient next = Connect(Ticket);
        next.Sequence = Sequence;
        Assert.Equal(RequestCode.Code_OK, next.Enter(ReconnectKey));
        return next;
    }

    /// <summary>Sends a request and waits for its response.</summary>
    public TResponse Request<TResponse>(Contract request) where TResponse : Contract, new()
    {
        uint sequence = ++Sequence;
        Send(Envelopes.Wrap(request, sequence));
        return Codec.Decode<TResponse>(Await(message => message.seqid == sequence).message);
    }

    public void Send(MessagePackage envelope) => Send(Framing.Write(envelope, cipher));

    public void Send(byte[] bytes) => socket.Client.Send(bytes);

    /// <summary>Waits for the oldest push of this type that hasn't been taken yet.</summary>
    public TPush AwaitPush<TPush>() where TPush : Contract, new() => Codec.Decode<TPush>(Await(Is<TPush>).message);

    /// <summary>The same without waiting, for a test that must step frames meanwhile.</summary>
    public TPush? TakePush<TPush>() where TPush : Contract, new() => Take(Is<TPush>) is { } push ? Codec.Decode<TPush>(push.message) : null;

    /// <returns>The oldest such message that has come; null when there is none.</returns>
    public MsgPackageData? Take(Predicate<MsgPackageData> isWanted)
    {
        while (arriving.TryTake(out MsgPackageData? message))
            unread.Add(message);
        MsgPackageData? found = unread.Find(isWanted);
        unread.Remove(found!);
        return found;
    }

    public MsgPackageData Await(Predicate<MsgPackageData> isWanted)
    {
        MsgPackageData? found;
        while ((found = Take(isWanted)) is null)
        {
            Assert.True(arriving.TryTake(out MsgPackageData? message, Deadline), "The message never came.");
            unread.Add(message);
        }
        return found;
    }

    /// <summary>Waits until the other end has hung up.</summary>
    public void AwaitEnd()
    {
        while (arriving.TryTake(out MsgPackageData? message, Deadline))
            unread.Add(message);
        Assert.True(arriving.IsCompleted, "The connection never ended.");
    }

    public void Dispose() => socket.Dispose();

    private static bool Is<T>(MsgPackageData message) where T : Contract, new() => Envelopes.AddressOf(message) == new T().Address;

    private async Task ReadAll(Stream stream)
    {
        try
        {
            while (await Framing.Read(stream, cipher) is { msg: { } message })
                arriving.Add(message);
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException)
        {
            // Either end has hung up.
        }
        finally
        {
            arriving.CompleteAdding();
        }
    }
}
