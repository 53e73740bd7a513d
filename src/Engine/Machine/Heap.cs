namespace Engine;

/// <summary>The managed heap.</summary>
public static class Heap
{
    /// <summary>
    /// Collects everything and returns the freed memory to the system, so that the next scene's doesn't come on top of the last
    /// one's. It takes about a frame: call it behind a loading screen.
    /// </summary>
    public static void Shrink() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
}
