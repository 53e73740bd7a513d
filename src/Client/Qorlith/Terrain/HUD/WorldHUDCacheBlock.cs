namespace Qorlith;

/// <summary>A label's place in a <see cref="WorldHUDCacheSet"/>.</summary>
public class WorldHUDCacheBlock(WorldHUD hud)
{
    public WorldHUD hud { get; set; } = hud;

    /// <summary>The neighbour that was used less recently.</summary>
    public WorldHUDCacheBlock? next { get; set; }

    /// <summary>The neighbour that was used more recently.</summary>
    public WorldHUDCacheBlock? prev { get; set; }

    public static WorldHUDCacheBlock? operator ++(WorldHUDCacheBlock? block) => block?.next;

    public static WorldHUDCacheBlock? operator --(WorldHUDCacheBlock? block) => block?.prev;
}
