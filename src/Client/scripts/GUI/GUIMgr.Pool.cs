using Qorlith;

/// <summary>Menus that are opened so often that their one instance is kept: closed, it is parked under this object.</summary>
public partial class GUIMgr
{
    private static readonly string[] mApplyPoolUINames = ["BattleMove", "Mail"];

    private readonly Dictionary<string, SceneObject> mUIPools = [];

    /// <summary>Makes those menus ahead of their first use.</summary>
    /// <param name="async">Whether it may take several frames.</param>
    public void CacheUIPrefab(bool async)
    {
        if (async)
        {
            StartRoutine(MakePooledLater());
            return;
        }
        foreach (string name in mApplyPoolUINames)
        {
            if (FindPooled(name) is null && TakePooled(name) is { } menu)
                PushUIPool(name, menu);
        }
    }

    /// <summary>Puts a closed menu away until it is wanted again.</summary>
    /// <returns>False when menus of that name aren't kept.</returns>
    public bool PushUIPool(string name, SceneObject menu)
    {
        if (!mApplyPoolUINames.Contains(name))
            return false;
        if (FindPooled(name) is null)
            mUIPools[name] = menu;
        if (ReferenceEquals(menu.Parent, Owner))
            return true;
        QorPoolUnit.Binding(menu, Owner);
        if (menu.Get<UISound>() is { } sound)
            sound.Enabled = true;
        return true;
    }

    private void DestroyPooled()
    {
        foreach (string name in mApplyPoolUINames)
            FindPooled(name)?.Destroy();
    }

    private SceneObject? FindPooled(string name) => mUIPools.TryGetValue(name, out SceneObject? kept) && kept != null ? kept : null;

    /// <summary>The kept instance, made if need be; null when menus of that name aren't kept, or it has no template.</summary>
    private SceneObject? TakePooled(string name)
    {
        if (!mApplyPoolUINames.Contains(name))
            return null;
        return FindPooled(name) ?? (FindTemplate(name) is { } template ? MakePooled(name, template) : null);
    }

    private SceneObject MakePooled(string name, SceneObject template)
    {
        SceneObject menu = template.Instantiate();
        menu.Name = name;
        return mUIPools[name] = menu;
    }

    private IEnumerator<Wait?> MakePooledLater()
    {
        foreach (string name in mApplyPoolUINames)
        {
            if (FindPooled(name) is not null || !menuList.TryGetValue(name, out string? path))
                continue;
            yield return Game.Content.LoadAsync<SceneObject>(ResourceLibrary.ScreenFolder + path);
            // The player may have opened it meanwhile, and a bundle may hold a newer one.
            if (FindPooled(name) is null && FindTemplate(name) is { } template)
                PushUIPool(name, MakePooled(name, template));
        }
    }
}
