namespace Qorlith;

/// <summary>What the ribbons of a <see cref="QorTrailRenderer"/> look like.</summary>
[Serialized]
public class PCTrailRendererData
{
    /// <summary>Seconds after which a point is gone; it narrows and fades until then.</summary>
    public float Lifetime = 0.5f;

    public float Width = 0.2f;
    public Color Color = Color.White;
    public int MaxPoints = 32;
}
