using Engine;

namespace Orvane;

/// <summary>
/// A shot. It takes a tick to aim, then flies, and hits in the tick after it has arrived. A bullet chooses its victim when
/// it starts and hits it wherever it is by then; anything else hits what it meets on its way.
/// </summary>
public partial class OrvSkillWeapon : OrvSkillBehaviour<OrvSkillWeapon, OrvSkillWeaponData>
{
    /// <summary>Seconds that a row's speed is counted in.</summary>
    private const float SpeedUnit = 0.02f;

    /// <summary>The row's ways of hitting.</summary>
    private const int HitsOne = 1;

    private const int HitsAllOnItsWay = 2;

    /// <summary>From this speed on a running soldier takes no harm from shots.</summary>
    private const float DodgingSpeed = 3.5f;

    private static readonly fInt nearTarget = 1;

    private WState mState;

    /// <summary>Where the current step began.</summary>
    private fVector3 mOldPos;

    private fVector3 mStartPos;
    private fInt mRunDis;

    /// <summary>The shot flies so far and hits what it chose at its start.</summary>
    private bool mTargetUpdateMode;

    private fInt mTargetMaxDis;
    private OrvCollider? mHitTarget;

    public enum BulletType
    {
        BT_BULLET = 1,
        BT_CANNONBALL = 2,

        /// <summary>The unit itself: it blows up.</summary>
        BT_SELFDESTRUCT = 3,
    }

    private enum WState
    {
        WS_Start,
        WS_Running,
        WS_End,
    }

    private bool IsBullet => Data._wBulletType == (int)BulletType.BT_BULLET;

    public override void OnEnable()
    {
        base.OnEnable();
        (mState, mRunDis) = (WState.WS_Start, default);
    }

    public override void OnEnterPool()
    {
        base.OnEnterPool();
        mHitTarget = null;
        mHits.Clear();
        mFiltParam.Reset();
    }

    public override void Update(float _dt)
    {
        switch (mState)
        {
            case WState.WS_Start:
                mState = Data._wBulletType == (int)BulletType.BT_SELFDESTRUCT ? WState.WS_End : WState.WS_Running;
                if (mState == WState.WS_Running)
                    Begin();
                break;
            case WState.WS_Running:
                Fly((fInt)(Data._wSpeed * SpeedUnit) * _dt);
                // It would hang in the air for the rest of the battle.
                if (mState == WState.WS_Running && Data._wSpeed <= 0)
                    End();
                break;
            case WState.WS_End:
                CalculateResult();
                End();
                break;
        }
    }

    private void Begin()
    {
        if (mSkill.Target is not null && !mRoot.IgnoreWeaponRandom)
            Aim();
        if (mSkill.Originator is { UnitType: OrvUnitType.SUT_SOLDIER } soldier)
            soldier.SetTargetDir(mSkill.CurDir, false);
        mStartPos = mSkill.CurPos;
        mTargetUpdateMode = IsBullet && !mRoot.IgnoreWeaponDis;
        if (mTargetUpdateMode)
            GetWeaponTarget();
    }

    private void Aim()
    {
        if (IsBullet)
        {
            if (Data._wHitEffect == HitsAllOnItsWay)
                return;
            if ((mSkill.TargetPos - mSkill.CurPos).sqrMagnitude > nearTarget)
            {
                fInt x = mRoot.Random.Range(-1f, 1f), z = mRoot.Random.Range(-1f, 1f);
                mSkill.TargetPos += new fVector3(x, default, z);
            }
        }
        else if (Data._wBulletType != (int)BulletType.BT_CANNONBALL)
        {
            return;
        }
        mSkill.TargetPos.y = mSkill.CurPos.y;
        mSkill.SetCurDir(mSkill.TargetPos - mSkill.CurPos, true);
    }

    private void Fly(fInt step)
    {
        mOldPos = mSkill.CurPos;
        fInt begun = mRunDis;
        if (!IsBullet)
            FlyPastTarget(step);
        else if (mTargetUpdateMode)
            FlyTo(mTargetMaxDis, step);
        else if (!mRoot.IgnoreWeaponDis)
            FlyTo(MaxDistance, step);
        else if (FlyTo((mSkill.TargetPos - mStartPos).magnitude, step))
            (mHitTarget, mSkill.Hitting) = (Search(1)?[0], true);

        if (mState == WState.WS_Running && !mTargetUpdateMode && !mRoot.IgnoreWeaponDis)
            HitOnTheWay(mRunDis - begun);
    }

    /// <summary>Goes on, but no further than this. True, and the flight is over, in the tick after it has arrived.</summary>
    private bool FlyTo(fInt distance, fInt step)
    {
        bool hasArrived = mRunDis >= distance;
        Move(fInt.Min(step, distance - mRunDis));
        if (hasArrived)
            mState = WState.WS_End;
        return hasArrived;
    }

    private void FlyPastTarget(fInt step)
    {
        Move(step);
        Vector3 way = mSkill.TargetPos - mSkill.CurPos;
        way.Y = 0;
        if (way.LengthSquared < Data._wCollideRadius * Data._wCollideRadius || Vector3.Dot(way, mSkill.CurDir) < 0)
            mState = WState.WS_End;
    }

    private void Move(fInt step)
    {
        mSkill.CurPos += mSkill.CurDir * step;
        mRunDis += step;
    }
}
