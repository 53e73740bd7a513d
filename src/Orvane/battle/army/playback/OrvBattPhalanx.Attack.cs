using Engine;

namespace Orvane.SLGPVP;

public partial class OrvBattPhalanx
{
    private OrvBattPhalanx? mTargetPhalanx;

    /// <summary>The figures that the target keeps at the end of the attack.</summary>
    private int mTargetNeedLivedNum;

    private float mAttackTime;
    private float mAttackTotalTime;

    /// <summary>What the first shot reports; null once it is reported.</summary>
    private OrvSLGPVPHpInfo? mHpToShow;

    private long mHurt;
    private bool mIsAssist;
    private bool mShowRestraint;

    /// <summary>All figures look for something new to aim at.</summary>
    private bool mResetUnitState;

    /// <summary>An attack is being shown.</summary>
    public bool isAttacking { get; private set; }

    private int Restraint =>
        OrvSLGCamp.PT2RestraintRelation(mPhalanx.RestraintClass, mTargetPhalanx!.mPhalanx.RestraintClass);

    /// <summary>
    /// Shows an attack on another phalanx, of which only so many figures stay. Nothing is shown when it has no more to lose.
    /// </summary>
    /// <param name="hp">The fraction of its hit points that the target has left.</param>
    /// <param name="attack_type">How the loss is announced, a value of <see cref="OrvSLGPVPHpType"/>.</param>
    public void Attack(
        OrvBattPhalanx phalanx, float attack_time, long hurt, float hp, int attack_type, int need_lived_num,
        bool isAssist)
    {
        int living = phalanx.GetLivedNum();
        if (living == 0 || living == need_lived_num)
            return;
        mTargetPhalanx = phalanx;
        mTargetNeedLivedNum = need_lived_num;
        (mAttackTime, mAttackTotalTime) = (0, attack_time);
        (mHurt, mIsAssist) = (hurt, isAssist);
        mHpToShow = phalanx.HpInfo(attack_type, hp);
        mShowRestraint = true;
        if (!isAttacking)
            mBattle.OnHurtCallBack += OnHurt;
        isAttacking = true;
        Aim(phalanx);
    }

    public void Update(float dt)
    {
        if (mBattle.BattleRound == 1 && mPhalanx.PhalanxType == OrvSLGPhalanx.Tank)
            KeepInLine();
        if (!isAttacking)
        {
            UpdateIdle(dt);
            return;
        }
        mResetUnitState = true;
        mAttackTime += dt;
        if (mAttackTime >= mAttackTotalTime)
        {
            ClearAttack();
            return;
        }
        foreach (OrvBattFigure? figure in mFigures)
            if (figure is not null)
                UpdateAttack(figure, dt);
    }

    /// <summary>Ends the attack: the target's figures fall to the number that it keeps.</summary>
    public void ClearAttack()
    {
        mTargetPhalanx?.DeadUnit4Num(mTargetPhalanx.GetLivedNum() - mTargetNeedLivedNum);
        mTargetPhalanx = null;
        mHpToShow = null;
        isAttacking = mShowRestraint = false;
        mBattle.OnHurtCallBack -= OnHurt;
        foreach (OrvBattFigure? figure in mFigures)
            figure?.Target = null;
    }

    internal OrvSLGPVPHpInfo HpInfo(int type, float hp) =>
        new(type, mPhalanx.IsDefend > 0, mPhalanx.PhalanxType == OrvSLGPhalanx.Tank, hp);

    /// <summary>Spreads the figures over those of the target and has them fire at different times.</summary>
    private void Aim(OrvBattPhalanx target)
    {
        OrvBattFigure[] targets = [.. target.mFigures.OfType<OrvBattFigure>()];
        for (int i = 0; i < mFigures.Length; i++)
        {
            if (mFigures[i] is not { } figure)
                continue;
            figure.Target = targets[i % targets.Length].Unit;
#pragma warning disable RS0030 // The playback is only a show: the resolver has decided the result, and no peer computes the scatter.
            figure.AttackDelay = GameRandom.Range(0f, 1f);
#pragma warning restore RS0030
            foreach (IOrvSkillOperator weapon in figure.Unit.UnitAttribute.SkillOperators)
                weapon.Reset();
        }
    }

    private void UpdateAttack(OrvBattFigure figure, float dt)
    {
        if (figure.AttackDelay > 0)
        {
            figure.AttackDelay -= dt;
            return;
        }
        figure.Mover?.Stop();
        if (figure.Target is not { } target || !figure.Face((target.CurPos - figure.Unit.CurPos).normalized))
            return;
        List<IOrvSkillOperator> weapons = figure.Unit.UnitAttribute.SkillOperators;
        for (int i = 0; i < weapons.Count; i++)
        {
            if (!weapons[i].isDone())
                continue;
            Announce();
            figure.Launch(i, target.CurPosV3, target);
        }
    }

    /// <summary>The first shot of an attack reports the attack's effect.</summary>
    private void Announce()
    {
        int restraint = Restraint;
        if (restraint > 0 && mShowRestraint)
        {
            mShowRestraint = false;
            Push(OrvSPMsgType.SMT_RESTRAINT, restraint * mPhalanx.PhalanxType);
        }
        if (mHpToShow is null)
            return;
        mTargetPhalanx!.Push(OrvSPMsgType.SMT_HP, mHpToShow);
        mTargetPhalanx.Push(OrvSPMsgType.SMT_SCORE, new OrvSLGPVPHurtInfo(mHurt, restraint));
        mBattle.PushCampHps(mIsAssist);
        mHpToShow = null;
    }

    /// <summary>Any shown unit was hit. It falls if it is the target's and the target still has one too many.</summary>
    private void OnHurt(OrvUnit unit, float hurt)
    {
        if (mTargetPhalanx is not { } target)
            return;
        int restraint = Restraint;
        if (restraint < 0 && mShowRestraint)
            target.Push(OrvSPMsgType.SMT_RESTRAINT, restraint * target.mPhalanx.PhalanxType);
        if (target.GetLivedNum() > mTargetNeedLivedNum)
            target.DeadUnit(unit);
    }

    internal void Push(OrvSPMsgType type, object param) => mBattle.PushMsg(new(mPos, mForward, type, param));

    /// <summary>While the armies meet, tanks don't step round others.</summary>
    private void KeepInLine()
    {
        foreach (OrvBattFigure? figure in mFigures)
            figure?.Mover?.EnableTry = false;
    }
}
