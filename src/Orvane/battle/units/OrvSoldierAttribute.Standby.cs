namespace Orvane.Unit;

/// <summary>Soldiers brace themselves before they fire, and stagger when they have lost much.</summary>
public partial class OrvSoldierAttribute
{
    private static readonly fInt NotDrawn = -1;

    /// <summary>Braced for the fight.</summary>
    public bool mIsStandby;

    private fInt mStandbyTime;
    private fInt mStandbyTotalTime = NotDrawn;
    private fInt mExitStandbyTotalTime = NotDrawn;
    private fInt mStandbyDuration;
    private bool mIsBreaked;
    private fInt mBreakTime;
    private int mBreakHPpercentIndex;

    public bool IsStandby => mIsStandby;
    public float StandbyDuration => (float)mStandbyDuration;

    public void ResetStandby() => (mStandbyDuration, mIsStandby, mStandbyTime) = (default, false, default);

    public void UpdateStatndby(float _dt)
    {
        fInt time = _dt;
        if (!mIsStandby && EnemyTarget is not null)
            WaitForStandby(time);
        if (!mIsStandby)
            return;
        mStandbyDuration += time;
        if (EnemyTarget is not null)
            return;
        if (mExitStandbyTotalTime < 0)
            mExitStandbyTotalTime = mRoot.Random.Range(1f, 3f);
        mStandbyTime += time;
        if (mStandbyTime < mExitStandbyTotalTime)
            return;
        mExitStandbyTotalTime = NotDrawn;
        ResetStandby();
    }

    /// <summary>A short stagger, in which the soldier does nothing. A stunned one uses it up unseen.</summary>
    public void Break()
    {
        if (mIsBreaked || mIsDead)
            return;
        mBreakHPpercentIndex++;
        if (mStunState.BCurValue)
            return;
        mIsBreaked = true;
        mBreakTime = default;
        AdvancedAnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_HURT);
    }

    /// <summary>True as long as the soldier staggers, and in the tick in which it ends.</summary>
    public bool UpdateBreak(float _dt)
    {
        if (!mIsBreaked)
            return false;
        mBreakTime += (fInt)_dt;
        mIsBreaked = mBreakTime < UnitData._unitBreakTime;
        return true;
    }

    public void CheckBreak()
    {
        if (!mIsDead && UnitData._unitBreakHPpercent.Length > 0 && mHP / UnitAttributeMaxHp <= GetBreakHPpercent())
            Break();
    }

    /// <summary>The next share of its hit points at which the soldier staggers; below 0 when none is left.</summary>
    public fInt GetBreakHPpercent()
    {
        int[] shares = UnitData._unitBreakHPpercent;
        return mBreakHPpercentIndex < shares.Length ? shares[mBreakHPpercentIndex] * 0.01f : -1;
    }

    private void WaitForStandby(fInt time)
    {
        if (mExitStandbyTotalTime > 0)
            (mExitStandbyTotalTime, mStandbyTime) = (NotDrawn, default);
        if (mStandbyTotalTime < 0)
            mStandbyTotalTime = mRoot.Random.Range(0.5f, 0.8f);
        mStandbyTime += time;
        if (mStandbyTime >= mStandbyTotalTime)
            (mStandbyTotalTime, mIsStandby, mStandbyTime) = (NotDrawn, true, default);
        if (!IsShowing(OrvUnitAnimState.SUAS_STANDBY))
            ResetStandby();
    }
}
