namespace Orvane;

/// <summary>A kind of building on the world map.</summary>
public class OrvMapBuildingData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int size;
    [OrvTaDataCfg(2, SPT_STR)] public string? picture;
}
