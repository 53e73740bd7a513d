/// <summary>The runtime calls this, by its name, before the entry of a program that DOTNET_STARTUP_HOOKS points here.</summary>
internal static class StartupHook
{
    public static void Initialize()
    {
        Benchmarks.MemoryTour.Run();
        Environment.Exit(0);
    }
}
