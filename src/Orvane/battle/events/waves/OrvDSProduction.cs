namespace Orvane;

/// <summary>Some units of one wave that a production point sends.</summary>
public class OrvDSProduction : OrvData
{
    [OrvTaDataCfg(1, SPT_INT)] public int ProductionId;
    [OrvTaDataCfg(2, SPT_INT)] public int Wave; // number of the wave within the point
    [OrvTaDataCfg(3, SPT_FLOAT)] public float NatureTime; // seconds after the wave
    [OrvTaDataCfg(4, SPT_INT)] public int LoopTime; // how often the point runs; 0: without end
    [OrvTaDataCfg(5, SPT_INT)] public int UnitID;
    [OrvTaDataCfg(6, SPT_INT)] public int UnitNumber;
    [OrvTaDataCfg(7, SPT_FLOAT)] public float Interval; // seconds between two units
}
