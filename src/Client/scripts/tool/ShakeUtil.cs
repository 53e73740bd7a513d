/// <summary>
/// Shakes an object for a while. It adds offsets to the local position, so whoever else moves the object must do so by
/// differences.
/// </summary>
public class ShakeUtil : Component
{
    /// <summary>Seconds of shaking.</summary>
    public float time;

    /// <summary>The magnitudes at the start and at the end.</summary>
    public Vector3 mag, mag2;

    /// <summary>Seconds of one swing; 0 or less flips in every frame.</summary>
    public float frequency;

    /// <summary>Seconds after a shake in which no new one is accepted.</summary>
    public float delay = 0.25f;

    private float mTime;

    /// <summary>Seconds into the swing, or which way the next flip goes.</summary>
    private float mFreqTime;

    private Vector3 mDelta;
    private Vector3 mShakeMag;
    private bool mIsShaking;
    private bool mEnableDelay;

    public static void Shake(SceneObject? obj, float _time, Vector3 _mag, Vector3 _mag2, float _frequency)
    {
        if (_time > 0 && obj != null)
            (obj.Get<ShakeUtil>() ?? obj.Add<ShakeUtil>()).SetParams(_time, _mag, _mag2, _frequency);
    }

    /// <summary>Starts a shake, unless one is running or settling.</summary>
    public void SetParams(float _time, Vector3 _mag, Vector3 _mag2, float _frequency)
    {
        if (mIsShaking || mEnableDelay)
            return;
        Enabled = true;
        (time, mag, mag2, frequency) = (_time, _mag, _mag2, _frequency);
        (mTime, mFreqTime) = (0, 0);
        mIsShaking = true;
    }

    protected override void OnLateUpdate()
    {
        float delta = GameTime.realDeltaTime;
        mTime += delta;
        if (mTime < time)
        {
            Vector3 magnitude = Vector3.Lerp(mag, mag2, mTime / time);
            MoveTo(frequency > 0 ? Swing(magnitude, delta) : Flip(magnitude));
            return;
        }
        // Also when one long frame has skipped the settle time.
        MoveTo(Vector3.Zero);
        mIsShaking = false;
        mEnableDelay = mTime < time + delay;
        Enabled = mEnableDelay;
    }

    private Vector3 Flip(Vector3 magnitude)
    {
        mFreqTime = 1 - mFreqTime;
        return mFreqTime > 0 ? magnitude : -magnitude;
    }

    private Vector3 Swing(Vector3 magnitude, float delta)
    {
        mFreqTime += delta;
        if (mFreqTime >= frequency)
        {
            mFreqTime = 0;
            return mShakeMag = magnitude;
        }
        float halves = 2 * mFreqTime / frequency;
        return halves <= 1 ? Vector3.Lerp(mShakeMag, -mShakeMag, halves) : Vector3.Lerp(-mShakeMag, mShakeMag, halves - 1);
    }

    private void MoveTo(Vector3 offset)
    {
        Owner.LocalPosition += offset - mDelta;
        mDelta = offset;
    }
}
