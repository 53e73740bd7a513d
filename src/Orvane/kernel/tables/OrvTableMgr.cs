using Engine;

namespace Orvane;

/// <summary>The tables of the game. They are loaded once and then only read.</summary>
public partial class OrvTableMgr
{
    /// <summary>
    /// Asked first for every table and level, by all managers; without it they come from the content beside the program.
    /// It is kept per thread, so that tests can run side by side.
    /// </summary>
    [ThreadStatic]
    public static AssetbundleLoader? assetbundleLoader;

    private readonly Dictionary<Type, OrvTable> mTables = [];
    private OrvDProductionSet? mProductionSet;

    /// <summary>Null before the tables are loaded.</summary>
    public OrvDProductionSet? ProductionSet => mProductionSet;

    public void Init(AssetbundleLoader abl)
    {
        assetbundleLoader = abl;
        Init();
    }

    public void Init()
    {
        foreach (OrvDCfg cfg in OrvDefineTableDataType.TypesCfg)
        {
            var table = (OrvTable)Activator.CreateInstance(cfg.STType)!;
            table.InitTable(cfg.SDPath);
            mTables.Add(cfg.SDType, table);
        }
        InitProductionSet();
    }

    /// <summary>Null when no table with such rows was loaded.</summary>
    public OrvTableData<T>? GetTable<T>() where T : OrvData, new() =>
        mTables.GetValueOrDefault(typeof(T)) as OrvTableData<T>;

    internal static TextAsset? LoadAsset(string path) =>
        assetbundleLoader?.LoadAssetData<TextAsset>(path) ?? Game.Content?.Load<TextAsset>(path);

    private void InitProductionSet()
    {
        mProductionSet = new OrvDProductionSet();
        foreach (OrvDSProduction row in GetTable<OrvDSProduction>()?.Data.Values ?? [])
            mProductionSet.RecordPPoint(row);
    }

    private OrvTableData<T> Loaded<T>() where T : OrvData, new() =>
        GetTable<T>() ?? throw new MissingTableException(typeof(T).Name);
}
