namespace Engine;

/// <summary>Says which bundles each bundle needs to be open.</summary>
public sealed class BundleManifest : DataAsset
{
    /// <summary>The direct ones, by bundle name.</summary>
    public Dictionary<string, string[]> Dependencies = [];

    public string[] DependenciesOf(string bundle) => Dependencies.GetValueOrDefault(bundle, []);
}
