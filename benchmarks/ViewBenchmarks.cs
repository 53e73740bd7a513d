using System.Diagnostics;
using Engine;

namespace Benchmarks;

/// <summary>A battle as the player sees it, at the best quality: simulation, views, screen and draw list, but no device.</summary>
public sealed class ViewBenchmarks : ISubject
{
    private const float FrameSeconds = 1 / 30f;
    private const int UnitsATeam = 30, Frames = 300, SoundFrames = 15;

    private static readonly int[] own = [SampleTables.Rifleman, SampleTables.RocketSoldier, SampleTables.Rifleman, SampleTables.Medic, SampleTables.Tank];

    private static readonly int[] enemy =
        [SampleTables.EnemyRifleman, SampleTables.EnemyRocket, SampleTables.EnemyRifleman, SampleTables.EnemyFlamer, SampleTables.EnemyTank];

    public string Name => "view";

    private static OrvRoot Root => SceneManager.instance.gOrvRoots!;

    public void Measure(Report report)
    {
        string data = Directory.CreateTempSubdirectory("view").FullName;
        int draws = 0;
        var device = new HeadlessDevice();
        device.OnDraw = list =>
        {
            draws = list.DrawCount;
            // Without a sound card none would end, and the limits of the sound table would soon keep new ones from starting.
            if (Clock.FrameCount % SoundFrames == 0)
                device.Sounds.Clear();
        };
        Game.Start(device, new Folders("benchmarks") { Data = data, Keys = data });
        Startup.Begin();
        Constants.ENABLE_FAKE_DATA = true;
        Run(60);
        GameSetting.instance.option.mQualityLevel = 2;
        report.Add("view.battle.load", Load(), "ms");

        Run(90);
        AddArmies();
        Run(Frames);
        report.Add("view.battle.frame", Run(Frames).Average(), "ms");
        report.Add("view.battle.alloc", Benchmarks.Measure.AllocatedBytes(static () => Game.Frame(FrameSeconds), Frames), "B");
        report.Add("view.battle.draws", draws, "draws");
        report.Add("view.battle.worst", WorstFrame(), "ms");

        BeginArmyRounds();
        int mostDraws = 0;
        double armyFrame = Enumerable.Range(0, Frames).Average(_ =>
        {
            double time = Run(1)[0];
            mostDraws = Math.Max(mostDraws, draws);
            return time;
        });
        report.Add("view.army.frame", armyFrame, "ms");
        report.Add("view.army.draws", mostDraws, "draws");

        Game.Stop();
        Constants.ENABLE_FAKE_DATA = false;
        Directory.Delete(data, recursive: true);
    }

    /// <summary>Loading takes a frame a step, and no frame is shorter than the frame rate lets it be.</summary>
    private static double Load()
    {
        ScriptHost.Scripts.Run("require('battle/session').enter(1001)");
        double total = 0;
        while (GUIMgr.Instance.FindMenu("loading") != null)
            total += Math.Max(Run(1)[0], FrameSeconds * 1000);
        return total;
    }

    /// <summary>Up to the first attack, when all figures still stand.</summary>
    private static void BeginArmyRounds()
    {
        ScriptHost.Scripts.Run("math.randomseed(1) require('army/session').enter()");
        while (Qorlith.QorSLGPVPMgr.instance.BattleController is not { Battle.BattleRound: > 0 })
            Run(1);
    }

    /// <summary>They hurt one another, but no unit dies.</summary>
    private static void AddArmies()
    {
        for (int i = 0; i < UnitsATeam; i++)
        {
            (int rank, float z) = (i / 6, 15 + i % 6 * 2);
            Add(own[i % own.Length], OrvUnitMgr.PlayerTeam, new(20 - rank, 0, z), Vector3.Right);
            Add(enemy[i % enemy.Length], OrvUnitMgr.EnemyTeam, new(30 + rank, 0, z), -Vector3.Right);
        }
    }

    private static void Add(int row, int team, Vector3 position, Vector3 facing)
    {
        Root.TableMgr.GetUnitData(row)!._unitMaxHp = 100_000;
        Root.UnitMgr.CreateUnitParam().UnitData(row).Teamid(team).Pos(position).Dir(facing).GenerateUnit()!.Active();
    }

    /// <summary>While a group of each army arrives, and a barrage comes down.</summary>
    private static double WorstFrame()
    {
        double worst = 0;
        foreach (int row in own.Distinct())
        {
            SceneManager.instance.CreateUnit(row, Root.TableMgr.GetUnitData(row)!._unitArmyType, new(12, 0, 20), null);
            if (row == SampleTables.Tank)
                Root.Battle.RequestCast(0, new(30, 0, 20));
            worst = Math.Max(worst, Run(75).Max());
        }
        return worst;
    }

    /// <returns>The milliseconds of each frame.</returns>
    private static double[] Run(int frames)
    {
        var times = new double[frames];
        for (int i = 0; i < frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Game.Frame(FrameSeconds);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        return times;
    }
}
