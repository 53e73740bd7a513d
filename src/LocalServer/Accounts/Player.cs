namespace LocalServer;

/// <summary>An account while the server runs. The object stays the same through reconnects and new logins.</summary>
public sealed class Player
{
    private readonly AccountStore store;

    internal Player(Account account, AccountStore store)
    {
        Account = account;
        this.store = store;
    }

    public Account Account { get; }

    public uint Id => Account.Id;

    public bool IsOnline => Connection is not null;

    internal Connection? Connection { get; set; }

    /// <summary>From the login server, for the game server; null until a zone is selected.</summary>
    internal ulong? Password { get; set; }

    internal uint? ReconnectKey { get; set; }

    internal RecentResponses Responses { get; } = new();

    /// <summary>Writes the account to the disk. Call it before the player is notified of what was won.</summary>
    public void Save() => store.Save(Account);

    /// <summary>Sends a message that answers no request. A player who is offline misses it.</summary>
    public void Push(Contract message) => Connection?.Send(Envelopes.Wrap(message, sequence: 0));

    /// <summary>Ends the player's connection after what has been sent. The client may reconnect.</summary>
    public void Disconnect() => Connection?.Close();
}
