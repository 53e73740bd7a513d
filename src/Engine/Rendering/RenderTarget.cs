namespace Engine;

/// <summary>A texture that cameras and blits render into.</summary>
/// <param name="width">In pixels.</param>
/// <param name="height">In pixels.</param>
/// <param name="depthBits">0 for no depth buffer: later draws cover earlier ones.</param>
/// <param name="multisampling">Antialiases triangle edges.</param>
public sealed class RenderTarget(int width, int height, int depthBits = 0, bool multisampling = false) : Texture(width, height, [])
{
    public int DepthBits => depthBits;
    public bool Multisampling => multisampling;

    /// <summary>It has a second mip level, where one sample is as soft as four of the first.</summary>
    public bool HasHalfSize { get; init; }
}
