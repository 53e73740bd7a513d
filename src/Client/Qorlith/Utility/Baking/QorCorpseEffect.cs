namespace Qorlith;

/// <summary>What corpses are drawn with.</summary>
public class QorCorpseEffect : Component
{
    /// <summary>Each kind of corpse gets a copy, with its unit's texture.</summary>
    public Material? CorpseMaterial;

    /// <summary>The blood below them, in world space.</summary>
    public ParticleEmitter? Psystem;
}
