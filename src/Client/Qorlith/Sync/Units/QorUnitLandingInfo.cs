namespace Qorlith;

/// <summary>Brings a view down by parachute. While it is in charge, the syncers neither move the view nor start clips.</summary>
[Serialized]
public class QorUnitLandingInfo
{
    private const string DescentClip = "landing01", TouchClip = "landing02";

    /// <summary>How far ahead of its place the unit begins; negative is behind.</summary>
    public float landingDis;

    public float landingHeight;

    /// <summary>Seconds of the descent, and of the touch-down after it.</summary>
    public float landingTime, TouchLandTime;

    /// <summary>Only scripts read it.</summary>
    public float landingSpeed;

    private LandState mLandingState = LandState.LS_NIL;
    private float mLandingTime, mTouchLandTime;
    private Vector3 mTargetPos, mStartPos;
    private QorUnit mUnit = null!;
    private ClipPlayer? mParachute;

    public enum LandState
    {
        LS_LANDING,
        LS_TOUCH,
        LS_NIL,
    }

    public bool Enabled { get; set; }

    public void Init(QorUnit unit) => mUnit = unit;

    /// <summary>Starts a landing, unless one is under way.</summary>
    public void Active(Vector3 pos, Vector3 dir)
    {
        if (Enabled && mLandingState != LandState.LS_NIL)
            return;
        (mLandingTime, mTouchLandTime, mLandingState) = (0, 0, LandState.LS_LANDING);
        mTargetPos = pos;
        mStartPos = pos + new Vector3(dir.X, 0, dir.Z) * landingDis;
        OpenParachute();
        mUnit.Anim?.Play(DescentClip);
        mUnit.Owner.Position = mStartPos + Vector3.Up * landingHeight;
    }

    /// <returns>Whether the landing is in charge of the view's position.</returns>
    public bool Update(float _dt)
    {
        if (!Enabled || mLandingState == LandState.LS_NIL)
            return false;
        if (mLandingState == LandState.LS_LANDING)
            Descend(_dt);
        else if (mTouchLandTime >= TouchLandTime)
            Reset();
        else
            mTouchLandTime += _dt;
        return true;
    }

    public void Reset()
    {
        (Enabled, mLandingTime, mTouchLandTime, mLandingState) = (false, 0, 0, LandState.LS_NIL);
        if (mParachute != null)
            Pooled.Return(mParachute.Owner);
        mParachute = null;
    }

    private void OpenParachute()
    {
        SceneObject? parachute = ResourceLibrary.instance.GetLevelUnitInstanceFromPool("parachute_01", mUnit.unitType);
        mParachute = parachute?.Get<ClipPlayer>();
        if (mParachute is null)
        {
            Pooled.Return(parachute);
            return;
        }
        mParachute.Owner.SetParent(mUnit.Owner, keepWorldTransform: false);
        mParachute.Play(DescentClip);
    }

    private void Descend(float dt)
    {
        SceneObject view = mUnit.Owner;
        float progress = landingTime > 0 ? mLandingTime / landingTime : 1;
        Vector3 position = Vector3.Lerp(mStartPos, mTargetPos, progress);
        view.Position = position with { Y = landingHeight * Maths.Cos(progress * MathF.PI / 2) };
        view.Forward = (position - mStartPos) with { Y = 0 };
        mLandingTime += dt;
        if (progress < 1)
            return;
        view.Position = mTargetPos;
        mLandingState = LandState.LS_TOUCH;
        mParachute?.CrossFade(TouchClip);
        mUnit.Anim?.CrossFade(TouchClip);
    }
}
