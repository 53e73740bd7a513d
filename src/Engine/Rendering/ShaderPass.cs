namespace Engine;

/// <summary>One program of a shader, and how its pixels meet those that are there.</summary>
public sealed class ShaderPass
{
    public required Shader Shader { get; init; }
    public BlendMode Blend { get; init; }
    public CullMode Cull { get; init; }
    public DepthMode Depth { get; init; }

    /// <summary>Draws each pixel at most once, however many triangles meet there: for see-through shadows.</summary>
    public bool Once { get; init; }

    /// <summary>GLSL 3.30, complete.</summary>
    public required string VertexCode { get; init; }

    public required string FragmentCode { get; init; }

    /// <summary>What the device made of it.</summary>
    public object? DeviceResource { get; set; }
}
