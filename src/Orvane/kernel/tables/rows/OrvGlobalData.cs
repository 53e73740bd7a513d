namespace Orvane;

/// <summary>A setting of the whole game. Each reader parses its string itself.</summary>
public class OrvGlobalData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? value;

    /// <summary>A setting has no behaviours. Declared here because scripts don't see an interface's default method.</summary>
    public void FillAIForAIer(OrvAIer aier, object[] paras)
    {
    }
}
