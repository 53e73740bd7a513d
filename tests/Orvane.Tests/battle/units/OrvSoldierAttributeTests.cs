/*
 * Tests how soldiers stagger, die and are driven off, as seen in their positions and in the
 * messages for views. The recruit has 100 hit points and staggers once for the mark at 80 and once
 * for that at 50. Its speed of 3 makes 3 units of length in 20 ticks, on which the expected
 * positions rest.
 */
using static Orvane.OrvDefineSkillTypes;

namespace Orvane.Tests.Battle.Units;

public class OrvSoldierAttributeTests
{
    private const int Recruit = 10;

    private readonly BattleField battle = new(Unarmed.Tables(
        new OrvUnitData { id = Recruit, _unitMaxHp = 100, _unitSpeed = 3, _unitAIType = 6, _unitBreakHp = "80;50" }));

    /// <summary>One at a time, however much a hit takes; a stunned soldier misses its turn.</summary>
    [Theory]
    [InlineData(false, "0 30")]
    [InlineData(true, "30")]
    public void EachShareOfItsHitPointsMakesASoldierStaggerOnce(bool isStunned, string staggers)
    {
        OrvUnitAttribute soldier = battle.Add(Recruit, 1, 50, 50).UnitAttribute;
        OrvBuffAffectAttribute stun = soldier.GetBuffAffectAtt((int)BuffAffectType.BAT_UNIT_STUN_STATE)!;
        stun.Set(isStunned);
        int tick = 0;
        List<int> seen = [];
        battle.Received = message =>
        {
            if (message is OrvUnitMsg { AdvancedAnimState: (int)OrvUnitAnimState.SUAS_HURT })
                seen.Add(tick);
        };

        // The hit of 60 leaves 40, below both marks, yet tick 0 shows one stagger. The second
        // waits for the hit of 1 at tick 30, and at tick 60 none is left. With a stun in tick 0
        // the first is lost, so only 30 is seen.
        for (; tick < 90; tick++)
        {
            if (tick % 30 == 0)
                soldier.Hurt(tick == 0 ? 60 : 1);
            battle.Run();
            stun.Set(false);
        }

        Assert.Equal(staggers, string.Join(' ', seen));
    }

    /// <summary>The message that it hears is already written.</summary>
    [Fact]
    public void WhomAScriptKillsWhileItHearsOfTheTickIsSeenToFall()
    {
        OrvUnitAttribute soldier = battle.Add(Recruit, 1, 50, 50).UnitAttribute;
        HashSet<int> seen = [];
        battle.Received = message =>
        {
            soldier.Dead();
            if (message is OrvUnitMsg unit)
                seen.Add(unit.AdvancedAnimState);
        };

        // The first message still says -1, as Dead is called only on hearing it; the fall must
        // show by the second tick.
        battle.Run(2);

        Assert.Equal([-1, (int)OrvUnitAnimState.SUAS_DEAD], seen);
    }

    [Fact]
    public void WhoStaggersStandsForASecond()
    {
        OrvUnit soldier = battle.Add(Recruit, 1, 10, 50);
        soldier.mSoldierAttribute!.Move2Point(new(50, 0, 50));
        battle.Run(20);
        // This leaves 70, below the mark at 80. Once the second is over, the soldier goes on to
        // its old goal without a new order.
        soldier.UnitAttribute.Hurt(30);
        float hitAt = soldier.CurPosV3.X;
        battle.Run(20);
        Assert.Equal(hitAt, soldier.CurPosV3.X);

        battle.Run(20);

        Assert.Equal(hitAt + 3, soldier.CurPosV3.X, 0.31f);
    }

    /// <summary>Who is driven off does nothing else until it is over.</summary>
    [Fact]
    public void AForceDrivesASoldierOffItsWay()
    {
        OrvUnit soldier = battle.Add(Recruit, 1, 50, 50);
        soldier.mSoldierAttribute!.Move2Point(new(70, 0, 50));
        soldier.ForceMovePoint = new(50, 0, 70);
        OrvBuffAffectAttribute force = soldier.UnitAttribute.GetBuffAffectAtt((int)BuffAffectType.BAT_UNIT_FORCE_MOVE)!;

        force.Set(true);
        battle.Run(20);
        Assert.Equal(53, soldier.CurPosV3.Z, 0.31f);
        Assert.False(soldier.UnitAttribute.Logic!.AIer.IsAIUpdating);
        force.Set(false);
        battle.Run(20);

        // It must not go on towards z = 70 once the force has ended.
        Assert.Equal(53, soldier.CurPosV3.Z, 0.31f);
        Assert.True(soldier.UnitAttribute.Logic.AIer.IsAIUpdating);
    }
}
