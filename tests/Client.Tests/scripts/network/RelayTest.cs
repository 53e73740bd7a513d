namespace Client.Tests;

/// <summary>The whole client in English, with a <see cref="Relay"/> between it and its server.</summary>
public abstract class RelayTest : WholeClientTest
{
    protected RelayTest()
    {
        Relay = new Relay(Server);
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, Relay.ListAddress);
    }

    protected static NetworkManager Network => NetworkManager.instance;

    /// <summary>The text of the open message box; null when there is none.</summary>
    protected static string? BoxText => Shown("MessageBox", "window/text");

    protected Relay Relay { get; }

    public override void Dispose()
    {
        Relay.Dispose();
        // The server warns of each connection that a test has spoiled, whenever it notices.
        Server.Dispose();
        Assert.All(TakeServerWarnings(), static warning => Assert.Contains("refused", warning));
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static string? Shown(string menu, string path) => GUIMgr.Instance?.FindMenu(menu)?.Owner.FindChild(path)!.Get<Label>()!.Text;

    protected static string TextOf(string key) => TextManager.Instance.GetText(key);

    protected static object? Run(string script) => ScriptHost.Scripts.Run(script).FirstOrDefault();

    /// <summary>Presses the start button whenever it is offered, until the player is in the city or is told something.</summary>
    protected static void TryToSignIn() => FramesUntil(static () =>
    {
        if (LoginStep == GameStateLogin.EInitState.eRequestServerListOK)
            PressStart();
        return BoxText is not null || Main.Instance?.IsInMainState() == true;
    });

    /// <summary>The player is told this and nothing else, confirms it, and gets into the city from there.</summary>
    protected void AssertToldAndLedBack(string text)
    {
        FramesUntil(static () => BoxText is not null);
        Frames(15);
        Assert.NotEmpty(text);
        Assert.Equal(text, BoxText);
        Click("MessageBox", "window/ok");
        Assert.Null(BoxText);
        SignIn();
        Assert.Null(Menus.FindMenu("Waiting"));
    }
}
