/// <summary>The scripts' way to the server. Messages are bytes here; <see cref="LuaMessages"/> turns tables into them.</summary>
public class LuaNetwork
{
    /// <param name="_seq_id">The number of the request that is answered; 0 for a push.</param>
    public delegate void CallbackFunc(uint _seq_id, byte[] _data);

    /// <returns>The number of the request; 0 when there is no connection, and then the callback is never called.</returns>
    public static uint Request(uint _category_id, uint _type_id, byte[]? _data, CallbackFunc? _callback, bool _lockScreen) =>
        NetworkManager.instance.RequestLua(_category_id, _type_id, _data ?? [], _callback, _lockScreen);

    /// <summary>Calls a callback at once, as if the server had answered.</summary>
    public static void Response(uint _seq_id, byte[] _data, CallbackFunc? _callback) => _callback?.Invoke(_seq_id, _data);

    public static void RegisterPush(uint _category_id, uint _type_id, CallbackFunc? _func) =>
        NetworkManager.instance.RegisterPushMsgCallbackLua(_category_id, _type_id, _func);

    public static bool EnableLog() => NetworkManager.instance.enableLog;
}
