namespace Engine;

/// <summary>
/// Named uniform values: those of one material, or the global ones that apply where a material doesn't set them. A uniform in
/// neither keeps its default from the shader source; a texture is then white.
/// </summary>
public sealed class Uniforms
{
    private readonly Dictionary<string, Vector4> vectors = [];
    private readonly Dictionary<string, Matrix> matrices = [];
    private readonly Dictionary<string, Texture> textures = [];

    /// <summary>Seen by all shaders.</summary>
    public static Uniforms Global => Game.Rendering.GlobalUniforms;

    public bool TryGet(string name, out Vector4 value) => vectors.TryGetValue(name, out value);
    public bool TryGet(string name, out Matrix value) => matrices.TryGetValue(name, out value);

    /// <summary>A destroyed texture counts as missing.</summary>
    public bool TryGet(string name, out Texture? value) => textures.TryGetValue(name, out value) && !value.IsDestroyed;

    public float GetFloat(string name) => vectors.GetValueOrDefault(name).X;
    public Vector4 GetVector(string name) => vectors.GetValueOrDefault(name);
    public Texture? GetTexture(string name) => TryGet(name, out Texture? texture) ? texture : null;

    /// <summary>White if it was never set, as in shaders.</summary>
    public Color GetColor(string name) => vectors.TryGetValue(name, out Vector4 v) ? new(v.X, v.Y, v.Z, v.W) : Color.White;

    public void Set(string name, bool value) => Set(name, value ? 1f : 0f);
    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));
    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));
    public void Set(string name, Vector4 value) => vectors[name] = value;
    public void Set(string name, Matrix value) => matrices[name] = value;

    public void Set(string name, Texture? value)
    {
        if (value is null)
            textures.Remove(name);
        else
            textures[name] = value;
    }

    internal void Clear()
    {
        vectors.Clear();
        matrices.Clear();
        textures.Clear();
    }

    internal void CopyFrom(Uniforms other)
    {
        foreach ((string name, Vector4 value) in other.vectors)
            vectors[name] = value;
        foreach ((string name, Matrix value) in other.matrices)
            matrices[name] = value;
        foreach ((string name, Texture value) in other.textures)
            textures[name] = value;
    }
}
