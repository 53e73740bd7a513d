/*
 * Runs whole battles and checks their outcome instead of single hits: who wins, whether fire goes
 * on burning, whether a fight depends on earlier ones and whether it allocates. FieldWithPosts
 * gives a battle whose riflemen can't move, so that distances stay as placed. MixedFight plays a
 * fixed battle and returns a checksum of its course, which is how two fights are compared.
 */
using Engine;

namespace Orvane.Tests.Battle.Skills;

/// <summary>Whole fights between groups that stand where they are.</summary>
public class FightTests
{
    /// <summary>A rifleman who stays where he is.</summary>
    private const int Post = 3;

    [Theory]
    [InlineData(6, 4, 1)]
    [InlineData(3, 7, 2)]
    public void TheLargerGroupWins(int first, int second, int winner)
    {
        BattleField battle = FieldWithPosts();
        for (int i = 0; i < first; i++)
            battle.Add(Post, 1, 50, 45 + i);
        for (int i = 0; i < second; i++)
            battle.Add(Post, 2, 56, 45 + i, new Vector3(-1, 0, 0));

        int ticks = 0;
        while (Left(1) > 0 && Left(2) > 0 && ticks++ < 1000)
            battle.Run();

        // At the limit the loop leaves ticks at 1001, so a fight that nobody wins fails here.
        Assert.InRange(ticks, 60, 999);
        Assert.NotEqual(0, Left(winner));
        // The fallen must have left the battle, not merely their team's list.
        Assert.Equal(Left(winner), battle.Units.UnitCount);

        int Left(int team) => battle.Units.GetTeamTagFromTeamCollect(team)!.Count;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFlamethrowerBurnsSoldiersAndBuildings(bool isBuilding)
    {
        BattleField battle = FieldWithPosts();
        OrvUnit flamer = battle.Add(SampleTables.EnemyFlamer, 2, 50, 50, new Vector3(-1, 0, 0));
        OrvUnit target = isBuilding ? battle.AddBuilding(SampleTables.PlayerBase, 1, 46, 50, 3, 6) : battle.Add(SampleTables.Medic, 1, 46, 50);
        // Enough HP to outlast 200 ticks of fire, so the loss can be measured.
        target.UnitAttribute.InitHp(2000);
        battle.Run(200);
        float left = target.UnitAttribute.HP;
        Assert.InRange(left, 1, 1950);

        // With the flamer gone, at least 3 more HP must be lost: the fire burns on without its
        // source.
        battle.Units.DestroyEntity(flamer);
        battle.Run(60);
        Assert.InRange(target.UnitAttribute.HP, 1, left - 3);
    }

    /// <summary>Skills are made of what earlier ones left, and that must not show.</summary>
    [Fact]
    public void EarlierBattlesLeaveNoTrace()
    {
        // With empty pools the first fight makes its objects anew, while the third takes what two
        // fights left. The larger one between leaves other remains, and its different checksum
        // shows that the checksum reacts at all.
        PoolType.ClearAllPool();
        int[] fights = [MixedFight(6), MixedFight(11), MixedFight(6)];

        Assert.Equal(fights[0], fights[2]);
        Assert.NotEqual(fights[0], fights[1]);
    }

    [Fact]
    public void ASteadyFightAllocatesNothing()
    {
        BattleField battle = FieldWithPosts();
        int[] rows = [Post, SampleTables.RocketSoldier, SampleTables.Tank];
        // Neighbours i and i + 1 get the same row on opposite sides: 0 and 1 are posts, 2 and 3
        // rocket soldiers, 4 and 5 tanks.
        for (int i = 0; i < 200; i++)
        {
            int side = i % 2;
            OrvUnit unit = battle.Add(
                rows[i / 2 % 3], side + 1, 50 + side * 6, 10 + i * 0.4f, new Vector3(1 - side * 2, 0, 0));
            // Nobody may die, or the fight wouldn't stay steady.
            unit.UnitAttribute.InitHp(1_000_000);
        }
        // Fills the pools and lets lists reach their size before anything is measured.
        battle.Run(1000);

        // The battle's record of its draws doubles its room now and then.
        long least = long.MaxValue;
        // One part may contain a doubling of the record, so the least of three counts. The counter
        // is per thread, which keeps out tests that run at the same time.
        for (int part = 0; part < 3; part++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            battle.Run(100);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
        // The lower bound proves that skills are at work, the upper that their ids don't climb
        // with the ticks.
        Assert.InRange(battle.Root.SkillMgr.GetValidUID(), 10, 150);
    }

    private static BattleField FieldWithPosts()
    {
        // A clone, so that the sample's own row stays as it is; the tables are then loaded again
        // with the changed row added.
        OrvUnitData post = SampleTables.Load().GetUnitData(SampleTables.Rifleman)!.Clone();
        (post.id, post._unitTableId, post._unitSpeed) = (Post, Post, 0);
        return new(SampleTables.Load(post));
    }

    /// <summary>Riflemen and rockets against tanks with medics, and barrages on both.</summary>
    private static int MixedFight(int files)
    {
        var battle = new BattleField();
        int[] rows = [SampleTables.Rifleman, SampleTables.RocketSoldier, SampleTables.Tank, SampleTables.Medic];
        for (int i = 0; i < files * 4; i++)
        {
            // Of each four, the first two go to team 1 at x = 50 and 49, the others to team 2 at
            // 55 and 56: riflemen and tanks in front, rockets and medics one step behind.
            int side = i / 2 % 2;
            var facing = new Vector3(1 - side * 2, 0, 0);
            battle.Add(rows[i % rows.Length], side + 1, 50 + side * 5 - i % 2 * facing.X, 45 + i / 4, facing);
        }
        // HashCode has a random seed in each process, so checksums compare within one run only.
        var checksum = new HashCode();
        for (int tick = 0; tick < 400; tick++)
        {
            if (tick % 100 == 40)
            {
                // Barrages come at ticks 40, 140, 240 and 340, in turn from team 1 onto x = 55 and
                // from team 2 onto x = 50.
                int side = tick / 100 % 2;
                battle.Root.SkillMgr.CreateExplode(
                    501, new(55 - side * 5, 0, 47), Vector3.Right, side + 1, 10, 1, -1, 40, 0.2f);
            }
            battle.Run();
            for (int i = 0; i < battle.Units.UnitCount; i++)
                checksum.Add((battle.Units.GetUnit(i)!.CurPos, battle.Units.GetUnit(i)!.UnitAttribute.mHP));
        }
        // At least two units must have died and one be left, or the checksum would say little
        // about fighting.
        Assert.InRange(battle.Units.UnitCount, 1, files * 4 - 2);
        return checksum.ToHashCode();
    }
}
