namespace Orvane;

/// <summary>How often a sound may play at the same time, and how loud.</summary>
public class OrvUnitSfxCountData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? _UnitSfxFile;
    [OrvTaDataCfg(2, SPT_INT)] public int _UnitSfxActiveCount;
    [OrvTaDataCfg(3, SPT_FLOAT)] public float _UnitSfxVol;
}
