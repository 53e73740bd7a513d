namespace Engine;

/// <summary>A shader with its uniform values.</summary>
public sealed class Material(Shader shader) : Asset
{
    private int? renderQueue;

    public Shader Shader
    {
        get;
        set => field = Existing(value);
    } = Existing(shader);

    public Uniforms Uniforms { get; } = new();

    /// <summary>Lower queues render first; from 2500 on, back to front. Defaults to the shader's.</summary>
    public int RenderQueue
    {
        get => renderQueue ?? Shader.RenderQueue;
        set => renderQueue = value;
    }

    public Color Color
    {
        get => Uniforms.GetColor("_Color");
        set => Uniforms.Set("_Color", value);
    }

    public Texture? MainTexture
    {
        get => Uniforms.GetTexture("_MainTex");
        set => Uniforms.Set("_MainTex", value);
    }

    public Material Copy()
    {
        var copy = new Material(Shader) { Name = Name, renderQueue = renderQueue };
        copy.Uniforms.CopyFrom(Uniforms);
        return copy;
    }

    /// <summary>Rendering relies on it, and a search by name, which scripts pass straight on, may have found none.</summary>
    private static Shader Existing(Shader? shader) =>
        shader ?? throw new ArgumentException("A material needs a shader, and this one doesn't exist.");
}
