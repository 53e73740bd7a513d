namespace Engine;

/// <summary>Names of the 32 layers, and masks with one bit per layer.</summary>
public static class Layers
{
    public const int All = -1;

    private static readonly string[] names = new string[32];

    /// <summary>Names a layer; the game does so before its first scene.</summary>
    public static void SetName(int layer, string name) => names[layer] = name;

    /// <summary>The layer of this name, or -1.</summary>
    public static int Find(string name) => Array.IndexOf(names, name);

    /// <summary>The mask of all layers with these names; unknown ones are skipped with a warning.</summary>
    /// <param name="layerNames">An array: scripts call this too, and can't pass a span.</param>
    public static int Mask(params string[] layerNames)
    {
        int mask = 0;
        foreach (string name in layerNames)
        {
            int layer = Find(name);
            if (layer < 0)
                Log.Warning($"There is no layer \"{name}\".");
            else
                mask |= 1 << layer;
        }
        return mask;
    }
}
