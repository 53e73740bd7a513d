namespace Engine;

/// <summary>A shader with its uniform values.</summary>
public sealed class Material(Shader shader) : Asset
{
    private int? renderQueue;

    public Shader Shader { get; set; } = shader;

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
}
