namespace Engine;

/// <summary>Start values for a particle that code emits. Unset ones come from the emitter.</summary>
public record struct ParticleOverrides
{
    public Vector3? Position { get; set; }
    public Vector3? Velocity { get; set; }
    public Vector3? Rotation { get; set; }
    public float? Size { get; set; }
    public Color? Color { get; set; }
    public float? Lifetime { get; set; }
}
