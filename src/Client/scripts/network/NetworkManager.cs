/// <summary>The way to the game's server. There is none yet: nothing can be sent, and nothing comes.</summary>
public class NetworkManager
{
    private static NetworkManager? sInstance;

    public bool enableLog;

    /// <summary>Seconds by which answers are held back, to try out slow networks.</summary>
    public float analogDelay;

    public static NetworkManager instance => sInstance ??= new NetworkManager();

    /// <summary>Whether a manager has been made; asking for it would make one.</summary>
    public static bool Exists => sInstance is not null;

    public void Update()
    {
    }

    public void UpdateCheckSendPackage()
    {
    }

    /// <summary>Sends a message to the server and has its answer given to a function.</summary>
    /// <returns>The number of the request; 0 when it can't be sent.</returns>
    public uint Request<T>(uint _category_id, uint _type_id, T cmd, CallbackFunc? _func, bool _lockScreen)
    {
        DebugUtils.LogNetwork("Send Fail! There is no server.");
        return 0;
    }

    public void ResetLog()
    {
    }

    public void Close()
    {
    }

    /// <summary>Leaves everything as it is and starts the client again from its root.</summary>
    public void BackToLogin()
    {
        Close();
        sInstance = null;
        GUIMgr.Instance.CloseAllMenu();
        Services.LockScreen.LockScreen();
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

    public delegate void CallbackFunc(byte[] data);
}
