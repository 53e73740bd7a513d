namespace LocalServer;

/// <summary>
/// Answers the requests of one message category, with one method a request. The server calls one method of one service at a
/// time. A request that no service handles gets an empty response.
/// </summary>
public abstract class Service(Zone zone)
{
    protected Zone Zone { get; } = zone;

    /// <summary>Called about every 10 ms. The clock may have moved by any amount.</summary>
    public virtual void Tick(DateTimeOffset now)
    {
    }

    /// <summary>The player has just been told that the login succeeded.</summary>
    /// <param name="isReconnect">The client kept its state, but missed the pushes since it was disconnected.</param>
    public virtual void OnSignedIn(Player player, bool isReconnect)
    {
    }

    /// <summary>The player's connection has ended; a reconnect may follow.</summary>
    public virtual void OnDisconnected(Player player)
    {
    }

    /// <summary>Names the method for a request. What it returns is the response; null is an empty one.</summary>
    protected void Handle<TRequest>(Func<Player, TRequest, Contract?> method) where TRequest : Contract, new() =>
        Zone.Handlers.Add(Envelopes.AddressOf(new TRequest()), (player, bytes) => method(player, Codec.Decode<TRequest>(bytes)));
}
