/*
 * Turns a map entry into a shape, a picture and effect ids. Find picks a lookup by the entry's
 * kind; most read the record of that kind and then a table row, and kinds without an arm go to a
 * script. The look is returned, while the effect ids gather in the shared Effects list, which the
 * next Find empties, so a caller must read them before it asks again. A missing record, row or
 * picture travels through the helpers as null. Effects may hold ids even then, so they count only
 * together with a look.
 */
using System.Globalization;
using ProtoMsg;
using static ProtoMsg.SceneEntryType;

namespace Qorlith;

/// <summary>Chooses picture, shape and effects for each kind of map entry: from the tables, or by asking the scripts.</summary>
internal sealed class EntryLooks
{
    private const int SiegeMonsterRow = 12, GovernmentRow = 14, FirstFortRow = 1300, FirstTurretRow = 1500;
    private const int ConsulOffice = 1;
    private const int ShieldedMonsterState = 2;

    /// <summary>The one guild monster that is wide enough for two shields.</summary>
    private const int WideMonsterPicture = 301;

    /// <summary>
    /// Keyed by the building's id; the values are the effects for occupied, under repair and
    /// broken, in that order. Building 2 shows 21, 22 or 26.
    /// </summary>
    private static readonly Dictionary<uint, MobaBuildSpecialEffect> mobaSpecialEffects = new()
    {
        [1] = new(13, 14, 0),
        [2] = new(21, 22, 26),
        [3] = new(19, 20, 25),
        [4] = new(13, 14, 0),
        [5] = new(17, 18, 24),
        [6] = new(15, 16, 23),
    };

    /// <summary>
    /// The position in this list is the effect id that is drawn, from 0 for HomeShield to 12 for
    /// StrongholdBuff. A member inserted in the middle would renumber all that follow.
    /// </summary>
    private enum Effect
    {
        HomeShield,
        HomeOtherStatus,
        HomeFirstStatus,
        MonsterShield,
        FortShield,
        FortOpen,
        FortBuff,
        GovernmentShield,
        TurretShield,
        Nemesis,
        FortressShield,
        StrongholdShield,
        StrongholdBuff,
    }

    /// <summary>The effect ids of the entry last asked for.</summary>
    public List<int> Effects { get; } = [];

    private static OrvTableMgr Tables => Main.Instance.TableMgr;

    /// <returns>Null when the entry lacks the record of its kind, or that names no table row or no picture.</returns>
    public EntryLook? Find(SEntryData entry, WorldMode mode)
    {
        Effects.Clear();
        var kind = (SceneEntryType)entry.data!.entryType;
        // Arena kinds count only in their own mode. In another mode, or for a gate in the guild
        // arena, the guard fails and the entry falls through to the scripts.
        return kind switch
        {
            SceneEntryType_Home => Home(entry.home),
            SceneEntryType_Monster or SceneEntryType_WorldMonster =>
                entry.monster is { } monster ? Look(0, Tables.GetMonsterRuleData((int)monster.level)?.picture) : null,
            >= SceneEntryType_ResFood and <= SceneEntryType_ResElec =>
                entry.res is { } field ? Look(0, Tables.GetResourceRuleDataByTypeLevel((int)kind, (int)field.level)?.picture) : null,
            SceneEntryType_Barrack or SceneEntryType_Occupy => Look(0, Setting(OrvGlobalDataId.WorldMapBarrackPicture)),
            SceneEntryType_ActMonster => EventMonster(entry.monster),
            SceneEntryType_GuildBuild => GuildBuilding(entry.guildbuild),
            SceneEntryType_SiegeMonster => Building(SiegeMonsterRow),
            SceneEntryType_Fort => Fort(entry.fort),
            SceneEntryType_Govt or SceneEntryType_Turret or SceneEntryType_Stronghold or SceneEntryType_Fortress =>
                entry.centerBuild is { } center ? Contested(kind, center) : null,
            SceneEntryType_EliteMonster => Elite(entry.elite),
            SceneEntryType_WorldCity => City(entry.worldCity),
            _ when IsArenaBuilding(kind, mode) => entry.mobaBuild is { } building ? ArenaBuilding(kind, building, mode) : null,
            _ => FromScripts(entry.data.uid),
        };
    }

    /// <summary>
    /// Text that is missing or isn't a whole number gives null rather than 0, so that Look can tell
    /// an unusable picture from a real one.
    /// </summary>
    private static int? Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : null;

    private static int? Setting(OrvGlobalDataId id) => Number(Tables.GetGlobalData(id)?.value);

    /// <summary>
    /// Takes a nullable picture so that callers can pass a lookup's result straight in: a missing
    /// row gives a null picture and so a null look.
    /// </summary>
    private static EntryLook? Look(int shape, int? picture) => picture is { } found ? new EntryLook(shape, found) : null;

    private static EntryLook? Building(int id) => Tables.GetMapBuildingDataByID(id) is { } row ? Look(row.size, Number(row.picture)) : null;

    private static EntryLook? GuildBuilding(SEntryGuildBuild? building) =>
        building is not null && Tables.GetUnionBuildingData((int)building.baseid) is { } row ? Look(row.size, Number(row.picture)) : null;

    private static EntryLook? Elite(SEntryEliteMonster? elite) =>
        elite is not null && Tables.GetEliteMonsterRuleData((int)elite.type, (int)elite.level) is { } row
            ? Look(row.size, row.picture)
            : null;

    private static EntryLook? City(SEntryWorldCity? city) =>
        city is not null && Tables.GetWorldCityData((int)city.cityId) is { } row ? Look(row.size, row.art) : null;

    /// <summary>A closed stronghold or fortress has the picture after the open one's, and no range.</summary>
    private static EntryLook? Gated(int buildId, int surfaceType, bool isOpen) => Building(buildId) switch
    {
        { } look when isOpen => look with { Range = Tables.GetBasicSurfaceDataByType(surfaceType) },
        { } look => look with { Picture = look.Picture + 1 },
        null => null,
    };

    /// <summary>The guild arena leaves its gates to the scripts.</summary>
    private static bool IsArenaBuilding(SceneEntryType kind, WorldMode mode) => mode switch
    {
        WorldMode.Moba => kind is >= SceneEntryType_MobaGate and <= SceneEntryType_MobaSmallBuild,
        WorldMode.GuildMoba => kind is >= SceneEntryType_MobaCenter and <= SceneEntryType_MobaSmallBuild,
        _ => false,
    };

    private EntryLook? Home(SEntryHome? home)
    {
        // Level 0 is looked up as level 1. The row is required even for a home with a skin, whose
        // picture doesn't come from it.
        if (home is null || Tables.GetBuildCoreDataByLevel((int)Math.Max(home.homelvl, 1)) is not { } row)
            return null;
        AddIf(home.hasShield, Effect.HomeShield);
        // A status shows only while the server's second is before its end: with statusTime 500 it
        // is drawn at 499 and gone at 500.
        AddIf(home.status != 0 && GameTime.GetSecTime() < home.statusTime,
            home.status == 1 ? Effect.HomeFirstStatus : Effect.HomeOtherStatus);
        // Only the player's own home shows this, and none does while no map is open.
        AddIf(home.nemesisArround && (int)home.charid == WorldMapMgr.instance?.CharId, Effect.Nemesis);
        AddIf(home.hasFortArroundBuff, Effect.FortBuff);
        AddIf(home.strongholdAround, Effect.StrongholdBuff);
        // A missing or unreadable setting counts as skin 0. Any skin but the default takes its
        // picture from the scripts, which give 0 if they fail; the effects added above apply
        // either way.
        if (home.skin != (Setting(OrvGlobalDataId.DefaultHomeSkin) ?? 0))
            return new EntryLook(0, MapScripts.Number("Skin.GetSkinGid", home.skin));
        return new EntryLook(0, home.officialId == ConsulOffice ? row.consulPicture : row.picture);
    }

    /// <summary>
    /// The order decides for a record that fits several cases: guild monster first, then a dig
    /// monster with a base id, and only then the event table by level.
    /// </summary>
    private EntryLook? EventMonster(SEntryMonster? monster) => monster switch
    {
        null => null,
        { guildMon.guildMonster: true } => GuildMonster(monster),
        { digMon.monsterBaseId: not 0 and var id } => Look(0, Number(Tables.GetPveMonsterData((int)id)?.picture)),
        _ => Look(0, Tables.GetActMonsterRuleData((int)monster.level)?.picture),
    };

    private EntryLook? GuildMonster(SEntryMonster monster)
    {
        if (Tables.GetUnionMonsterData((int)monster.level) is not { } row || Look(row.mapSize, Number(row.picture2)) is not { } look)
            return null;
        // A shielded monster with picture 301 gets the turret's shield on its own tile and the
        // next one along x; a shielded one with any other picture gets the monster shield on its
        // own tile alone. Without a shield, neither adds an effect.
        bool isShielded = monster.guildMon!.guildMonsterState == ShieldedMonsterState, isWide = look.Picture == WideMonsterPicture;
        AddIf(isShielded, isWide ? Effect.TurretShield : Effect.MonsterShield);
        return look with { EffectsOnNextTile = isShielded && isWide };
    }

    /// <summary>
    /// The subtype is an offset into the building table: subtype 3 reads row 1303. A fort has
    /// exactly one effect, for shielded or open.
    /// </summary>
    private EntryLook? Fort(SEntryFort? fort) => fort is null
        ? null
        : WithEffect(Building(FirstFortRow + (int)fort.subType), fort.hasShield ? Effect.FortShield : Effect.FortOpen);

    /// <summary>
    /// Each kind needs its own sub-record, and a stronghold or fortress also a rule row. Otherwise
    /// the default arm gives a null look, which stays null even if a shield is added below.
    /// </summary>
    private EntryLook? Contested(SceneEntryType kind, SEntryCenterBuild center)
    {
        (EntryLook? look, Effect shield) = kind switch
        {
            SceneEntryType_Govt => (Building(GovernmentRow), Effect.GovernmentShield),
            SceneEntryType_Turret when center.turret is { } turret => (Building(FirstTurretRow + (int)turret.subType), Effect.TurretShield),
            SceneEntryType_Stronghold when center.stronghold is { } hold && Tables.GetStrongholdRuleByID((int)hold.subtype) is { } rule =>
                (Gated(rule.BuildId, rule.SurfaceType, hold.available), Effect.StrongholdShield),
            SceneEntryType_Fortress when center.fortress is { } fortress && Tables.GetFortressRuleByID((int)fortress.subtype) is { } rule =>
                (Gated(rule.BuildId, rule.SurfaceType, fortress.available), Effect.FortressShield),
            _ => default,
        };
        return center.hasShield ? WithEffect(look, shield) : look;
    }

    private EntryLook? ArenaBuilding(SceneEntryType kind, SEntryMobaBuild building, WorldMode mode)
    {
        int id = (int)building.buidingid;
        // Only gates can be broken here, and they then take the row's idle_art. The guild arena's
        // gates don't reach this method, so the guild table needs no such case.
        bool isBroken = kind == SceneEntryType_MobaGate && building.broken;
        EntryLook? look = mode == WorldMode.GuildMoba || kind == SceneEntryType_MobaSmallBuild
            ? Tables.GetGuildWarBuildingRuleData(id) is { } guildRow ? Look(guildRow.size, guildRow.art) : null
            : Tables.GetMobaBuildingRuleData(id) is { } row ? Look(row.size, isBroken ? row.idle_art : row.art) : null;
        if (building.hasShield)
            look = WithEffect(look, kind == SceneEntryType_MobaCenter ? Effect.FortressShield : Effect.StrongholdShield);
        // Only gates and centres go on to a special effect, at most one: broken comes before
        // occupied, and occupied before repair. Building 3, held by its owner with one garrison
        // and a guard of 80 out of 100, adds 20. If a shield was added too, both stand on the
        // footprint's first tile.
        if (kind is not (SceneEntryType_MobaGate or SceneEntryType_MobaCenter)
            || !mobaSpecialEffects.TryGetValue(building.buidingid, out MobaBuildSpecialEffect special))
            return look;
        if (isBroken)
            Effects.Add(special.broken_effect);
        else if (building.rulingTeam != building.ownerTeam)
            Effects.Add(special.occupy_effect);
        else if (building.garrisons.Count > 0 && building.cityguard < building.maxcityguard)
            Effects.Add(special.repair_effect);
        return look;
    }

    private EntryLook? FromScripts(ulong uid)
    {
        // The scripts get the low 32 bits of the uid as a signed number, so 4294967297 arrives as
        // 1. They must answer with at least three numbers, in the order effect, shape, picture: 5,
        // 0, 120 is effect 5 and picture 120 on a single tile.
        if (MapScripts.Call("WorldMap.DrawMap", unchecked((int)uid)) is not [double effect, double shape, double picture, ..])
            return null;
        Effects.Add((int)effect);
        return new EntryLook((int)shape, (int)picture);
    }

    private void AddIf(bool applies, Effect effect)
    {
        if (applies)
            Effects.Add((int)effect);
    }

    /// <summary>Adds an effect that covers the whole building.</summary>
    private EntryLook? WithEffect(EntryLook? look, Effect effect)
    {
        // The id is added even when the look is null. That does no harm as long as the caller
        // drops the entry on a null look before it reads Effects.
        Effects.Add((int)effect);
        return look is { } found ? found with { EffectsAtCorner = true } : null;
    }

    private readonly record struct MobaBuildSpecialEffect(int occupy_effect, int repair_effect, int broken_effect);
}
