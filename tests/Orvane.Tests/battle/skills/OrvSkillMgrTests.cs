/*
 * Checks how the skill manager creates, numbers, announces and drops skills. The tests make skills
 * through Shoot or the Create calls, collect messages in battle.Received and let battle.Run move
 * the battle on; the callback has to be set before the Run whose messages matter. A skill's place
 * is its index among the living ones, so it can change when others end. GetValidUID gives the
 * highest place in use, or -1 when there is none.
 */
using Engine;

namespace Orvane.Tests.Battle.Skills;

public class OrvSkillMgrTests
{
    private readonly BattleField battle = new();

    /// <summary>Views know skills by their places only. This list does with the messages what they do.</summary>
    [Fact]
    public void ViewsCanFollowWhichSkillIsWhich()
    {
        List<string?> views = [];
        List<(int Place, Vector3 Position)> told = [];
        battle.Received = message =>
        {
            if (message is OrvSKillMsg skill)
                told.Add((skill.mUID, skill.Pos));
            if (message is not OrvCreateSkillMsg created)
                return;
            // Removals name the places from before this message, additions those after it. So gaps
            // are first marked, then closed together, then new places filled; removing one by one
            // would shift the places that later commands name.
            foreach (OrvCreateSkillMsg.Command command in created.SubCommands)
                views[command.InsID] = null;
            views.RemoveAll(view => view is null);
            while (views.Count < created.SkillCount)
                views.Add(null);
            foreach (OrvCreateSkillMsg.Command command in created.AddCommands)
                views[command.InsID] = command.assetName;
        };
        // A shot for every length of life, told apart by where it flies.
        for (int i = 0; i < 60; i++)
        {
            // Names repeat every 7 shots and lives every 11, so no pair of them comes twice in 60
            // shots, and skills end in another order than they were made.
            Shoot($"{i % 7}", i % 7, life: i % 11 + 1);
            told.Clear();
            battle.Run();

            Assert.Equal(battle.Root.SkillMgr.GetValidUID() + 1, views.Count);
            Assert.Equal(views.Count, told.Count);
            // Start and target share their z, so a shot named "3" has to be told at Z 3, from the
            // place where the list holds "3".
            Assert.All(told, skill => Assert.Equal($"{skill.Position.Z}", views[skill.Place]));
        }
    }

    [Fact]
    public void NobodyHearsOfASkillThatEndedAtOnce()
    {
        List<string> told = [];
        battle.Received = message =>
        {
            if (message is not OrvCreateSkillMsg created)
                return;
            string added = string.Join(' ', created.AddCommands.Select(command => command.assetName));
            told.Add($"{created.SkillCount}: {added}, {created.SubCommands.Count} gone");
        };
        Shoot("a", 0, 2);
        OrvSkill brief = Shoot("b", 0, 2);
        Shoot("c", 0, 2);
        // Ends the skill before the first Run, so no message adds or removes it and c moves up to
        // be the second of two.
        battle.Root.SkillMgr.DestroyEntity(brief);
        battle.Run(8);

        Assert.Equal("2: a c, 0 gone", told[0]);
        // Distinct leaves out how many quiet messages come in between. As a and c have the same
        // life, one message removes both.
        Assert.Equal(["2: , 0 gone", "0: , 2 gone", "0: , 0 gone"], told.Skip(1).Distinct());
    }

    /// <summary>Scripts may act on what a message tells them.</summary>
    [Fact]
    public void ASkillMadeWhileMessagesAreReadIsAnnouncedWithTheNextOnes()
    {
        List<string> told = [];
        Shoot("a", 0, 5);
        battle.Received = message =>
        {
            if (message is not OrvCreateSkillMsg created)
                return;
            told.AddRange(created.AddCommands.Select(command => $"{command.InsID}{command.assetName}"));
            if (told.Count == 1)
                Shoot("b", 0, 5);
        };
        battle.Run(3);

        Assert.Equal(["0a", "1b"], told);
    }

    [Fact]
    public void DirectionAndTeamOfAnExplosionAreTold()
    {
        OrvCreateSkillMsg.Command? told = null;
        Vector3 direction = default;
        battle.Received = message =>
        {
            if (message is OrvCreateSkillMsg { AddCommands: [var command] })
                told = new() { dir = command.dir, TeamID = command.TeamID, SubjoinTime = command.SubjoinTime };
            if (message is OrvSKillMsg skill)
                direction = skill.Dir;
        };
        // The creation message passes the direction on as given. The skill's own message has it
        // flat and of length 1: (3, 5, 4) loses its height and is divided by 5, which gives (0.6,
        // 0, 0.8).
        battle.Root.SkillMgr.CreateExplode(501, new(10, 0, 10), new(3, 5, 4), 2, -1, -1, -1, 0, -1);
        battle.Run();

        Assert.Equal((new Vector3(3, 5, 4), 2, -1f), (told!.dir, told.TeamID, told.SubjoinTime));
        Assert.InRange(Vector3.Distance(direction, new(0.6f, 0, 0.8f)), 0, 0.00001f);
    }

    [Fact]
    public void WhatALuredUnitFiresHitsEverybody()
    {
        OrvUnit unit = battle.Add(SampleTables.Rifleman, 1, 10, 10), bait = battle.Add(SampleTables.Rifleman, 2, 20, 10);
        unit.BaitTarget = bait;
        Assert.Equal(1, Shoot("a", 0, 1, unit).TeamID);
        // The lure needs both the state and a living bait: BaitTarget alone leaves team 1, the
        // state makes it 100, and the bait's death brings back 1.
        unit.UnitAttribute.BaitState.Set(true);
        Assert.Equal(100, Shoot("a", 0, 1, unit).TeamID);
        bait.UnitAttribute.Dead();
        Assert.Equal(1, Shoot("a", 0, 1, unit).TeamID);
    }

    [Fact]
    public void MissingRowsMakeNothing()
    {
        OrvUnit unit = battle.Add(SampleTables.Rifleman, 1, 10, 10);
        using LogCapture log = Log.Capture();

        Assert.Null(battle.Root.SkillMgr.CreateExplode(4711, default, default, 2, -1, -1, -1, 0, -1));
        Assert.Null(battle.Root.SkillMgr.CreateExplode(4711, default, unit, -1, -1, -1, 0, -1));
        Assert.Equal(-1, battle.Root.SkillMgr.CreateBuff(4711, unit, 0, 0, 0, 0, -1));
        Assert.Equal(1, battle.Root.SkillMgr.GetCoef(47, 11));

        Assert.Equal(-1, battle.Root.SkillMgr.GetValidUID());
        Assert.Single(log.Problems);
    }

    private OrvSkill Shoot(string asset, float z, int life, OrvUnit? unit = null) =>
        battle.Root.SkillMgr.CreateSkill(0, new()
        {
            data = new OrvSkillWeaponData
            {
                _wBulletPrefab = asset,
                _wBulletType = (int)OrvSkillWeapon.BulletType.BT_BULLET,
                _wSpeed = 1000,
                _wMaxDistance = life,
            },
            originator = unit,
            curPos = new(0, 0, z),
            targetPos = new(100, 0, z),
        });
}
