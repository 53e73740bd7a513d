/*
 * Follows a buff through its life on a unit: how often it is applied, how it piles up, when it
 * ends and what it leaves behind. Carrier completes a row, builds a battle on it and adds an
 * unarmed unit; Give or CreateBuff then puts the buff on, and the test steps the battle. HP shows
 * damage and Value reads other attributes. GetValidUID tells whether a skill is left: 0 with the
 * one buff at work, -1 with none.
 */
using static Orvane.OrvDefineSkillTypes.BuffAffectType;

namespace Orvane.Tests.Battle.Skills;

public class OrvSkillBuffTests
{
    private const int Type = 77;

    /// <summary>
    /// Without a frequency the buff is applied once. A duration of -1 never runs out, while one of
    /// 0 ends the buff before it does anything.
    /// </summary>
    [Theory]
    [InlineData(1, -1, 0.1f, 30, "1 13 25")]
    [InlineData(0, -1, 0.1f, 30, "1")]
    [InlineData(0.1f, 2, 0.5f, 30, "1 3")] // gone in the fourth tick, which applies nothing
    [InlineData(0.1f, 0, 0.1f, 3, "")]
    public void ABuffIsAppliedAgainAndAgain(float frequency, float duration, float tick, int ticks, string expected)
    {
        OrvUnit unit = Carrier("0;5;1", duration, out BattleField battle, new() { _wFrequency = frequency });
        Give(battle, unit);

        List<int> applied = [];
        for (int i = 1; i <= ticks; i++)
        {
            float before = unit.UnitAttribute.HP;
            battle.Root.Update(tick);
            // Units take the damage in the tick after.
            if (unit.UnitAttribute.HP < before)
                applied.Add(i - 1);
        }

        Assert.Equal(expected, string.Join(' ', applied));
        // The endless buffs still hold id 0 after the last tick, and the others have given it
        // back.
        Assert.Equal(duration < 0 ? 0 : -1, battle.Root.SkillMgr.GetValidUID());
    }

    /// <summary>
    /// Level -1 leaves the row's 10 as it is; the parameters of the level function count from a
    /// real level on.
    /// </summary>
    [Theory]
    [InlineData(2, 21)]
    [InlineData(-1, 10)]
    public void ALevelMakesItStronger(int level, int shield)
    {
        OrvUnit unit = Carrier("5;10;0", 1, out BattleField battle, new() { _wLevelFuncParam = "1;2;3" });

        Assert.Equal(Type, battle.Root.SkillMgr.CreateBuff(900, unit, 0, 0, 0, 0, level));

        Assert.Equal(shield, Value(unit, (int)BAT_UNIT_HP_SHIELD));
        // Outlasts the duration of 1, after which the whole shield must go, including what the
        // level added.
        battle.Run(21);
        Assert.Equal(0, Value(unit, (int)BAT_UNIT_HP_SHIELD));
    }

    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0, true)] // nobody looks again
    public void AShieldThatIsUsedUpEndsItsBuff(float frequency, bool lasts)
    {
        OrvUnit unit = Carrier("5;10;0", 60, out BattleField battle, new() { _wFrequency = frequency });
        Give(battle, unit);
        battle.Run(10);
        Assert.Equal(0, battle.Root.SkillMgr.GetValidUID());

        unit.UnitAttribute.Hurt(30);
        battle.Run(10);

        // The shield takes 10 of the 30 and the unit the other 20: 100 - 20 = 80.
        Assert.Equal(80, unit.UnitAttribute.HP);
        // The buff notices the empty shield when it is next applied. With a frequency of 0 that
        // doesn't happen, so it stays until its time is over.
        Assert.Equal(lasts ? 0 : -1, battle.Root.SkillMgr.GetValidUID());
    }

    [Fact]
    public void BuffsOfATypePileUpAndLeaveTogether()
    {
        // Changes are separated by "|", each with the attribute first and the value second. The
        // attributes 99 and x don't exist and must be skipped without harm to the others.
        OrvUnit unit = Carrier("3;-0.2;2|6;true;0|99;1;0|x;1;0", 1, out BattleField battle, new() { _wMaxPlurality = 2 });
        unit.UnitAttribute.BuffVision.Init(6f, null);

        // Two may pile up, so the third is refused with -1.
        Assert.Equal((Type, Type, -1), (Give(battle, unit), Give(battle, unit), Give(battle, unit)));
        battle.Run();
        // Each takes 20% of the base: 6 - 1.2 - 1.2 = 3.6, not 6 * 0.8 * 0.8 = 3.84.
        Assert.Equal(3.6f, Value(unit, (int)BAT_UNIT_VISION));
        Assert.True(unit.UnitAttribute.GetBuffAffectAtt((int)BAT_UNIT_STUN_STATE)!.BCurValue);

        battle.Run(20);
        Assert.Equal(6, Value(unit, (int)BAT_UNIT_VISION));
        Assert.False(unit.UnitAttribute.GetBuffAffectAtt((int)BAT_UNIT_STUN_STATE)!.BCurValue);
    }

    [Fact]
    public void DamageOfABuffGoesThroughTheFormula()
    {
        OrvUnit unit = Carrier("0;6;4", 1, out BattleField battle);

        // Twice the row's damage; an inherited one takes its place.
        battle.Root.SkillMgr.CreateBuff(900, unit, 0, 2, 1, 0, -1);
        battle.Run(2);
        // 6 * 2 = 12 off 100.
        Assert.Equal(88, unit.UnitAttribute.HP);
        battle.Root.SkillMgr.CreateBuff(900, unit, 0, 1, 1, 20, -1);
        battle.Run(2);
        // 20 off 88; the row's 6 isn't added to it.
        Assert.Equal(68, unit.UnitAttribute.HP);
    }

    [Fact]
    public void AnEndedBuffIsNobodysAnyMore()
    {
        var row = new OrvSkillBuffData { _wSuperimposedMode = (int)SuperPoisitionMode.SPM_Single };
        OrvUnit first = Carrier("5;10;0", 0.1f, out BattleField battle, row);
        OrvUnit second = battle.Add(Units.Unarmed.Post, 1, 30, 30);
        Give(battle, first);
        battle.Run(5);

        // It comes out of the pool for the second unit.
        Give(battle, second);
        // The first unit's buff ended long ago. If the unit still held on to the pooled object,
        // this would take the shield from the second one.
        first.UnitAttribute.ClearBuff(Type);

        Assert.Equal(10, Value(second, (int)BAT_UNIT_HP_SHIELD));
        // The ended buff no longer counts against the single one that the row allows.
        Assert.Equal(Type, Give(battle, first));
    }

    [Fact]
    public void ABuffEndsWithItsUnit()
    {
        OrvUnit unit = Carrier("5;10;0", -1, out BattleField battle);
        battle.Run();
        // The unit is destroyed with an endless buff on it and is then given another. Neither may
        // keep a skill alive.
        unit.Destroy();
        Give(battle, unit);

        battle.Run(2);

        Assert.Equal((0, -1), (battle.Units.UnitCount, battle.Root.SkillMgr.GetValidUID()));
    }

    /// <summary>
    /// The duration is cut to an unsigned whole number: 2.7 gives 2, and -1 wraps to 4294967295,
    /// which as a float is 4294967296.
    /// </summary>
    [Theory]
    [InlineData(-1, 4294967296f)]
    [InlineData(2.7f, 2)]
    public void ReportsCountWholeSeconds(float duration, float reported) =>
        Assert.Equal(reported, new OrvSkillBuffData { _wDuration = duration }.ToProtoMsg().duration);

    /// <summary>A unit in a battle that knows a buff with these changes and this duration.</summary>
    private static OrvUnit Carrier(string changes, float duration, out BattleField battle, OrvSkillBuffData? row = null)
    {
        // Overwrites these fields in a row that is passed in, so callers set only the others. It
        // has to happen before the tables are built from the row.
        row ??= new();
        (row.id, row._wBuffType, row._wPrefabName) = (900, Type, "buff");
        (row._wModifyParams, row._wDuration) = (changes, duration);
        battle = new BattleField(Units.Unarmed.Tables(row));
        return battle.Add(Units.Unarmed.Post, 1, 10, 10);
    }

    /// <summary>
    /// Plain buff with single damage, nothing inherited and no level. Returns the buff's type, or
    /// -1 if it was refused.
    /// </summary>
    private static int Give(BattleField battle, OrvUnit unit) =>
        battle.Root.SkillMgr.CreateBuff(900, unit, 0, 1, 0, 0, -1);

    private static float Value(OrvUnit unit, int attribute) =>
        (float)unit.UnitAttribute.GetBuffAffectAtt(attribute)!.FCurValue;
}
