using System.Diagnostics;

namespace Engine;

/// <summary>
/// The frame clock. Time is constant within a frame; <see cref="Game"/> advances it between frames, so tests can feed any delta
/// time. Battles never read it: they are given the length of their ticks.
/// </summary>
public static class Clock
{
    /// <summary>The cap on a frame's delta time, so that a stall doesn't make the game jump ahead.</summary>
    private const float LongestDelta = 1 / 3f;

    private const float GreatestScale = 100;

    private static double seconds, realSeconds;
    private static long startTimestamp = Stopwatch.GetTimestamp();

    /// <summary>How fast scaled time runs: 1 as real time, 0 stands still.</summary>
    /// <exception cref="ArgumentOutOfRangeException">It is NaN or outside 0 to 100: the clock could never recover.</exception>
    public static float TimeScale
    {
        get;
        set => field = value is >= 0 and <= GreatestScale
            ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value, $"The time scale must be from 0 to {GreatestScale}.");
    } = 1;

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real seconds of this frame.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Scaled seconds since the start.</summary>
    public static float Seconds => (float)seconds;

    /// <summary>Real seconds since the start.</summary>
    public static float RealSeconds => (float)realSeconds;

    /// <summary>Wall-clock seconds since the start, for measuring: unlike the others it advances within a frame.</summary>
    public static double RunningSeconds => Stopwatch.GetElapsedTime(startTimestamp).TotalSeconds;

    public static int FrameCount { get; private set; }

    /// <summary>Begins a frame with the given unscaled delta time.</summary>
    public static void Advance(float frameSeconds)
    {
        FrameCount++;
        RealDelta = frameSeconds;
        realSeconds += frameSeconds;
        Delta = MathF.Min(frameSeconds, LongestDelta) * TimeScale;
        seconds += Delta;
    }

    /// <summary>Back to the state before the first frame.</summary>
    public static void Reset()
    {
        (seconds, realSeconds, TimeScale, Delta, RealDelta, FrameCount) = (0, 0, 1, 0, 0, 0);
        startTimestamp = Stopwatch.GetTimestamp();
    }
}
