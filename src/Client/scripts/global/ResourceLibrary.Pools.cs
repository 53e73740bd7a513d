using Qorlith;

/// <summary>
/// What battles need over and over comes from pools, which bear the paths of their templates and are made when first asked
/// for. It goes back with <see cref="QorObjPoolMgr.Destroy(SceneObject)"/>.
/// </summary>
public partial class ResourceLibrary
{
    /// <summary>How many of each of its effects are made together with a unit's pool.</summary>
    private const int EffectsAUnit = 3;

    /// <summary>Every shot asks for an effect by name: its path is put together once.</summary>
    private static readonly Dictionary<string, string> effectPaths = [];

    private static QorObjPoolMgr Pools => QorObjPoolMgr.Instance;

    /// <param name="uType">Not used, like the position and rotation.</param>
    public SceneObject? GetLevelUnitInstanceFromPool(string _name, int uType, Vector3 _pos, Quaternion _rotation) => Take(UnitPath(_name));

    public SceneObject? GetLevelUnitInstanceFromPool(string _name, int uType) => Take(UnitPath(_name));

    /// <inheritdoc cref="GetLevelUnitInstanceFromPool(string, int, Vector3, Quaternion)"/>
    public SceneObject? GetLevelObjectInstanceFromPool(string _name, int uType, Vector3 _pos, Quaternion _rotation) => Take(DefensePath(_name));

    /// <summary>Whether there is a unit's or a building's template of this name.</summary>
    internal bool HasLevelObject(string _name) => (Load<SceneObject>(UnitPath(_name)) ?? Load<SceneObject>(DefensePath(_name))) is not null;

    public SceneObject? GetEffectInstanceFromPool(string _name)
    {
        SceneObject? effect = Take(EffectPath(_name));
        effect?.Get<IPooledEffect>()?.Init();
        return effect;
    }

    public QorPoolUnit? GetEffectPool(string _name) => PoolOf(EffectPath(_name));

    public SceneObject? GetUnitHudInstanceFromPool(string _name)
    {
        SceneObject? label = Take(HudFolder + _name);
        if (label is not null)
            label.Name = Pools.GetPool(HudFolder + _name)!.UnitSource!.Name;
        return label;
    }

    /// <summary>Makes units, and the effects that they will need, before the battle begins.</summary>
    /// <returns>False when there is no such unit.</returns>
    public bool CacheLevelObject(string _name, int count)
    {
        string path = UnitPath(_name);
        if (Pools.IsContainPool(path))
            return true;
        if (Load<SceneObject>(path) is not { } template)
            return false;
        if (template.Get<QorUnit>() is { } unit)
        {
            string[] effects =
            [
                unit.Eff_BornEffectName, unit.Eff_DeadEffectName, unit.Eff_DiffacHurtName, unit.EFf_FireHurtName,
                unit.Eff_FlamethrowerName, unit.Eff_PointHurtName, unit.RifleFireName,
            ];
            foreach (string effect in effects)
            {
                if (effect.Length > 0)
                    CacheEffectObject(effect, EffectsAUnit);
            }
        }
        Pools.NewPool(template, path, count);
        return true;
    }

    /// <returns>True in any case: a battle can do without an effect.</returns>
    public bool CacheEffectObject(string _name, int count)
    {
        PoolOf(EffectPath(_name), count);
        return true;
    }

    private static string EffectPath(string name) =>
        effectPaths.TryGetValue(name, out string? path) ? path : effectPaths[name] = ASSET_PATH_EFFECT + name;

    private static SceneObject? Take(string path) => PoolOf(path)?.GetFreeCache();

    /// <returns>Null when there is no such template; the next call looks again.</returns>
    private static QorPoolUnit? PoolOf(string path, int count = 0)
    {
        // Units without an effect ask for the empty name.
        if (path.EndsWith('/'))
            return null;
        if (!Pools.IsContainPool(path))
            Pools.NewPool(Load<SceneObject>(path), path, count);
        return Pools.GetPool(path);
    }
}
