namespace Orvane;

/// <summary>What a tutorial shows of the controls of a battle.</summary>
public class GuideIngameUiData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int _button;
    [OrvTaDataCfg(2, SPT_INT)] public int _select;
    [OrvTaDataCfg(3, SPT_INT)] public int _battle;
    [OrvTaDataCfg(4, SPT_INT)] public int _guide;
}
