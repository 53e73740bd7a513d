namespace Engine;

/// <summary>Pictures that are lent for a moment, and kept because the next frame mostly wants the same.</summary>
internal sealed class RenderTargetPool
{
    // While a window is being resized, each frame wants pictures of another size.
    private const int KeptFrames = 2;

    private readonly List<(RenderTarget Picture, int Frame)> free = [];

    public RenderTarget Acquire(int width, int height, int depthBits, bool multisampling)
    {
        for (int i = free.Count - 1; i >= 0; i--)
        {
            RenderTarget kept = free[i].Picture;
            if (kept.Width != width || kept.Height != height || kept.DepthBits != depthBits || kept.Multisampling != multisampling)
                continue;
            free.RemoveAt(i);
            return kept;
        }
        return new(Math.Max(1, width), Math.Max(1, height), depthBits, multisampling) { Name = "borrowed" };
    }

    public void Release(RenderTarget target)
    {
        if (!target.IsDestroyed)
            free.Add((target, Clock.FrameCount));
    }

    /// <summary>Frees what the last frames have not wanted.</summary>
    public void Trim()
    {
        for (int i = free.Count - 1; i >= 0; i--)
        {
            if (Clock.FrameCount - free[i].Frame <= KeptFrames)
                continue;
            free[i].Picture.Destroy();
            free.RemoveAt(i);
        }
    }
}
