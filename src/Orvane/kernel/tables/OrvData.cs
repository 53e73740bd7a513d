namespace Orvane;

/// <summary>A row of a configuration table.</summary>
public class OrvData
{
    /// <summary>The key under which the row is found.</summary>
    [OrvTaDataCfg(0, OrvParamType.SPT_INT)]
    public long id;

    /// <summary>Works out what the file doesn't say, once all columns are read, and returns the row's key.</summary>
    protected internal virtual int Complete() => (int)id;
}
