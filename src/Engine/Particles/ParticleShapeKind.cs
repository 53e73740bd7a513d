namespace Engine;

public enum ParticleShapeKind
{
    /// <summary>Upwards from a disc, the outer ones leaning out.</summary>
    Cone,

    /// <summary>From a sphere in all directions.</summary>
    Sphere,

    /// <summary>From anywhere in a box straight up.</summary>
    Box,
}
