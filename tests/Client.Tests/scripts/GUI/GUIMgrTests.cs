/*
 * Tests how menus are opened, stacked, cached and closed, using small Lua menus that are declared
 * with Menu before Begin starts the manager. Scripts report their hooks through tell, and Told
 * hands out that list and empties it. Where a test starts from BeginWithEvents, the manager's own
 * events are collected in the events list instead. CreateMenu's flag chooses UITopRoot for true
 * and UIRoot for false, unless the menu is already open.
 */
namespace Client.Tests;

public class GUIMgrTests : MenuTest
{
    private const string City = "MainCityUI";

    private readonly List<string> events = [];

    private static IEnumerable<string> Shown() =>
        Menus.UIRoot!.Children.Where(static child => child is { IsDestroyed: false, Active: true } && child.Get<Panel>() is not null).Select(static child => child.Name);

    private GUIMgr BeginWithEvents()
    {
        GUIMgr menus = Begin();
        menus.onMenuCreate += name => events.Add("create " + name);
        menus.onMenuOpen += name => events.Add("open " + name);
        menus.onMenuClose += name => events.Add("close " + name);
        return menus;
    }

    private string[] TakeEvents()
    {
        string[] taken = [.. events];
        events.Clear();
        return taken;
    }

    [Fact]
    public void AMenuIsReadyBeforeItIsHandedOutAndStartsWithTheNextFrame()
    {
        Menu("Bank", """
            Awake = function() tell("awake", Bank.gameObject.Name) end,
            OnEnable = function() tell("on") end,
            Start = function() tell("start") end,
            """);
        Script("""function Listen() GUIMgr.Instance.onMenuCreate = GUIMgr.Instance.onMenuCreate + function(name) tell("create", name) end end""");
        GUIMgr menus = Begin();
        Scripts.Run("Listen()");
        // The C# handler tells through the script as well, which puts its call and the script's
        // hooks in one order.
        menus.onMenuOpen += name => Scripts.Run($"tell('open {name}')");

        LuaBehaviour bank = menus.CreateMenu("Bank", false)!;
        Assert.Equal(["awake Bank", "on", "create Bank"], Told());
        Assert.Equal((menus.UIRoot, menus.UIRoot!.Layer), (bank.Owner.Parent, bank.Owner.Layer));
        Frames();
        Assert.Equal(["start", "open Bank"], Told());
    }

    [Fact]
    public void AnOpenMenuComesToTheFrontWhereItIs()
    {
        Menu("Bank");
        Menu("Shop");
        Menu("Tutorial");
        GUIMgr menus = BeginWithEvents();
        LuaBehaviour bank = menus.CreateMenu("Bank", false)!, shop = menus.CreateMenu("Shop", false)!;
        Assert.Same(shop, menus.GetTopMenuOnRoot());

        // The menu is open though inactive, so CreateMenu brings this one forward, under UIRoot
        // despite the true. Shop drops to depth 0 and Bank gets 1, and onMenuCreate is raised
        // again.
        bank.Owner.Active = false;
        Assert.Same(bank, menus.CreateMenu("Bank", true));
        Assert.Same(menus.UIRoot, bank.Owner.Parent);
        Assert.Same(bank, menus.GetTopMenuOnRoot());
        Assert.Equal((0, 1), (shop.Get<Panel>()!.Depth, bank.Get<Panel>()!.Depth));
        Assert.Equal(["create Bank", "create Shop", "create Bank"], events);

        menus.CreateMenu("Tutorial", false);
        Assert.Equal(("Tutorial", "Bank"), (menus.GetTopMenuOnRoot()!.Name, menus.GetTopNotTutorialMenuOnRoot()!.Name));
    }

    [Fact]
    public void AMenuThatIsOpenedOftenIsKept()
    {
        const string Tell = """Awake = function() tell("awake") end, OnEnable = function() tell("on") end, Start = function() tell("start") end""";
        Menu("Mail", Tell);
        GUIMgr menus = Begin();
        menus.CacheUIPrefab(false);
        LuaBehaviour mail = menus.CreateMenu("Mail", false)!;
        Frames();
        // Caching makes the menu at once, which gives awake and the first on. CreateMenu then
        // enables the same object for the second on, and start comes a single time with the
        // frames.
        Assert.Equal(["awake", "on", "on", "start"], Told());

        menus.CacheUIPrefab(false);
        Assert.True(menus.IsMenuOpen("Mail"));
        menus.CloseMenu("Mail");
        Frames();
        // A cached menu isn't destroyed on closing but kept inactive under the manager, where
        // FindMenu doesn't see it. Opening it again gives on without awake or start, and this time
        // the flag decides its root.
        Assert.Equal((menus.Owner, false), (mail.Owner.Parent, mail.Owner.Active));
        Assert.Null(menus.FindMenu("Mail"));

        Assert.Same(mail, menus.CreateMenu("Mail", true));
        Frames();
        Assert.Equal(["on"], Told());
        Assert.Same(menus.UITopRoot, mail.Owner.Parent);
    }

    [Fact]
    public void KeptMenusCanBeMadeOverSeveralFrames()
    {
        Menu("Mail", """Awake = function() tell("awake") end""");
        GUIMgr menus = Begin();
        // With true the menus are made in later frames, so nothing has been told yet.
        menus.CacheUIPrefab(true);
        Assert.Empty(Told());
        Frames(3);
        Assert.Equal(["awake"], Told());
        SceneObject made = menus.Owner.FindChild("Mail")!;
        Assert.False(made.Active);
        Assert.Same(made, menus.CreateMenu("Mail", false)!.Owner);
    }

    [Fact]
    public void AMenuClosesAtOnceEvenIfItsScriptFails()
    {
        Menu("Bank", """Close = function() error("broken") end""");
        GUIMgr menus = BeginWithEvents();
        menus.CreateMenu("Bank", false);
        // The script's error reaches the first caller. The second call mustn't run Close again,
        // since that would throw too, and the two together raise one close event.
        Assert.Throws<ScriptException>(() => menus.CloseMenu("Bank", 5));
        menus.CloseMenu("Bank");
        Assert.Null(menus.FindMenu("Bank"));
        Assert.False(menus.IsMenuOpen("Bank"));
        Assert.Equal(["create Bank", "close Bank"], events);
    }

    [Fact]
    public void AMenuCanBeClosedAndOpenedInOneFrame()
    {
        Menu("Bank", """OnDestroy = function() tell("end") end""");
        GUIMgr menus = Begin();
        menus.CreateMenu("Bank", false);
        menus.CloseMenu("Bank");
        // The first Bank's OnDestroy comes in a later frame, when the new one already holds the
        // script table; the end of the old mustn't take Bank.this from it.
        LuaBehaviour bank = menus.CreateMenu("Bank", false)!;
        Frames(2);
        Assert.Equal(["end"], Told());
        Assert.Same(bank, Scripts.Run("return Bank.this")[0]);
        Assert.Same(bank, menus.FindMenu("Bank"));
    }

    /// <summary>A window takes its own smaller ones with it.</summary>
    [Fact]
    public void MenusThatCloseOthersAreClosedOnce()
    {
        Menu("Bank", """Close = function() tell("Bank") GUIMgr.Instance:CloseMenu("Safe") GUIMgr.Instance:CreateMenu("Bill", false) end""");
        Menu("Safe", """Close = function() tell("Safe") end""");
        Menu("Bill", """Close = function() tell("Bill") end""");
        GUIMgr menus = BeginWithEvents();
        menus.CreateMenu("Bank", false);
        menus.CreateMenu("Safe", false);
        TakeEvents();

        menus.CloseAllMenu();
        Assert.Equal(["Bank", "Safe"], Told());
        // Bank's Close function runs before its event, so Safe closes and Bill appears first. Safe
        // isn't closed a second time, and Bill, made during the run, stays open.
        Assert.Equal(["close Safe", "create Bill", "close Bank"], TakeEvents());
        Assert.NotNull(menus.FindMenu("Bill"));

        menus.CreateMenu("Safe", false);
        menus.CreateMenu("Bank", false);
        TakeEvents();
        // No menu is called none, so that call must raise no event, or the handler would call
        // itself without end. Closing Bill takes Safe with it while the manager is still closing
        // menus.
        menus.onMenuClose += name => menus.CloseMenu(name == "Bill" ? "Safe" : "none");
        menus.ActiveMainCityUI();
        Assert.Equal(["Bank", "Bill", "Safe"], Told().Order());
        Assert.Equal(["close Bank", "close Bill", "close Safe", "create Bill"], TakeEvents().Order());
    }

    [Fact]
    public void TheCityIsSeenWhenNothingCoversIt()
    {
        Menu(City);
        Menu("ResBar");
        Menu("Waiting");
        Menu("Bank");
        GUIMgr menus = Begin();
        menus.CreateMenu(City, false)!.Owner.Active = false;
        menus.CreateMenu("ResBar", false);
        menus.LockScreen();
        // Locking isn't counted: after two calls a single UnlockScreen takes Waiting away.
        menus.LockScreen();
        Assert.True(menus.IsTopMenuOpen("Waiting"));
        // IsInMainCityUI holds although the city's object is inactive, and neither ResBar nor
        // Waiting counts as cover; IsMainCityUIOpen doesn't hold.
        Assert.True(menus.IsInMainCityUI());
        Assert.False(menus.IsMainCityUIOpen());

        menus.CreateMenu("Bank", false);
        Assert.False(menus.IsInMainCityUI());
        menus.ActiveMainCityUI();
        Assert.Equal([City, "ResBar"], Shown().Order());
        // It wasn't closed by its name.
        Assert.False(menus.IsInMainCityUI());
        menus.UnlockScreen();
        Assert.False(menus.IsTopMenuOpen("Waiting"));
    }

    [Fact]
    public void TheCitysScreenHearsOfMenusThatCloseAboveIt()
    {
        Menu(City, """MainCityUIActiveNotify = function() tell("seen") end, CheckAndRequestNotfy = function() tell("look") end""");
        Menu("Bank");
        Menu("Shop");
        GUIMgr menus = Begin();
        menus.CreateMenu(City, false);
        menus.CreateMenu("Bank", false);
        menus.CloseMenu("Bank");
        Assert.Equal(["look"], Told());

        // MainCityUIActiveNotify is heard only once a PostEffect is set. The three closings below
        // then give it once and CheckAndRequestNotfy twice.
        menus.PostEffect = new SceneObject("camera").Add<QorPostEffect>();
        menus.CreateMenu("Bank", false);
        menus.CreateMenu("Shop", false);
        menus.CloseMenu("Shop");
        menus.CloseMenu("Bank");
        menus.CreateMenu("Shop", true);
        menus.CloseMenu("Shop");
        Assert.Equal(["look", "seen", "look"], Told());
    }

    [Fact]
    public void AMissingMenuIsWaitedForOnlyWhileContentComes()
    {
        Menu("Bank", """Start = function() tell("start") end""");
        Menu("update_ui");
        GUIMgr menus = Begin();
        Assert.Null(menus.CreateMenu("Shop", false));
        Assert.Equal(["There is no menu \"Shop\"."], TakeProblems());
        Assert.False(menus.IsTopMenuOpen("update_ui"));

        string path = menus.menuList["Bank"];
        // Without its path Bank is like a menu whose content hasn't arrived. While ischecking is
        // true the request is remembered and update_ui is shown; the path must be back before the
        // download ends, or Bank couldn't open then.
        menus.menuList.Remove("Bank");
        AssetBundleManager.Instance!.ischecking = true;
        Assert.Null(menus.CreateMenu("Bank", true));
        Assert.True(menus.IsTopMenuOpen("update_ui"));
        menus.menuList["Bank"] = path;
        // With nothing to download, the run ends at once.
        AssetBundleManager.Instance.DownLoadRemote();
        Assert.False(menus.IsTopMenuOpen("update_ui"));
        Frames();
        Assert.True(menus.IsTopMenuOpen("Bank"));
        Assert.Equal(["start"], Told());
    }

    [Fact]
    public void DeveloperKeysWorkUnlessAPlayerTypesOrPlays()
    {
        Menu("LuaConsole", "", "", """{ "name": "input", "components": [{ "type": "InputField" }] }""");
        Menu("Bank", "", "", """{ "name": "amount", "components": [{ "type": "InputField" }] }""");
        Script("function ReloadUI(name) tell('reload', name) end");
        GUIMgr menus = Begin();
        InputField amount = menus.CreateMenu("Bank", false)!.Owner.GetInChildren<InputField>()!;

        amount.IsFocused = true;
        Tap(Key.BackQuote, Key.F5);
        Assert.Null(menus.FindMenu("LuaConsole"));
        amount.IsFocused = false;
        Tap(Key.BackQuote, Key.F5);
        LuaBehaviour console = menus.FindMenu("LuaConsole")!;
        Assert.True(console.Owner.Active);
        Assert.Equal(["reload Bank"], Told());

        // The console's own focused field doesn't stop the key that closes it, unlike the field in
        // Bank.
        console.Owner.GetInChildren<InputField>()!.IsFocused = true;
        Tap(Key.BackQuote);
        Assert.False(console.Owner.Active);

        // In the eDist environment the keys and ToggleLuaConsole do nothing.
        GameEnviroment.NETWORK_ENV = GameEnviroment.EEnviroment.eDist;
        Tap(Key.BackQuote, Key.F5);
        Assert.False(console.Owner.Active);
        Menus.ToggleLuaConsole();
        Assert.False(console.Owner.Active);
        Assert.Empty(Told());
    }

    [Fact]
    public void AReloadedScriptIsTheFileAsItIsNow()
    {
        Begin();
        // Loading the script twice with new text shows that reload reads it from disk and doesn't
        // hand back an earlier result.
        foreach (string edit in (string[])["once", "twice"])
        {
            File.WriteAllText(Path.Combine(Game.Folders.Content, "scripts/main.lua"), $"tell('{edit}')");
            Scripts.Run("reload('main')");
        }
        Assert.Equal(["once", "twice"], Told());
    }

    /// <summary>
    /// Holds the keys down together while frames run and lets more frames pass after their release,
    /// so the next Tap is a new press.
    /// </summary>
    private void Tap(params Key[] keys)
    {
        foreach (Key key in keys)
            Device.Input.Press(key);
        Frames();
        foreach (Key key in keys)
            Device.Input.Release(key);
        Frames();
    }
}
