/*
 * Checks how a hero's skill chooses its targets, when it acts, what it changes, how it splashes
 * and what it reports. Start puts the skill into the table under id 1, builds two fresh camps and
 * a seeded random source, and lets the manager take up the attacker's hero skill; AccountSkill
 * then plays one round. Tests read the outcome from the enemy phalanxes and from the random
 * source, which records its draws. Camps and random source are fields that Start replaces, so
 * assertions see the latest start only.
 */
using Orvane.SLGPVP;
using static Orvane.SLGPVP.OrvSLGActiveType;
using static Orvane.SLGPVP.OrvSLGSearchType;
using static Orvane.SLGPVP.OrvSLGSkillValueType;
using static Orvane.SLGPVP.OrvSLGSpurtingType;
using static Orvane.Tests.Battle.Army.Camps;

namespace Orvane.Tests.Battle.Army;

/// <summary>An attacking hero of level 10 uses its skill on three or more phalanxes of 1000 hit points each.</summary>
[Collection(nameof(ArmyTuning))]
public class HeroSkillTests
{
    /// <summary>
    /// Start writes entry 1 only; a test that chains skills has to add entry 2 itself, before the
    /// first round is played.
    /// </summary>
    private readonly Dictionary<int, OrvSLGSkillData> datas = [];
    private OrvRandom random = new(1);
    private OrvSLGCamp[] camps = [];
    private OrvSLGCamp Enemy => camps[1];

    [Fact]
    public void Targets_are_all_those_of_a_type_or_the_most_numerous()
    {
        // The digits are the slots that lost hit points. By default slot 1 holds type 1, slot 2
        // type 2 and slot 5 type 3, which has 200 soldiers against 100 in the others.
        Assert.Equal("125", SlotsHit(SSST_ALL));
        Assert.Equal("2", SlotsHit(SSST_ARMY, data => data.search_value = 2));
        Assert.Equal("5", SlotsHit(SSST_LARGEST_ARMY));
        Assert.Equal("125", SlotsHit(SSST_ACTIVE_TARGET));
    }

    [Fact]
    public void The_lowest_draw_is_hit()
    {
        for (int seed = 0; seed < 20; seed++)
        {
            string hit = SlotsHit(SSST_RANDOM_ARMY, seed: seed);
            // One number is drawn for each of the three phalanxes, in slot order. LastIndexOf
            // makes the later phalanx win a tie for the lowest draw.
            int[] draws = [.. random.Record.Take(3)];
            Assert.Equal("125"[Array.LastIndexOf(draws, draws.Min())].ToString(), hit);
        }
    }

    // After an empty column the search moves on by one slot only, so it can miss a lone phalanx.
    [Theory]
    [InlineData(SSST_RANDOM_ROW, 5, "012")]
    [InlineData(SSST_RANDOM_COLUMN, 5, "01")]
    [InlineData(SSST_RANDOM_COLUMN, 4, "012")]
    [InlineData(SSST_RANDOM_COLUMN, 9, "2")]
    public void A_random_row_or_column_is_tried_three_times(OrvSLGSearchType search, int slot, string hittingDraws)
    {
        for (int seed = 0; seed < 20; seed++)
        {
            OrvSLGSKillMgr skills = Start(Damage(search), seed, (slot, Plain(1, 100, 10)));
            skills.AccountSkill(1, 0);
            // The string names the first draws that lead to a hit, and the test checks both ways:
            // with "01" a draw of 2 must leave the phalanx unhurt. Twenty seeds serve to bring up
            // the different draws.
            Assert.Equal(hittingDraws.Contains((char)('0' + random.Record[0])), Enemy[slot - 1]!.CurHP < 1000);
        }
    }

    [Theory]
    [InlineData(SSAT_ROUND, -3, 1000, 3)]
    [InlineData(SSAT_TOTAL_HP, -0.5f, 1, 0)]
    [InlineData(SSAT_HP, 0.5f, 500, 0)]
    [InlineData(SSAT_HP, 0.5f, 499, 1)]
    [InlineData(SSAT_SNIPER_HP, 0.5f, 499, 1)]
    [InlineData(SSAT_TANK_HP, 0.5f, 499, 0)]
    public void A_skill_waits_for_its_condition(OrvSLGActiveType type, float value, long hp, int activeIn)
    {
        // Above 0 the value makes the skill watch and shield its own camp.
        OrvSLGSkillData data = Damage(type == SSAT_ROUND ? SSST_ALL : SSST_ACTIVE_TARGET);
        (data.active_type, data.active_value) = ((int)type, value);
        // A negative share gives hit points instead of taking them, so an active skill shows as
        // SkillHP on the hero's own phalanx.
        if (value > 0)
            data.skill_value_x3 = -0.1f;
        OrvSLGSKillMgr skills = Start(data);
        OrvSLGPhalanx own = camps[0][0]!;
        // Has to follow Start, which builds the camps anew. The limit is strict: at 500 of 1000 a
        // value of 0.5 stays idle, at 499 it acts. With -0.5 the enemy is watched, so an own
        // phalanx at 1 changes nothing.
        own.CurHP = hp;

        int first = 0;
        for (int round = 1; round <= 4 && first == 0; round++)
        {
            skills.AccountSkill(round, 0);
            if (own.SkillHP > 0 || Enemy[0]!.CurHP < 1000)
                first = round;
        }
        // Zero stands for a skill that did not act in four rounds, as with the tank condition,
        // because the only own phalanx is of type 2.
        Assert.Equal(activeIn, first);
    }

    // Against 1000 hit points, 100 attack and, of all soldiers together, 200 armour; three targets share a value.
    [Theory]
    [InlineData(SSSVT_HP_VALUE, 100, 0, 1000 - 34, -1, -1)]
    [InlineData(SSSVT_HP_PERCENT, 0.1f, 0.5f, 1000 - 101, -1, -1)]
    [InlineData(SSSVT_MAX_HP_PERCENT, 0.1f, 0.5f, 1000 - 100, -1, -1)]
    [InlineData(SSSVT_HP_VALUE, -100, 0, 1000, -1, -1)]
    [InlineData(SSSVT_ATTACK_VALUE, -50, 0, 1000, 50, -1)]
    [InlineData(SSSVT_ATTACK_PERCENT, -2, 0, 1000, 1, -1)]
    [InlineData(SSSVT_ARMOR_VALUE, 50, 0, 1000, -1, 200)]
    [InlineData(SSSVT_ARMOR_PERCENT, 0.5f, 0, 1000, -1, 300)]
    public void A_skill_changes_hit_points_attack_or_armour_until_the_next_round(
        OrvSLGSkillValueType type, float power, float addend, long hp, float attack, float armor)
    {
        // Of a value of 100 each of three targets bears 33.3, rounded up to 34. An addend of 0.5
        // turns a loss of 100 into 101 for SSSVT_HP_PERCENT but leaves SSSVT_MAX_HP_PERCENT at
        // 100. An attack value isn't shared: 100 - 50 is 50. A change of -2 times the attack would
        // give -100 and is held at 1.
        OrvSLGSkillData data = Damage(SSST_ALL);
        (data.skill_type, data.skill_value_x3, data.skill_value_x6) = ((int)type, power, addend);
        OrvSLGSKillMgr skills = Start(data);
        skills.AccountSkill(1, 0);

        OrvSLGPhalanx target = Enemy[0]!;
        Assert.Equal((hp, 0, attack, armor), (target.CurHP, target.SkillHP, target.SkillAttack, target.SkillArmor));
        // A number is drawn for each target even though this skill has no chance of a critical
        // hit; dropping that draw would shift the later ones of the battle.
        Assert.Equal(3, random.Record.Count);

        skills.AccountSkill(2, 2);
        // -1 means that no skill alters the attack or armour. The count of 1 is used up, so the
        // second round only takes the changes back, while lost hit points stay lost.
        Assert.Equal((hp, -1, -1), (target.CurHP, target.SkillAttack, target.SkillArmor));
    }

    [Fact]
    public void Power_grows_with_the_heros_level_and_is_weighed_by_type_and_critical_hit()
    {
        OrvSLGSkillData data = Damage(SSST_ALL);
        (data.skill_value_x1, data.skill_value_x2, data.skill_value_x3) = (0.001f, 0.01f, 0.1f);
        (data.criticalChance, data.crit_value) = (100, 2);
        // The factors follow the phalanx type, starting at type 1. The critical hit makes 600 out
        // of 300; half of it leaves type 1 with 700, a quarter leaves type 2 with 850.
        data.resistances = [0.5f, 0.25f, 1, 1, 1, 1];
        Start(data).AccountSkill(1, 0);

        // (0.1 + 0.001 × 100 + 0.01 × 10) of 1000, twice.
        Assert.Equal([700, 850], Enemy.Hp()[..2]);
    }

    [Fact]
    public void A_skill_works_when_what_is_left_of_its_count_fits_the_interval()
    {
        OrvSLGSkillData data = Damage(SSST_ALL);
        (data.count, data.interval_count) = (5, 2);
        OrvSLGSKillMgr skills = Start(data);
        var hps = new List<long>();
        for (int round = 1; round <= 6; round++)
        {
            // The count falls by one in each round, whether the skill acts or not. It acts when
            // the rest is above zero and divisible by 2: with 5 left it waits, with 4 it acts,
            // with 3 it waits, with 2 it acts, and then 1 and 0 bring nothing.
            skills.AccountSkill(round, 0);
            hps.Add(Enemy[0]!.CurHP);
        }

        Assert.Equal([1000, 900, 900, 800, 800, 800], hps);
    }

    // Only slot 5 is a target; its neighbours are found in the order 6, 4, 8, 2.
    [Theory]
    [InlineData(SSPT_VALUE, SSSVT_HP_VALUE, 100, "5: 875")]
    [InlineData(SSPT_PERCENT, SSSVT_MAX_HP_PERCENT, 0.2f, "5: 900 6: 800")]
    public void A_splash_on_hit_points_pairs_neighbours_with_targets(
        OrvSLGSpurtingType spurting, OrvSLGSkillValueType type, float power, string expected)
    {
        // With plain values the target loses its 100 and a further 25, the quarter of the splash
        // that falls to one of four neighbours, so 875 are left. With shares the target loses 100,
        // and neighbour 6, first in the order, loses 200 itself.
        OrvSLGSkillData data = Damage(SSST_ARMY);
        (data.search_value, data.skill_type) = (5, (int)type);
        data.skill_value_x3 = type == SSSVT_HP_VALUE ? 100 : 0.1f;
        (data.spurting_type, data.spurting_value_x3) = ((int)spurting, power);
        // Each slot holds the type of its own number, so searching for type 5 finds slot 5 alone.
        Start(data, 1, [.. Enumerable.Range(1, 9).Select(slot => (slot, Plain(slot, 100, 10)))]).AccountSkill(1, 0);

        Assert.Equal(expected, string.Join(' ', Hurt().Select(each => $"{each.FormationID}: {each.CurHP}")));
        // One draw for the target and one for the only neighbour that has a target to go with.
        Assert.Equal(2, random.Record.Count);
    }

    [Fact]
    public void A_splash_on_attack_reaches_every_neighbour()
    {
        OrvSLGSkillData data = Damage(SSST_ARMY);
        (data.search_value, data.skill_type, data.skill_value_x3) = (5, (int)SSSVT_ATTACK_VALUE, 10);
        (data.spurting_type, data.spurting_value_x3) = ((int)SSPT_VALUE, 5);
        Start(data, 1, [.. Enumerable.Range(1, 9).Select(slot => (slot, Plain(slot, 100, 10, 1)))]).AccountSkill(1, 0);

        // Unlike hit points, attack is neither divided nor paired: the target gains 10, all four
        // direct neighbours gain the full 5, and the corners keep -1.
        Assert.Equal([-1, 105, -1, 105, 110, 105, -1, 105, -1], Enemy.mPhalanxs.Select(each => each!.SkillAttack));
    }

    [Fact]
    public void A_skill_brought_about_by_another_works_twice_at_first()
    {
        OrvSLGSkillData first = Damage(SSST_ALL), next = Damage(SSST_ALL);
        (first.next_active_skill_id, next.skill_id, next.count) = (2, 2, 3);
        datas[2] = next;
        OrvSLGSKillMgr skills = Start(first);
        skills.AccountSkill(1, 0);
        // The first skill takes 100 and the second 100 twice. In the next round only the second
        // still runs, and once, which leads from 700 to 600.
        Assert.Equal(700, Enemy[0]!.CurHP);

        // An attack drops the first skill; the other still has its targets.
        skills.OnAttackTimes(camps[0][0]!, Enemy[0]!, null, false);
        skills.AccountSkill(2, 2);
        Assert.Equal(600, Enemy[0]!.CurHP);
    }

    [Fact]
    public void A_chain_of_skills_that_comes_back_to_its_start_ends_there()
    {
        OrvSLGSkillData first = Damage(SSST_ALL), next = Damage(SSST_ALL);
        (first.next_active_skill_id, next.skill_id, next.next_active_skill_id) = (2, 2, 1);
        datas[2] = next;
        using Engine.LogCapture log = Engine.Log.Capture();
        Start(first).AccountSkill(1, 0);

        // Both skills have a count of 1, so each takes 100 once. The return to skill 1 is then
        // reported as a problem instead of being followed without end.
        Assert.Equal(800, Enemy[0]!.CurHP);
        Assert.Contains("brings itself about", Assert.Single(log.Problems));
    }

    [Fact]
    public void A_round_is_told_to_those_who_show_it()
    {
        OrvSLGSkillData data = Damage(SSST_ALL);
        (data.is_explode, data.explodeld) = (1, 501);
        OrvSLGSKillMgr skills = Start(data);
        var rounds = new List<OrvSLGSkillRound>();
        skills.pushSkillRoundCallBack = rounds.Add;
        skills.AccountSkill(1, 0);
        // A second round in which no skill acts must not be told, hence the single entry expected
        // below.
        skills.AccountSkill(2, 2);

        OrvSLGSkillRound round = Assert.Single(rounds);
        Assert.Equal(-2, round.attack_round);
        Assert.Equal(new OrvSLGSkillActive(false, 1, 9), Assert.Single(round.actives));
        OrvSLGSkillRelease release = Assert.Single(round.releases);
        Assert.Equal((true, false, 501), (release.is_defend, release.is_spurting, release.explode_id));
        Assert.Equal([1, 2, 3], release.phalanx_type);
        // Shares are listed by slot, with 0 for an empty one; slots 1, 2 and 5 are at 900 of 1000.
        Assert.Equal([0.9f, 0.9f, 0, 0, 0.9f, 0, 0, 0, 0], round.phalanx_hps![1]);
        Assert.Equal([1, 0.9f], round.total_hps!);
    }

    [Fact]
    public void The_log_tells_whom_a_skill_works_on_and_who_bears_its_splash()
    {
        OrvSLGSkillData data = Damage(SSST_ARMY);
        (data.search_value, data.skill_type) = (1, (int)SSSVT_HP_VALUE);
        (data.spurting_type, data.spurting_value_x3) = ((int)SSPT_VALUE, 30);
        Start(data);
        // Start is used here for its camps and random source. A second manager takes over from its
        // own, because logging has to be on before the hero's skill is taken up.
        var skills = new OrvSLGSKillMgr(camps, datas, random) { EnableLog = true };
        skills.ActiveHeroSkill(camps);

        string log = skills.AccountSkill(1, 0);

        Assert.Contains("受技能影响的阵营：    【防守方】", log);
        // The line names the sniper in slot 2 as receiver of the splash of 30 and the rifleman in
        // slot 1 as the target it is passed on to.
        Assert.Matches("狙击手 .*受到了溅射 +30 .*给目标 +步枪兵\n", log);
    }

    /// <summary>Once, in the first round, takes a tenth of the hit points of those that it finds.</summary>
    private static OrvSLGSkillData Damage(OrvSLGSearchType search) => new()
    {
        skill_id = 1,
        active_value = -1,
        search_type = (int)search,
        skill_type = (int)SSSVT_MAX_HP_PERCENT,
        skill_value_x3 = 0.1f,
        count = 1,
        crit_value = 1,
    };

    private string SlotsHit(OrvSLGSearchType search, Action<OrvSLGSkillData>? change = null, int seed = 1)
    {
        // The change is applied before Start, so the skill is complete when the manager takes it
        // up.
        OrvSLGSkillData data = Damage(search);
        change?.Invoke(data);
        Start(data, seed).AccountSkill(1, 0);
        return string.Concat(Hurt().Select(each => each.FormationID));
    }

    private IEnumerable<OrvSLGPhalanx> Hurt() => Enemy.mPhalanxs.OfType<OrvSLGPhalanx>().Where(each => each.CurHP < 1000);

    private OrvSLGSKillMgr Start(OrvSLGSkillData data, int seed = 1, params (int, OrvArmy)[] enemies)
    {
        // 100 soldiers with 10 hit points, 1 attack and 2 armour each give the sums 1000, 100 and
        // 200 that the expected values rest on.
        OrvArmy armoured = Plain(1, 100, 10, 1);
        armoured.Armor = 2;
        if (enemies.Length == 0)
            enemies = [(1, armoured), (2, Plain(2, 100, 10)), (5, Plain(3, 200, 5))];
        OrvSLGPlayer attacker = Attacker((1, Plain(2, 100, 10)));
        attacker.Heros = [new() { baseid = 9, level = 10, skill_id = 1 }];
        random = new(seed);
        camps = Started(attacker, Defender(enemies));
        datas[1] = data;
        // The manager gets the random source held in the field, so Record shows the draws that the
        // skill itself makes.
        var skills = new OrvSLGSKillMgr(camps, datas, random);
        skills.ActiveHeroSkill(camps);
        return skills;
    }
}
