/*
 * Maps an event's type number to the asset that holds its node, and builds a scene object around
 * that asset. EBaseShell also calls CreateData, when its node is needed and it has no data yet.
 */
using static Orvane.OrvDefineEventAITypes;

namespace Qorlith;

/// <summary>Makes what an editor needs for a new event. Both methods return null for an unknown kind.</summary>
public static class EEventFactory
{
    /// <summary>
    /// A new kind of event needs a case here, or CreateEvent refuses it as well.
    /// </summary>
    public static DataAsset? CreateData(int type) => (SEAType)type switch
    {
        SEAType.SEAT_Nature_Production => new ENatureProductionDataShell(),
        SEAType.SEAT_GameOver => new EGameOverDataShell(),
        SEAType.SEAT_CreateBuild => new ECreatBuildDataShell(),
        SEAType.SEAT_ConditionAction => new EConAcDataShell(),
        SEAType.SEAT_CreateUnit => new ECreatUnitDataShell(),
        SEAType.SEAT_CreateExplode => new ECreatExplodeDataShell(),
        SEAType.SEAT_AddBuff => new EAddBuffDataShell(),
        SEAType.SEAT_AddPlayerInfo => new EAddPlayerInfoDataShell(),
        SEAType.SEAT_ScreenLock => new EScreenLockDataShell(),
        _ => null,
    };

    public static SceneObject? CreateEvent(int type)
    {
        // Checked before the scene object is made, so an unknown kind leaves no empty object in
        // the scene.
        if (CreateData(type) is not { } data)
            return null;
        var holder = new SceneObject("Event");
        // Only two kinds have a shell of their own; the other known kinds share ENormalShell and
        // differ in their data.
        EBaseShell shell = (SEAType)type switch
        {
            SEAType.SEAT_GameOver => holder.Add<EGameOverShell>(),
            SEAType.SEAT_CreateBuild => holder.Add<ECreateBuildShell>(),
            _ => holder.Add<ENormalShell>(),
        };
        (shell.Type, shell.Data) = (type, data);
        return holder;
    }
}
