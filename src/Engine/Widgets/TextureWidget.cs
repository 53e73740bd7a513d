namespace Engine;

/// <summary>Shows a texture, or a picture that a camera draws. It can be drawn with any shader.</summary>
public sealed class TextureWidget : Widget
{
    private const string PlainShader = "Unlit/Transparent Colored";

    private Texture? picture;
    private Material? material;
    private Rect part = new(0, 0, 1, 1);

    [Saved]
    public Texture? Picture
    {
        get => picture;
        set
        {
            picture = value;
            Change(WidgetChanges.Shape);
        }
    }

    /// <summary>The part of the texture that is shown, from 0 to 1.</summary>
    [Saved]
    public Rect Part
    {
        get => part;
        set
        {
            part = value;
            Change(WidgetChanges.Shape);
        }
    }

    /// <summary>What it is drawn with; none is the way of all widgets.</summary>
    [Saved]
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
        // The plain one looks as the shader of all widgets does, which costs no draw of its own.
        set => Material = value is null || value.Name == PlainShader ? null : new(value);
    }

    internal override Texture? Texture => picture is { IsGone: false } ? picture : null;

    internal override Material? OwnMaterial => material;

    internal override void Draw(QuadList quads)
    {
        if (Texture is not null)
            quads.Add(DrawnArea, part.Part(DrawnPart), Tint);
    }
}
