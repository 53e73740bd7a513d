/*
 * Maps the numbers in event files to classes, with the position in a list as the number.
 * OrvEventReader takes the objects that hold a file's data from DType, AType, CAType and
 * sGOETypeValue; GetTypeFromEnum gives the factory that turns an event's data into the running
 * event. The lists hold functions, so each entry read gets an object of its own to fill and keep
 * state in.
 */
namespace Orvane;

/// <summary>The kinds of events, conditions, actions and checks that event files name by number.</summary>
public class OrvDefineEventAITypes : IOrvAITypeSearcher
{
    /// <summary>What the file says of an event, by <see cref="SEAType"/>.</summary>
    public static readonly Func<OrvEData>[] DType =
    [
        () => new OrvEDNatureProduction(),
        () => new OrvGameOverEvent(),
        () => new OrvCreatBuildEvent(),
        () => new OrvEConAcData(),
        () => new OrvEDCreateUnit(),
        () => new OrvCreatExplodeEvent(),
        () => new OrvAddBuffEvent(),
        () => new OrvAddPlayerInfoEvent(),
        () => new OrvScreenLockEvent(),
    ];

    /// <summary>Actions by their ids.</summary>
    public static readonly Func<OrvEActionBase>[] AType =
    [
        () => new OrvEA_ActiveOrInactiveEvent(),
        () => new OrvEA_UnitEvent_Collection(),
        () => new OrvEA_UpdateBattleSceneRegion(),
        () => new OrvEA_ActiveGuide(),
    ];

    /// <summary>Conditions by their ids.</summary>
    public static readonly Func<OrvEAConditionBase>[] CAType =
    [
        () => new OrvEACond_CheckEventDone(),
        () => new OrvEACond_MonitorUnitIsLiving(),
        () => new OrvEACond_Time(),
        () => new OrvEACond_UnitIsArrived(),
        () => new OrvEACond_HaveSpecialArmy(),
    ];

    /// <summary>Checks of the battle's end by their ids.</summary>
    public static readonly Func<OrvGOEBase>[] sGOETypeValue = [() => new OrvGOEKIll(), () => new OrvGOETime()];

    // What level editors call them.
    public static readonly string[] ANameTypes = ["激活和关闭指定事件", "指定单位行为(采集)", "更新区域Tag", "触发引导"];

    /// <summary>
    /// Same order as CAType: condition 2 is OrvEACond_Time, and the third caption is the one about
    /// time.
    /// </summary>
    public static readonly string[] CANameTypes =
        ["检测事件是否结束", "判断指定单位是否存活", "时间是否达到", "位置是否达到", "是否带有指定的部队"];

    public static readonly string[] sGOEType = ["消灭单位", "计时"];

    /// <summary>
    /// Must keep the order of DType: kind 1 is read into an OrvGameOverEvent and run by an
    /// ELA_GameOver, which gets that object as its data.
    /// </summary>
    private static readonly OrvAIFactory[] mTypes =
    [
        (aier, data) => new ELA_NatureProduction(aier, data),
        (aier, data) => new ELA_GameOver(aier, data),
        (aier, data) => new ELA_CreatBuild(aier, data),
        (aier, data) => new ELA_ConditionAction(aier, data),
        (aier, data) => new ELA_Creat_Unit(aier, data),
        (aier, data) => new ELA_CreateExplode(aier, data),
        (aier, data) => new ELA_AddBuff(aier, data),
        (aier, data) => new ELA_AddPlayerInfo(aier, data),
        (aier, data) => new ELA_ScreenLock(aier, data),
    ];

    /// <summary>
    /// The values run from 0 to 8 by position, so a new kind belongs at the end, here and in both
    /// lists; in the middle it would change what existing files mean.
    /// </summary>
    public enum SEAType
    {
        SEAT_Nature_Production,
        SEAT_GameOver,
        SEAT_CreateBuild,
        SEAT_ConditionAction,
        SEAT_CreateUnit,
        SEAT_CreateExplode,
        SEAT_AddBuff,
        SEAT_AddPlayerInfo,
        SEAT_ScreenLock,
    }

    /// <summary>
    /// Null for a number without a factory, such as the -1 of a plain entry.
    /// </summary>
    public OrvAIFactory? GetTypeFromEnum(int index) => index >= 0 && index < mTypes.Length ? mTypes[index] : null;
}
