namespace Qorlith;

/// <summary>How views borrow pooled effects and give objects back.</summary>
internal static class Pooled
{
    /// <summary>
    /// An inactive effect at its parent's origin; null when there is no such template. It stays there when it has played out: the
    /// caller returns it, and it must not be handed out again in the meantime.
    /// </summary>
    public static SceneObject? Attach(string name, SceneObject parent)
    {
        if (name.Length == 0 || ResourceLibrary.instance.GetEffectInstanceFromPool(name) is not { } effect)
            return null;
        effect.Active = false;
        effect.SetParent(parent, keepWorldTransform: false);
        effect.Get<QorSkillAsset>()?.Particle?.DestroyWhenInvalid = false;
        return effect;
    }

    /// <summary>As <see cref="Attach"/>; an effect that is no skill asset counts as missing.</summary>
    public static QorSkillAsset? AttachAsset(string name, SceneObject parent)
    {
        SceneObject? effect = Attach(name, parent);
        QorSkillAsset? asset = effect?.Get<QorSkillAsset>();
        if (asset is null)
            Return(effect);
        return asset;
    }

    /// <summary>Does nothing once the pools have gone with their battle.</summary>
    public static void Return(SceneObject? instance) => QorObjPoolMgr.Existing?.Destroy(instance);

    /// <summary>Ends an effect, returns it and forgets it.</summary>
    public static void Return(ref QorSkillAsset? effect)
    {
        if (effect != null)
        {
            effect.Particle?.ReclaimReset();
            Return(effect.Owner);
        }
        effect = null;
    }
}
