using System.Globalization;

namespace Benchmarks;

/// <summary>Prints the figures that were asked for, each as soon as it is known.</summary>
public sealed class Report(string wanted)
{
    /// <summary>The beginning of their names.</summary>
    public string Wanted => wanted;

    /// <summary>True when a figure of this name will be printed; asks before costly measurements.</summary>
    public bool Wants(string name) =>
        name.StartsWith(wanted, StringComparison.Ordinal) || wanted.StartsWith(name, StringComparison.Ordinal);

    public void Add(string name, double value, string unit)
    {
        if (name.StartsWith(wanted, StringComparison.Ordinal) || name == MachineReference.Name)
            Console.WriteLine($"{name}\t{value.ToString("0.####", CultureInfo.InvariantCulture)}\t{unit}");
    }
}
