using System.Runtime.CompilerServices;
using StringCallback = AssetBundleManager.StringCallback;

/// <summary>The bundles that are in memory. They stay for reuse until the release countdown runs out.</summary>
/// <param name="open">Makes a bundle from the cache; null when it can't.</param>
internal sealed class OpenBundles(Func<string, StringCallback?, ContentBundle?> open)
{
    private const string MainBundle = AssetsUtility.ASSETBUNDLE + ".vordal";
    private const string ManifestAsset = "manifest";

    private readonly Dictionary<string, ContentBundle> bundles = [];

    // Bundles whose dependencies, direct and indirect, are all open.
    private readonly HashSet<string> complete = [];

    private bool isCountingDown;
    private float timer;

    /// <param name="releaseTime">Seconds from now until all bundles are closed, if it was positive when the first was opened.</param>
    public ContentBundle? Load(string name, float releaseTime, StringCallback? error)
    {
        isCountingDown |= bundles.Count == 0 && releaseTime > 0;
        timer = releaseTime;
        if (!complete.Contains(name))
        {
            if (LoadMainManifest(error) is not { } manifest || !GetDependencies(name, error, manifest, visited: [name]))
                return null;
            complete.Add(name);
        }
        return Get(name, error);
    }

    public void CountDown(float seconds)
    {
        if (!isCountingDown || (timer -= seconds) > 0)
            return;
        CloseAll();
        Log.Info("释放已加载的Assetbundle");
    }

    /// <summary>Assets that were taken from the bundles stay valid.</summary>
    public void CloseAll()
    {
        foreach (ContentBundle bundle in bundles.Values)
            bundle.Destroy();
        bundles.Clear();
        complete.Clear();
        isCountingDown = false;
    }

    private BundleManifest? LoadMainManifest(StringCallback? error)
    {
        ContentBundle? main = Get(MainBundle, error);
        BundleManifest? manifest = main?.Load<BundleManifest>(ManifestAsset);
        if (manifest is null)
            AssetBundleManager.Report(error, main is null ? nameof(Text.update_ui3) : nameof(Text.update_ui4));
        return manifest;
    }

    /// <summary>Goes on after a missing dependency, so that one load queues every download that it needs.</summary>
    private bool GetDependencies(string name, StringCallback? error, BundleManifest manifest, HashSet<string> visited)
    {
        // The manifest comes from a server. No content tool makes a chain of dependencies that is this long.
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            return false;
        bool areOpen = true;
        foreach (string dependency in manifest.DependenciesOf(name.Replace(" ", "")))
        {
            if (!visited.Add(dependency))
                continue;
            ContentBundle? bundle = Get(dependency, error);
            // An asset resolves its references when it is read, so it is read only once they can all be found.
            if (GetDependencies(dependency, error, manifest, visited) && bundle is not null)
                bundle.LoadAll();
            else
                areOpen = false;
        }
        return areOpen;
    }

    private ContentBundle? Get(string name, StringCallback? error)
    {
        if (bundles.TryGetValue(name, out ContentBundle? bundle) && bundle != null)
            return bundle;
        bundle = open(name, error);
        if (bundle is not null)
            bundles[name] = bundle;
        return bundle;
    }
}
