namespace Engine;

/// <summary>One particle as it flies. Code may change all of it.</summary>
public struct Particle
{
    /// <summary>In its source's space: see <see cref="ParticleEmitter.WorldSpace"/>.</summary>
    public Vector3 Position;

    /// <summary>Way in a second.</summary>
    public Vector3 Velocity;

    /// <summary>Degrees about the axes. Towards a camera only z has a meaning.</summary>
    public Vector3 Rotation;

    /// <summary>Degrees in a second, about its own z.</summary>
    public float Spin;

    public Vector3 Size;
    public Color Color;

    /// <summary>Seconds that are left to it; below 0 it is gone.</summary>
    public float Lifetime;

    /// <summary>What it had at its birth.</summary>
    public float StartLifetime;

    /// <summary>With which picture of its source's sheet it began.</summary>
    public int StartFrame;
}
