namespace Engine;

/// <summary>One program of a shader, with its render state.</summary>
public sealed class ShaderPass
{
    public required Shader Shader { get; init; }
    public BlendMode Blend { get; init; }
    public CullMode Cull { get; init; }
    public DepthMode Depth { get; init; }
    public MipFilter Mips { get; init; }

    /// <summary>Draws each pixel at most once, however many triangles overlap: for transparent shadows.</summary>
    public bool Once { get; init; }

    /// <summary>Its vertex code sets four clip distances, and triangles are cut where one is negative.</summary>
    public bool Clips { get; init; }

    /// <summary>
    /// It fills the screen, and is submitted at once: a software rasteriser then shades it while the vertices of later meshes are
    /// being transformed.
    /// </summary>
    public bool Flushes { get; init; }

    /// <summary>A blit that reads its source only through sourcePixel(), and so resolves a multisampled one on the way.</summary>
    public bool Resolves { get; init; }

    /// <summary>GLSL 3.30 that precedes the code of both stages; all passes share one string. The vertex stage defines VERTEX.</summary>
    public string CommonCode { get; init; } = "";

    public required string VertexCode { get; init; }

    public required string FragmentCode { get; init; }

    /// <summary>The device's compiled program.</summary>
    public object? DeviceResource { get; set; }
}
