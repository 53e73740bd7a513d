/*
 * Plays out a march's arrival on its target tile, from the raw numbers that the TTrail carries.
 * Play first asks IsInVain, with the tile's current entry, whether the attack still has a target;
 * if not, it stops before everything else. Otherwise EffectOf picks an effect from the move type
 * and the target, an active elite monster on the tile is reset, and marches flagged for it are
 * passed on to the map script.
 */
using ProtoMsg;
using static ProtoMsg.SceneEntryType;
using static ProtoMsg.TeamMoveType;

namespace Qorlith;

/// <summary>What is seen on the target tile when a march gets there.</summary>
internal static class MarchArrival
{
    private const float EffectSeconds = 5;

    /// <summary>Ids of <see cref="WorldMapEffect.Objects"/>.</summary>
    private enum Effect
    {
        /// <summary>
        /// Play casts these to the index that PlayEffect gets, so the numbers must stay in step
        /// with the effect objects.
        /// </summary>
        Attack = 0,
        AttackFort = 1,
        AttackGovernment = 3,
        AttackTurret = 4,
        Garrison = 5,
        AttackArenaBuilding = 7,
        GarrisonFortress = 8,
        GarrisonStronghold = 9,
        GarrisonArenaBuilding = 10,
        GarrisonArenaCenter = 11,
        GarrisonArenaFort = 12,
        AttackArenaCenter = 14,
    }

    public static void Play(TTrail march, World world)
    {
        WorldMapMgr? map = WorldMapMgr.instance;
        if (map == null)
            return;
        (int x, int y) = (march.mTargetPos.x, march.mTargetPos.y);
        var type = (TeamMoveType)march.mType;
        var target = (SceneEntryType)march.mEntryType;
        // Only an outbound march plays an effect. One with another status can still reset an elite
        // and call the script, and a centre building that is gone or shielded stops it all the
        // same.
        bool isGoing = march.mStatus == (int)PathMoveStatus.PathMoveStatus_Go;
        if (IsInVain(type, isGoing, map.ShowTileInfo(x, y)))
            return;
        // No effect is null and not 0, since 0 is Attack.
        if (isGoing && EffectOf(type, target) is { } effect)
            map.PlayEffect(x, y, (int)effect, EffectSeconds);
        WorldMapBuild buildings = world.worldMapUpdata.worldMapBuild;
        if (target == SceneEntryType_EliteMonster && buildings.GetCacheBuildSMCInfo(x, y) is { isActive: true } elite)
            elite.ResetActive();
        if (march.mIsEffect)
            MapScripts.Call("WorldMap.DrawPathEffect", march.mEntryType, march.mStatus, x, y);
    }

    /// <summary>An attack on a target that is gone or shielded shows nothing.</summary>
    private static bool IsInVain(TeamMoveType type, bool isGoing, SEntryData? entry) => type switch
    {
        TeamMoveType_AttackMonster => isGoing && entry is null,
        TeamMoveType_GatherCall or TeamMoveType_AttackPlayer => isGoing && entry is null or { home.hasShield: true },
        TeamMoveType_AttackCenterBuild or TeamMoveType_MobaAtkBuild or TeamMoveType_AttackWorldCity =>
            entry is null or { centerBuild.hasShield: true },
        _ => false,
    };

    private static Effect? EffectOf(TeamMoveType type, SceneEntryType target) => type switch
    {
        TeamMoveType_AttackMonster or TeamMoveType_MonsterSiege => Effect.Attack,
        TeamMoveType_GatherCall or TeamMoveType_AttackPlayer => target == SceneEntryType_Fort ? Effect.AttackFort : Effect.Attack,
        TeamMoveType_GarrisonCenterBuild or TeamMoveType_MobaGarrisonBuild => GarrisonEffect(target),
        TeamMoveType_AttackCenterBuild or TeamMoveType_MobaAtkBuild or TeamMoveType_AttackWorldCity => SiegeEffect(target),
        _ => null,
    };

    /// <summary>
    /// The range compares enum numbers, so a new entry type numbered between its ends gets the
    /// building effect unless an arm of its own comes first.
    /// </summary>
    private static Effect GarrisonEffect(SceneEntryType target) => target switch
    {
        SceneEntryType_Stronghold => Effect.GarrisonStronghold,
        SceneEntryType_Fortress => Effect.GarrisonFortress,
        SceneEntryType_MobaCenter => Effect.GarrisonArenaCenter,
        SceneEntryType_MobaFort => Effect.GarrisonArenaFort,
        >= SceneEntryType_MobaGate and <= SceneEntryType_WorldCity => Effect.GarrisonArenaBuilding,
        _ => Effect.Garrison,
    };

    /// <summary>
    /// A target outside these arms gives null and so no effect, whereas GarrisonEffect falls back
    /// to Garrison. The arena's centre and fort share one effect here but have separate ones there.
    /// </summary>
    private static Effect? SiegeEffect(SceneEntryType target) => target switch
    {
        SceneEntryType_Govt => Effect.AttackGovernment,
        SceneEntryType_Turret => Effect.AttackTurret,
        SceneEntryType_MobaCenter or SceneEntryType_MobaFort => Effect.AttackArenaCenter,
        >= SceneEntryType_MobaGate and <= SceneEntryType_WorldCity => Effect.AttackArenaBuilding,
        _ => null,
    };
}
