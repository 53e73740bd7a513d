/*
 * Plays the resolved attacks one at a time. PushAttackRound queues those worth showing;
 * UpdateAttackRounds lets skills and the pause between attacks run out, then takes the next from
 * the queue. Show starts attack and counter-attack on the phalanxes, which animate themselves,
 * ShowAssist adds the assist later, and ClearRound closes the round once none of its phalanxes is
 * attacking. BattleRound carries the shown attack's number to the skills and the phalanxes.
 */
namespace Orvane.SLGPVP;

public partial class OrvSLGPVPBattle
{
    /// <summary>The assist begins when this fraction of the main attack's time has passed.</summary>
    private const float AssistAt = 0.9f;

    private readonly Queue<ShownAttack> mAttackRounds = [];
    private ShownAttack? mCurAttack;
    private float mCurARoundTime;
    private bool mAssistWaits;

    /// <summary>Seconds until the next attack is shown.</summary>
    private float mARWaitTime;

    /// <summary>Attacks so far, shown or not.</summary>
    private int mACount;

    /// <summary>The figures to keep when a fraction of the hit points is left: 0 only at 0.</summary>
    public static int ToLivedNum(int total, float p) => p == 0 ? 0 : Math.Max(1, (int)MathF.Round(total * p));

    /// <summary>Keeps an attack to be shown, if a figure falls in it.</summary>
    private void PushAttackRound(OrvSLGAttackRound record)
    {
        // Counted before the tests, since BattleRound takes this number and is compared with the
        // attack_round of skills: attacks left out leave gaps and don't shift the later numbers.
        mACount++;
        if (GetCamp4Slg(record.source) is not { } source || GetCamp4Slg(record.target) is not { } target
            || source.GetPhalax4Slg(record.sphalanx) is not { } attacker
            || target.GetPhalax4Slg(record.tphalanx) is not { } attacked)
            return;
        // An assist that isn't found is left null and doesn't keep the attack from being shown.
        OrvBattPhalanx? assist = record.sAssistPhalanx is null ? null : source.GetPhalax4Slg(record.sAssistPhalanx);
        if (LosesFigures(attacker, record.sCHPer4bbhurt) || LosesFigures(attacked, record.tCHPer4hurt)
            || LosesFigures(attacked, record.tCHPer4assistHurt))
            mAttackRounds.Enqueue(new(mACount, record, attacker, attacked, assist));
    }

    /// <summary>
    /// At least one whole figure must go. With 9 of 9 standing, 0.93 leaves 8.37, more than 8, so
    /// no; 0.88 leaves 7.92, so yes. A phalanx without figures never passes.
    /// </summary>
    private static bool LosesFigures(OrvBattPhalanx phalanx, float hp) =>
        hp * phalanx.TotalNum <= phalanx.GetLivedNum() - 1;

    /// <summary>Shows the attacks one after the other. False when there is nothing to show.</summary>
    private bool UpdateAttackRounds(float dt)
    {
        if (UpdateSkillRounds(dt))
            return true;
        if (mARWaitTime > 0)
        {
            mARWaitTime -= dt;
            return true;
        }
        if (mCurAttack is null)
        {
            if (!mAttackRounds.TryDequeue(out ShownAttack? next))
                return false;
            Show(next);
        }
        mCurARoundTime += dt;
        // When Attack finds nothing to show on either side, the round ends in the same call that
        // began it.
        if (!mCurAttack!.IsShowing)
            ClearRound();
        else if (mAssistWaits && mCurARoundTime >= AssistAt * AttackTime)
            ShowAssist(mCurAttack);
        return true;
    }

    /// <summary>Attack and counter-attack at once.</summary>
    private void Show(ShownAttack attack)
    {
        (int number, OrvSLGAttackRound record, OrvBattPhalanx source, OrvBattPhalanx target, _) = attack;
        BattleRound = number;
        mCurAttack = attack;
        (mCurARoundTime, mAssistWaits) = (0, true);
        PushHps(attack, OrvSLGPVPHpType.SourceBefore, OrvSLGPVPHpType.TargetBefore, OrvSLGPVPHpType.AssistBefore);
        // The number to keep is taken from the figures the target came with, not from those
        // standing: 0.4 of 9 is 3.6, so 4 stay.
        source.Attack(
            target, AttackTime, record.hurt, record.tCHPer4hurt, OrvSLGPVPHpType.Hit,
            ToLivedNum(target.TotalNum, record.tCHPer4hurt), false);
        // Attack only aims and fells nobody yet, so all of the target's standing figures take part
        // in the counter-attack.
        if (record.bbhurt != 0)
            target.Attack(
                source, AttackTime, record.bbhurt, record.sCHPer4bbhurt, OrvSLGPVPHpType.BeatenBack,
                ToLivedNum(source.TotalNum, record.sCHPer4bbhurt), false);
    }

    private void ShowAssist(ShownAttack attack)
    {
        // Cleared even when there is no assist, so this runs once a round.
        mAssistWaits = false;
        if (attack.Record.assistHurt != 0)
            attack.Assist?.Attack(
                attack.Target, AttackTime, attack.Record.assistHurt, attack.Record.tCHPer4assistHurt,
                OrvSLGPVPHpType.Hit, ToLivedNum(attack.Target.TotalNum, attack.Record.tCHPer4assistHurt), true);
    }

    private void ClearRound()
    {
        mARWaitTime = AttackRoundWaitTime;
        if (mCurAttack is not null)
            PushHps(
                mCurAttack, OrvSLGPVPHpType.SourceAfter, OrvSLGPVPHpType.TargetAfter, OrvSLGPVPHpType.AssistAfter);
        mCurAttack = null;
    }

    private static void PushHps(ShownAttack attack, int sourceType, int targetType, int assistType)
    {
        PushHp(attack.Source, sourceType, attack.Record.sCurHP);
        PushHp(attack.Target, targetType, attack.Record.tCurHP);
        if (attack.Assist is not null)
            PushHp(attack.Assist, assistType, attack.Record.asCurHP);
    }

    private static void PushHp(OrvBattPhalanx phalanx, int type, float hp) =>
        phalanx.Push(OrvSPMsgType.SMT_HP, phalanx.HpInfo(type, hp));

    /// <param name="Number">Its index among all attacks of the battle.</param>
    private sealed record ShownAttack(
        int Number, OrvSLGAttackRound Record, OrvBattPhalanx Source, OrvBattPhalanx Target, OrvBattPhalanx? Assist)
    {
        /// <summary>
        /// An assist that hasn't begun doesn't count, so it must start while the main attack still
        /// runs, and AssistAt has to stay below 1. With an AttackTime of 2 it starts at 1.8 and
        /// keeps the round open until about 3.8.
        /// </summary>
        public bool IsShowing => Source.isAttacking || Target.isAttacking || Assist is { isAttacking: true };
    }
}
