using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// What OpenGL holds of an asset. It is freed with the asset, or, when nobody destroys that, some time after the last
/// reference to it is gone: then the finaliser, which runs on a thread of its own, leaves it to the main thread.
/// </summary>
internal abstract class GlCopy(ConcurrentQueue<GlCopy> abandoned) : IDisposable
{
    private bool isFreed;

    ~GlCopy() => abandoned.Enqueue(this);

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        if (!isFreed)
            Free();
        isFreed = true;
    }

    protected abstract void Free();
}
