namespace Orvane;

/// <summary>The behaviours of a unit.</summary>
public class OrvLogicData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string AITypes = ""; // kinds, separated by ";"
    [OrvTaDataCfg(2, SPT_STR)] public string Param = ""; // "kind?values", separated by "|"
}
