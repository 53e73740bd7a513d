/*
 * Tests buildings that soldiers take cover in: who may take a place, what cover does, when it
 * ends, and under what the field finds a building. AddTrench puts up a trench with the two places
 * in slots, and the tests read HadHolder from those same nodes to see whether a place is taken.
 * Soldiers get in through AddHolder2Node or by their own behaviour, and lose the place when they
 * or the building die or when their fight is over.
 */
using Engine;

namespace Orvane.Tests.Battle.Units;

public class OrvBulidAttributeTests
{
    private const int Trench = 10;
    private const int Cautious = 11;

    private readonly BattleField battle = new(Unarmed.Tables(
        new OrvUnitData { id = Cautious, _unitMaxHp = 100, _unitSpeed = 3, _unitAIType = Cautious },
        new OrvLogicData { id = Cautious, AITypes = "2", Param = "2?1;4;0" },
        new OrvUnitDefenseData { id = Trench, _unitDefenseMaxHp = 100, _unitDefenseAI = 6, _unitDefenseBuffId = 4001 }));

    private readonly List<OrvSlotNode> slots =
        [new() { Pos = new(29, 0, 49), Forward = Vector3.Right }, new() { Pos = new(29, 0, 51), Forward = Vector3.Right }];

    [Theory]
    [InlineData(59, true)]
    [InlineData(60, false)]
    public void CoverFacesTheSoldiersFight(float degrees, bool taken)
    {
        OrvUnit building = AddTrench();
        // The soldier is turned away from Vector3.Right, the Forward of both places. At 59 degrees
        // it is let in, at 60 no longer.
        Vector3 facing = Quaternion.FromAxisAngle(Vector3.Up, degrees) * Vector3.Right;
        OrvUnit soldier = battle.Add(Unarmed.Soldier, 1, 20, 50, facing);

        Assert.Equal(taken, building.mBuildAttribute!.AddHolder2Node(soldier));
        Assert.Equal(taken, soldier.mSoldierAttribute!.isShieldState);
    }

    [Fact]
    public void ABuildingIsOpenToOneTeamAtATimeAndNeverToCarriers()
    {
        OrvBulidAttribute building = AddTrench().mBuildAttribute!;
        OrvUnit own = battle.Add(Unarmed.Soldier, 1, 20, 50), other = battle.Add(Unarmed.Soldier, 2, 20, 52);

        // The carrier is refused while both places are free, so it isn't for want of room. The
        // other team is likewise refused although the second place is open.
        Assert.False(building.AddHolder2Node(battle.Add(Unarmed.Carrier, 1, 15, 50)));
        Assert.True(building.AddHolder2Node(own));
        Assert.False(building.AddHolder2Node(other));
        own.UnitAttribute.Dead();
        // One tick after the death the place is free, and the building no longer belongs to that
        // team.
        battle.Run();
        Assert.True(building.AddHolder2Node(other));
    }

    [Fact]
    public void ASoldierWalksToItsPlaceAndLosesItWithTheBuilding()
    {
        OrvUnit building = AddTrench(), soldier = battle.Add(Unarmed.Soldier, 1, 25, 50);
        building.mBuildAttribute!.AddHolder2Node(soldier);

        battle.Run(60);
        Assert.InRange(Vector3.Distance(soldier.CurPos, slots[0].Pos), 0, 0.31f);
        Assert.False(soldier.mSoldierAttribute!.Mover!.CanMoved);
        Assert.True(soldier.UnitAttribute.Logic!.AIer.IsAIUpdating);
        // In the trench, whose buff is 4001, a hit of 20 takes only 10, so 100 becomes 90. No tick
        // runs after the building's death, so place and protection must go at once, and the next
        // 20 count in full: 70.
        soldier.UnitAttribute.Hurt(20);
        Assert.Equal(90, soldier.UnitAttribute.HP);

        building.UnitAttribute.Dead();
        Assert.False(soldier.mSoldierAttribute.isShieldState || slots[0].HadHolder);
        soldier.UnitAttribute.Hurt(20);
        Assert.Equal(70, soldier.UnitAttribute.HP);
    }

    [Fact]
    public void SomeSeekCoverWhileTheyFightAndLeaveItASecondLater()
    {
        AddTrench();
        OrvSoldierAttribute soldier = battle.Add(Cautious, 1, 26, 50).mSoldierAttribute!;
        battle.Run(10);
        Assert.False(soldier.isShieldState);

        // AttackState is set again in each tick to keep the fight going. Once that stops, the
        // soldier is still in cover after 20 ticks and out of it after 23.
        battle.Run(40, () => soldier.AttackState = true);
        Assert.True(soldier.isShieldState && slots[0].HadHolder);
        battle.Run(20);
        Assert.True(soldier.isShieldState);
        battle.Run(3);

        Assert.False(soldier.isShieldState || slots[0].HadHolder);
    }

    [Theory]
    [InlineData(SampleTables.Wall, 0, false, true, false, false)]
    [InlineData(SampleTables.Turret, 0, false, false, false, false)]
    [InlineData(SampleTables.Turret, 2, false, false, false, true)]
    [InlineData(SampleTables.Sandbags, 3, true, false, true, false)]
    public void BuildingsAreFiledByWhatTheyAreFor(int row, int team, bool withSlots, bool barrier, bool shield, bool unit)
    {
        var field = new BattleField(Unarmed.Tables(
            new OrvUnitDefenseData { id = SampleTables.Turret, _unitDefenseMaxHp = 1, _unitDefenseAI = 6 }));
        OrvUnit building = field.AddBuilding(row, team, 30, 50, 2, 4, withSlots ? slots : null);
        Assert.Equal((barrier, shield, unit), Found());

        building.UnitAttribute.Dead();
        Assert.Equal((false, false, false), Found());

        (bool, bool, bool) Found()
        {
            // The area lies where the building stands. For team 0 the last search is skipped and
            // counts as nothing found.
            var area = new OrvQuadRect(30f, 50f, 1f, 1f);
            List<OrvCollider>? found = null;
            return (field.Root.SpaceList.SearchBarrierArea(area, ref found, null, -1),
                field.Root.SpaceList.SearchShieldArea(area, ref found, null, -1),
                team > 0 && field.Root.SpaceList.SearchTeamArea(team, area, null, ref found, null, -1, true));
        }
    }

    private OrvUnit AddTrench() => battle.AddBuilding(Trench, 3, 30, 50, 1, 4, slots);
}
