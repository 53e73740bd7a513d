namespace Orvane.SLGPVP;

/// <summary>
/// All soldiers of one type in a camp, fighting as one. After <see cref="Reset"/> attack is that of all soldiers
/// together, while armour, penetration and superiority are those of a single one.
/// </summary>
public partial class OrvSLGPhalanx
{
    public const int Rifleman = 1;
    public const int Sniper = 2;
    public const int RocketSoldier = 3;
    public const int Tank = 4;
    public const int MachineGunTower = 7;
    public const int Cannon = 8;

    /// <summary>
    /// The value of <see cref="SkillAttack"/> and <see cref="SkillArmor"/> while no skill changes them.
    /// </summary>
    public const float NoSkill = -1;

    /// <summary>Rows and columns of the restraint table.</summary>
    private const int RestraintClasses = 6;

    public int IsDefend;

    /// <summary>The slot, 1 to 9.</summary>
    public int FormationID;

    public int PhalanxType;
    public long TotalCount;
    public long HP;

    /// <summary>A shield from hero skills, which takes hurt before the soldiers do.</summary>
    public long SkillHP;

    public float CriticalChanceX;
    public float CriticalFactorY;
    public float Attack;
    public float SkillAttack = NoSkill;
    public float Armor;
    public float SkillArmor = NoSkill;
    public float Penetrate;
    public string StrPhalanxCfg = "";

    /// <summary>Added to the restraint factor against each class; null when no army has any.</summary>
    public float[]? ArmySuperiority;

    /// <summary>The hurt dealt to each enemy slot.</summary>
    public readonly float[] ExportHurt = new float[OrvSLGCamp.SlotCount];

    /// <summary>The armies that share in losses and kills, by level, the lowest first.</summary>
    public OrvArmyGroup[] AccountMaps = [];

    private long mCurHP;

    public long CurHP
    {
        get => mCurHP;
        set => mCurHP = Math.Max(0, value);
    }

    /// <summary>Hit points and shield together.</summary>
    public long RealCurHp => Math.Min(HP, mCurHP + SkillHP);

    public float RealPart => (float)RealCurHp / HP;

    /// <summary>The fraction of <see cref="HP"/> that a hurt would leave.</summary>
    public float PartAfter(long hurt) => (float)Math.Max(0, RealCurHp - hurt) / HP;

    public float TotalArmor { get; private set; }
    public float TotalPenetrate { get; private set; }
    public long TotalDeadCount { get; private set; }
    public long TotalKillCount { get; private set; }

    /// <summary>Counter-attacks left in this round.</summary>
    public int BeatBackCount
    {
        get;
        set => field = Math.Max(0, value);
    }

    public bool IsTower => PhalanxType is MachineGunTower or Cannon;

    /// <summary>
    /// The row and column of the restraint table, counted from 1; the towers share those of types 5 and 6.
    /// </summary>
    public int RestraintClass => PhalanxType > RestraintClasses ? PhalanxType - 2 : PhalanxType;

    public void AddArmy(OrvSLGAccount account)
    {
        ref readonly OrvArmy army = ref account.Army;
        int count = army.Count;
        HP += (long)MathF.Ceiling(army.HP * count);
        Attack += army.Attack * count;
        Armor += army.Armor * count;
        Penetrate += army.Penetrate * count;
        CriticalChanceX = army.CriticalChanceX;
        CriticalFactorY = army.CriticalFactorY;
        TotalCount += count;
        if (army.ArmySuperiority is { } superiority)
        {
            ArmySuperiority ??= new float[RestraintClasses];
            for (int i = 0; i < RestraintClasses; i++)
                ArmySuperiority[i] += superiority[i] * count;
        }
        if (army.Level is >= 1 and <= OrvArmy.HighestLevel)
            GroupOf(army.Level).Accounts.Add(account);
    }

    /// <summary>The battle begins.</summary>
    public void Reset()
    {
        TotalDeadCount = 0;
        TotalKillCount = 0;
        mCurHP = HP;
        Array.Clear(ExportHurt);
        if (TotalCount == 0)
            return;
        TotalArmor = Armor / TotalCount;
        TotalPenetrate = Penetrate / TotalCount;
        foreach (ref float superiority in ArmySuperiority.AsSpan())
            superiority /= TotalCount;
    }

    /// <summary>Strengthens the shield, at most up to full hit points.</summary>
    public void AddSkillHP(long hp) => SkillHP = Math.Min(SkillHP + hp, HP - mCurHP);

    /// <summary>
    /// Takes a hurt, the shield first, and returns the share that is credited to the attacker: of a deadly hurt only what was
    /// left to take.
    /// </summary>
    public long TakeHurt(long hurt)
    {
        long counted = mCurHP;
        if (RealCurHp - hurt < 1)
            SkillHP = 0;
        else
            counted = OrvSLGCamp.AdjustHurt(this, hurt);
        CurHP -= counted;
        return counted;
    }

    /// <summary>
    /// Turns lost hit points into dead soldiers: shared among the players by the hit points that they brought, and
    /// within a player's armies the lowest level dies first.
    /// </summary>
    /// <param name="players">Scratch space, so that a settlement needs only one.</param>
    public long CalAllDeadAccount(Dictionary<uint, long> players)
    {
        if (mCurHP == HP)
            return 0;
        float lost = HP - mCurHP;
        long sum = 0;
        players.Clear();
        foreach (OrvArmyGroup group in AccountMaps)
            foreach (OrvSLGAccount account in group.Accounts)
            {
                long weight = (long)MathF.Round(account.HurtFactor);
                players[account.Player.uid] = players.GetValueOrDefault(account.Player.uid) + weight;
                sum += weight;
            }
        if (sum == 0)
            return 0;
        foreach ((uint uid, long weight) in players)
            TotalDeadCount += CalPlayerDeadAccount(uid, (long)Math.Ceiling((double)weight / sum * lost));
        return TotalDeadCount;
    }

    /// <summary>The player's dead when its armies lose so many hit points.</summary>
    public long CalPlayerDeadAccount(uint uid, float hurt)
    {
        long dead = 0;
        foreach (OrvArmyGroup group in AccountMaps)
            foreach (OrvSLGAccount account in group.Accounts)
            {
                if (hurt <= 0)
                    return dead;
                if (account.Player.uid != uid)
                    continue;
                ref readonly OrvArmy army = ref account.Army;
                float rest = hurt - account.TotalHp;
                account.DeadCount = rest >= 0 ? army.Count : (long)MathF.Ceiling(hurt / army.HP);
                account.Exp = army.Exp * account.DeadCount;
                account.LossForce = army.Fight * account.DeadCount;
                dead += account.DeadCount;
                hurt = Math.Max(0, rest);
            }
        return dead;
    }

    /// <summary>The target's dead that count as this phalanx's kills, by its share of the camp's hurt on that target.</summary>
    public long CalKillAccount(float totalHurt, OrvSLGPhalanx? target)
    {
        if (totalHurt == 0 || target is null || TotalCount == 0)
            return 0;
        long kill = (long)MathF.Round(ExportHurt[target.FormationID - 1] / totalHurt * target.TotalDeadCount);
        TotalKillCount += kill;
        if (kill > 0)
            foreach (OrvArmyGroup group in AccountMaps)
                group.RefrushKillCount(kill, Attack);
        return kill;
    }

    public override string ToString() =>
        FormattableString.Invariant($"Phalanx \n IsDefend = {IsDefend} FormationID = {FormationID}") +
        FormattableString.Invariant($" PhalanxType = {PhalanxType} TotalCount = {TotalCount} HP = {HP}") +
        FormattableString.Invariant($" Attack = {Attack} Armor = {TotalArmor} Penetrate = {TotalPenetrate}");

    private OrvArmyGroup GroupOf(int level)
    {
        foreach (OrvArmyGroup group in AccountMaps)
            if (group.Level == level)
                return group;
        var added = new OrvArmyGroup(level);
        AccountMaps = [.. AccountMaps, added];
        Array.Sort(AccountMaps, (a, b) => a.Level.CompareTo(b.Level));
        return added;
    }
}
