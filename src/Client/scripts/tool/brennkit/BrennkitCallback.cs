/// <summary>Lives on the object "Main", where the publisher's services call these methods by name.</summary>
public class BrennkitCallback : Component
{
    /// <summary>
    /// The caller finds these methods by their text names, so renaming one breaks the link without
    /// a compile error. The string goes on unchanged, and the first use of instance creates the
    /// manager.
    /// </summary>
    public void initCallback(string _param) => BrennkitManager.instance.OnInitCallback(_param);
    public void loginCallback(string _param) => BrennkitManager.instance.OnLoginCallback(_param);
    /// <summary>
    /// Unlike the init and login responses, this one is a bare word and not JSON.
    /// </summary>
    public void logoutCallback(string _param) => BrennkitManager.instance.OnLogoutCallback(_param);
    public void initServerCallback(string _param) => BrennkitManager.instance.OnInitServerCallback(_param);
    public void exitCallback(string _param) => BrennkitManager.instance.OnExitCallback(_param);
    public void socialCallback(string _param) => BrennkitManager.instance.OnSocialCallback(_param);
    public void sdkErrorCallback(string _param) => BrennkitManager.instance.OnSDKErrorCallback(_param);
    public void wakeupCallback(string _param) => BrennkitManager.instance.OnWakeupCallback(_param);
}
