/*
 * Has the client load the tables that the recipe makes, and checks that nothing is logged as a
 * problem.
 */
using ContentTool.Tables;
using Engine;
using Orvane;

namespace ContentTool.Tests;

public class SampleTablesTests
{
    [Fact]
    public void TheClientReadsEveryTableWithoutAnError()
    {
        var tables = (TableSet)new DataRecipe().Make();

        using LogCapture log = Log.Capture();
        OrvTableMgr read = tables.Load();

        Assert.Empty(log.Problems);
        // Each table type that the client declares must have its file.
        Assert.All(OrvDefineTableDataType.TypesCfg, table => Assert.NotNull(tables.LoadAssetData<TextAsset>("dat/" + table.SDPath)));
        // Known values prove that rows were really read.
        Assert.Equal("1", read.GetTable<OrvGlobalData>()!.GetData(201)!.value);
        Assert.Equal([10101, 10201], read.GetTable<OrvSLGSkillData>()!.Data.Keys);
    }
}
