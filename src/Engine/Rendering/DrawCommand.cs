namespace Engine;

/// <summary>One command for the device. Which members apply depends on the kind.</summary>
public struct DrawCommand
{
    public DrawCommandKind Kind;

    /// <summary>The camera that begins: its index in <see cref="DrawList.Views"/>.</summary>
    public int View;

    public Mesh? Mesh;

    /// <summary>The pass to draw or blit with; null blits the texture unchanged.</summary>
    public ShaderPass? Pass;

    public Uniforms? Uniforms;

    /// <summary>Those of a projector that the mesh's own shader applies: see <see cref="Shader.Receives"/>.</summary>
    public Uniforms? ProjectorUniforms;

    /// <summary>A range in <see cref="DrawList.Instances"/>.</summary>
    public int FirstInstance, InstanceCount;

    /// <summary>Which of <see cref="DrawList.IndexRanges"/> are drawn; an empty range stands for the whole mesh.</summary>
    public Range IndexRanges;

    /// <summary>Whether each instance has its own colour and UV rectangle: see <see cref="DrawList.ParticleRows"/>.</summary>
    public bool AreParticles;

    /// <summary>Whether the world bend applies: a projected texture must follow its receiver.</summary>
    public bool Bends;

    public Texture? Source;

    /// <summary>A blit's destination; null for the window.</summary>
    public RenderTarget? Target;
}
