using static Orvane.ReadyFaildResultType;

namespace Orvane;

/// <summary>
/// Keeps a target and acts on it. Searches take two steps: a unit whose turn it is looks whether anybody is near, which is
/// cheap; only if so, the next tick searches for the best one.
/// </summary>
public abstract class ULA_Attack<TData>(OrvAIer aier, OrvAIBase? data) : ULA_Behaviour<TData>(aier, data)
    where TData : OrvLogicAIData, new()
{
    private static readonly int attackAnimation = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_ATTACK);

    protected readonly OrvUnitFilter.OrvUnitFiltParam mFParam = new();
    protected OrvQuadRect mRect;

    /// <summary>Whom this behaviour chose; others may set the unit's target too.</summary>
    protected OrvUnit? mEnemy;

    /// <summary>Which of the target's colliders is aimed at.</summary>
    protected OrvCollider? mEnemyCollider;

    /// <summary>The team that the unit came with.</summary>
    protected int mSourceTeamID = -1;

    private int mPreTeamID = -1;
    private fInt mMaxAttackRange = -1;

    /// <summary>The longest reach of the unit's weapons; -1 without any.</summary>
    public fInt MaxAttackRange
    {
        get
        {
            if (mMaxAttackRange >= 0)
                return mMaxAttackRange;
            foreach (IOrvSkillOperator skill in Attribute.SkillOperators)
            {
                if (skill.GetData() is OrvSkillWeaponData weapon)
                    mMaxAttackRange = fInt.Max(mMaxAttackRange, weapon._wAttackRange);
            }
            return mMaxAttackRange;
        }
    }

    protected OrvUnitFilter Filter => Unit.UnitMgr.Filter;

    public override void Update(float _dt)
    {
        if (!Attribute.EnableAttackState.BCurValue)
            return;
        int team = Attribute.TeamID;
        if (mSourceTeamID < 0)
            mSourceTeamID = team;
        if (team != mPreTeamID)
        {
            mEnemy = null;
            DropTarget();
            mPreTeamID = team;
        }
        S_USearchingForEnemy(_dt);
        S_USearchingForSkill(_dt);
    }

    public virtual void S_USearchingForEnemy(float _dt)
    {
        if (!Attribute.HadNearbyEnemy && !Attribute.NeedSearchEnemy)
            return;
        fInt side = Attribute.BuffVision.FCurValue * 2;
        mRect = new(Unit.CurPos.x, Unit.CurPos.z, side, side);
        if (Attribute.HadNearbyEnemy)
        {
            Attribute.HadNearbyEnemy = false;
            mEnemy = FindEnemy();
            if (mEnemy is not null)
                (Attribute.EnemyTarget, mEnemyCollider) = (mEnemy, null);
        }
        else if (!CheckEnemyVaild())
        {
            CheckNearSreachEnemy();
        }
    }

    /// <summary>Faces the target and fires, or goes after it.</summary>
    public abstract void S_USearchingForSkill(float _dt);

    /// <summary>Whether the target may stay.</summary>
    public abstract bool CheckEnemyVaild();

    public void CheckNearSreachEnemy()
    {
        Attribute.HadNearbyEnemy = GetNearState() != 0;
        Attribute.NeedSearchEnemy = false;
    }

    /// <summary>Not 0 when there is a unit to search for.</summary>
    public abstract int GetNearState();

    protected abstract OrvUnit? FindEnemy();

    /// <summary>Goes after a target that a weapon can't hit, or gives it up. False: the other weapons needn't try.</summary>
    protected abstract bool KeepUp(ReadyFaildResultType missing, float _dt);

    protected static bool IsOutOfReach(ReadyFaildResultType missing) => (missing & RFRT_FAILD_DIS) != 0;

    protected void DropTarget() => (Attribute.EnemyTarget, mEnemyCollider) = (null, null);

    /// <summary>Fires one weapon at a point of the ground.</summary>
    protected void Launch(int index, fVector3 aim)
    {
        Attribute.SkillOperators[index].Launch(Unit, Unit.CurPos, aim, Unit.mTargetDir, index, Attribute.EnemyTarget);
        if (Soldier is { } soldier)
            soldier.AdvancedAnimState = attackAnimation;
    }

    /// <summary>Fires whatever is ready, in order, until a weapon is found busy.</summary>
    protected void LaunchAll(fVector3 aim)
    {
        List<IOrvSkillOperator> skills = Attribute.SkillOperators;
        for (int i = 0; i < skills.Count && skills[i].isDone(); i++)
        {
            if (Readiness(i, default) == RFRT_SUCCEED)
                Launch(i, aim);
        }
    }

    /// <summary>Fires the weapons that reach the target; for the others, <see cref="KeepUp"/> decides.</summary>
    protected void FireInReach(fVector3 aim, fInt distance, float _dt)
    {
        List<IOrvSkillOperator> skills = Attribute.SkillOperators;
        for (int i = 0; i < skills.Count && skills[i].isDone(); i++)
        {
            ReadyFaildResultType missing = Readiness(i, distance);
            if (missing == RFRT_SUCCEED)
            {
                if (!Brace())
                    return;
                Launch(i, aim);
            }
            else if (Soldier is not null && !KeepUp(missing, _dt))
            {
                return;
            }
        }
    }

    private ReadyFaildResultType Readiness(int weapon, fInt distance) => Attribute.SkillOperators[weapon].isReady(
        distance, IOrvSkillOperator.ShootType, Attribute.BuffAttackRadiuss[weapon].FCurValue);

    /// <summary>Units stop to fire, and soldiers brace themselves before they do. False: not yet.</summary>
    private bool Brace()
    {
        if (Soldier is not { } soldier)
            return true;
        soldier.AttackState = true;
        soldier.StopMove();
        return Unit.UnitType != OrvUnitType.SUT_SOLDIER || soldier.mIsStandby;
    }
}
