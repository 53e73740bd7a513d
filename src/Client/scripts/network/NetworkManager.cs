using System.Globalization;
using Protocol;
using ProtoMsg;

/// <summary>
/// The client's one connection, first to a login server, then to the game server. It numbers requests, hands each frame that
/// arrives to its handler, and reconnects once by itself when the game server is lost. Main thread only.
/// </summary>
public class NetworkManager : CSocket.ITrafficObserver
{
    /// <summary>Both timers advance twice a frame, so batches and heartbeats leave after half of these seconds.</summary>
    public const float DEFAULT_SEND_WAIT_TIME = 0.1f, DEFAULT_HEARTBEAT_TIME = 300;

    /// <summary>Seconds that a response or a connect may take.</summary>
    public const float DEFAULT_TIMEOUT_TIME = 30;

    /// <summary>Longer envelopes are compressed.</summary>
    public const int DEFAULT_COMPRESS_SIZE = 8192;

    private const uint FirstSystemError = 10_000;

    private static NetworkManager? sInstance;

    /// <summary>Seconds by which responses are held back, to try out slow networks.</summary>
    public float analogDelay;

    internal uint m_iMsgSequence;

    private readonly MessageDispatcher dispatcher;
    private readonly RequestQueue requests;
    private readonly byte[] headBytes = new byte[PackageHead.SizeOf];
    private string m_sServer = "", m_sPort = "";
    private float m_fSendDelayTime, m_fHeartTime;

    /// <summary>Seconds spent on the current connect; null when none is under way.</summary>
    private float? m_fConnectTime;

    private int m_iReconnectCount;

    /// <summary>Of the frame whose body is awaited; its length is 0 when there is none.</summary>
    private PackageHead pendingHead;

    /// <summary>The box that tells of a connection that is lost for good. Confirming it replaces this manager.</summary>
    private (string? TextKey, Action? Ok, LuaBehaviour? Box) lossNotice;

    private NetworkManager()
    {
        dispatcher = new MessageDispatcher(Traffic);
        requests = new RequestQueue(dispatcher, Traffic);
    }

    public delegate void CallbackFunc(byte[] data);

    public delegate void PushCallbackFunc(uint _category_id, uint _type_id, byte[] data);

    public enum EState
    {
        /// <summary>No connection: requests are refused.</summary>
        eState_Idel,
        eState_Try_Connecting,

        /// <summary>Lasts one update.</summary>
        eState_Connected,
        eState_Login,
        eState_Normal,

        /// <summary>Reconnected; the requests that were sent again are still unanswered.</summary>
        eState_ResendLostMsg,

        /// <summary>The connection has failed; the next update decides whether to reconnect.</summary>
        eState_AutoReconnect,
        eState_Reconnect,
        eState_Reconnecting,
        eState_Reconnected,

        /// <summary>The login of a reconnect is sent and unanswered.</summary>
        eState_Reconnect_Send,

        /// <summary>Lost for good. Lasts one update.</summary>
        eState_Error,
    }

    public static NetworkManager instance => sInstance ??= new NetworkManager();

    /// <summary>Whether a manager has been made; asking for it would make one.</summary>
    public static bool Exists => sInstance is not null;

    public static Dictionary<MsgCategory, Type> MsgMap => TrafficLog.MsgMap;

    public EState state { get; set; }

    public CSocket? MainSocket { get; private set; }

    /// <summary>Allows heartbeats and reconnects: on for the game server, off for login servers.</summary>
    public bool EnableAutoConnect { get; set; }

    /// <summary>The session's cipher, of which the manager keeps a copy; null leaves frames plain. It outlives connections.</summary>
    public MsgEncryptKeyData? EncryptKey
    {
        get;
        set => field = value is null ? null : Codec.Copy(value);
    }

    public TrafficLog Traffic { get; } = new();

    public bool enableLog
    {
        get => Traffic.enableLog;
        set => Traffic.enableLog = value;
    }

    /// <summary>Whether some request hasn't left yet or is tracked and unanswered.</summary>
    public bool HasOpenRequests => requests.QueuedCount + requests.TrackedCount > 0;

    TimeSpan CSocket.ITrafficObserver.ReceiveDelay => TimeSpan.FromSeconds(requests.TrackedCount > 0 ? analogDelay : 0);

    private bool CarriesFrames => state is EState.eState_Login or EState.eState_Normal || IsRecovering;

    /// <summary>A failure now is the second in a row.</summary>
    private bool IsRecovering => state is EState.eState_ResendLostMsg or EState.eState_Reconnect_Send;

    private bool RefusesRequests => state is EState.eState_Idel or EState.eState_Reconnect;

    public static string PackageToString(MessagePackage _package) => " Module:" + _package.msg?.category_id;

    public byte[] Encode<T>(T cmd) where T : Contract => Codec.Encode(cmd);
    public T Decode<T>(byte[] data) where T : Contract, new() => Codec.Decode<T>(data);
    public T DeepClone<T>(T _cmd) where T : Contract, new() => Codec.Copy(_cmd);

    public int GetMsgStackCount() => requests.TrackedCount;
    public int GetLockScreenCount() => dispatcher.LockCount;

    /// <summary>How many requests of scripts still wait for their response.</summary>
    public int resMapCount() => dispatcher.ScriptCallbacks.Count;

    public bool CustomPackageFilter(MessagePackage msgPack) => RequestQueue.IsUntracked(msgPack.msg!);
    public void ResetConnectTime() => m_fConnectTime = 0;
    public void ResetLog() => Traffic.Reset();

    /// <summary>Queues a message for the server.</summary>
    /// <param name="_func">Gets the response, at most once; never if the connection is closed before.</param>
    /// <returns>The number of the request; 0 when there is no connection.</returns>
    public uint Request<T>(uint _category_id, uint _type_id, T cmd, CallbackFunc? _func, bool _lockScreen) where T : Contract
    {
        if (RefusesRequests)
        {
            DebugUtils.LogNetwork("Send Fail! state=" + state);
            return 0;
        }
        uint sequence = Enqueue("native", new Address((MsgCategory)_category_id, _type_id), Codec.Encode(cmd), _lockScreen);
        if (_func is not null)
            dispatcher.Callbacks.TryAdd(sequence, _func);
        return sequence;
    }

    /// <summary>The same, to the address that the message's contract names.</summary>
    public uint Request(Contract message, CallbackFunc? callback = null, bool lockScreen = false)
    {
        Address address = message.Address!.Value;
        return Request((uint)address.Category, address.TypeId, message, callback, lockScreen);
    }

    /// <inheritdoc cref="Request{T}"/>
    public uint RequestLua(uint _category_id, uint _type_id, byte[] _data, LuaNetwork.CallbackFunc? _func, bool _lockScreen)
    {
        if (RefusesRequests)
            return 0;
        uint sequence = Enqueue("lua", new Address((MsgCategory)_category_id, _type_id), _data, _lockScreen);
        if (_func is not null)
            dispatcher.ScriptCallbacks.TryAdd(sequence, _func);
        return sequence;
    }

    /// <param name="_func">Null removes the handler.</param>
    public void RegisterPushMsgCallback(uint _category_id, uint _type_id, PushCallbackFunc? _func)
    {
        if (_func is null)
            UnRegisterPushMsgCallback(_category_id, _type_id);
        else
            dispatcher.PushHandlers[(_category_id, _type_id)] = _func;
    }

    public void UnRegisterPushMsgCallback(uint _category_id, uint _type_id) => dispatcher.PushHandlers.Remove((_category_id, _type_id));

    /// <param name="_func">Null keeps the handler that there is.</param>
    public void RegisterPushMsgCallbackLua(uint _category_id, uint _type_id, LuaNetwork.CallbackFunc? _func)
    {
        if (_func is not null)
            dispatcher.ScriptPushHandlers[(_category_id, _type_id)] = _func;
    }

    public void ConnectServer(string sServer, string sPort)
    {
        (m_sServer, m_sPort) = (sServer, sPort);
        MainSocket ??= new CSocket(this);
        MainSocket.ConnectSocket(sServer, sPort);
        DebugUtils.Log($"connect ip:{sServer} port:{sPort}");
        if (state != EState.eState_Reconnecting)
            (m_fConnectTime, state) = (0, EState.eState_Try_Connecting);
    }

    /// <summary>Drops the connection and every request. Push handlers, key and statistics stay.</summary>
    public void Close()
    {
        DropSocket();
        requests.Clear();
        dispatcher.ForgetAll();
        state = EState.eState_Idel;
    }

    /// <summary>Drops the connection, but keeps the requests for the next one.</summary>
    public void Reset()
    {
        DropSocket();
        requests.RestartWaiting();
        // An untracked request that has left will never be answered.
        dispatcher.Unlock(sequence => !requests.Holds(sequence));
    }

    /// <summary>The first network step of a frame: moves the connection's state on and dispatches what has arrived.</summary>
    public void Update()
    {
        RepeatDroppedNotice();
        if (MainSocket is not { } socket)
            return;
        socket.Update();
        switch (state)
        {
            case EState.eState_Try_Connecting:
                AwaitConnect(socket, then: EState.eState_Connected);
                break;
            case EState.eState_Connected:
                state = EState.eState_Normal;
                break;
            case EState.eState_AutoReconnect:
                Reconnect();
                break;
            case EState.eState_Reconnecting:
                AwaitConnect(socket, then: EState.eState_Reconnected);
                break;
            case EState.eState_Reconnected:
                (state, m_iReconnectCount) = (EState.eState_Reconnect_Send, 0);
                SendReconnectRequest();
                break;
            case EState.eState_Error:
                ReportLoss();
                break;
            case var _ when CarriesFrames:
                Receive(socket);
                AdvanceTimers();
                break;
        }
    }

    /// <summary>The last network step of a frame: sends what is due.</summary>
    public void UpdateCheckSendPackage()
    {
        if (MainSocket is null || !CarriesFrames)
            return;
        if (MainSocket.state == CSocket.SocketState.StateConnected)
        {
            if (m_fSendDelayTime >= DEFAULT_SEND_WAIT_TIME)
            {
                m_fSendDelayTime = 0;
                sendRequestPackage();
            }
            if (m_fHeartTime >= DEFAULT_HEARTBEAT_TIME)
            {
                m_fHeartTime = 0;
                sendHeartbeatRequest();
            }
        }
        AdvanceTimers();
    }

    public void sendRequestPackage()
    {
        if (MainSocket is not null)
            requests.SendBatch(MainSocket, EncryptKey);
    }

    public void sendHeartbeatRequest()
    {
        if (state == EState.eState_Normal && EnableAutoConnect)
            SendAtOnce(new MsgClientHeartbeatRequest(), sequence: 0);
    }

    /// <summary>Dispatches all frames that are complete, until a handler closes the connection.</summary>
    public void checkRecvPackage()
    {
        while (MainSocket is { } socket && TryTakeFrame(socket, out PackageHead head, out byte[] body))
        {
            byte[] plain = FrameCodec.Decrypt(body, EncryptKey);
            MessagePackage envelope;
            try
            {
                envelope = FrameCodec.Read(head, plain);
            }
            catch (InvalidDataException failure)
            {
                ReportUndecodable(socket, head, failure);
                return;
            }
            Traffic.OnMessageReceived(envelope.msg!);
            dispatcher.Dispatch(envelope);
            requests.MarkAnswered(envelope.msg!.seqid);
            if (state == EState.eState_ResendLostMsg && requests.TrackedCount == 0)
                state = EState.eState_Normal;
        }
    }

    /// <param name="bReconnect">Whether a time-out may lead to a reconnect.</param>
    public void checkTimeOut(bool bReconnect)
    {
        float elapsed = GameTime.realDeltaTime;
        bool isLate = requests.Wait(elapsed) || (m_fConnectTime += elapsed) >= DEFAULT_TIMEOUT_TIME;
        if (isLate && bReconnect)
            state = EState.eState_AutoReconnect;
        else if (isLate)
            reconnectFail();
    }

    public void reconnectFail() => (m_fConnectTime, m_iReconnectCount, state) = (null, 0, EState.eState_Error);

    public void SendReconnectRequest()
    {
        MsgLoginGameVerifyAccount_CS login = LoginRequests.Reconnect(BrennkitManager.instance);
        uint sequence = NextSequence();
        DebugUtils.Log("MsgClientReconnectGatewayRequest");
        SendAtOnce(login, sequence);
        dispatcher.Callbacks.TryAdd(sequence, OnMsgClientReconnectGatewayRequest);
    }

    /// <summary>Any refusal but a ban shows only when the server hangs up or a request times out.</summary>
    public void OnMsgClientReconnectGatewayRequest(byte[] data)
    {
        var response = Codec.Decode<MsgLoginGameVerifyAccount_SC>(data);
        if (response.code == (uint)RequestCode.Code_OK)
        {
            BrennkitManager.instance.reconnectKey = unchecked((int)response.reconnKey);
            state = resendMessage() ? EState.eState_ResendLostMsg : EState.eState_Normal;
            GUIMgr.Instance?.FindMenu("Global")?.CallFunc("Reconnect");
        }
        else if (response.code == (uint)RequestCode.Code_Login_AccountForbid)
        {
            ErrorCodeHandler(response.code, BackToLogin, response.forbid);
        }
    }

    /// <returns>Whether there was anything to send again.</returns>
    public bool resendMessage() => MainSocket is not null && requests.Resend(MainSocket, EncryptKey);

    /// <summary>The player has confirmed that the connection is lost.</summary>
    public void msb_network_error_result_ok()
    {
        if (state is EState.eState_Reconnect_Send or EState.eState_Idel)
            BackToLogin();
        else
            (state, m_iReconnectCount) = (EState.eState_AutoReconnect, 0);
    }

    /// <summary>Leaves everything as it is and starts the client again from its root, with a new manager.</summary>
    public void BackToLogin()
    {
        Close();
        sInstance = null;
        GUIMgr.Instance.CloseAllMenu();
        GUIMgr.Instance.LockScreen();
        try
        {
            Main.Instance.CurrentGameState?.OnLeave();
        }
        catch (Exception failure)
        {
            // A screen that is broken may be why the client goes back.
            Log.Exception(failure);
        }
        Main.StartAgain();
    }

    /// <summary>Tells the player why the server refused something.</summary>
    /// <param name="forbid">When a ban ends, in seconds since 1970.</param>
    public void ErrorCodeHandler(uint _code, Action? _okCallback, uint forbid)
    {
        var code = (RequestCode)_code;
        string text = TextManager.Instance.GetText(code.ToString());
        if (_code >= FirstSystemError)
        {
            bool isForDevelopers = GameEnviroment.NETWORK_ENV == GameEnviroment.EEnviroment.eDebug;
            text = isForDevelopers ? $"{text}(system error: code={_code})" : $"system error: code={_code}";
        }
        else if (text.Length == 0)
        {
            // An empty box would tell the player nothing.
            text = string.Format(CultureInfo.InvariantCulture, TextManager.Instance.GetText(nameof(Text.System_Refused)), _code);
        }
        else if (code is RequestCode.Code_Login_IPForbid or RequestCode.Code_Login_AccountForbid
            or RequestCode.Code_Login_DeviceForbid or RequestCode.Code_Login_RoleForbid)
        {
            text = string.Format(CultureInfo.InvariantCulture, text, GameTime.SecondToStringYMDLocal(forbid));
        }
        GUIMgr.Instance.MessageBox(text, _okCallback, null, null, null);
    }

    void CSocket.ITrafficObserver.OnSent(int count) => Traffic.OnBytesSent(count);

    void CSocket.ITrafficObserver.OnReceived(int count) => Traffic.OnBytesReceived(count);

    private static bool IsLost(CSocket socket) => socket.state is CSocket.SocketState.StateShutDown or CSocket.SocketState.StateSocketError;

    private static MessagePackage Wrap(Address address, byte[] message, uint sequence) => new()
    {
        msg = new MsgPackageData { category_id = (uint)address.Category, type_id = address.TypeId, message = message, seqid = sequence },
    };

    private void TellOfLoss(string textKey, Action ok)
    {
        GUIMgr.Instance.MessageBox(TextManager.Instance.GetText(textKey), ok, null, null, null);
        lossNotice = (textKey, ok, GUIMgr.Instance.FindMenu("MessageBox"));
    }

    /// <summary>A battle's start or end closes all menus. Without this box the player would stay offline, and never learn of it.</summary>
    private void RepeatDroppedNotice()
    {
        if (state == EState.eState_Idel && lossNotice is ({ } textKey, { } ok, { IsDestroyed: true }))
            TellOfLoss(textKey, ok);
    }

    /// <summary>Never 0, which marks pushes and heartbeats.</summary>
    private uint NextSequence() => m_iMsgSequence = m_iMsgSequence == uint.MaxValue ? 1 : m_iMsgSequence + 1;

    private uint Enqueue(string origin, Address address, byte[] message, bool lockScreen)
    {
        uint sequence = NextSequence();
        requests.Add(Wrap(address, message, sequence));
        Traffic.OnQueued(origin, address, sequence);
        if (lockScreen)
            dispatcher.LockScreenFor(sequence);
        return sequence;
    }

    /// <summary>Past the queue, and untracked.</summary>
    private void SendAtOnce(Contract message, uint sequence)
    {
        byte[] envelope = Codec.Encode(Wrap(message.Address!.Value, Codec.Encode(message), sequence));
        byte[] frame = FrameCodec.Write(envelope, compress: false, EncryptKey)!;
        MainSocket?.Send(frame, 0, frame.Length);
    }

    private void AdvanceTimers()
    {
        m_fSendDelayTime += GameTime.realDeltaTime;
        m_fHeartTime += GameTime.realDeltaTime;
    }

    private void AwaitConnect(CSocket socket, EState then)
    {
        if (IsLost(socket))
            reconnectFail();
        else if (socket.state == CSocket.SocketState.StateConnected)
            (m_fConnectTime, state) = (null, then);
        else
            checkTimeOut(bReconnect: false);
    }

    private void Receive(CSocket socket)
    {
        // Asked first: then all that the server sent before it hung up is in the buffer, and is dispatched before the loss counts.
        bool isLost = IsLost(socket);
        checkRecvPackage();
        if (MainSocket != socket || !CarriesFrames)
            return;
        if (!isLost)
            checkTimeOut(bReconnect: !IsRecovering);
        else if (IsRecovering)
            state = EState.eState_Error;
        else
            (state, m_iReconnectCount) = (EState.eState_AutoReconnect, 0);
    }

    private bool TryTakeFrame(CSocket socket, out PackageHead head, out byte[] body)
    {
        while (pendingHead.MessageLength == 0 && socket.GetRecvDataSize() >= headBytes.Length)
        {
            socket.Recv(headBytes, 0, headBytes.Length);
            pendingHead.ReadFrom(headBytes, 0);
        }
        (head, body) = (pendingHead, []);
        if (head.MessageLength == 0 || socket.GetRecvDataSize() < head.MessageLength)
            return false;
        body = new byte[head.MessageLength];
        socket.Recv(body, 0, body.Length);
        pendingHead = default;
        return true;
    }

    /// <summary>One attempt for each failure.</summary>
    private void Reconnect()
    {
        if (!EnableAutoConnect || m_iReconnectCount > 0)
        {
            reconnectFail();
            return;
        }
        Reset();
        (state, m_fConnectTime) = (EState.eState_Reconnecting, 0);
        m_iReconnectCount++;
        ConnectServer(m_sServer, m_sPort);
    }

    private void DropSocket()
    {
        MainSocket?.Disconnect();
        MainSocket = null;
        pendingHead = default;
        m_fSendDelayTime = 0;
    }

    private void ReportLoss()
    {
        Close();
        // The login has a box and a way back of its own.
        if (Main.Instance?.IsInLoginState() == true)
            return;
        bool wasKicked = GUIMgr.Instance?.kickOff == true;
        if (wasKicked)
            GUIMgr.Instance!.kickOff = false;
        TellOfLoss(wasKicked ? nameof(Text.login_ui7) : nameof(Text.login_hint7), msb_network_error_result_ok);
    }

    /// <summary>The log gets only lengths: the bytes may hold a password or the key.</summary>
    private void ReportUndecodable(CSocket socket, PackageHead head, InvalidDataException failure)
    {
        state = EState.eState_Idel;
        // Before it is logged: the general error box would hide what happened.
        TellOfLoss(nameof(Text.System_NumberError), BackToLogin);
        Log.Exception(failure);
        Log.Error(
            $"receive data:{head.MessageLength} bytes\nrecently request:\n{Traffic.DescribeRecentRequests()}" +
            $"Socket Buff: head:{socket.GetRecvBuffHead()} tail:{socket.GetRecvBuffTail()} isRecving:{socket.IsRecving()}" +
            $" isSending:{socket.IsSending()} packageSize:{head.MessageLength} remained Request:{requests.DescribeTracked()}");
        Reset();
    }
}
