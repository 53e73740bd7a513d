/*
 * Carries one guild monster, its fields tied to columns 1 to 23 without a gap. Health and fight
 * each have a plain, a least and a greatest value; nothing here checks that they are in order.
 */
namespace Orvane;

/// <summary>A monster that a guild fights.</summary>
public class OrvUnionMonster : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? name;
    [OrvTaDataCfg(2, SPT_STR)] public string? icon;
    [OrvTaDataCfg(3, SPT_INT)] public int hp;
    [OrvTaDataCfg(4, SPT_INT)] public int minHp;
    [OrvTaDataCfg(5, SPT_INT)] public int maxHp;
    [OrvTaDataCfg(6, SPT_INT)] public int fight;
    [OrvTaDataCfg(7, SPT_INT)] public int minFight;
    [OrvTaDataCfg(8, SPT_INT)] public int maxFight;
    [OrvTaDataCfg(9, SPT_STR)] public string? pve;
    [OrvTaDataCfg(10, SPT_STR)] public string? soilders;
    /// <summary>
    /// A whole number here, but a string in OrvActMonsterRule.
    /// </summary>
    [OrvTaDataCfg(11, SPT_INT)] public int formation;
    [OrvTaDataCfg(12, SPT_INT)] public int gateRewards;
    [OrvTaDataCfg(13, SPT_INT)] public int bossRewards;
    [OrvTaDataCfg(14, SPT_INT)] public int personRewards;
    [OrvTaDataCfg(15, SPT_INT)] public int unionRewards;
    [OrvTaDataCfg(16, SPT_INT)] public int mapSize;
    [OrvTaDataCfg(17, SPT_STR)] public string? picture;
    /// <summary>
    /// The four show columns repeat the order of the rewards six columns later: gateRewards is 12
    /// and this is 18.
    /// </summary>
    [OrvTaDataCfg(18, SPT_INT)] public int gateRewardsShow;
    [OrvTaDataCfg(19, SPT_INT)] public int bossRewardsShow;
    [OrvTaDataCfg(20, SPT_INT)] public int personRewardsShow;
    [OrvTaDataCfg(21, SPT_INT)] public int unionRewardsShow;
    [OrvTaDataCfg(22, SPT_INT)] public int unionRewardsbrifShow;
    [OrvTaDataCfg(23, SPT_STR)] public string? picture2;
}
