/*
 * Supplies the armies, the hero skill and the tuning for complete battles that tests resolve or
 * play back. The methods for the single kinds of troops pass their figures to Make, and Ordinary
 * and Large assemble them into an attacker and a defender, new on each call. Tune writes static
 * fields of the resolver and has to run before a battle starts. Expected results elsewhere depend
 * on these numbers, so changing one of them can change those results.
 */
using Orvane.SLGPVP;

namespace Orvane.Tests.Battle.Army;

/// <summary>Two whole battles with settings as the game has them. The benchmarks use them too.</summary>
public static class SampleBattles
{
    /// <summary>
    /// Serves as the key of the table, as the skill's own id and as the id the hero refers to; the
    /// three have to agree for the hero to find the skill.
    /// </summary>
    public const int HeroSkill = 10101;

    /// <summary>The skill of the sample hero: damages every enemy by a tenth, once, before the first attack.</summary>
    public static Dictionary<int, OrvSLGSkillData> Skills => new()
    {
        [HeroSkill] = new()
        {
            id = 1,
            slg_skill_Id = 101,
            level = 1,
            skill_id = HeroSkill,
            active_type = 0,
            active_value = -1,
            search_type = 5,
            skill_type = 6,
            skill_value = "0,0,0.1,0,0,0",
            skill_value_x3 = 0.1f,
            count = 1,
            crit_value = 1,
            is_explode = 1,
            explodeld = 501,
        },
    };

    /// <summary>An attack with two levels of riflemen on a city with few troops and two towers.</summary>
    public static OrvSLGPlayer[] Ordinary(bool withHero = false) =>
    [
        new()
        {
            // Formation names the phalanx type for each of nine slots, 0 being empty. Both levels
            // of riflemen have type 1 and so share the first slot: five armies form four
            // phalanxes.
            uid = 11, IsDefend = 0, SupportRevert = 1, InjuredNum = 100, IsSponsor = 1, HadCommander = 1,
            Formation = [1, 4, 3, 2, 0, 0, 0, 0, 0],
            Armys = [Rifle(600), Rifle(200, 2), Tank(60, 2), Rocket(150), Sniper(200)],
            Heros = withHero ? [new() { baseid = 9, level = 10, skill_id = HeroSkill }] : null,
        },
        new()
        {
            uid = 22, IsDefend = 1, SupportRevert = 1, InjuredNum = 50,
            Formation = [1, 4, 3, 2, 0, 0, 7, 8, 0],
            Armys = [Rifle(500), Tank(50), Rocket(120, 2), Sniper(160), Tower(4), Cannon(3)],
        },
    ];

    /// <summary>
    /// The expected figures of the ordinary battles hold for these rates. The playback tests also
    /// use them for the large battle.
    /// </summary>
    public const string OrdinaryAttackerRates = "0.2,0.3";
    public const string OrdinaryDefenderRates = "0.5,0.2";

    /// <summary>The same eight phalanxes on both sides: the most there can be.</summary>
    public static OrvSLGPlayer[] Large() =>
        [.. new[] { 0, 1 }.Select(side => new OrvSLGPlayer
        {
            uid = side == 0 ? 11u : 22u, IsDefend = side,
            Formation = [1, 4, 3, 2, 5, 6, 7, 8, 0],
            Armys =
            [
                Rifle(600), Tank(60), Rocket(150), Sniper(200), Make(1600, 5, 5, 30, 5, 15, 1.5f, 2, 150),
                Make(1700, 6, 6, 26, 7, 8, 1.5f, 2, 150), Tower(4), Cannon(3),
            ],
        })];

    /// <summary>
    /// The level changes only ID and Level: riflemen of level 2 get ID 1002 but the same strength
    /// as those of level 1.
    /// </summary>
    public static OrvArmy Rifle(int count, int level = 1) => Make(1000, 1, 1, 20, 4, 10, 1, 2, count, level);
    public static OrvArmy Sniper(int count, int level = 1) => Make(1100, 2, 2, 16, 6, 6, 1.5f, 2, count, level);
    public static OrvArmy Rocket(int count, int level = 1) => Make(1200, 3, 3, 24, 8, 12, 2, 3, count, level);
    public static OrvArmy Tank(int count, int level = 1) => Make(1300, 4, 4, 80, 14, 40, 5, 6, count, level);
    /// <summary>
    /// Towers and cannons have army types, 101 and 102, that differ from their phalanx types, 7 and
    /// 8. Formation uses the latter.
    /// </summary>
    public static OrvArmy Tower(int count) => Make(1400, 101, 7, 400, 60, 60, 0, 0, count);
    public static OrvArmy Cannon(int count) => Make(1500, 102, 8, 300, 90, 50, 0, 0, count);

    /// <summary>Puts the game's tuning in force.</summary>
    public static void Tune()
    {
        // The values are static and stay in force after a test, so test classes that set them
        // belong in one collection.
        OrvSLGPvP.ExtralAttackForce = 0.5f;
        OrvSLGPvP.AssistForce = 0.3f;
        OrvSLGPvP.RestraintForce = 1.25f;
        OrvSLGPvP.WeakForce = 0.8f;
        OrvSLGPvP.DefenseForce = 100;
        OrvSLGPvP.CriticalChance = 0.1f;
        OrvSLGPvP.CriticalFactor = 1.5f;
        OrvSLGPvP.BlockChance = 0.1f;
        OrvSLGPvP.BlockFactor = 0.5f;
        OrvSLGPvP.ExtralAttack = 0.25f;
        OrvSLGPvP.WinLoseRoundCount = [10, 20, 40, 80, 160, 400];
        OrvSLGPvP.WinRevertPercent = [0.5f, 0.4f, 0.3f, 0.2f, 0.1f, 0.05f];
        OrvSLGPvP.LoseRevertPercent = [0.3f, 0.25f, 0.2f, 0.15f, 0.1f, 0.05f];
        // Among the first four types the signs mirror each other: row 0 has 1 for column 2, and
        // row 2 has -1 for column 0. Rows 4 and 5 break this, as row 4 has 1 for column 0 while
        // row 0 has 0 for column 4, so one half can't be derived from the other.
        OrvSLGPvP.RestraintRelations =
        [
            [0, 0, 1, -1, 0, 0],
            [0, 0, -1, 1, 0, 0],
            [-1, 1, 0, 1, 0, 0],
            [1, -1, -1, 0, 1, -1],
            [1, 1, 0, -1, 0, 0],
            [0, 0, 1, 1, 0, 0],
        ];
        OrvSLGPvP.MagicHurtFactor6 = 6;
        OrvSLGPvP.MagicHurtFactor14 = 14;
    }

    /// <summary>
    /// The ID is the base plus the level. The bases lie 100 apart, so IDs stay distinct for levels
    /// below 100.
    /// </summary>
    private static OrvArmy Make(
        int id, int type, int phalanx, float hp, float attack, float armor, float fight, float exp, int count,
        int level = 1) =>
        new()
        {
            ID = id + level,
            Level = level,
            Count = count,
            ArmyType = type,
            PhalanxType = phalanx,
            HP = hp,
            Attack = attack,
            Armor = armor,
            Fight = fight,
            Exp = exp,
        };
}
