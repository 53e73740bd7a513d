using ProtoMsg;

/// <summary>
/// Who waits for which message: handlers for pushes, callbacks for responses, and the requests for which the screen is locked.
/// A script's handler comes before a native one. One that fails is reported and keeps nothing else from being handled.
/// </summary>
internal sealed class MessageDispatcher(TrafficLog traffic)
{
    private readonly HashSet<uint> locking = [];

    public Dictionary<uint, NetworkManager.CallbackFunc> Callbacks { get; } = [];
    public Dictionary<uint, LuaNetwork.CallbackFunc> ScriptCallbacks { get; } = [];
    public Dictionary<(uint Category, uint Type), NetworkManager.PushCallbackFunc> PushHandlers { get; } = [];
    public Dictionary<(uint Category, uint Type), LuaNetwork.CallbackFunc> ScriptPushHandlers { get; } = [];

    public int LockCount => locking.Count;

    public void LockScreenFor(uint sequence)
    {
        if (locking.Count == 0)
            GUIMgr.Instance.LockScreen();
        locking.Add(sequence);
    }

    /// <summary>Releases the locks of requests that will get no response.</summary>
    public void Unlock(Predicate<uint> isOver)
    {
        if (locking.RemoveWhere(isOver) > 0 && locking.Count == 0)
            GUIMgr.Instance.UnlockScreen();
    }

    /// <summary>Forgets a request that can't be sent.</summary>
    public void Forget(uint sequence)
    {
        Callbacks.Remove(sequence);
        ScriptCallbacks.Remove(sequence);
        Unlock(sequence);
    }

    /// <summary>Forgets all requests; the push handlers stay.</summary>
    public void ForgetAll()
    {
        Callbacks.Clear();
        ScriptCallbacks.Clear();
        Unlock(static _ => true);
    }

    /// <summary>First the pushes that ride along, then the envelope's own message.</summary>
    public void Dispatch(MessagePackage envelope)
    {
        if (envelope.pushmsg is { } riding)
        {
            foreach (MsgPackageData push in riding.msg)
            {
                if (DispatchPush(push))
                    DebugUtils.LogNetwork("Recv Lua Push Package:" + NetworkManager.PackageToString(envelope));
            }
        }
        if (envelope.msg!.seqid == 0)
            DispatchPush(envelope.msg);
        else
            DispatchResponse(envelope.msg);
    }

    /// <returns>Whether a script took it.</returns>
    private bool DispatchPush(MsgPackageData push)
    {
        (uint, uint) address = (push.category_id, push.type_id);
        bool isForScript = ScriptPushHandlers.TryGetValue(address, out LuaNetwork.CallbackFunc? script);
        try
        {
            if (isForScript)
                script!(push.seqid, push.message ?? []);
            else
                PushHandlers.GetValueOrDefault(address)?.Invoke(push.category_id, push.type_id, push.message ?? []);
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
        return isForScript;
    }

    private void DispatchResponse(MsgPackageData response)
    {
        bool wasLocking = Unlock(response.seqid);
        bool isForScript = ScriptCallbacks.Remove(response.seqid, out LuaNetwork.CallbackFunc? script);
        try
        {
            if (isForScript)
            {
                traffic.OnScriptResponse(response, wasLocking);
                script!(response.seqid, response.message ?? []);
            }
            else if (Callbacks.Remove(response.seqid, out NetworkManager.CallbackFunc? native))
            {
                native(response.message ?? []);
            }
        }
        catch (Exception failure)
        {
            if (isForScript)
                Log.Error("Lua Response Exception : " + failure.Message);
            else
                Log.Exception(failure);
        }
    }

    /// <returns>Whether the request had locked the screen.</returns>
    private bool Unlock(uint sequence)
    {
        bool wasLocking = locking.Remove(sequence);
        if (wasLocking && locking.Count == 0)
            GUIMgr.Instance.UnlockScreen();
        return wasLocking;
    }
}
