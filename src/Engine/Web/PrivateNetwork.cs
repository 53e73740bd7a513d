using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Engine;

/// <summary>
/// Keeps servers and scripts out of the player's own network. They name addresses that this machine then connects to, and there
/// a router's page or another program's port may answer to anyone. So none may be nearer than the server that the player's
/// settings name.
/// </summary>
public static class PrivateNetwork
{
    private static readonly IPNetwork[] machine = [IPNetwork.Parse("0.0.0.0/8"), IPNetwork.Parse("127.0.0.0/8"), IPNetwork.Parse("::/127")];

    private static readonly IPNetwork[] surroundings =
    [
        IPNetwork.Parse("10.0.0.0/8"), IPNetwork.Parse("100.64.0.0/10"), IPNetwork.Parse("169.254.0.0/16"),
        IPNetwork.Parse("172.16.0.0/12"), IPNetwork.Parse("192.168.0.0/16"), IPNetwork.Parse("fc00::/7"), IPNetwork.Parse("fe80::/10"),
    ];

    private static (IPAddress Address, int Port)[] servers = [];

    /// <summary>From the farthest to the nearest.</summary>
    private enum Place
    {
        Internet,
        Surroundings,
        Machine,
    }

    /// <summary>
    /// Sets the servers that the player's settings name, the game's own first; without any there is no limit. One on a private
    /// network must be named by its IP address: who owns a host name can let it mean this machine a moment later.
    /// </summary>
    public static void Guard(params IEnumerable<string> urls) => servers = [.. urls.Where(static url => url.Length > 0).Select(Parse)];

    /// <summary>Whether an address is of the kind that routers give.</summary>
    public static bool Contains(IPAddress address) => surroundings.Any(network => network.Contains(address));

    /// <summary>Connects, unless the host is too near.</summary>
    public static async Task Connect(Socket socket, string host, int port, CancellationToken cancellation = default)
    {
        AddressFamily family = socket is { AddressFamily: AddressFamily.InterNetworkV6, DualMode: true } ? default : socket.AddressFamily;
        // A lookup refuses 0.0.0.0, which a server on this machine may call itself.
        IPAddress[] found = IPAddress.TryParse(host, out IPAddress? named) ? [named]
            : await Dns.GetHostAddressesAsync(host, family, cancellation).ConfigureAwait(false);
        IPAddress[] allowed = Array.FindAll(found, address => MayReach(address, port));
        if (allowed.Length == 0 && found.Length > 0)
            throw new SocketException((int)SocketError.AccessDenied, $"{host}:{port} is on the player's own network. The game connects there only for a server there that is named by its IP address.");
        await socket.ConnectAsync(allowed, port, cancellation).ConfigureAwait(false);
    }

    /// <summary>Whether <see cref="Connect"/> would refuse some of a URL's addresses. Of a host that only a proxy knows, nothing is known.</summary>
    internal static bool IsTooNear(Uri url)
    {
        if (servers.Length == 0)
            return false;
        try
        {
            return !Array.TrueForAll(Dns.GetHostAddresses(url.DnsSafeHost), address => MayReach(address, url.Port));
        }
        catch (SocketException)
        {
            return false;
        }
    }

    private static bool MayReach(IPAddress address, int port)
    {
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        return servers.Length == 0 || PlaceOf(address) <= PlaceOf(servers[0].Address) || servers.Contains((address, port));
    }

    private static Place PlaceOf(IPAddress address)
    {
        if (machine.Any(network => network.Contains(address)))
            return Place.Machine;
        // Public addresses too can be this machine's and its neighbours', with IPv6 nearly always: no router stands between them.
        Place nearest = Contains(address) ? Place.Surroundings : Place.Internet;
        foreach (UnicastIPAddressInformation own in NetworkInterface.GetAllNetworkInterfaces().SelectMany(static card => card.GetIPProperties().UnicastAddresses))
        {
            if (own.Address.Equals(address))
                return Place.Machine;
            if (own.PrefixLength > 0 && new IPNetwork(own.Address, own.PrefixLength).Contains(address))
                nearest = Place.Surroundings;
        }
        return nearest;
    }

    /// <summary>A host name counts as one on the internet.</summary>
    private static (IPAddress Address, int Port) Parse(string url) =>
        !Uri.TryCreate(url, UriKind.Absolute, out Uri? uri) ? (IPAddress.None, 0)
        : uri.IsLoopback ? (IPAddress.Loopback, uri.Port)
        : (IPAddress.TryParse(uri.DnsSafeHost, out IPAddress? address) ? address : IPAddress.None, uri.Port);
}
