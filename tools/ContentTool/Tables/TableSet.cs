using Engine;
using Orvane;

namespace ContentTool.Tables;

/// <summary>A game's tables, and whatever other files belong to them.</summary>
public sealed class TableSet : ContentFiles
{
    public TableSet Add<T>(params IReadOnlyList<T> rows) where T : OrvData =>
        Add(OrvDefineTableDataType.TypesCfg.Single(table => table.SDType == typeof(T)).SDPath, TableWriter.Write(rows));

    public TableSet Add(string name, byte[] file)
    {
        Add("dat/" + name, ".bytes", file);
        return this;
    }

    /// <summary>Adds the tables that have no rows: the client asks for each.</summary>
    public TableSet AddEmptyOnes()
    {
        foreach (OrvDCfg table in OrvDefineTableDataType.TypesCfg)
        {
            if (LoadAssetData<TextAsset>("dat/" + table.SDPath) is null)
                Add(table.SDPath, TableWriter.Write(0));
        }
        return this;
    }

    /// <summary>A game's tables with these rows; tables that were not added are empty.</summary>
    public OrvTableMgr Load()
    {
        var tables = new OrvTableMgr();
        tables.Init(this);
        return tables;
    }
}
