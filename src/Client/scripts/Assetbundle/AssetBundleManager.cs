using System.Globalization;
using System.Text;

/// <summary>
/// Keeps the cached content bundles in step with a content server, and loads assets from them. Bundles that are needed before
/// play are downloaded during the login; the others in the background, or when a load misses one. A load never waits: it returns
/// null, and the caller falls back to the content beside the program or tries again once <see cref="ischecking"/> is false.
/// </summary>
public class AssetBundleManager : Component, AssetbundleLoader
{
    private const int MaxAttempts = 3;
    private const string NeedRemoteKey = "NeedRemote";
    private const string ScriptFolder = "lua/";

    private static AssetBundleManager? instance;

    /// <summary>Seconds after the last bundle load at which all open bundles are closed; 0 or less is never.</summary>
    public float releaseTime;

    /// <summary>A bundle was saved while the login screen was open, so what the client has loaded is out of date.</summary>
    public bool needReload;

    /// <summary>A version check or a download run is in progress.</summary>
    public bool ischecking;

    private readonly BundleCache cache = new();
    private readonly DownloadPlan plan = new();
    private readonly Queue<VersionItem> needDownload = [];

    // Kept until the next check: a screen that retries its load after every run would otherwise start runs without end.
    private readonly Dictionary<string, int> failedAttempts = [];

    private OpenBundles bundles = null!;
    private string serverPath = AssetsUtility.SERVERPATH;
    private string version = "";
    private string totalSize = "";
    private float total, current;
    private AutoState state;
    private Routine? run;
    private VersionItem? inFlight;

    public delegate void BoolCallback(bool value);

    public delegate void FloatCallback(float value);

    public delegate void StringCallback(string value);

    /// <summary>True when a version check starts, false when a check or a download run ends.</summary>
    public event BoolCallback? isChecking;

    /// <summary>The progress of a download run, from 0 to 1.</summary>
    public event FloatCallback? onCheckPercent;

    /// <summary>A status text for the player.</summary>
    public event StringCallback? onBundleLoad;

    /// <summary>A load has missed a bundle and started its download.</summary>
    public event BoolCallback? isNeedRecheck;

    /// <summary>The background download runs at most once in the manager's life.</summary>
    private enum AutoState
    {
        IDLE,
        AUTODOWNLOAD,
        END,
    }

    public static AssetBundleManager? Instance => instance;

    /// <summary>Whether downloaded content can take the place of what lies beside the program.</summary>
    internal bool HasContent => cache.Versions.Count > 0;

    /// <summary>Whether this start of the client got as far as the content check, which brings what has been mended.</summary>
    internal bool HasChecked { get; private set; }

    private bool IsRunning => run is { IsDone: false };

    /// <summary>Sets the resource version, which prefixes the names of the server's lists.</summary>
    public void SetVersion(string? _version)
    {
        if (string.IsNullOrEmpty(_version))
            return;
        SaveResourceVersion(_version);
        version = _version + ".";
    }

    public void CheckAssets() => CheckAssets(AssetsUtility.SERVERPATH);

    /// <summary>Fetches the server's lists, then the changed bundles that are needed before play.</summary>
    public void CheckAssets(string _serverPath)
    {
        run?.Stop();
        HasChecked = true;
        isChecking?.Invoke(true);
        ischecking = true;
        onBundleLoad?.Invoke(TextManager.Instance.GetText(nameof(Text.update_ui1)));
        total = current = 0;
        failedAttempts.Clear();
        run = StartRoutine(Check($"{_serverPath}{GameVersion.EXE}/{GameVersion.BUILD}/"));
    }

    /// <summary>Compares the cache with the server's last list again.</summary>
    public void CheckRemote()
    {
        if (cache.ReadServerList() is { Length: > 0 } list)
            MakeDownloadList(list);
    }

    /// <summary>Downloads the bundles that weren't needed before play.</summary>
    public void DownLoadRemote()
    {
        failedAttempts.Clear();
        FillQueue(plan.InBackground);
        StartLoad();
    }

    /// <summary>The bundle in flight still finishes.</summary>
    public void StopDownLoad() => needDownload.Clear();

    /// <summary>The size of the background downloads, such as "3.00M"; empty when there are none.</summary>
    public string GetNeedLoadSize() => plan.InBackground.Count == 0 ? "" : Megabytes(plan.InBackground.Sum(static item => item.Size));

    /// <summary>The size of the downloads that are needed before play.</summary>
    public string GetTotalSize() => totalSize;

    /// <summary>Wipes the cache and restarts the client.</summary>
    public void DeleteAllAssetBundles()
    {
        cache.Wipe();
        RestartWithoutContent();
    }

    public void ClearDelegate() => (isChecking, onCheckPercent, onBundleLoad) = (null, null, null);

    /// <summary>An asset by its path, from the bundle that the asset-path table names for it.</summary>
    [NotForScripts]
    public T? LoadAsset<T>(string fullpath, StringCallback? error = null) where T : LiveObject
    {
        if (cache.AssetPaths.Count == 0)
            return null;
        string path = fullpath.ToLowerInvariant();
        if (!cache.AssetPaths.TryGetValue(path, out string? bundleName))
            return null;
        string leaf = path[(path.LastIndexOf('/') + 1)..];
        return LoadAsset<T>(bundleName, path.StartsWith(ScriptFolder, StringComparison.Ordinal) ? leaf + ".bytes" : leaf, error);
    }

    [NotForScripts]
    public T? LoadAsset<T>(string bundleName, string assetName, StringCallback? error = null) where T : LiveObject
    {
        bundleName = bundleName.Replace(" ", "");
        if (LoadAssetBundle(bundleName, error) is not { } bundle)
            return null;
        T? asset = bundle.Load<T>(assetName);
        if (asset is null)
            Report(error, nameof(Text.update_ui2), bundleName, assetName);
        return asset;
    }

    [NotForScripts]
    public T? LoadAssetData<T>(string fullpath) where T : LiveObject => LoadAsset<T>(fullpath);

    /// <summary>A script's source, by the id that "require" was given.</summary>
    internal TextAsset? LoadScript(string id) => LoadAsset<TextAsset>(ScriptFolder + id);

    /// <summary>A bundle with all its dependencies open; null when one of them is missing.</summary>
    public ContentBundle? LoadAssetBundle(string bundleName, StringCallback? error = null) =>
        bundles.Load(bundleName.ToLowerInvariant(), releaseTime, error);

    /// <summary>
    /// Empties the cache when the client can't start with it. The next start then gets as far as the content check, which brings
    /// what has been mended since.
    /// </summary>
    /// <returns>False when the cache can't be deleted.</returns>
    internal bool DropContent()
    {
        // No download may fill it again. Nobody learns that it ends: the login would start the client again.
        run?.Stop();
        (run, ischecking) = (null, false);
        needDownload.Clear();
        plan.Clear();
        SaveResourceVersion("");
        return cache.Wipe();
    }

    internal static void Report(StringCallback? error, string textKey, params ReadOnlySpan<object?> arguments) =>
        error?.Invoke(string.Format(CultureInfo.InvariantCulture, TextManager.Instance.GetText(textKey), arguments));

    protected override void OnCreate()
    {
        bundles = new OpenBundles(GetLocalAssetbundle);
        // A foreign cache that can't be deleted is left unused: a restart would only find it again.
        if (!cache.Open() && cache.Wipe())
        {
            RestartWithoutContent();
            cache.Open();
        }
        instance = this;
    }

    protected override void OnUpdate()
    {
        bundles.CountDown(Clock.Delta);
        UpdateBackgroundDownload();
    }

    protected override void OnDestroyed()
    {
        bundles.CloseAll();
        Game.Content.UnloadUnused();
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    private static string Megabytes(long bytes) => (bytes / (1024.0 * 1024)).ToString("F2", CultureInfo.InvariantCulture) + "M";

    private static void RestartWithoutContent()
    {
        SaveResourceVersion("");
        TextManager.Instance.Clear();
        Game.Scenes.Load(FirstScene.SceneName);
    }

    private static void SaveResourceVersion(string resourceVersion)
    {
        // The manager is the first service: saving options that haven't been loaded yet would replace the player's with defaults.
        GameSetting.instance.LoadOptionsOnce();
        GameSetting.instance.option.mResVersion = resourceVersion;
        GameSetting.instance.SaveOption();
    }

    private static void SetNeedRemote(bool isNeeded)
    {
        if (isNeeded)
            Game.Preferences.Set(NeedRemoteKey, "1");
        else
            Game.Preferences.Delete(NeedRemoteKey);
        Game.Preferences.Save();
    }

    private void UpdateBackgroundDownload()
    {
        if (state == AutoState.IDLE)
        {
            bool isPlaying = Main.Instance != null && (Main.Instance.IsInMainState() || Main.Instance.IsInBattleState());
            if (!isPlaying || ischecking || Game.Machine.Network != NetworkKind.Local)
                return;
            state = AutoState.AUTODOWNLOAD;
            DownLoadRemote();
        }
        else if (state == AutoState.AUTODOWNLOAD && (!ischecking || Game.Machine.Network != NetworkKind.Local))
        {
            state = AutoState.END;
            StopDownLoad();
        }
    }

    private IEnumerator<Wait?> Check(string address)
    {
        // Routines begin at once. The caller sees it running for at least a frame, whatever comes of it.
        yield return null;
        if (!ContentOrigin.IsTrusted(address))
        {
            FailCheck($"{address} is not a trusted content server; TARSK_CONTENT_ADDRESS can name it as one.");
            yield break;
        }
        serverPath = address;
        using WebRequest list = WebRequest.Get(address + version + AssetsUtility.ASSETVERSIONS);
        using WebRequest table = WebRequest.Get(address + version + AssetsUtility.ASSETPATHTABLE);
        yield return list;
        yield return table;
        if (table.Error is null)
            cache.SaveAssetPaths(table.Bytes);
        if (list.Error is not null)
        {
            FailCheck(list.Error);
            yield break;
        }
        cache.SaveServerList(Encoding.UTF8.GetBytes(list.Text));
        // Not "serverPath": a handler may have begun a check of another server meanwhile.
        if (MakeDownloadList(list.Text))
            cache.SetServer(address);
        if (plan.InBackground.Count > 0)
            SetNeedRemote(true);
        FillQueue(plan.BeforePlay);
        run = null;
        StartLoad();
    }

    private void FailCheck(string reason)
    {
        Log.Warning($"The content can't be checked: {reason}");
        EndRun();
    }

    /// <returns>False when the list can't be read: the cache then stays as it is.</returns>
    private bool MakeDownloadList(string serverList)
    {
        List<VersionItem>? offered = VersionList.Parse(serverList)?.Items;
        if (offered is not null && cache.Versions.Count == 0)
            SetNeedRemote(false);
        plan.Compare(offered, cache);
        long sum = plan.BeforePlay.Sum(static item => item.Size);
        if (sum > 0)
            (total, totalSize) = (sum, Megabytes(sum));
        return offered is not null;
    }

    private void FillQueue(List<VersionItem> items)
    {
        needDownload.Clear();
        // A plan has each bundle once, and a server may list very many.
        foreach (VersionItem item in items.Where(item => item.mName != inFlight?.mName))
            needDownload.Enqueue(item);
    }

    private void Enqueue(VersionItem item)
    {
        if (inFlight?.mName != item.mName && !needDownload.Any(queued => queued.mName == item.mName))
            needDownload.Enqueue(item);
    }

    private void StartLoad()
    {
        ischecking = true;
        if (IsRunning)
            return;
        if (needDownload.Count == 0)
            EndRun();
        else
            run = StartRoutine(DownloadQueue());
    }

    /// <summary>Handlers may start the next run.</summary>
    private void EndRun()
    {
        run = null;
        ischecking = false;
        isChecking?.Invoke(false);
    }

    private IEnumerator<Wait?> DownloadQueue()
    {
        bool isComplete = true;
        while (needDownload.TryDequeue(out VersionItem? item))
        {
            string? failure = null;
            foreach (Wait? wait in Download(item, reason => failure = reason))
                yield return wait;
            if (failure is not null)
                isComplete &= Retry(item, failure);
        }
        CheckRemote();
        if (isComplete)
            ReportProgress(1);
        total = 0;
        EndRun();
    }

    /// <summary>A handler that fails must not end the run unannounced: login, menus and battles wait for its end.</summary>
    private void ReportProgress(float part)
    {
        try
        {
            onCheckPercent?.Invoke(part);
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }

    /// <returns>False when the bundle is given up.</returns>
    private bool Retry(VersionItem item, string failure)
    {
        int attempts = failedAttempts[item.mName] = failedAttempts.GetValueOrDefault(item.mName) + 1;
        if (attempts < MaxAttempts)
            Enqueue(item);
        else
            Log.Warning($"The content bundle {item.mName} couldn't be downloaded: {failure}");
        return attempts < MaxAttempts;
    }

    private IEnumerable<Wait?> Download(VersionItem item, Action<string> fail)
    {
        inFlight = item;
        try
        {
            string server = serverPath, url = $"{server}{item.mVersion}.{item.mName}";
            using WebRequest manifest = WebRequest.Get(url + BundleCache.ManifestSuffix, DownloadPlan.MostManifestBytes(item));
            yield return manifest;
            cache.SaveManifest(item.mName, manifest.Bytes);
            using WebRequest bundle = WebRequest.Get(url, maxBytes: item.Size);
            do
            {
                ReportProgress(total > 0 ? Math.Min(1, (current + item.Size * bundle.Progress) / total) : 0);
                yield return null;
            }
            while (!bundle.IsDone);
            if (Store(item, bundle, server) is { } failure)
                fail(failure);
        }
        finally
        {
            inFlight = null;
        }
    }

    /// <returns>Why the download is no good; null when it is in the cache now.</returns>
    private string? Store(VersionItem item, WebRequest bundle, string server)
    {
        if (bundle.Error is not null)
            return bundle.Error;
        if (AssetsUtility.GetMd5Hash(bundle.Bytes) != item.mMd5)
            return "Its MD5 isn't the listed one.";
        // A bundle that is stored as another server's, or as nobody's, would outlast the trust in its own.
        if (cache.Server != server)
            return "Its server's list hasn't been compared with the cache.";
        // Saved, it would fail at every load, be downloaded again, and restart every login.
        if (!ContentBundle.IsReadable(bundle.Bytes))
            return "It is no bundle.";
        if (!cache.SaveBundle(item, bundle.Bytes))
            return "It can't be saved. Is the disk full?";
        current += item.Size;
        needReload |= GUIMgr.Instance != null && GUIMgr.Instance.FindMenu("login") != null;
        return null;
    }

    /// <summary>Opens a cached bundle; from the content check on, a missing or damaged one is queued for download.</summary>
    private ContentBundle? GetLocalAssetbundle(string bundleName, StringCallback? error)
    {
        if (cache.ReadBundle(bundleName) is { } bytes && Game.Content.OpenBundle(bundleName, bytes) is { } bundle)
            return bundle;
        Report(error, nameof(Text.update_ui5), bundleName);
        cache.Forget(bundleName);
        // The address to download from comes with the login, whose check finds what is no longer listed.
        if (!HasChecked)
            return null;
        if (plan.IsEmpty)
            CheckRemote();
        if (plan.Find(bundleName) is { } item && failedAttempts.GetValueOrDefault(bundleName) < MaxAttempts)
            DownloadOnDemand(item);
        return null;
    }

    private void DownloadOnDemand(VersionItem item)
    {
        Enqueue(item);
        SetNeedRemote(true);
        if (ischecking)
            return;
        StartLoad();
        isNeedRecheck?.Invoke(true);
    }
}
