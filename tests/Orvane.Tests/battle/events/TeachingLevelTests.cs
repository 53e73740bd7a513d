/*
 * Plays the teaching level for five seconds without a player and five with one, counting a single
 * hint throughout: it must stay away at first, then come exactly once.
 */
using ContentTool;
using Orvane.Tests.Battle.Flow;

namespace Orvane.Tests.Battle.Events;

public class TeachingLevelTests
{
    [Fact]
    public void OnlyWhoHasSentAGroupIsToldToSendMore()
    {
        var start = new OrvBattleStartInfo { battleId = 1000, battleBonus = new() { bulletAddition = 150 } };
        LevelBattle battle = LevelBattle.Begin(SampleGame.Make(), start, "teach");
        int hints = 0;
        battle.Received = message => hints += message is OrvLevelHintMsg { mCommand.battleHint: "Guide_HintMore" } ? 1 : 0;
        battle.Run(20 * 5);
        Assert.Equal(0, hints);

        battle.Run(20 * 5, new ScriptedPlayer(battle, SampleTables.Rifleman).Act);
        Assert.Equal(1, hints);
    }
}
