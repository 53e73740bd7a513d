namespace LocalServer.Tests;

/// <summary>The real time, which a test can stop and put forward.</summary>
public sealed class TestClock : TimeProvider
{
    private readonly Lock gate = new();
    private DateTimeOffset? stoppedAt;
    private TimeSpan ahead;

    public override DateTimeOffset GetUtcNow()
    {
        lock (gate)
            return (stoppedAt ?? DateTimeOffset.UtcNow) + ahead;
    }

    /// <summary>From now on only <see cref="Advance"/> moves it.</summary>
    public void Stop()
    {
        lock (gate)
            stoppedAt ??= DateTimeOffset.UtcNow;
    }

    public void Advance(TimeSpan time)
    {
        lock (gate)
            ahead += time;
    }
}
