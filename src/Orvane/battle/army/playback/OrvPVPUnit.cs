using Engine;

namespace Orvane.SLGPVP;

/// <summary>Moves a figure of an army battle: it runs while it slides, and faces the enemy again at rest.</summary>
public class OrvPVPUnit(OrvGridMap map, int size, OrvUnit unit) : OrvGridMover(map, size)
{
    /// <summary>Seconds in which a figure that was given another place has caught up with it.</summary>
    private const float CatchUpTime = 2;

    /// <summary>Where the unit looks at rest.</summary>
    private Vector3 mAttackDir;

    /// <summary>From its place to the unit, which is still on the way there, and the seconds that this takes.</summary>
    private Vector3 mLag;

    private float mLagTime;

    protected override Vector3 Position
    {
        get => unit.CurPosV3 - mLag;
        set => unit.CurPos = value + mLag;
    }

    /// <summary>The unit was put on another place, but is to walk there from where it stood.</summary>
    public void WalkFrom(Vector3 position)
    {
        Vector3 place = Position;
        mLag = position - place;
        mLagTime = mLag == Vector3.Zero ? 0 : CatchUpTime;
        Position = place;
    }

    public override void Update(float dt)
    {
        if (mLagTime <= 0)
        {
            base.Update(dt);
            return;
        }
        Vector3 before = unit.CurPosV3, place = Position;
        mLag = dt < mLagTime ? mLag * (1 - dt / mLagTime) : Vector3.Zero;
        mLagTime -= dt;
        Position = place;
        base.Update(dt);
        Vector3 way = unit.CurPosV3 - before;
        Face(way == Vector3.Zero ? null : way);
        if (!mNeedUpdateObj)
            OnSliding(false);
    }

    protected override bool HasArrived(int targetX, int targetY) => GriObj.Covers(targetX, targetY);

    protected override bool StopsBefore(uint cell) => cell == OrvGridMap.Obstacle;

    protected override void OnPlaced() => mAttackDir = unit.CurDir;

    protected override void OnSliding(bool isSliding)
    {
        if (isSliding || mLagTime > 0)
            unit.UnitAttribute.AnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_RUN);
        else
            unit.UnitAttribute.AnimStateToIdle(OrvUnitAnimState.SUAS_None);
    }

    protected override void Face(Vector3? way) => unit.SetCurDir(way ?? mAttackDir, true);
}
