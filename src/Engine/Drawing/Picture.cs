namespace Engine;

/// <summary>A texture that cameras and copies draw into.</summary>
/// <param name="width">In pixels.</param>
/// <param name="height">In pixels.</param>
/// <param name="depthBits">0 has no depth: what is drawn later covers what was drawn before.</param>
/// <param name="softEdges">Smooths the edges of triangles drawn into it.</param>
public sealed class Picture(int width, int height, int depthBits = 0, bool softEdges = false) : Texture(width, height, [])
{
    public int DepthBits => depthBits;
    public bool SoftEdges => softEdges;
}
