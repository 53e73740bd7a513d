namespace Engine;

/// <summary>A machine without a window: what tests run on.</summary>
public sealed class HeadlessDevice(int width = 1280, int height = 720) : IDevice
{
    public int Width { get; set; } = width;
    public int Height { get; set; } = height;

    public void Dispose()
    {
    }
}
