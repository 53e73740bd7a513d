using Engine;
using Engine.Desktop;
using LocalServer;
using LocalServer.Tests;
using Orvane.Player;

namespace Benchmarks;

/// <summary>
/// The whole client in a real window with its local server, and the ways from the city to each place and back. Only the frames
/// that <see cref="Draw"/> runs are drawn.
/// </summary>
internal sealed class Tour : IDisposable
{
    public const int FirstLevel = 1001, SecondLevel = 1002;

    private const int Width = 1280, Height = 720;
    private const int FramesASecond = 30, MostFrames = 20_000;
    private const float FrameSeconds = 1f / FramesASecond;

    private readonly string data = Directory.CreateTempSubdirectory("tour").FullName;
    private readonly DesktopDevice device = new("Tarsk", Width, Height) { SkipsFrames = true };
    private readonly TestClock serverClock = new();
    private readonly Server server;

    /// <summary>Signs in, and stands in the city.</summary>
    public Tour()
    {
        Client.Tests.TaughtPlayer.Prepare(data);
        Game.Start(device, new Folders("benchmarks") { Data = data, Keys = data });
        server = new Server(new ServerOptions(data) { Clock = serverClock });
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, server.ListAddress);
        ClientBenchmarks.SignIn();
        Pass(3);
    }

    private static OrvRoot? Root => SceneManager.instance.gOrvRoots;

    private static bool IsFighting => Root?.Battle.Status == OrvBattleStatus.InProgress;

    public void Draw(int frames)
    {
        device.SkipsFrames = false;
        for (int i = 0; i < frames; i++)
            Game.Frame(FrameSeconds);
        device.SkipsFrames = true;
    }

    /// <summary>Returns in the thick of it, with two groups of each army on the field.</summary>
    public void EnterBattle(int level)
    {
        ScriptHost.Scripts.Run(FormattableString.Invariant($"require('battle/campaign').common({level}, '')"));
        PassUntil(static () => IsFighting);
        for (int wave = 0; wave < 2; wave++)
        {
            foreach (OrvArmyInfo army in Root!.Battle.GetOrvPlayer()!.playerInfo.armyInfoList)
            {
                Vector3 behindTheLine = Root.UnitMgr.GetCurrentFirePoint(0) - new Vector3(4, 0, 0);
                SceneManager.instance.CreateUnit((int)army.unitData.id, (int)army.groupData.id, behindTheLine, null);
                Pass(1);
            }
        }
        Pass(4);
    }

    /// <summary>Returns at the guide's first words.</summary>
    public void EnterTeachingBattle()
    {
        GameSetting.instance.SetSavingData(GameSetting.ESavingType.eGuide, "", saveDisk: false);
        ScriptHost.Scripts.Run("require('battle/teaching').enter()");
        PassUntil(static () => IsOpen("Guide"));
    }

    /// <summary>Returns in the second round, when nearly all figures still stand.</summary>
    public void EnterArmyBattle()
    {
        Press("MainCityUI", "army");
        PassUntil(static () => Qorlith.QorSLGPVPMgr.instance.BattleController is { Battle.BattleRound: > 1 });
    }

    public void EnterDuel()
    {
        Press("MainCityUI", "duel");
        PassUntil(() =>
        {
            // Neither the wait for a player nor the first turn takes real time.
            serverClock.Advance(TimeSpan.FromSeconds(FrameSeconds));
            server.Tick();
            return IsFighting;
        });
    }

    /// <param name="name">"world", "arena" or "guildarena".</param>
    public void EnterMap(string name)
    {
        ScriptHost.Call("WorldMap.Enter", name);
        Pass(3);
    }

    public void GoHome()
    {
        if (IsOpen("WorldMap"))
            Press("WorldMap", "city");
        else
            Main.Instance.ChangeGameState(GameStateMain.Instance, "", null);
        PassUntil(static () => IsOpen("MainCityUI"));
        Pass(1);
    }

    public void Dispose()
    {
        Game.Stop();
        server.Dispose();
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        Directory.Delete(data, recursive: true);
    }

    private static bool IsOpen(string menu) => GUIMgr.Instance.FindMenu(menu) != null;

    private static void Press(string menu, string path)
    {
        GUIMgr.Instance.FindMenu(menu)!.Owner.FindChild(path)!.Send("OnClick");
        Pass(1);
    }

    private static void Pass(int seconds)
    {
        for (int i = 0; i < seconds * FramesASecond; i++)
            Step();
    }

    private static void PassUntil(Func<bool> isSo)
    {
        for (int frames = 0; !isSo(); frames++)
        {
            if (frames == MostFrames)
                throw new InvalidOperationException($"The tour is stuck in {Main.Instance.CurrentGameState}.");
            Step();
        }
    }

    /// <summary>Waiting for the server takes real time, so that nothing times out.</summary>
    private static void Step()
    {
        Game.Frame(FrameSeconds);
        while (NetworkManager.instance.GetMsgStackCount() > 0)
        {
            Thread.Sleep(1);
            Game.Frame(0.001f);
        }
    }
}
