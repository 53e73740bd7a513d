/*
 * Turns a behaviour's number into objects: CreateParam makes its record of values and CreateAI
 * makes the behaviour that uses them. The number is an index into two parallel arrays, and SUAType
 * names the same positions, so all three must keep one order.
 */
namespace Orvane;

/// <summary>The behaviours that rows name by number, each with the class of its values.</summary>
public class OrvDefineLogicAITypes : IOrvAITypeSearcher
{
    private static readonly OrvAIFactory[] mTypes =
    [
        (aier, data) => new ULA_MoveToPoint(aier, data),
        (aier, data) => new ULA_NormalAttack(aier, data),
        (aier, data) => new ULA_S_TemShield(aier, data),
        (aier, data) => new ULA_TrackMove(aier, data),
        (aier, data) => new ULA_AutoBuff(aier, data),
        (aier, data) => new ULA_HealerAttack(aier, data),
        (aier, data) => new ULA_Machine(aier, data),
    ];

    /// <summary>
    /// Entry n must make the record class that behaviour n expects, because ULA_Behaviour casts the
    /// record to its own type when the values are first read.
    /// </summary>
    private static readonly Func<OrvLogicAIData>[] mParamTypes =
    [
        () => new ULA_MoveToPoint_Data(),
        () => new ULA_NormalAttack_Data(),
        () => new ULA_S_TemShield_Data(),
        () => new ULA_TrackMove_Data(),
        () => new ULA_AutoBuff_Data(),
        () => new ULA_HealerAttack_Data(),
        () => new ULA_Machine_Data(),
    ];

    public enum SUAType
    {
        SUAT_MOVE2POINT,
        SUAT_NORMAL_ATTACK,
        SUAT_TEM_SHIELD,
        SUAT_TRACK_MOVE,
        SUAT_AUTOBUFF,
        SUAT_HEALER_ATTACK,
        SUAT_ULA_Machine,
        /// <summary>
        /// Equals 7, one past the last kind, so IsKind rejects it.
        /// </summary>
        SUAT_COUNT,
    }

    public static bool IsKind(int index) => index >= 0 && index < mTypes.Length;

    /// <summary>Null for an unknown kind.</summary>
    public static OrvAI? CreateAI(int index, OrvAIer aier, OrvLogicAIData? data) => IsKind(index) ? mTypes[index](aier, data) : null;

    /// <summary>
    /// Has no range check of its own: call IsKind first, or a bad index throws.
    /// </summary>
    public static OrvLogicAIData CreateParam(int index) => mParamTypes[index]();

    public OrvAIFactory? GetTypeFromEnum(int index) => IsKind(index) ? mTypes[index] : null;
}
