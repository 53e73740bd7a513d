using ContentTool;
using Orvane.Tests.Battle.Flow;

namespace Orvane.Tests.Battle.Events;

/// <summary>The sample game's second level exists for what the first one never shows.</summary>
public class SecondLevelTests
{
    private readonly HashSet<string> told = [];
    private readonly LevelBattle battle;

    public SecondLevelTests()
    {
        var start = new OrvBattleStartInfo { battleId = 1002, battleBonus = new() { bulletAddition = 150, bulletRecover = 2 } };
        battle = LevelBattle.Begin(SampleGame.Make(), start, "lv02");
        battle.Received = message => told.UnionWith(Happenings(message));
    }

    [Fact]
    public void APlayerWhoKeepsDeployingSeesEverythingAndWins()
    {
        var player = new ScriptedPlayer(battle, SampleTables.Rifleman, SampleTables.RocketSoldier, SampleTables.Tank, SampleTables.Medic);

        battle.Run(20 * 240, player.Act);

        Assert.Superset(
            new HashSet<string>
            {
                "SUAS_LANDING", "SUAS_STUN", "SUAS_CELLECTION", "flame", "none", "boom_mine", "hint_supplies", "hint_boss",
                "Barricade False", "Rubble True", "GOERESULT_WIN",
            },
            told);
        Assert.DoesNotContain(told, static happening => happening.StartsWith("random:") || happening.StartsWith("guild:"));
    }

    private static string[] Happenings(IOrvMsgBase message) => message switch
    {
        OrvCreateUnitMsg units => [.. units.AddCommands.Select(static unit => unit.unitTag)],
        OrvCreateSkillMsg skills => [.. skills.AddCommands.Select(static skill => skill.assetName)],
        OrvUnitMsg unit => [StateName(unit.AnimState), StateName(unit.AdvancedAnimState)],
        OrvLevelHintMsg hint => [hint.mCommand.battleHint],
        OrvRagionUpdateMsg { mCommand: var region } => [$"{region.RagionUpdateName} {region.RagionUpdateFlag}"],
        OrvGlobalLevelMsg end => [$"{end.mCommand.cmdGameOver}"],
        _ => [],
    };

    private static string StateName(int value) => OrvUAnimStateValue.Value2State(value).ToString();
}
