/*
 * Plays the first level for three minutes, once from stored files and once from the sample game,
 * and compares the story it tells with a fixed list. The test sets Received to Note, which turns
 * the messages of interest into short lines. These are collected in told, with the second of the
 * battle, and the list has to match in order as well.
 */
using ContentTool;
using Orvane.Tests.Battle.Levels;

namespace Orvane.Tests.Battle.Events;

/// <summary>The sample game's first level, with nobody to fight its waves.</summary>
public class FirstLevelTests
{
    /// <summary>Each happening with the second in which it is told first.</summary>
    private readonly List<string> told = [];

    private LevelBattle? battle;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryKindOfEventHappens(bool isStoredLevel)
    {
        // A million hit points keep the base standing through the waves, so that the later events
        // are reached.
        OrvUnitDefenseData lasting = new() { id = SampleTables.PlayerBase, _unitDefenseMaxHp = 1e6f, _unitDefenseAI = 6 };
        battle = LevelBattle.Begin(isStoredLevel ? StoredLevel.Files(lasting) : SampleGame.Make(lasting));
        battle.Received = Note;

        // At 20 ticks a second this is just over 180 seconds, enough for the end at 180.
        battle.Run(3605);

        // The stored level has explosions in place of the mine. That counts as an enemy too, and with 25 of them the waves pause.
        string[] mine = isStoredLevel ? ["0: boom_rpg"] : ["0: mine 2901"], rocket = isStoredLevel ? [] : ["36: boom_rpg"];
        string[] lastWave = isStoredLevel ? ["72: hint_last_wave"] : [];
        Assert.Equal(
            [
                "0: cover 3001", "0: turret 3002", "0: BaseEnemy 3003", "0: BaseUs 3004", "0: wall 3005", .. mine,
                "0: hint_wave", "0: waves announced", "0: UnLock", "5: mob 2001", "16: mob 2201", "30: gift, 35 people", .. rocket,
                "40: buff_slow", "61: boss 2301", "61: hint_boss", .. lastWave, "180: GOERESULT_LOSE",
            ],
            told);
    }

    private void Note(IOrvMsgBase message)
    {
        switch (message)
        {
            case OrvCreateUnitMsg units:
                foreach (OrvCreateUnitMsg.Command unit in units.AddCommands)
                    Note($"{unit.unitTag} {unit.TableID}");
                break;
            case OrvCreateSkillMsg skills:
                foreach (OrvCreateSkillMsg.Command skill in skills.AddCommands)
                {
                    // Other skills, such as shots, would fill the list and are passed over.
                    if (skill.assetName is "boom_rpg" or "buff_slow")
                        Note(skill.assetName);
                }
                break;
            case OrvLevelHintMsg hint: Note(hint.mCommand.battleHint); break;
            case OrvLockStatusMsg screen: Note($"{screen.status}"); break;
            case OrvProductionStartMsg: Note("waves announced"); break;
            case OrvDropUpdateMsg gift: Note($"gift, {gift.maxPopulation} people"); break;
            case OrvGlobalLevelMsg end: Note($"{end.mCommand.cmdGameOver}"); break;
        }
    }

    /// <summary>
    /// Keeps only the first time of a happening, so the many units of a wave make one line. The
    /// second is cut off, not rounded: 16.9 becomes 16. The battle must be set before messages
    /// arrive.
    /// </summary>
    private void Note(string happening)
    {
        // The colon in front makes the whole happening match, not just the end of a longer one.
        if (!told.Exists(line => line.EndsWith(": " + happening)))
            told.Add($"{(int)battle!.Root.Battle.ElapsedTime}: {happening}");
    }
}
