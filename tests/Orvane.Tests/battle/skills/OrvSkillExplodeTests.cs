/*
 * Sets off explosions at (10, 0, 10) for team 1 and checks when they hit, whom they hit and what
 * their special effects do. The order in a test matters: first change the row, directly or through
 * Special, then use Battle, whose first use builds the tables, then call Explode and step the
 * battle. Many effects put the Mark buff on units, and Shield shows whether it arrived. Each test
 * case has its own instance, and so its own row and battle.
 */
using Engine;
using static Orvane.OrvSpeciallyExplodeType;

namespace Orvane.Tests.Battle.Skills;

public class OrvSkillExplodeTests
{
    /// <summary>
    /// Row is the explosion under test. Mark is an endless buff with a shield of 7, which serves as
    /// a visible sign, and Crowd is a unit that counts as 3 in population.
    /// </summary>
    private const int Row = 900;
    private const int Mark = 901;
    private const int Crowd = 50;

    private readonly OrvSkillExplodeData row = new()
    {
        id = Row,
        _wDamage = 10,
        _wDamageRadius = 3,
        _wTotalTime = 0.1f,
        _wExplodePrefab = "boom",
    };

    /// <summary>Made when first asked for, with the row as it is by then.</summary>
    private BattleField Battle => field ??= new(Units.Unarmed.Tables(
        row,
        new OrvSkillBuffData { id = Mark, _wBuffType = Mark, _wDuration = -1, _wModifyParams = "5;7;0" },
        new OrvUnitData { id = Crowd, _unitMaxHp = 100, _unitPopulation = 3, _unitAIType = 6 }));

    /// <summary>
    /// With an interval of 0.3 and ticks of 0.1, hits come three ticks apart until the total time
    /// of 1 is over; without an interval there is one hit. A delay of 0.5 moves the first hit to
    /// tick 5, and 0.2 extra to tick 7.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 1, 0, 0, "1 4 7 10")]
    [InlineData(0, 1, 0, 0, "1")]
    [InlineData(0.3f, 0.3f, 0, 0, "1")] // a hit that comes due as it ends isn't made
    [InlineData(0, 0.1f, 0.5f, 0, "5")]
    [InlineData(0, 0.1f, 0.5f, 0.2f, "7")]
    [InlineData(0, 0.1f, 0, 0.2f, "1")] // extra time counts with a delay only
    public void HitsComeAtTheirTimes(float interval, float total, float delay, float extra, string expected)
    {
        (row._wIntervalTime, row._wTotalTime, row._wDelayTime) = (interval, total, delay);
        // The first use of Battle, so the times must be in the row by now.
        OrvUnit unit = Battle.Add(Units.Unarmed.Post, 2, 11, 10);
        OrvSkillExplode explosion = Explode(extra: extra)!;

        List<int> hits = [];
        for (int tick = 1; tick <= 20; tick++)
        {
            float before = unit.UnitAttribute.HP;
            Battle.Root.Update(0.1f);
            if (unit.UnitAttribute.HP < before)
                hits.Add(tick);
        }

        Assert.Equal(expected, string.Join(' ', hits));
        // The test still holds the explosion after its end, when it must be switched off and have
        // let go of its instance.
        Assert.False(explosion.Enabled);
        Assert.Null(explosion.SkillIns);
    }

    /// <summary>
    /// Friend damage 0 hits other teams, 1 the own team and 2 both. The types are a list in which
    /// "!" excludes: posts are of type 0 and the carrier of type 100, so "100;!0" leaves the
    /// carrier alone. An entry that can't be read, such as x, is passed over.
    /// </summary>
    [Theory]
    [InlineData(0, "", "2 2 100")]
    [InlineData(1, "", "1")]
    [InlineData(2, "", "1 2 2 100")]
    [InlineData(2, "0", "1 2 100")]
    [InlineData(2, "!100", "1 2 100")]
    [InlineData(2, "100;!0", "2")]
    [InlineData(0, "x;0", "2 100")]
    public void TheRowSaysWhomItHits(int friendDamage, string types, string hit)
    {
        (row._wFriendDamage, row._SelectedTargetType) = (friendDamage, types);
        // Two of them are never hit: the unit at x = 14 stands 4 away with a radius of 3, and the
        // one of team 200 is spared although it stands in the centre.
        OrvUnit[] units =
        [
            Battle.Add(Units.Unarmed.Post, 1, 10, 11), Battle.Add(Units.Unarmed.Post, 2, 11, 10),
            Battle.Add(Units.Unarmed.Carrier, 2, 9, 10), Battle.Add(Units.Unarmed.Post, 100, 10, 9),
            Battle.Add(Units.Unarmed.Post, 2, 14, 10), Battle.Add(Units.Unarmed.Post, 200, 10, 10),
        ];
        Explode();
        Battle.Run();

        IEnumerable<OrvUnit> hurt = units.Where(unit => unit.UnitAttribute.HP < unit.UnitAttribute.MaxHp);
        Assert.Equal(hit, string.Join(' ', hurt.Select(unit => unit.uTeamId).Order()));
    }

    /// <summary>Scripts hear of each hit, and may take buildings away or look for units.</summary>
    [Fact]
    public void WhoeverHearsOfAHitMayChangeWhatTheNextOnesMeet()
    {
        OrvUnit first = Battle.AddBuilding(SampleTables.EnemyBase, 2, 10, 10, 1, 1);
        OrvUnit second = Battle.AddBuilding(SampleTables.EnemyBase, 2, 11, 10, 1, 1);
        OrvUnit third = Battle.Add(Units.Unarmed.Post, 2, 10, 12);
        List<OrvUnit> hurt = [];
        // Runs in the middle of the explosion's round. The second building is gone before its turn
        // and must be skipped, and the search for other units must not disturb those still to
        // come. On the third unit's hit, Destroy is called on the second once more.
        Battle.Units.onUnitHurt += (unit, _) =>
        {
            hurt.Add(unit);
            second.Destroy();
            Battle.Units.Filter.SearchUnits(new OrvQuadRect(80, 80, 1, 1), null);
        };
        Explode();
        Battle.Run();

        Assert.Equal([first, third], hurt);
    }

    [Fact]
    public void WhoeverHearsOfAHitMayTearTheBattleDown()
    {
        Battle.Add(Units.Unarmed.Post, 2, 11, 10);
        Battle.Add(Units.Unarmed.Post, 2, 10, 11);
        int hits = 0;
        // Restart takes the battle away while a unit is still to be hit. That unit must not be
        // reported, and the ticks after it must run without failing.
        Battle.Units.onUnitHurt += (_, _) =>
        {
            hits++;
            Battle.Root.Restart();
        };
        Explode();
        Battle.Run(2);
        Assert.Equal(1, hits);
    }

    [Fact]
    public void WhoDodgesStillGetsTheDebuff()
    {
        row._wDebuff = Mark;
        OrvUnit unit = Battle.Add(Units.Unarmed.Post, 2, 11, 10);
        unit.UnitAttribute.DodgeProbability = 1;
        List<OrvHitExtraType> told = [];
        unit.OnHitHandle += (_, hit) => told.Add(hit.ExtraType);
        Explode();
        Battle.Run();

        // The damage of 10 is dodged, but the shield of 7 shows that the debuff came through.
        Assert.Equal((100, 7), (unit.UnitAttribute.HP, Shield(unit)));
        Assert.Equal([OrvHitExtraType.SHT_DODGE], told);
    }

    [Fact]
    public void ABaitLuresAndDiesWithTheExplosion()
    {
        // The parameters are the bait's unit row and a buff for the bait.
        Special(SET_CreateBait, $"{Units.Unarmed.Post};{Mark}");
        row._wTotalTime = 0.2f;
        OrvUnit unit = Battle.Add(Units.Unarmed.Post, 2, 11, 10);
        Explode();
        // The bait exists as soon as the explosion is made, before the first tick. It comes second
        // in the list, after the unit added above.
        OrvUnit bait = Battle.Units.GetUnit(1)!;
        Battle.Run();
        Assert.Equal((bait, 1, 7), (unit.BaitTarget, bait.uTeamId, Shield(bait)));

        // By now the explosion's 0.2 seconds are over, and its bait has to go with it.
        Battle.Run(4);
        Assert.True(bait.IsGone);
    }

    /// <summary>
    /// 90 is what the row's damage of 10 leaves, so effects with missing, unreadable or unknown
    /// parameters do nothing but the plain hit. SET_DeadExplode takes 110 in all, which leaves HP
    /// below zero.
    /// </summary>
    [Theory]
    [InlineData(SET_ForceMove, "", 90)]
    [InlineData(SET_DeadExplode, "", -10)]
    [InlineData(SET_TeamBetray, "901", 90)] // one parameter is not enough
    [InlineData(SET_Debuff_InheritDamage, "901;x", 90)]
    [InlineData((OrvSpeciallyExplodeType)77, "1", 90)]
    public void EffectsActOnThoseHit(OrvSpeciallyExplodeType effect, string values, float left)
    {
        Special(effect, values);
        OrvUnit unit = Battle.Add(Units.Unarmed.Post, 2, 11, 10);
        Explode();
        Battle.Run();

        Assert.Equal((left, 0), (unit.UnitAttribute.HP, Shield(unit)));
        // Those hit are sent to the centre of the explosion; with the other effects the point
        // stays unset.
        Assert.Equal(effect == SET_ForceMove ? new fVector3(10, 0, 10) : default, unit.ForceMovePoint);
    }

    [Fact]
    public void UnitsChangeSidesAsFarAsTheirPopulationGoes()
    {
        // The second parameter is the population that may change sides, 5 in all. A unit that
        // doesn't fit is skipped, and the search goes on with the next.
        Special(SET_TeamBetray, $"{Mark};5");
        // The effect must work without damage as well.
        row._wDamage = 0;
        OrvUnit[] units =
        [
            Battle.Add(Crowd, 2, 11, 10), Battle.Add(Crowd, 2, 10, 11), Battle.Add(Units.Unarmed.Soldier, 2, 9, 10),
            Battle.Add(Units.Unarmed.Soldier, 2, 10, 9),
        ];
        Explode();
        Battle.Run();

        // 3, too many, 2; nothing is left for the last one.
        Assert.Equal([7, 0, 7, 0], units.Select(Shield));
    }

    [Fact]
    public void PointFireAimsATeamAtMarkedUnits()
    {
        Special(SET_PointFire, $"{Mark}");
        // Far outside the radius of 3, so the mark can only come from the effect on the whole
        // team.
        OrvUnit friend = Battle.Add(Units.Unarmed.Post, 1, 40, 40);
        Explode();
        Battle.Run();
        // The first explosion hit nobody, so there is nothing to aim at and no mark is given.
        Assert.Equal(0, Shield(friend));

        Battle.Add(Units.Unarmed.Post, 2, 11, 10);
        Explode();
        Battle.Run();
        Assert.Equal(7, Shield(friend));
    }

    [Fact]
    public void UnitsComeInRings()
    {
        // Ten units for rings of which the first holds eight, so two are left for the second ring.
        Special(SET_CreateUnit, $"{string.Join('|', Enumerable.Repeat(Units.Unarmed.Post, 10))};{Mark}");
        Explode();

        // The units are there at once, without a tick.
        var units = Enumerable.Range(0, 10).Select(index => Battle.Units.GetUnit(index)!).ToList();
        // The rings are a third of the radius apart, with closer corners.
        Assert.Equal(
            [0.707f, 0.707f, 0.707f, 0.707f, 1, 1, 1, 1],
            units.Take(8).Select(unit => MathF.Round(Distance(unit), 3)).Order());
        Assert.Equal(8, units.Take(8).Select(unit => unit.CurPos).Distinct().Count());
        // The second ring is 2 away at its sides, and its corners are drawn in to the root of 2,
        // about 1.414.
        Assert.All(units.Skip(8), unit => Assert.InRange(Distance(unit), 1.41f, 2.01f));
        Assert.All(units, unit => Assert.Equal(7, Shield(unit)));

        static float Distance(OrvUnit unit) => Vector3.Distance(unit.CurPosV3, new(10, 0, 10));
    }

    [Theory]
    [InlineData(1, 0, 0, 1)]
    [InlineData(-1, 0, 0, -1)]
    [InlineData(0, 1, -1, 0)]
    [InlineData(0.6f, 0.8f, -0.8f, 0.6f)]
    [InlineData(0, 0, 0, 1)] // no direction is taken for the first one
    public void ExplosionsRollOverAGrid(float x, float z, float leftX, float leftZ)
    {
        // As the assertions bear out: 0.5 between columns, 1.5 * 2 = 3 between rows, 30 explosions
        // of row 502, and 0.1 seconds from one cell to the next.
        Special(SET_CreateExplode, "0.5;1.5;30;502;0.1;2");
        var forward = new Vector3(x, 0, z);
        List<OrvCreateSkillMsg.Command> made = [];
        // The values are copied on arrival, so a later change to a command can't alter what is
        // compared below.
        Battle.Received = message =>
        {
            if (message is OrvCreateSkillMsg created)
                made.AddRange(created.AddCommands.Where(command => command.assetName == "boom_rpg").Select(Copy));
        };
        Explode(forward);
        Battle.Run(2);
        Battle.Run(2);

        Assert.Equal(30, made.Count);
        // Every cell once before any comes again, and the ones behind first.
        Assert.Equal(25, made.Take(25).Select(command => command.SubjoinTime).Distinct().Count());
        Vector3 ahead = forward == Vector3.Zero ? Vector3.Right : forward, left = new(leftX, 0, leftZ);
        foreach (OrvCreateSkillMsg.Command command in made)
        {
            // The time tells the cell, 0 to 24, in five rows of five. Cell 0 is two columns to the
            // left and two rows back: facing (1, 0, 0) it lies at (4, 0, 11). Cell 12 is the
            // centre.
            int cell = (int)MathF.Round(command.SubjoinTime * 10);
            Vector3 position = new Vector3(10, 0, 10) + (2 - cell % 5) * 0.5f * left - (2 - cell / 5) * 3f * ahead;
            Assert.InRange(Vector3.Distance(position, command.pos), 0, 0.001f);
        }

        static OrvCreateSkillMsg.Command Copy(OrvCreateSkillMsg.Command command) =>
            new() { pos = command.pos, SubjoinTime = command.SubjoinTime };
    }

    /// <summary>Other clients rotate the grid in floats: in fixed point the last digits come out differently.</summary>
    [Fact]
    public void AGridRoundsAsOnEveryClient()
    {
        // 25 explosions fill the grid once, so the first cell, the one with time 0, comes up a
        // single time.
        Special(SET_CreateExplode, "1.3;1.7;25;502;0.1;1.1");
        List<fVector3> firstCell = [];
        Battle.Received = message => firstCell.AddRange((message as OrvCreateSkillMsg)?.AddCommands
            .Where(command => command is { assetName: "boom_rpg", SubjoinTime: 0 }).Select(command => (fVector3)command.pos) ?? []);
        Explode(new Vector3(1, 0, 3).Normalized);
        Battle.Run(4);

        // Two columns of 1.3 to the left and two rows of 1.7 * 1.1 = 1.87 back from the centre
        // give about (6.3507, 7.2741). The further digits depend on the order and kind of the
        // arithmetic, and they are what this test holds fast.
        Assert.Equal("(6.350734, 0.000000, 7.274115)", Assert.Single(firstCell).ToString());
    }

    /// <summary>
    /// 7 if the Mark buff is on the unit, otherwise 0.
    /// </summary>
    private static float Shield(OrvUnit unit) => (float)unit.UnitAttribute
        .GetBuffAffectAtt((int)OrvDefineSkillTypes.BuffAffectType.BAT_UNIT_HP_SHIELD)!.FCurValue;

    /// <summary>
    /// Has to come before the first use of Battle, which builds the tables from the row.
    /// </summary>
    private void Special(OrvSpeciallyExplodeType effect, string values) =>
        (row._wSpecialType, row._wSpecialParam) = ((int)effect, values);

    /// <summary>For team 1.</summary>
    private OrvSkillExplode? Explode(Vector3 direction = default, float extra = -1) =>
        Battle.Root.SkillMgr.CreateExplode(Row, new(10, 0, 10), direction, 1, 0, 1, -1, 0, extra);
}
