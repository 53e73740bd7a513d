namespace Engine;

public enum ParticleShapeKind
{
    /// <summary>From a round foot upwards, the outer ones leaning out.</summary>
    Cone,

    /// <summary>From a ball in all directions.</summary>
    Sphere,

    /// <summary>From anywhere in a box straight up.</summary>
    Box,
}
