namespace Engine;

/// <summary>How a particle is oriented.</summary>
public enum ParticleFacing
{
    /// <summary>A billboard that faces the camera.</summary>
    Camera,

    /// <summary>Faces the camera, with its top edge pointing along its velocity: sparks, tracers.</summary>
    Velocity,

    /// <summary>By its own rotation: marks on the ground, splinters.</summary>
    Fixed,
}
