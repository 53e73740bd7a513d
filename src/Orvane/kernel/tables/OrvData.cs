namespace Orvane;

/// <summary>A row of a configuration table.</summary>
public class OrvData
{
    /// <summary>The key under which the row is found.</summary>
    [OrvTaDataCfg(0, OrvParamType.SPT_INT)]
    public long id;
}
