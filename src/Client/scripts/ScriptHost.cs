/// <summary>
/// Runs the game's scripts. Each start of the client has a world of scripts of its own, which begins with the module
/// "main": the file scripts/main.lua of the content.
/// </summary>
public class ScriptHost : Component
{
    private const string Folder = "scripts/";

    private static ScriptState? scripts;

    /// <summary>The one state in which all scripts of the game run.</summary>
    public static ScriptState Scripts => scripts ?? throw new InvalidOperationException("The scripts haven't been started yet.");

    /// <summary>Calls a script's global function if there is one; its absence is logged.</summary>
    /// <returns>All its results; null when it is missing.</returns>
    public static object?[]? Call(string path, params ReadOnlySpan<object?> arguments)
    {
        using ScriptFunction? function = scripts?.Get<ScriptFunction>(path);
        return function?.Call(arguments);
    }

    /// <summary>Makes the world of scripts and runs its beginning.</summary>
    public void Begin()
    {
        scripts = new ScriptState(FindSource);
        LuaBinder.Bind(scripts);
        scripts.Require("main");
    }

    private static byte[]? FindSource(string id)
    {
        TextAsset? file = AssetBundleManager.Instance?.LoadScript(id) ?? Game.Content.Load<TextAsset>(Folder + id);
        // A developer who reloads the script has edited it meanwhile, and the cache would return the old text.
        file?.Destroy();
        return file?.Bytes;
    }

    protected override void OnDestroyed()
    {
        // The screens are destroyed after this component and still call their modules.
        if (scripts is { } ending)
            Game.MainThread.Post(ending.Dispose);
    }
}
