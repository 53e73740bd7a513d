namespace Qorlith;

/// <summary>Lets a missile come in on an arc, or a bomb fall, to explode at this object's position.</summary>
public class QorMissileController : Component
{
    /// <summary>A bomb waits so far above the height from which it falls.</summary>
    private const float BombMargin = 2;

    /// <summary>It falls straight down.</summary>
    public bool BombEffect;

    /// <summary>Seconds before the flight; the skill's view sets it.</summary>
    public float SubjoinTime;

    /// <summary>Height and horizontal distance at which it begins, and the seconds that it takes.</summary>
    public float FlyHight, FlyDis, FlyTime;

    /// <summary>A factor on height and distance.</summary>
    public float ExtraSpeed = 1;

    // Effects by name.
    public string BoomName = "";
    public string MissileName = "";

    private SceneObject? mBoom, mMissile;
    private float mSubjoinTime, mFlyTime;
    private bool mUpdateMissileMoving;
    private Vector3 mStart;

    /// <param name="dir">Towards where the missile comes from.</param>
    public void Init(Vector3 dir)
    {
        mBoom = Pooled.Attach(BoomName, Owner);
        mMissile = Pooled.Attach(MissileName, Owner);
        (mFlyTime, mSubjoinTime, mUpdateMissileMoving) = (0, 0, true);
        mStart = BombEffect ? Vector3.Zero : dir * (FlyDis * ExtraSpeed);
        if (mMissile is null)
            return;
        mMissile.LocalPosition = mStart + Vector3.Up * (BombEffect ? FlyHight * ExtraSpeed + BombMargin : FlyHight);
        if (BombEffect)
            mMissile.Forward = -Vector3.Up;
        mMissile.Active = true;
    }

    public void UpdateMissile(float _dt)
    {
        if (!mUpdateMissileMoving)
            return;
        if (mSubjoinTime < SubjoinTime)
        {
            mSubjoinTime += _dt;
            return;
        }
        mFlyTime += _dt;
        if (mFlyTime >= FlyTime)
            Arrive();
        else if (mMissile is not null)
            Move(mMissile, mFlyTime / FlyTime);
    }

    /// <summary>Returns the explosion, and the missile unless it has arrived.</summary>
    public void ReclaimReset()
    {
        mMissile?.Get<QorSkillIns>()?.ReclaimReset();
        Pooled.Return(mMissile);
        Pooled.Return(mBoom);
        (mBoom, mMissile, mUpdateMissileMoving) = (null, null, false);
    }

    private void Move(SceneObject missile, float t)
    {
        float top = FlyHight * ExtraSpeed;
        if (BombEffect)
        {
            missile.LocalPosition = missile.LocalPosition with { Y = (1 - t) * top };
            return;
        }
        Vector3 position = (mStart * (1 - t)) with { Y = Maths.Cos(t * MathF.PI / 2) * top };
        missile.Forward = position - missile.LocalPosition;
        missile.LocalPosition = position;
    }

    private void Arrive()
    {
        mUpdateMissileMoving = false;
        if (mMissile?.Get<QorSkillIns>() is { } view)
        {
            // From here it fades and returns by itself, however soon this object does.
            mMissile.LocalPosition = Vector3.Zero;
            mMissile.Parent = Owner.Parent;
            mMissile = null;
            view.ShowResidue();
            view.SubjoinTime = SubjoinTime;
            view.RemoveDestroy();
        }
        mBoom?.Active = true;
    }
}
