/*
 * Keeps a medic busy with a wounded soldier of its own team. FindEnemy picks the patient,
 * CheckEnemyVaild decides whether it is kept, S_USearchingForSkill aims at one of its colliders
 * and fires, and KeepUp walks after it when it is out of reach. The choice lives in
 * Attribute.EnemyTarget, mEnemy and mEnemyCollider, which have to agree, and Look refills mFParam
 * before a search.
 */
namespace Orvane;

/// <summary>Looks after wounded soldiers: chooses one as the unit's target, goes there and fires what heals.</summary>
public class ULA_HealerAttack(OrvAIer aier, OrvAIBase? data) : ULA_Attack<ULA_HealerAttack_Data>(aier, data)
{
    public override void S_USearchingForEnemy(float _dt)
    {
        // FindEnemy reads Soldier without a null check, so a unit without one must not get as far
        // as a search.
        if (Soldier is not null)
            base.S_USearchingForEnemy(_dt);
    }

    public override bool CheckEnemyVaild()
    {
        if (Attribute.mIsDead)
            return true;
        // Both sides are squared: with a MaxAttackRange of 3 the patient is given up beyond 36,
        // which is 6 units away or twice the range.
        if (mEnemy is null || mEnemy.UnitAttribute.IsGood ||
            (mEnemy.CurPos - Unit.CurPos).sqrMagnitude > 4 * (MaxAttackRange * MaxAttackRange))
            return false;
        if (Attribute.EnemyTarget is null)
        {
            (mEnemy, mEnemyCollider) = (null, null);
        }
        else if (Attribute.EnemyTarget.uTeamId != Attribute.TeamID)
        {
            DropTarget();
            return false;
        }
        if (Attribute.TeamID is >= 10 and <= 19 && Attribute.TeamID != mSourceTeamID)
            return false;
        Attribute.NeedSearchEnemy = false;
        return true;
    }

    /// <summary>Whether any soldier of the team is near; the search then sees who is wounded.</summary>
    public override int GetNearState()
    {
        Look();
        Filter.ClearTmpObj();
        SearchFiltFunc filter = Filter.SfBaseFunc;
        filter.Init(mFParam);
        int state = Root.SpaceList.GetTeamRectState(Attribute.TeamID, mRect, filter);
        filter.Clear();
        return state;
    }

    public override void S_USearchingForSkill(float _dt)
    {
        if (Attribute.EnemyTarget is not { } patient || patient.UnitAttribute.IsGood)
        {
            // A healed patient stays the unit's target: the medic holds its ground until it is needed again.
            (mEnemy, mEnemyCollider) = (null, null);
            return;
        }
        // Drawn only while none is held, so that the aim doesn't jump between colliders from tick
        // to tick.
        mEnemyCollider ??= AnyCollider(patient);
        fVector3 aim = mEnemyCollider?.Bound.CenterPoint ?? new(patient.CurPos.x, default, patient.CurPos.z);
        fVector3 way = aim - Unit.CurPos;
        if (Soldier is { Mover: null })
        {
            LaunchAll(aim);
            return;
        }
        if (Unit.UnitType == OrvUnitType.SUT_SOLDIER && !Soldier!.Mover!.isMoving)
            Unit.SetCurDir(way.normalized, false);
        FireInReach(aim, way.sqrMagnitude, _dt);
    }

    protected override OrvUnit? FindEnemy()
    {
        Look();
        // With a minimum range the farthest patient wins, being the least likely to come too
        // close; otherwise the nearest does.
        float least = Soldier!.UnitData._unitAttackMinRange;
        return least > 0
            ? Filter.SearchFarthestUnit4Healer(mRect, mFParam.AddFP_MinRange(least))
            : Filter.SearchNearsetUnit4Healer(mRect, mFParam.AddFP_ActiveShield(true));
    }

    protected override bool KeepUp(ReadyFaildResultType missing, float _dt)
    {
        OrvSoldierAttribute soldier = Soldier!;
        soldier.AttackState = false;
        if (IsOutOfReach(missing) && Attribute.EnemyTarget is { } patient)
            soldier.Move2Point(patient.CurPos);
        else
            soldier.StopMove();
        return true;
    }

    private void Look()
    {
        mFParam.Reset();
        mFParam.AddFP_FiltEnemy(Attribute.TeamID, false).AddFP_Source(Unit).AddFP_SearchType(OrvUnitType.SUT_SOLDIER);
    }

    private OrvCollider? AnyCollider(OrvUnit patient)
    {
        List<OrvCollider> colliders = patient.UnitAttribute.Collider;
        // Root.Random.Range can return its upper bound, hence Count - 1.
        return colliders.Count == 0 ? null : colliders[Root.Random.Range(0, colliders.Count - 1)];
    }
}
