/*
 * Checks the events that put something into a battle: units, buildings, explosions, buffs, gifts
 * to the player and screen locks. Each test sets up one or a few events, runs an EventBattle and
 * compares either the messages told per tick or the units' state afterwards. Where a test needs a
 * player's side or bonus, or a level's elements, it writes the events with EventWriter and passes
 * them on as text. Some tests run ticks of half a second or a second, so a tick number means a
 * different time there.
 */
using ContentTool.Levels;
using Engine;
using Orvane.Tests.Battle.Units;

namespace Orvane.Tests.Battle.Events;

public class SpawningTests
{
    /// <summary>The second player sees the sides swapped.</summary>
    [Theory]
    [InlineData(0, 1, "hello", "(10, 0, 12) 1 guard")]
    [InlineData(2, 1, "hello", "(10, 0, 12) 2 guard")]
    [InlineData(2, 3, "hello", "(10, 0, 12) 3 guard")]
    public void AUnitComesOnceAndActs(int side, int team, string hint, string expected)
    {
        // For side 2, team 1 becomes 2, but a third team stays 3.
        string file = EventWriter.Write(new OrvEDCreateUnit
        {
            UnitTableID = Unarmed.Soldier,
            TeamID = team,
            UnitTag = "guard",
            Pos = new(10, 0, 12),
            Dir = new(0, 0, 1),
            BornTime = 0.2,
            BornState = 9,
            CreateHint = hint,
        });
        var battle = new EventBattle(file, new() { pvpTeamID = side });

        // Ten ticks with one hint show that the event doesn't repeat. They also outlast the
        // BornTime of 0.2 seconds, so the unit is already acting when it is looked at below.
        Assert.Equal("1:" + hint, battle.Hints(10));

        OrvUnit unit = battle.Units.GetUnit(0)!;
        Assert.Equal((1, expected), (battle.Units.UnitCount, $"{unit.CurPosV3} {unit.uTeamId} {unit.Tag}"));
        Assert.Equal((true, 1), (unit.AIer.IsAIUpdating, unit.CurDir.z));
    }

    [Fact]
    public void WhatTheLevelLacksIsLeftOutButHintsAreGiven()
    {
        using LogCapture log = Log.Capture();
        var level = new OrvLevelData();
        // This element exists but its table row doesn't, unlike element 6, which the level lacks
        // altogether.
        level.mLevelElementsData.Add(7, new() { tableId = 9999 });
        string file = EventWriter.Write(
            new OrvEDCreateUnit { UnitTableID = 9999, CreateHint = "unit" },
            new OrvCreatBuildEvent { BuildUniqueId = 6, CreateHint = "element" },
            new OrvCreatBuildEvent { BuildUniqueId = 7, CreateHint = "row" },
            new OrvEDCreateUnit { UnitTableID = Unarmed.Soldier, CreateHint = "placeless" },
            new OrvCreatExplodeEvent { ExplodeId = 9999 });

        // All three come in tick 1, in the reverse order of their events. The hint "row" is not
        // among them: an element whose building is unknown gives none.
        Assert.Equal("1:placeless 1:element 1:unit", new EventBattle(file, level: level).Hints(3));
        Assert.Equal(
            ["Level event 0 : there is no unit 9999", "Level event 1 : the level has no element 6",
             "Level event 2 : there is no building 9999", "There is no explosion 9999"],
            log.Problems);
        // Stands after the comparison of the log, so whatever this battle reports is not counted.
        Assert.Equal("", new EventBattle(EventWriter.Write(new OrvCreatBuildEvent())).Hints(3));
    }

    [Fact]
    public void ABuildingComesWithItsGroundAndCover()
    {
        // The element, its space and its slots belong together only by the key 5, which the event
        // names as BuildUniqueId.
        var level = new OrvLevelData();
        level.mLevelElementsData.Add(5, new()
        {
            uniqueId = 5,
            tableId = SampleTables.Sandbags,
            teamId = 3,
            position = new(50, 0, 50),
            forward = Vector3.Right,
        });
        level.AddSpace(5, new() { RootRect = new(50f, 50, 2, 4), Height = 1 });
        level.SlotNode.Add(5, [new() { Pos = new(49, 0, 50), Forward = Vector3.Right }]);
        string file = EventWriter.Write(new OrvCreatBuildEvent { BuildUniqueId = 5, BuildTag = "cover", isTargetBuild = true });
        var battle = new EventBattle(file, level: level);

        battle.Run();

        OrvUnit building = battle.Units.GetUnit(0)!;
        Assert.Equal((3, "cover", true, 5),
            (building.uTeamId, building.Tag, building.isGuideTarget, building.mBuildAttribute!.mUniqId));
        Assert.True(building.mBuildAttribute.IsHolder);
        // The 4 is the last number of RootRect, not the Height of 1 given beside it.
        Assert.Equal(4, building.mBuildAttribute.mCheckReck.Height);
    }

    /// <summary>Each explosion lasts two ticks; the next comes twenty ticks after its end.</summary>
    [Theory]
    [InlineData(2, "1:boom 23:boom")]
    [InlineData(-1, "1:boom 23:boom 45:boom 67:boom")]
    [InlineData(0, "")]
    [InlineData(-2, "")]
    public void ExplosionsComeAgain(int count, string expected)
    {
        // The second comes at 1 + 2 + 20 = 23. Only -1 repeats without end: 1, 23, 45, 67, and the
        // next would be at 89, after the 80 ticks. Zero and other negative counts give nothing.
        var battle = new EventBattle(new OrvCreatExplodeEvent
        {
            ExplodeId = 502,
            Count = count,
            RefreshTime = 1,
            Pos = new(20, 0, 20),
        });

        // Messages that add no skill are left out, or they would be taken for explosions.
        Assert.Equal(
            expected, battle.Told<OrvCreateSkillMsg>(80, skills => skills.AddCommands.Count > 0 ? "boom" : null));
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 1)]
    public void ABuffIsForThoseWhoAreThereInTime(int side, int team)
    {
        string file = EventWriter.Write(new OrvAddBuffEvent { Time = 1, TeamId = team, BuffId = 4003 });
        var battle = new EventBattle(file, new() { pvpTeamID = side });
        OrvUnit enemy = battle.Add(Unarmed.Soldier, 2, 10, 10), own = battle.Add(Unarmed.Soldier, 1, 20, 10);

        // The buff is due after one second, which is 20 ticks: at 18 the enemy still has its speed
        // of 3, at 22 it is halved.
        battle.Run(18);
        Assert.Equal(3, enemy.mSoldierAttribute!.Mover!.MoveSpeed);
        battle.Run(4);
        // This unit joins the right team, but after the buff was given, and so keeps its 3.
        OrvUnit late = battle.Add(Unarmed.Soldier, 2, 30, 10);
        battle.Run(4);

        Assert.Equal([1.5f, 3, 3], new[] { enemy, own, late }.Select(unit => unit.mSoldierAttribute!.Mover!.MoveSpeed));
    }

    /// <summary>Ticks of half a second.</summary>
    [Theory]
    [InlineData(2, 5, 0, 1, "4:5+30 6:6+30 8:7+30 10:8+30")]
    [InlineData(2, 0, 0, 1, "6:1+30 8:2+30 10:3+30")]
    [InlineData(0, 0, 3, 0, "1:0+33")]
    public void ThePlayerIsGivenSomethingEverySecond(double time, int bullets, int people, int later, string expected)
    {
        // Two seconds are four ticks, and a later gift comes every two: 5 at tick 4, then 6, 7 and
        // 8 at ticks 6, 8 and 10. A first gift of nothing isn't told, so the second case begins at
        // 6. People are added to a limit of 30.
        var battle = new EventBattle(new OrvAddPlayerInfoEvent
        {
            Time = time,
            Bullet = bullets,
            Population = people,
            SecondBullet = later,
        });

        Assert.Equal(
            expected, battle.Told<OrvDropUpdateMsg>(11, gift => $"{gift.currentBullet}+{gift.maxPopulation}", seconds: 0.5f));
    }

    /// <summary>Views hear of gifts after the bullets of a second, whichever came first.</summary>
    [Fact]
    public void AGiftDoesNotHideTheBulletsOfItsSecond()
    {
        // The first second brings 2 recovered and 5 given, the others 2 + 1 each: 7, 10, 13. A
        // view that heard only of the recovery would show 2 first.
        string file = EventWriter.Write(new OrvAddPlayerInfoEvent { Bullet = 5, SecondBullet = 1 });
        var battle = new EventBattle(file, new() { battleBonus = new() { bulletRecover = 2 } });

        Assert.Equal(
            "1:7 2:10 3:13", battle.Told<OrvDropUpdateMsg>(3, gift => $"{gift.currentBullet}", seconds: 1));
    }

    /// <summary>
    /// State 1 locks, while 0 and 2 unlock. A time of one second is two ticks, and the message
    /// comes in the one after them. The ten ticks would show a second message.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "1:Lock")]
    [InlineData(0, 0, "1:UnLock")]
    [InlineData(1, 2, "3:UnLock")]
    public void TheScreenIsLockedOnce(double time, int state, string expected) => Assert.Equal(
        expected,
        new EventBattle(new OrvScreenLockEvent { Time = time, State = state })
            .Told<OrvLockStatusMsg>(10, screen => $"{screen.status}", seconds: 0.5f));
}
