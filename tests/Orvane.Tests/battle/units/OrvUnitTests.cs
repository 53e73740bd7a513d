/*
 * Checks what a single unit and its attributes do: whom it takes for friend or enemy, how damage
 * and healing work out, how it dies and what buffs change. Calls such as `Hurt` and `Set` take
 * effect at once on the attribute, while death, removal and messages come with the ticks of
 * `battle.Run`. Damage is followed in two ways, through `onUnitHurt` on the manager and through
 * the messages in `Received`.
 */
using static Orvane.OrvDefineSkillTypes;

namespace Orvane.Tests.Battle.Units;

public class OrvUnitTests
{
    private readonly BattleField battle = new(Unarmed.Tables());

    /// <summary>
    /// The relation is not mutual: 11 takes 1 for a friend, but 1 does not take 11 for one. Teams
    /// that are 20 apart, such as 1 and 21 or -3 and 17, are friends both ways, yet 21 and 22 are
    /// not.
    /// </summary>
    [Theory]
    [InlineData(1, 21, true)]
    [InlineData(21, 1, true)]
    [InlineData(3, 23, true)]
    [InlineData(21, 22, false)]
    [InlineData(11, 1, true)]
    [InlineData(1, 11, false)]
    [InlineData(1, 12, true)]
    [InlineData(12, 1, false)]
    [InlineData(-3, 17, true)]
    [InlineData(11, 21, false)]
    [InlineData(3, 5, false)]
    [InlineData(100, 1, false)]
    [InlineData(100, 100, true)]
    public void TeamsTakeOneAnotherForFriends(int one, int other, bool friends) =>
        Assert.Equal(friends, OrvUnit._isFriend(one, other));

    [Theory]
    [InlineData(0, 5, true, false, true)]
    [InlineData(1, 0, false, false, true)]
    [InlineData(1, 2, true, true, false)]
    [InlineData(100, 1, true, true, false)]
    [InlineData(100, 0, false, false, false)]
    [InlineData(200, 1, false, false, false)]
    public void AUnitKnowsItsEnemies(int own, int other, bool unitIsEnemy, bool teamIsEnemy, bool teamIsFriend)
    {
        OrvUnit unit = battle.Add(Unarmed.Soldier, own, 10, 10), second = battle.Add(Unarmed.Soldier, other, 20, 20);

        // The two forms of `isEnemy` can disagree. Seen from team 0, a unit of team 5 is an enemy,
        // while team 5 by its number is a friend. For team 200 all three answers are false.
        Assert.Equal((unitIsEnemy, teamIsEnemy, teamIsFriend),
            (unit.isEnemy(second), unit.isEnemy(other), unit.isFriend(other)));
        Assert.Equal(own == 200, unit.CanntBeAttacked());
    }

    [Fact]
    public void AHitUnitDiesInTheNextTickAndIsGoneThreeTicksLater()
    {
        OrvUnit first = battle.Add(Unarmed.Soldier, 1, 10, 10, tag: "a"), second = battle.Add(Unarmed.Soldier, 1, 20, 20);
        List<string> told = [];
        battle.Received = message =>
        {
            if (message is OrvCreateUnitMsg created)
                told.AddRange(created.SubCommands.Select(command => $"without {command.InsID}, {created.UnitCount} left"));
        };
        battle.Run();

        first.UnitAttribute.Hurt(150);
        // 100 - 150. The value stays below zero until the next tick declares the unit dead and
        // sets it to 0.
        Assert.Equal(-50, first.UnitAttribute.HP);
        battle.Run();
        Assert.Equal((true, false, 0f), (first.UnitAttribute.IsDead, first.IsDestroy, first.UnitAttribute.HP));
        battle.Run();
        // Marked for removal, but still counted, and its tag is not yet reported as dead.
        Assert.Equal((true, 2, 0), (first.IsDestroy, battle.Units.UnitCount, battle.Units.IsTagedUnitDead("a")));
        Assert.Empty(told);
        battle.Run();

        // Only now has the list closed up: the second unit takes number 0, and count, tag and
        // message follow in the same tick.
        Assert.Equal((0, 1, 1), (second.UID, battle.Units.UnitCount, battle.Units.IsTagedUnitDead("a")));
        Assert.Equal(["without 0, 1 left"], told);
    }

    /// <summary>
    /// First row: the factor of 0.5 leaves 15 of 30, the shield takes 10, and 5 reach the unit and
    /// are told. A factor of 0 leaves the damage whole. Healing goes into a shield if there is one,
    /// so 10 grows to 30 and 0 is told.
    /// </summary>
    [Theory]
    [InlineData(30, 0.5f, 10, 95, 0, 5)]
    [InlineData(30, 0, 100, 100, 70, 0)]
    [InlineData(-20, 0, 0, 100, 0, -20)]
    [InlineData(-20, 0, 10, 100, 30, 0)]
    [InlineData(30, 0, 0, 70, 0, 30)]
    public void FactorAndShieldTakeTheirShareOfTheDamage(
        float hurt, float factor, float shield, float left, float shieldLeft, float told)
    {
        OrvUnitAttribute attribute = battle.Add(Unarmed.Soldier, 1, 10, 10).UnitAttribute;
        attribute.GetBuffAffectAtt((int)BuffAffectType.BAT_UNIT_HURT_FACTOR)!.Set(factor);
        OrvBuffAffectAttribute shieldSlot =
            attribute.GetBuffAffectAtt((int)BuffAffectType.BAT_UNIT_HP_SHIELD)!;
        shieldSlot.Set(shield);
        // Some rows expect 0 to be told, so the start value must be one that shows when nothing
        // was told.
        float heard = float.NaN;
        battle.Units.onUnitHurt += (_, amount) => heard = amount;

        attribute.Hurt(hurt);

        Assert.Equal((left, shieldLeft, told), (attribute.HP, (float)shieldSlot.FCurValue, heard));
    }

    [Fact]
    public void ProtectedUnitsAreHealedOrLeftAlone()
    {
        OrvUnit unit = battle.Add(Unarmed.Soldier, 1, 10, 10);
        unit.UnitAttribute.Hurt(50);
        unit.UnitAttribute.IgnoreHurtState.Set(true);
        unit.UnitAttribute.Hurt(20);
        unit.UnitAttribute.Hurt(-20);
        // 100 - 50 + 20: the state blocks the damage but lets the healing through.
        Assert.Equal(70, unit.UnitAttribute.HP);

        List<float> heard = [];
        battle.Units.onUnitHurt += (_, amount) => heard.Add(amount);
        // Unlike the state, this flag blocks healing too, and nobody is told of it.
        unit.UnitAttribute.IgnoreHurt = true;
        unit.UnitAttribute.Hurt(-20);
        // With this tag a blocked hit is still told, though it takes nothing away.
        unit.Tag = "SLGPVP";
        unit.UnitAttribute.Hurt(20);

        Assert.Equal(70, unit.UnitAttribute.HP);
        Assert.Equal([20], heard);
    }

    [Fact]
    public void ScriptsCanMakeAttributesWithoutAUnit()
    {
        var soldier = new OrvSoldierAttribute(null, null!);
        var building = new OrvBulidAttribute(null, null!);
        building.SetSlotNode([new()]);
        building.SetBoundSpaces([new()]);

        Assert.Equal((false, false, 0), (soldier.HasReachEnd(), building.IsHolder, building.Collider.Count));
        foreach (OrvUnitAttribute bare in new[] { new OrvUnitAttribute(null, null!), soldier, building })
        {
            // Must work without an owner. The team is then -1, because there is no unit to ask.
            bare.InitBuffAffectAtt();
            Assert.Equal(-1, bare.TeamID);
        }
    }

    [Fact]
    public void InitialisingAgainKeepsWhatBuffsHold()
    {
        OrvUnitAttribute attribute = battle.Add(Unarmed.Soldier, 1, 10, 10).UnitAttribute;
        attribute.MoveSpeedDamp.Set(0.5f);

        // The second call must not replace the slots with fresh ones, or running buffs would lose
        // their effect.
        attribute.InitBuffAffectAtt();

        Assert.Equal(0.5f, attribute.MoveSpeedDamp.FCurValue);
    }

    [Fact]
    public void WhatBuffsDoIsToldInFull()
    {
        OrvUnitAttribute attribute = battle.Add(Unarmed.Soldier, 1, 10, 10).UnitAttribute;
        attribute.GetBuffAffectAtt((int)BuffAffectType.BAT_UNIT_HURT_FACTOR)!.Set(0.5f);
        List<float> hits = [];
        battle.Received = message => hits.AddRange(message is OrvUnitMsg unit ? unit.HitInfos.Select(hit => hit.Hurt) : []);

        attribute.GetBuffAffectAtt((int)BuffAffectType.BAT_UNIT_HURT)!.Set(12f);
        battle.Run(2);

        // The message carries the full 12, while the unit loses only half of it: 100 - 6 = 94.
        Assert.Equal([12], hits);
        Assert.Equal(94, attribute.HP);
    }

    [Fact]
    public void SoldiersOfATeamWithoutASpaceStandUnseen()
    {
        OrvUnit neutral = battle.Add(Unarmed.Soldier, 0, 10, 10);
        battle.Run();
        // Entering and leaving both have to cope with a team that has no space.
        neutral.Destroy();
        battle.Run();

        Assert.Equal(0, battle.Units.UnitCount);
    }

    [Fact]
    public void AUnitThatABuffTurnedLeavesTheSpaceItCameInto()
    {
        OrvUnit unit = battle.Add(Unarmed.Soldier, 2, 10, 10);
        unit.UnitAttribute.TeamState.Set(1);

        unit.Destroy();

        List<OrvCollider>? found = null;
        // Searches team 2, where the unit came in, although it now counts as team 1. No tick has
        // run, so `Destroy` itself must take it out. The list stays null if nothing is found.
        battle.Root.SpaceList.SearchTeamArea(2, new OrvQuadRect(10f, 10f, 5f, 5f), null, ref found, null, -1, true);
        Assert.Empty(found ?? []);
    }
}
