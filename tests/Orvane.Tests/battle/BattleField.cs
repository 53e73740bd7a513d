using Engine;

namespace Orvane.Tests.Battle;

/// <summary>A battle on an open field, from 0 to 100 on both sides, with ticks of 0.05 seconds.</summary>
internal class BattleField : IOrvMsgDispose
{
    public const float Tick = 0.05f;

    public BattleField(
        OrvTableMgr? tables = null, NiceAstarPath? paths = null, OrvLevelData? level = null,
        OrvBattleStartInfo? start = null)
        : this(tables ?? SampleTables.Load(), new(50f, 50, 100, 100))
    {
        (Root.Astar, Root.LevelData) = (paths, level);
        if (start is not null)
            Root.Battle.StartBattle(start);
        Root.Initialize();
    }

    /// <summary>A battle on other ground, which isn't begun yet.</summary>
    protected BattleField(OrvTableMgr tables, OrvQuadRect ground) =>
        Root = new OrvRoot(this, tables, (float)ground.X, (float)ground.Y, (float)ground.Width, (float)ground.Height);

    public OrvRoot Root { get; }
    public OrvUnitMgr Units => Root.UnitMgr;

    /// <summary>Called with each tick's messages, in the order in which views get them.</summary>
    public Action<IOrvMsgBase>? Received { get; set; }

    public void Run(int ticks = 1, Action? afterEach = null)
    {
        for (int i = 0; i < ticks; i++)
        {
            Root.Update(Tick);
            Root.Astar?.Update();
            Root.Astar?.ReturnPaths(false);
            afterEach?.Invoke();
        }
    }

    /// <summary>Adds a soldier or carrier that acts at once.</summary>
    public OrvUnit Add(int row, int team, float x, float z, Vector3? facing = null, string tag = "")
    {
        OrvUnit unit = Units.CreateUnitParam().UnitData(row).Teamid(team).Pos(new(x, 0, z)).Dir(facing ?? Vector3.Right)
            .Tag(tag).GenerateUnit()!;
        unit.Active();
        return unit;
    }

    /// <summary>Adds a building on ground of so many units.</summary>
    public OrvUnit AddBuilding(
        int row, int team, float x, float z, float width, float depth, List<OrvSlotNode>? slots = null)
    {
        OrvUnit building = Units.CreateUnitParam().BuildData(row).Teamid(team).Pos(new(x, 0, z)).Dir(Vector3.Right)
            .GenerateUnit()!;
        building.mBuildAttribute!.SetSlotNode(slots);
        building.mBuildAttribute.SetBoundSpaces([new() { RootRect = new(x, z, width, depth), Height = 2 }]);
        building.Active();
        return building;
    }

    void IOrvMsgDispose.DisposeMsg(OrvMsgSteam? stream)
    {
        if (Received is null)
            return;
        foreach (IOrvMsgBase message in stream!.MsgPack.SelectMany(kind => kind))
            Received(message);
    }
}
