/*
 * Tests how marches become lines with vehicles: which vehicle, colour and effect a march gets,
 * where its ends lie, and when it is drawn anew. Draw adds marches with Map.AddLine and commits
 * them with Map.DrawLine, which drops the lines of marches not added again. Lines come out in the
 * reverse of the order in which they were added. The base class stops the clock, so the start time
 * taken in the constructor stays the present until Pass is called.
 */
using ProtoMsg;

namespace Client.Tests;

public class MarchLayerTests : MapObjectsTest
{
    public MarchLayerTests()
    {
        Open();
        Start = (uint)GameTime.GetSecTime();
    }

    private uint Start { get; }

    private List<TLine> Lines => World.worldMapUpdata.worldMapAircraft.Tlines;

    [Fact]
    public void TheVehicleFollowsTheMarchAndTheOffice()
    {
        (uint Type, int Status, uint PlaneType, int Usual, int Consuls)[] cases =
        [
            (1, 1, 0, 2, 8),
            (13, -1, 0, 2, 8),
            (5, 1, 0, 1, 1),
            (5, -1, 0, 0, 6),
            (5, 3, 0, 0, 0),
            (8, 1, 0, 0, 6),
            (26, 1, 0, 0, 6),
            (10, 1, 0, 3, 7),
            (15, 1, 0, 0, 0),
            (15, 1, 1, 5, 5),
            (15, 1, 2, 4, 4),
            (22, 1, 0, 9, 9),
        ];
        // Each row is drawn twice, for an ordinary player and for one with govtOfficial 1. The way
        // back can have another vehicle than the way out: type 5 goes from 1 to 0.
        Assert.All(cases, row =>
        {
            Map.ClearLine();
            SEntryPathInfo usual = March(1, row.Type), consuls = March(2, row.Type);
            usual.status = consuls.status = row.Status;
            usual.planeType = consuls.planeType = row.PlaneType;
            consuls.govtOfficial = 1;

            // The consul is added first because the lines come out reversed.
            Draw(consuls, usual);

            Assert.Equal([row.Usual, row.Consuls], Lines.Select(static line => line.Trail.VIns!.poolID));
            Assert.All(Lines, static line => Assert.True(IsDrawn(line.Trail.VIns!)));
        });
    }

    /// <summary>
    /// The script's number is cut, not rounded: 3.9 gives vehicle 3. Type 2 is put to the script
    /// only with the debug switch on.
    /// </summary>
    [Theory]
    [InlineData(21, false, 3.9, 3)]
    [InlineData(0, false, 0, 0)]
    [InlineData(100, false, 9, 9)]
    [InlineData(2, true, 4, 4)]
    public void ScriptsChooseVehicleColorAndEffect(uint type, bool hotFix, double answer, int vehicle)
    {
        CloseLand();
        // Written in the invariant culture, as a decimal comma would turn 3.9 into two Lua values.
        ScriptHost.Scripts.Run(FormattableString.Invariant($$"""
            function WorldMapHUD.EnableHotFixedDebug() return {{(hotFix ? "true" : "false")}} end
            function WorldMapHUD.SetExpeditionID(type, id) return {{answer}}, { r = type, g = id, b = 0, a = 1 }, true end
            """));
        // Opened after the script has run, so the map starts with the new functions in place.
        Open();
        Draw(March(7, type));

        TLine line = Assert.Single(Lines);
        // The script builds the colour from its arguments, so (type, 7, 0) shows that both type
        // and march id reached it.
        Assert.Equal((vehicle, new Color(type, 7, 0), true), (line.Trail.VIns!.poolID, line.LineColor, line.Trail.mIsEffect));
    }

    [Fact]
    public void AWrongAnswerCostsOnlyItsMarch()
    {
        // Gives a vehicle but no colour. Type 21 asks the script and fails; the marches of type 8
        // beside it don't ask.
        ScriptHost.Scripts.Run("function WorldMapHUD.SetExpeditionID() return 9 end");
        Draw(March(1), March(2, type: 21), March(3));
        Assert.Equal([3, 1], Lines.Select(static line => line.Trail.AircraftId));
        Assert.Single(TakeProblems());
    }

    [Fact]
    public void OnlyWhatHasChangedIsDrawnAnew()
    {
        Draw(March(1), March(2), March(3), March(4));
        // Used as a mark: a line that is drawn anew loses it, one that is kept still has it.
        Lines.ForEach(static line => line.Trail.mIsEffect = true);
        SEntryPathInfo faster = March(2), returning = March(3), setOutAgain = March(4);
        (faster.time, returning.status, setOutAgain.starttime) = (50, -1, Start + 1);
        Pass(1);

        // March 1 is added twice, unchanged, and must give one line that keeps its mark. The
        // others differ in duration, status or start and are redrawn.
        Draw(March(1), March(1), faster, returning, setOutAgain);

        Assert.Equal([(1, true), (4, false), (3, false), (2, false)], Lines.Select(static line => (line.Trail.AircraftId, line.Trail.mIsEffect)));
        // Replaced vehicles must have been given back, or more than four would be valid.
        Assert.Equal(4, World.VehiceSMC!.Owner.GetAll<SMCInfo>().Count(static vehicle => vehicle.isValid));
        Draw();
        Assert.Empty(Lines);
    }

    [Fact]
    public void AVehiclesLabelIsItsMarchsThoughAJumpHasEmptiedTheCache()
    {
        // A new vehicle, a pooled one, and one that stays while its player is renamed.
        foreach ((uint id, string name) in ((uint, string)[])[(1, "Ann"), (2, "Ben"), (2, "Cid")])
        {
            SEntryPathInfo march = March(id);
            march.charname = name;
            // The label takes its name from the path data, so the march is stored there before its
            // line is added.
            World.worldMapNet.pathData.SetData(march);
            Map.AddLine(march, X, Y, X + 10, Y, Color.White);
            Map.DrawLine();
            Map.GoPos(Map.CenterPos.x + 1, Y);
            Frames(4);

            Assert.Equal(name, Assert.Single(Lines).Trail.VIns!.HUD.hud?[1].text);
        }
    }

    [Fact]
    public void AFullPoolLeavesMarchesOutAndEveryLineHasItsVehicle()
    {
        // Two marches more than the pool holds; these two get no line at all, rather than a line
        // without a vehicle.
        Draw([.. Enumerable.Range(1, Terrain.MaxLineNum + 2).Select(id => March((uint)id))]);
        Assert.Equal(Terrain.MaxLineNum, Lines.Count);
        Assert.All(Lines, static line => Assert.NotNull(line.Trail.VIns));
    }

    [Theory]
    [InlineData(8, 1, true)]
    [InlineData(8, -1, false)]
    [InlineData(15, 1, false)]
    [InlineData(15, -1, true)]
    public void TheEndAtAFootprintMovesToItsMiddle(uint type, int status, bool movesEnd)
    {
        // The shape spans -2 to 0 across and 0 to 1 upwards, so its middle is (-1, 0.5) tiles from
        // the anchor, which is (-16, 0, 8) in units.
        OrvObjectShapeData shape = Main.Instance.TableMgr.GetObjectShapeData(1)!;
        (shape.xMin, shape.xMax, shape.yMin, shape.yMax) = (-2, 0, 0, 1);
        SEntryPathInfo march = March(1, type);
        (march.status, march.posblockid) = (status, 1);
        Draw(march);

        var offset = new Vector3(-16, 0, 8);
        // Only one end may move: for type 8 the target on the way out, for type 15 on the way
        // back; otherwise it is the start.
        Assert.Equal(movesEnd ? (default, offset) : (offset, default), Offsets(Lines[0].Trail));
    }

    [Fact]
    public void AShapeWithoutARowMovesNoEnd()
    {
        SEntryPathInfo march = March(1);
        march.posblockid = 999;
        Draw(march);
        // An unknown shape is logged once and leaves both ends on the centres of their tiles.
        Assert.Equal(default, Offsets(Lines[0].Trail));
        Assert.Single(TakeProblems());
    }

    /// <summary>
    /// The way is ten tiles in each case. Two seconds and none give the same 15, so the limit also
    /// covers a duration of zero.
    /// </summary>
    [Theory]
    [InlineData(16, 7.5f)]
    [InlineData(2, 15)]
    [InlineData(0, 15)]
    public void FasterMarchesScrollFasterUpToALimit(uint seconds, float speed)
    {
        SEntryPathInfo march = March(1, type: 1);
        march.time = seconds;
        Map.AddLine(march, X, Y, X + 10, Y, Color.White);
        march.starttime = (uint)GameTime.GetSecTime() + 100;
        World.worldMapUpdata.worldMapAircraft.DrawAircraft();
        Lines[0].UpdateLineSpeed();
        Assert.Equal(speed, Lines[0].Ns[0].X);
    }

    /// <summary>
    /// Two calls with the same id and type describe the same unchanged march, which the test of
    /// redrawing relies on.
    /// </summary>
    private SEntryPathInfo March(uint id, uint type = 8) =>
        new() { pathId = id, pathType = type, status = 1, starttime = Start, time = 600 };

    /// <summary>
    /// Measures each end from the centre of the tile that Draw passes for it; height is left out.
    /// </summary>
    private (Vector3 Start, Vector3 End) Offsets(TTrail trail) =>
        (trail.mStart with { Y = 0 } - CenterOf(X, Y), trail.mEnd with { Y = 0 } - CenterOf(X + 10, Y));

    /// <summary>
    /// Called with no marches, it only commits, which empties the map of lines. The frames after it
    /// let the vehicles be placed.
    /// </summary>
    private void Draw(params SEntryPathInfo[] marches)
    {
        foreach (SEntryPathInfo march in marches)
            Map.AddLine(march, X, Y, X + 10, Y, Color.White);
        Map.DrawLine();
        Frames(4);
    }
}
