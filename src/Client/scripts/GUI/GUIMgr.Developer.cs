/// <summary>What developers reach by keys and by shaking. Builds for players have none of it.</summary>
public partial class GUIMgr
{
    private const string ConsoleMenu = "LuaConsole";

    private static readonly Vector3 consolePlace = new(0, 320, 0);

    private SceneObject? luaConsole => FindMenu(ConsoleMenu)?.Owner;

    private static bool HasDeveloperTools => GameEnviroment.NETWORK_ENV != GameEnviroment.EEnviroment.eDist;

    /// <summary>Whether the player is typing anywhere but in the console.</summary>
    private bool IsTyping =>
        UiEvents.Selected is { } selected && selected.Get<InputField>() is not null && !(luaConsole is { } console && selected.IsDescendantOf(console));

    /// <summary>Shows the console, or hides it.</summary>
    public void ToggleLuaConsole()
    {
        if (!HasDeveloperTools || (luaConsole ?? MakeConsole()) is not { } console)
            return;
        console.Active = !console.Active;
        if (console.Active)
            BringForward(console);
    }

    /// <summary>Screens are reloaded by the scripts: see their function of the same name.</summary>
    public LuaBehaviour? ReloadUI(string uiPath) => null;

    /// <summary>Scripts may call it; on a desktop there is nothing to do.</summary>
    public void ShowReporter()
    {
    }

    private SceneObject? MakeConsole()
    {
        if (CreateMenu(ConsoleMenu, true) is not { } made)
            return null;
        made.Owner.LocalPosition = consolePlace;
        made.Owner.Active = false;
        return made.Owner;
    }

    private void FollowDeveloperKeys()
    {
        if (!HasDeveloperTools || IsTyping)
            return;
        HashSet<Key> keys = Game.Input.Pressed;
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
