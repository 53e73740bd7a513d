/// <summary>
/// Moves a bar from one value to another, after a delay. Afterwards it switches itself off and waits for the next roll-up:
/// health bars start one at nearly every hit.
/// </summary>
public class UIPBAnimController : Component
{
    private bool bFinish = true;
    private ProgressBar? mProgressbar;
    private float mFromValue, mToValue;
    private float fAnimTime, fStepTime, fDelayTime, fDelayStepTime;

    /// <summary>While it runs, only the target changes.</summary>
    public void Initialize(ProgressBar bar, float from, float to, float time, float delay)
    {
        mToValue = to;
        if (!bFinish)
            return;
        (mProgressbar, mFromValue, fAnimTime, fDelayTime) = (bar, from, time, delay);
        (fStepTime, fDelayStepTime, bFinish, Enabled) = (0, 0, false, true);
        Show(from);
    }

    /// <summary>It plays out its time without touching the bar.</summary>
    public void Stop()
    {
        if (Enabled)
            (mProgressbar, bFinish) = (null, false);
    }

    /// <summary>Makes it idle at once, so that the next roll-up starts anew. The bar keeps its value.</summary>
    internal void Reset() => (mProgressbar, bFinish, Enabled) = (null, true, false);

    protected override void OnUpdate()
    {
        if (bFinish)
        {
            Show(mToValue);
            Enabled = false;
            return;
        }
        fDelayStepTime += GameTime.realDeltaTime;
        if (fDelayStepTime < fDelayTime)
            return;
        fStepTime += GameTime.realDeltaTime;
        bFinish = fStepTime > fAnimTime || fAnimTime <= 0;
        Show(bFinish ? mToValue : Maths.Lerp(mFromValue, mToValue, fStepTime / fAnimTime));
    }

    private void Show(float value)
    {
        if (mProgressbar != null)
            mProgressbar.Value = value;
    }
}
