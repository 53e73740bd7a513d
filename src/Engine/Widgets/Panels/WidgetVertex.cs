namespace Engine;

/// <summary>A corner of what a widget draws, in the widget's own space.</summary>
internal struct WidgetVertex
{
    public Vector3 Position;
    public Vector2 Uv;
    public Color Color;

    /// <summary>See <see cref="WidgetSource"/>.</summary>
    public float Source;

    /// <summary>For <see cref="WidgetSource.Masked"/>: where its mask lies on the texture.</summary>
    public Vector2 MaskUv;
}
