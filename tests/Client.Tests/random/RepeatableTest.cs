using System.Diagnostics;

namespace Client.Tests;

/// <summary>
/// The whole client and its server on one clock, which only frames move. After each frame it waits until nothing is under way
/// between the two, so the same input takes the same course, however busy the machine is.
/// </summary>
public abstract class RepeatableTest : RelayTest
{
    private const float FrameSeconds = 1 / 30f;

    private static readonly DateTimeOffset startTime = new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);
    private static readonly TimeSpan deadline = TimeSpan.FromSeconds(60);

    protected RepeatableTest()
    {
        ServerClock.Stop();
        ServerClock.Advance(startTime - ServerClock.GetUtcNow());
    }

    /// <summary>As the real program does; battles then differ from run to run.</summary>
    protected bool SearchesPathsOnThreads { get; init; }

    protected TimeSpan PlayedTime => ServerClock.GetUtcNow() - startTime;

    private static bool IsFetchingLoginList => Main.Instance?.IsInLoginState() == true && LoginStep == GameStateLogin.EInitState.eCheckConfig;

    /// <summary>Starts the client, and returns before its first frame.</summary>
    protected void Launch()
    {
        BeginClient();
        GameTime.DeviceClock = ServerClock;
    }

    /// <summary>Runs frames, unless the game has quit.</summary>
    protected void Step(int frames = 1)
    {
        for (int i = 0; i < frames && !Game.HasQuit; i++)
        {
            Pass(FrameSeconds);
            RunFrame(FrameSeconds);
        }
    }

    /// <summary>Time for the server, in which the client has no frame.</summary>
    protected void Pass(float seconds)
    {
        AwaitQuiet();
        ServerClock.Advance(TimeSpan.FromSeconds(seconds));
        Server.Tick();
        AwaitQuiet();
    }

    protected void RunFrame(float seconds)
    {
        if (!SearchesPathsOnThreads && Main.Instance?.IsInBattleState() == true && SceneManager.instance is { gOrvRoots: null } host)
            (host.Astar.threadCount, host.Astar.maxFrameTime) = (ThreadCount.None, 1e9f);
        Game.Frame(seconds);
        // Only a frame hands over an HTTP response.
        WaitUntil(static () =>
        {
            if (IsFetchingLoginList)
                Game.Frame(0);
            return !IsFetchingLoginList;
        });
        AwaitQuiet();
    }

    private static void WaitUntil(Func<bool> isSo)
    {
        long start = Stopwatch.GetTimestamp();
        for (SpinWait wait = default; !isSo(); wait.SpinOnce())
            Assert.True(Stopwatch.GetElapsedTime(start) < deadline, "Client and server never came to rest.");
    }

    private void AwaitQuiet() => WaitUntil(IsQuiet);

    /// <summary>Follows a request's way: each check holds for good once those before it do.</summary>
    private bool IsQuiet()
    {
        CSocket? socket = Network.MainSocket;
        socket?.Update();
        CSocket.SocketState? state = socket?.state;
        if (state == CSocket.SocketState.StateConnecting)
            return false;
        if (Relay.HoldsRequests)
            CloseAbandonedLinks(socket?.Totals.Port);
        if (state != CSocket.SocketState.StateConnected)
            return HasServerSentAllTo(null);
        return Relay.Links.GetValueOrDefault(socket!.Totals.Port) is { } link &&
            (Relay.HoldsRequests || link.Passed.BytesFromClient == socket.Totals.Sent) &&
            link.Passed.OpenRequests == 0 &&
            HasServerSentAllTo(link) &&
            link.Passed.BytesToClient == socket.Totals.Received &&
            !link.IsCut;
    }

    /// <summary>While the relay holds a request it doesn't read on, and so misses that the client has hung up.</summary>
    private void CloseAbandonedLinks(int? portInUse)
    {
        foreach (RelayLink link in Relay.Links.Values.Where(link => !link.IsCut && link.ClientPort != portInUse))
            link.Dispose();
    }

    /// <summary>The server has noticed the end of all other connections, and all its frames for this one have passed the relay.</summary>
    private bool HasServerSentAllTo(RelayLink? link) => Server.Run(zone => zone.Players.All(player =>
        player.Connection is not { } connection ||
        (connection.Peer!.Port == link?.PortSeenByServer && connection.SentCount == link.Passed.FramesFromServer)));
}
