using System.Globalization;
using System.Text;

/// <summary>Small helpers for scripts, besides menus.</summary>
public partial class GUIMgr
{
    /// <summary>The world point under a UI point, at the same camera distance as another one.</summary>
    public Vector3 UIWorldToGameWorld(Vector3 uiWorld, Vector3 go)
    {
        if (UiCamera.Main is not { } screens || Camera.Main is not { } world)
            return default;
        Vector3 seen = screens.ToScreen(uiWorld);
        return world.FromScreen(new(seen.X, seen.Y, world.ToScreen(go).Z));
    }

    /// <summary>Substitutes arguments for "{0}", "{1}" and so on in a string.</summary>
    public string StringFomat(string text, object?[] args) => string.Format(CultureInfo.InvariantCulture, text, args);

    public void SetLanguage(string tag) => targetLanguage = tag;

    public SystemLanguage GetSystemLanguage() => Game.Machine.Language;

    /// <summary>Scripts may call it; on a desktop there is nothing to do.</summary>
    public void GS()
    {
    }

    public string MD5_Encrypt(string text) => Utils.GetMd5Hash(text);

    public string GetResourceSettingPath() => Game.Folders.Data + "/Resources/Settings/";

    public string GetResourceUserPath() => Game.Folders.Data + "/Resources/Users/";

    public string GetFileUserPath() => Game.Folders.Data + "/Resources/Users/";

    /// <summary>Only within the scripts' own folder.</summary>
    /// <param name="file">Not used.</param>
    public void CreateDirectory(string path, string file)
    {
        if (MayChange(path))
            Directory.CreateDirectory(path);
    }

    /// <summary>With all that is in there, and only within the scripts' own folder.</summary>
    public void DeleteDirectory(string path)
    {
        if (MayChange(path) && Directory.Exists(path))
            Directory.Delete(path, recursive: true);
    }

    public string String2Base(string text) => Base64.EncodeBase64(text);

    public string Base2String(string code) => Base64.DecodeBase64(code);

    /// <summary>Frees unused memory, in scripts and game.</summary>
    public void GC()
    {
        Game.Content.UnloadUnused();
        ScriptHost.Scripts.Collect();
        System.GC.Collect();
    }

    /// <summary>Posts a web form, and reports the result some frames later.</summary>
    /// <param name="headers">Those of a web form unless given.</param>
    public void HttpRequest(string url, Dictionary<string, string>? headers, string post, OnCheckChatMsgCallback? callback) =>
        StartRoutine(POST(url, headers, post, callback));

    public void EnableDestroyEffect(bool enable)
    {
        if (PostEffect == null)
            return;
        if (enable)
            PostEffect.EnableDestroyEffect();
        else
            PostEffect.DisableDestroyEffect();
    }

    private static bool MayChange(string path)
    {
        if (ClientFolders.MayChange(path))
            return true;
        Log.Warning($"A script may not change {path}: it lies outside of the scripts' own folder.");
        return false;
    }

    private static IEnumerator<Wait?> POST(string url, Dictionary<string, string>? headers, string post, OnCheckChatMsgCallback? callback)
    {
        using WebRequest request = WebRequest.Post(url, Encoding.UTF8.GetBytes(post), headers);
        yield return request;
        if (request.Error is { } error)
            callback?.Invoke(1, "error :" + error);
        else
            callback?.Invoke(0, request.Text);
    }
}
