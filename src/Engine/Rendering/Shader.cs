using System.Collections.Immutable;

namespace Engine;

/// <summary>
/// GPU programs with their render state, read from a file in content/shaders (see the README there). The header of that file
/// gives the exact name that code asks for.
/// </summary>
public sealed class Shader : Asset
{
    /// <summary>Its render type, such as opaque or cutout: replacement shaders are matched by it.</summary>
    public string Tag { get; internal init; } = "Opaque";

    public int RenderQueue { get; internal init; } = 2000;

    /// <summary>Whether what it draws sinks towards the horizon: see <see cref="WorldBend"/>.</summary>
    public bool Bends { get; internal init; }

    /// <summary>The name of a projector's shader whose work it does itself, which saves drawing its meshes twice; or null.</summary>
    public string? Receives { get; internal init; }

    /// <summary>A mesh is drawn with each of them, in order.</summary>
    public ImmutableArray<ShaderPass> Passes { get; internal set; } = [];

    /// <summary>Whether the device can use it.</summary>
    public bool IsSupported => Game.Device.Supports(this);

    /// <summary>All shaders in the content folder.</summary>
    public static IEnumerable<Shader> All => Game.Rendering.Shaders.All;

    /// <summary>The shader with this name in its header, or null.</summary>
    public static Shader? Find(string name) => Game.Rendering.Shaders.Find(name);

    /// <summary>
    /// Parses the source of a shader file; <see cref="Find"/> doesn't know it. Not for scripts: a few words of GLSL can hang the
    /// driver, and the whole desktop with it.
    /// </summary>
    /// <exception cref="FormatException">Says the line and what is wrong with it.</exception>
    [NotForScripts]
    public static Shader Read(string text) => ShaderReader.Read(text, Game.Rendering.Shaders.Common).First();
}
