/*
 * Picks a unit's enemy, keeps or drops it, and turns and fires at it. S_USearchingForEnemy takes a
 * target forced by a buff before any that FindEnemy would find, and CheckEnemyVaild judges it.
 * S_USearchingForSkill then aims, and whether it may fire depends on Turn for units with a mover,
 * on TurnStandingGun for those without, and on nothing more for buildings. KeepUp decides between
 * following, waiting and dropping the target. EnemyTarget, mEnemy and mEnemyCollider describe one
 * choice and must change together.
 */
using Engine;
using static Orvane.ULA_NormalAttack_Data;

namespace Orvane;

/// <summary>Fights: chooses an enemy, turns to it and fires. Whoever walks the unit waits while it has a target.</summary>
public class ULA_NormalAttack(OrvAIer aier, OrvAIBase? data) : ULA_Attack<ULA_NormalAttack_Data>(aier, data)
{
    /// <summary>The unit row's ways of turning to a target.</summary>
    private const int ART_ROTATE_DIR = 1;

    private const int ART_ROTATE_TARGET = 2;

    /// <summary>The army and the class of building whose hits may splash.</summary>
    private const int SplashArmy = 5;

    private const int SplashBuilding = 200;

    private static readonly fInt SplashArea = 2;
    private static readonly fInt OneDegree = 1;

    /// <summary>Seconds that a carrier keeps a target out of reach, once in its life.</summary>
    private const float CarrierPatience = 0.25f;

    private readonly OrvUnitFilter.OrvUnitFiltParam mSFiltParam = new();
    /// <summary>
    /// Below 0 until a target is first out of reach. It is not set back afterwards.
    /// </summary>
    private float mCarrierAttackMovedTime = -1;

    private bool IsPointFire => Attribute.BuffPointFireState.BCurValue && Unit.UnitMgr.PointFireTargets.Count > 0;

    public override void S_USearchingForEnemy(float _dt)
    {
        // The forced target is put in place before the check, because CheckEnemyVaild judges the
        // fields and takes no argument. If it fails, both EnemyTarget and mEnemy end up null.
        if (ForcedTarget() is not { } forced)
        {
            base.S_USearchingForEnemy(_dt);
            return;
        }
        (Attribute.EnemyTarget, mEnemy, mEnemyCollider) = (forced, forced, null);
        if (!CheckEnemyVaild())
            Attribute.EnemyTarget = null;
        mEnemy = Attribute.EnemyTarget;
    }

    /// <summary>
    /// True keeps the present state, false rejects the target. NeedSearchEnemy is cleared only at
    /// the very end, so a rejected target leaves it as it was.
    /// </summary>
    public override bool CheckEnemyVaild()
    {
        if (Attribute.mIsDead)
            return true;
        if (mEnemy is null || mEnemy.UnitAttribute.mIsDead)
            return false;
        // Only units that follow their target have this limit, twice the attack range: for a range
        // of 5 the squared distance may reach 100. It ends a chase.
        if (Values.CloseEnemyType == (int)CEType.CET_ATTACK_TRACK &&
            (mEnemy.CurPos - Unit.CurPos).sqrMagnitude > 4 * (MaxAttackRange * MaxAttackRange))
            return false;
        if (Attribute.EnemyTarget is { } target)
        {
            if (!IsInArc(target))
                return false;
            if (target.uTeamId == Attribute.TeamID)
            {
                DropTarget();
                return false;
            }
        }
        else
        {
            (mEnemy, mEnemyCollider) = (null, null);
        }
        // A unit that was turned to such a team looks for enemies at each of its turns.
        if (Attribute.TeamID is >= 10 and <= 19 && Attribute.TeamID != mSourceTeamID)
            return false;
        Attribute.NeedSearchEnemy = false;
        return true;
    }

    public override int GetNearState()
    {
        mFParam.Reset();
        mFParam.AddFP_FiltEnemy(Attribute.TeamID, true).AddFP_Source(Unit);
        Filter.ClearTmpObj();
        SearchFiltFunc filter = Filter.SfBaseFunc;
        filter.Init(mFParam);
        int state = 0;
        if (filter.EnemyTeamIDs is { } teams)
        {
            // The first team with a state other than 0 decides; later teams are not looked at.
            for (int i = 0; i < teams.Count && state == 0; i++)
                state = Root.SpaceList.GetTeamRectState(teams[i], mRect, filter);
        }
        else
        {
            state = Root.SpaceList.GetTeamRectState(filter.TeamID, mRect, filter);
        }
        // The filter belongs to the shared Filter object, so what Init put in is taken out again
        // before anyone else uses it.
        filter.Clear();
        return state;
    }

    public override void S_USearchingForSkill(float _dt)
    {
        if (Attribute.EnemyTarget is not { } target || target.UnitAttribute.mIsDead)
        {
            (mEnemy, mEnemyCollider) = (null, null);
            return;
        }
        if (Attribute.InFrieState.BCurValue)
        {
            // The target is kept, so the unit can go on with it once the state ends.
            StopFighting();
            return;
        }
        // Chosen once per target and kept until it is cleared, even if another collider becomes
        // the nearest meanwhile.
        mEnemyCollider ??= target.UnitAttribute.GetNearestCollider(Unit.CurPos);
        // A target without a collider is aimed at by its position, at height 0.
        fVector3 aim = mEnemyCollider?.Bound.CenterPoint ?? new(target.CurPos.x, default, target.CurPos.z);
        fVector3 way = aim - Unit.CurPos;
        fVector3 direction = way.normalized;
        fInt distance = way.sqrMagnitude;
        if (Soldier is not { } soldier)
        {
            Unit.SetTargetDir(direction, false);
            FireInReach(aim, distance, _dt);
        }
        else if (soldier.Mover is not { } mover)
        {
            // Without a mover the unit can't close in, so facing the target is the one condition
            // checked here before it launches.
            if (TurnStandingGun(soldier.UnitData, direction, distance))
                LaunchAll(aim);
        }
        else if (Turn(soldier, mover, direction, distance, _dt))
        {
            FireInReach(aim, distance, _dt);
        }
    }

    /// <summary>A unit near the target, for units whose hits splash: each of them, and null, is equally likely.</summary>
    public OrvUnit? GetSplashEnemy()
    {
        bool splashes = Soldier is { } soldier
            ? soldier.UnitData._unitArmyType == SplashArmy
            : Attribute.GetAttType() == SplashBuilding;
        if (!splashes || Attribute.EnemyTarget is not { } target)
            return null;
        var area = new OrvQuadRect(target.CurPos.x, target.CurPos.z, SplashArea, SplashArea);
        mSFiltParam.Reset();
        mSFiltParam.AddFP_FiltEnemy(Attribute.TeamID, true);
        if (Filter.SearchCollidersEx(area, mSFiltParam) is not { } near)
            return null;
        // Range includes its upper bound: with 3 near, 0 to 3 can be drawn, and 3 stands for null.
        // An empty list gives 0, which is null too.
        int drawn = Root.Random.Range(0, near.Count);
        return drawn == near.Count ? null : near[drawn].HoldObj;
    }

    protected override OrvUnit? FindEnemy()
    {
        List<int>? first = Values.Prioritys;
        // Buildings search once, within their arc, and don't fall back to other classes when the
        // priority classes yield nothing.
        if (Soldier is null)
        {
            Look(first).AddFP_ActiveShield(true).AddFP_FiltAngle(AttackArc);
            return Filter.SearchNearsetUnit(mRect, mFParam);
        }
        OrvUnit? found = FindEnemy(first);
        // The second search drops the class filter. It is skipped if there was no such filter, as
        // it would repeat the first, and for CET_ONLY_PRIORITY_ATTACK, whose 3 is above
        // CET_ATTACK_TRACK.
        return found is null && first is not null && Values.CloseEnemyType <= (int)CEType.CET_ATTACK_TRACK
            ? FindEnemy(null)
            : found;
    }

    /// <summary>
    /// Reads mBuildAttribute without a null check, so callers must first make sure that Soldier is
    /// null.
    /// </summary>
    private fInt AttackArc => Unit.mBuildAttribute!.DefenseData._unitDefenseAttackAngle;

    /// <summary>Whom a buff makes the unit attack.</summary>
    private OrvUnit? ForcedTarget()
    {
        // Point fire goes before bait: a unit under both attacks the nearest of PointFireTargets.
        if (IsPointFire)
        {
            mFParam.Reset();
            return Filter.SearchNearsetUnit(Unit.UnitMgr.PointFireTargets, mFParam.AddFP_Source(Unit));
        }
        return Attribute.BaitState.BCurValue && Unit.BaitTarget is { IsGone: false } bait
            ? bait
            : null;
    }

    private OrvUnit? FindEnemy(List<int>? classes)
    {
        Look(classes);
        float least = Soldier!.UnitData._unitAttackMinRange;
        // A unit with a minimum range takes the farthest enemy, others the nearest.
        return least > 0
            ? Filter.SearchFarthestUnit(mRect, mFParam.AddFP_MinRange(least))
            : Filter.SearchNearsetUnit(mRect, mFParam.AddFP_ActiveShield(true));
    }

    private OrvUnitFilter.OrvUnitFiltParam Look(List<int>? classes)
    {
        // mFParam is shared by the searches, so it must be emptied first or conditions of the last
        // one would remain.
        mFParam.Reset();
        return mFParam.AddFP_FiltEnemy(Attribute.TeamID, true).AddFP_Source(Unit).AddFP_UnitFiltTypes(classes);
    }

    /// <summary>Buildings reach only what lies in front of them.</summary>
    private bool IsInArc(OrvUnit target)
    {
        if (Soldier is not null)
            return true;
        // By way of floats: the last digits decide at the edge, and every client must compute them the same.
        Vector3 direction = (target.CurPos - Unit.CurPos).normalized;
        return fVector3.InAngle(Unit.mCurDir, direction, AttackArc);
    }

    private bool IsInFirstRange(fInt distance)
    {
        // Without such a radius no distance counts as inside, so carriers that turn only their gun
        // needn't face the target to fire.
        if (Attribute.BuffAttackRadiuss.Count == 0)
            return false;
        fInt range = Attribute.BuffAttackRadiuss[0].FCurValue;
        return distance < range * range;
    }

    /// <summary>False while a carrier that can't move doesn't face its target.</summary>
    private bool TurnStandingGun(OrvUnitData row, fVector3 direction, fInt distance)
    {
        if (Unit.UnitType != OrvUnitType.SUT_CARRIER)
            return true;
        if (row._unitAttackRotateType == ART_ROTATE_TARGET)
        {
            // Inside the first range the gun must point at the target within one degree; beyond it
            // the carrier may fire as it stands.
            if (!fVector3.InAngle(Unit.mTargetDir, direction, OneDegree))
                return !IsInFirstRange(distance);
            Unit.SetTargetDir(direction, false);
        }
        else if (row._unitAttackRotateType == ART_ROTATE_DIR &&
            !fVector3.InAngle(Unit.mTargetDir, direction, row._unitAttackAngle))
        {
            Unit.SetTargetDir(Unit.mCurDir, false);
            return false;
        }
        return true;
    }

    /// <summary>Soldiers face their target at once, carriers take their time. False while one turns.</summary>
    private bool Turn(OrvSoldierAttribute soldier, OrvUnitMove mover, fVector3 direction, fInt distance, float _dt)
    {
        if (Unit.UnitType == OrvUnitType.SUT_SOLDIER)
        {
            // A moving soldier keeps the direction of its walk, yet may fire all the same.
            if (!mover.isMoving)
                Unit.SetCurDir(direction, false);
            return true;
        }
        OrvUnitData row = soldier.UnitData;
        if (row._unitAttackRotateType == ART_ROTATE_TARGET)
        {
            if (fVector3.InAngle(Unit.mTargetDir, direction, OneDegree))
            {
                Unit.SetTargetDir(direction, false);
                return true;
            }
            if (!IsInFirstRange(distance))
                return true;
            // Here _unitAttackAngle is a speed: how far the tip of the direction vector moves in a
            // second. A value of 2 and a tick of 0.1 give a step of 0.2. The floor of 0.1 keeps a
            // gun with a value of 0 turning.
            float step = Math.Max(row._unitAttackAngle, 0.1f) * _dt;
            Unit.SetTargetDir(Vector3.MoveTowards(Unit.mTargetDir, direction, step), true);
            soldier.StopMove();
            return false;
        }
        if (row._unitAttackRotateType == ART_ROTATE_DIR &&
            !fVector3.InAngle(Unit.mTargetDir, direction, row._unitAttackAngle))
        {
            // A share of the angle still left, not a fixed step: RotationSpeed 100, MoveSpeed 5
            // and a tick of 0.1 give 0.1, a tenth. The turn slows as it nears the target and ends
            // once _unitAttackAngle is met.
            float fraction = mover.RotationSpeed * _dt * 0.01f * mover.MoveSpeed * 0.2f;
            Unit.SetCurDir(Vector3.Slerp(Unit.mTargetDir, direction, fraction), true);
            // The gun is fixed to the body for this kind, so its direction follows; the next
            // tick's test and turn start from it.
            Unit.SetTargetDir(Unit.mCurDir, false);
            return false;
        }
        return true;
    }

    protected override bool KeepUp(ReadyFaildResultType missing, float _dt)
    {
        OrvSoldierAttribute soldier = Soldier!;
        soldier.AttackState = false;
        bool isOutOfReach = IsOutOfReach(missing);
        // Point fire makes even units that don't normally follow go after their target.
        if (Values.CloseEnemyType == (int)CEType.CET_ATTACK_TRACK || IsPointFire)
        {
            if (isOutOfReach && Attribute.EnemyTarget is { } target)
                soldier.Move2Point(target.CurPos);
            else
                soldier.StopMove();
            return true;
        }
        if (Unit.UnitType == OrvUnitType.SUT_SOLDIER)
        {
            // Other soldiers don't wait: whatever was missing, the target goes and the result is
            // false.
            DropTarget();
            return false;
        }
        soldier.StopMove();
        if (isOutOfReach && Attribute.EnemyTarget is not null)
        {
            // With ticks of 0.1 the sum reaches 0.3 in the third and the target is dropped. As the
            // sum stays, a later target is dropped in its first tick out of reach.
            mCarrierAttackMovedTime = Math.Max(mCarrierAttackMovedTime, 0) + _dt;
            if (mCarrierAttackMovedTime >= CarrierPatience)
                DropTarget();
        }
        return true;
    }

    private void StopFighting()
    {
        if (Soldier is not { } soldier)
            return;
        soldier.AttackState = false;
        soldier.StopMove();
    }
}
