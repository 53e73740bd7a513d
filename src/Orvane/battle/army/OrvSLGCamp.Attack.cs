using System.Globalization;
using System.Text;

namespace Orvane.SLGPVP;

public partial class OrvSLGCamp
{
    /// <summary>
    /// With both towers standing, a shot at one hits slot 8 when the draw from 1 to 100 is above this.
    /// </summary>
    private const int FirstTowerChance = 49;

    private const int FirstTowerSlot = 6;
    private const int SecondTowerSlot = 7;

    /// <summary>
    /// The order in which an attacker of each row tries the enemy's slots: column by column, its own row first.
    /// </summary>
    private static readonly int[][] targetOrders =
    [
        [0, 1, 2, 3, 4, 5, 6, 7, 8],
        [1, 0, 2, 4, 3, 5, 7, 6, 8],
        [2, 1, 0, 5, 4, 3, 8, 7, 6],
    ];

    /// <summary>Above 0 when the attacker's class counters the target's, below when it is countered.</summary>
    public static int PT2RestraintRelation(int apt, int dpt)
    {
        int[][] relations = OrvSLGPvP.RestraintRelations;
        int[]? row = apt >= 1 && apt <= relations.Length ? relations[apt - 1] : null;
        return row is not null && dpt >= 1 && dpt <= row.Length ? row[dpt - 1] : 0;
    }

    /// <summary>Lets the shield absorb what it can of a hurt; returns the rest.</summary>
    public static long AdjustHurt(OrvSLGPhalanx phalanx, long hurt)
    {
        if (phalanx.SkillHP <= 0)
            return hurt;
        long rest = Math.Max(0, hurt - phalanx.SkillHP);
        phalanx.SkillHP = Math.Max(0, phalanx.SkillHP - hurt);
        return rest;
    }

    public float GetRestraintFactor(OrvSLGPhalanx attacker, OrvSLGPhalanx target)
    {
        if (attacker.IsDefend == target.IsDefend)
            return 1;
        int relation = PT2RestraintRelation(attacker.RestraintClass, target.RestraintClass);
        if (relation == 0)
            return 1;
        float force = relation > 0 ? OrvSLGPvP.RestraintForce : OrvSLGPvP.WeakForce;
        return force + (attacker.ArmySuperiority?[target.RestraintClass - 1] ?? 0);
    }

    /// <summary>The hurt of one hit, before it is rounded up. Draws once.</summary>
    public float CalculationHurt(OrvSLGPhalanx? attacker, OrvSLGPhalanx? target, OrvRandom random)
    {
        if (attacker is null || target is null)
            return 0;
        float attack = attacker.SkillAttack >= 0 ? attacker.SkillAttack : attacker.Attack;
        float armor = target.SkillArmor >= 0 ? target.SkillArmor : target.TotalArmor;
        float restraint = GetRestraintFactor(attacker, target);
        float chance = OrvSLGPvP.GetAttackChance(random, attacker.CriticalChanceX, attacker.CriticalFactorY);
        float pierced = attack * (OrvSLGPvP.DefenseForce / (armor + OrvSLGPvP.DefenseForce));
        return chance * (restraint * (pierced * attacker.RealPart));
    }

    /// <summary>The slot index of the first enemy phalanx that the attacker reaches, or -1.</summary>
    public int SreachPhalanx(OrvSLGPhalanx? attacker, OrvSLGCamp? camp)
    {
        if (attacker is null || camp is null)
            return -1;
        foreach (int slot in targetOrders[(attacker.FormationID - 1) % ColumnSize])
            if (camp.mPhalanxs[slot] is { CurHP: not 0 })
                return slot;
        return -1;
    }

    /// <summary>
    /// One phalanx attacks. The target counter-attacks if it still may, and the phalanx behind an attacker of the front column
    /// joins in. False, and nothing changed, when the slot has no attacker or no target is left.
    /// </summary>
    /// <param name="extra">The attacker earned a second attack.</param>
    public bool Attack(
        int findex, OrvSLGCamp camp, bool supportExtra, bool enable_log, OrvRandom random,
        out bool extra, out string text, OnAttackCallBack? onAttack)
    {
        extra = false;
        text = "";
        if (GetPhalanx(findex) is not { CurHP: not 0 } attacker
            || ChooseTarget(attacker, camp, random) is not { } target)
            return false;

        Exchange exchange = DrawHurts(attacker, target, supportExtra, random);
        extra = exchange.Extra;
        onAttack?.Invoke(attacker, target, exchange.Assist, exchange.BeatsBack);

        OrvSLGAttackRound? round = PushAttackRoundCB is null ? null : Foresee(camp, exchange);
        attacker.ExportHurt[target.FormationID - 1] += target.TakeHurt(exchange.Hurt);
        round?.tCampHp = camp.GetCurCampHp() / camp.StartHp;
        if (exchange.Assist is { } assist)
            assist.ExportHurt[target.FormationID - 1] += target.TakeHurt(exchange.AssistHurt);
        target.ExportHurt[attacker.FormationID - 1] += attacker.TakeHurt(exchange.BackHurt);

        if (enable_log)
            text = Describe(exchange);
        if (round is not null)
        {
            round.atCampHp = camp.GetCurCampHp() / camp.StartHp;
            round.sCampHp = GetCurCampHp() / StartHp;
            PushAttackRoundCB?.Invoke(round);
        }
        return true;
    }

    private OrvSLGPhalanx? ChooseTarget(OrvSLGPhalanx attacker, OrvSLGCamp camp, OrvRandom random)
    {
        OrvSLGCamp? preferred = attacker.PhalanxType switch
        {
            OrvSLGPhalanx.Cannon => camp.Camp34,
            OrvSLGPhalanx.MachineGunTower => camp.Camp12,
            _ => null,
        };
        int slot = SreachPhalanx(attacker, preferred);
        if (slot < 0)
            slot = SreachPhalanx(attacker, camp);
        if (slot < 0)
            return null;
        bool choosesTower = camp.mPhalanxs[slot]!.IsTower
            && camp.mPhalanxs[FirstTowerSlot] is { CurHP: not 0 }
            && camp.mPhalanxs[SecondTowerSlot] is { CurHP: not 0 };
        if (choosesTower)
            slot = random.Range(1, 100) > FirstTowerChance ? SecondTowerSlot : FirstTowerSlot;
        return camp.mPhalanxs[slot];
    }

    /// <summary>
    /// Everybody strikes with the strength from before the attack, so all hurts are drawn before any is taken.
    /// </summary>
    private Exchange DrawHurts(OrvSLGPhalanx attacker, OrvSLGPhalanx target, bool supportExtra, OrvRandom random)
    {
        long hurt = (long)MathF.Ceiling(CalculationHurt(attacker, target, random));
        if (EnterExtraAttack)
            hurt = (long)MathF.Round(OrvSLGPvP.ExtralAttackForce * hurt);

        bool beatsBack = target.BeatBackCount >= 1 && !target.IsTower;
        long backHurt = beatsBack ? (long)MathF.Ceiling(CalculationHurt(target, attacker, random)) : 0;
        if (beatsBack)
            target.BeatBackCount--;

        bool stands = attacker.RealCurHp - backHurt >= 1;
        OrvSLGPhalanx? assist = stands && attacker.FormationID <= ColumnSize
            ? mPhalanxs[attacker.FormationID - 1 + ColumnSize]
            : null;
        long assistHurt = assist is { CurHP: not 0 }
            ? (long)MathF.Ceiling(CalculationHurt(assist, target, random) * OrvSLGPvP.AssistForce)
            : 0;
        bool extra = supportExtra && !EnterExtraAttack && stands && target.CurHP == target.HP
            && OrvSLGPvP.ExtralAttack * target.HP <= hurt;
        return new(attacker, target, assist, hurt, backHurt, assistHurt, beatsBack, extra);
    }

    /// <summary>The record of an attack whose hurts are known but not yet taken.</summary>
    private OrvSLGAttackRound Foresee(OrvSLGCamp camp, in Exchange exchange)
    {
        OrvSLGPhalanx attacker = exchange.Attacker, target = exchange.Target;
        OrvSLGPhalanx? assist = exchange.Assist is { CurHP: not 0 } ? exchange.Assist : null;
        return new OrvSLGAttackRound
        {
            source = this,
            target = camp,
            sphalanx = attacker,
            tphalanx = target,
            sAssistPhalanx = assist,
            hurt = exchange.Hurt,
            bbhurt = exchange.BackHurt,
            assistHurt = exchange.AssistHurt,
            sCurHP = attacker.RealPart,
            tCurHP = target.RealPart,
            asCurHP = assist?.RealPart ?? 0,
            tCHPer4hurt = target.PartAfter(exchange.Hurt),
            sCHPer4bbhurt = attacker.PartAfter(exchange.BackHurt),
            tCHPer4assistHurt = target.PartAfter(exchange.Hurt + exchange.AssistHurt),
            ActiveExtra = exchange.Extra,
        };
    }

    private string Describe(in Exchange exchange)
    {
        CultureInfo plain = CultureInfo.InvariantCulture;
        OrvSLGPhalanx attacker = exchange.Attacker, target = exchange.Target;
        var text = new StringBuilder();
        text.Append(plain, $"{NameOf(attacker)}【攻击了】{NameOf(target)}\n造成了 基本伤害：{exchange.Hurt}");
        text.Append(plain, $"收到了 反击伤害：{exchange.BackHurt}\n克制结果：{GetRestraintFactor(attacker, target)}\n");
        if (exchange.Assist is { } assist)
            text.Append(plain, $"{NameOf(assist)} 【发起了辅助攻击】 造成了 辅助攻击伤害：{exchange.AssistHurt}\n");
        if (exchange.Extra)
            text.Append("【触发了一次额外攻击】\n");
        text.Append(plain, $"{NameOf(attacker)}当前血量为：{attacker.CurHP}{NameOf(target)}当前血量为：{target.CurHP}");
        return text.ToString();
    }

    private static string NameOf(OrvSLGPhalanx phalanx) =>
        (phalanx.IsDefend > 0 ? "[防守方 ]" : "[攻击方 ]") + OrvSLGSSKillTypeStr.ArmyName(phalanx.PhalanxType);

    /// <summary>All that one attack does.</summary>
    private readonly record struct Exchange(
        OrvSLGPhalanx Attacker, OrvSLGPhalanx Target, OrvSLGPhalanx? Assist,
        long Hurt, long BackHurt, long AssistHurt, bool BeatsBack, bool Extra);
}
