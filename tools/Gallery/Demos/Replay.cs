/*
 * Runs a battle twice in turn, first recorded with random actions, then played from the record,
 * and compares how both ended. OnUpdate loads the level when there is no battle, then advances it
 * by one fixed tick a frame. After the last tick Finish keeps or compares the end, swaps the mode
 * and clears the level, which makes the next update load again. The mode, the tick count and the
 * recorded end carry over between these steps.
 */
using Orvane;
using Orvane.Battle;
using ProtoMsg;
using Qorlith;

namespace Gallery.Demos;

/// <summary>
/// 25 seconds of the first level with a random player, recorded; then the same battle from the record's file, with nobody
/// playing. A line tells whether both ended alike, and it begins anew.
/// </summary>
public sealed class Replay : Demo
{
    private const int BattleId = 1001, Barrage = 701;
    /// <summary>
    /// 500 ticks of 0.05 seconds make the 25 seconds of a run.
    /// </summary>
    private const int TicksARun = 500, TicksAnAction = 70;
    private const float Tick = 0.05f;

    private static readonly int[] armies = [1001, 1201, 1301];

    /// <summary>
    /// Holds the record between the two runs and is deleted with the demo.
    /// </summary>
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("replay");
    private Label caption = null!;
    private bool isReplay;
    private int ticks;
    private string recordedEnd = "", verdict = "";

    /// <summary>Into the second recording, which shows the first verdict.</summary>
    public override int FramesToScreenshot => TicksARun * 2 + 300;

    private static SceneManager Host => SceneManager.instance;

    protected override void OnCreate()
    {
        // The battle's host needs the client's services, but no game state.
        Startup.Prepare();
        foreach (SceneObject part in Game.Content.Load<SceneObject>("scenes/main")!.Children)
            part.Instantiate().Name = part.Name;
        // The demo itself drives the host from OnUpdate, with its own tick.
        Main.Instance.Enabled = false;
        SceneObject screen = GUIMgr.Instance.UIRoot!;
        screen.Add<Panel>();
        WidgetDemo.AddSprite(screen, "counter", 0, 320, 820, 46);
        caption = WidgetDemo.AddLabel(screen, "", 0, 321, 22);
    }

    protected override void OnUpdate()
    {
        // No root means no level: at the start and after each ClearLevel. That frame only loads
        // and does not count as a tick.
        if (Host.gOrvRoots is not { } root)
        {
            Load();
            return;
        }
        // Only a recording acts, at ticks 0, 70 and so on up to 490, eight times in all. In a
        // replay the actions must come from the record; acting here too would make the runs
        // differ.
        if (!isReplay && ticks % TicksAnAction == 0)
            Act(root);
        // A fixed step instead of the time passed, so that both runs go through the same steps at
        // any frame rate.
        Host.Update(Tick);
        Host.Astar.ReturnPaths(false);
        AdoptLabels();
        Follow(root.UnitMgr.GetCurrentFirePoint(0));
        caption.Text = $"{(isReplay ? "Replay" : "Recording")}  {ticks * Tick:F0} s{verdict}";
        if (++ticks == TicksARun)
            Finish(root);
    }

    protected override void OnDestroyed()
    {
        Host.ClearLevel();
        Screen.SetSize(0, 0);
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// Sends a random army from 5 behind the front, up to 4 to either side, and in one case of
    /// three asks for a strike 6 ahead of it.
    /// </summary>
    private static void Act(OrvRoot root)
    {
        Vector3 front = root.UnitMgr.GetCurrentFirePoint(0) + new Vector3(0, 0, GameRandom.Range(-4f, 4f));
        int army = armies[GameRandom.Range(0, armies.Length)];
        Host.CreateUnit(army, root.TableMgr.GetUnitData(army)!._unitArmyType, front - Vector3.Right * 5, null);
        if (GameRandom.Range(0, 3) == 0)
            root.Battle.RequestCast(0, front + Vector3.Right * 6);
    }

    /// <summary>In the game the battle's screen takes them.</summary>
    private static void AdoptLabels()
    {
        SceneObject screen = GUIMgr.Instance.UIRoot!;
        for (int i = 0; i < QorUnitMgr.Instance.UnitCount; i++)
        {
            // Units without a label are passed over, and so are labels that already hang under the
            // screen, so this can run every tick.
            if (QorUnitMgr.Instance.GetUnit(i)?.HUD?.Owner is { } label && label.Parent != screen)
                label.SetParent(screen, keepWorldTransform: false);
        }
    }

    private static void Follow(Vector3 front)
    {
        Host.MoveFirelineTo(front, true);
        SceneObject eye = Camera.Main!.Owner;
        // Covers a twentieth of the remaining way each tick, within 15 to 45: with the eye at 20
        // and the front at 50, the goal is 45 and the step 1.25.
        eye.Position += Vector3.Right * ((Math.Clamp(front.X, 15, 45) - eye.Position.X) * 0.05f);
    }

    /// <summary>Where everybody stands, and with how much health.</summary>
    private static string Describe(OrvRoot root) => string.Join(
        ' ', Enumerable.Range(0, root.UnitMgr.UnitCount).Select(root.UnitMgr.GetUnit)
            .Select(static unit => $"{unit!.CurPos.x.value},{unit.CurPos.z.value},{unit.UnitAttribute.HP}"));

    private void Load()
    {
        ticks = 0;
        Host.LoadLevelData(BattleId, ResourceLibrary.instance.GetLevelData("ch01", "lv01")!.Text);
        // Only then do paths reach their units in the same tick each time.
        (Host.Astar.threadCount, Host.Astar.maxFrameTime) = (ThreadCount.None, 1e9f);
        Host.LoadAStarData();
        Host.LoadEventsData();
        Host.LoadEffectAsset();
        // StartBattle is handed over as a callback and reads the host's root, so the root must
        // exist when it is called.
        Host.InitOrvRoots(null, StartBattle);
        Host.LoadLevel();
        Host.gOrvRoots!.Battle.OnSceneLoadFinished();
        Host.gOrvRoots.Battle.OnTitleFinished();
    }

    private void StartBattle()
    {
        OrvRoot root = Host.gOrvRoots!;
        var hero = new HeroInfo { level = 1, skill = new() { godSkill = new() { id = Barrage, level = 1 } } };
        root.Battle.StartBattle(new OrvBattleStartInfo { battleId = BattleId, charaUid = 1, heroInfoList = [hero] });
        root.RecordMgr.Folder = folder.FullName;
        // The same setup serves both runs; only this state decides whether the record is written
        // or played. The folder is set before it, so both use the same place.
        root.RecordMgr.Setup(isReplay ? RecordState.RS_PLAY : RecordState.RS_RECORD);
        root.RecordMgr.Initialize(root);
    }

    private void Finish(OrvRoot root)
    {
        // The record is closed first, and the units are described before ClearLevel takes the
        // level away.
        root.RecordMgr.EndRecord();
        if (isReplay)
            Compare(Describe(root));
        else
            recordedEnd = Describe(root);
        isReplay = !isReplay;
        Host.ClearLevel();
    }

    private void Compare(string replayedEnd)
    {
        // The texts hold raw positions and health, so the smallest difference counts. The verdict
        // stays in the caption until the next replay ends.
        verdict = replayedEnd == recordedEnd ? "  ·  the last replay ended exactly alike" : "  ·  the last replay differed";
        if (replayedEnd != recordedEnd)
            Log.Error($"The replay ended with {replayedEnd}, its recording with {recordedEnd}.");
    }
}
