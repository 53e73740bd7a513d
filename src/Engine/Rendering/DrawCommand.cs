namespace Engine;

/// <summary>One thing for the device to do. Which members have a meaning depends on the kind.</summary>
public struct DrawCommand
{
    public DrawCommandKind Kind;

    /// <summary>The camera that begins: its place in <see cref="DrawList.Views"/>.</summary>
    public int View;

    public Mesh? Mesh;

    /// <summary>How to draw or copy; none copies a picture as it is.</summary>
    public ShaderPass? Pass;

    public Uniforms? Uniforms;

    /// <summary>Places in <see cref="DrawList.Instances"/>.</summary>
    public int FirstInstance, InstanceCount;

    /// <summary>Whether each copy brings its own colour and part of the texture: see <see cref="DrawList.ParticleRows"/>.</summary>
    public bool AreParticles;

    /// <summary>Whether the world bend moves it: a projected picture must follow what it falls on.</summary>
    public bool Bends;

    public Texture? Source;

    /// <summary>Where a copy goes; none is the window.</summary>
    public RenderTarget? Target;
}
