/*
 * Places a skill's scene object every frame from the latest message, which stores position,
 * direction and aim. A message that finds the object inactive launches it, and this sets the start
 * and height from which the arc is reckoned; the object must therefore be inactive before its next
 * use. Skills without a parabola take the stored position, with an optional offset.
 */
namespace Qorlith;

/// <summary>Shows a skill's effect with its first message, then follows the skill, straight or on a parabola.</summary>
public class QorSkillPosSyncer(QorSkillIns ins) : QorSynchronizer<OrvSKillMsg>
{
    private const float MaxTurnDegrees = 10;
    private const float FlameSpeedFactor = 0.01f;

    private readonly SceneObject mObj = ins.Owner;
    private Vector3 mTargetPos, mTargetDir;

    /// <summary>On the ground below the launch, and where the shot is aimed.</summary>
    private Vector3 mStartPos, mEndPos;

    /// <summary>The ground point of the parabola's last step.</summary>
    private Vector3 mOldPos;

    private float launchHeight, mParabolaDis;

    public override void Sync(OrvSKillMsg msg)
    {
        (mTargetPos, mTargetDir, mEndPos) = (msg.Pos, msg.Dir, msg.TargetPos);
        ins.Speed = msg.Speed;
        if (!mObj.Active)
            Launch(msg);
        if (ins.SfxData is { } sounds && ins.mUnitAudio is { IsPlaying: false })
            ins.PlaySfx(sounds.GetStateSfx(OrvUnitAnimState.SUAS_RUN));
    }

    public override void Update(float _dt)
    {
        if (ins.EnableSyncPos && !UpdateParabola(_dt))
            UpdateNormal(_dt);
    }

    /// <returns>False when the view flies none.</returns>
    public bool UpdateParabola(float _dt)
    {
        if (!ins.IsParabola)
            return false;
        Vector3 ground = mTargetPos with { Y = 0 };
        // Sums the ground covered, so a frame without a new message adds nothing.
        mParabolaDis += Vector3.Distance(ground, mOldPos);
        mOldPos = ground;
        float range = Vector3.Distance(mEndPos, mStartPos);
        // If start and aim coincide, the flight counts as complete, which avoids a division by
        // zero.
        float t = range > 0 ? mParabolaDis / range : 1;
        float launchShare = Math.Clamp(1.5f - t, 0, 1);
        // With an arc height of 4 and a launch height of 2, the object is at 4 + 2 = 6 halfway and
        // at 0 + 1 = 1 at the end, where the launch share has dropped to a half.
        Vector3 position = ground with { Y = ins.ParabolaHight * Maths.Sin(t * MathF.PI) + launchShare * launchHeight };
        Vector3 step = position - mObj.Position;
        mObj.Position = position;
        // A zero step has no direction to turn to. The turning limit holds per update, whatever
        // the frame's length.
        if (step != Vector3.Zero)
            mObj.Forward = Vector3.RotateTowards(mObj.Forward, step, MaxTurnDegrees);
        return true;
    }

    public void UpdateNormal(float _dt)
    {
        Vector3 position = mTargetPos;
        if (ins.EnableNormalOffset)
        {
            position.Y *= ins.NOffMode switch
            {
                QorSkillIns.NormalOffsetMode.NOM_Bottom => 0,
                QorSkillIns.NormalOffsetMode.NOM_Middle => 0.5f,
                _ => 1,
            };
            // Added after the scaling, so it counts in full: height 3 in the middle mode with an
            // offset of 1 gives 2.5.
            position += ins.NormalOffset;
        }
        mObj.Position = position;
        mObj.Forward = mTargetDir;
    }

    private void Launch(OrvSKillMsg msg)
    {
        mOldPos = mStartPos = msg.Pos with { Y = 0 };
        (launchHeight, mParabolaDis) = (msg.Pos.Y, 0);
        mObj.Position = msg.Pos;
        mObj.Forward = msg.Dir;
        mObj.Active = true;
        if (ins.SupportFlamethrower && msg.BindUnitID >= 0 && QorUnitMgr.Instance.GetUnit(msg.BindUnitID)?.Flamethrower is { } flames)
        {
            flames.Owner.Position = msg.Pos;
            // Aimed at the launch height, so that the jet runs level.
            flames.Active(msg.TargetPos with { Y = launchHeight }, msg.Speed * FlameSpeedFactor);
        }
        ins.ShowResidue();
        ins.SkillAsset?.Show();
    }
}
