/*
 * Checks what one attack between two camps does: who is hit, what each side loses, who assists and
 * what is recorded. Typically a test builds its camps with Attacker, Defender and Started, strikes
 * through the private Attack method and then reads hit points, shields or ExportHurt. Camps keep
 * their state between strikes, so later numbers in a test rest on earlier ones. The constructor
 * turns chance off, which lets hurt be reckoned by hand. That tuning is static, so the class must
 * stay in the ArmyTuning collection.
 */
using Orvane.SLGPVP;
using static Orvane.Tests.Battle.Army.Camps;
using static Orvane.Tests.Battle.Army.SampleBattles;

namespace Orvane.Tests.Battle.Army;

[Collection(nameof(ArmyTuning))]
public class AttackTests
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so each case draws from seed 1 again,
    /// whichever ran before.
    /// </summary>
    private readonly OrvRandom random = new(1);

    public AttackTests() => ArmyTuning.WithoutChance();

    [Theory]
    [InlineData(10, 4, 0, 6)]
    [InlineData(10, 25, 15, 0)]
    [InlineData(0, -5, -5, 0)]
    public void Only_a_shield_absorbs_hurt(long shield, long hurt, long rest, long shieldLeft)
    {
        // With a shield of 10, a hurt of 25 leaves 15 for the hit points and empties the shield. A
        // negative hurt passes through unchanged.
        var phalanx = new OrvSLGPhalanx { SkillHP = shield };

        Assert.Equal((rest, shieldLeft), (OrvSLGCamp.AdjustHurt(phalanx, hurt), phalanx.SkillHP));
    }

    [Fact]
    public void Hurt_falls_with_armour_and_with_the_attackers_own_losses()
    {
        OrvSLGCamp[] camps = Started(Attacker((1, Rifle(100))), Defender((1, Rifle(100))));

        // 100 × 4 against 10 armour: 400 × 100 / 110 = 363.6. The answer has the strength from before the hit.
        Attack(camps, 0, 1);
        // Fractions are rounded up: 363.6 costs 364 of the 2000 points.
        Assert.Equal([1636, 1636], [camps[0][0]!.CurHP, camps[1][0]!.CurHP]);

        // 363.6 × 1636 / 2000 = 297.5, and a phalanx answers once a round.
        Attack(camps, 0, 1);
        Assert.Equal([1636, 1338], [camps[0][0]!.CurHP, camps[1][0]!.CurHP]);
        // ExportHurt adds up over attacks: 364 + 298.
        Assert.Equal(662, camps[0][0]!.ExportHurt[0]);
    }

    [Fact]
    public void Classes_counter_one_another_and_superiority_adds_to_that()
    {
        OrvArmy snipers = Sniper(100);
        // The fourth entry is the one that counts against the tanks. It is added to the counter
        // factor, not multiplied with it.
        snipers.ArmySuperiority = [0, 0, 0, 0.1f, 0, 0];
        OrvSLGCamp[] camps = Started(Attacker((1, snipers)), Defender((1, Tank(10))));

        // 600 × 100 / 140 × (1.25 + 0.1) = 578.6; back come 140 × 100 / 106 × 0.8 = 105.7.
        Attack(camps, 0, 1);
        Assert.Equal([1600 - 106, 800 - 579], [camps[0][0]!.CurHP, camps[1][0]!.CurHP]);
    }

    [Fact]
    public void The_phalanx_behind_a_standing_front_attacker_assists()
    {
        // Slot 4 lies directly behind slot 1. The weak phalanx deals 1, so nearly all of the loss
        // comes from the strong one, whose full attack is 100 × 8 = 800.
        OrvArmy weak = Plain(1, 1, 100, 1), strong = Plain(2, 100, 10, 8), target = Plain(5, 1, 10_000, 50);
        OrvSLGCamp[] camps = Started(Attacker((1, weak), (4, strong)), Defender((1, target)));

        // 800 × 0.3 in single precision is a little more than 240.
        Attack(camps, 0, 1);
        Assert.Equal(10_000 - 1 - 241, camps[1][0]!.CurHP);
        Assert.Equal(241, camps[0][3]!.ExportHurt[0]);

        // The second answer fells the attacker: nobody assists it.
        camps[1].ResetBeatBack();
        // Without this reset the target, which has answered already, would stay silent and the
        // attacker would keep its last 50 points.
        camps[1][0]!.CurHP = 10_000;
        Attack(camps, 0, 1);
        Assert.Equal([0, 9_999], [camps[0][0]!.CurHP, camps[1][0]!.CurHP]);
    }

    [Theory]
    [InlineData(250, true)]
    [InlineData(249, false)]
    public void A_hit_for_a_quarter_of_an_unhurt_target_earns_a_second_at_half_strength(int attack, bool earned)
    {
        // The target has no attack of its own, so the attacker stays at full strength and the
        // second hit is exactly half of the first.
        OrvSLGCamp[] camps = Started(Attacker((1, Plain(5, 1, 100, attack))), Defender((1, Plain(5, 1, 1000))));

        Assert.Equal(earned, Attack(camps, 0, 1, true));
        camps[0].EnterExtraAttack = true;
        camps[1][0]!.CurHP = 1000;
        // Half of 250 is 125, well under a quarter of 1000, so no third attack is earned.
        Assert.False(Attack(camps, 0, 1, true));
        // Half of 249 is 124.5 and goes to the even 124.
        Assert.Equal(1000 - (earned ? 125 : 124), camps[1][0]!.CurHP);
    }

    [Fact]
    public void A_shield_takes_hurt_first_and_a_deadly_hit_counts_only_what_was_left()
    {
        OrvSLGCamp[] camps = Started(Attacker((1, Plain(5, 1, 100, 300))), Defender((1, Plain(5, 1, 1000))));
        OrvSLGPhalanx attacker = camps[0][0]!, target = camps[1][0]!;
        target.AddSkillHP(50);
        // A phalanx at full hit points gets no shield, so the test lowers CurHP before it adds
        // one.
        Assert.Equal(0, target.SkillHP);

        target.CurHP = 500;
        target.AddSkillHP(100);
        Attack(camps, 0, 1);
        // Of 300 hurt the shield takes 100, and 200 come off the 500 points.
        Assert.Equal([300, 0], [target.CurHP, target.SkillHP]);

        Attack(camps, 0, 1);
        // 200 + 300: what the shield absorbed isn't counted as hurt.
        Assert.Equal([0, 500], [target.CurHP, (long)attacker.ExportHurt[0]]);
    }

    /// <summary>
    /// Slots 1 to 3 are the front column, then 4 to 6, then 7 to 9. From slot 8 against "46789",
    /// the front column is empty and slot 5 in the own row is missing, so 4 is hit before 6. From
    /// slot 3 against "12", the nearer 2 is hit.
    /// </summary>
    [Theory]
    [InlineData(1, "123456789", 1)]
    [InlineData(2, "13", 1)]
    [InlineData(5, "4567", 5)]
    [InlineData(8, "46789", 4)]
    [InlineData(3, "12", 2)]
    [InlineData(6, "45", 5)]
    [InlineData(9, "789", 9)]
    [InlineData(7, "59", 5)]
    public void Attackers_reach_the_front_column_first_and_there_their_own_row(int from, string standing, int hit)
    {
        // Each digit becomes a slot, and each phalanx gets its own type, because a type may stand
        // in one slot only.
        OrvSLGCamp[] camps = Started(
            Attacker((from, Plain(1, 1, 10))),
            Defender([.. standing.Select((slot, i) => (slot - '0', Plain(i + 1, 1, 10)))]));

        Assert.Equal(hit - 1, camps[0].SreachPhalanx(camps[0][from - 1], camps[1]));
    }

    [Fact]
    public void Towers_look_for_their_prey_anywhere()
    {
        OrvSLGCamp[] camps = Started(
            Attacker((1, Tower(1)), (2, Cannon(1))), Defender((1, Rifle(900)), (2, Sniper(900)), (9, Tank(900))));

        Attack(camps, 0, 2);
        // Both phalanxes in front are untouched: the cannon in slot 2 passed over them to reach
        // the tanks in slot 9.
        Assert.Equal([900 * 20, 900 * 16], [camps[1][0]!.CurHP, camps[1][1]!.CurHP]);
        Assert.True(camps[1][8]!.CurHP < 900 * 80);

        camps[1][0]!.CurHP = 0;
        Attack(camps, 0, 1);
        Assert.True(camps[1][1]!.CurHP < 900 * 16);
    }

    [Fact]
    public void Of_two_towers_a_draw_chooses_and_neither_answers()
    {
        OrvSLGCamp[] camps = Started(Attacker((1, Rifle(10))), Defender((7, Tower(1000)), (8, Cannon(1000))));
        int hitsOnCannons = 0, drawsAbove = 0;
        for (int i = 0; i < 200; i++)
        {
            long before = camps[1][7]!.CurHP;
            Attack(camps, 0, 1);
            hitsOnCannons += camps[1][7]!.CurHP < before ? 1 : 0;
            // The choice between the towers is the last draw but one of an attack, and above 49
            // means the cannon in slot 8. A change in how many draws follow it would shift this
            // index.
            drawsAbove += random.Record[^2] > 49 ? 1 : 0;
        }

        Assert.Equal(drawsAbove, hitsOnCannons);
        // The exact match above would also hold if one tower were hit each time; this range around
        // 100 rules that out.
        Assert.InRange(hitsOnCannons, 60, 140);
        Assert.Equal(200, camps[0][0]!.CurHP);
    }

    [Fact]
    public void A_record_tells_each_step_of_an_attack()
    {
        OrvSLGCamp[] camps = Started(
            Attacker((1, Plain(1, 1, 100, 200)), (4, Plain(2, 1, 100, 1000))),
            Defender((1, Plain(6, 1, 1000, 25)), (2, Plain(5, 1, 1000))));
        OrvSLGAttackRound? record = null;
        // The callback belongs to the attacking camp, so it is set on camps[0].
        camps[0].PushAttackRoundCB = round => record = round;
        Attack(camps, 0, 1);

        Assert.NotNull(record);
        Assert.Equal([200, 25, 300], [record.hurt, record.bbhurt, record.assistHurt]);
        Assert.Same(camps[0][3], record.sAssistPhalanx);
        // The target falls from 1000 to 800 by the hit, then to 500 by the assistant's 1000 × 0.3.
        Assert.Equal([1, 0.8f, 0.5f], [record.tCurHP, record.tCHPer4hurt, record.tCHPer4assistHurt]);
        Assert.Equal([1, 0.75f, 1], [record.sCurHP, record.sCHPer4bbhurt, record.asCurHP]);
        // Shares of a whole camp: the attackers keep 175 of 200 points, the defenders 1800 of 2000
        // after the hit and 1500 after the assist.
        Assert.Equal([0.875f, 0.9f, 0.75f], [record.sCampHp, record.tCampHp, record.atCampHp]);
    }

    /// <summary>
    /// Slots count from 1 as in Attacker and Defender, and the other camp is the target. Fails when
    /// no attack takes place; returns whether a second one was earned.
    /// </summary>
    private bool Attack(OrvSLGCamp[] camps, int side, int slot, bool supportExtra = false)
    {
        Assert.True(camps[side].Attack(
            slot - 1, camps[1 - side], supportExtra, false, random, out bool extra, out _, null));
        return extra;
    }
}
