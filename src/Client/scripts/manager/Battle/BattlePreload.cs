/*
 * Walks from units to weapons, from weapons to explosions and buffs, and from all of these to
 * effects and their sounds. Load starts the walk from the armies, the level's events and the
 * player's skills. Each Load method looks up one id or name and returns early when there is
 * nothing to find. The set of effect names is shared by the whole walk and keeps it from repeating
 * itself.
 */
using Orvane.Player;
using Qorlith;

/// <summary>
/// Follows table rows and templates to all that a battle can show or play, and loads it ahead: the first shot, cast or boss
/// would otherwise stall a frame of the fight. What is missing is skipped.
/// </summary>
internal sealed class BattlePreload(OrvRoot root, int instances)
{
    private readonly HashSet<string> effects = [];

    private static ResourceLibrary Library => ResourceLibrary.instance;

    /// <summary>The player's armies and skills, and what the level's events bring.</summary>
    public void Load(IEnumerable<int> armies, OrvEventDataset events)
    {
        // Union drops duplicates, so an army that the events also list is loaded once here.
        foreach (int unit in armies.Union(events.PreloadUnitIDs))
            LoadUnit(unit);
        events.mSet.ForEach(LoadEvent);
        foreach (OrvSkillInfo skill in root.Battle.GetOrvPlayer()?.playerInfo.skillInfoList ?? [])
            OrvRowText.Integers(skill.skillData.explodeId).ForEach(LoadExplosion);
    }

    /// <summary>
    /// Other kinds of node bring nothing to load.
    /// </summary>
    private void LoadEvent(OrvENode node)
    {
        if (node is OrvEDCreateUnit unit)
            LoadUnit((int)unit.UnitTableID);
        else if (node is OrvCreatExplodeEvent explosion)
            LoadExplosion((int)explosion.ExplodeId);
        else if (node is OrvAddBuffEvent buff)
            LoadBuff((int)buff.BuffId);
    }

    private void LoadUnit(int id)
    {
        // When the model has no name or can't be cached, the unit's sounds and weapons are skipped
        // too.
        if (root.TableMgr.GetUnitData(id) is not { _unitPrefab: { Length: > 0 } model } row || !Library.CacheLevelObject(model, instances))
            return;
        if (Library.GetLevelUnitPrefab(model)?.Get<QorUnit>() is { } view)
            LoadSounds(view.mUnitSfxTableId);
        foreach (int weapon in OrvRowText.Integers(row._unitWeapons))
            LoadWeapon(weapon);
    }

    private void LoadWeapon(int id)
    {
        if (root.TableMgr.GetTable<OrvSkillWeaponData>()?.Data.GetValueOrDefault(id) is not { } weapon)
            return;
        LoadEffect(weapon._wBulletPrefab);
        LoadExplosion(weapon._wExplodeId);
        LoadBuff(weapon._wBuffId);
    }

    private void LoadExplosion(int id)
    {
        if (id == 0 || root.SkillMgr.GetExplodeData(id) is not { } explosion)
            return;
        LoadEffect(explosion._wExplodePrefab);
        LoadBuff(explosion._wDebuff);
    }

    /// <summary>
    /// Id 0 means no buff; the null it yields is ignored by LoadEffect.
    /// </summary>
    private void LoadBuff(int id) => LoadEffect(id == 0 ? null : root.SkillMgr.GetBuffData(id)?._wPrefabName);

    private void LoadEffect(string? name)
    {
        // The name is added before the recursion below, so strikes that name each other can't loop
        // forever.
        if (string.IsNullOrEmpty(name) || !effects.Add(name))
            return;
        Library.CacheEffectObject(name, instances);
        // The template can be read only after the line above has cached it.
        SceneObject? template = Library.GetEffectPool(name)?.UnitSource;
        if (template?.Get<QorSkillIns>() is { } view)
            LoadSounds(view.SfxTableId);
        if (template?.Get<QorMissileController>() is { } strike)
        {
            LoadEffect(strike.MissileName);
            LoadEffect(strike.BoomName);
        }
    }

    private void LoadSounds(int id)
    {
        if (root.TableMgr.GetTable<OrvUnitSfxData>()?.Data.GetValueOrDefault(id) is not { } row)
            return;
        foreach (OrvUnitAnimState state in Enum.GetValues<OrvUnitAnimState>())
        {
            // States with a silent cue or a missing sound are passed over.
            if (SoundCue.Of(row.GetStateSfx(state)) is { IsSilent: false } cue && Library.GetSfxSound(cue.Name) is { } sound)
                Game.Device.Preload(sound);
        }
    }
}
