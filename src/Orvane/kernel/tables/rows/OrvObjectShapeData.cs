namespace Orvane;

/// <summary>The tiles that an object takes on the world map.</summary>
public class OrvObjectShapeData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int xMin;
    [OrvTaDataCfg(2, SPT_INT)] public int xMax;
    [OrvTaDataCfg(3, SPT_INT)] public int yMin;
    [OrvTaDataCfg(4, SPT_INT)] public int yMax;
}
