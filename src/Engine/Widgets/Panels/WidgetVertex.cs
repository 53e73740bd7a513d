namespace Engine;

/// <summary>A vertex of a widget, in its local space.</summary>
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
