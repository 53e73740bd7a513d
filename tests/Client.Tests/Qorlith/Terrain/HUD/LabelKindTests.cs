/*
 * Checks what a map label shows for the various kinds of map entries and marches. A test calls
 * Open, then gives Check a table of records with the strings that Read should rebuild from the
 * label's widgets. The factories at the end build records with usual values, and their fill
 * delegates set the few fields a case is about. What a record doesn't hold, such as the holder of
 * a fort, comes from script functions, which some tests redefine with Run. Tests about time move
 * the stopped clock with Wait.
 */
using ProtoMsg;

namespace Client.Tests;

public sealed class LabelKindTests : LabelTest
{
    /// <summary>
    /// What Read makes of badges 10101 and 20202: the hex color of a sprite without an asset, then
    /// the names of two sprites.
    /// </summary>
    private const string OwnArms = "2f9e58+shield+fir", OtherArms = "c93a2e+banner+swords";
    /// <summary>
    /// Larger than int.MaxValue (2,147,483,647) but still a valid uint, so it also catches a cast
    /// to int that turns negative.
    /// </summary>
    private const uint Wild = 4_000_000_000;

    /// <summary>
    /// After the level come name, title emblem, title text, flag, prisoners and guild title. A
    /// state office wins over a guild office, and that over a military rank, which has an emblem
    /// but no text. The name's color tells the player's own home from a guild mate's and from
    /// others, and a home without a guild counts as other.
    /// </summary>
    [Fact]
    public void HomesShowOwnerTitleFlagAndPrisoners()
    {
        Open();
        // The last three cases differ only in prisoners: an empty list hides the sign, two without
        // a reward show the plain one, and a single reward above zero is enough for the ransom
        // sign.
        Check<SEntryData>(
            Show,
            (Home(), "BASE: 17 | Ann (red) | - | - | - | - | -"),
            (Home(guild: OwnGuild), "BASE: 17 | [GVL]Ann (mate) | - | - | - | - | -"),
            (Home(static h => h.charid = Me, OwnGuild), "BASE: 17 | [GVL]Ann (own) | - | - | - | - | -"),
            (Home(static h => (h.officialId, h.guildOfficialId, h.militaryRankId) = (3, 1, 2), OtherGuild),
                "BASE: 17 | [IRN]Ann (red) | office-3 | Treasurer | - | - | -"),
            (Home(static h => (h.guildOfficialId, h.militaryRankId) = (1, 2)),
                "BASE: 17 | Ann (red) | guild-office-1 | Governor | - | - | -"),
            (Home(static h => (h.militaryRankId, h.nationality, h.guildtitle) = (2, 4, 900001)),
                "BASE: 17 | Ann (red) | rank_2 | - | flag 4 | - | Vanguard"),
            (Home(static h => h.prisoner = new()), "BASE: 17 | Ann (red) | - | - | - | - | -"),
            (Home(static h => h.prisoner = Prisoners(0, 0)), "BASE: 17 | Ann (red) | - | - | - | prisoners | -"),
            (Home(static h => h.prisoner = Prisoners(0, 5)), "BASE: 17 | Ann (red) | - | - | - | prisoners-ransom | -"));
    }

    /// <summary>
    /// A countdown needs both a player's stake and time left. The field's 3725 seconds read
    /// 01:02:05, and an occupied tile that began 10 seconds ago with 100 in total has 90 left,
    /// 00:01:30. With exactly 0 left the time is hidden, not shown as 00:00:00.
    /// </summary>
    [Fact]
    public void FieldsCampsAndGuildBuildingsCountDownOnlyForThePlayer()
    {
        // Open has to come before the table, because Named reads texts in the language that it
        // loads.
        Open();
        Check<SEntryData>(
            Show,
            (Field(0), "RESOURCE: 4 | - | -"),
            (Field(Me, OwnGuild), "RESOURCE: 4 | gatherer-own | 01:02:05"),
            (Field(Me, seconds: -5), "RESOURCE: 4 | gatherer-own | -"),
            (Field(8, OwnGuild), "RESOURCE: 4 | gatherer-mate | -"),
            (Field(8), "RESOURCE: 4 | gatherer-other | -"),
            (Entry(7), "OCCUPY: -"),
            (Entry(8, static e => e.occupy = new() { owner = Me, starttime = Now - 10, totaltime = 100 }), "OCCUPY: 00:01:30"),
            (Entry(8, static e => e.occupy = new() { owner = Me, starttime = Now - 10, totaltime = 10 }), "OCCUPY: -"),
            (Entry(8, static e => e.occupy = new() { owner = 8, starttime = Now, totaltime = 100 }), "OCCUPY: -"),
            (Entry(26, static e => e.worldCity = new() { cityId = 1 }), "OCCUPY: " + Named("Map_WorldCity")),
            (Mine(OwnGuild), $"ALLIANCE_BUILDING: {OwnArms} | [GVL]{Named("Map_GuildHall")} | 00:00:50"),
            (Mine(OwnGuild, speed: 0), $"ALLIANCE_BUILDING: {OwnArms} | [GVL]{Named("Map_GuildHall")} | -"),
            (Mine(OtherGuild), $"ALLIANCE_BUILDING: {OtherArms} | [IRN]{Named("Map_GuildHall")} | -"),
            (Mine(null), $"ALLIANCE_BUILDING: - | {Named("Map_GuildHall")} | -"));
    }

    /// <summary>
    /// The bar's width is 8 plus 100 times the share still alive: 150 of 200 gives 83, 1 of 2 gives
    /// 58 and none gives 8. It is hidden when nobody is dead, when the total is 0 and when the dead
    /// outnumber the total. Level 5 appears as a number, while 999 and 1000 are replaced by names.
    /// </summary>
    [Fact]
    public void MonstersShowLevelOrNameAndABarWhileHurt()
    {
        Open();
        Check<SEntryData>(
            Show,
            (Monster(2, 5, 200, 0), "REBEL_ARMY: - | - | 5 | -"),
            (Monster(27, 5, 200, 50), "REBEL_ARMY: bar 83 | - | 5 | -"),
            (Monster(9, 1000, 200, 200), "REBEL_ARMY: bar 8 | - | - | Rebel warlord"),
            (Monster(2, 999, 0, 0), "REBEL_ARMY: - | - | - | Rebel raiders"),
            (Monster(2, 5, 200, 201), "REBEL_ARMY: - | - | 5 | -"),
            (Monster(9, 1, 2, 1, static m => m.digMon = new() { monsterBaseId = 1 }),
                "REBEL_ARMY_TREASURE: bar 58 | - | - | " + Named("Map_Treasure")),
            (Monster(9, 1, 2, 1, static m => m.guildMon = new() { guildMonster = true }), "no label"),
            (Entry(12), "REBEL_ARMY_BASE: "),
            (Entry(16, static e => e.elite = new() { level = 3 }), "ELITE_REBEL_ARMY: - | 3"));

        // Widget 3 is the name. It sits at -12 while the bar is hidden and at -2 when one dead of
        // two brings the bar up.
        Assert.Equal(-12, Show(Monster(2, 1000, 2, 0)).hud![3].localPosition.Y);
        Assert.Equal(-2, Show(Monster(2, 1000, 2, 1)).hud![3].localPosition.Y);
        // 55 is the uid that Entry gives its records. The function is redefined only after the
        // table above, whose cases expect no attacked sign.
        Run("function PveMonsterData.HasAttackPveMonster(uid) return uid == 55 end");
        Assert.Contains("attacked", Read(Show(Monster(9, 1, 2, 0, static m => m.digMon = new() { monsterBaseId = 1 }))));
    }

    /// <summary>
    /// A fort title wins over a government office, and that over a military rank; the rank again
    /// has an emblem but no text. Kind 15 shows the bare name even with a guild and a title, and
    /// kind 19 replaces the key-like name with a readable text.
    /// </summary>
    [Fact]
    public void MarchesShowTheHighestTitle()
    {
        Open();
        Check<SEntryPathInfo>(
            Show,
            (March(8), "EXPEDITION: - | Bob (red) | -"),
            (March(7, static m => m.charid = Me), "EXPEDITION: - | Bob (own) | -"),
            (March(8, static m => (m.ownerguild, m.fortTitle, m.govtOfficial) = (OwnGuild, 1, 2)),
                "EXPEDITION: Duke | [GVL]Bob (mate) | fort-title-1"),
            (March(8, static m => (m.govtOfficial, m.militaryRankId) = (2, 1)), "EXPEDITION: Marshal | Bob (red) | office-2"),
            (March(8, static m => m.militaryRankId = 1), "EXPEDITION: - | Bob (red) | rank_1"),
            (March(15, static m => (m.ownerguild, m.fortTitle) = (OwnGuild, 1)), "EXPEDITION: - | Bob | -"),
            (March(19, static m => m.charname = "rebel_999_name"), "EXPEDITION: - | Rebel raiders | -"));
    }

    /// <summary>
    /// Before the start the time counts down to it, afterwards to the end: 90 seconds ahead reads
    /// 00:01:30, and a start at Now leaves the 3600 seconds to the end. A government without times
    /// hides that widget. A stronghold that isn't available has no label at all, rather than an
    /// empty one.
    /// </summary>
    [Fact]
    public void ContestedBuildingsShowHolderAndTime()
    {
        Open();
        Check<SEntryData>(
            Show,
            (Government(90), $"GOVERNMENT: Government | [IRN]Iron Pact (red) | Contest in 00:01:30 | {OtherArms} | flag 2"),
            (Government(0), $"GOVERNMENT: Government | [IRN]Iron Pact (red) | Contest ends in 01:00:00 | {OtherArms} | flag 2"),
            (Center(14, static c => c.government = new()), $"GOVERNMENT: Government | [IRN]Iron Pact (red) | - | {OtherArms} | flag 2"),
            (Turret(2), $"TURRENT: East Turret (Defence) | [GVL]Green Vale (ruler) | Contest in 02:00:00 | {OwnArms}"),
            (Center(17, static c => c.stronghold = new() { subtype = 1, available = true }),
                $"GOVERNMENT: {Named("Map_Stronghold")} | [GVL]Green Vale (ruler) | Contest ends in 03:00:00 | {OwnArms} | flag 2"),
            (Center(17, static c => c.stronghold = new() { subtype = 1 }), "no label"),
            (Center(18, static c => c.fortress = new() { subtype = 1, available = true }),
                $"GOVERNMENT: {Named("Map_Fortress")} | [IRN]Iron Pact (red) | The war is over (red) | {OtherArms} | flag 2"),
            (Fort(), "REBEL_ARMY_FORTRESS: North Fort | Held by rebels (red) | Battle in 00:05:00 | rebels"));
    }

    /// <summary>
    /// The waits add up. The start lies 601 seconds ahead, so the label is still at peace; one
    /// second later the 600-second notice begins. The battle then lasts 1800 seconds and the
    /// capture 900, after which peace returns.
    /// </summary>
    [Fact]
    public void AFortGoesThroughItsPhases()
    {
        Open();
        Run($"function FortsData.GetContendStartTime() return {Now + 601} end");
        // The widget is fetched once and only frames run afterwards, so the label has to update
        // itself without a refresh.
        WorldHUDWidget countdown = Show(Fort()).hud![2];
        (int Seconds, string Text)[] phases =
        [
            (0, "At peace"), (1, "Battle in 00:10:00"), (600, "Battle 00:30:00"),
            (1799, "Battle 00:00:01"), (1, "Capture 00:15:00"), (900, "At peace"),
        ];
        foreach ((int seconds, string text) in phases)
        {
            Wait(seconds);
            Assert.Equal(text, countdown.text);
        }
        // Availability must be asked again while the label is up, not just when it is first shown.
        Run("function FortsData.isAvailable() return false end");
        Wait(1);
        Assert.Equal("Not open yet", countdown.text);
    }

    /// <summary>
    /// One label goes from held to contested and back, so neither the emblem nor the name of the
    /// former state may linger. The occupying guild count stays 2 throughout and matters only while
    /// the owner is 0.
    /// </summary>
    [Fact]
    public void AFortChangesHands()
    {
        Open();
        Run("""
            function FortsData.GetOwnerGuildID() return Owner end
            function FortsData.GetOwnerGuildBanner() return "IRN" end
            function FortsData.GetOwnerGuildName() return "Iron" end
            function FortsData.GetOwnerGuildBadge() return 20202 end
            function FortsData.GetOccupyGuildNum() return 2 end
            """);
        WorldHUDMgr? label = null;
        foreach (int owner in (int[])[2, 0, 2])
        {
            // The script global must be set before Show, which reads the owner through the
            // function above.
            Run($"Owner = {owner}");
            label = Show(Fort(), label);
            string expected = owner == 0
                ? "Contested | Battle in 00:05:00 | contested"
                : $"[IRN]Iron (ruler) | Battle in 00:05:00 | {OtherArms}";
            Assert.EndsWith(expected, Read(label));
        }
    }

    /// <summary>
    /// The player is on side 1, so buildings ruled by side 1 get the ruler color and the rest are
    /// red. If owner and ruler agree the text says guarded, if they differ it says taken, and
    /// without a garrison unguarded. A running shield replaces that text by its countdown. A broken
    /// gate hides its widgets, but the broken centre keeps them.
    /// </summary>
    [Theory]
    [InlineData(WorldMode.Moba)]
    [InlineData(WorldMode.GuildMoba)]
    public void ArenaBuildingsShowTheSideThatHoldsThem(WorldMode mode)
    {
        Open(mode);
        string gate = Named("Arena_EastGate"), centre = Named("Arena_Center");
        Check<SEntryData>(
            Show,
            (Arena(19, 2, owner: 1, ruler: 1), $"MOBA_BASE: {gate} (ruler) | Guarded by West (ruler) | side-1"),
            (Arena(19, 2, owner: 2, ruler: 2), $"MOBA_BASE: {gate} (red) | Guarded by East (red) | side-2"),
            (Arena(19, 2, owner: 2, ruler: 1), $"MOBA_BASE: {gate} (ruler) | Taken by West (ruler) | side-1"),
            (Arena(19, 2, owner: 1, ruler: 1, static b => b.garrisons.Clear()), $"MOBA_BASE: {gate} (ruler) | Unguarded (ruler) | side-1"),
            (Arena(19, 2, owner: 1, ruler: 1, static b => b.shieldEndTime = Now + 90),
                $"MOBA_BASE: {gate} (ruler) | Shield 00:01:30 | side-1"),
            (Arena(19, 2, owner: 1, ruler: 1, static b => b.broken = true), "MOBA_BASE: - | - | -"),
            (Arena(20, 1, owner: 0, ruler: 0, static b => b.broken = true), $"MOBA_BASE: {centre} (red) | Unguarded (red) | side-0"),
            (Arena(20, 1, owner: 0, ruler: 1), $"MOBA_BASE: {centre} (ruler) | Taken by West (ruler) | side-1"),
            (Arena(25, 8, owner: 0, ruler: 2), $"MOBA_BASE: {Named("Arena_Depot")} | Holder: East (red) | side-2"),
            (Home(guild: OtherGuild), "BASE: 17 | [East]Ann (red) | - | - | - | - | -"));

        // When the shield runs out with the label up, the text becomes "Guarded by West", although
        // the same owner and ruler without a shield read "Taken by West" above.
        WorldHUDMgr shielded = Show(Arena(20, 1, owner: 0, ruler: 1, static b => b.shieldEndTime = Now + 5));
        Wait(5);
        Assert.Equal("Guarded by West", shielded.hud![1].text);
    }

    /// <summary>
    /// A number without a table row, or a record that is absent, may hide or blank only the widget
    /// that needs it, while name and level stay readable. The first case uses known numbers for
    /// comparison. An unknown badge still draws an emblem, just a different one.
    /// </summary>
    [Fact]
    public void WildNumbersAndMissingRecordsCostOnlyTheirWidget()
    {
        Open(WorldMode.Moba);
        Check<SEntryData>(
            Show,
            (Home(static h => (h.officialId, h.nationality) = (1, 1)), "BASE: 17 | Ann (red) | office-1 | Consul | flag 1 | - | -"),
            (Home(static h => (h.officialId, h.nationality, h.guildtitle) = (Wild, 30, Wild)), "BASE: 17 | Ann (red) | - | - | - | - | -"),
            (Home(static h => h.guildOfficialId = 33, new() { guildid = 3 }), "BASE: 17 | Ann (red) | - | - | - | - | -"),
            (Home(static h => h.militaryRankId = Wild), "BASE: 17 | Ann (red) | - | - | - | - | -"),
            (Entry(10, static e => e.guildbuild = new() { baseid = Wild }, new() { guildid = 1, guildbadge = Wild + 9999 }),
                "ALLIANCE_BUILDING: 2f8f97+hexagon+crown | - | -"),
            (Turret(0), $"TURRENT: East Turret | [GVL]Green Vale (ruler) | Contest in 02:00:00 | {OwnArms}"),
            (Arena(21, 7, owner: 0, ruler: 1), $"MOBA_BASE: {Named("Arena_Fort")} | Holder: West (ruler) | side-1"),
            (Arena(21, Wild, owner: 0, ruler: 3), "MOBA_BASE:  |  (red) | -"),
            (Entry(26, static e => e.worldCity = new() { cityId = Wild }), "OCCUPY: -"));
        Assert.Equal("EXPEDITION: - | Bob (red) | -", Read(Show(March(8, static m => m.fortTitle = 9))));
        // These entries carry a kind but no matching record. Kinds 7 and 12 are left out because
        // they do have a label without one, as the tests above show.
        foreach (uint kind in Enumerable.Range(0, 30).Select(static kind => (uint)kind).Except([7u, 12u]))
            Assert.Equal("no label", Read(Show(Entry(kind))));

        string[] problems = TakeProblems();
        Assert.All(problems, static problem => Assert.Contains("A label's unknown", problem));
        // Check shows a case many times, so equality with the distinct list proves that an unknown
        // number is logged once, not at every refresh.
        Assert.Equal(problems.Distinct(), problems);
    }

    private static string Named(string key) => TextManager.Instance.GetText(key);

    /// <summary>
    /// Adds one prisoner per number, with that number as the reward offered; calling it without
    /// numbers leaves the list empty.
    /// </summary>
    private static SEntryPrisoner Prisoners(params ulong[] rewards)
    {
        var prison = new SEntryPrisoner();
        foreach (ulong reward in rewards)
            prison.info.Add(new() { offerReward = { new() { value = reward } } });
        return prison;
    }

    /// <summary>
    /// Gathering began 100 seconds ago and takes 100 + seconds, so exactly that many seconds
    /// remain. A small negative value means it is over; below -100 the sum would no longer fit a
    /// uint.
    /// </summary>
    private static SEntryData Field(uint owner, OwnerGuildInfo? guild = null, int seconds = 3725) =>
        Entry(4, e => e.res = new() { level = 4, owner = owner, takestarttime = Now - 100, taketime = (uint)(100 + seconds) }, guild);

    /// <summary>
    /// The building is complete and holds an army of the player in all cases, so only guild and
    /// speed decide whether the 50 seconds appear.
    /// </summary>
    private static SEntryData Mine(OwnerGuildInfo? guild, uint speed = 3) => Entry(
        10,
        e => e.guildbuild = new() { baseid = 1, isCompleted = true, hasSelfArmy = true, selfSpeed = speed, nowTime = Now, selfTakeTime = 50 },
        guild);

    /// <summary>
    /// The numbers are set before fill runs, so a case can add a nested record or override them.
    /// </summary>
    private static SEntryData Monster(uint kind, uint level, uint all, uint dead, Action<SEntryMonster>? fill = null) => Entry(kind, e =>
    {
        e.monster = new() { level = level, numMax = all, numDead = dead };
        fill?.Invoke(e.monster);
    });

    /// <summary>
    /// The owner is character 9, neither the player nor a guild mate, until a case changes it.
    /// </summary>
    private static SEntryPathInfo March(uint kind, Action<SEntryPathInfo>? fill = null)
    {
        var march = new SEntryPathInfo { pathId = 3, pathType = kind, charid = 9, charname = "Bob" };
        fill?.Invoke(march);
        return march;
    }

    /// <summary>
    /// The assignment's value is the new record itself, so fill edits the object that the entry
    /// already holds.
    /// </summary>
    private static SEntryData Center(uint kind, Action<SEntryCenterBuild> fill) =>
        Entry(kind, e => fill(e.centerBuild = new() { nationality = 2 }));

    /// <summary>
    /// The end stays at Now + 3600 whatever the start, so a start of 0 means a contest under way.
    /// </summary>
    private static SEntryData Government(uint startsIn) =>
        Center(14, c => c.government = new() { contendStartTime = Now + startsIn, contendEndTime = Now + 3600 });

    private static SEntryData Turret(uint strategy) => Center(15, c => c.turret = new() { subType = 1, strategy = strategy });

    /// <summary>
    /// Holds just the sub type; holder, phase and times come from the FortsData script functions.
    /// </summary>
    private static SEntryData Fort() => Entry(13, static e => e.fort = new() { subType = 1 });

    /// <summary>
    /// One garrison is present unless fill clears it; without it the cases for guarded and taken
    /// buildings would read unguarded.
    /// </summary>
    private static SEntryData Arena(uint kind, uint id, uint owner, uint ruler, Action<SEntryMobaBuild>? fill = null) => Entry(kind, e =>
    {
        e.mobaBuild = new() { buidingid = id, ownerTeam = owner, rulingTeam = ruler, garrisons = { new() } };
        fill?.Invoke(e.mobaBuild);
    });
}
