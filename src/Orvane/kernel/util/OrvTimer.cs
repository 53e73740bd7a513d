namespace Orvane.Timer;

/// <summary>
/// Fires when so much battle time has passed, once or again and again. It advances only while its manager holds it.
/// </summary>
public class OrvTimer
{
    public OnElapsed? onElapsed;

    private float interval;
    private float nextelapsedTime;

    public OrvTimer(float interval = 1) => Interval = interval;

    public delegate void OnElapsed(OrvTimer timer);

    /// <summary>Whether the timer goes on after firing.</summary>
    public bool AutoReset { get; set; }

    public bool Enabled { get; set; }

    /// <summary>
    /// Seconds counted while enabled. Firing doesn't reset them: a timer that fires once and is started again fires on
    /// its next update, unless its owner sets them back.
    /// </summary>
    public float ElapsedTime { get; set; }

    /// <summary>Seconds between firings. On a running timer a new value is added to the time of the next one.</summary>
    public float Interval
    {
        get => interval;
        set
        {
            interval = value;
            nextelapsedTime = Enabled ? nextelapsedTime + value : value;
        }
    }

    public void Start() => Enabled = true;

    public void Stop() => Enabled = false;

    /// <summary>Fires once at most: a timer that fell behind catches up over the next updates.</summary>
    public void Update(float deltaTime)
    {
        if (!Enabled)
            return;
        ElapsedTime += deltaTime;
        if (nextelapsedTime > ElapsedTime)
            return;
        onElapsed?.Invoke(this);
        if (AutoReset)
        {
            nextelapsedTime += interval;
            return;
        }
        Enabled = false;
        nextelapsedTime = interval;
    }
}
