namespace Orvane;

/// <summary>The data row of a behaviour.</summary>
public class OrvAIBase : OrvData
{
    /// <summary>Selects the behaviour's class.</summary>
    [OrvTaDataCfg(2, OrvParamType.SPT_INT)]
    public long TypeID;
}
