/*
 * Checks when a battle ends and for whom, by units that are gone or by time. The tests build a
 * game over event with checks for victory and defeat, destroy units or let time pass, and read the
 * end through Ends. Since Ends joins all the ends it hears of, a single entry also shows that the
 * battle ended only once.
 */
using ContentTool.Levels;
using Orvane.Tests.Battle.Units;

namespace Orvane.Tests.Battle.Events;

public class GameOverTests
{
    /// <summary>
    /// Two units with exactly this tag have to go: "boss" and "big boss" together aren't enough.
    /// </summary>
    private static readonly OrvGOEKIll TwoBosses = new() { GoeTag = "boss", GoeCount = 2 };
    private static readonly OrvGOEKIll Base = new() { GoeTag = "base", GoeCount = 1 };

    /// <summary>Units of these tags go in the first tick; the battle ends with the event's next update.</summary>
    [Theory]
    [InlineData("boss", 0, "")]
    [InlineData("boss,boss", 0, "2:WIN")]
    [InlineData("boss,big boss", 0, "")]
    [InlineData("base", 0, "2:LOSE")]
    [InlineData("base,boss,boss", 0, "2:WIN")]
    [InlineData("boss,boss", 2, "2:LOSE")]
    [InlineData("base", 2, "2:WIN")]
    public void TheBattleEndsWithTheUnitsThatMatter(string gone, int side, string expected)
    {
        string file = EventWriter.Write(new OrvGameOverEvent { winEvents = [TwoBosses], loseEvents = [Base] });
        // For side 2 the outcome is told the other way round, so the event's victory is a LOSE.
        var battle = new EventBattle(file, new() { pvpTeamID = side });
        battle.Run();

        // All go before the next tick. When victory and defeat are both reached by then, as with
        // "base,boss,boss", victory comes first.
        foreach (string tag in gone.Split(','))
            battle.Add(Unarmed.Soldier, 2, 10, 10, tag: tag).Destroy();

        Assert.Equal(expected, Ends(battle, 100));
        Assert.Equal(expected.Length > 0, battle.Root.IgnoreHurt);
    }

    /// <summary>In ticks of half a second.</summary>
    [Theory]
    [InlineData(2, 0, "6:WIN")]
    [InlineData(0, 2, "6:LOSE")]
    [InlineData(2, 2, "6:LOSE")]
    [InlineData(1, 2, "4:WIN")]
    [InlineData(0, 0, "")]
    public void TheBattleEndsInTime(double win, double lose, string expected)
    {
        // A limit of 1 ends the battle at tick 4 and one of 2 at tick 6. With equal limits defeat
        // wins, unlike with units, and a limit of 0 never ends it.
        var battle = new EventBattle(new OrvGameOverEvent
        {
            winEvents = [new OrvGOETime { TimeCount = win }],
            loseEvents = [new OrvGOETime { TimeCount = lose }],
        });

        Assert.Equal(expected, Ends(battle, 20, seconds: 0.5f));
    }

    /// <summary>
    /// One unit goes before the event is switched on, one after. Every three seconds the event looks at all that have gone,
    /// but only for a victory.
    /// </summary>
    [Theory]
    [InlineData(true, "58:WIN")]
    [InlineData(false, "")]
    public void WhoWentBeforeCountsForAVictoryLater(bool isVictory, string expected)
    {
        var end = new OrvGameOverEvent { Enabled = false, Name = "end@E" };
        (isVictory ? end.winEvents : end.loseEvents).Add(TwoBosses);
        var battle = new EventBattle(
            end, new OrvEConAcData { Succeed = [new OrvEA_ActiveOrInactiveEvent { EventName = end.Name }] });
        battle.Add(Unarmed.Soldier, 2, 10, 10, tag: "boss").Destroy();
        // Long enough for the action at tick 20 to switch the event on. The next unit is then the
        // first that the event sees go.
        battle.Run(25);
        battle.Add(Unarmed.Soldier, 2, 10, 10, tag: "boss").Destroy();

        // The ticks count from here, so 58 is tick 83 of the battle. For a defeat only the second
        // unit counts, which is one of two.
        Assert.Equal(expected, Ends(battle, 100));
    }

    [Fact]
    public void DamagedChecksArePassedOver()
    {
        var battle = new EventBattle(
            """[{"TypeID":1,"winEvents":[{"GoeType":7},null,{"GoeType":0},{"GoeType":0,"GoeTag":"boss"}],"loseEvents":[{}]}]""");
        battle.Run();
        // A unit without a tag must not satisfy the check that has none.
        battle.Add(Unarmed.Soldier, 2, 10, 10).Destroy();
        Assert.Equal("", Ends(battle, 100));
        // The check gives no count, and one unit is enough.
        battle.Add(Unarmed.Soldier, 2, 10, 10, tag: "boss").Destroy();

        Assert.Equal("2:WIN", Ends(battle, 100));
    }

    private static string Ends(EventBattle battle, int ticks, float seconds = BattleField.Tick) =>
        battle.Told<OrvGlobalLevelMsg>(ticks, end => $"{end.mCommand.cmdGameOver}"["GOERESULT_".Length..], seconds);
}
