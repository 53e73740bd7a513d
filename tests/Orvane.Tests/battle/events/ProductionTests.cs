/*
 * Checks when waves of units come, how they repeat, stop and wait, and what happens when their
 * data is incomplete. Points and Row make an event and its table rows, Begin turns them into a
 * battle, and Told runs it and writes each message as "tick:text". Ticks are counted from 1 again
 * in each call of Told, while the battle itself goes on from where it stood.
 */
using ContentTool.Levels;
using Engine;
using Orvane.Tests.Battle.Units;

namespace Orvane.Tests.Battle.Events;

/// <summary>Waves in ticks of a second. A unit is told by its row.</summary>
public class ProductionTests
{
    /// <summary>
    /// The expected texts contain these ids as 1 and 2.
    /// </summary>
    private const int First = Unarmed.Soldier;
    private const int Second = Unarmed.Carrier;

    /// <summary>
    /// Two seconds between the four units of the first wave and after them, ten more until the second wave is chosen, and a
    /// second between its five units. Waves come in the order of the table, not of their numbers.
    /// </summary>
    [Fact]
    public void WavesComeOneAfterTheOther() => Assert.Equal(
        "1:1 3:1 5:1 7:2 19:1 20:1 21:1 22:1 23:1",
        Told(
            Begin(Points(7), Row(wave: 3, First, count: 3, interval: 2, pause: 9), Row(3, Second, 1, 2, 10), Row(1, First, 5, 1, 0)),
            40));

    /// <summary>
    /// A round takes three ticks, one of interval and two of pause. With one loop, point 8 follows
    /// at 4; with two, at 7; zero repeats without end, so point 8 never gets its turn.
    /// </summary>
    [Theory]
    [InlineData(1, "1:1 4:2")]
    [InlineData(2, "1:1 4:1 7:2")]
    [InlineData(0, "1:1 4:1 7:1 10:1 13:1 16:1")]
    public void APointRepeatsAsItsLastRowSays(int loops, string expected)
    {
        // The last row has no units but still decides the loops: the 9 of the row before it has no
        // effect.
        OrvDSProduction row = Row(1, First, 1, 1, 2), last = Row(1, First, 0, 1, 2), other = Row(1, Second, 1, 1, 1);
        (row.LoopTime, last.LoopTime, other.ProductionId) = (9, loops, 8);

        Assert.Equal(expected, Told(Begin(Points(7, 8), row, last, other), 18));
    }

    /// <summary>Waves that are stopped go on where they were. Ended ones that are begun again only end once more.</summary>
    [Theory]
    [InlineData(true, "1:begin 1:team 1 at 50 in 3 3:1", "1:stopped", "1:1 2:end")]
    [InlineData(false, "1:begin 3:1", "", "1:1 2:end")]
    public void ViewsHearOfWaves(bool showsTime, string beginning, string stop, string rest)
    {
        OrvEDNatureProduction waves = Points(7);
        (waves.TeamID, waves.TimeSpans, waves.showPreTime) = (1, [3], showsTime);
        (waves.StartHint, waves.EndHint) = ("begin", "end");
        EventBattle battle = Begin(waves, Row(1, First, 2, 1, 1));

        Assert.Equal(beginning, Told(battle, 3));
        // Three ticks end just after the first of two units. Five more bring none, and the second
        // comes in the first tick after the waves go on.
        battle[0].InactiveEvent();
        Assert.Equal(stop, Told(battle, 5));
        battle[0].ActiveEvent();
        Assert.Equal(rest, Told(battle, 5));
        Assert.True(battle[0].IsDone);
        // Only the end hint comes this time: neither the beginning nor the units are repeated.
        battle[0].ActiveEvent();
        Assert.Equal("1:end", Told(battle, 5));
    }

    /// <summary>To the second player the level's team 2 is team 1.</summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 1)]
    public void WavesWaitWhileThereAreManyEnemies(int side, int team)
    {
        EventBattle battle = Begin(Points(7), Row(1, First, 1, 1, 1));
        battle.Root.Battle.startInfo!.pvpTeamID = side;
        // 25 enemies hold the wave back and 24 don't, which is why destroying a single one is
        // enough. For side 2 the crowd is put in team 1, as the event's team 2 means that one
        // there.
        OrvUnit[] crowd = [.. Enumerable.Range(0, 25).Select(i => battle.Add(Unarmed.Post, team, 2 * i, 10))];
        battle.Run();

        Assert.Equal("", Told(battle, 5));
        crowd[0].Destroy();
        Assert.Equal("2:1", Told(battle, 5));
    }

    /// <summary>
    /// Point 99 has no rows. At the front it keeps everything after it from coming; in the middle
    /// it only costs a tick, so the next point begins at 4 instead of 3. Missing waits count as
    /// none.
    /// </summary>
    [Theory]
    [InlineData("[99,7]", "[0,0]", "")]
    [InlineData("[7,99,7]", "[0,0,0]", "1:1 4:1")]
    [InlineData("[7,8]", "[0]", "1:1 3:2")]
    [InlineData("[7,8]", "null", "1:1 3:2")]
    [InlineData("[]", "[]", "")]
    [InlineData("null", "null", "")]
    public void WhatWavesLackIsPassedOver(string points, string waits, string expected)
    {
        using LogCapture log = Log.Capture();
        OrvDSProduction other = Row(1, Second, 1, 1, 0), unknown = Row(2, 9999, 1, 1, 0);
        (other.ProductionId, unknown.ProductionId) = (8, 8);

        EventBattle battle = Begin(
            $$"""[{"TypeID":0,"TeamID":2,"showPreTime":false,"Productions":{{points}},"TimeSpans":{{waits}}}]""",
            Row(1, First, 1, 1, 0), other, unknown);

        Assert.Equal(expected, Told(battle, 9));
        // Cases without any unit have to leave a problem in the log as well.
        Assert.NotEmpty(log.Problems);
    }

    /// <summary>
    /// Each point gets a wait of zero, so the first unit comes in tick 1 unless a test sets other
    /// TimeSpans.
    /// </summary>
    private static OrvEDNatureProduction Points(params long[] points) => new()
    {
        TeamID = 2,
        Productions = [.. points],
        TimeSpans = [.. points.Select(_ => 0L)],
        Pos = new(50, 0, 50),
        showPreTime = false,
    };

    private static OrvDSProduction Row(int wave, int unit, int count, float interval, float pause) => new()
    {
        ProductionId = 7,
        Wave = wave,
        UnitID = unit,
        UnitNumber = count,
        Interval = interval,
        NatureTime = pause,
        LoopTime = 1,
    };

    private static EventBattle Begin(OrvEDNatureProduction waves, params OrvDSProduction[] rows) =>
        Begin(EventWriter.Write(waves), rows);

    private static EventBattle Begin(string file, params OrvDSProduction[] rows)
    {
        // Gives the rows distinct ids in the order of the arguments, which is the order of the
        // table that the waves follow. The caller's rows are changed.
        for (int i = 0; i < rows.Length; i++)
            rows[i].id = 100 + i;
        return new EventBattle(file, rows: rows);
    }

    /// <summary>
    /// A null drops the message from the text. The list pattern fits messages with exactly one new
    /// unit, so two units in one message would not show up here.
    /// </summary>
    private static string Told(EventBattle battle, int ticks) => battle.Told<IOrvMsgBase>(ticks, seconds: 1, tell: message => message switch
    {
        OrvCreateUnitMsg { AddCommands: [var unit] } => $"{unit.TableID}",
        OrvLevelHintMsg { mCommand.battleHint: var hint } => hint,
        OrvProductionStartMsg { mCommand: { active: true } start } => $"team {start.teamId} at {start.tartPosX} in {start.timeSpan}",
        OrvProductionStartMsg => "stopped",
        _ => null,
    });
}
