using ProtoMsg;

namespace Orvane.SLGPVP;

/// <summary>The tuning of all army battles, filled from the global settings before the first one.</summary>
public partial class OrvSLGPvP
{
    public static int PhalanxDisplayBase = 500;

    /// <summary>The fraction of an unhurt target's hit points that a hit must reach to earn a second attack.</summary>
    public static float ExtralAttack;

    /// <summary>Factor on the hurt of a second attack.</summary>
    public static float ExtralAttackForce;

    /// <summary>Factor on the hurt of an assist.</summary>
    public static float AssistForce;

    /// <summary>Factor on hurt when the attacker's class counters the target's.</summary>
    public static float RestraintForce;

    /// <summary>Factor on hurt when the attacker's class is countered.</summary>
    public static float WeakForce;

    /// <summary>The armour that halves a hurt.</summary>
    public static float DefenseForce;

    public static float CriticalChance;
    public static float CriticalFactor;
    public static float BlockChance;
    public static float BlockFactor;
    public static float[] AttackModeHpBonuses = new float[8];
    public static float[] DefenseModeHpBonuses = new float[8];

    /// <summary>
    /// The numbers of attacks below which <see cref="WinRevertPercent"/> and <see cref="LoseRevertPercent"/> apply.
    /// </summary>
    public static int[] WinLoseRoundCount = new int[6];

    /// <summary>The fraction of its lost hit points that a living camp recovers.</summary>
    public static float[] WinRevertPercent = new float[6];

    /// <summary>The fraction of its lost hit points that a fallen camp recovers.</summary>
    public static float[] LoseRevertPercent = new float[6];

    /// <summary>A row an attacker's class, a column a target's: above 0 counters, below 0 is countered.</summary>
    public static int[][] RestraintRelations = [[], [], [], [], [], []];

    public static float MagicHurtFactor6;
    public static float MagicHurtFactor14;
    public static float ADeadRate = 1;
    public static float DDeadRate = 1;

    /// <summary>A siege gives no experience.</summary>
    public static SceneBattleType BattleType = SceneBattleType.SceneBattleType_Normal;

    public static float IndjuredConfigRate;
    public static float IndDeadConfigRate;
}
