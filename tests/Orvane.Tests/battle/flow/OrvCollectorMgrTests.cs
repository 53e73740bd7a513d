/*
 * Checks the report that a battle's CollectorMgr makes of units, casts and explosions. Each test
 * plays a short battle with known losses and casts, calls ToProtoMsg and compares the sums with
 * those worked out by hand.
 */
using Engine;
using ProtoMsg;

namespace Orvane.Tests.Battle.Flow;

public class OrvCollectorMgrTests
{
    /// <summary>
    /// Three places make a group of three, so the two groups below bring six soldiers.
    /// </summary>
    private static readonly Vector3[] formation = [new(0, 0, 0), new(1, 0, 1), new(1, 0, -1)];

    /// <summary>The server recalculates the battle's strength from these counts.</summary>
    [Fact]
    public void TheReportCountsEverythingOnce()
    {
        var battle = new BattleField(start: Starts.With(701));
        battle.Add(SampleTables.EnemyTank, 2, 28, 20);
        for (int group = 0; group < 2; group++)
            Assert.True(battle.Units.CreateGroupUnit(SampleTables.RocketSoldier, 3, new(20, 0, 20), formation, null));
        battle.Root.Battle.RequestCast(0, new(60, 0, 60));
        battle.Root.Battle.RequestCast(0, new(60, 0, 60));
        battle.Run(20);
        // The enemy tank was added first and is unit 0, so 1 and 2 are soldiers.
        battle.Units.GetUnit(1)!.UnitAttribute.Hurt(50);
        battle.Units.GetUnit(2)!.UnitAttribute.Dead();
        battle.Run(3);

        // Asking twice shows that making a report does not change the counts: the second must not
        // hold doubled numbers.
        battle.Root.Battle.CollectorMgr!.ToProtoMsg();
        PVEBattleResult report = battle.Root.Battle.CollectorMgr.ToProtoMsg();

        // Two groups at 60 bullets cost 120. Six soldiers with 90 health each make 540; 50 lost by
        // the one that was hurt and 90 by the dead one leave 400.
        Assert.Equal((120u, 540, 400), (report.costBullet, report.playerCreateUnitHP, report.playerEndUnitRemainHP));
        Assert.Equal(
            ["2: 2301", "1: 1201 1201 1201 1201 1201 1201", "0: 1201 1201 1201 1201 1201 1201"],
            report.teamCouns.Select(team => $"{team.teamId}: {string.Join(' ', team.unitLists)}"));
        Assert.Equal([(2301u, 1u), (1201u, 6u)], report.unitDatas.Select(row => (row.id, row.count)));
        PBGodSkillCount casts = Assert.Single(report.godskillCounts);
        Assert.Equal((7001u, 2u, 12u), (casts.godSkillId, casts.godSkillCount, casts.godSkillCd));
        // Each of the two casts sets off three explosions.
        Assert.Equal(6, casts.godSkillExplodeId.Count);
        Assert.Equal([(501u, 6u)], report.explodeDatas.Select(row => (row.id, row.count)));
    }

    /// <summary>With many heroes a skill that was cast makes room for the next: nobody sees its cooldown.</summary>
    [Fact]
    public void ASkillOutOfSightIsReportedWithItsOwnCooldown()
    {
        OrvGodSkillData rare = new()
        {
            id = 7002,
            skillId = 702,
            level = 1,
            cooldown = 9,
            growValue = "NA",
            explodeId = "501",
        };
        var battle = new BattleField(SampleTables.Load(rare), start: Starts.With(702, 701, 701, 701, 701, 701, 701));
        List<OrvSkillInfo> skills = battle.Root.Battle.GetOrvPlayer()!.playerInfo.skillInfoList;

        // The skill is looked up by its row, as its place in the list is what RequestCast takes.
        battle.Root.Battle.RequestCast(skills.FindIndex(skill => skill.skillData.id == rare.id), new(60, 0, 60));

        PVEBattleResult report = battle.Root.Battle.CollectorMgr!.ToProtoMsg();
        // The other six skills have a cooldown of 12, so a 9 can only come from the row of the
        // skill that was cast, even after it has moved to the end of the list.
        Assert.Equal(9u, Assert.Single(report.godskillCounts).godSkillCd);
    }
}
