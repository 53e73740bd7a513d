using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// An asset's OpenGL objects. They are freed with the asset or, if that is never destroyed, after it is garbage collected: the
/// finaliser runs on its own thread, so it queues them for the main thread.
/// </summary>
internal abstract class GlResource(ConcurrentQueue<GlResource> abandoned) : IDisposable
{
    private bool isFreed;

    ~GlResource() => abandoned.Enqueue(this);

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        if (!isFreed)
            Free();
        isFreed = true;
    }

    protected abstract void Free();
}
