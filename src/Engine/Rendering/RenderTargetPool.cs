namespace Engine;

/// <summary>Temporary render targets, pooled because the next frame usually needs the same ones.</summary>
internal sealed class RenderTargetPool
{
    /// <summary>Outlasts a loading screen: a driver may hold a freed target for a while, and then pays for it and its successor.</summary>
    private const int KeptFrames = 300;

    private readonly List<(RenderTarget Target, int Frame)> free = [];
    private (int Width, int Height) window;

    public RenderTarget Acquire(int width, int height, int depthBits, bool multisampling)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        for (int i = free.Count - 1; i >= 0; i--)
        {
            RenderTarget kept = free[i].Target;
            if (kept.Width != width || kept.Height != height || kept.DepthBits != depthBits || kept.Multisampling != multisampling)
                continue;
            free.RemoveAt(i);
            return kept;
        }
        return new(width, height, depthBits, multisampling) { Name = "borrowed" };
    }

    public void Release(RenderTarget target)
    {
        if (!target.IsDestroyed)
            free.Add((target, Clock.FrameCount));
    }

    /// <summary>Frees the targets that recent frames have not used.</summary>
    public void Trim()
    {
        // While a window is being resized, each frame needs targets of another size.
        int keptFrames = window == (Screen.Width, Screen.Height) ? KeptFrames : 0;
        window = (Screen.Width, Screen.Height);
        for (int i = free.Count - 1; i >= 0; i--)
        {
            if (Clock.FrameCount - free[i].Frame <= keptFrames)
                continue;
            free[i].Target.Destroy();
            free.RemoveAt(i);
        }
    }
}
