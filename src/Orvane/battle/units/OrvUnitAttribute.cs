using static Orvane.OrvDefineSkillTypes;

namespace Orvane.Unit;

/// <summary>
/// What changes about a unit in the fight: its team, hit points, weapons, buffs and target. Skills reach a unit only
/// through it.
/// </summary>
public partial class OrvUnitAttribute
{
    private const float LandingTime = 4;
    private const string ArmyBattleTag = "SLGPVP";

    /// <summary>For scripts alone.</summary>
    public static int SearchEnemyCount;

    /// <summary>The team without buffs; <see cref="TeamID"/> counts.</summary>
    public int mTeamID = -1;

    /// <summary>What views show, as a value of <see cref="OrvUnitAnimState"/>.</summary>
    public int AnimState;

    public fInt StateTime;
    public fInt StateDuration;

    /// <summary>The manager allows a search for enemies in this tick; whoever searches takes it away.</summary>
    public bool NeedSearchEnemy;

    /// <summary>A unit to attack, or to heal, is near: the next tick searches for it.</summary>
    public bool HadNearbyEnemy;

    public OrvUnit? EnemyTarget;
    public bool mIsDead;
    public fInt mHP;
    public fInt mMaxHp;
    public bool IgnoreHurt;
    public fInt DodgeProbability;
    public fInt CriticalProbability;
    public readonly OrvUnitMsg mSer2CliMsg = new();

    /// <summary>Every weapon was ready after the last update.</summary>
    public bool mSkillAllDone = true;

    /// <summary>The unit is being born or landing: it can't be attacked and stands still.</summary>
    public bool mEnableBornState;

    /// <summary>Null in a bare attribute, like the root.</summary>
    protected readonly OrvUnit mUnit = null!;

    protected readonly OrvRoot mRoot = null!;
    protected OrvULogic? mLogicAI;

    private readonly List<IOrvSkillOperator> mSkillOperators = [];

    /// <summary>Reports what buffs do. It is the unit's for good, not the pool's.</summary>
    private readonly OrvHitInfo mBuffHurtInfo = new();

    private fInt mOldHp;
    private fInt mBornTime;
    private OrvUnitAnimState mBornState;
    private bool mImmediatelySync;
    private bool mIsPointFileTarget;

    /// <param name="unit">Null makes a bare attribute, which holds values for a script and takes no part in a battle.</param>
    public OrvUnitAttribute(OrvUnit? unit, UnitParam param)
    {
        if (unit is null)
            return;
        mUnit = unit;
        mRoot = unit.Mgr!.GetRoot();
        unit.CurPos = param.pos;
        unit.SetCurDir(param.dir, true);
        unit.SetTargetDir(unit.mCurDir, false);
        mTeamID = param.teamid;
        mBornTime = param.born;
        mEnableBornState = mBornTime > 0;
    }

    /// <summary>The team that the unit fights for now; a buff may turn it.</summary>
    public int TeamID => mTeamState?.ICurValue ?? mTeamID;

    /// <summary>What the player's side brings into the whole battle. The opponent in a duel doesn't know it.</summary>
    protected OrvBattleBonus? BattleBonus =>
        mRoot?.Battle is { IsLockStep: false } battle ? battle.startInfo?.battleBonus : null;

    public bool IsDead => mIsDead;
    public float HP => (float)mHP;
    public float MaxHp => (float)mMaxHp;
    public bool IsGood => mHP >= mMaxHp;
    public OrvULogic? Logic => mLogicAI;
    public List<IOrvSkillOperator> SkillOperators => mSkillOperators;
    public bool isBornState => mEnableBornState;

    /// <summary>What the unit shows while it is being born.</summary>
    public OrvUnitAnimState MBornState
    {
        get => mBornState;
        set => mBornState = value;
    }

    /// <summary>The class by which others choose their targets.</summary>
    public virtual int GetAttType() => 0;

    public virtual int GetAttackWeight() => 0;

    public void InitHp(float max_hp)
    {
        mMaxHp = max_hp;
        mHP = mOldHp = mMaxHp;
    }

    public void SetHp(fInt hp) => mHP = hp;

    /// <summary>The first step of a tick: false when the unit is dead, or dies now.</summary>
    public bool UpdateLiving(float _dt)
    {
        if (mIsDead)
            return false;
        ApplyBuffHurt();
        if (mHP <= 0)
        {
            mHP = default;
            Dead();
            return false;
        }
        if (mOldHp != mHP)
        {
            OnHpChange();
            mOldHp = mHP;
        }
        return true;
    }

    /// <summary>Everything but movement. False keeps the unit from moving.</summary>
    public virtual bool Update(float _dt)
    {
        UpdateBornState(_dt);
        UpdateSkill(_dt);
        UpdateAI(_dt);
        return UpdateUnitAttribute(_dt);
    }

    public virtual bool UpdateUnitAttribute(float _dt)
    {
        UpdatePointFileTarget();
        UpdateUnit_EnemyTarget(_dt);
        return !mEnableBornState;
    }

    public virtual void UpdateUnit_EnemyTarget(float _dt)
    {
        if (EnemyTarget is { IsGone: true })
            EnemyTarget = null;
    }

    public void UpdateBornState(float _dt)
    {
        if (!mEnableBornState)
        {
            if (!mLandingState.BCurValue)
                return;
            (mEnableBornState, mBornState, mBornTime) = (true, OrvUnitAnimState.SUAS_LANDING, LandingTime);
        }
        mBornTime -= (fInt)_dt;
        if (mBornTime > 0)
            return;
        mEnableBornState = false;
        AnimStateToIdle(OrvUnitAnimState.SUAS_None);
    }

    public void UpdateSkill(float _dt)
    {
        if (mSkillOperators.Count == 0)
            return;
        mSkillAllDone = true;
        fInt time = _dt;
        foreach (IOrvSkillOperator skill in mSkillOperators)
        {
            skill.Update(time);
            mSkillAllDone &= skill.isDone();
        }
    }

    public void UpdateAI(float _dt)
    {
        if (mActiveAIState.BCurValue)
            mLogicAI?.Update(_dt);
    }

    /// <summary>Takes damage, or heals when it is below 0. Hit points may fall below 0 until the next tick.</summary>
    public void Hurt(fInt hurt)
    {
        if (mRoot.IgnoreHurt || IgnoreHurt)
        {
            // An army battle counts the hurt elsewhere, but must be notified.
            if (mUnit.Tag == ArmyBattleTag)
                mUnit.UnitMgr.OnUnitHurt(mUnit, (float)hurt);
            return;
        }
        if (hurt > 0 && mIgnoreHurtState.BCurValue)
            return;
        hurt = PassShield(hurt - hurt * mHurtFactor.FCurValue);
        mHP = fInt.Min(mHP - hurt, mMaxHp);
        mUnit.UnitMgr.OnUnitHurt(mUnit, (float)hurt);
    }

    public void Dead()
    {
        if (mIsDead)
            return;
        UnlockSpace();
        RemoveQuadSpace();
        EnemyTarget = null;
        mIsDead = true;
        Inavtice();
        OnDead();
    }

    /// <summary>
    /// Brings a dead unit back, in the tick of its death at the latest. Its hit points and colliders are the caller's to
    /// give.
    /// </summary>
    public void Revive()
    {
        if (!mIsDead)
            return;
        OnRevive();
        mIsDead = false;
        EnemyTarget = null;
        AnimStateToIdle(OrvUnitAnimState.SUAS_None);
        foreach (IOrvSkillOperator skill in mSkillOperators)
            skill.Reset();
        Active();
    }

    public virtual void OnDead()
    {
        ClearAllBuff();
        foreach (IOrvSkillOperator skill in mSkillOperators)
            skill.OnSelfdestruct(mUnit);
    }

    public virtual void OnRevive()
    {
    }

    public virtual void OnHpChange()
    {
    }

    /// <param name="source">What the unit showed before.</param>
    public virtual void AnimStateToIdle(OrvUnitAnimState source) =>
        AnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_IDLE);

    public virtual void Active() => mLogicAI?.AIer.ActiveAI();

    public virtual void Inavtice() => mLogicAI?.AIer.InactiveAI();

    public virtual void Destroy()
    {
        RemoveQuadSpace();
        ReleaseBuffCaches();
        mLogicAI?.Destroy();
        mLogicAI = null;
    }

    /// <summary>Keeps the manager's list of marked targets up to date.</summary>
    public void UpdatePointFileTarget()
    {
        if (mBuffPointFireTarget.BCurValue == mIsPointFileTarget)
            return;
        mIsPointFileTarget = !mIsPointFileTarget;
        if (mIsPointFileTarget)
            mUnit.UnitMgr.AddPointFireTarget(mUnit);
        else
            mUnit.UnitMgr.RemovePointFireTarget(mUnit);
    }

    /// <summary>The manager has emptied its list itself.</summary>
    public void _ResetPointFileTargetState() => mIsPointFileTarget = false;

    /// <summary>Gives the unit each weapon of a row's string.</summary>
    public void AddWeaponSkill(string? weapons, OrvUnitBonus? bonus)
    {
        if (mRoot?.TableMgr.GetTable<OrvSkillWeaponData>() is not { } table)
            return;
        foreach (int id in OrvRowText.Integers(weapons))
        {
            if (id <= 0 || table.GetData(id) is not { } row)
                continue;
            row = bonus?.Apply2WeaponData(row) ?? row;
            mBuffAttackRadiuss.Add(Slot(BuffAffectType.BAT_UNIT_ATTACK_RADIUS + mSkillOperators.Count, row._wAttackRange));
            mSkillOperators.Add(new OrvSkillWeaponOperator(row, mUnit));
        }
    }

    /// <summary>Applies what buffs have gathered since the last tick.</summary>
    private void ApplyBuffHurt()
    {
        fInt hurt = mBuffHurt.FCurValue;
        if (hurt == 0)
            return;
        Hurt(hurt);
        mBuffHurtInfo.Hurt = (float)hurt;
        UpdateHitinfoMsg(null, mBuffHurtInfo);
        mBuffHurt.Reset();
    }

    /// <summary>What the shield lets through. Healing makes it stronger.</summary>
    private fInt PassShield(fInt hurt)
    {
        fInt shield = mHPShield.FCurValue;
        if (shield == 0)
            return hurt;
        fInt left = shield - hurt;
        mHPShield.Set(fInt.Max(left, default));
        return left < 0 ? -left : default;
    }
}
