using ContentTool.Tables;
using Engine;
using Orvane;

namespace ContentTool.Levels;

/// <summary>Two equal halves for two players: a base, sandbags and a wall each. Nobody comes but whom the players send.</summary>
public static class DuelLevel
{
    private const int Width = 60;
    private const int Cover = 3;

    public static LevelPlan Plan()
    {
        var level = new LevelPlan("duel01", Width, 40);
        level.Lines(start: new(4, 0, 20), end: new(Width - 4, 0, 20), first: new(14, 0, 20));
        AddHalf(level, team: 1, FirstLevel.PlayerBaseTag);
        AddHalf(level, team: 2, FirstLevel.EnemyBaseTag);
        // As team 1 sees it: the other side wins when this one loses.
        level.Events.Add(new OrvGameOverEvent
        {
            Name = "end",
            winEvents = [new OrvGOEKIll { GoeTag = FirstLevel.EnemyBaseTag, GoeCount = 1 }],
            loseEvents = [new OrvGOEKIll { GoeTag = FirstLevel.PlayerBaseTag, GoeCount = 1 }, new OrvGOETime { TimeCount = 180 }],
        });
        return level;
    }

    private static void AddHalf(LevelPlan level, int team, string baseTag)
    {
        Vector3 ahead = team == 1 ? Vector3.Right : -Vector3.Right;
        level.Path(team, [At(12, 20), At(12, 18), At(12, 22)], [At(30, 20), At(30, 19), At(30, 22)], [At(50, 20), At(50, 18), At(50, 22)]);
        level.Build(SampleTables.PlayerBase, baseTag, team, At(4, 20), ahead, new(3, 3, 6));
        level.Build(SampleTables.Sandbags, "cover", Cover, At(26, 16), ahead, new(1, 1, 4), At(25, 14.5f), At(25, 16), At(25, 17.5f));
        level.Build(SampleTables.Sandbags, "cover", Cover, At(16, 24), ahead, new(1, 1, 4), At(15, 22.5f), At(15, 24), At(15, 25.5f));
        level.Build(SampleTables.Wall, "wall", 0, At(21, 30), ahead, new(1, 3, 8));

        // Counted from the team's own end.
        Vector3 At(float x, float z) => new(team == 1 ? x : Width - x, 0, z);
    }
}
