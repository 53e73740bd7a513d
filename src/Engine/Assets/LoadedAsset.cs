namespace Engine;

/// <summary>
/// The cached result of reading one content file. A file that failed is not read again, so its error is logged once.
/// </summary>
internal sealed class LoadedAsset
{
    /// <summary>Far more than any content needs. A file is read within the one that refers to it, and the stack is finite.</summary>
    private const int MostNested = 64;

    private static int nested;

    private Asset? held;
    private WeakReference<Asset>? weak;
    private bool isRead;

    /// <summary>The asset, unless it was destroyed or collected meanwhile.</summary>
    public Asset? Get()
    {
        if (held is null && weak is not null && weak.TryGetTarget(out Asset? still))
            held = still;
        return held is null or { IsDestroyed: true } or Template { Root.IsDestroyed: true } ? null : held;
    }

    public Asset? Read(AssetKind kind, ContentFile file)
    {
        if (isRead && held is null && weak is null)
            return null;
        isRead = true;
        Asset? asset = null;
        nested++;
        try
        {
            if (nested > MostNested)
                throw new InvalidDataException($"{MostNested} other files are being read that refer to it through one another.");
            asset = kind.Read(file);
        }
        catch (Exception failure)
        {
            Log.Error($"{file.Path} can't be read: {failure.GetBaseException().Message}");
        }
        finally
        {
            nested--;
        }
        held = null;
        weak = null;
        if (asset is not null)
            Hold(asset, file);
        return asset;
    }

    public void Hold(Asset asset, ContentFile file)
    {
        asset.Id = file.Id;
        held = asset;
        weak = new(asset);
    }

    /// <summary>Keeps only a weak reference, and returns whether the asset is still alive.</summary>
    public bool Release()
    {
        held = null;
        return weak is not null && weak.TryGetTarget(out _);
    }
}
