namespace Qorlith;

/// <summary>Eases a view towards where its unit is and looks, and works out by how much the weapon must turn.</summary>
/// <param name="need_update">False for buildings, which stand where they are put.</param>
public class QorUnitPosSyncer(SceneObject view, QorUnit unit, bool need_update) : QorSynchronizer<OrvUnitMsg>
{
    /// <summary>Shares of the remaining way in each frame, whatever its length.</summary>
    private const float MoveShare = 0.5f, TurnShare = 0.25f;

    private Vector3 mTargetPos, mTargetDir, mFireDir;
    private bool mNeedCalFire;

    public override void Sync(OrvUnitMsg msg)
    {
        (mTargetPos, mTargetDir, mFireDir) = (msg.Pos, msg.Dir, msg.TargetDir);
        unit.MoveSpeed = msg.Speed / unit.Step;
        if (msg.isImmediately)
        {
            mNeedCalFire = unit.DriverBones is { MixingTagBones.Length: > 0 };
            view.Position = mTargetPos;
            view.Forward = mTargetDir;
        }
        Aim();
        if (unit.LandingInfo.Enabled)
            unit.LandingInfo.Active(msg.Pos, msg.Dir);
    }

    public override void Update(float _dt)
    {
        if (!need_update || unit.LandingInfo.Update(_dt))
            return;
        view.Position = Vector3.Lerp(view.Position, mTargetPos, MoveShare);
        if (mTargetDir != Vector3.Zero)
            view.Forward = Vector3.Lerp(view.Forward, mTargetDir, TurnShare);
        Aim();
    }

    private void Aim()
    {
        if (!mNeedCalFire || mFireDir == Vector3.Zero)
            return;
        float angle = Vector3.Angle(view.Forward, mFireDir);
        unit.TargetAngle = Vector3.Dot(mFireDir, view.Right) > 0 ? -angle : angle;
    }
}
