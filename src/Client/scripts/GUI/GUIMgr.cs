using System.Diagnostics.CodeAnalysis;
using Qorlith;

/// <summary>
/// Opens and closes the game's screens, called menus. Each is a template whose path the scripts list in "MenuList", and a script
/// module of the same name. This file holds the open menus, the others opening, closing and the helpers for scripts.
/// </summary>
public partial class GUIMgr : Component
{
    private const string RootName = "UI Root";
    private const string TopRootName = "UI Top Root";
    private const string CityMenu = "MainCityUI";
    private const string LockMenu = "Waiting";

    /// <summary>The position of the menus: far from the game's world.</summary>
    private static readonly Vector3 rootPlace = new(1000, 1000, 0);

    private static GUIMgr? instance;

    /// <summary>The template of each menu, by name.</summary>
    public Dictionary<string, string> menuList = [];

    /// <summary>Raised each time that a menu is handed out.</summary>
    public OnMenuCreate? onMenuCreate;

    /// <summary>Raised when a menu's module has started.</summary>
    public OnMenuCreate? onMenuOpen;

    public OnMenuClose? onMenuClose;
    public OnTutorialTriggered? onTutorialTriggered;

    /// <summary>Raised with the publisher's response to a share.</summary>
    public OnSocialCallback? onSocialCallback;

    /// <summary>Scripts keep their chat filter here.</summary>
    public OnCheckChatMsgCallback? onCheckChatMsgCallback;

    /// <summary>The server has kicked the player: the handler of the closed connection reports that.</summary>
    public bool kickOff;

    /// <summary>The language chosen for the next start.</summary>
    public string? targetLanguage;

    /// <summary>The look of the camera behind the menus. It says itself that it is there.</summary>
    public QorPostEffect? PostEffect;

    private readonly Dictionary<string, LuaBehaviour> _dicBehaviour = [];

    /// <summary>Names from <see cref="CreateMenu"/> to <see cref="CloseMenu(string)"/>: a menu that closes itself stays.</summary>
    private readonly HashSet<string> mActiceMenuDic = [];

    private SceneObject? mUiRoot, mUiTopRoot;

    public delegate void OnMenuCreate(string menuName);

    public delegate void OnMenuClose(string menuName);

    public delegate void OnTutorialTriggered(string menuName);

    public delegate void OnSocialCallback(string answer);

    /// <param name="result">0 when all went well.</param>
    public delegate void OnCheckChatMsgCallback(int result, string content);

    public static GUIMgr Instance => instance!;

    public SceneObject? UIRoot => mUiRoot != null ? mUiRoot : mUiRoot = SceneObject.Find(RootName);

    /// <summary>Its menus cover all others: lock screen, loading screens, console.</summary>
    public SceneObject? UITopRoot => mUiTopRoot != null ? mUiTopRoot : mUiTopRoot = SceneObject.Find(TopRootName);

    /// <summary>Reads which menus there are.</summary>
    public void InitMenuList()
    {
        using ScriptTable? list = ScriptHost.Scripts.Get<ScriptTable>("MenuList");
        menuList = list?.To<Dictionary<string, string>>() ?? [];
    }

    /// <summary>The open menu of that name, shown or hidden.</summary>
    public LuaBehaviour? FindMenu(string menu) => TryFind(menu, out LuaBehaviour? open) ? open : null;

    public bool IsMenuOpen(string menu) => UIRoot?.FindChild(menu) is not null;

    public bool IsTopMenuOpen(string menu) => UITopRoot?.FindChild(menu) is not null;

    public bool IsMainCityUIOpen() => UIRoot?.FindChild(CityMenu) is { Active: true };

    /// <summary>The menu that covers all others of the normal root.</summary>
    public LuaBehaviour? GetTopMenuOnRoot() => FindTop(static _ => true);

    public LuaBehaviour? GetTopNotTutorialMenuOnRoot() => FindTop(static name => name is not ("Tutorial" or "ResBar"));

    public void GetActiveMenuList() =>
        Log.Info($"menuCount:{mActiceMenuDic.Count}  act menu :{string.Concat(mActiceMenuDic.Select(static name => $"{name} state :True . "))}");

    public void AddActiveMenu(string menu) => mActiceMenuDic.Add(menu);

    public void RemoveActiveMenu(string menu) => mActiceMenuDic.Remove(menu);

    public void TriggerOnMenuOpen(string name) => onMenuOpen?.Invoke(name);

    /// <summary>Keeps the player from touching anything. Locks aren't counted: one unlock frees the screen.</summary>
    public void LockScreen()
    {
        if (FindMenu(LockMenu) is null)
            CreateMenu(LockMenu, true);
    }

    public void UnlockScreen() => CloseMenu(LockMenu);

    /// <param name="okText">In place of the usual word on the button.</param>
    public void MessageBox(string msg, Action? okCallback, Action? cancelCallback, string? okText, string? cancelText) =>
        ScriptHost.Call("MessageBox.Show", msg, okCallback, cancelCallback, okText, cancelText);

    /// <summary>Shows a text that floats away by itself.</summary>
    public void FloatText(string text, Color color) => ScriptHost.Call("FloatText.Show", text, color);

    protected override void OnCreate()
    {
        instance = this;
        if (UIRoot is { } root)
            root.Position = rootPlace;
        if (UITopRoot is { } top)
            top.Position = rootPlace;
    }

    protected override void OnUpdate() => FollowDeveloperKeys();

    protected override void OnLateUpdate() => FollowShaking();

    protected override void OnDestroyed() => DestroyPooled();

    private bool TryFind(string menu, [NotNullWhen(true)] out LuaBehaviour? open) => _dicBehaviour.TryGetValue(menu, out open) && open != null;

    private LuaBehaviour? FindTop(Func<string, bool> counts)
    {
        LuaBehaviour? top = null;
        int topDepth = 0;
        foreach ((string name, LuaBehaviour menu) in _dicBehaviour)
        {
            if (!menu.IsActive || menu.IsDestroyed || UIRoot is null || !menu.Owner.IsDescendantOf(UIRoot) || menu.Get<Panel>() is not { } panel || !counts(name))
                continue;
            if (top is null || panel.Depth > topDepth)
                (top, topDepth) = (menu, panel.Depth);
        }
        return top;
    }
}
