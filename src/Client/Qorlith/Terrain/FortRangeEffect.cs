namespace Qorlith;

/// <summary>The frame of one range, with a wave that spreads to it.</summary>
public class FortRangeEffect : Component
{
    public Widget? maxRange;
    public WidthTween? effectWidht;
    public HeightTween? effectHeight;

    /// <summary>World units added to the length of each side.</summary>
    public float Offset;

    /// <param name="width">In tiles, as the height.</param>
    /// <param name="size">World units of a tile.</param>
    public void Init(int width, int height, float size)
    {
        float scale = Owner.LocalScale.X;
        float maxWidth = MathF.Round((width * size + Offset) / scale), maxHeight = MathF.Round((height * size + Offset) / scale);
        maxRange?.Width = maxWidth;
        maxRange?.Height = maxHeight;
        effectWidht?.To = maxWidth;
        effectHeight?.To = maxHeight;
    }
}
