/*
 * Collects counters and timings through hooks that the network code calls as requests are queued
 * and sent and as bytes and answers come in. Sending a request stores its sequence number and
 * time, and the message that carries the same number back closes the measurement. The hooks for
 * sending and receiving do nothing while enableLog is false; the queue of recent requests is
 * filled regardless.
 */
using Protocol;
using ProtoMsg;

/// <summary>What developers see of the network: statistics and log lines while it is enabled, and always the last few requests.</summary>
public sealed class TrafficLog
{
    private const int RecentRequests = 5;

    public bool enableLog;
    public int lastSendBytes, totalSendBytes, lastReceiveBytes, totalReceiveBytes;
    /// <summary>
    /// The request being timed. Each one sent overwrites it, so of a batch with numbers 7, 8 and 9
    /// only the answer to 9 is measured.
    /// </summary>
    public uint lastSeqId;

    /// <summary>In seconds.</summary>
    public float lastRequestTime, lastResponseTime, totalResponseTime, averageResponseTime;

    public int totalResponseCount;

    private readonly Queue<(string Origin, Address Address, uint Sequence)> recentlyRequest = new();

    /// <summary>The categories whose traffic is logged, with the enumeration that names their messages.</summary>
    public static Dictionary<MsgCategory, Type> MsgMap => field ??= new()
    {
        [MsgCategory.Login] = typeof(LoginTypeId.Login),
        [MsgCategory.Client] = typeof(ClientTypeId.Client),
        [MsgCategory.Item] = typeof(ItemTypeId.Item),
        [MsgCategory.Shop] = typeof(ShopTypeId.Shop),
        [MsgCategory.Activity] = typeof(ActivityTypeId.Activity),
        [MsgCategory.Battle] = typeof(BattleTypeId.Battle),
        [MsgCategory.PvP] = typeof(PvPTypeId.PvP),
        [MsgCategory.Build] = typeof(BuildTypeId.Build),
        [MsgCategory.Hero] = typeof(HeroTypeId.Hero),
        [MsgCategory.Map] = typeof(MapTypeId.Map),
    };

    /// <summary>A line for each, the oldest first.</summary>
    public string DescribeRecentRequests() => string.Concat(recentlyRequest.Select(static request =>
        $"{request.Origin} request category id:{(uint)request.Address.Category} type id:{request.Address.TypeId} seqid:{request.Sequence}\n"));

    /// <summary>
    /// Leaves enableLog and the recent requests as they are.
    /// </summary>
    internal void Reset()
    {
        (lastSendBytes, totalSendBytes, lastReceiveBytes, totalReceiveBytes, lastSeqId, totalResponseCount) = (0, 0, 0, 0, 0, 0);
        (lastRequestTime, lastResponseTime, totalResponseTime, averageResponseTime) = (0, 0, 0, 0);
    }

    internal void OnQueued(string origin, Address address, uint sequence)
    {
        // Makes room first, so the queue never exceeds its limit: a sixth request pushes out the
        // first.
        if (recentlyRequest.Count == RecentRequests)
            recentlyRequest.Dequeue();
        recentlyRequest.Enqueue((origin, address, sequence));
    }

    internal void OnRequestSent(MsgPackageData request)
    {
        if (!enableLog)
            return;
        (lastSeqId, lastRequestTime) = (request.seqid, (float)Clock.RunningSeconds);
        // Comes after the timing is stored, so a category missing from MsgMap, such as Chat, is
        // timed but gets no line.
        if (Describe(request) is { } names)
            Log.Info("====SEND " + names);
    }

    internal void OnMessageReceived(MsgPackageData message)
    {
        if (!enableLog || message.seqid != lastSeqId)
            return;
        // Counted before the division below, which therefore never divides by zero. Answers after
        // 0.2 and 0.4 seconds give 0.6 / 2 = 0.3.
        totalResponseCount++;
        lastResponseTime = (float)Clock.RunningSeconds - lastRequestTime;
        totalResponseTime += lastResponseTime;
        averageResponseTime = totalResponseTime / totalResponseCount;
        Log.Warning($"last reponse time:{lastResponseTime * 1000:N0}ms");
    }

    internal void OnScriptResponse(MsgPackageData response, bool wasLocking)
    {
        if (enableLog && Describe(response) is { } names)
            Log.Info($"--------RECV {names}    isLock:{(wasLocking ? "true" : "false")}");
    }

    internal void OnBytesSent(int count)
    {
        if (!enableLog)
            return;
        lastSendBytes = count;
        totalSendBytes += count;
        Log.Warning($"last send bytes:{count:N0}");
    }

    internal void OnBytesReceived(int count)
    {
        if (!enableLog)
            return;
        lastReceiveBytes = count;
        totalReceiveBytes += count;
        Log.Warning($"last receive bytes:{count:N0}");
    }

    /// <summary>
    /// Null for a category that MsgMap lacks, which callers take as "don't log". A type_id without
    /// a name in the enumeration is printed as its number.
    /// </summary>
    private static string? Describe(MsgPackageData message) => MsgMap.TryGetValue((MsgCategory)message.category_id, out Type? names)
        ? $"categoryId:{(MsgCategory)message.category_id}  typeId:{Enum.ToObject(names, message.type_id)}"
        : null;
}
