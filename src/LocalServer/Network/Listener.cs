/*
 * Opens the port in the constructor, accepts clients on a background task, and runs each
 * connection in a task of its own. The gate is shared with the sessions: here it guards the table
 * of connections and the setting of isStopped. Dispose closes what is connected, then stops
 * accepting, then waits briefly.
 */
using System.Net;
using System.Net.Sockets;

namespace LocalServer;

/// <summary>Accepts connections on a free loopback port, and gives each a session.</summary>
internal sealed class Listener : IDisposable
{
    /// <summary>Enough to send the last frames; nobody waits for a client to hang up.</summary>
    private static readonly TimeSpan flushTime = TimeSpan.FromMilliseconds(100);

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly Dictionary<Connection, Task> connections = [];
    private readonly Lock gate;
    private bool isStopped;

    public Listener(Lock gate, ServerOptions options, Cipher? cipher, Func<Connection, ISession> createSession)
    {
        this.gate = gate;
        listener.Start();
        // Port 0 lets the system choose, so the number is known just after Start.
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = Task.Run(() => AcceptAll(options, cipher, createSession));
    }

    public int Port { get; }

    public void Dispose()
    {
        Task[] running;
        // Under the gate, a connection is either in this snapshot or finds isStopped set in Serve.
        lock (gate)
        {
            isStopped = true;
            running = [.. connections.Values];
            foreach (Connection connection in connections.Keys)
                connection.Close();
        }
        listener.Stop();
        // Outside the gate, which the tasks need in order to finish.
        Task.WaitAll(running, flushTime);
    }

    private async Task AcceptAll(ServerOptions options, Cipher? cipher, Func<Connection, ISession> createSession)
    {
        while (!Volatile.Read(ref isStopped))
        {
            try
            {
                Socket socket = await listener.AcceptSocketAsync();
                socket.NoDelay = true;
                var connection = new Connection(socket, cipher, options.Warning);
                Serve(connection, createSession(connection));
            }
            catch (Exception failure) when (failure is SocketException or InvalidOperationException)
            {
                // Either the listener was stopped, or a client gave up before it was accepted.
            }
        }
    }

    private void Serve(Connection connection, ISession session)
    {
        lock (gate)
        {
            // Accepted during Dispose: it still runs, so that its socket is released and its
            // session hears OnClosed.
            if (isStopped)
                connection.Close();
            // Stored under the gate, so even a task that ends at once can't remove its entry
            // before it exists.
            connections[connection] = Task.Run(async () =>
            {
                await connection.Run(session, gate);
                lock (gate)
                    connections.Remove(connection);
            });
        }
    }
}
