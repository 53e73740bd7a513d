namespace Engine;

/// <summary>
/// All that the engine wants from the machine: a window, input, drawing and sound. Engine.Desktop has the real one; the
/// headless one answers with nothing.
/// </summary>
public interface IDevice : IDisposable
{
    /// <summary>The window's width in pixels.</summary>
    int Width { get; }

    int Height { get; }
}
