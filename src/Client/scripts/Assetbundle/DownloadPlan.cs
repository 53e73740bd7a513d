/// <summary>The bundles of the server's list that the cache lacks.</summary>
internal sealed class DownloadPlan
{
    /// <summary>Of all bundles together, their manifests not included: a server's list mustn't fill the player's disk.</summary>
    private const long MostBytes = 8L * 1024 * 1024 * 1024;

    /// <summary>A small bundle counts as this much, for its manifest may be as long.</summary>
    private const long LeastBytes = 64 * 1024;

    public List<VersionItem> BeforePlay { get; } = [];

    public List<VersionItem> InBackground { get; } = [];

    public bool IsEmpty => BeforePlay.Count + InBackground.Count == 0;

    public static long MostManifestBytes(VersionItem item) => Math.Max(item.Size, LeastBytes);

    public VersionItem? Find(string name) => BeforePlay.Concat(InBackground).FirstOrDefault(item => item.mName == name);

    public void Clear()
    {
        BeforePlay.Clear();
        InBackground.Clear();
    }

    /// <summary>Plans anew, and deletes the cached bundles that the server has dropped or changed.</summary>
    /// <param name="offered">Null for a list that couldn't be parsed: the cache then stays as it is.</param>
    public void Compare(List<VersionItem>? offered, BundleCache cache)
    {
        Clear();
        if (offered is null)
            return;
        OrderedDictionary<string, VersionItem> byName = [];
        foreach (VersionItem item in offered)
            byName[item.mName] = item;
        foreach (string dropped in cache.Versions.Keys.Where(name => !byName.ContainsKey(name)))
            cache.DeleteFiles(dropped);
        long sum = 0;
        foreach (VersionItem item in byName.Values)
        {
            sum += Math.Max(item.Size, LeastBytes);
            if (sum > MostBytes)
            {
                Log.Warning($"The content server lists more than {MostBytes >> 30} GB, of which the rest is skipped, from {item.mName} on.");
                return;
            }
            Compare(item, cache);
        }
    }

    private void Compare(VersionItem item, BundleCache cache)
    {
        VersionItem? cached = cache.Versions.GetValueOrDefault(item.mName);
        // An entry outlives a file that an earlier list dropped or changed, and the server may have gone back since.
        if (cached?.mMd5 == item.mMd5 && cache.HasBundle(item.mName))
            return;
        if (cached is not null && item.mMd5.Length == 0)
        {
            cache.Forget(item.mName);
            cache.DeleteFiles(item.mName);
        }
        else if (!BundleCache.IsValidName(item.mName) || item.Size < 0)
        {
            Log.Warning($"The content server lists a bundle with an unusable name or size, which is skipped: {item.mName}");
        }
        else
        {
            (item.IsNeededBeforePlay ? BeforePlay : InBackground).Add(item);
            if (cached is not null)
                cache.DeleteFiles(item.mName);
        }
    }
}
