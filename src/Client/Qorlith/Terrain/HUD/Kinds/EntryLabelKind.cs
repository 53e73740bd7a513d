/*
 * Decides from an entry's type and records which template its label uses and which method fills
 * it. Of picks by type; If then checks that the type's record exists, so the fill methods can use
 * it without a test of their own. Three shared values stand for the cases without a template: no
 * label, no label and no turning to the screen, and a label made by the scripts. A type that the
 * switch doesn't list goes to the scripts, while a listed type without its record gets nothing.
 */
using ProtoMsg;
using static ProtoMsg.SceneEntryType;
using static Qorlith.WorldHUDType;

namespace Qorlith;

/// <summary>Which label a map entry gets.</summary>
/// <param name="Template">Null for no built-in label.</param>
/// <param name="Fill">Runs again at each refresh, and on pooled labels: it must set every widget that it uses.</param>
internal readonly record struct EntryLabelKind(WorldHUDType? Template, Action<WorldHUDMgr, SEntryData>? Fill)
{
    /// <summary>
    /// Must stay above the two fields below: static fields are set in the order of the text, and
    /// both copy this one. Copied too early it would be the default value, whose IsPlaced is false.
    /// </summary>
    private static readonly EntryLabelKind none = new(null, null);
    private static readonly EntryLabelKind unplaced = none with { IsPlaced = false };
    /// <summary>
    /// Has no template either, so only IsScripted tells it from an entry without a label.
    /// </summary>
    private static readonly EntryLabelKind scripted = none with { IsScripted = true };

    /// <summary>Whether the holder is turned to the screen.</summary>
    public bool IsPlaced { get; private init; } = true;

    /// <summary>Whether the scripts make the label.</summary>
    public bool IsScripted { get; private init; }

    /// <summary>An entry that lacks the record of its type gets no label.</summary>
    public static EntryLabelKind Of(SEntryData entry) => (SceneEntryType)entry.data!.entryType switch
    {
        SceneEntryType_Home => If(entry.home, BASE, EntryLabels.SetBaseInfo),
        >= SceneEntryType_ResFood and <= SceneEntryType_ResElec =>
            WorldMapMgr.instance!.enable_hot_fixed_debug ? scripted : If(entry.res, RESOURCE, EntryLabels.SetResourceInfo),
        SceneEntryType_Monster or SceneEntryType_WorldMonster => If(entry.monster, REBEL_ARMY, EntryLabels.SetRebelArmyInfo),
        SceneEntryType_ActMonster => OfEventMonster(entry.monster),
        SceneEntryType_Barrack => new(OCCUPY, EntryLabels.SetGarrisonInfo),
        SceneEntryType_Occupy => If(entry.occupy, OCCUPY, EntryLabels.SetOccupyInfo),
        SceneEntryType_GuildBuild => If(entry.guildbuild, ALLIANCE_BUILDING, EntryLabels.SetAllianceBuildingInfo),
        SceneEntryType_SiegeMonster => new(REBEL_ARMY_BASE, LabelHooks.SetHUDInfoInLua),
        SceneEntryType_Fort => If(entry.fort, REBEL_ARMY_FORTRESS, ContestLabels.SetRebelArmyFortressInfo),
        SceneEntryType_Govt => If(entry.centerBuild?.government, GOVERNMENT, ContestLabels.SetGovernmentInfo),
        SceneEntryType_Turret => If(entry.centerBuild?.turret, TURRENT, ContestLabels.SetTurretInfo),
        SceneEntryType_EliteMonster => If(entry.elite, ELITE_REBEL_ARMY, EntryLabels.SetEliteRebelArmyInfo),
        SceneEntryType_Stronghold =>
            entry.centerBuild?.stronghold is { available: true } ? new(GOVERNMENT, ContestLabels.SetStrongholdInfo) : none,
        SceneEntryType_Fortress => entry.centerBuild?.fortress is { available: true } ? new(GOVERNMENT, ContestLabels.SetFortressInfo) : none,
        >= SceneEntryType_MobaGate and <= SceneEntryType_MobaSmallBuild => If(entry.mobaBuild, MOBA_BASE, ArenaLabel.Fill),
        SceneEntryType_WorldCity => If(entry.worldCity, OCCUPY, EntryLabels.SetWorldCity),
        _ => scripted,
    };

    /// <summary>
    /// The order matters: a guild monster is left out even if it also has treasure data. A monster
    /// whose digMon is missing or has base id 0 falls through to the ordinary rebel army.
    /// </summary>
    private static EntryLabelKind OfEventMonster(SEntryMonster? monster) => monster switch
    {
        null or { guildMon.guildMonster: true } => unplaced,
        { digMon.monsterBaseId: not 0 } => new(REBEL_ARMY_TREASURE, EntryLabels.SetRebelArmyTreasureInfo),
        _ => new(REBEL_ARMY, EntryLabels.SetRebelArmyInfo),
    };

    /// <summary>
    /// Gives none and not scripted for a missing record, so the scripts aren't asked to step in.
    /// For example, a fort entry whose fort is null gets no label, and SetRebelArmyFortressInfo
    /// never meets that null.
    /// </summary>
    private static EntryLabelKind If(object? record, WorldHUDType template, Action<WorldHUDMgr, SEntryData> fill) =>
        record is null ? none : new(template, fill);
}
