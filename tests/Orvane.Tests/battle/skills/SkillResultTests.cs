/*
 * Checks the damage formula in two steps: CalculateHurt with plain numbers, then
 * CalculateSkillWeaponHurt, which gathers them from a shot, its attacker and its victim.
 */
namespace Orvane.Tests.Battle.Skills;

public class SkillResultTests
{
    private readonly BattleField battle = new(Units.Unarmed.Tables(
        new OrvUnitData { id = 50, _unitMaxHp = 1000, _unitDefense = 50, _unitDefenseType = 2, _unitAIType = 6 },
        new OrvUnitTypeCoefData { id = 20, _defenseType = "7_2", _damageCoef = 1.5f }));

    /// <summary>
    /// Damage is multiplied by its coefficients and by 100 / (100 + armour left). In the first row
    /// 50 - 10 = 40 is left: 100 / 140 is cut to 0.714285, and times 150 that gives 107.142750.
    /// Healing of -20 becomes -30, so just one of the two factors of 1.5 counts there.
    /// </summary>
    [Theory]
    [InlineData(100, 1, 50, 10, "107.142750")]
    [InlineData(100, 1, 0, 50, "300.000000")] // armour below 0 raises the damage
    [InlineData(1, 1, 0, 99, "150.000000")] // what is left of the armour counts as 1
    [InlineData(100, 0, 50, 10, "0.000000")]
    [InlineData(-20, 1.5f, 50, 10, "-30.000000")] // armour stops no healing
    public void ArmourAndTypesWeighTheDamage(float damage, float coefficient, float defense, float antiDefense, string hurt)
    {
        var args = new SkillArgs
        {
            weaponDamage = damage,
            attackWeaponCoef1 = coefficient,
            targetDef = defense,
            weaponAntiDefense = antiDefense,
            defenseCoef = 1,
        };
        Assert.Equal(hurt, SkillResult.CalculateHurt(args, 1.5f, 100).ToString());
    }

    [Fact]
    public void TeamsAndTheAttackersBuffsCountToo()
    {
        OrvUnit attacker = battle.Add(Units.Unarmed.Soldier, 1, 10, 10), victim = battle.Add(50, 2, 12, 10);
        battle.Units.GetCoef(1).DamageBonuses1013 = 20;
        attacker.UnitAttribute.AdditionAttackPercent.Set(0.1f);
        OrvSkill shot = Shot(attacker, damageType: 7);

        // The row "7_2" fits damage type 7 against defence type 2. Its 1.5 and the armour give
        // 107.142750, then come 1.2 for the team's bonus of 20 and 1.1 for the attack percent.
        Assert.Equal("141.428430", SkillResult.CalculateSkillWeaponHurt(victim, shot, battle.Root.SkillMgr).ToString());

        // A negative coefficient stands for none, a type that no row names for 1.
        OrvSkill plain = Shot(attacker, damageType: 9, coefficient: -1);
        // This takes effect although plain exists already, so the percent is read when the damage
        // is worked out: 100 * 0.714285 * 1.2 is left.
        attacker.UnitAttribute.AdditionAttackPercent.Set(0f);
        Assert.Equal("85.714200", SkillResult.CalculateSkillWeaponHurt(victim, plain, battle.Root.SkillMgr).ToString());
    }

    private OrvSkill Shot(OrvUnit attacker, int damageType, float coefficient = 1) =>
        battle.Root.SkillMgr.CreateSkill(0, new()
        {
            data = new OrvSkillWeaponData { _wDamage = 100, _wBulletPrefab = "bullet" },
            originator = attacker,
            weaponAntiDefense = 10,
            attackWeaponCoef = coefficient,
            damageType = damageType,
        });
}
