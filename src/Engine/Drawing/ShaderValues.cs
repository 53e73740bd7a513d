/*
 * Stores shader inputs by name in separate dictionaries for vectors, matrices and textures. Floats
 * and colours are packed into vectors, so they share one set of names and the last write wins.
 * Every write raises Version, even if the value is the same, so comparing versions reveals
 * possible changes.
 */
namespace Engine;

/// <summary>
/// Named values for shaders: those of one material, or the global ones that every shader sees where its material has
/// none.
/// </summary>
public sealed class ShaderValues
{
    private readonly Dictionary<string, Vector4> vectors = [];
    private readonly Dictionary<string, Matrix> matrices = [];
    private readonly Dictionary<string, Texture> textures = [];

    /// <summary>Seen by all shaders.</summary>
    public static ShaderValues Global { get; } = new();

    /// <summary>
    /// A live view, not a snapshot: later writes show through it.
    /// </summary>
    public IReadOnlyDictionary<string, Vector4> Vectors => vectors;
    public IReadOnlyDictionary<string, Matrix> Matrices => matrices;
    public IReadOnlyDictionary<string, Texture> Textures => textures;

    /// <summary>Rises with every change.</summary>
    public int Version { get; private set; }

    /// <summary>
    /// An unset name gives 0. After the colour (0.5, 1, 1, 1) is set, this gives 0.5, its red part.
    /// </summary>
    public float GetFloat(string name) => vectors.GetValueOrDefault(name).X;
    public Vector4 GetVector(string name) => vectors.GetValueOrDefault(name);
    public Matrix GetMatrix(string name) => matrices.GetValueOrDefault(name);
    public Texture? GetTexture(string name) => textures.GetValueOrDefault(name);

    public Color GetColor(string name)
    {
        Vector4 v = GetVector(name);
        return new(v.X, v.Y, v.Z, v.W);
    }

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));
    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(string name, Vector4 value)
    {
        vectors[name] = value;
        Version++;
    }

    public void Set(string name, Matrix value)
    {
        matrices[name] = value;
        Version++;
    }

    public void Set(string name, Texture? value)
    {
        // Null removes the entry, so a lookup finds nothing here instead of a stored null.
        if (value is null)
            textures.Remove(name);
        else
            textures[name] = value;
        Version++;
    }

    /// <summary>
    /// Merges instead of replacing: names missing from the other stay, shared ones are overwritten.
    /// Version rises once, however many values are copied.
    /// </summary>
    internal void CopyFrom(ShaderValues other)
    {
        foreach ((string name, Vector4 value) in other.vectors)
            vectors[name] = value;
        foreach ((string name, Matrix value) in other.matrices)
            matrices[name] = value;
        foreach ((string name, Texture value) in other.textures)
            textures[name] = value;
        Version++;
    }
}
