/*
 * Checks how OrvTableMgr turns binary tables into rows and how its getters find them. The tests
 * build table files in memory, either cell by cell with TableWriter or from row objects, gather
 * them in a TableSet and call Load for a filled manager. The widest test goes through the
 * configured tables by reflection: Column writes a cell from a field's binding, and the loaded
 * field must hold the value Cell gives for that same binding. The others cover damaged cells,
 * derived skill values, lookups and a manager without tables.
 */
using System.Reflection;
using Engine;

namespace Orvane.Tests.Kernel.Tables;

public class OrvTableMgrTests
{
    /// <summary>
    /// The cast picks the method without its name as a string, so a rename cannot break the lookup.
    /// The generic definition is then closed over each row class in turn.
    /// </summary>
    private static readonly MethodInfo onlyRow =
        ((Func<OrvTableMgr, OrvData>)OnlyRow<OrvData>).Method.GetGenericMethodDefinition();

    /// <summary>Each cell says which column it is from, so that none can end up in another's field.</summary>
    [Fact]
    public void EveryTableFillsEveryBoundField()
    {
        var files = new TableSet();
        foreach (OrvDCfg table in OrvDefineTableDataType.TypesCfg)
        {
            // A field bound to column 40 or above would find no cell in the file, so this number
            // has to stay above the highest ParamIndex.
            var columns = Enumerable.Range(0, 40).Select(index => Column(table, index));
            files.Add(table.SDPath, TableWriter.Write(1, [.. columns]));
        }

        OrvTableMgr tables = files.Load();

        foreach (OrvDCfg table in OrvDefineTableDataType.TypesCfg)
        {
            // OnlyRow is static, hence the null target. A failed assertion inside it arrives
            // wrapped in a TargetInvocationException.
            object? row = onlyRow.MakeGenericMethod(table.SDType).Invoke(null, [tables]);
            foreach ((FieldInfo field, OrvTaDataCfg binding) in Bindings(table))
                Assert.Equal(Convert.ChangeType(Cell(binding), field.FieldType), field.GetValue(row));
        }
    }

    [Fact]
    public void BadCellsAreLoggedAndTheRestIsLoaded()
    {
        // Two faults in one file: key 5 occurs twice, and the second column holds numbers where
        // the field value expects text.
        byte[] file = TableWriter.Write(3, new TableColumn("Num32", 5, 5, -1), new TableColumn("Num32", 7, 8, 9));
        using LogCapture log = Log.Capture();

        OrvTableMgr tables = new TableSet().Add("tGlobal", file).Load();

        // The repeated key leaves one entry, and the row with key -1 is kept in Data although
        // GetGlobalData(-1) gives null.
        Assert.Equal([5, -1], tables.GetTable<OrvGlobalData>()!.Data.Keys);
        Assert.Null(tables.GetGlobalData(5)!.value);
        Assert.Null(tables.GetGlobalData(-1));
        Assert.Contains("解析tGlobal表,第3行,第2列,字段value错误,实际类型不是类型:SPT_STR", log.Problems);
        Assert.Contains("Excel File Error : tGlobal Duplicate ai infomation : 5.", log.Problems);
    }

    [Fact]
    public void SkillsOfArmyBattlesAreKeptBySkillAndLevel()
    {
        IReadOnlyDictionary<int, OrvSLGSkillData> skills = new TableSet()
            .Add(
                new OrvSLGSkillData { slg_skill_Id = 12, level = 3, skill_value = "1,2,3", resistance = "1,2,3,4,5" },
                new OrvSLGSkillData { slg_skill_Id = 12, level = 4, skill_value = "1,2,3,4,5,6", spurting_value = "7,8,9" },
                new OrvSLGSkillData { slg_skill_Id = 1, level = 1, skill_value = "x,4", resistance = "1,2,3,4,5,0.5" })
            .Load().GetSLGSkillTable()!;

        // The key is skill id × 100 + level: 12 and 3 give 1203, 1 and 1 give 101.
        Assert.Equal([1203, 1204, 101], skills.Keys);
        Assert.Equal([1, 2, 3, 0, 0, 0], Values(skills[1203]));
        Assert.Equal([1, 2, 3, 4, 5, 6], Values(skills[1204]));
        // "x,4" has two entries, neither three nor six, so the values stay 0 and the x raises no
        // error. With three entries, as in "1,x,3", a wrong number ends the load.
        Assert.Equal([0, 0, 0, 0, 0, 0], Values(skills[101]));
        Assert.Equal(9, skills[1204].spurting_value_x3);
        // Five entries are not enough for resistances, which then stay at 1; the row with six gets
        // its own numbers.
        Assert.Equal([1, 1, 1, 1, 1, 1], skills[1203].resistances);
        Assert.Equal([1, 2, 3, 4, 5, 0.5f], skills[101].resistances);
    }

    [Fact]
    public void AWrongNumberInASkillEndsTheLoadAndSaysWhere()
    {
        var files = new TableSet().Add(new OrvSLGSkillData { skill_value = "1,x,3" });

        string message = Assert.Throws<FormatException>(files.Load).Message;

        Assert.Equal("The table tSLGSkill is damaged in row 1: \"x\" is no number.", message);
    }

    [Fact]
    public void RowsAreFoundByWhatTheyAreAbout()
    {
        OrvTableMgr tables = new TableSet()
            .Add(
                new OrvGodSkillData { id = 1, skillId = 7, level = 1 },
                new OrvGodSkillData { id = 2, skillId = 7, level = 2 },
                new OrvGodSkillData { id = 3, skillId = 7, level = 2 })
            .Add(
                new OrvUnionBuildingData { id = 1, type = 2, resourceType = 2 },
                new OrvUnionBuildingData { id = 2, type = 3, resourceType = 2, canMove = true })
            .Add(new OrvGlobalData { id = 203, value = "1" })
            .Add(
                new OrvDSProduction { id = 1, ProductionId = 4, Wave = 2, UnitID = 10, UnitNumber = 2, LoopTime = 1 },
                new OrvDSProduction { id = 2, ProductionId = 4, Wave = 1, UnitID = 11, UnitNumber = 1, LoopTime = 3 },
                new OrvDSProduction { id = 3, ProductionId = 4, Wave = 2, UnitID = 12, UnitNumber = 1, LoopTime = 2 })
            .Load();

        // Rows 2 and 3 both have skill 7 at level 2, and the earlier one is returned.
        Assert.Equal(2, tables.GetGodSkillDataByIdLevel(7, 2)!.id);
        Assert.Null(tables.GetGodSkillDataByIdLevel(7, 3));
        // Both buildings have resource type 2, yet the row of type 3 is the one found.
        Assert.True(tables.GetUnionMineByResourceType(2) is { id: 2, canMove: true });
        Assert.Same(tables.GetGlobalData(203), tables.GetGlobalData(OrvGlobalDataId.ReloginOnBackground));
        Assert.Empty(tables.GetAllBuildCoreData());
        OrvDProductionSet.ProductionPoint point = tables.ProductionSet!.GetPoint(4)!;
        // The three rows carry loop times 1, 3 and 2, and the point has that of the last row. Wave
        // numbers 2, 1, 2 make two waves.
        Assert.Equal((2, 2), (point.LoopTime, point.Waves.Count));
        // Waves stand in the order in which they first appear, so index 0 is wave number 2.
        // UnitNumber repeats the unit: 10 twice, then 12 once.
        Assert.Equal([10, 10, 12], point.Waves[0].UnitIDs);
    }

    [Fact]
    public void TablesThatAreNotLoadedAreNamed()
    {
        var tables = new OrvTableMgr();

        Assert.Equal("No table of OrvUnitData is loaded.",
            Assert.Throws<MissingTableException>(() => tables.GetUnitData(1)).Message);
        // This getter answers null where GetUnitData throws, so callers have to check its result.
        Assert.Null(tables.GetSLGSkillTable());
        // These two calls need no table: with 5 in both the first and third place the result is 30
        // - 10 = 20, and a lower first number gives 0. With 6 against 5 the table is needed, so
        // the call throws.
        Assert.Equal(20, tables.GetPlayerLvupExp(5, 30, 5, 10));
        Assert.Equal(0, tables.GetPlayerLvupExp(4, 0, 5, 0));
        Assert.Throws<MissingTableException>(() => tables.GetPlayerLvupExp(6, 30, 5, 10));
        // The number is pinned, so it has to be changed together with the list of getters.
        Assert.Equal(116, OrvTableMgr.UnloadedGetters.Count);
        Assert.Equal("No table of OrvWallData is loaded.",
            Assert.Throws<MissingTableException>(() => OrvTableMgr.GetUnloaded("GetWallData")).Message);
    }

    /// <summary>
    /// Returning the base class gives one signature for all row classes, which the delegate cast
    /// and the reflection call rely on.
    /// </summary>
    private static OrvData OnlyRow<T>(OrvTableMgr tables) where T : OrvData, new() =>
        Assert.Single(tables.GetTable<T>()!.Data.Values);

    private static IEnumerable<(FieldInfo Field, OrvTaDataCfg Binding)> Bindings(OrvDCfg table) =>
        from field in table.SDType.GetFields()
        let binding = field.GetCustomAttribute<OrvTaDataCfg>()
        where binding is not null
        select (field, binding);

    private static TableColumn Column(OrvDCfg table, int index)
    {
        // When no field is bound to the column, FirstOrDefault gives an empty tuple, whose Binding
        // is null. That makes the column "Useless" and leaves it without cells.
        OrvTaDataCfg? binding = Bindings(table).FirstOrDefault(bound => bound.Binding.ParamIndex == index).Binding;
        string type = binding?.ParamType switch
        {
            null => "Useless",
            OrvParamType.SPT_INT => "Num32",
            OrvParamType.SPT_BOOL => "Bool",
            OrvParamType.SPT_FLOAT => "Float",
            _ => "String",
        };
        return new TableColumn(type, binding is null ? [] : [Cell(binding)]);
    }

    /// <summary>
    /// Column 3 holds 4, 3.5 or "text 3". No value equals the default of its type, so a field that
    /// was not filled shows up as well.
    /// </summary>
    private static object Cell(OrvTaDataCfg binding) => binding.ParamType switch
    {
        OrvParamType.SPT_INT => binding.ParamIndex + 1,
        OrvParamType.SPT_BOOL => true,
        OrvParamType.SPT_FLOAT => binding.ParamIndex + 0.5f,
        _ => $"text {binding.ParamIndex}",
    };

    private static float[] Values(OrvSLGSkillData skill) =>
    [
        skill.skill_value_x1, skill.skill_value_x2, skill.skill_value_x3,
        skill.skill_value_x4, skill.skill_value_x5, skill.skill_value_x6,
    ];
}
