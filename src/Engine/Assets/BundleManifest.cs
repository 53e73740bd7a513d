namespace Engine;

/// <summary>Lists each bundle's dependencies.</summary>
public sealed class BundleManifest : DataAsset
{
    /// <summary>The direct ones, by bundle name.</summary>
    public Dictionary<string, string[]> Dependencies = [];

    public string[] DependenciesOf(string bundle) => Dependencies.GetValueOrDefault(bundle, []);
}
