namespace Engine;

/// <summary>Shows a texture or a render target. It can be drawn with any shader.</summary>
public sealed class TextureWidget : Widget
{
    private const string PlainShader = "Unlit/Transparent Colored";

    private Texture? texture;
    private Material? material;
    private Rect uvRect = new(0, 0, 1, 1);

    [Serialized]
    public Texture? Texture
    {
        get => texture;
        set
        {
            texture = value;
            Change(WidgetChanges.Shape);
        }
    }

    /// <summary>The region of the texture that is shown, from 0 to 1.</summary>
    [Serialized]
    public Rect UvRect
    {
        get => uvRect;
        set
        {
            uvRect = value;
            Change(WidgetChanges.Shape);
        }
    }

    /// <summary>Its material; null for the default widget material.</summary>
    [Serialized]
    public Material? Material
    {
        get => material;
        set
        {
            material = value;
            Change(WidgetChanges.Shape);
        }
    }

    public Shader? Shader
    {
        get => material?.Shader ?? Shader.Find(PlainShader);
        // The plain shader looks like the default widget shader, which needs no extra draw call.
        set => Material = value is null || value.Name == PlainShader ? null : new(value);
    }

    internal override Texture? RenderedTexture => texture is { IsDestroyed: false } ? texture : null;

    internal override Material? CustomMaterial => material;

    internal override void Draw(QuadList quads)
    {
        if (RenderedTexture is not null)
            quads.Add(DrawnArea, uvRect.SubRect(DrawRegion), Tint);
    }
}
