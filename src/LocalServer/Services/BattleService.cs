/*
 * Tracks one battle per player from its start request to its end report, and pays for victories.
 * Each start handler notes the kind and the level's id in a shared dictionary and hands out the
 * level's configuration. Each end handler passes its report to Settle, which removes that note,
 * checks the report against it and returns an Outcome that the handler fits into its own response.
 * The campaign lets the client choose among Levels and keeps stars; the other kinds go through
 * BeginSpecial to one fixed level.
 */
namespace LocalServer;

/// <summary>
/// Battles against a level. The client simulates them, and its report is believed, but only once and only for the battle that
/// was begun.
/// </summary>
public sealed class BattleService : Service
{
    private const uint Chapter = 1;
    /// <summary>
    /// Settle cuts or pads each reported list of stars to this length.
    /// </summary>
    private const int StarCount = 3;

    /// <summary>All special kinds are fought on its level.</summary>
    private const uint SpecialBattle = 1002;

    private const uint GuildActivity = 2;
    private const uint GoldAStar = 200, SteelAVictory = 150, GemsANewStar = 10;

    /// <summary>The battle that each player is in, by the player's id.</summary>
    private readonly Dictionary<uint, (Kind Kind, uint Id)> running = [];

    public BattleService(Zone zone) : base(zone)
    {
        Handle<MsgBattleStartRequest>(Start);
        Handle<MsgBattleEndRequest>(End);
        Handle<MsgBattleRandomPVEStartRequest>(StartRandom);
        Handle<MsgBattleRandomPVEEndRequest>(EndRandom);
        Handle<MsgBattleGuildMonsterStartRequest>(StartGuildMonster);
        Handle<MsgBattleGuildMonsterEndRequest>(EndGuildMonster);
        Handle<MsgBattleMapDigTreasureStartRequest>(StartMapMonster);
        Handle<MsgBattleMapDigTreasureEndRequest>(EndMapMonster);
    }

    /// <summary>
    /// Part of what Settle compares. The special kinds share one level id, so only the kind tells a
    /// random battle's report from a guild monster's.
    /// </summary>
    private enum Kind
    {
        Campaign,
        Random,
        GuildMonster,
        MapMonster,
    }

    /// <summary>By the battles' ids.</summary>
    public Dictionary<uint, Level> Levels { get; } = new()
    {
        [1000] = new("teach", isZipped: false),
        [1001] = new("lv01", isZipped: false),
        [1002] = new("lv02", isZipped: true),
    };

    /// <summary>The stars that a player has won.</summary>
    public static ChapterInfo DescribeChapter(Account account)
    {
        // Battles without an entry in the account's Stars are left out, not listed with empty
        // stars.
        var chapter = new ChapterInfo { chapter = Chapter };
        foreach ((uint battle, bool[] stars) in account.Stars)
        {
            var level = new ChapterInfo.Level { chapterlevel = battle };
            level.star.AddRange(stars);
            chapter.level.Add(level);
        }
        return chapter;
    }

    private static RandomBattleEventInfo Events(Level level, string prefix)
    {
        var events = new RandomBattleEventInfo();
        events.@event.AddRange(level.FindEvents(prefix));
        return events;
    }

    /// <returns>How many are new.</returns>
    private static int AddStars(Account account, uint battle, bool[] stars)
    {
        // A battle without stored stars counts as an empty list, so each star won in it is new.
        bool[] before = account.Stars.GetValueOrDefault(battle, []);
        // A star once won stays won, whatever a later report says. With [true, false, false]
        // stored and [false, true, false] reported, the result is [true, true, false], and the
        // method returns 2 - 1 = 1.
        bool[] after = [.. stars.Select((isWon, i) => isWon || before.ElementAtOrDefault(i))];
        account.Stars[battle] = after;
        return after.Count(static isWon => isWon) - before.Count(static isWon => isWon);
    }

    private MsgBattleStartResponse Start(Player player, MsgBattleStartRequest request)
    {
        // An unknown id is refused before anything is noted, so a battle begun earlier can still
        // be settled.
        if (!Levels.TryGetValue(request.chapterlevel, out Level? level))
            return new() { code = (uint)RequestCode.Code_TableNoData };
        // Replaces the note of a battle that was begun but not reported; that one can no longer be
        // paid.
        running[player.Id] = (Kind.Campaign, request.chapterlevel);
        return new() { chapterlevel = request.chapterlevel, config = level.Config, monsterDrop = Drops.Describe() };
    }

    private MsgBattleEndResponse End(Player player, MsgBattleEndRequest request)
    {
        // An escape overrides a reported win, here and in the other end handlers.
        Outcome outcome = Settle(player, Kind.Campaign, request.chapterlevel, request.win && !request.escape, request.star);
        return new()
        {
            code = outcome.Code,
            chapterlevel = request.chapterlevel,
            reward = outcome.Reward,
            fresh = outcome.Fresh,
            chapter = DescribeChapter(player.Account),
        };
    }

    private MsgBattleRandomPVEStartResponse StartRandom(Player player, MsgBattleRandomPVEStartRequest request)
    {
        Level level = BeginSpecial(player, Kind.Random);
        return new() { chapterlevel = SpecialBattle, config = level.Config, monsterDrop = Drops.Describe(), events = { Events(level, "random:") } };
    }

    private MsgBattleRandomPVEEndResponse EndRandom(Player player, MsgBattleRandomPVEEndRequest request)
    {
        Outcome outcome = Settle(player, Kind.Random, request.chapterlevel, request.win && !request.escape, request.star);
        return new() { code = outcome.Code, chapterlevel = request.chapterlevel, reward = outcome.Reward, fresh = outcome.Fresh };
    }

    private MsgBattleGuildMonsterStartResponse StartGuildMonster(Player player, MsgBattleGuildMonsterStartRequest request)
    {
        Level level = BeginSpecial(player, Kind.GuildMonster);
        var data = new BattleRandomPVEStartInfo
        {
            activityid = GuildActivity,
            missionid = request.id,
            chapterlevel = SpecialBattle,
            config = level.Config,
            monsterDrop = Drops.Describe(),
            events = { Events(level, "guild:") },
        };
        return new() { id = request.id, data = data };
    }

    private MsgBattleGuildMonsterEndResponse EndGuildMonster(Player player, MsgBattleGuildMonsterEndRequest request)
    {
        // A request without data is treated as an empty report, so Settle still runs and the
        // battle's note is still removed.
        BattleRandomPVEEndReqInfo report = request.data ?? new();
        Outcome outcome = Settle(player, Kind.GuildMonster, report.chapterlevel, report.win && !report.escape, report.star);
        return new() { code = outcome.Code, data = new() { chapterlevel = report.chapterlevel, reward = outcome.Reward, fresh = outcome.Fresh } };
    }

    private MsgBattleMapDigTreasureStartResponse StartMapMonster(Player player, MsgBattleMapDigTreasureStartRequest request)
    {
        Level level = BeginSpecial(player, Kind.MapMonster);
        return new() { data = new() { chapterlevel = SpecialBattle, config = level.Config, monsterDrop = Drops.Describe() } };
    }

    private MsgBattleMapDigTreasureEndResponse EndMapMonster(Player player, MsgBattleMapDigTreasureEndRequest request)
    {
        BattleEndReqInfo report = request.data ?? new();
        Outcome outcome = Settle(player, Kind.MapMonster, report.chapterlevel, report.win && !report.escape, report.star);
        return new() { code = outcome.Code, data = new() { chapterlevel = report.chapterlevel, reward = outcome.Reward, fresh = outcome.Fresh } };
    }

    private Level BeginSpecial(Player player, Kind kind)
    {
        running[player.Id] = (kind, SpecialBattle);
        // The indexer throws when the key is missing, so Levels must keep its entry for
        // SpecialBattle.
        return Levels[SpecialBattle];
    }

    /// <summary>Ends a battle, and pays for a victory. Only the campaign's stars are kept.</summary>
    private Outcome Settle(Player player, Kind kind, uint battle, bool isWon, List<bool> reportedStars)
    {
        // Remove comes first, so even a report of the wrong kind or level uses up the battle, and
        // a repeated report finds nothing to settle.
        if (!running.Remove(player.Id, out (Kind, uint) begun) || begun != (kind, battle))
            return new Outcome((uint)RequestCode.Code_BattleCkeck_None);
        // A defeat is a valid end: code 0, no reward, and nothing on the account to save.
        if (!isWon)
            return new Outcome();
        // Missing positions count as not won and surplus ones are dropped: a report of [true]
        // becomes [true, false, false].
        bool[] stars = [.. Enumerable.Range(0, StarCount).Select(reportedStars.ElementAtOrDefault)];
        var paid = new ItemObtainInfo();
        // Gold is paid for each star of this battle, new or not. A campaign victory with three
        // stars, one of them new, brings 3 * 200 = 600 gold, 150 steel and 1 * 10 = 10 gems.
        Pay(MoneyType.MoneyType_Elec, GoldAStar * (uint)stars.Count(static isWon => isWon));
        Pay(MoneyType.MoneyType_Iron, SteelAVictory);
        // AddStars also stores the stars, so it must run just once for a victory; a second call
        // would find none of them new. Special battles skip it and so bring no gems.
        if (kind == Kind.Campaign)
            Pay(MoneyType.MoneyType_Diamond, GemsANewStar * (uint)AddStars(player.Account, battle, stars));
        // Follows the payments and the stars, so that one save covers both.
        player.Save();
        // The reward lists what this battle paid, while the fresh info describes the account's
        // money after the payments.
        return new Outcome(0, new RewardInfo { item = paid }, new RewardFreshInfo { money = player.Account.DescribeMoney() });

        void Pay(MoneyType type, uint amount)
        {
            // Nothing is booked or listed for zero, so a victory without new stars shows no gems
            // in its reward.
            if (amount == 0)
                return;
            player.Account.AddMoney(type, amount);
            paid.item.Add(new ItemObtainInfo.Item { baseid = (uint)type, num = amount });
        }
    }

    /// <summary>
    /// With its defaults it means a settled battle without pay: code 0 and both parts null.
    /// </summary>
    private readonly record struct Outcome(uint Code = 0, RewardInfo? Reward = null, RewardFreshInfo? Fresh = null);
}
