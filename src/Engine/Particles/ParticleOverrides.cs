namespace Engine;

/// <summary>With what a particle begins that code emits. What is left open comes from its source.</summary>
public record struct ParticleOverrides
{
    public Vector3? Position { get; set; }
    public Vector3? Velocity { get; set; }
    public Vector3? Rotation { get; set; }
    public float? Size { get; set; }
    public Color? Color { get; set; }
    public float? Lifetime { get; set; }
}
