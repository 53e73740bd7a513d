namespace LocalServer;

/// <summary>The one world that this server runs: its players, its clock, and the services that answer their requests.</summary>
public sealed class Zone
{
    public const uint Id = 1;
    public const string Name = "Greenvale";

    private const uint FirstPlayerId = 1001;

    private readonly AccountStore store;
    private readonly Dictionary<uint, Player> players = [];
    private readonly Service[] services;

    internal Zone(ServerOptions options)
    {
        Options = options;
        Folder = options.ServerFolder;
        store = new AccountStore(Path.Combine(Folder, "Accounts"), options.Warning);
        foreach (Account account in store.LoadAll())
            players[account.Id] = new Player(account, store);
        services =
        [
            new LoginService(this),
            new ClientService(this),
            new ItemService(this),
            new BattleService(this),
            new DuelService(this),
            new GuildService(this),
            new MapService(this),
            new ArenaService(this),
        ];
    }

    public ServerOptions Options { get; }

    /// <summary>Where services keep what belongs to no account.</summary>
    public string Folder { get; }

    public DateTimeOffset Now => Options.Clock.GetUtcNow();

    /// <summary>Now, as messages tell it: seconds since 1970.</summary>
    public uint Seconds => (uint)Now.ToUnixTimeSeconds();

    /// <summary>All who have ever signed in, online or not.</summary>
    public IReadOnlyCollection<Player> Players => players.Values;

    internal Dictionary<Address, Func<Player, byte[], Contract?>> Handlers { get; } = [];

    public Player? FindPlayer(uint id) => players.GetValueOrDefault(id);

    /// <summary>Another category's service; not yet there while the services are being constructed.</summary>
    public T Get<T>() where T : Service => services.OfType<T>().Single();

    /// <summary>The player whom a key proves. A key that is new gets a new account.</summary>
    public Player FindOrRegister(string accountKey)
    {
        string keyHash = Account.Hash(accountKey);
        if (players.Values.FirstOrDefault(player => player.Account.KeyHash == keyHash) is { } known)
            return known;
        uint id = players.Count == 0 ? FirstPlayerId : players.Keys.Max() + 1;
        var player = new Player(Account.CreateNew(id, keyHash, Seconds), store);
        player.Save();
        return players[id] = player;
    }

    internal void Tick() => TellServices(Now, static (service, now) => service.Tick(now));

    internal void OnSignedIn(Player player, bool isReconnect) =>
        TellServices((player, isReconnect), static (service, login) => service.OnSignedIn(login.player, login.isReconnect));

    internal void OnDisconnected(Player player) => TellServices(player, static (service, player) => service.OnDisconnected(player));

    /// <summary>A service that fails stops neither the others nor the process.</summary>
    private void TellServices<T>(T argument, Action<Service, T> tell)
    {
        foreach (Service service in services)
        {
            try
            {
                tell(service, argument);
            }
            catch (Exception failure)
            {
                Options.Warning($"{service.GetType().Name} failed: {failure}");
            }
        }
    }
}
