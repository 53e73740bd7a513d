/*
 * Holds one row of sound names for a unit and picks the one that fits an animation state, so
 * callers deal with states and not with columns.
 */
namespace Orvane;

/// <summary>The sounds of a unit.</summary>
public class OrvUnitSfxData : OrvData, IOrvEntityData
{
    [OrvTaDataCfg(1, SPT_STR)] public string? _UnitSfxIdle;
    [OrvTaDataCfg(2, SPT_STR)] public string? _UnitSfxRun;
    [OrvTaDataCfg(3, SPT_STR)] public string? _UnitSfxAttack;
    [OrvTaDataCfg(4, SPT_STR)] public string? _UnitSfxStandby;
    [OrvTaDataCfg(5, SPT_STR)] public string? _UnitSfxDie01;
    /// <summary>
    /// The numbering skips 6, so from here on the number in the attribute is not the field's place
    /// in the class; keep the gap when adding fields.
    /// </summary>
    [OrvTaDataCfg(7, SPT_STR)] public string? _UnitSfxReload;
    [OrvTaDataCfg(8, SPT_STR)] public string? _UnitSfxHurt;
    [OrvTaDataCfg(9, SPT_STR)] public string? _UnitSfxStun;
    [OrvTaDataCfg(10, SPT_STR)] public string? _UnitSfxBorn;
    [OrvTaDataCfg(11, SPT_STR)] public string? _UnitSfxCollection;

    /// <summary>
    /// A state without an arm and a field that is null both end in the fallback, so the result is
    /// "" and not null.
    /// </summary>
    public string GetStateSfx(OrvUnitAnimState state) => state switch
    {
        OrvUnitAnimState.SUAS_IDLE => _UnitSfxIdle,
        OrvUnitAnimState.SUAS_RUN => _UnitSfxRun,
        OrvUnitAnimState.SUAS_ATTACK => _UnitSfxAttack,
        OrvUnitAnimState.SUAS_STANDBY => _UnitSfxStandby,
        OrvUnitAnimState.SUAS_DEAD => _UnitSfxDie01,
        OrvUnitAnimState.SUAS_RELOAD => _UnitSfxReload,
        OrvUnitAnimState.SUAS_HURT => _UnitSfxHurt,
        OrvUnitAnimState.SUAS_STUN => _UnitSfxStun,
        OrvUnitAnimState.SUAS_BORN => _UnitSfxBorn,
        OrvUnitAnimState.SUAS_CELLECTION => _UnitSfxCollection,
        _ => null,
    } ?? "";
}
