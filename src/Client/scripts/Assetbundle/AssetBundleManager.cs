/// <summary>
/// Content that is loaded from a server while the game is played. There is no such server yet: everything comes from the
/// content beside the program.
/// </summary>
public class AssetBundleManager : Component, AssetbundleLoader
{
    private static AssetBundleManager? instance;

    public event BoolCallback? isChecking;
    public event FloatCallback? onCheckPercent;
    public event StringCallback? onBundleLoad;

    public static AssetBundleManager? Instance => instance;

    /// <summary>Content is being compared or loaded: whoever misses an asset asks again afterwards.</summary>
    public bool ischecking
    {
        get;
        set
        {
            field = value;
            isChecking?.Invoke(value);
        }
    }

    public T? LoadAsset<T>(string path) where T : LiveObject => null;

    public T? LoadAsset<T>(string bundleName, string assetName) where T : LiveObject => null;

    public T? LoadAssetData<T>(string fullpath) where T : LiveObject => LoadAsset<T>(fullpath);

    public void ClearDelegate() => (isChecking, onCheckPercent, onBundleLoad) = (null, null, null);

    protected override void OnCreate() => instance = this;

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    public delegate void BoolCallback(bool value);

    public delegate void FloatCallback(float value);

    public delegate void StringCallback(string value);
}
