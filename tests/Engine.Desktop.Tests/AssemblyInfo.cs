using Xunit.Sdk;
using Xunit.v3;

// One window at a time, on one screen for all.
[assembly: Parallelization(Mode = ParallelMode.None)]
[assembly: AssemblyFixture(typeof(Engine.Desktop.Tests.VirtualScreen))]
