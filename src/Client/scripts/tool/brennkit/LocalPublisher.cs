using System.Text.Json.Nodes;

/// <summary>
/// Stands in for a publisher's services on a desktop. It knows one player per installation, logs what it receives, and responds
/// as all publishers do: in a later frame, by calling a method on the object "Main" by name.
/// </summary>
internal sealed class LocalPublisher
{
    /// <summary>Identifies the account, which a shared log must not reveal.</summary>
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

    /// <summary>There is no network to post to: the player gets the text on the clipboard, and may paste it anywhere.</summary>
    public void Share(JsonObject document)
    {
        Note("share", document);
        Game.Device.Clipboard = Terminal.OneLine($"{document["title"]} {document["desc"]} {document["url"]}".Trim());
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
