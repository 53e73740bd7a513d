using System.Text.Json.Nodes;

/// <summary>
/// Takes the place of a publisher's services on a desktop. It knows one player for each installation, writes what it is told
/// to the log, and answers as all publishers do: in a later frame, by the name of a method on the object "Main".
/// </summary>
internal sealed class LocalPublisher
{
    /// <summary>Says whose document it is, which a log that is sent around needn't tell.</summary>
    private const string AccountKey = "accid";

    public void Init(JsonObject document)
    {
        Note("init", document);
        Answer("initCallback", new JsonObject { ["code"] = 1 }.ToJsonString());
    }

    public void Login(string userId) => Answer("loginCallback", new JsonObject
    {
        ["code"] = 1,
        ["uid"] = userId,
        ["uname"] = LocalSignIn.UserName,
        ["session"] = "",
    }.ToJsonString());

    public void Logout() => Answer("logoutCallback", "normal");

    /// <summary>There is no network to post to: the player gets the text on the clipboard.</summary>
    public void Share(JsonObject document)
    {
        Note("share", document);
        Game.Device.Clipboard = $"{document["title"]}\n{document["desc"]}\n{document["url"]}".Trim();
        Answer("socialCallback", new JsonObject { ["code"] = 1 }.ToJsonString());
    }

    public void Exit() => Answer("exitCallback", "exit");

    public void Note(string kind, JsonObject document)
    {
        JsonNode shown = document.DeepClone();
        shown.AsObject().Remove(AccountKey);
        DebugUtils.Log($"Publisher: {kind} {shown.ToJsonString()}");
    }

    private static void Answer(string method, string document) =>
        Game.MainThread.Post(() => SceneObject.Find(Main.SceneName)?.Send(method, document));
}
