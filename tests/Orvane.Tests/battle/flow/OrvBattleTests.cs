/*
 * Checks the rules around a battle: its countdown, its start, the teams as the second player sees
 * them, the price of groups and the drops of enemies. Begin builds a BattleField whose Received
 * handler is Tell, which turns the messages of interest into short texts in told. Taken hands the
 * texts over and empties the list, so each comparison covers what came since the one before.
 */
using Engine;
using ProtoMsg;

namespace Orvane.Tests.Battle.Flow;

public class OrvBattleTests
{
    private readonly List<string> told = [];

    [Fact]
    public void TheCountdownTellsWholeSecondsAndBringsBullets()
    {
        OrvBattleStartInfo start = Starts.With();
        start.battleBonus!.bulletRecover = 2;
        OrvBattle battle = Begin(start, new OrvBattleData { id = Starts.Battle, time = 90 }).Root.Battle;
        OrvRoot root = battle.GetRoot();

        // The clock stands still until the scene is loaded and the title has finished, so neither
        // this update nor the next one of 5 seconds takes anything off the 90.
        root.Update(5);
        Assert.Equal((90, 0), (battle.battleInfo.leftSecond, battle.ElapsedTime));

        battle.OnSceneLoadFinished();
        root.Update(5);
        Assert.Equal(["info 1001 90 Title", "player 150 60 0/0", "init"], Taken());

        battle.OnTitleFinished();
        battle.OnTitleFinished();
        // Seconds left are rounded down: 0.4 and 0.8 gone both show 89, which is told once, and
        // 3.3 gone leave 86.7, told as 86. Each second that drops off the display brings 2
        // bullets: 90 - 86 = 4 seconds make 150 + 8 = 158, and all 90 make 330.
        root.Update(0.4f);
        root.Update(0.4f);
        root.Update(2.5f);
        root.Update(100);
        root.Update(100);
        Assert.Equal(
            [
                "status InProgress", "status InProgress", "status InProgress", "left 89", "bullets 152",
                "left 86", "bullets 158", "left 0", "bullets 330",
            ],
            Taken());
        // The updates add up to far more than 90 seconds, but the elapsed time stops at the
        // battle's length, and the last update tells nothing.
        Assert.Equal(90, battle.ElapsedTime);
    }

    [Fact]
    public void AnUnknownBattleChangesNothing()
    {
        BattleField field = Begin(Starts.With());
        OrvBattleStartInfo known = field.Root.Battle.startInfo!;

        // No row has the id 5. The start must fail before startInfo is replaced, or the running
        // battle would be left with a start that has no battle.
        var failure = Assert.Throws<ArgumentException>(() => field.Root.Battle.StartBattle(new() { battleId = 5 }));

        Assert.Contains("no battle 5", failure.Message);
        Assert.Same(known, field.Root.Battle.startInfo);
    }

    /// <summary>
    /// For side 2 teams 1 and 2 change places while 3, 0 and 100 stay. The two-digit teams change
    /// in a duel only, and there in their last digit: 12 becomes 11 and 21 becomes 22.
    /// </summary>
    [Theory]
    [InlineData(0, false, "1 2 3 12 21 0 100")]
    [InlineData(1, true, "1 2 3 12 21 0 100")]
    [InlineData(2, false, "2 1 3 12 21 0 100")]
    [InlineData(2, true, "2 1 3 11 22 0 100")]
    public void TheSecondPlayerSeesTheSidesSwapped(int side, bool isDuel, string teams)
    {
        OrvBattleStartInfo start = Starts.With();
        (start.pvpTeamID, start.isPvpBattle) = (side, isDuel);
        OrvBattle battle = Begin(start).Root.Battle;

        Assert.Equal(teams, string.Join(' ', new[] { 1, 2, 3, 12, 21, 0, 100 }.Select(battle.GetPVPTeam)));
    }

    /// <summary>All battles of a thread hear of one another's units.</summary>
    [Fact]
    public void APlayerPaysForOwnGroupsOnly()
    {
        BattleField own = Begin(Starts.With()), other = Begin(Starts.With());
        Vector3[] places = [.. Enumerable.Range(0, 5).Select(i => new Vector3(i, 0, 0))];

        Assert.True(own.Units.CreateGroupUnit(SampleTables.Rifleman, 1, new(20, 0, 20), places, null));

        // Both battles begin with 150 bullets. The five riflemen cost 50, which must come off the
        // battle they were created in and leave the other one alone.
        Assert.Equal(100, Bullets(own));
        Assert.Equal(150, Bullets(other));
        Assert.Equal(50u, own.Root.Battle.CollectorMgr!.ToProtoMsg().costBullet);
    }

    [Fact]
    public void EnemiesDropWhatTheBattleSays()
    {
        OrvBattleStartInfo start = Starts.With();
        start.dropInfo = new() { bulletCoef = 1.5f, energyCoef = 1 };
        // Kind 1 stops at the first item that hits: 5 cannot, so 800 drops and 7 is not reached.
        // Kind 2 tries each item by itself, so both 801 and 7 drop. The coefficient scales the
        // count: 3 bullets at 1.5 are 4.5, given as 5.
        start.dropInfo.drop.Add(Drop(SampleTables.EnemyRifleman, 1, Item(5, 0), Item(800, 10_000), Item(7, 10_000)));
        start.dropInfo.drop.Add(Drop(SampleTables.EnemyRocket, 2, Item(801, 10_000), Item(9, 0), Item(7, 10_000)));
        BattleField field = Begin(start);
        field.Add(SampleTables.EnemyRifleman, 2, 30, 20).Destroy();
        field.Add(SampleTables.EnemyRocket, 12, 40, 20).Destroy();
        // A unit of team 3 drops nothing, although its monster has a row; those of teams 2 and 12
        // do.
        field.Add(SampleTables.EnemyRifleman, 3, 50, 20).Destroy();

        field.Run();
        Assert.Equal(["drop 7 x3 at 40", "drop 801 x3 at 40", "drop 800 x5 at 30"], Taken());

        // The player gets the items some time after they were dropped. Both gifts then tell the
        // final sums, 150 + 5 and 60 + 3; item 7 brings no gift.
        field.Run(27);
        Assert.Empty(Taken());
        field.Run();
        // Views get the newest first, so that an older one must not bring back old values.
        Assert.Equal(["gift 155 63 0", "gift 155 63 0"], Taken());
    }

    private static int Bullets(BattleField field) => field.Root.Battle.GetOrvPlayer()!.playerInfo.CurrentBulletCount;

    private static MonsterDropInfo Drop(int monster, uint kind, params MonsterDropInfo.Item[] items)
    {
        var roll = new MonsterDropInfo.Random { randomType = kind };
        roll.items.AddRange(items);
        var drop = new MonsterDropInfo.DropInfo();
        drop.randomitems.Add(roll);
        return new() { monsterID = (uint)monster, drop = drop };
    }

    /// <summary>
    /// Equal bounds fix the count at 3, and the callers pass 0 or 10,000 as the probability, so
    /// that chance has no say in the result.
    /// </summary>
    private static MonsterDropInfo.Item Item(uint id, uint probability) =>
        new() { itemID = id, prob = probability, minNum = 3, maxNum = 3 };

    /// <summary>
    /// Received is set once the constructor is done, so anything told during construction would not
    /// be in told.
    /// </summary>
    private BattleField Begin(OrvBattleStartInfo start, params OrvData[] rows) =>
        new(SampleTables.Load(rows), start: start) { Received = Tell };

    private List<string> Taken()
    {
        List<string> taken = [.. told];
        told.Clear();
        return taken;
    }

    private void Tell(IOrvMsgBase message)
    {
        string? text = message switch
        {
            OrvBattleInfoMsg info => $"info {info.battleDataId} {info.leftSecond} {info.status}",
            OrvPlayerInfoMsg info =>
                $"player {info.currentBullet} {info.currentEnergy} {info.currentPopulation}/{info.maxPopulation}",
            OrvBattleInitMsg => "init",
            OrvBattleStatusMsg status => $"status {status.status}",
            OrvBattleUpdateMsg update => $"left {update.leftSecond}",
            OrvPlayerUpdateMsg update => $"bullets {update.currentBullet}",
            OrvDropUpdateMsg gift => $"gift {gift.currentBullet} {gift.currentEnergy} {gift.maxPopulation}",
            OrvBattleDropMsg drop => $"drop {drop.itemList[0].id} x{drop.itemList[0].count} at {drop.dropPos.X}",
            _ => null,
        };
        if (text is not null)
            told.Add(text);
    }
}
