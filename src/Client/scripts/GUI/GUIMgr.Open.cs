using Qorlith;

/// <summary>How menus open.</summary>
public partial class GUIMgr
{
    private const string UpdateMenu = "update_ui";

    /// <summary>More than any template's own depths.</summary>
    private const int DepthInFront = 1000;

    /// <summary>Menus that were asked for before their content has come.</summary>
    private readonly List<(string Menu, bool Top)> waitingForContent = [];

    /// <summary>Opens a menu, or shows an open one again, before all others.</summary>
    /// <param name="top">Puts it under the top root. An open one stays where it is.</param>
    /// <returns>Null when there is no such menu, or its content is still on its way: then it opens by itself.</returns>
    public LuaBehaviour? CreateMenu(string menu, bool top)
    {
        NoteBlurOwner(menu, top);
        SceneObject? screen = TryFind(menu, out LuaBehaviour? open) ? open.Owner : Make(menu, top);
        if (screen is null)
        {
            WaitForContent(menu, top);
            return null;
        }
        screen.Active = true;
        BringForward(screen);
        if (open == null)
        {
            _dicBehaviour[menu] = open = screen.Get<LuaBehaviour>() ?? screen.Add<LuaBehaviour>();
            Log.Info("_dicBehaviour.Add:" + menu);
        }
        mActiceMenuDic.Add(menu);
        onMenuCreate?.Invoke(menu);
        return open;
    }

    /// <summary>Raises a menu above all its siblings.</summary>
    public void BringForward(SceneObject menu)
    {
        Type? raised = Depths.Raise(menu, DepthInFront);
        if (menu.Parent is not { } parent || raised is null)
            return;
        if (raised == typeof(Panel))
            NormalizeChildrenPanelDepths(parent);
        else
            NormalizeChildrenWidgetDepths(parent);
    }

    /// <summary>Renumbers the depths of an object's descendant panels from 0, keeping their order.</summary>
    public void NormalizeChildrenPanelDepths(SceneObject node) => Depths.RenumberPanels(node);

    /// <inheritdoc cref="NormalizeChildrenPanelDepths"/>
    public void NormalizeChildrenWidgetDepths(SceneObject node) => Depths.RenumberWidgets(node);

    private SceneObject? Make(string menu, bool top)
    {
        SceneObject? root = top ? UITopRoot : UIRoot;
        SceneObject? screen = TakePooled(menu);
        if (screen is not null)
        {
            screen.SetParent(root, keepWorldTransform: false);
            QorPoolUnit.ResetTransform(screen);
        }
        else if (FindTemplate(menu) is { } template)
        {
            ForgetContentEvents();
            screen = template.Instantiate(root);
            screen.Name = menu;
        }
        if (root is not null)
            screen?.SetLayerRecursively(root.Layer);
        return screen;
    }

    private SceneObject? FindTemplate(string menu) =>
        menuList.TryGetValue(menu, out string? path) ? ResourceLibrary.GetUIPrefab(path) : null;

    /// <summary>
    /// Content can still come while bundles are being checked: the update screen shows the progress, and the menu opens at its
    /// end. At any other time there is simply no such menu.
    /// </summary>
    private void WaitForContent(string menu, bool top)
    {
        if (AssetBundleManager.Instance is not { ischecking: true } bundles)
        {
            Log.Error($"There is no menu \"{menu}\".");
            return;
        }
        if (menu == UpdateMenu || CreateMenu(UpdateMenu, true) is null)
            return;
        waitingForContent.Add((menu, top));
        if (waitingForContent.Count > 1)
            return;
        bundles.onCheckPercent += percent => FindMenu(UpdateMenu)?.CallFunc("OnCheckPercent", percent);
        bundles.onBundleLoad += text => FindMenu(UpdateMenu)?.CallFunc("OnBundleLoad", text);
        bundles.isChecking += isChecking =>
        {
            if (!isChecking)
                OpenWaiting(bundles);
        };
    }

    private void OpenWaiting(AssetBundleManager bundles)
    {
        bundles.ClearDelegate();
        CloseMenu(UpdateMenu);
        (string Menu, bool Top)[] menus = [.. waitingForContent];
        waitingForContent.Clear();
        foreach ((string menu, bool top) in menus)
            CreateMenu(menu, top);
    }

    /// <summary>
    /// Subscribers to the content's progress belong to an earlier screen, except for the login and for waiting menus.
    /// </summary>
    private void ForgetContentEvents()
    {
        if (waitingForContent.Count == 0 && GameStateLogin.Instance.state != GameStateLogin.EInitState.eCheckUpdate)
            AssetBundleManager.Instance?.ClearDelegate();
    }
}
