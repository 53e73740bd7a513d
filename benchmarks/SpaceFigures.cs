/*
 * Measures a spatial index with 500 moving units: Refile moves them all and updates the index,
 * Query searches around each of them. Both work on the same space and units, so a query sees the
 * crowd as the last Refile left it. A timed run covers 50 ticks, and the figures are divided down
 * to one.
 */
using Fixedpoint;

namespace Benchmarks;

/// <summary>A crowded battle field: every unit moves each tick, then looks around for its neighbours.</summary>
public sealed class SpaceFigures : ISubject
{
    private const int Units = 500;
    private const int Ticks = 50;
    private const float Field = 200;

    private readonly OrvQuadSpace space = new(10, 0, 0, Field, Field);
    private readonly OrvCollider[] units = new OrvCollider[Units];
    private readonly (fInt X, fInt Y)[] steps = new (fInt, fInt)[Units];
    /// <summary>
    /// A field passed by ref, so that one list can serve from query to query.
    /// </summary>
    private List<OrvCollider>? found = [];

    public string Name => "space";

    public void Measure(Report report)
    {
        var random = new Random(1);
        for (int i = 0; i < Units; i++)
        {
            // Starts lie between -90 and 89, inside the turning lines at 95; a step is at most
            // half a unit along each axis.
            units[i] = new(random.Next(-90, 90), random.Next(-90, 90), 1, 1);
            steps[i] = (random.NextSingle() - 0.5f, random.NextSingle() - 0.5f);
            space.Insert(units[i]);
        }
        // Long enough for the crowd to have stood in most ways that it can.
        report.Add("space.refile", Benchmarks.Measure.LeastMicroseconds(Refile, 200) / Ticks, "us");
        report.Add("space.query", Benchmarks.Measure.LeastMicroseconds(Query, 200) / Ticks, "us");
        double allocated = Benchmarks.Measure.AllocatedBytes(Refile, 10) + Benchmarks.Measure.AllocatedBytes(Query, 10);
        report.Add("space.alloc", allocated / Ticks, "bytes");
    }

    private void Refile()
    {
        for (int tick = 0; tick < Ticks; tick++)
        {
            for (int i = 0; i < Units; i++)
            {
                // By ref, because the tuple is a value: turning a copy would leave the stored step
                // unchanged.
                ref (fInt X, fInt Y) step = ref steps[i];
                fInt x = units[i].Bound.X + step.X, y = units[i].Bound.Y + step.Y;
                // Only the next step is turned; this one is still taken. A unit at 94.9 with a
                // step of 0.4 goes to 95.3 and then back to 94.9, so it can't get stuck beyond the
                // line.
                if (x < -95 || x > 95)
                    step.X = -step.X;
                if (y < -95 || y > 95)
                    step.Y = -step.Y;
                units[i].UpdatePos(x, y);
            }
            // Once a tick, after all units have moved; its cost belongs to the figure.
            space.Update();
        }
    }

    private void Query()
    {
        // One rectangle is moved from unit to unit, so the loop makes no new one for each search.
        var around = new OrvQuadRect(0, 0, 10, 10);
        for (int tick = 0; tick < Ticks; tick++)
        {
            foreach (OrvCollider unit in units)
            {
                around.SetPos(unit.Bound.X, unit.Bound.Y);
                space.SearchArea(around, ref found);
            }
        }
    }
}
