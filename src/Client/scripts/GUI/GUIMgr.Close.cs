/// <summary>How menus close.</summary>
public partial class GUIMgr
{
    /// <summary>The menus that may be visible together with the home city.</summary>
    private static readonly string[] cityMenus =
        [CityMenu, LockMenu, "ResBar", "Notice_Tips", "MessageBox", "LuaConsole", "WorldMap", "MobaMain", "GuildWarMain"];

    /// <summary>Menus that leave the scene behind them sharp.</summary>
    private static readonly string[] mIgnoreEffectMenus =
        [CityMenu, "InGameUI", "Tutorial", "WorldMap", "PVP_SLG", "TileInfo", "PathInfo", "ResBar"];

    /// <summary>The menu for which the scene is blurred; the blur goes with it.</summary>
    private string? mPostEffectMenu;

    public void CloseMenu(string menu)
    {
        // Loading screens come and go all the time.
        if (menu != "loading")
            Log.Info("CloseMenu:" + menu);
        CloseMenu(menu, 0);
    }

    /// <param name="delay">Only for the log: the menu closes at once.</param>
    public void CloseMenu(string menu, float delay)
    {
        if (menu != "loading")
            Log.Info($"CloseMenu:{menu},{delay}");
        if (!TryFind(menu, out LuaBehaviour? open))
            return;
        mActiceMenuDic.Remove(menu);
        if (open.Owner.Parent?.Name.Contains(TopRootName) != true)
            ShowCityBehind(menu);
        try
        {
            open.Close();
        }
        finally
        {
            if (menu == "WorldMap")
                PlaneCamera.Instance.Close();
            onMenuClose?.Invoke(menu);
        }
    }

    public void CloseAllMenu()
    {
        foreach ((string name, LuaBehaviour menu) in _dicBehaviour)
            Log.Info($"CloseAllMenu:{name}{menu != null}");
        foreach (LuaBehaviour menu in _dicBehaviour.Values.ToArray())
        {
            if (!IsOpen(menu))
                continue;
            try
            {
                string name = menu.Name;
                menu.Close();
                onMenuClose?.Invoke(name);
            }
            catch (Exception failure)
            {
                Log.Error(failure.Message);
            }
        }
        mPostEffectMenu = null;
        mActiceMenuDic.Clear();
        ScriptHost.Scripts.Collect();
    }

    /// <summary>Closes all that covers the home city.</summary>
    public void ActiveMainCityUI()
    {
        foreach (LuaBehaviour menu in _dicBehaviour.Values.Where(static menu => !cityMenus.Contains(menu.Name)).ToArray())
        {
            if (IsOpen(menu))
                onMenuClose?.Invoke(menu.Name);
            if (IsOpen(menu))
                menu.Close();
        }
        if (TryFind(CityMenu, out LuaBehaviour? city))
        {
            city.Owner.Active = true;
            CloseBlur();
        }
        mPostEffectMenu = null;
    }

    /// <summary>Whether nothing has been opened that covers the home city.</summary>
    public bool IsInMainCityUI()
    {
        GetActiveMenuList();
        return mActiceMenuDic.All(cityMenus.Contains);
    }

    /// <summary>Parks a menu that is used again, and destroys any other: menus call it when they close.</summary>
    public void __Internal_RemoveMenu(LuaBehaviour menu)
    {
        string name = menu.Name;
        Log.Info("__Internal_RemoveMenu Start:" + name);
        if (_dicBehaviour.TryGetValue(name, out LuaBehaviour? open) && ReferenceEquals(open, menu))
        {
            _dicBehaviour.Remove(name);
            Log.Info("_dicBehaviour.Remove:" + name);
        }
        if (PushUIPool(name, menu.Owner))
            return;
        menu.Owner.Destroy();
        Log.Info("__Internal_RemoveMenu:" + name);
    }

    /// <summary>
    /// Checked again before each step of an iteration: scripts close menus when they are notified that another has closed.
    /// </summary>
    private bool IsOpen(LuaBehaviour menu) => menu != null && _dicBehaviour.ContainsValue(menu);

    private void NoteBlurOwner(string menu, bool top)
    {
        if (!top && mPostEffectMenu is null && !mIgnoreEffectMenus.Contains(menu) && PostEffect is { IsDestroyed: false, mEnableBlurEffect: false })
            mPostEffectMenu = menu;
    }

    /// <summary>The city's screen looks again at what may have changed meanwhile.</summary>
    private void ShowCityBehind(string closing)
    {
        LuaBehaviour? city = FindMenu(CityMenu);
        if (closing == mPostEffectMenu && PostEffect != null)
        {
            if (city is not null)
            {
                city.Owner.Active = true;
                city.CallFunc("MainCityUIActiveNotify");
            }
            CloseBlur();
            mPostEffectMenu = null;
        }
        city?.CallFunc("CheckAndRequestNotfy");
    }

    private void CloseBlur()
    {
        if (GameSetting.instance.option.mQualityLevel != 0 && PostEffect != null)
            PostEffect.CloseBlurEffect();
    }
}
