using ContentTool;
using Engine;

namespace Orvane.Tests.Battle;

/// <summary>
/// A battle on a level of the sample game, read from its files and begun as the client begins it. The benchmarks use it
/// too.
/// </summary>
internal sealed class LevelBattle : BattleField
{
    private LevelBattle(TableSet files, XLevelDataXML level) : base(files.Load(), level.LevelSpaces[0].RootRect)
    {
        // Paths arrive in the same order each time: see NiceAstarPath.
        Root.Astar = new() { threadCount = ThreadCount.None, maxFrameTime = 1e9f };
        Root.Astar.Awake(File(files, "scene", level.AstarFile).Bytes);
        Root.EventDataset = OrvEventDataset.Deserialize(File(files, "dat", level.EventsFile).Text);
        Root.LevelData = level.CreateOrvLevelData();
    }

    public static LevelBattle Begin(OrvBattleStartInfo? start = null, params OrvData[] own) =>
        Begin(SampleGame.Make(own), start);

    public static LevelBattle Begin(TableSet files, OrvBattleStartInfo? start = null, string level = "lv01")
    {
        var battle = new LevelBattle(files, XLevelDataXML.Read(File(files, "dat", level).Text));
        battle.Root.Battle.StartBattle(start ?? new() { battleId = 1001 });
        battle.Root.Initialize();
        battle.Root.Battle.OnSceneLoadFinished();
        battle.Root.Battle.OnTitleFinished();
        return battle;
    }

    private static TextAsset File(TableSet files, string folder, string name) =>
        files.LoadAssetData<TextAsset>($"level/ch01/{folder}/{name}")!;
}
