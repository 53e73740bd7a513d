/*
 * Tests two behaviours that hand out buffs: kind 4, which a unit uses on itself, and kind 6, which
 * marks whoever is nearest at intervals. Note turns the messages for views into short texts in
 * told, and the asserts compare the whole list, so one message too many or too few fails a test.
 * Received is set once the units are in place, so nothing sent earlier is noted.
 */
namespace Orvane.Tests.Battle.Units;

/// <summary>Units that put buffs on themselves or on whoever comes near.</summary>
public class MineTests
{
    private const int Fuse = 10;
    private const int AtOnce = 11;
    private const int Machine = 12;

    /// <summary>
    /// Each unit's id is also the id of its behaviour row. A mark's view name tells which of the
    /// three was chosen.
    /// </summary>
    private readonly BattleField battle = new(Unarmed.Tables(
        Unit(Fuse), Unit(AtOnce), Unit(Machine),
        new OrvLogicData { id = Fuse, AITypes = "4", Param = "4?0.3;4003" },
        new OrvLogicData { id = AtOnce, AITypes = "4", Param = "4?-1;4003" },
        new OrvLogicData { id = Machine, AITypes = "6", Param = "6?0.5;10" },
        Mark(4105, "ours"), Mark(4106, "other"), Mark(4107, "building")));

    private readonly List<string> told = [];

    /// <summary>Views see how much of the time has passed.</summary>
    [Theory]
    [InlineData(Fuse, "0.1 of 0.3, 0.2 of 0.3, 0.3 of 0.3, 0.3 of 0.3, buff_slow")]
    [InlineData(AtOnce, "buff_slow")]
    public void AUnitGivesItselfABuffAfterAWhile(int row, string expected)
    {
        battle.Add(row, 1, 50, 50);
        battle.Received = Note;

        battle.Run(20);

        Assert.Equal(expected, string.Join(", ", told));
    }

    /// <summary>A building is marked again and again, a soldier once and for all.</summary>
    [Fact]
    public void AMachineMarksWhoIsNearestUntilThatIsASoldier()
    {
        battle.Add(Machine, 1, 50, 50);
        battle.AddBuilding(SampleTables.EnemyBase, 2, 53, 50, 1, 1);
        battle.Received = Note;
        battle.Run(23);
        Assert.Equal(["building", "building"], told);

        // Marks come every 0.5 seconds, hence two in the first 23 ticks. The post is 1 away and
        // the building 3, so the machine turns to the post; 40 ticks leave room for several marks,
        // but only one may come.
        battle.Add(Unarmed.Post, 2, 49, 50);
        battle.Run(40);

        Assert.Equal(["building", "building", "other"], told);
    }

    /// <summary>In a duel both clients mean the first player's units; elsewhere the team alone counts.</summary>
    [Theory]
    [InlineData(false, "other")]
    [InlineData(true, "ours")]
    public void ForTheSecondPlayerTheSecondTeamIsOwnOnlyInDuels(bool isDuel, string mark)
    {
        OrvBattleStartInfo start = Flow.Starts.With();
        (start.pvpTeamID, start.isPvpBattle) = (2, isDuel);
        battle.Root.Battle.StartBattle(start);
        battle.Add(Machine, 1, 50, 50);
        battle.Add(Unarmed.Post, 2, 49, 50);
        battle.Received = Note;

        battle.Run(20);

        Assert.Equal([mark], told);
    }

    private void Note(IOrvMsgBase message)
    {
        // Invariant formatting keeps 0.1 from turning into 0,1 under another culture.
        if (message is OrvUnitMsg unit)
            told.AddRange(unit.HitInfos.Select(hit => FormattableString.Invariant($"{hit.Hurt} of {hit.SpecialParam}")));
        else if (message is OrvCreateSkillMsg skills)
            told.AddRange(skills.AddCommands.Select(command => command.assetName));
    }

    private static OrvUnitData Unit(int id) => new() { id = id, _unitMaxHp = 100, _unitAIType = id };

    private static OrvSkillBuffData Mark(int id, string view) =>
        new() { id = id, _wBuffType = id, _wDuration = 0.1f, _wPrefabName = view };
}
