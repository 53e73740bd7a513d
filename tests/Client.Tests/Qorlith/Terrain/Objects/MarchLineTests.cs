/*
 * Exercises the lines drawn for marches on the map: their strip mesh, the vehicles that travel
 * along them and what happens on arrival. The constructor opens a map, Add starts a march over
 * four tiles, and Pass moves time on; the tests then read the mesh, the vehicle's position,
 * PlayingEffects and the reported problems. Line changes stay pending until they are applied, so
 * IsShown applies them before it reads the mesh.
 */
using ProtoMsg;

namespace Client.Tests;

public class MarchLineTests : MapObjectsTest
{
    private const int Going = 1, Returning = -1;

    /// <summary>
    /// xUnit builds a new instance for each test, so each one starts on a freshly opened map.
    /// </summary>
    public MarchLineTests() => Open();

    private Mesh Mesh => Terrain.LineMgr.Mesh;

    [Fact]
    public void ALineIsAStripInItsOwnRangeOfTheMesh()
    {
        Terrain.TerrainLineSetting = new() { point_num = 4, line_width = 2, tile_length = 5, offset_height = 8 };
        var lines = new TLineManager(Terrain, 2, Terrain.TerrainLineSetting, 17);
        // The first line gets index 1 of two, so its data is the second half: vertices from 8 (4
        // points of 2 vertices) and indices from 24.
        TLine line = lines.Push4OnlyLine(new(0, 3, 0), new(0, 3, 40), Color.White, 7)!;
        lines.Apply();

        Mesh mesh = lines.Mesh;
        // The height is offset_height, 8, and not the 3 of the end points; the edges lie
        // line_width to either side of the path.
        Assert.Equal([new(2, 8, 0), new(-2, 8, 0), new(2, 8, 10), new(-2, 8, 10), new(2, 8, 20), new(-2, 8, 20), new(2, 8, 40), new(-2, 8, 40)], mesh.Positions[8..]);
        Assert.Equal([new(0, 0), new(0, 1), new(2, 0), new(2, 1), new(4, 0), new(4, 1), new(6, 0), new(6, 1)], mesh.Uvs[8..]);
        // Three segments need 18 of the 24 indices; the last six repeat vertex 13 and so draw
        // nothing.
        Assert.Equal([8, 9, 10, 11, 10, 9, 10, 11, 12, 13, 12, 11, 12, 13, 14, 15, 14, 13, 13, 13, 13, 13, 13, 13], mesh.Indices[24..]);
        Assert.All(mesh.Normals[8..], static normal => Assert.Equal(new(7, 0, 0), normal));

        lines.Pop(line);
        // The second Pop must not free the place again, or the third Push below would get an index
        // instead of null.
        lines.Pop(line);
        Assert.Equal([1, 0, null], Enumerable.Range(0, 3).Select(_ => lines.Push4OnlyLine(default, Vector3.One, Color.White, 0)?.Index));
    }

    [Fact]
    public void AMarchWaitsTravelsAndArrivesOnce()
    {
        // The start lies 10 seconds ahead, so line and vehicle exist already but stay hidden.
        TLine line = Add(type: 15, elapsed: -10);
        SceneObject vehicle = line.Trail.VIns!.Owner;
        Assert.Equal((false, SMCInfo.HidePos), (IsShown(line), vehicle.Position));

        Map.FollowAircraft(1);
        // The march is now 10 of its 20 seconds old: halfway, two of the four tiles.
        Pass(20);
        Assert.Equal((true, CenterOf(X - 2, Y) with { Y = 8 }), (IsShown(line), vehicle.Position));
        Assert.Equal(1, vehicle.Forward.X, 0.001f);
        Assert.Equal(CenterOf(X - 2, Y), World.CameraRig.Owner.Position);

        // At 19.25 seconds the march is still under way; by 19.75 it has arrived, and the effect
        // must be listed once.
        Pass(9.25);
        Assert.Empty(PlayingEffects);
        Pass(0.25);
        Pass(0.25);
        Assert.Equal((false, -1000), (IsShown(line), vehicle.Position.Y));
        Assert.Equal([0], PlayingEffects);
    }

    [Fact]
    public void AVehicleIsWhereTheServersClockSaysAfterAnyFrame()
    {
        // Add cuts the current time to whole seconds, so these 0.4 seconds count as travelled: 4.4
        // of 20 seconds over 4 tiles of 16 units is 14.08.
        Pass(0.4);
        SceneObject vehicle = Add(type: 15, elapsed: 4).Trail.VIns!.Owner;
        Assert.Equal(CenterOf(X - 4, Y).X + 4 * 16 * 4.4f / 20, vehicle.Position.X, 0.001f);

        // The machine slept.
        ServerClock.Advance(TimeSpan.FromSeconds(10.1));
        // A single frame must cover all 10.1 seconds: the place follows from the clock, 14.5 of 20
        // seconds or 46.4 units.
        Frames();
        Assert.Equal(CenterOf(X - 4, Y).X + 4 * 16 * 14.5f / 20, vehicle.Position.X, 0.001f);
    }

    [Fact]
    public void AMarchWithTheIdThatStandsForNoneDoesNotTakeTheCamera()
    {
        Vector3 before = World.CameraRig.Owner.Position;
        Add(type: 15, elapsed: 5, id: 0);
        Assert.Equal(before, World.CameraRig.Owner.Position);
    }

    [Fact]
    public void AMarchThatIsOverWhenItIsAddedLeavesNoLine() => Assert.False(IsShown(Add(type: 1, elapsed: 20)));

    [Fact]
    public void AMarchWithoutAVehicleKeepsItsLineAndNeverArrives()
    {
        // Vehicle 10 yields none here and reports one problem. The arrival hangs on the vehicle,
        // so the line outlasts its 20 seconds.
        TLine line = Add(type: 15, vehicle: 10);
        Pass(100);
        Assert.True(IsShown(line));
        Assert.Empty(PlayingEffects);
        Assert.Single(TakeProblems());
    }

    [Fact]
    public void ANewSpeedReachesTheMeshAndLosesNoOtherChange()
    {
        TLine line = Add(type: 1);
        line.UpdateSpeedTime(3, new(110, 100, 40));
        Assert.True(IsShown(line));

        // 110 - 100 = 10 of 40 seconds are over, a quarter of four tiles, hence the vehicle at X -
        // 3.
        line.UpdateSpeedTime(9, new(110, 100, 40));
        Terrain.LineMgr.ForceApply();
        Pass(0);
        Assert.Equal((true, 9), (IsShown(line), Mesh.Normals[line.VIndex].X));
        Assert.Equal(CenterOf(X - 3, Y).X, line.Trail.VIns!.Owner.Position.X);
    }

    /// <summary>
    /// Each row gives the effect expected on arrival (null for none) and whether DrawPathEffect is
    /// called. A shield silences types 8, 5 and 17 but not type 7 against target 13. For type 18
    /// the target type picks the effect: 17 gives 9, 18 gives 8.
    /// </summary>
    [Fact]
    public void TheArrivalDependsOnMarchAndTarget()
    {
        (int Type, int Status, int TargetType, string Target, int? Effect, bool TellsScripts)[] cases =
        [
            (8, Going, 1, "plain", 0, true),
            (8, Going, 1, "shielded", null, false),
            (5, Going, 1, "shielded", null, false),
            (7, Going, 13, "shielded", 0, true),
            (7, Going, 2, "gone", null, false),
            (8, Returning, 1, "gone", null, true),
            (5, Going, 13, "plain", 1, true),
            (18, Going, 17, "gone", 9, true),
            (18, Going, 18, "gone", 8, true),
            (18, Going, 26, "gone", 10, true),
            (18, Going, 2, "gone", 5, true),
            (24, Going, 20, "gone", 11, true),
            (24, Going, 21, "gone", 12, true),
            (17, Going, 14, "plain", 3, true),
            (17, Going, 15, "plain", 4, true),
            (17, Going, 17, "plain", null, true),
            (17, Going, 14, "shielded", null, false),
            (17, Returning, 14, "gone", null, false),
            (23, Going, 19, "plain", 7, true),
            (23, Going, 21, "plain", 14, true),
            (26, Going, 26, "plain", 7, true),
            (1, Going, 3, "gone", null, true),
        ];
        Assert.All(cases, row =>
        {
            // The script's variable, the effects and the map entries are reset for each row, so
            // that no row passes on what the previous one left.
            ScriptHost.Scripts.Run("told = '' WorldMap = { DrawPathEffect = function(...) told = table.concat({ ... }, ' ') end }");
            World.worldMapEffect!.ClearView(default);
            MapData entries = World.worldMapNet.mapData;
            entries.ClearAllCache();
            bool hasShield = row.Target == "shielded";
            if (row.Target != "gone")
                entries.SetData(X, Y, new() { home = new() { hasShield = hasShield }, centerBuild = new() { hasShield = hasShield } });

            // The elapsed time equals the duration, so the arrival happens within Add, without a
            // frame in between.
            Add(row.Type, elapsed: 20, status: row.Status, targetType: row.TargetType, isEffect: true);

            Assert.Equal(row.Effect is { } id ? [id] : [], PlayingEffects);
            Assert.Equal(row.TellsScripts ? $"{row.TargetType} {row.Status} {X} {Y}" : "", ScriptHost.Scripts.Get<string>("told"));
        });
    }

    [Fact]
    public void AnArrivalCallsAWanderingEliteBack()
    {
        SMCInfo elite = Show(X, Y, 302);
        // Show comes after Run in the elite's cycle, so by then it has walked and its return to
        // the centre means something.
        FramesUntil(() => elite.worldMapAnimationStatus == WorldMapAnimationStatus.Show);
        Add(type: 1, elapsed: 20, targetType: (int)SceneEntryType.SceneEntryType_EliteMonster);
        Assert.Equal((CenterOf(X, Y), WorldMapAnimationStatus.Idle), (elite.Owner.Position, elite.worldMapAnimationStatus));
    }

    [Fact]
    public void AFailingScriptStopsNoOtherMarch()
    {
        ScriptHost.Scripts.Run("WorldMap = { DrawPathEffect = function() error('broken') end }");
        Add(type: 15, isEffect: true);
        Add(type: 15, isEffect: true);
        Pass(20);
        Assert.Equal([0, 0], PlayingEffects);
        Assert.Single(TakeProblems());
    }

    [Fact]
    public void TheSplineAndTheEasingsMeetTheirEnds()
    {
        // The outer points only shape the curve, which runs from points[1] to points[3]. At 0.25
        // it is midway between points[1] and points[2], where y = (9 * 0 + 9 * 4 - 0 - 4) / 16 =
        // 2.
        Vector3[] points = [new(0, 0, 0), new(1, 0, 0), new(2, 4, 0), new(3, 4, 0), new(4, 0, 0)];
        Assert.Equal([points[1], new(1.5f, 2, 0), points[2], points[3]], ((float[])[0, 0.25f, 0.5f, 1]).Select(t => TTrail.Interp(points, t)));
        // 1 - cos(60°) and sin(30°) are both 0.5, so each easing is halfway from 10 to 20.
        Assert.Equal(15, TTrail.easeInSine(10, 20, 2 / 3f), 0.001f);
        Assert.Equal(15, TTrail.easeOutSine(10, 20, 1 / 3f), 0.001f);
    }

    /// <summary>A march of 20 seconds over four tiles to the middle of the view.</summary>
    private TLine Add(int type, int elapsed = 0, int status = Going, int targetType = 0, int vehicle = 0, bool isEffect = false, int id = 1)
    {
        int now = (int)GameTime.GetSecTime();
        // A negative elapsed puts the start in the future; 20 makes the march over as soon as it
        // is added.
        return Terrain.AddLine(
            id, CenterOf(X - 4, Y), CenterOf(X, Y), new(X, Y), Color.White, 5, vehicle, type, status, targetType,
            now, now - elapsed, 20, isEffect)!;
    }

    private bool IsShown(TLine line)
    {
        Terrain.ApplyLine();
        return Mesh.Colors[line.VIndex].A > 0;
    }
}
