namespace LocalServer;

/// <param name="DataFolder">The server keeps its files in the subfolder "Server", so a client can share the folder.</param>
public sealed record ServerOptions(string DataFolder)
{
    /// <summary>The time of the game's world. Time-outs of connections follow the real one.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Content bundles to publish, as the content tool packs them; with null the login names no content address.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>For measurements: more entries on the world map, and more marches near home than a client shows.</summary>
    public bool HasCrowdedWorld { get; init; }

    /// <summary>Gets a line for each login and for each request that no service handles.</summary>
    public Action<string> Info { get; init; } = static _ => { };

    /// <summary>Gets a line for each connection that is dropped and for whatever else goes wrong.</summary>
    public Action<string> Warning { get; init; } = static _ => { };

    /// <summary>How long a connection may be silent before it has named its account.</summary>
    public TimeSpan GreetingTimeout { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>How long a player may be silent: several heartbeats.</summary>
    public TimeSpan IdleTimeout { get; init; } = TimeSpan.FromMinutes(10);

    internal string ServerFolder => Path.Combine(DataFolder, "Server");
}
