namespace Engine;

/// <summary>Pictures that are lent for a moment, and kept because the next frame mostly wants the same.</summary>
internal sealed class PicturePool
{
    // While a window is being resized, each frame wants pictures of another size.
    private const int KeptFrames = 2;

    private readonly List<(Picture Picture, int Frame)> free = [];

    public Picture Borrow(int width, int height, int depthBits, bool softEdges)
    {
        for (int i = free.Count - 1; i >= 0; i--)
        {
            Picture kept = free[i].Picture;
            if (kept.Width != width || kept.Height != height || kept.DepthBits != depthBits || kept.SoftEdges != softEdges)
                continue;
            free.RemoveAt(i);
            return kept;
        }
        return new(Math.Max(1, width), Math.Max(1, height), depthBits, softEdges) { Name = "borrowed" };
    }

    public void GiveBack(Picture picture)
    {
        if (!picture.IsGone)
            free.Add((picture, Clock.FrameCount));
    }

    /// <summary>Frees what the last frames have not wanted.</summary>
    public void Tidy()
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
