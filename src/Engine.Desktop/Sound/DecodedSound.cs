using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>A sound effect's decoded samples. They outlive the sound for as long as a voice plays them.</summary>
internal sealed class DecodedSound(Raylib_cs.Sound handle, ConcurrentQueue<Raylib_cs.Sound> abandoned) : IDisposable
{
    private int voices;
    private bool isUnwanted, isFreed;

    // The finaliser's thread may not call the sound library.
    ~DecodedSound() => abandoned.Enqueue(handle);

    public bool IsUsable => handle.FrameCount > 0;

    /// <summary>The voice must <see cref="Release"/> the samples when it no longer reads them.</summary>
    public Raylib_cs.Sound Use()
    {
        voices++;
        return handle;
    }

    public void Release()
    {
        voices--;
        FreeIfUnused();
    }

    public void Dispose()
    {
        isUnwanted = true;
        FreeIfUnused();
    }

    private void FreeIfUnused()
    {
        if (!isUnwanted || isFreed || voices > 0)
            return;
        isFreed = true;
        GC.SuppressFinalize(this);
        abandoned.Enqueue(handle);
    }
}
