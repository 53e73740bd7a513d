/*
 * Checks where a level sends its units and what loading a level gives or reports. The tests on
 * goals build paths in memory with Level and ask for targets by team, tag, group or position. The
 * two on loading go through LoadLevelData, which finds its files through a static loader, so they
 * have to put their own files in place first.
 */
using ContentTool;

namespace Orvane.Tests.Battle.Levels;

public class OrvLevelDataTests
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so each starts at the same seed with an empty
    /// Record.
    /// </summary>
    private readonly OrvRandom random = new(1);

    /// <summary>Groups stand at 0, 10 and 20. A unit goes to the first that it hasn't passed.</summary>
    [Theory]
    [InlineData(-3, 0, 0)]
    [InlineData(0, 1, 0)]
    [InlineData(5, 1, 1)]
    [InlineData(10, 2, 1)]
    [InlineData(25, 2, 2)]
    public void UnitsGoToTheNextGroup(float x, int group, int index)
    {
        OrvLevelData level = Level((1, "", 3));

        OrvPathData? point = level.GetNearestPathTarget(1, new(x, 0, 5), "", out int found, random);

        // A unit that stands on a group has passed it: at x = 10 it is on group 1, so the goal is
        // group 2 while found stays 1. Beyond the last group, at 25, the last one remains the
        // goal.
        Assert.Equal((group, index), (point?.pathGroup, found));
        Assert.Equal(group, level.GetNearestGroup(1, new(x, 0, 5), ""));
    }

    [Fact]
    public void ATagLeadsToThePathOfItsTeam()
    {
        OrvLevelData level = Level((1, "", 3), (3, "mob", 2), (4, "mob", 1));

        // Teams 3 and 4 both carry the tag "mob"; the first one added wins, so the count is 2 and
        // not 1. An unknown tag or null falls back to the 3 groups of team 1 itself.
        Assert.Equal((2, 3, 3), (level.GetGroupCount(1, "mob"), level.GetGroupCount(1, "else"), level.GetGroupCount(1, null)));
        Assert.Equal(3, level.GetNearestPathTarget(1, 1, random, "mob")?.team);
        Assert.Equal(3, level.GetLastPathTarget(1, "mob", out int index)?.team);
        Assert.Equal(1, index);
    }

    [Fact]
    public void WithoutAWayThereIsNoGoal()
    {
        // Three ways to have no goal: team 1 has a group without points, team 2 a path without
        // groups, and team 3, asked for below, no path at all.
        OrvLevelData level = Level((1, "", 2), (2, "", 0));
        level.mLevelPathDatas[1].pathgroups[1].points.Clear();

        Assert.Null(level.GetNearestPathTarget(1, 1, random, ""));
        Assert.Null(level.GetNearestPathTarget(1, 2, random, ""));
        // From x = 9 the next group is the one at 10, which was just emptied.
        Assert.Null(level.GetNearestPathTarget(1, new(9, 0, 0), "", out _, random));
        Assert.Null(level.GetLastPathTarget(1, "", out _));
        foreach (int team in new[] { 2, 3 })
        {
            Assert.Null(level.GetNearestPathTarget(team, default, "", out int index, random));
            Assert.Null(level.GetLastPathTarget(team, "", out int last));
            Assert.Equal((-1, -1, -1, 0),
                (index, last, level.GetNearestGroup(team, default, ""), level.GetGroupCount(team, "")));
        }
        // A search that finds nothing must not draw, or the battle's later draws would shift.
        Assert.Empty(random.Record);
    }

    /// <summary>All points of a group are chosen; a second battle on the level chooses the same.</summary>
    [Fact]
    public void CarriersDrawTheirGoalsApartFromTheBattle()
    {
        OrvLevelData one = Level((1, "", 1)), other = Level((1, "", 1));

        int[] goals = [.. Enumerable.Range(0, 40).Select(_ => one.GetLastPathTarget(1, "", out int _)!.uniqueId)];

        Assert.Equal(4, goals.Distinct().Count());
        // If both levels shared one generator, the second would carry on after the first one's 40
        // draws and choose other points.
        Assert.Equal(goals, Enumerable.Range(0, 40).Select(_ => other.GetLastPathTarget(1, "", out int _)!.uniqueId));
    }

    [Fact]
    public void ScriptsReadALevelWithItsEventsAndGrid()
    {
        // The result isn't kept: Load leaves the files where LoadLevelData looks for them.
        StoredLevel.Files().Load();
        var level = new OrvLevelData();

        Assert.True(level.LoadLevelData("level/ch01", "lv01"));

        OrvElementData turret = level.GetElementDataByUId(12)!;
        Assert.Equal(("turret", 3002, -1, 44), (turret.name, turret.tableId, turret.forward.X, turret.position.X));
        Assert.Equal([103, 104], level.mLevelPathDatas[1].pathgroups[1].points.Select(point => point.uniqueId));
        Assert.Equal((60, 8), ((int)level.RootSpace.RootRect.Width, (int)level.SpaceMap[15][0].RootRect.Height));
        Assert.Equal(13, level.mLevelEventDataset.mSet.Count);
        // One node for each cell of the stored graph, 60 * 40.
        Assert.Equal(2400, level.mLevelAstar.astarData.gridGraph!.nodes.Length);
        Assert.False(level.mLevelAstar.IsUsingMultithreading);
    }

    [Theory]
    [InlineData("<Level><Map><Events file='../../secret'/></Map></Level>", "no level/ch01/dat/../../secret")]
    [InlineData("<Level><Map><LevelElements count='1'><E/></LevelElements></Map></Level>", "level/ch01/dat/lv01 is damaged: \"tableId\"")]
    [InlineData("<Level", "level/ch01/dat/lv01 is damaged")]
    public void ADamagedLevelTellsItsFileAndFault(string document, string expected)
    {
        var files = new ContentFiles();
        files.Add("level/ch01/dat/lv01", ".xml", document);
        OrvTableMgr.assetbundleLoader = files;

        Exception failure = Assert.ThrowsAny<Exception>(() => new OrvLevelData().LoadLevelData("level/ch01", "lv01"));

        Assert.Contains(expected, failure.Message);
    }

    /// <summary>Paths of so many groups with four points each.</summary>
    private static OrvLevelData Level(params (int Team, string Tag, int Groups)[] paths)
    {
        var level = new OrvLevelData();
        foreach ((int team, string tag, int groups) in paths)
        {
            level.mLevelPathDatas.Add(team, new() { teamId = team, unitTag = tag });
            for (int group = 0; group < groups; group++)
            {
                level.AddGroup(new() { teamId = team, groupId = group, groupPosition = new(10 * group, 0, 5) });
                // Point ids start at 0 again in each group, so they tell points apart within one
                // group only.
                for (int point = 0; point < 4; point++)
                    level.AddPoint(new() { uniqueId = point, team = team, pathGroup = group });
            }
        }
        return level;
    }
}
