/// <summary>What developers reach by keys and by shaking. Builds for players have none of it.</summary>
public partial class GUIMgr
{
    private const string ConsoleMenu = "LuaConsole";

    private static readonly Vector3 consolePlace = new(0, 320, 0);

    private SceneObject? luaConsole;

    private static bool HasDeveloperTools => GameEnviroment.NETWORK_ENV != GameEnviroment.EEnviroment.eDist;

    /// <summary>Whether the player is typing a text somewhere else than in the console.</summary>
    private bool IsTyping =>
        UiEvents.Selected is { } selected && selected.Get<InputField>() is not null && !(luaConsole != null && selected.IsBelow(luaConsole));

    /// <summary>Shows the console, or hides it.</summary>
    public void ToggleLuaConsole()
    {
        if (FindMenu(ConsoleMenu) is null)
        {
            luaConsole = CreateMenu(ConsoleMenu, true)?.Owner;
            if (luaConsole is null)
                return;
            luaConsole.LocalPosition = consolePlace;
            luaConsole.Active = false;
        }
        luaConsole!.Active = !luaConsole.Active;
        if (luaConsole.Active)
            BringForward(luaConsole);
    }

    /// <summary>Screens are reloaded by the scripts: see their function of the same name.</summary>
    public LuaBehaviour? ReloadUI(string uiPath) => null;

    public void ShowReporter()
    {
    }

    private void FollowDeveloperKeys()
    {
        if (!HasDeveloperTools || IsTyping)
            return;
        HashSet<Key> keys = Game.Input.WentDown;
        if (keys.Contains(Key.BackQuote) && !Game.Input.Held.Contains(Key.LeftShift))
            ToggleLuaConsole();
        if (keys.Contains(Key.F5) && GetTopMenuOnRoot() is { } menu)
            ScriptHost.Call("ReloadUI", menu.Name);
    }

    private void FollowShaking()
    {
        if (HasDeveloperTools && Game.Machine.Platform != PlatformKind.Desktop && Controller.instance.IsShaking())
            CreateMenu("GM", true);
    }
}
