using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace LocalServer;

/// <summary>One client's socket. Sending only queues, so a slow client holds up no other.</summary>
internal sealed class Connection(Socket socket, Cipher? cipher, Action<string> warn)
{
    private const int MostQueuedFrames = 4096;

    /// <summary>How long the last frames may take to be sent, also on a stalled machine, and then the client to hang up.</summary>
    private static readonly TimeSpan flushTimeout = TimeSpan.FromSeconds(10), hangUpTimeout = TimeSpan.FromSeconds(1);

    private readonly Channel<byte[]> outgoing = Channel.CreateBounded<byte[]>(MostQueuedFrames);
    private readonly CancellationTokenSource abort = new();
    private volatile bool isClosing;

    public IPEndPoint? Peer { get; } = socket.RemoteEndPoint as IPEndPoint;

    /// <summary>How many frames have been queued so far.</summary>
    public int SentCount { get; private set; }

    public void Send(MessagePackage envelope)
    {
        if (isClosing)
            return;
        if (outgoing.Writer.TryWrite(Framing.Write(envelope, cipher)))
            SentCount++;
        else
            Drop("It doesn't read what it is sent.");
    }

    /// <summary>Takes no more requests, and hangs up after what is queued.</summary>
    public void Close()
    {
        // Before the writer can end, which shortens it.
        if (!isClosing)
            abort.CancelAfter(flushTimeout);
        isClosing = true;
        outgoing.Writer.TryComplete();
    }

    /// <summary>Closes, and logs why.</summary>
    public void Drop(string reason)
    {
        if (!isClosing)
            warn($"Dropped the connection from {Peer}: {reason}");
        Close();
    }

    /// <summary>Serves the client until either side hangs up.</summary>
    public async Task Run(ISession session, Lock gate)
    {
        await using var stream = new NetworkStream(socket, ownsSocket: true);
        Task writing = WriteFrames(stream);
        try
        {
            await ReadFrames(stream, session, gate);
        }
        catch (Exception failure) when (failure is IOException or OperationCanceledException)
        {
            // The client is gone, which is its right.
        }
        catch (TimeoutException)
        {
            Drop("It was silent for too long.");
        }
        catch (Exception failure)
        {
            Drop(failure is InvalidDataException ? failure.Message : failure.ToString());
        }
        lock (gate)
        {
            Close();
            session.OnClosed();
        }
        await writing;
    }

    /// <summary>Reads on while closing: a socket that is closed with unread bytes may lose the last that it sent.</summary>
    private async Task ReadFrames(Stream stream, ISession session, Lock gate)
    {
        while (await Framing.Read(stream, cipher, abort.Token).WaitAsync(session.SilenceLimit) is { msg: { } request })
        {
            lock (gate)
            {
                if (!isClosing)
                    session.Receive(request);
            }
        }
    }

    private async Task WriteFrames(Stream stream)
    {
        try
        {
            await foreach (byte[] frame in outgoing.Reader.ReadAllAsync())
                await stream.WriteAsync(frame, abort.Token);
            socket.Shutdown(SocketShutdown.Send);
        }
        catch (Exception failure) when (failure is IOException or SocketException or OperationCanceledException)
        {
            Close();
        }
        abort.CancelAfter(hangUpTimeout);
    }
}
