/*
 * Joins an accepted client socket to a new connection to the server and counts what passes. The
 * relay runs two loops over one link, one for each direction, and each calls CountPassed after it
 * has written a frame. When either loop ends it disposes the link, which closes both sockets and
 * so ends the other loop too.
 */
using System.Net;
using System.Net.Sockets;

namespace Client.Tests;

/// <summary>One connection through a <see cref="Relay"/>: its two sockets, and a count of what has passed between them.</summary>
public sealed class RelayLink : IDisposable
{
    private readonly Lock gate = new();
    /// <summary>
    /// Guarded by gate, since both loops count, and read together in Passed so that the four
    /// numbers fit each other.
    /// </summary>
    private int bytesFromClient, bytesToClient, framesFromServer, openRequests;
    /// <summary>
    /// Volatile, as one loop may set it while the other reads it.
    /// </summary>
    private volatile bool isCut;

    public RelayLink(Socket client, int serverPort)
    {
        var server = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        server.Connect(IPAddress.Loopback, serverPort);
        client.NoDelay = server.NoDelay = true;
        (Client, Server) = (new End(client), new End(server));
        (ClientPort, PortSeenByServer) = (((IPEndPoint)client.RemoteEndPoint!).Port, ((IPEndPoint)server.LocalEndPoint!).Port);
    }

    public End Client { get; }

    public End Server { get; }

    public int ClientPort { get; }

    public int PortSeenByServer { get; }

    /// <summary>No further frame passes in either direction, even before the sockets are closed.</summary>
    public bool IsCut => isCut;

    public (int BytesFromClient, int BytesToClient, int FramesFromServer, int OpenRequests) Passed
    {
        get
        {
            lock (gate)
                return (bytesFromClient, bytesToClient, framesFromServer, openRequests);
        }
    }

    public void CountPassed(Relay.Frame frame, int length)
    {
        lock (gate)
        {
            // Pushes have the number 0 and answer nothing. Two requests and one response leave 1
            // open.
            if (frame.Message.seqid != 0)
                openRequests += frame.IsFromServer ? -1 : 1;
            // Towards the client the bytes written count; from the client it is all that was read
            // so far, whatever tampering made of it.
            if (frame.IsFromServer)
                (bytesToClient, framesFromServer) = (bytesToClient + length, framesFromServer + 1);
            else
                bytesFromClient = Client.BytesRead;
        }
    }

    public void Cut() => isCut = true;

    public void Dispose()
    {
        // Marked as cut before the sockets close, so that a frame already read is not passed on.
        Cut();
        Client.Dispose();
        Server.Dispose();
    }

    public sealed class End(Socket socket) : NetworkStream(socket, ownsSocket: true)
    {
        public int BytesRead { get; private set; }

        public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            int count = await base.ReadAsync(buffer, cancellationToken).ConfigureAwait(false);
            BytesRead += count;
            return count;
        }
    }
}
