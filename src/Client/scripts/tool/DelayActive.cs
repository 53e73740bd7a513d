/// <summary>Activates objects one after another, restarting each time it is enabled.</summary>
public class DelayActive : Component
{
    public List<DelayTarget> targetList = [];

    /// <summary>Whether slow motion and pause don't slow it down.</summary>
    public bool ignoreTimeScale;

    private Routine? delayRoutine;
    private bool mStarted;

    protected override void OnStart()
    {
        mStarted = true;
        Begin();
    }

    protected override void OnEnabled()
    {
        if (mStarted)
            Begin();
    }

    private void Begin()
    {
        if (targetList.Count == 0)
            return;
        foreach (DelayTarget one in targetList)
        {
            if (one.target != null)
                one.target.Active = false;
        }
        delayRoutine?.Stop();
        delayRoutine = StartRoutine(Show());
    }

    private IEnumerator<Wait?> Show()
    {
        foreach (DelayTarget one in targetList)
        {
            if (one.interval > 0)
                yield return ignoreTimeScale ? Wait.RealSeconds(one.interval) : Wait.Seconds(one.interval);
            if (one.target != null)
                one.target.Active = true;
        }
    }

    [Serialized]
    public class DelayTarget
    {
        public SceneObject? target;

        /// <summary>Seconds after the one before. Without, both come together.</summary>
        public float interval;
    }
}
