namespace Engine;

/// <summary>Where a particle looks.</summary>
public enum ParticleFacing
{
    /// <summary>Towards whoever sees it.</summary>
    Camera,

    /// <summary>Towards whoever sees it, with its upper edge ahead in the way it flies: sparks, tracers.</summary>
    Velocity,

    /// <summary>As its own angles say: marks on the ground, splinters.</summary>
    Fixed,
}
