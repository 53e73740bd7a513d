using System.Collections.Concurrent;

namespace Engine;

/// <summary>Work that other threads hand to the main thread: it runs at the start of the next frame.</summary>
public sealed class MainThreadQueue
{
    private readonly ConcurrentQueue<Action> waiting = new();

    public void Post(Action work) => waiting.Enqueue(work);

    internal void Drain()
    {
        // What the work posts itself waits for the next frame, so that it can't keep this one from ending.
        for (int count = waiting.Count; count > 0 && waiting.TryDequeue(out Action? work); count--)
            Guard.Call(work, static work => work());
    }
}
