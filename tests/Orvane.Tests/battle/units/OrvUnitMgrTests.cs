/*
 * Drives the unit manager through battle ticks and checks what it numbers, counts, announces and
 * moves. `Run` advances the field, and `Received` hears the messages sent meanwhile, so a test
 * that wants to ignore earlier announcements runs once before it listens. A unit's number is its
 * place in the manager's list: once a unit has gone, those behind it move up. Removal waits for a
 * tick, which is why tests call `Destroy` first and check after `Run`. Tests that need special
 * rows or levels build a field of their own instead of using `open`.
 */
using Engine;
using Orvane.Tests.PathFinding;
using ProtoMsg;

namespace Orvane.Tests.Battle.Units;

public class OrvUnitMgrTests
{
    private readonly BattleField open = new(Unarmed.Tables());

    private OrvUnitMgr Units => open.Units;

    [Fact]
    public void NewUnitsAreAnnouncedWithTheNumbersThatTheyEndUpWith()
    {
        OrvUnit leaving = open.Add(Unarmed.Soldier, 1, 10, 10);
        // Gets the first unit's announcement out of the way before anybody listens.
        open.Run();
        List<(int, int, string)> added = [];
        List<(int Uid, bool AtOnce)> seen = [];
        open.Received = message =>
        {
            if (message is OrvCreateUnitMsg created)
                added.AddRange(created.AddCommands.Select(command => (command.InsID, command.TeamID, command.unitTag)));
            if (message is OrvUnitMsg unit)
                seen.Add((unit.mUID, unit.isImmediately));
        };

        // The old unit keeps number 0 until the tick removes it. The new one is added behind it
        // and moves up to 0, and that is the number its announcement has to carry.
        leaving.Destroy();
        open.Add(Unarmed.Soldier, 2, 20, 20, tag: "new");
        open.Run(2);

        Assert.Equal([(0, 2, "new")], added);
        // One message for each of the two ticks. The first places the unit at once, the second
        // does not.
        Assert.Equal([(0, true), (0, false)], seen);
    }

    /// <summary>Scripts may act on what a message tells them.</summary>
    [Fact]
    public void AUnitMadeWhileMessagesAreReadIsAnnouncedWithTheNextOnes()
    {
        OrvUnit leaving = open.Add(Unarmed.Soldier, 1, 10, 10, tag: "first");
        List<string> told = [];
        open.Received = message =>
        {
            if (message is not OrvCreateUnitMsg created)
                return;
            // `AddRange` reads the query right away, so `UnitCount` is the count at the time of
            // this message.
            told.AddRange(created.AddCommands.Select(command => $"{command.InsID} {command.unitTag}, {created.UnitCount} in all"));
            // Only the first announcement makes another unit. Without this check the second would
            // make a third, and so on.
            if (told.Count > 1)
                return;
            open.Add(Unarmed.Soldier, 1, 20, 20, tag: "second");
            leaving.Destroy();
        };
        open.Run(3);

        // The second unit is announced once the first has gone, so it too has number 0 and the
        // total is still 1.
        Assert.Equal(["0 first, 1 in all", "0 second, 1 in all"], told);
    }

    [Fact]
    public void ATurnedUnitIsMissingInItsOwnTeam()
    {
        OrvUnit unit = open.Add(Unarmed.Soldier, 2, 10, 10);
        // The unit now counts as team 1, but it was entered under team 2. Removal has to go by the
        // team it came with, or team 2 would keep a count of 1 and a stale tag.
        unit.UnitAttribute.TeamState.Set(1);
        unit.Destroy();
        open.Run();

        Assert.Equal(0, Units.Team2Count);
        Assert.Empty(Units.GetTeamTagFromTeamCollect(2)!);
    }

    [Fact]
    public void UnitsMoveInEverySecondTickByTheTimeOfBoth()
    {
        OrvUnit unit = open.Add(Unarmed.Soldier, 1, 10, 10);
        unit.mSoldierAttribute!.Move2Point(new fVector3(50, 0, 10));
        List<float> places = [];

        open.Run(4, () => places.Add(unit.CurPosV3.X));

        // A speed of 3 gives 0.3 for each move. That is 0.1 seconds, or two ticks of 0.05, and the
        // ticks between leave the unit where it is.
        Assert.Equal([10, 10.3f, 10.3f, 10.6f], places, (one, other) => MathF.Abs(one - other) < 1e-4f);
    }

    /// <summary>Each stands beside somebody whom the first look sees, but whom no search takes.</summary>
    [Fact]
    public void FiveUnitsATickLookForEnemiesInTurn()
    {
        const int watcher = 4, obstacle = 5;
        var crowd = new BattleField(Unarmed.Tables(
            new OrvUnitData { id = watcher, _unitMaxHp = 100, _unitAIType = 5, _unitVisionRadius = 1 },
            new OrvUnitData { id = obstacle, _unitMaxHp = 100, _unitAIType = 6, _unitType = 201 }));
        // Obstacles stand at 6, 11, 16 and so on, watchers at 5, 10, 15. Each watcher has one
        // obstacle exactly 1 ahead, just within its vision radius, and the one behind it is 4
        // away.
        for (int i = 0; i < 12; i++)
            crowd.Add(obstacle, 2, 6 + 5 * i, 10);
        OrvUnit[] watchers = [.. Enumerable.Range(0, 12).Select(i => crowd.Add(watcher, 1, 5 + 5 * i, 10))];
        List<string> searched = [];

        // The flag is read once a tick and holds only for the watchers that looked in that tick,
        // so each string names one turn.
        crowd.Run(4, () => searched.Add(string.Join(
            ' ', Enumerable.Range(0, 12).Where(index => watchers[index].UnitAttribute.HadNearbyEnemy))));

        // Twelve watchers make turns of 5, 5 and 2. The third turn is not filled up from the
        // front; the round starts again with the next tick.
        Assert.Equal(["0 1 2 3 4", "5 6 7 8 9", "10 11", "0 1 2 3 4"], searched);
    }

    [Fact]
    public void OnlyTeamTwoHasResearchOfItsOwn()
    {
        (Units.GetCoef(1).DamageBonuses1013, Units.GetCoef(3).DamageBonuses1022) = (10, 20);
        // The bonuses above were set through teams 1 and 3, and the reduction through team 2.
        Units.GetCoef(2).DamageReduction1021 = 50;

        // The result equals 130 / 150: bonuses of 10 and 20 on top of 100, against a reduction of
        // 50 on top of 100. Team 150 gets what was set through teams 1 and 3, so these teams share
        // one set of values.
        Assert.Equal(0.866666f, (float)Units.CalCoef(150, 2));
        // The other way round nothing applies: team 2 has no bonus and team 1 no reduction.
        Assert.Equal(1, (float)Units.CalCoef(2, 1));
    }

    /// <summary>The line rests at 20, lies 3 ahead of the foremost unit and at most 12 from its rest.</summary>
    [Fact]
    public void TheFireLineFollowsTheForemostUnitAndFallsBack()
    {
        // Entry 0 is where the attack starts from, 999 the place of rest and 100 the furthest
        // point.
        var level = new OrvLevelData();
        (level.mLevelBattleLines[0], level.mLevelBattleLines[999], level.mLevelBattleLines[100]) =
            (new(0, 0, 50), new(20, 0, 50), new(32, 0, 50));
        const int pusher = 4;
        var battle = new BattleField(
            Unarmed.Tables(new OrvUnitData { id = pusher, _unitMaxHp = 100, _unitAIType = 6, _unitCreateFire = true }),
            level: level);
        OrvUnit unit = battle.Add(pusher, 1, 25, 50);

        battle.Run(2);
        // 25 + 3 = 28, and the line has moved forward.
        Assert.Equal((28, 1), (battle.Units.GetCurrentFirePoint(0).X, battle.Units.GetFireLineMoveDirection(0)));
        Assert.Equal(23, battle.Units.GetCurrentMinFirePoint(0).X);
        Assert.Equal(3, battle.Units.GetFireLineDis(unit.CurPos, 0));
        // 31 + 3 would be 34, but the line stops at its limit of 32.
        unit.CurPos = new(31, 0, 50);
        battle.Run(2);
        Assert.Equal(32, battle.Units.GetCurrentFirePoint(0).X);
        // A point exactly on the line has not crossed it.
        Assert.Equal((false, true),
            (battle.Units.IsCrossFireLine(new(32, 0, 50), 0), battle.Units.IsCrossFireLine(new(32.1f, 0, 50), 0)));

        unit.Destroy();
        battle.Run(4);
        float first = battle.Units.GetCurrentFirePoint(0).X;
        // The line does not jump back when its unit is gone. After four ticks it has left 32 but
        // is still beyond 31.
        Assert.InRange(first, 31, 31.95f);
        Assert.Equal(-1, battle.Units.GetFireLineMoveDirection(0));
        battle.Run(400);
        Assert.Equal((20, 0), (battle.Units.GetCurrentFirePoint(0).X, battle.Units.GetFireLineMoveDirection(0)));
    }

    /// <summary>Who attacks from the other end has as much ground to begin with.</summary>
    [Theory]
    [InlineData(1, 20, 1)]
    [InlineData(2, 80, -1)]
    public void BothPlayersStartWithTheSameGround(int side, float line, float ahead)
    {
        // For side 2 the ground is mirrored: 20 from the start at 0 becomes 20 from the end at
        // 100, which is 80, and ahead means towards smaller x.
        var level = new OrvLevelData();
        (level.mLevelBattleLines[0], level.mLevelBattleLines[999], level.mLevelBattleLines[100]) =
            (new(0, 0, 50), new(20, 0, 50), new(100, 0, 50));
        OrvBattleStartInfo start = Flow.Starts.With();
        start.pvpTeamID = side;

        // No tick is run, so the line must be in place as soon as the field exists.
        OrvUnitMgr units = new BattleField(level: level, start: start).Units;

        Assert.Equal((new Vector3(line, 0, 50), ahead), (units.GetCurrentFirePoint(0), units.GetAttackDirection(0).X));
        Assert.False(units.IsCrossFireLine(new(line - ahead, 0, 50), 0));
        Assert.True(units.IsCrossFireLine(new(line + ahead, 0, 50), 0));
    }

    [Fact]
    public void AGroupComesWholeOrNotAtAll()
    {
        var battle = new BattleField(Unarmed.Tables(
            new OrvUnitGroupData { id = 70, _UnitGroupUnitId = Unarmed.Soldier, _UnitGroupNum = 2, _UnitBornTime = 0.1f },
            new OrvUnitGroupData { id = 71, _UnitGroupUnitId = Unarmed.Soldier, _UnitGroupNum = 40 }));
        // Three offsets are enough for the two units of row 70, but not for the 40 of row 71.
        Vector3[] offsets = [new(0, 0, 0), new(1, 0, 0), new(2, 0, 0)];
        List<string> told = [];
        OrvUnitMgr.PlayerCreateHandle += (unit, _) => told.Add($"unit {unit.UID}");
        OrvUnitMgr.PlayerCreateGroupHandle += (unit, count, _) => told.Add($"{count} with {unit.UID}");

        Assert.False(battle.Units.CreateGroupUnit(Unarmed.Soldier, 71, new(5, 0, 5), offsets, null));
        Assert.True(battle.Units.CreateGroupUnit(Unarmed.Soldier, 70, new(5, 0, 5), offsets, null));

        // Nothing is told of the refused group. The group is reported right after its first unit,
        // before the second one exists.
        Assert.Equal(["unit 0", "2 with 0", "unit 1"], told);
        Assert.Equal([5, 6], new[] { 0, 1 }.Select(index => battle.Units.GetUnit(index)!.CurPosV3.X));
        battle.Run();
        // Two soldiers with a population of 2 each.
        Assert.Equal((4, 0), (battle.Units.GetCurrentPopulation(0), battle.Units.GetCurrentPopulation(1)));
    }

    [Fact]
    public void ABonusReplacesTheRowsValuesForItsOwnGroupOnly()
    {
        var battle = new BattleField(
            SampleTables.Load(new OrvUnitGroupData { id = 70, _UnitGroupUnitId = SampleTables.Rifleman, _UnitGroupNum = 1 }));
        // All the values differ from one another, so a bonus that lands in the wrong field shows
        // up in the comparison.
        var bonus = new OrvUnitBonus
        {
            UnitHPBonus = 321,
            UnitDefBonus = 5,
            UnitSpeedBonus = 2.5f,
            UnitVisionBonus = 14,
            UnitDodgeBonus = 0.5f,
            UnitCriticalBonus = 0.25f,
            UnitGroupNeedBulletBonus = 33,
            WeaponDamageBonus = 11,
            WeaponCDBonus = 0.75f,
            WeaponAntiDefBonus = 12,
            WeaponReloadBonus = 3,
            WeaponRangeBonus = 9,
            WeaponMaxRangeBonus = 19,
            WeaponClipBonus = 7,
        };

        // The group with the bonus stands between two without. The third would differ from the
        // first if the bonus had been written into the shared rows. Each group has one unit, so
        // group `i` is unit `i`.
        float[][] groups = [.. ((OrvUnitBonus?[])[null, bonus, null]).Select((own, i) =>
        {
            Assert.True(battle.Units.CreateGroupUnit(SampleTables.Rifleman, 70, new(5, 0, 5), [Vector3.Zero], own));
            return ValuesOf(battle.Units.GetUnit(i)!.SoldierAttribute!);
        })];

        Assert.Equal([321, 5, 2.5f, 14, 0.5f, 0.25f, 33, 11, 0.75f, 12, 3, 9, 19, 7], groups[1]);
        Assert.Equal(groups[0], groups[2]);
        // Guards the comparison above: equal groups prove nothing if the bonus changes no value.
        Assert.NotEqual(groups[0], groups[1]);
        PBUnitBonus reported = Assert.Single(battle.Root.Battle.CollectorMgr!.ToProtoMsg().bonusData);
        Assert.Equal((SampleTables.Rifleman, 1u, 321, 11), ((int)reported.unitID, reported.count, reported.unitHP, reported.weaponDamage));

        // The order must match the expected list above. It reads the first skill as a weapon, so
        // the unit has to be an armed one, unlike the rows of `Unarmed`.
        static float[] ValuesOf(OrvSoldierAttribute unit)
        {
            (OrvUnitData row, var weapon) = (unit.UnitData, (OrvSkillWeaponData)unit.SkillOperators[0].GetData());
            return
            [
                (float)unit.MaxHp, unit.UnitAttributeDefense, (float)unit.Mover!.MoveSpeed, row._unitVisionRadius,
                (float)unit.DodgeProbability, (float)unit.CriticalProbability, row._unitNeedBullet,
                weapon._wDamage, weapon._wShootCD, weapon._wAntiDefense, weapon._wReload, weapon._wAttackRange,
                weapon._wMaxDistance, weapon._wClip,
            ];
        }
    }

    [Fact]
    public void AGroupThatIsDroppedOnAnObstacleStandsBesideIt()
    {
        using var world = new DrawnWorld(
            """
            ....#...
            ....#A..
            ....#...
            """);
        var battle = new BattleField(
            SampleTables.Load(new OrvUnitGroupData { id = 70, _UnitGroupUnitId = SampleTables.Rifleman, _UnitGroupNum = 1 }),
            world.World);

        // Slightly left of A, towards the column of obstacles. The unit must end up exactly on A.
        Vector3 edge = world['A'] - new Vector3(0.6f, 0, 0);
        Assert.True(battle.Units.CreateGroupUnit(SampleTables.Rifleman, 70, edge, [Vector3.Zero], null));

        Assert.Equal((fVector3)world['A'], battle.Units.GetUnit(0)!.CurPos);
    }

    [Fact]
    public void ABattleTornDownInItsTickEndsThere()
    {
        open.Add(Unarmed.Soldier, 1, 10, 10).Destroy();
        open.Add(Unarmed.Soldier, 1, 20, 10);
        // Restarts the battle from within the tick that removes the first unit, while a second one
        // is still in the list. The tick must not go on with units that no longer exist, and the
        // restart clears the static handler as well.
        OrvUnitMgr.DeleteHandle += (_, _) => open.Root.Restart();

        open.Run();

        Assert.Null(OrvUnitMgr.DeleteHandle);
        Assert.Equal(0, Units.UnitCount);
    }
}
