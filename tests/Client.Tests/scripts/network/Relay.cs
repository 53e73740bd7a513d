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
    private readonly ConcurrentBag<TcpClient> sockets = [];
    private readonly WebHost web;
    private readonly Lock gate = new();
    private Cipher? gameCipher;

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
        while (sockets.TryTake(out TcpClient? socket))
            socket.Dispose();
    }

    /// <summary>From now on nobody gets through to the game server.</summary>
    public void CloseGamePort() => game.Stop();

    public void Dispose()
    {
        login.Stop();
        game.Stop();
        web.Dispose();
        CutAll();
    }

    private static int PortOf(TcpListener listener) => ((IPEndPoint)listener.LocalEndpoint).Port;

    private async Task AcceptAll(TcpListener listener, int serverPort, Func<Cipher?> cipher)
    {
        // Ends with the exception of a listener that was stopped.
        while (true)
        {
            TcpClient client = await listener.AcceptTcpClientAsync(), server = new(IPAddress.Loopback.ToString(), serverPort);
            client.NoDelay = server.NoDelay = true;
            sockets.Add(client);
            sockets.Add(server);
            var cut = new TaskCompletionSource();
            _ = Forward(client, server, cipher(), cut);
            _ = Forward(server, client, cipher(), cut);
        }
    }

    /// <param name="cut">Shared by both directions: on a busy machine a response could else pass before the sockets are closed.</param>
    private async Task Forward(TcpClient from, TcpClient to, Cipher? cipher, TaskCompletionSource cut)
    {
        using (from)
        using (to)
        {
            while (await Framing.Read(from.GetStream(), cipher) is { } envelope)
            {
                if (cut.Task.IsCompleted)
                    continue;
                Frame frame = Inspect(envelope, cipher);
                if (frame.CutAfter is not null)
                    cut.TrySetResult();
                foreach (byte[] chunk in frame.ToBytes().Chunk(frame.ChunkSize))
                    await to.GetStream().WriteAsync(chunk);
                if (frame.CutAfter is not null)
                    return;
            }
        }
    }

    private Frame Inspect(MessagePackage envelope, Cipher? cipher)
    {
        var frame = new Frame(envelope, cipher);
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
