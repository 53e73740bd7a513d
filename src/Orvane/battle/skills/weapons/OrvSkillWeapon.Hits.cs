using Engine;

namespace Orvane;

/// <summary>Whom a shot hits, and what that does.</summary>
public partial class OrvSkillWeapon
{
    /// <summary>The row's value that lets a bullet miss, or hit another unit near its target.</summary>
    private const int HitsByChance = 200;

    private static readonly fInt sureHit = 100;
    private static readonly fInt half = 0.5f;

    private readonly OrvUnitFilter.OrvUnitFiltParam mFiltParam = new();

    /// <summary>What a shot hits that passes through.</summary>
    private readonly List<OrvCollider> mHits = [];

    private OrvUnitFilter Filter => mRoot.UnitMgr.Filter;

    private fInt MaxDistance => fInt.Max(Data._wMaxDistance, mSkill.ExtraMaxWeaponDis);

    /// <summary>A bullet decides whom it will hit, and flies as far.</summary>
    private void GetWeaponTarget()
    {
        mTargetMaxDis = MaxDistance;
        if (mSkill.Target is not { } target || Data._wHitEffect != HitsOne)
        {
            FindOnLine();
            return;
        }
        if (target.UnitAttribute.mIsDead)
            return;
        mHitTarget = target.UnitAttribute.GetBaseCollider();
        if (Data._wHitRange == HitsByChance)
        {
            mHitTarget = GetSplashTarget(target);
            if (mHitTarget?.HoldObj is not { } victim)
                return;
            target = victim;
            fVector3 direction = victim.CurPos - mSkill.CurPos;
            direction.y = default;
            mSkill.SetCurDir(direction, true);
        }
        mTargetMaxDis = (target.CurPos - mSkill.CurPos).magnitude;
    }

    /// <summary>The target, a unit near it, or null: the nearer the target, the better the chance.</summary>
    private OrvCollider? GetSplashTarget(OrvUnit target)
    {
        fInt chance = sureHit;
        if (mTargetMaxDis > 0)
        {
            fInt distance = (target.CurPos - mSkill.CurPos).magnitude;
            chance = fInt.Min(sureHit, Data._wHitRate) + fInt.Max(default, (1 - distance / mTargetMaxDis) * sureHit);
        }
        if (chance >= sureHit)
            return target.UnitAttribute.GetBaseCollider();
        if (chance < mRoot.Random.Range(0, 100))
            return null;
        fInt side = 2 * (fInt)Data._wDeviationRange;
        mFiltParam.Reset();
        mFiltParam.AddFP_FiltEnemy(mSkill.TeamID, true);
        return Filter.SearchUnits(new OrvQuadRect(target.CurPos.x, target.CurPos.z, side, side), mFiltParam) is { } near
            ? near[mRoot.Random.Range(0, near.Count - 1)]
            : null;
    }

    /// <summary>Whom a bullet without a target meets, the nearest or all.</summary>
    private void FindOnLine()
    {
        fVector3 start = mSkill.CurPos, end = start + mSkill.CurDir * mTargetMaxDis;
        fVector3 side = mSkill.CurLeftDir * (fInt)Data._wCollideRadius;
        fVector3 middle = (start + end) * half;
        if (Search(middle.x, middle.z, mTargetMaxDis) is not { } found)
            return;
        foreach (OrvCollider collider in found)
        {
            if (!collider.Bound.Intersects(start + side, end - side) &&
                !collider.Bound.IntersectsEx(start - side, end + side))
                continue;
            if (Data._wHitEffect == HitsOne)
            {
                mHitTarget = collider;
                mTargetMaxDis = (collider.HoldObj!.CurPos - start).magnitude;
                return;
            }
            mHits.Add(collider);
        }
    }

    /// <summary>Hits what the last step has met: the first one ends the shot, unless it passes through.</summary>
    private void HitOnTheWay(fInt step)
    {
        mHits.Clear();
        if (Data._wHitEffect is not (HitsOne or HitsAllOnItsWay) || Search(step) is not { } found)
            return;
        fVector3 side = mSkill.CurLeftDir * (fInt)Data._wCollideRadius;
        foreach (OrvCollider collider in found)
        {
            if (!collider.Bound.Intersects(mOldPos + side, mSkill.CurPos + side) &&
                !collider.Bound.Intersects(mOldPos - side, mSkill.CurPos - side))
                continue;
            if (Data._wHitEffect == HitsOne)
            {
                (mHitTarget, mSkill.Hitting, mState) = (collider, true, WState.WS_End);
                return;
            }
            mHits.Add(collider);
        }
        CalculateResult();
    }

    /// <summary>Enemies around a step of the flight, the nearest to the shooter first; null when there are no enemies.</summary>
    private List<OrvCollider>? Search(fInt step)
    {
        // By way of floats: the last digits decide at the edge, and every client must compute them the same.
        Vector3 middle = mOldPos + mSkill.CurDir * (step * half);
        return Search(middle.X, middle.Z, step);
    }

    private List<OrvCollider>? Search(fInt x, fInt z, fInt side)
    {
        mFiltParam.Reset();
        mFiltParam.AddFP_FiltEnemy(mSkill.TeamID, true).AddFP_Source(mSkill.Originator).AddFP_Hight(Data._wBulletHight);
        return Filter.SearchColliders(new OrvQuadRect(x, z, side, side), mFiltParam);
    }

    private void CalculateResult()
    {
        OrvUnit? shooter = mSkill.Originator;
        bool hasEnded = mState == WState.WS_End, explodes = Data._wExplodeId != 0;
        float damage = mSkill._InheritDamage != 0 ? mSkill._InheritDamage : Data._wDamage;
        // The damage of a buff is a share of the shot's.
        if (hasEnded && Data._wBuffId != 0 && mHitTarget?.HoldObj is { } victim)
            mRoot.SkillMgr.CreateBuff(Data._wBuffId, victim, Data._wAntiDefense, damage, Data._wDamageType, 0, -1);
        if (!explodes)
            HurtAll();
        else if (hasEnded && shooter is not null)
            Explode(shooter, damage);

        if (shooter is null || Data._wBulletType != (int)BulletType.BT_SELFDESTRUCT)
            return;
        shooter.UnitAttribute.SetHp(0);
        OrvHitInfo end = ObjectPool<OrvHitInfo>.Claim();
        (end.HitPoint, end.HitDir, end.HitType) = (mSkill.CurPos, mSkill.CurDir, OrvHitType.SHT_DIFFRAC);
        shooter.OnHit(null, end);
    }

    private void HurtAll()
    {
        if (mHitTarget is not null)
            Hurt(mHitTarget);
        mHitTarget = null;
        foreach (OrvCollider hit in mHits)
            Hurt(hit);
        mHits.Clear();
    }

    private void Hurt(OrvCollider hit)
    {
        // Buildings that are gone have given their ground back.
        if (hit.HoldObj is not { } victim)
            return;
        fInt hurt = SkillResult.CalculateSkillWeaponHurt(victim, mSkill, mRoot.SkillMgr);
        if (victim.UnitType == OrvUnitType.SUT_SOLDIER &&
            victim.mSoldierAttribute!.Mover is { isMoving: true, MoveSpeed: >= DodgingSpeed })
            hurt = default;
        var point = new Vector3((float)hit.Bound.X, (float)mSkill.CurPos.y, (float)hit.Bound.Y);
        victim.OnHit(mSkill.Originator, mSkill.Hit(victim, hurt, Data._wShowType, point, mSkill.CurDir));
    }

    private void Explode(OrvUnit shooter, float damage)
    {
        fVector3 ground = mSkill.CurPos;
        ground.y = default;
        mRoot.SkillMgr.CreateExplode(
            Data._wExplodeId, ground, shooter, Data._wAntiDefense, SkillResult.WeaponCoef(shooter), Data._wDamageType,
            damage, -1);
    }
}
