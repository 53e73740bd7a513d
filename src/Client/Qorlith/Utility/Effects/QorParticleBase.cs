namespace Qorlith;

/// <summary>A component that plays a particle effect.</summary>
public abstract class QorParticleBase : Component;
