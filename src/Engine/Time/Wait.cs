namespace Engine;

/// <summary>What a routine waits for. Loads, web requests and other routines are waits too.</summary>
public abstract class Wait
{
    /// <summary>The end of the current frame, when everything has been rendered.</summary>
    public static Wait EndOfFrame { get; } = new EndOfFrameWait();

    public abstract bool IsDone { get; }

    /// <summary>Seconds of game time, which follows <see cref="Clock.TimeScale"/>.</summary>
    public static Wait Seconds(float seconds) => new TimeWait(Clock.Seconds + seconds, isReal: false);

    public static Wait RealSeconds(float seconds) => new TimeWait(Clock.RealSeconds + seconds, isReal: true);

    public static Wait Until(Func<bool> condition) => new ConditionWait(condition);

    private sealed class EndOfFrameWait : Wait
    {
        public override bool IsDone => true;
    }

    private sealed class TimeWait(float until, bool isReal) : Wait
    {
        public override bool IsDone => (isReal ? Clock.RealSeconds : Clock.Seconds) >= until;
    }

    private sealed class ConditionWait(Func<bool> condition) : Wait
    {
        public override bool IsDone => condition();
    }
}
