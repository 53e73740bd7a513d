namespace Qorlith;

/// <summary>Pooled effects that belong to a whole phalanx.</summary>
internal static class PhalanxEffects
{
    public const string Attack = "jiagong", Armor = "dunbuff", Health = "jiaxue";

    public static readonly string[] Buffs = [Attack, Armor, Health];

    /// <summary>A mark on the ground, which lasts until the caller returns it.</summary>
    public static SceneObject? PlaceMark(string name, Vector3 position, Vector3 forward, float scale)
    {
        SceneObject? effect = Place(name, position, forward);
        if (effect?.GetInChildren<QorParticleController>() is { } particles)
        {
            particles.Owner.LocalScale = Vector3.One * scale;
            particles.ScaleParticleSystems(scale);
        }
        return effect;
    }

    /// <summary>An effect that the caller starts, and that returns to its pool by itself.</summary>
    /// <returns>Null when it has no particles to start.</returns>
    public static QorSkillAsset? PlaceBuff(string name, Vector3 position, Vector3 forward, float scale)
    {
        if (Place(name, position, forward)?.Get<QorSkillAsset>() is not { Particle: { } particles } asset)
            return null;
        (particles.ScaleFactor, particles.Owner.LocalScale, particles.DestroyWhenInvalid) = (scale, Vector3.One * scale, true);
        return asset;
    }

    private static SceneObject? Place(string name, Vector3 position, Vector3 forward)
    {
        if (ResourceLibrary.instance.GetEffectInstanceFromPool(name) is not { } effect)
            return null;
        (effect.Position, effect.Forward) = (position, forward);
        return effect;
    }
}
