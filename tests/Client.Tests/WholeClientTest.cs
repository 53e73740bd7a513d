using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using LocalServer;
using LocalServer.Tests;

namespace Client.Tests;

/// <summary>
/// The whole client without a window, over the sample content, with a local server of its own and a player's hands. A warning
/// of the server that the test doesn't take with <see cref="TakeServerWarnings"/> fails it.
/// </summary>
public abstract class WholeClientTest : GameTest
{
    /// <summary>Far more than anything takes that a player waits for. After that many, frames wait for the real time.</summary>
    private const int FastFrames = 300;

    /// <summary>Screens fade in and out.</summary>
    private const int FadeFrames = 15;

    private static readonly TimeSpan deadline = TimeSpan.FromSeconds(30);

    private readonly ConcurrentQueue<string> serverWarnings = new();

    /// <param name="isTaught">False for a new player, whom the login leads into the teaching battle.</param>
    protected WholeClientTest(bool isTaught = true)
    {
        if (isTaught)
            TaughtPlayer.Prepare(Game.Folders.Data);
        StartServer();
    }

    protected static SceneObject? City => Game.SceneGraph.FindComponent<MainCity>()?.Owner;

    protected static GUIMgr Menus => GUIMgr.Instance;

    protected static GameStateLogin.EInitState LoginStep => GameStateLogin.Instance.state;

    protected Server Server { get; private set; } = null!;

    protected TestClock ServerClock { get; } = new();

    /// <summary>Bundles for the next server to publish.</summary>
    protected string? ContentFolder { get; set; }

    private string ServerFolder { get; } = Directory.CreateTempSubdirectory("server").FullName;

    /// <summary>Whether another thread must act before the client can go on.</summary>
    protected static bool IsWaitingForServer =>
        NetworkManager.instance.GetMsgStackCount() > 0 || LoginStep == GameStateLogin.EInitState.eCheckConfig ||
        AssetBundleManager.Instance is { ischecking: true } ||
        NetworkManager.instance.state is not (NetworkManager.EState.eState_Idel or NetworkManager.EState.eState_Normal);

    public override void Dispose()
    {
        try
        {
            base.Dispose();
        }
        finally
        {
            Server.Dispose();
            Directory.Delete(ServerFolder, recursive: true);
            Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        }
        Assert.Empty(serverWarnings);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Steps frames until something is so. While the client waits for the server, its time passes no faster than the real one,
    /// so that a busy machine causes no time-out.
    /// </summary>
    protected static void FramesUntil(Func<bool> isSo)
    {
        long start = Stopwatch.GetTimestamp();
        for (int fastFrames = 0; !isSo();)
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < deadline, "It never happened.");
            if (IsWaitingForServer || fastFrames++ >= FastFrames)
            {
                Thread.Sleep(1);
                Game.Frame(0.001f);
            }
            else
            {
                Frames();
            }
        }
    }

    /// <summary>Steps frames until all requests are answered, also those that responses lead to.</summary>
    protected static void FramesUntilAnswered() =>
        FramesUntil(static () => !NetworkManager.instance.HasOpenRequests && NetworkManager.instance.resMapCount() == 0);

    /// <summary>Wherever the tests run, each game finds a machine that speaks English. A test may give it another language.</summary>
    [ModuleInitializer]
    internal static void SpeakEnglish() => Environment.SetEnvironmentVariable("LC_ALL", "en_US.UTF-8");

    /// <summary>Starts the client as a new process would, which remembers nothing but what lies on the disk.</summary>
    protected static void BeginClient()
    {
        EarlierRun.Forget();
        Startup.Begin();
    }

    /// <summary>Starts the client, signs in, and stands in the city.</summary>
    protected void StartClient()
    {
        BeginClient();
        SignIn();
    }

    protected static void AwaitStartButton() =>
        FramesUntil(static () => LoginStep == GameStateLogin.EInitState.eRequestServerListOK && Menus?.FindMenu("login") != null);

    /// <summary>Waits for the login screen's start button, and presses it.</summary>
    protected static void PressStart()
    {
        AwaitStartButton();
        Menus.FindMenu("login")!.Owner.FindChild("choice/start")!.Send("OnClick");
    }

    /// <summary>From the login screen to the city.</summary>
    protected static void SignIn()
    {
        PressStart();
        FramesUntil(static () => Main.Instance.IsInMainState());
        FramesUntilAnswered();
        Frames(FadeFrames);
    }

    protected void RestartClient()
    {
        Game.Stop();
        Game.Start(Device, Game.Folders);
        StartClient();
    }

    /// <summary>A new server on new ports, which remembers nothing but what lies on the disk.</summary>
    protected void RestartServer()
    {
        Server.Dispose();
        StartServer();
    }

    /// <summary>Waits until the client has all that the server has to tell: a response comes after all that was pushed before it.</summary>
    protected void CatchUp()
    {
        // The tick must push what the open requests change.
        FramesUntilAnswered();
        Server.Tick();
        NetworkManager.instance.Request(new ProtoMsg.SceneBaseInfoRequest(), static _ => { });
        FramesUntilAnswered();
    }

    /// <summary>Looks at or changes the signed-in player on the server.</summary>
    protected T OnServer<T>(Func<Player, T> action) => Server.Run(zone => action(zone.FindPlayer(BrennkitManager.instance.loginId)!));

    /// <inheritdoc cref="OnServer{T}"/>
    protected void OnServer(Action<Player> action) => Server.Run(zone => action(zone.FindPlayer(BrennkitManager.instance.loginId)!));

    /// <summary>Gives the signed-in player a star in the campaign's first battle, which unlocks the second.</summary>
    protected void UnlockCampaign()
    {
        OnServer(static player =>
        {
            player.Account.Stars.TryAdd(1001, [true, false, false]);
            player.Save();
        });
        ScriptHost.Scripts.Run("require('net').notifyconnected(true)", "unlock");
        FramesUntilAnswered();
    }

    /// <returns>The folder of a copy, which the test may damage before it starts the game on it.</returns>
    protected string CopyContent()
    {
        string content = Path.Combine(Folder, "content");
        foreach (string path in Directory.EnumerateFiles(Game.Folders.Content, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(content, Path.GetRelativePath(Game.Folders.Content, path));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(path, copy);
        }
        return content;
    }

    protected string[] TakeServerWarnings()
    {
        var warnings = new List<string>();
        while (serverWarnings.TryDequeue(out string? warning))
            warnings.Add(warning);
        return [.. warnings];
    }

    /// <summary>Clicks on something of an open menu.</summary>
    protected void Click(string menu, string path) => Click(Menus.FindMenu(menu)!.Owner.FindChild(path)!);

    protected void Click(SceneObject sceneObject)
    {
        Vector3 point = CameraOf(sceneObject)!.ToScreen(sceneObject.ToWorldPoint(sceneObject.Get<BoxCollider>()!.Center));
        Click(point.X, point.Y);
    }

    /// <summary>The camera that shows it.</summary>
    protected static Camera? CameraOf(SceneObject sceneObject) =>
        Game.SceneGraph.FindComponents<Camera>().OrderByDescending(static camera => camera.Depth).FirstOrDefault(camera => (camera.CullingMask >> sceneObject.Layer & 1) == 1);

    protected void Click(float x, float y)
    {
        Device.Input.Pointer = new(x, y);
        Frames();
        Device.Input.Press(Key.LeftButton);
        Frames();
        Device.Input.Release(Key.LeftButton);
        Frames(FadeFrames);
    }

    protected void Tap(Key key)
    {
        Device.Input.Press(key);
        Frames();
        Device.Input.Release(key);
        Frames(FadeFrames);
    }

    private void StartServer()
    {
        Server = new Server(new ServerOptions(ServerFolder) { Clock = ServerClock, ContentFolder = ContentFolder, Warning = serverWarnings.Enqueue });
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, Server.ListAddress);
    }
}
