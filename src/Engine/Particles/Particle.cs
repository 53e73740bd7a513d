namespace Engine;

/// <summary>One live particle. Code may change all of it.</summary>
public struct Particle
{
    /// <summary>In its emitter's space: see <see cref="ParticleEmitter.WorldSpace"/>.</summary>
    public Vector3 Position;

    /// <summary>Units per second.</summary>
    public Vector3 Velocity;

    /// <summary>Euler angles in degrees. For a billboard only z has a meaning.</summary>
    public Vector3 Rotation;

    /// <summary>Degrees per second about its own z.</summary>
    public float Spin;

    public Vector3 Size;
    public Color Color;

    /// <summary>Remaining seconds; below 0 it is dead.</summary>
    public float Lifetime;

    /// <summary>Its lifetime when it was emitted.</summary>
    public float StartLifetime;

    /// <summary>The frame of the emitter's sheet that it started with.</summary>
    public int StartFrame;
}
