namespace Benchmarks;

/// <summary>One fixed loop that never changes, so that times of different machines can be compared.</summary>
public static class MachineReference
{
    public const string Name = "machine.reference";

    public static void Measure(Report report) =>
        report.Add(Name, Benchmarks.Measure.LeastMicroseconds(() => Loop(), 25), "us");

    private static double Loop()
    {
        uint state = 1;
        double sum = 0;
        for (int i = 0; i < 100_000; i++)
        {
            state = state * 1_664_525 + 1_013_904_223;
            sum += Math.Sqrt(state >> 8) / (1 + (state & 15));
        }
        return sum;
    }
}
