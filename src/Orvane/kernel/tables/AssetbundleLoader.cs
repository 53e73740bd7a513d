using Engine;

namespace Orvane;

/// <summary>Where tables are looked for first: the client's downloaded content.</summary>
public interface AssetbundleLoader
{
    T? LoadAssetData<T>(string fullpath) where T : LiveObject;
}
