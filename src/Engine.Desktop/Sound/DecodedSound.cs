using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>A sound effect's decoded samples.</summary>
internal sealed class DecodedSound(Raylib_cs.Sound handle, ConcurrentQueue<Raylib_cs.Sound> abandoned) : IDisposable
{
    private bool isFreed;

    // The finaliser's thread may not call the sound library.
    ~DecodedSound() => abandoned.Enqueue(handle);

    public Raylib_cs.Sound Handle => handle;

    public bool IsUsable => handle.FrameCount > 0;

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        if (!isFreed)
            abandoned.Enqueue(handle);
        isFreed = true;
    }
}
