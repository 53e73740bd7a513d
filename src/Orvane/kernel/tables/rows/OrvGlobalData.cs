namespace Orvane;

/// <summary>A setting of the whole game. Each reader parses its text itself.</summary>
public class OrvGlobalData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? value;
}
