namespace Orvane.Tests.Kernel;

/// <summary>Tests that change what all threads see, such as switches and clocks: they run by themselves, at the end.</summary>
[CollectionDefinition(nameof(SharedState), DisableParallelization = true)]
public class SharedState;
