namespace Engine;

/// <summary>A texture that cameras draw into.</summary>
public sealed class Picture : Texture
{
    public Picture(int width, int height, int depthBits = 0)
    {
        Width = width;
        Height = height;
        DepthBits = depthBits;
    }

    /// <summary>0 has no depth: what is drawn later covers what was drawn before.</summary>
    public int DepthBits { get; }
}
