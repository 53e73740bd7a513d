/*
 * Compares the battle's fixed-point numbers and random source with plain counterparts, and times
 * an idle tick on its own. The constructor fills the arrays from a fixed seed, so each run of the
 * program computes with the same values. Each loop goes through 4,096 items and leaves its sum in
 * sink, and Measure.Ratio divides our least time by the counterpart's: 2 means twice as slow.
 * Measure does not ask which figures are wanted.
 */
using Fixedpoint;

namespace Benchmarks;

/// <summary>The battle's numbers and chance, and a tick in which nothing happens.</summary>
public sealed class KernelBenchmarks : ISubject
{
    private const int Count = 4096;

    private readonly fInt[] left = new fInt[Count], right = new fInt[Count];
    /// <summary>
    /// Converted from the fixed-point values, after their rounding, so both sides compute with the
    /// same numbers.
    /// </summary>
    private readonly double[] leftDoubles = new double[Count], rightDoubles = new double[Count];
    private readonly fVector3[] ways = new fVector3[Count];
    private readonly OrvRandom chance = new(1);
    private readonly Random systemChance = new(1);

    /// <summary>Keeps results alive, so that no loop is dropped as useless.</summary>
#pragma warning disable IDE0052 // Written only for that.
    private long sink;
#pragma warning restore IDE0052

    public KernelBenchmarks()
    {
        var random = new Random(1);
        fInt Coordinate() => (float)(random.NextDouble() * 300 - 150);
        for (int i = 0; i < Count; i++)
        {
            (left[i], right[i]) = (Coordinate(), Coordinate());
            (leftDoubles[i], rightDoubles[i]) = ((double)left[i], (double)right[i]);
            // Heights are a tenth of the other coordinates: within 15 of zero instead of 150.
            ways[i] = new(Coordinate(), Coordinate() / 10, Coordinate());
        }
    }

    public string Name => "kernel";

    public void Measure(Report report)
    {
        report.Add("kernel.mul.ratio", Benchmarks.Measure.Ratio(Products, Doubles, 200), "x");
        report.Add("kernel.div.ratio", Benchmarks.Measure.Ratio(Quotients, Doubles, 200), "x");
        report.Add("kernel.normalize.ratio", Benchmarks.Measure.Ratio(Directions, PlainDirections, 100), "x");
        report.Add("kernel.random.ratio", Benchmarks.Measure.Ratio(Chances, SystemChances, 200), "x");
        MeasureTick(report);
    }

    private void MeasureTick(Report report)
    {
        const int ticks = 1000;
        var root = new OrvRoot(null, null, 0, 0, 300, 300);
        root.Initialize();
        void Tick() => root.Update(1 / 30f);
        // One tick is too short to time alone, so a run has 1,000 of them. A run of 250 us then
        // gives 250 * 1000 / 1000 = 250 ns a tick.
        double microseconds = Benchmarks.Measure.LeastMicroseconds(() =>
        {
            for (int i = 0; i < ticks; i++)
                Tick();
        }, 100);
        report.Add("kernel.tick", microseconds * 1000 / ticks, "ns");
        report.Add("kernel.tick.alloc", Benchmarks.Measure.AllocatedBytes(Tick, ticks), "bytes");
        root.Restart();
    }

    private void Products()
    {
        long sum = 0;
        for (int i = 0; i < Count; i++)
            sum += (left[i] * right[i]).value;
        sink = sum;
    }

    private void Quotients()
    {
        long sum = 0;
        for (int i = 0; i < Count; i++)
            sum += (left[i] / right[i]).value;
        sink = sum;
    }

    /// <summary>
    /// Divides, and is the counterpart of both Products and Quotients, so their two ratios have the
    /// same denominator and can be compared.
    /// </summary>
    private void Doubles()
    {
        double sum = 0;
        for (int i = 0; i < Count; i++)
            sum += leftDoubles[i] / rightDoubles[i];
        sink = (long)sum;
    }

    private void Directions()
    {
        long sum = 0;
        foreach (fVector3 way in ways)
            sum += way.normalized.x.value;
        sink = sum;
    }

    /// <summary>
    /// Does the work of Directions with a root found step by step in the same number type, so the
    /// ratio shows what normalized gains or loses against that.
    /// </summary>
    private void PlainDirections()
    {
        long sum = 0;
        foreach (fVector3 way in ways)
            sum += (way / PlainRoot(way.sqrMagnitude)).x.value;
        sink = sum;
    }

    private void Chances()
    {
        long sum = 0;
        for (int i = 0; i < Count; i++)
            sum += chance.Range(0, 99);
        sink = sum;
    }

    private void SystemChances()
    {
        long sum = 0;
        // Next leaves out its upper bound, so this draws 0 to 99.
        for (int i = 0; i < Count; i++)
            sum += systemChance.Next(0, 100);
        sink = sum;
    }

    /// <summary>
    /// Newton's method from 1, with a fixed number of rounds. For 45,000, near the largest square
    /// here, x jumps to about 22,500, then roughly halves each round until it nears 212, which
    /// takes about ten of the 20 rounds.
    /// </summary>
    private static fInt PlainRoot(fInt f)
    {
        fInt x = 1;
        for (int round = 0; round < 20; round++)
            x -= (x * x - f) / (2 * x);
        return x;
    }
}
