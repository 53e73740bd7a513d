/*
 * Caches the kind of network connection. Current runs Detect only while the cached number is
 * Unknown, and the system's address-change event resets it, so the next read inspects the
 * interfaces again.
 */
using System.Net.NetworkInformation;

namespace Engine;

/// <summary>Inspects the network interfaces; again only when the system reports a change.</summary>
internal static class Networks
{
    private const int Unknown = -1;

    /// <summary>
    /// Holds a NetworkKind as an int, so that -1 can mark it as not yet detected.
    /// </summary>
    private static volatile int current = Unknown;

    static Networks() => NetworkChange.NetworkAddressChanged += static (_, _) => current = Unknown;

    public static NetworkKind Current
    {
        get
        {
            if (current == Unknown)
                current = (int)Detect();
            return (NetworkKind)current;
        }
    }

    private static NetworkKind Detect()
    {
        NetworkInterface[] working = [.. NetworkInterface.GetAllNetworkInterfaces().Where(static one =>
            one is { OperationalStatus: OperationalStatus.Up, NetworkInterfaceType: not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel) })];
        // Wwanpp and Wwanpp2 are mobile adapters. One other working adapter beside them makes the
        // result Local.
        return working.Length == 0 ? NetworkKind.None
            : working.All(static one => one.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2) ? NetworkKind.Carrier
            : NetworkKind.Local;
    }
}
