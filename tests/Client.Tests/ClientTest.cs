namespace Client.Tests;

/// <summary>A game for parts of the client, with nobody signed in and a player who only takes note of boxes and locks.</summary>
public abstract class ClientTest : ContentTest
{
    protected ClientTest()
    {
        Startup.Prepare();
        Services.LockScreen = Player;
        Services.MessageBox = Player;
        Services.Session = Account;
    }

    protected NotingPlayer Player { get; } = new();

    protected BrennkitManager Account { get; } = new();
}
