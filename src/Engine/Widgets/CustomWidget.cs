namespace Engine;

/// <summary>A widget whose subclass generates its quads.</summary>
public abstract class CustomWidget : Widget
{
    private readonly List<Vector3> positions = [];
    private readonly List<Vector2> uvs = [];
    private readonly List<uint> colors = [];

    /// <summary>Called after each fill with the widget, the vertex count before it, and the three lists.</summary>
    public Action<CustomWidget, int, List<Vector3>, List<Vector2>, List<uint>>? Filled;

    /// <summary>What its quads show.</summary>
    public virtual Texture? Texture => null;

    /// <summary>Its material; null for the default widget material.</summary>
    public virtual Material? Material => null;

    internal sealed override Texture? RenderedTexture => Texture is { IsDestroyed: false } live ? live : null;

    internal sealed override Material? CustomMaterial => Material;

    /// <summary>Requests a refill before the next frame is rendered.</summary>
    public void Refill() => Change(WidgetChanges.Shape);

    /// <summary>Appends the vertices of quads, four at a time, clockwise from the lower left.</summary>
    /// <param name="positions">In the widget's local space.</param>
    /// <param name="uvs">Texture coordinates, from 0 to 1.</param>
    /// <param name="colors">As <see cref="Color.ToBytes"/> gives them.</param>
    public abstract void OnFill(List<Vector3> positions, List<Vector2> uvs, List<uint> colors);

    internal sealed override void Draw(QuadList quads)
    {
        positions.Clear();
        uvs.Clear();
        colors.Clear();
        OnFill(positions, uvs, colors);
        Filled?.Invoke(this, 0, positions, uvs, colors);
        int vertexCount = Math.Min(positions.Count, Math.Min(uvs.Count, colors.Count)) / 4 * 4;
        for (int i = 0; i < vertexCount; i++)
        {
            uint c = colors[i];
            var color = Color.FromBytes((byte)c, (byte)(c >> 8), (byte)(c >> 16), (byte)(c >> 24));
            quads.AddCorner(positions[i], uvs[i], color, WidgetSource.Texture);
        }
    }
}
