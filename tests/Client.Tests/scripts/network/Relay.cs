using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using LocalServer;
using LocalServer.Tests;
using Protocol;
using ProtoMsg;

namespace Client.Tests;

/// <summary>
/// Stands between client and server, with a login list of its own. Every frame of either direction passes <see cref="Tamper"/>,
/// which may change it, cut it short or hang up.
/// </summary>
public sealed class Relay : IDisposable
{
    private readonly TcpListener login = new(IPAddress.Loopback, 0), game = new(IPAddress.Loopback, 0);
    private readonly ConcurrentDictionary<int, RelayLink> links = [];
    private readonly WebHost web;
    private readonly Lock gate = new();
    private Cipher? gameCipher;
    private volatile TaskCompletionSource? hold;

    public Relay(Server server)
    {
        login.Start();
        game.Start();
        List = ListOf(PortOf(login));
        web = new WebHost(_ => List is null ? null : Encoding.UTF8.GetBytes(List));
        _ = Task.Run(() => AcceptAll(login, server.LoginPort, static () => null));
        _ = Task.Run(() => AcceptAll(game, server.GamePort, () => gameCipher));
    }

    public string ListAddress => web.Address + "loginlist.xml";

    public int LoginPort => PortOf(login);

    /// <summary>Null is a list that isn't found.</summary>
    public string? List { get; set; }

    /// <summary>Called on other threads, for one frame at a time.</summary>
    public Action<Frame>? Tamper { get; set; }

    /// <summary>The messages of both directions, as they came.</summary>
    public ConcurrentQueue<MsgPackageData> Seen { get; } = new();

    /// <summary>Every connection so far, by the client's port.</summary>
    public IReadOnlyDictionary<int, RelayLink> Links => links;

    /// <summary>While set, what the client sends waits in the relay, as on a slow network.</summary>
    public bool HoldsRequests
    {
        get => hold is not null;
        set
        {
            TaskCompletionSource? before = hold;
            hold = value ? before ?? new(TaskCreationOptions.RunContinuationsAsynchronously) : null;
            if (!value)
                before?.SetResult();
        }
    }

    public static string ListOf(params object[] ports) =>
        $"<a><loginserver>{string.Concat(ports.Select(static port => $"<server ip='127.0.0.1' port='{port}' name='N' index='1'/>"))}</loginserver></a>";

    /// <summary>Tampers with the next frame at this address, and with no other.</summary>
    public void Once(uint category, uint type, Action<Frame> tamper) => Tamper = frame =>
    {
        if (frame.Message.category_id != category || frame.Message.type_id != type)
            return;
        Tamper = null;
        tamper(frame);
    };

    /// <summary>Changes the next message of this contract.</summary>
    public void Change<T>(Action<T> change) where T : Contract, new() =>
        Once((uint)new T().Address!.Value.Category, new T().Address!.Value.TypeId, frame => frame.Change(change));

    public void CutAll()
    {
        foreach (RelayLink link in links.Values)
            link.Dispose();
    }

    /// <summary>From now on nobody gets through to the game server.</summary>
    public void CloseGamePort() => game.Stop();

    public void Dispose()
    {
        login.Stop();
        game.Stop();
        web.Dispose();
        CutAll();
        HoldsRequests = false;
    }

    private static int PortOf(TcpListener listener) => ((IPEndPoint)listener.LocalEndpoint).Port;

    private async Task AcceptAll(TcpListener listener, int serverPort, Func<Cipher?> cipher)
    {
        // Ends with the exception of a listener that was stopped.
        while (true)
        {
            var link = new RelayLink(await listener.AcceptSocketAsync(), serverPort);
            links[link.ClientPort] = link;
            _ = Forward(link, isFromServer: false, cipher());
            _ = Forward(link, isFromServer: true, cipher());
        }
    }

    private async Task Forward(RelayLink link, bool isFromServer, Cipher? cipher)
    {
        (RelayLink.End from, RelayLink.End to) = isFromServer ? (link.Server, link.Client) : (link.Client, link.Server);
        using (link)
        {
            while (await Framing.Read(from, cipher) is { } envelope)
            {
                if (!isFromServer && hold is { } held)
                    await held.Task;
                if (link.IsCut)
                    continue;
                Frame frame = Inspect(new Frame(envelope, cipher) { IsFromServer = isFromServer });
                if (frame.CutAfter is not null)
                    link.Cut();
                byte[] bytes = frame.ToBytes();
                foreach (byte[] chunk in bytes.Chunk(frame.ChunkSize))
                    await to.WriteAsync(chunk);
                if (frame.CutAfter is not null)
                    return;
                link.CountPassed(frame, bytes.Length);
            }
        }
    }

    private Frame Inspect(Frame frame)
    {
        lock (gate)
        {
            if (Envelopes.AddressOf(frame.Message) == new MsgLoginSelectZone_SC().Address)
            {
                frame.Change<MsgLoginSelectZone_SC>(ticket =>
                {
                    gameCipher = ticket.encryptKey is null ? null : SocketClient.CipherOf(ticket.encryptKey);
                    ticket.port = (uint)PortOf(game);
                });
            }
            Seen.Enqueue(Codec.Copy(frame.Message));
            Tamper?.Invoke(frame);
        }
        return frame;
    }

    public sealed class Frame(MessagePackage envelope, Cipher? cipher)
    {
        public MessagePackage Envelope => envelope;

        public MsgPackageData Message => envelope.msg!;

        public bool IsFromServer { get; init; }

        public bool IsCompressed { get; set; }

        public int ChunkSize { get; set; } = ushort.MaxValue;

        /// <summary>Is sent in place of the frame.</summary>
        public byte[]? Replacement { get; set; }

        /// <summary>The relay hangs up after this part of the frame, from 0 to 1.</summary>
        public double? CutAfter { get; set; }

        public void Change<T>(Action<T> change) where T : Contract, new()
        {
            T message = Codec.Decode<T>(Message.message);
            change(message);
            Message.message = Codec.Encode(message);
        }

        public byte[] ToBytes()
        {
            byte[] bytes = Replacement ?? Framing.Write(envelope, cipher, IsCompressed);
            return bytes[..(int)(bytes.Length * (CutAfter ?? 1))];
        }
    }
}
