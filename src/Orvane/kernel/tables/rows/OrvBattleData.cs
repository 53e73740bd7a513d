/*
 * Carries one campaign battle: its place in the campaign, scene, rewards, energy, camera and
 * costs. The attributes tie the fields to columns 1 to 35 and 39, and the strings stay unparsed.
 */
namespace Orvane;

/// <summary>A battle of the campaign.</summary>
public class OrvBattleData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_INT)] public int chapterId;
    [OrvTaDataCfg(2, SPT_STR)] public string? frontId;
    [OrvTaDataCfg(3, SPT_INT)] public int requiredLevel;
    [OrvTaDataCfg(4, SPT_STR)] public string? stringId;
    [OrvTaDataCfg(5, SPT_STR)] public string? scene;
    [OrvTaDataCfg(6, SPT_STR)] public string? sceneData;
    [OrvTaDataCfg(7, SPT_STR)] public string? nameLabel;
    [OrvTaDataCfg(8, SPT_STR)] public string? desLabel;
    [OrvTaDataCfg(9, SPT_STR)] public string? enemyId;
    [OrvTaDataCfg(10, SPT_INT)] public int starCondition1;
    [OrvTaDataCfg(11, SPT_INT)] public int starCondition2;
    [OrvTaDataCfg(12, SPT_INT)] public int starCondition3;
    /// <summary>
    /// First and normal drops have a second column for a show id; fastThroughDropId has none.
    /// </summary>
    [OrvTaDataCfg(13, SPT_INT)] public int firstDropId;
    [OrvTaDataCfg(14, SPT_INT)] public int firstShowDropId;
    [OrvTaDataCfg(15, SPT_INT)] public int normalDropId;
    [OrvTaDataCfg(16, SPT_INT)] public int normalShowDropId;
    [OrvTaDataCfg(17, SPT_INT)] public int fastThroughDropId;
    [OrvTaDataCfg(18, SPT_INT)] public int summonEnergy;
    [OrvTaDataCfg(19, SPT_INT)] public int summonEnergyRecovery;
    [OrvTaDataCfg(20, SPT_INT)] public int skillEnergy;
    /// <summary>
    /// This and energyCoef are SPT_FLOAT, unlike the camera fields below. The two kinds aren't
    /// interchangeable: in a typed file RawTable.GetFloat answers 0 with a warning for a Num32
    /// column.
    /// </summary>
    [OrvTaDataCfg(21, SPT_FLOAT)] public float bulletCoef;
    [OrvTaDataCfg(22, SPT_FLOAT)] public float energyCoef;
    [OrvTaDataCfg(23, SPT_INT)] public int time; // seconds
    [OrvTaDataCfg(24, SPT_INT)] public int population;
    [OrvTaDataCfg(25, SPT_INT)] public float cameraX; // a whole number in the file
    [OrvTaDataCfg(26, SPT_INT)] public float cameraZ; // a whole number in the file
    [OrvTaDataCfg(27, SPT_STR)] public string? titleCameraAnimation;
    [OrvTaDataCfg(28, SPT_STR)] public string? bgm;
    [OrvTaDataCfg(29, SPT_INT)] public int preBattle;
    [OrvTaDataCfg(30, SPT_INT)] public int beginText;
    [OrvTaDataCfg(31, SPT_INT)] public int energyCost;
    [OrvTaDataCfg(32, SPT_STR)] public string? icon;
    [OrvTaDataCfg(33, SPT_STR)] public string? unlock;
    [OrvTaDataCfg(34, SPT_INT)] public int fight;
    [OrvTaDataCfg(35, SPT_INT)] public int suppress;
    /// <summary>
    /// The numbers jump from 35 to 39. Columns 36 to 38 have no field, so don't renumber this one
    /// to close the gap.
    /// </summary>
    [OrvTaDataCfg(39, SPT_INT)] public int actFight;
}
