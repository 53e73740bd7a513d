/// <summary>The screen behind which a battle loads. It can also tell how far the content has come that is being downloaded.</summary>
internal sealed class LoadingScreen
{
    private const string Menu = "loading";

    private LuaBehaviour? screen;
    private bool followsBundles;

    public void Open() => screen = GUIMgr.Instance.CreateMenu(Menu, true);

    public void Close()
    {
        GUIMgr.Instance.CloseMenu(Menu);
        Forget();
    }

    /// <summary>For when all menus are closed anyway.</summary>
    public void Forget()
    {
        FollowBundles(false);
        screen = null;
    }

    public void FollowBundles(bool follows)
    {
        if (followsBundles == follows)
            return;
        followsBundles = follows;
        if (AssetBundleManager.Instance is not { } bundles)
            return;
        if (follows)
        {
            bundles.onCheckPercent += OnCheckPrecent;
            bundles.onBundleLoad += OnBundleLoad;
        }
        else
        {
            bundles.onCheckPercent -= OnCheckPrecent;
            bundles.onBundleLoad -= OnBundleLoad;
        }
    }

    public void OnCheckPrecent(float progress) => Tell("SetProgress", progress);

    public void OnBundleLoad(string text) => Tell("ShowTip", text);

    private void Tell(string function, object argument)
    {
        if (screen != null)
            screen.CallFunc(function, argument);
    }
}
