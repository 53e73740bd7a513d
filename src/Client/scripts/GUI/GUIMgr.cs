/// <summary>Opens and closes the game's screens.</summary>
public class GUIMgr : Component, ILockScreen, IMessageBox
{
    private static GUIMgr? instance;

    public static GUIMgr Instance => instance!;

    /// <summary>The language chosen for the next start.</summary>
    public string? targetLanguage;

    protected override void OnCreate() => instance = this;

    public void InitMenuList()
    {
    }

    public LuaBehaviour? CreateMenu(string menu, bool top) => null;

    public LuaBehaviour? FindMenu(string menu) => null;

    public void CloseAllMenu()
    {
    }

    public void LockScreen()
    {
    }

    public void UnlockScreen()
    {
    }

    public void MessageBox(string msg, Action? okCallback, Action? cancelCallback, string? okText, string? cancelText) =>
        ScriptHost.Call("MessageBox.Show", msg, okCallback, cancelCallback, okText, cancelText);
}
