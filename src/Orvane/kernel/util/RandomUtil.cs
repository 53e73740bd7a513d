namespace Orvane;

#pragma warning disable RS0030 // This is the unseeded source that the ban keeps out of battles.

/// <summary>
/// Random numbers that no replay has to repeat. Whatever must come out the same draws from the battle's <see cref="OrvRandom"/>.
/// </summary>
public class RandomUtil
{
    /// <summary>One a thread, so that battles can run side by side.</summary>
    [ThreadStatic]
    private static RandomUtil? sInstance;

    private Random mSystemRandom = new();
    private bool _random = true;

    public static RandomUtil instance => sInstance ??= new();

    /// <summary>When false, every draw gives its lower bound.</summary>
    public bool random
    {
        set => _random = value;
    }

    /// <summary>Makes this thread's draws repeatable.</summary>
    public void Seed(int seed) => mSystemRandom = new Random(seed);

    public float Float(float min, float max) =>
        _random ? (float)(mSystemRandom.NextDouble() * (max - min) + min) : min;

    /// <summary>A whole number from the first bound up to, not including, the second.</summary>
    public int Int(int min, int max) => _random ? mSystemRandom.Next(min, max) : min;
}
