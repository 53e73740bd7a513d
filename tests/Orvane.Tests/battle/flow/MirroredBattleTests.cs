using Engine;

namespace Orvane.Tests.Battle.Flow;

/// <summary>The first level, with its waves, mine and buff, as the two clients of a lock-step battle compute it.</summary>
public class MirroredBattleTests
{
    private static readonly int[] armies = [SampleTables.Rifleman, SampleTables.Medic, SampleTables.RocketSoldier, SampleTables.Tank];
    private static readonly Vector3[] formation = [new(0, 0, 0), new(1, 0, 1), new(1, 0, -1), new(-1, 0, 1), new(-1, 0, -1)];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void BothSidesSeeTheSameBattle(int seed)
    {
        var random = new Random(seed);
        LevelBattle[] clients = [Begin(1), Begin(2)];
        BattleChecksum first = new(clients[0].Root), second = new(clients[1].Root);

        for (int tick = 0; tick < 2000; tick++)
        {
            string? text = tick % 40 == 0 ? Deploy(clients[random.Next(2)], armies[random.Next(armies.Length)], random) : null;
            foreach (LevelBattle client in clients)
            {
                if (text is not null)
                    client.Units.CreateGroupUnit4RedCmd(client.Root.RecordMgr.Str2RedCmd(text));
                client.Run();
            }
            Assert.True(first.Add() == second.Add(), $"The clients differ in tick {tick}");
        }
        Assert.Equal(clients[0].Units.GetCurrentFirePoint(1), clients[1].Units.GetCurrentFirePoint(0));
    }

    private static LevelBattle Begin(int side) =>
        LevelBattle.Begin(new OrvBattleStartInfo { battleId = Starts.Battle, charaUid = side, pvpTeamID = side, isPvpBattle = true });

    private static string? Deploy(LevelBattle client, int army, Random random)
    {
        Vector3 position = client.Units.GetCurrentMinFirePoint(0) + new Vector3(0, 0, random.Next(-5, 6));
        int group = client.Root.TableMgr.GetUnitData(army)!._unitArmyType;
        return client.Units.CreateGroupUnit2RedCmd(army, group, position, formation, null) is { } commands
            ? client.Root.RecordMgr.RedCmd2Str(commands)
            : null;
    }
}
