namespace Benchmarks;

/// <summary>
/// A group of figures whose names begin with the subject's own, such as "paths.open.ratio".
/// Every class in this project that implements it is run.
/// </summary>
public interface ISubject
{
    string Name { get; }

    void Measure(Report report);
}
