using System.Globalization;
using System.Net;
using System.Net.Sockets;

/// <summary>
/// One TCP connection with a buffer for each direction. The main thread drives it; connect, send and receive complete on other
/// threads. No lock is needed: at most one send and one receive are in flight, each moves only its own index, and does so
/// before it clears its flag.
/// </summary>
public class CSocket
{
    public const int SEND_BUFFER_LEN = 128 * 1024;
    public const int RECEIVE_BUFFER_LEN = 1280 * 1024;

    private readonly byte[] mSendBuffer = GC.AllocateUninitializedArray<byte>(SEND_BUFFER_LEN);
    private readonly byte[] m_RecvBuffer = GC.AllocateUninitializedArray<byte>(RECEIVE_BUFFER_LEN);
    private readonly Lock stateGate = new();
    private readonly ITrafficObserver? observer;
    private volatile Socket? mSocket;
    private volatile SocketState mState;
    private volatile int mSendHead, mRecvTail;
    private int mSendTail, mRecvHead;
    private volatile bool mIsSending, mIsRecving;
    private SocketError mErrorCode;
    private volatile int sentTotal, receivedTotal;

    public CSocket(ITrafficObserver? observer = null) => this.observer = observer;

    public enum SocketState
    {
        StateInit,
        StateConnecting,
        StateConnected,
        StateShutDown,
        StateSocketError,
    }

    /// <summary>Is notified of the bytes that pass, on the thread that completes them.</summary>
    public interface ITrafficObserver
    {
        /// <summary>By how much received bytes are held back, to try out slow networks.</summary>
        TimeSpan ReceiveDelay { get; }

        void OnSent(int count);

        void OnReceived(int count);
    }

    public SocketState state => mState;

    /// <summary>The connection's first error. Reading it clears it.</summary>
    public SocketError SocketErrorCode => Interlocked.Exchange(ref mErrorCode, SocketError.Success);

    /// <summary>How many bytes <see cref="Send"/> takes now. What a send in flight reads can't be moved to make room.</summary>
    public int SendSpace => SEND_BUFFER_LEN - mSendTail + (mIsSending ? 0 : mSendHead);

    /// <summary>The connection's own port and its bytes so far, by which a test can tell that none are under way.</summary>
    internal (int Port, int Sent, int Received) Totals => ((mSocket?.LocalEndPoint as IPEndPoint)?.Port ?? 0, sentTotal, receivedTotal);

    public int GetRecvDataSize() => mRecvTail - mRecvHead;
    public int GetRecvBuffHead() => mRecvHead;
    public int GetRecvBuffTail() => mRecvTail;
    public bool IsSending() => mIsSending;
    public bool IsRecving() => mIsRecving;
    public bool IsErrorState() => mState == SocketState.StateSocketError;
    public void ClearSocketErrorCode() => mErrorCode = SocketError.Success;

    /// <summary>Starts a new connection. Whatever keeps it from being made, a useless address too, shows in <see cref="state"/>.</summary>
    public void ConnectSocket(string server, string port)
    {
        Disconnect();
        (mSendHead, mSendTail, mRecvHead, mRecvTail) = (0, 0, 0, 0);
        (sentTotal, receivedTotal) = (0, 0);
        (mIsSending, mIsRecving) = (false, false);
        (mState, mErrorCode) = (SocketState.StateConnecting, SocketError.Success);
        if (string.IsNullOrEmpty(server) || !ushort.TryParse(port, CultureInfo.InvariantCulture, out ushort number))
        {
            SetErrorState(SocketError.AddressNotAvailable);
            return;
        }
        try
        {
            (string host, AddressFamily family) = ChooseFamily(server, port);
            mSocket = new Socket(family, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            _ = Connect(mSocket, host, number);
        }
        catch (SocketException failure)
        {
            SetErrorState(failure.SocketErrorCode);
        }
    }

    /// <summary>Closes the connection, or gives up making it.</summary>
    public void Disconnect()
    {
        Socket? socket = mSocket;
        lock (stateGate)
            mSocket = null;
        socket?.Dispose();
    }

    public void Reset() => (mRecvHead, mRecvTail) = (0, 0);

    public void Update()
    {
        if (mState != SocketState.StateConnected)
            return;
        ProcessSend();
        ProcessRecv();
    }

    /// <exception cref="InvalidOperationException">The bytes are more than <see cref="SendSpace"/>; none were taken.</exception>
    public int Send(byte[] buf, int iOffset, int size)
    {
        if (size > SendSpace)
            throw new InvalidOperationException("Send Buffer full Exception");
        if (mSendTail + size > SEND_BUFFER_LEN)
        {
            mSendBuffer.AsSpan(mSendHead..mSendTail).CopyTo(mSendBuffer);
            (mSendHead, mSendTail) = (0, mSendTail - mSendHead);
        }
        buf.AsSpan(iOffset, size).CopyTo(mSendBuffer.AsSpan(mSendTail));
        mSendTail += size;
        sentTotal += size;
        ProcessSend();
        return size;
    }

    /// <returns>How many bytes there were, at most <paramref name="size"/>.</returns>
    public int Recv(byte[] buf, int iOffset, int size)
    {
        int count = Math.Clamp(size, 0, GetRecvDataSize());
        m_RecvBuffer.AsSpan(mRecvHead, count).CopyTo(buf.AsSpan(iOffset));
        mRecvHead += count;
        return count;
    }

    /// <summary>The first error of a connection wins.</summary>
    public void SetErrorState(SocketError errcode)
    {
        lock (stateGate)
        {
            if (mState != SocketState.StateSocketError)
                (mErrorCode, mState) = (errcode, SocketState.StateSocketError);
        }
    }

    public void ProcessSend()
    {
        if (mSocket is not { } socket || mIsSending || mSendHead == mSendTail)
            return;
        mIsSending = true;
        _ = SendPending(socket, mSendBuffer.AsMemory(mSendHead..mSendTail));
    }

    public void ProcessRecv()
    {
        if (mSocket is not { } socket || mIsRecving)
            return;
        if (mRecvTail == RECEIVE_BUFFER_LEN)
        {
            m_RecvBuffer.AsSpan(mRecvHead).CopyTo(m_RecvBuffer);
            (mRecvHead, mRecvTail) = (0, mRecvTail - mRecvHead);
        }
        // While the buffer is full, the rest waits in the system's.
        if (mRecvTail == RECEIVE_BUFFER_LEN)
            return;
        mIsRecving = true;
        _ = Receive(socket, m_RecvBuffer.AsMemory(mRecvTail));
    }

    private static (string Host, AddressFamily Family) ChooseFamily(string server, string port) =>
        BrennkitManager.instance.GetIpv6(server, port).Split("&&") is [var host, "ipv6", ..]
            ? (host, AddressFamily.InterNetworkV6)
            : (server, AddressFamily.InterNetwork);

    private async Task Connect(Socket socket, string host, int port)
    {
        try
        {
            // The address comes from the login server.
            await PrivateNetwork.Connect(socket, host, port).ConfigureAwait(false);
            lock (stateGate)
            {
                if (socket == mSocket && mState == SocketState.StateConnecting)
                    mState = SocketState.StateConnected;
            }
        }
        catch (Exception failure)
        {
            Fail(socket, failure);
        }
    }

    private async Task SendPending(Socket socket, Memory<byte> bytes)
    {
        try
        {
            int count = await socket.SendAsync(bytes).ConfigureAwait(false);
            if (socket != mSocket)
                return;
            mSendHead += count;
            mIsSending = false;
            observer?.OnSent(count);
        }
        catch (Exception failure)
        {
            Fail(socket, failure);
        }
    }

    private async Task Receive(Socket socket, Memory<byte> space)
    {
        try
        {
            int count = await socket.ReceiveAsync(space).ConfigureAwait(false);
            if (observer?.ReceiveDelay is { Ticks: > 0 } delay)
                await Task.Delay(delay).ConfigureAwait(false);
            if (socket != mSocket)
                return;
            mRecvTail += count;
            receivedTotal += count;
            mIsRecving = false;
            if (count == 0)
                SetErrorState(SocketError.Shutdown);
            observer?.OnReceived(count);
        }
        catch (Exception failure)
        {
            Fail(socket, failure);
        }
    }

    /// <summary>What an earlier connection still had in flight says nothing about the current one.</summary>
    private void Fail(Socket socket, Exception failure)
    {
        lock (stateGate)
        {
            if (socket == mSocket)
                SetErrorState((failure as SocketException)?.SocketErrorCode ?? SocketError.SocketError);
        }
    }
}
