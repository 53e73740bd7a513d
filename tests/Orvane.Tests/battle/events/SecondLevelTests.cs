/*
 * Plays the sample level "lv02" as a whole and checks what its views are told and where its units
 * stand. The constructor begins the battle and collects a name for each notable message in a set;
 * the tests then run it, with or without a scripted player, and look into that set. It keeps
 * neither order nor number, only that something happened.
 */
using ContentTool;
using Orvane.Tests.Battle.Flow;

namespace Orvane.Tests.Battle.Events;

/// <summary>The sample game's second level exists for what the first one never shows.</summary>
public class SecondLevelTests
{
    /// <summary>Where the barricade begins.</summary>
    private const float BarricadeX = 47;

    /// <summary>
    /// xUnit makes a new instance for each test, so neither the set nor the battle is shared
    /// between them.
    /// </summary>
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

        battle.Run(20 * 240, () =>
        {
            player.Act();
            NobodyIsInTheBarricade();
        });

        // Superset lets further names through and only demands these, so the two unwanted
        // beginnings need the check that follows.
        Assert.Superset(
            new HashSet<string>
            {
                "SUAS_LANDING", "SUAS_STUN", "SUAS_CELLECTION", "flame", "none", "boom_mine", "hint_supplies", "hint_boss",
                "Barricade False", "Rubble True", "GOERESULT_WIN",
            },
            told);
        Assert.DoesNotContain(told, static happening => happening.StartsWith("random:") || happening.StartsWith("guild:"));
    }

    /// <summary>They set off the charges too.</summary>
    [Fact]
    public void ParatroopersWhoAreLeftAloneDoNotWalkThroughTheBarricade()
    {
        var player = new ScriptedPlayer(battle, SampleTables.Rifleman);
        battle.Run(20 * 5, player.Act);
        battle.Run(20 * 15, () =>
        {
            // Goes downwards so that destroying a unit doesn't shift those still to be visited.
            // Soldiers of both sides go, each tick anew; units without a SoldierAttribute stay.
            for (int i = battle.Units.UnitCount - 1; i >= 0; i--)
            {
                if (battle.Units.GetUnit(i) is { Tag: not "paratroopers@E", SoldierAttribute: not null } other)
                    battle.Units.DestroyEntity(other);
            }
            NobodyIsInTheBarricade();
        });
        // Without this the test would also pass if the paratroopers never got to the barricade.
        Assert.Contains("Barricade False", told);
    }

    [Fact]
    public void AFlamethrowerThatGetsThroughBurnsTheBase()
    {
        // The level's own units have to be there before Single can find the base and the scout.
        battle.Run(2);
        OrvUnit home = battle.Units.GetTeamTagFromTeamCollect(1)!.Single(static unit => unit.Tag == "BaseUs");
        battle.Units.DestroyEntity(battle.Units.GetTeamTagFromTeamCollect(1)!.Single(static unit => unit.Tag == "scout"));
        battle.Add(SampleTables.EnemyFlamer, 2, 16, 20, -Engine.Vector3.Right);

        battle.Run(20 * 8);

        // At least 10 hit points must be lost, but the base must still stand.
        Assert.InRange(home.UnitAttribute.HP, 1, home.UnitAttribute.MaxHp - 10);
    }

    /// <summary>
    /// Has to be called each tick, as it sees only the present places. Once "Barricade False" has
    /// been told, the way is open and nothing is checked.
    /// </summary>
    private void NobodyIsInTheBarricade()
    {
        if (!told.Contains("Barricade False"))
            Assert.All(battle.Units.GetTeamTagFromTeamCollect(1)!, static unit => Assert.InRange(unit.CurPosV3.X, 0, BarricadeX));
    }

    /// <summary>
    /// Booleans and enum values are written by their names, which gives texts such as "Barricade
    /// False" and "GOERESULT_WIN".
    /// </summary>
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
