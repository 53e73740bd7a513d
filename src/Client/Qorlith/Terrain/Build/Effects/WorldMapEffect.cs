namespace Qorlith;

/// <summary>Effects that play on a tile for some seconds, such as a march's arrival. Idle instances are used again.</summary>
public sealed class WorldMapEffect : Component
{
    /// <summary>The templates, by effect id.</summary>
    public SceneObject?[]? Objects;

    public World world = null!;

    public readonly List<EffectCache> effectCaches = [];

    /// <param name="time">See <see cref="EffectCache.Show"/>.</param>
    public void ShowEffect(int x, int y, int id, float time)
    {
        if (Objects is null)
            return;
        Vector3 position = default;
        world.WorldInfo.LBlockMap.WLogicPos2WorldPos(ref position, x, y, world.WorldInfo);
        (FindIdle(id) ?? CreateEffect(id))?.Show(position, x, y, time);
    }

    public void UpdateEffects()
    {
        foreach (EffectCache effect in effectCaches)
        {
            if (effect.IsUse)
                effect.UpdateEffect();
        }
    }

    /// <summary>Ends the effects outside a rectangle of tiles.</summary>
    public void ClearView(QuadRect rect)
    {
        foreach (EffectCache effect in effectCaches)
        {
            if (effect.IsUse && !WorldData.RectContains(rect, effect.wPosX, effect.wPosY))
                effect.Hide();
        }
    }

    private EffectCache? FindIdle(int id)
    {
        foreach (EffectCache effect in effectCaches)
        {
            if (!effect.IsUse && effect.Id == id)
                return effect;
        }
        return null;
    }

    private EffectCache? CreateEffect(int id)
    {
        if ((uint)id >= (uint)Objects!.Length || Objects[id] is not { } template)
        {
            MapLog.Skipped($"The timed effect {id}, which has no template,");
            return null;
        }
        var effect = new EffectCache(id, template.Instantiate(Owner));
        effectCaches.Add(effect);
        return effect;
    }
}
