namespace Engine;

/// <summary>
/// A drawing program with its fixed settings, read from a file in content/shaders. The head of that file gives the
/// exact name that code asks for.
/// </summary>
public sealed class Shader : Asset
{
    public int RenderQueue { get; internal set; } = 2000;
}
