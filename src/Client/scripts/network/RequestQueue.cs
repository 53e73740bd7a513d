using Protocol;
using ProtoMsg;

/// <summary>
/// Requests from when they are made until they are answered. They leave in batches, a batch only when all of the one before
/// are answered; those that are sent are tracked, so that they can time out and be sent again after a reconnect.
/// </summary>
internal sealed class RequestQueue(MessageDispatcher dispatcher, TrafficLog traffic)
{
    private readonly List<MessagePackage> queued = [];
    private readonly List<TrackedRequest> tracked = [];

    public int QueuedCount => queued.Count;
    public int TrackedCount => tracked.Count;

    /// <summary>Chat and the money request hold nothing up, and are lost with their connection.</summary>
    public static bool IsUntracked(MsgPackageData request) =>
        (MsgCategory)request.category_id == MsgCategory.Chat ||
        ((MsgCategory)request.category_id == MsgCategory.Item && request.type_id == (uint)ItemTypeId.Item.MsgGetMoneyRequest);

    public void Add(MessagePackage request) => queued.Add(request);

    /// <summary>Whether a request will be sent, or sent again, on the next connection.</summary>
    public bool Holds(uint sequence) =>
        queued.Exists(request => request.msg!.seqid == sequence) || tracked.Exists(request => request.Message.seqid == sequence);

    /// <summary>Sends the queued requests in one write, as far as the socket has room.</summary>
    public void SendBatch(CSocket socket, MsgEncryptKeyData? cipher)
    {
        if (queued.Count == 0 || tracked.Count > 0)
            return;
        var batch = new MemoryStream();
        int taken = 0;
        for (; taken < queued.Count; taken++)
        {
            MessagePackage request = queued[taken];
            byte[] envelope = Codec.Encode(request);
            if (FrameCodec.Write(envelope, envelope.Length > NetworkManager.DEFAULT_COMPRESS_SIZE, cipher) is not { } frame)
            {
                Drop(request.msg!, envelope.Length);
                continue;
            }
            if (batch.Length + frame.Length > socket.SendSpace)
                break;
            batch.Write(frame);
            traffic.OnRequestSent(request.msg!);
            if (!IsUntracked(request.msg!))
                tracked.Add(new TrackedRequest(request.msg!, envelope));
        }
        queued.RemoveRange(0, taken);
        socket.Send(batch.GetBuffer(), 0, (int)batch.Length);
    }

    /// <summary>Sends all tracked requests again, the newest first.</summary>
    /// <returns>Whether there were any.</returns>
    public bool Resend(CSocket socket, MsgEncryptKeyData? cipher)
    {
        if (tracked.Count == 0)
            return false;
        // Here it is the short ones that are compressed, and the long ones only if they don't fit otherwise.
        bool isCrowded = tracked.Sum(static request => request.Envelope.Length + AES.BlockSize * 2) > socket.SendSpace;
        var batch = new MemoryStream();
        foreach (TrackedRequest request in Enumerable.Reverse(tracked))
        {
            MsgPackageData message = request.Message;
            DebugUtils.LogNetwork($"Resend lost messge! category id:{message.category_id} type id:{message.type_id} seq id:{message.seqid}");
            bool compress = isCrowded || request.Envelope.Length <= NetworkManager.DEFAULT_COMPRESS_SIZE;
            batch.Write(FrameCodec.Write(request.Envelope, compress, cipher) ?? FrameCodec.Write(request.Envelope, true, cipher));
        }
        socket.Send(batch.GetBuffer(), 0, (int)batch.Length);
        return true;
    }

    public void MarkAnswered(uint sequence)
    {
        for (int i = 0; i < tracked.Count; i++)
        {
            if (tracked[i].Message.seqid == sequence)
            {
                tracked.RemoveAt(i);
                return;
            }
        }
    }

    /// <summary>Lets time pass for the tracked requests.</summary>
    /// <returns>Whether one of them has waited too long.</returns>
    public bool Wait(float seconds)
    {
        foreach (TrackedRequest request in tracked)
        {
            request.Waited += seconds;
            if (request.Waited >= NetworkManager.DEFAULT_TIMEOUT_TIME)
                return true;
        }
        return false;
    }

    public void RestartWaiting()
    {
        foreach (TrackedRequest request in tracked)
            request.Waited = 0;
    }

    public void Clear()
    {
        queued.Clear();
        tracked.Clear();
    }

    public string DescribeTracked() => string.Concat(tracked.Select(static request =>
        $"  reqId : {request.Message.seqid} cid:{request.Message.category_id} tid:{request.Message.type_id}"));

    private void Drop(MsgPackageData request, int length)
    {
        Log.Error($"The request ({request.category_id}, {request.type_id}) is dropped: its {length} bytes don't fit into a frame.");
        dispatcher.Forget(request.seqid);
    }

    private sealed record TrackedRequest(MsgPackageData Message, byte[] Envelope)
    {
        public float Waited { get; set; }
    }
}
