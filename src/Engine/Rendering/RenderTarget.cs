namespace Engine;

/// <summary>A texture that cameras and blits render into.</summary>
/// <param name="width">In pixels.</param>
/// <param name="height">In pixels.</param>
/// <param name="depthBits">0 for no depth buffer: later draws cover earlier ones.</param>
/// <param name="multisampling">Antialiases triangle edges.</param>
public sealed class RenderTarget(int width, int height, int depthBits = 0, bool multisampling = false)
    : Texture(Check(width), Check(height), [])
{
    /// <summary>What most systems have at most. Some drivers write out of bounds when they are asked for far more.</summary>
    private const int LongestSide = 16384;

    public int DepthBits => depthBits;
    public bool Multisampling => multisampling;

    /// <summary>It has a second mip level, where one sample is as soft as four of the first.</summary>
    public bool HasHalfSize { get; init; }

    private static int Check(int side) => side is > 0 and <= LongestSide
        ? side
        : throw new ArgumentException($"a render target can't have a side of {side} pixels: the limit is {LongestSide}.");
}
