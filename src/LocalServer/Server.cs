using System.Net;
using System.Text;

namespace LocalServer;

/// <summary>
/// Stands in for the game's servers: the login list over HTTP, a login server and a game server, each on a free loopback port.
/// It runs from its construction until it is disposed. Requests and ticks all take one lock, so game logic never races.
/// </summary>
public sealed class Server : IDisposable
{
    /// <summary>Well below a duel's turn.</summary>
    private static readonly TimeSpan tickInterval = TimeSpan.FromMilliseconds(10);

    private readonly Lock gate = new();
    private readonly FolderLock folderLock;
    private readonly Zone zone;
    private readonly PublishedContent? content;
    private readonly Listener game, login;
    private readonly WebHost web;
    private readonly Timer ticks;
    private bool isStopped;

    /// <exception cref="FolderInUseException">Another server runs on the data folder.</exception>
    public Server(ServerOptions options) : this(options, new FolderLock(options))
    {
    }

    /// <param name="folderLock">The lock on the data folder, for a caller that took it early. The server releases it.</param>
    public Server(ServerOptions options, FolderLock folderLock)
    {
        this.folderLock = folderLock;
        zone = new Zone(options);
        content = options.ContentFolder is { } folder ? new PublishedContent(folder) : null;
        var cipher = Cipher.CreateRandom();
        game = new Listener(gate, options, cipher, connection => new GameSession(connection, zone));
        login = new Listener(
            gate, options, cipher: null, connection => new LoginSession(connection, zone, game.Port, cipher, DescribeContent));
        web = new WebHost(FindFile);
        ticks = new Timer(_ => TickUnlessBusy(), null, tickInterval, tickInterval);
    }

    /// <summary>All that a client needs to know.</summary>
    public string ListAddress => web.Address + "loginlist.xml";

    public int LoginPort => login.Port;

    public int GamePort => game.Port;

    /// <summary>Reads or changes the game's state from outside, between two requests.</summary>
    public T Run<T>(Func<Zone, T> action)
    {
        lock (gate)
            return action(zone);
    }

    /// <inheritdoc cref="Run{T}"/>
    public void Run(Action<Zone> action)
    {
        lock (gate)
            action(zone);
    }

    /// <summary>Lets the services catch up with the clock. The server does so by itself; a test that moved the clock needn't wait.</summary>
    public void Tick()
    {
        lock (gate)
        {
            if (!isStopped)
                zone.Tick();
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            if (isStopped)
                return;
            isStopped = true;
            foreach (Player player in zone.Players)
                player.Push(new MsgNotifyUserOfflinePush { type = (uint)UserOfflineType.UserOfflineType_ServerClose });
        }
        ticks.Dispose();
        web.Dispose();
        login.Dispose();
        game.Dispose();
        folderLock.Dispose();
    }

    /// <summary>Ticks that waited for a long request would soon hold all threads of the process, and no response would leave.</summary>
    private void TickUnlessBusy()
    {
        if (!gate.TryEnter())
            return;
        try
        {
            Tick();
        }
        finally
        {
            gate.Exit();
        }
    }

    private byte[]? FindFile(string path) => path == "loginlist.xml" ? LoginList() : content?.Read(path);

    private (string Version, string Address) DescribeContent() => content?.Version is { } version ? (version, web.Address) : ("0", "");

    private byte[] LoginList() => Encoding.UTF8.GetBytes($"""
        <config>
          <loginserver>
            <server ip="{IPAddress.Loopback}" port="{login.Port}" name="Local" index="1" />
          </loginserver>
        </config>
        """);
}
