namespace Engine;

/// <summary>
/// Random numbers for visuals and sounds, different in every run unless seeded. Battles have a deterministic generator of their
/// own.
/// </summary>
public static class GameRandom
{
    private const int Steps = 1 << 24;

    private static Random random = new();

    /// <summary>Makes the sequence repeatable: for tests and screenshots.</summary>
    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>A random integer; the upper bound is exclusive.</summary>
    public static int Range(int min, int maxExclusive) => maxExclusive > min ? random.Next(min, maxExclusive) : min;

    /// <summary>A random float; both bounds are inclusive.</summary>
    public static float Range(float from, float to) => from + (to - from) * (random.Next(Steps + 1) / (float)Steps);
}
