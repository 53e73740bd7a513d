using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The quads that a widget draws. Vertices go clockwise from the lower left.</summary>
internal sealed class QuadList
{
    private readonly List<WidgetVertex> vertices = [];

    /// <summary>Four for each quad.</summary>
    public ReadOnlySpan<WidgetVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public int Count => vertices.Count / 4;

    public void Clear() => vertices.Clear();

    public void Add(Rect area, Rect uv, Color color, float source = WidgetSource.Texture) => Add(area, uv, color, color, source);

    /// <param name="area">In the widget's local space.</param>
    /// <param name="uv">The texture coordinates, from 0 to 1.</param>
    public void Add(Rect area, Rect uv, Color bottom, Color top, float source)
    {
        AddCorner(new Vector2(area.X, area.Y), new(uv.X, uv.Y), bottom, source);
        AddCorner(new Vector2(area.X, area.Top), new(uv.X, uv.Top), top, source);
        AddCorner(new Vector2(area.Right, area.Top), new(uv.Right, uv.Top), top, source);
        AddCorner(new Vector2(area.Right, area.Y), new(uv.Right, uv.Y), bottom, source);
    }

    /// <summary>Masks all quads by a region of their texture, which is stretched over an area.</summary>
    public void Mask(Rect area, Rect uv)
    {
        foreach (ref WidgetVertex vertex in CollectionsMarshal.AsSpan(vertices))
        {
            vertex.Source = WidgetSource.Masked;
            vertex.MaskUv = new(
                uv.X + uv.Width * (vertex.Position.X - area.X) / area.Width, uv.Y + uv.Height * (vertex.Position.Y - area.Y) / area.Height);
        }
    }

    /// <summary>One vertex: always add four.</summary>
    public void AddCorner(Vector2 position, Vector2 uv, Color color, float source) =>
        AddCorner(new Vector3(position.X, position.Y, 0), uv, color, source);

    public void AddCorner(Vector3 position, Vector2 uv, Color color, float source) =>
        vertices.Add(new() { Position = position, Uv = uv, Color = color, Source = source });
}
