using ProtoMsg;

namespace Orvane;

/// <summary>A weapon and its shots.</summary>
public class OrvSkillWeaponData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? _wName;
    [OrvTaDataCfg(2, SPT_INT)] public int _wClip; // charges in a full clip
    [OrvTaDataCfg(3, SPT_FLOAT)] public float _wAntiDefense;
    [OrvTaDataCfg(4, SPT_FLOAT)] public float _wOffsetX; // to the left of where the unit faces
    [OrvTaDataCfg(5, SPT_FLOAT)] public float _wOffsetY;
    [OrvTaDataCfg(6, SPT_FLOAT)] public float _wOffsetZ; // ahead of the unit
    // Share of the cooldown after which the shot leaves.
    [OrvTaDataCfg(7, SPT_FLOAT)] public float _wLaunchPercent = 0.6f;
    [OrvTaDataCfg(8, SPT_STR)] public string? _wBulletPrefab;
    [OrvTaDataCfg(9, SPT_INT)] public int _wShootModel; // charges that one launch uses
    [OrvTaDataCfg(10, SPT_FLOAT)] public float _wShootCD; // seconds
    [OrvTaDataCfg(11, SPT_FLOAT)] public float _wReload; // seconds; 0: never reloads
    [OrvTaDataCfg(12, SPT_FLOAT)] public float _wAttackRange;
    [OrvTaDataCfg(13, SPT_FLOAT)] public float _wMaxDistance; // how far a shot flies
    [OrvTaDataCfg(14, SPT_FLOAT)] public float _wSpeed;
    [OrvTaDataCfg(15, SPT_FLOAT)] public float _wCollideRadius; // half the width of a shot
    [OrvTaDataCfg(16, SPT_INT)] public int _wBulletType; // a value of OrvSkillWeapon.BulletType
    [OrvTaDataCfg(17, SPT_INT)] public int _wBulletHight; // lower colliders are not hit
    [OrvTaDataCfg(18, SPT_FLOAT)] public float _wHitRange; // 200: shots hit by chance
    [OrvTaDataCfg(19, SPT_FLOAT)] public float _wHitRate; // percent
    // Half the side of the square in which a stray shot finds a unit.
    [OrvTaDataCfg(20, SPT_FLOAT)] public float _wDeviationRange;
    [OrvTaDataCfg(21, SPT_INT)] public int _wHitEffect; // 1: hits one unit, 2: hits all on its way
    [OrvTaDataCfg(22, SPT_FLOAT)] public float _wDamage;
    [OrvTaDataCfg(23, SPT_INT)] public int _wDamageType;
    [OrvTaDataCfg(24, SPT_INT)] public int _wShowType;
    [OrvTaDataCfg(25, SPT_INT)] public int _wExplodeId; // 0: none
    [OrvTaDataCfg(26, SPT_INT)] public int _wFirstAttack; // only reported
    [OrvTaDataCfg(27, SPT_INT)] public int _wBuffId; // 0: none

    /// <summary>A row of one's own to change.</summary>
    public OrvSkillWeaponData Clone() => (OrvSkillWeaponData)MemberwiseClone();

    public void FillAIForAIer(OrvAIer aier, object[] paras) => aier.AddAI(OrvSkillWeapon.Make(aier));

    public PBWeaponData ToProtoMsg() => new()
    {
        id = unchecked((uint)id),
        clip = (uint)_wClip,
        antiDefense = _wAntiDefense,
        shootModel = (uint)_wShootModel,
        shootCD = _wShootCD,
        reload = _wReload,
        attackRange = _wAttackRange,
        maxDistance = _wMaxDistance,
        speed = _wSpeed,
        collideRadius = _wCollideRadius,
        bulletType = (uint)_wBulletType,
        hitRange = _wHitRange,
        hitRate = _wHitRate,
        deviationRange = _wDeviationRange,
        hitEffect = (uint)_wHitEffect,
        damage = _wDamage,
        damageType = (uint)_wDamageType,
        firstAttack = (uint)_wFirstAttack,
        launchPercent = _wLaunchPercent,
        explodeId = (uint)_wExplodeId,
        buffId = (uint)_wBuffId,
    };
}
