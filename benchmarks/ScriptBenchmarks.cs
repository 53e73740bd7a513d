/*
 * Measures the bridge between C# and scripts in four ways: the first use of classes, their
 * registration, calls from script to C#, and calls from C# to script. Each part makes its own
 * ScriptState, but what the process has already loaded and compiled is shared between them, so
 * their order matters. Sample supplies classes that scripts haven't touched before.
 */
using System.Diagnostics;
using Engine;

namespace Benchmarks;

/// <summary>What it costs that the game's screens are scripts.</summary>
public sealed class ScriptBenchmarks : ISubject
{
    private const int Calls = 200_000;

    public string Name => "script";

    public void Measure(Report report)
    {
        // The first state loads the library and compiles the bridge itself, which is no part of these figures.
        using (var first = new ScriptState(static _ => null))
            first.Run("return 1");
        // Must come before MeasureCalls, which uses Sample<string>: that class would no longer be
        // new to scripts.
        MeasureFirstUse(report);
        MeasureRegistration(report);
        MeasureCalls(report);
    }

    /// <summary>Ten members each of thirty classes that no script has used before in this process.</summary>
    private static void MeasureFirstUse(Report report)
    {
        using var scripts = new ScriptState(static _ => null);
        Type[] parts =
        [
            typeof(string), typeof(object), typeof(Version), typeof(Uri), typeof(Random), typeof(Vector3), typeof(Color),
            typeof(Vector2), typeof(SceneObject), typeof(SceneGraph), typeof(int), typeof(long), typeof(double), typeof(bool),
            typeof(byte),
        ];
        // Fifteen types, each as itself and as an array, make thirty distinct classes of Sample.
        object[] samples =
        [
            .. parts.Select(part => Activator.CreateInstance(typeof(Sample<>).MakeGenericType(part))!),
            .. parts.Select(part => Activator.CreateInstance(typeof(Sample<>).MakeGenericType(part.MakeArrayType()))!),
        ];
        scripts.Expose("", [.. samples.Select(sample => sample.GetType())]);
        // Running the text only returns the function, so its parsing isn't timed. On a new sample,
        // Number becomes 1 and Title "a", then Rename makes it "b2" and Move makes Number 2; the
        // calls return 6, the sample itself and false.
        var use = (ScriptFunction)scripts.Run("""
            return function(sample)
              sample.Number = sample.Size + 1
              sample.Title = sample.Name .. 'a'
              sample:Rename('b', 2)
              sample:Move {x = 1, y = 2, z = 3}
              sample.Changed = function() end
              return sample:Twice(3), sample:Other(), sample:IsBigger(4.5)
            end
            """)[0]!;
        // A single pass, not the least of several: a second one would find the classes already
        // used.
        long start = Stopwatch.GetTimestamp();
        foreach (object sample in samples)
            use.Call(sample);
        report.Add("script.first_use", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
    }

    private static void MeasureRegistration(Report report)
    {
        // Open generic types are left out, and the first 250 of the rest are taken, so the figure
        // is for the whole set and not for one type.
        Type[] types = [.. typeof(Orvane.OrvRoot).Assembly.GetExportedTypes().Concat(typeof(Game).Assembly.GetExportedTypes())
            .Where(type => !type.ContainsGenericParameters).Take(250)];
        double microseconds = Benchmarks.Measure.LeastMicroseconds(() =>
        {
            // A new state in each run, since registering into a used one would find the types
            // there. Creating and disposing it is part of the figure.
            using var scripts = new ScriptState(static _ => null);
            foreach (Type type in types)
                scripts.Expose(type.Namespace ?? "", type);
        });
        report.Add("script.register", microseconds / 1000, "ms");
    }

    private static void MeasureCalls(Report report)
    {
        using var scripts = new ScriptState(static _ => null);
        scripts.Expose("", typeof(Sample<string>));
        // The loop runs inside the script, so one call from C# is spread over 200,000 calls of
        // Twice. The loop's own adding is included in the figure.
        var loop = (ScriptFunction)scripts.Run($"""
            return function(sample)
              local sum = 0
              for i = 1, {Calls} do sum = sum + sample:Twice(i) end
              return sum
            end
            """)[0]!;
        var sample = new Sample<string>();
        // Members used often are compiled beside the game.
        loop.Call(sample);
        // The call before has put the members to use; the pause gives their compilation time to
        // end, so that the runs below don't mix both states.
        Thread.Sleep(200);
        // Microseconds for a whole run become nanoseconds a call: a run of 10,000 us gives 50 ns.
        report.Add("script.call", Benchmarks.Measure.LeastMicroseconds(() => loop.Call(sample)) * 1000 / Calls, "ns");
        report.Add("script.call.alloc", Benchmarks.Measure.AllocatedBytes(() => loop.Call(sample), 5) / Calls, "bytes");

        // Every open screen has a function that is called each frame.
        var update = (ScriptFunction)scripts.Run("return function() end")[0]!;
        // The other direction: C# enters an empty script function each time, so that only the
        // crossing and the loop are measured.
        report.Add("script.update", Benchmarks.Measure.LeastMicroseconds(() => Repeat(update)) * 1000 / Calls, "ns");
        report.Add("script.update.alloc", Benchmarks.Measure.AllocatedBytes(() => update.Call(), Calls), "bytes");
    }

    private static void Repeat(ScriptFunction function)
    {
        for (int i = 0; i < Calls; i++)
            function.Call();
    }

    /// <summary>Members as the game's classes have them; each type argument makes a class of its own.</summary>
    public sealed class Sample<T>
    {
        public int Number;
        public Action? Changed;

        public int Size => Number;
        public string Name => Title;
        public string Title { get; set; } = "";

        public int Twice(int number) => number * 2;
        public Sample<T> Other() => this;
        public bool IsBigger(double than) => Number > than;
        public void Rename(string name, int times) => Title = name + times;
        /// <summary>
        /// Only X counts, cut to a whole number; Y and Z are there to make the script hand over a
        /// full vector.
        /// </summary>
        public void Move(Vector3 by) => Number += (int)by.X;
    }
}
