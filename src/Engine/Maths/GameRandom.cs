namespace Engine;

/// <summary>
/// Chance for looks and sounds, different in every run unless it is seeded. Battles draw theirs from a generator of their
/// own.
/// </summary>
public static class GameRandom
{
    private const int Steps = 1 << 24;

    private static Random random = new();

    /// <summary>From now on the same numbers come in every run: for tests and pictures.</summary>
    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>A whole number from one up to, but without, another.</summary>
    public static int Range(int from, int below) => below > from ? random.Next(from, below) : from;

    /// <summary>A number between two, either included.</summary>
    public static float Range(float from, float to) => from + (to - from) * (random.Next(Steps + 1) / (float)Steps);
}
