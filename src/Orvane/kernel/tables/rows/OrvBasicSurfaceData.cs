namespace Orvane;

/// <summary>A rectangle of the world map's ground.</summary>
public class OrvBasicSurfaceData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int coordX;
    [OrvTaDataCfg(2, SPT_INT)] public int coordY;
    [OrvTaDataCfg(3, SPT_INT)] public int width;
    [OrvTaDataCfg(4, SPT_INT)] public int height;
    [OrvTaDataCfg(5, SPT_INT)] public int type;
}
