using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// What OpenGL holds of an asset. It is freed with the asset, or, when nobody destroys that, some time after the last
/// reference to it is gone: then the finaliser, which runs on a thread of its own, leaves it to the main thread.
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
