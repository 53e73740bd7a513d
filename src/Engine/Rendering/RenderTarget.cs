namespace Engine;

/// <summary>A texture that cameras and copies draw into.</summary>
/// <param name="width">In pixels.</param>
/// <param name="height">In pixels.</param>
/// <param name="depthBits">0 has no depth: what is drawn later covers what was drawn before.</param>
/// <param name="multisampling">Smooths the edges of triangles drawn into it.</param>
public sealed class RenderTarget(int width, int height, int depthBits = 0, bool multisampling = false) : Texture(width, height, [])
{
    public int DepthBits => depthBits;
    public bool Multisampling => multisampling;
}
