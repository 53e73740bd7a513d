/*
 * Runs a battle for each column of the unit table, with broken values in one column of each of ten
 * tables, and demands that nothing throws. Damage copies the sample rows and spoils one field, and
 * Fight plays the result with a scripted player.
 */
using System.Reflection;

namespace Orvane.Tests.Battle.Flow;

/// <summary>Whatever stands in the tables, the battle goes on.</summary>
public class DamagedTablesTests
{
    private static readonly object[] texts =
        ["", "x", "99999999999;-1;|?:_<", "7;7;7;7;7;7", "1|1|1", "1?;0;9|0?9;9;9;9;9|2?;;|5?|6?;;"];

    private static readonly object[] wholes = [-1, int.MaxValue, 0, 200, int.MinValue, 3];

    private static readonly object[] numbers = [float.NaN, -1f, 1e20f, 0f, float.PositiveInfinity, 1e-7f];

    private readonly OrvTableMgr tables = SampleTables.Load();

    /// <summary>Each battle has another column of each table damaged, until all have been.</summary>
    [Fact]
    public void NoColumnEndsABattle()
    {
        // The unit table sets the number of battles. Tables with fewer columns start again from
        // their first through the modulo in Damage, so a longer table would not be covered
        // entirely.
        for (int column = 0; column < ColumnsOf<OrvUnitData>().Length; column++)
        {
            OrvData[] rows =
            [
                .. Damage<OrvUnitData>(column), .. Damage<OrvUnitDefenseData>(column), .. Damage<OrvUnitGroupData>(column),
                .. Damage<OrvUnitTypeCoefData>(column), .. Damage<OrvLogicData>(column),
                .. Damage<OrvSkillWeaponData>(column), .. Damage<OrvSkillExplodeData>(column),
                .. Damage<OrvSkillBuffData>(column), .. Damage<OrvGodSkillData>(column), .. Damage<OrvDSProduction>(column),
            ];
            Exception? failure = Record.Exception(() => Fight(rows));
            Assert.True(failure is null, $"Columns {column}: {failure}");
        }
    }

    /// <summary>
    /// Booleans are left out because there are no damaged values for them: what is neither text nor
    /// int is given a float.
    /// </summary>
    private static FieldInfo[] ColumnsOf<T>() => [.. typeof(T).GetFields().Where(field =>
        field.GetCustomAttribute<OrvTaDataCfg>() is { ParamIndex: > 0 } && field.FieldType != typeof(bool))];

    /// <summary>The sample rows with another value in each of a column.</summary>
    private IEnumerable<T> Damage<T>(int column) where T : OrvData, new()
    {
        FieldInfo[] columns = ColumnsOf<T>();
        FieldInfo damaged = columns[column % columns.Length];
        object[] values = damaged.FieldType == typeof(string) ? texts : damaged.FieldType == typeof(int) ? wholes : numbers;
        // Starting at the column's number shifts the values: in column 7 the first row gets value
        // 1, the next value 2.
        int at = column;
        foreach (T row in tables.GetTable<T>()!.Data.Values)
        {
            var copy = new T();
            // Constants can't be set by reflection. The copy keeps the loaded tables intact for
            // the next column.
            foreach (FieldInfo field in typeof(T).GetFields().Where(field => !field.IsLiteral))
                field.SetValue(copy, field.GetValue(row));
            damaged.SetValue(copy, values[at++ % values.Length]);
            yield return copy;
        }
    }

    private static void Fight(OrvData[] rows)
    {
        LevelBattle battle = LevelBattle.Begin(Starts.With(701), rows);
        var player = new ScriptedPlayer(battle, SampleTables.Rifleman, SampleTables.Tank, SampleTables.Medic);
        for (int tick = 0; tick < 400; tick++)
        {
            player.Act();
            battle.Run();
        }
        // The closing report has to survive the damaged rows as well.
        battle.Root.Battle.CollectorMgr!.ToProtoMsg();
    }
}
