/*
 * Tests how the texts of a logic row become a unit's behaviours and their settings. Behaviours
 * adds a unit with such a row to a small field and returns the list that comes of it. Kinds are
 * separated by ;, their settings by | into groups of kind?values, and a damaged part is logged
 * while the rest still counts.
 */
using Engine;

namespace Orvane.Tests.Battle.Units;

public class OrvLogicDataTests
{
    /// <summary>
    /// The kinds alone decide what is made: values without a kind give nothing, -1 and 7 are passed
    /// over, and a kind named twice gives two behaviours.
    /// </summary>
    [Theory]
    [InlineData("", "0?1", "")]
    [InlineData("7;1;-1", "", "ULA_NormalAttack")]
    [InlineData("1;0", "1?;0;1|0?0;0;0;0;-1", "ULA_NormalAttack ULA_MoveToPoint")]
    [InlineData("1;1", "", "ULA_NormalAttack ULA_NormalAttack")]
    [InlineData("2;4", "2?1;2;3|4?1;2", "ULA_S_TemShield ULA_AutoBuff")]
    public void ARowNamesTheBehavioursOfItsUnits(string kinds, string values, string behaviours) =>
        Assert.Equal(behaviours, string.Join(' ', Behaviours(kinds, values).Select(behaviour => behaviour.GetType().Name)));

    /// <summary>
    /// Problems are listed in the order of logging: y from the values comes before x from the
    /// kinds.
    /// </summary>
    [Theory]
    [InlineData("x;1", "1?1<y;0;3", "\"y\"", "\"x\"")]
    [InlineData("1", "z?1|1?;;3", "\"z\"", "\"\"")]
    [InlineData("2", "2?1;2", "ULA_S_TemShield_Data Param is Error")]
    [InlineData("6", "", "gives behaviour 6 of row 50 no values")]
    [InlineData("1", "1?;0;3|1?;0;1", "sets behaviour 1 twice")]
    public void DamagedTextsAreLoggedAndTheRestCounts(string kinds, string values, params string[] problems)
    {
        using LogCapture log = Log.Capture();

        Assert.Single(Behaviours(kinds, values));

        // Zip stops at the shorter list, so the counts are compared first.
        Assert.Equal(problems.Length, log.Problems.Count());
        Assert.All(log.Problems.Zip(problems), pair => Assert.Contains(pair.Second, pair.First));
    }

    [Fact]
    public void AUnitWithoutARowDoesNothing()
    {
        var battle = new BattleField(Unarmed.Tables(new OrvUnitData { id = 50, _unitMaxHp = 1, _unitAIType = 99 }));
        using LogCapture log = Log.Capture();

        battle.Add(50, 1, 10, 10);
        battle.Run();

        Assert.Equal(["tAIParamCfg has no row 99: the unit does nothing"], log.Problems);
    }

    [Fact]
    public void MissingValuesKeepTheirDefaults()
    {
        var move = new ULA_MoveToPoint_Data();
        move.Parse("1;2.5");
        Assert.Equal((1, 2.5f, 0, 0f, -1),
            ((int)move.Mode, move.WaitTime, move.ContinuousMove, move.WaitDis, move.buffID));
        var attack = new ULA_NormalAttack_Data();
        // An empty first value leaves Prioritys null; < separates its entries.
        attack.Parse(";0.5;3");
        Assert.Equal((null, 3), (attack.Prioritys, attack.CloseEnemyType));
        attack.Parse("101<102");
        Assert.Equal([101, 102], attack.Prioritys!);
    }

    private static IReadOnlyList<OrvAI> Behaviours(string kinds, string values)
    {
        var battle = new BattleField(Unarmed.Tables(
            new OrvUnitData { id = 50, _unitMaxHp = 1, _unitAIType = 50 },
            new OrvLogicData { id = 50, AITypes = kinds, Param = values }));
        return battle.Add(50, 1, 10, 10).UnitAttribute.Logic!.AIer.AIList;
    }
}
