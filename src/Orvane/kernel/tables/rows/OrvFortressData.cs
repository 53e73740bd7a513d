/*
 * Carries one fortress, its fields tied to columns 1 to 8. The position is two whole numbers, and
 * name is the only string among them.
 */
namespace Orvane;

/// <summary>A fortress.</summary>
public class OrvFortressData : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int BuildId;
    [OrvTaDataCfg(2, SPT_INT)] public int Xcoord;
    [OrvTaDataCfg(3, SPT_INT)] public int Ycoord;
    [OrvTaDataCfg(4, SPT_INT)] public int SurfaceType;
    [OrvTaDataCfg(5, SPT_STR)] public string? name;
    [OrvTaDataCfg(6, SPT_INT)] public int LockType;
    [OrvTaDataCfg(7, SPT_INT)] public int SurfaceId;
    [OrvTaDataCfg(8, SPT_INT)] public int UnionBuff;
}
