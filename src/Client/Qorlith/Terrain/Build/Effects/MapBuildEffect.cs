using System.Globalization;

namespace Qorlith;

/// <summary>Brings the effects that are shown on a tile in line with the tile's effect list.</summary>
public sealed class MapBuildEffect
{
    private World world = null!;

    /// <summary>Bit n of a mask of effects, in its place.</summary>
    public static int DecodeEffect(int effect, int n) => effect & 1 << n;

    /// <summary>The number that the last count + 1 characters spell.</summary>
    public static int GetStringToNumber(string text, int count) =>
        int.Parse(text.AsSpan(text.Length - count - 1), CultureInfo.InvariantCulture);

    public void Init(World root) => world = root;

    public void ClearView() => world.worldMapBuildEffect?.ClearView(world.worldMapUpdata.CurRect);

    public void UpdateBuildEffect(int x, int y, int lindex)
    {
        if (world.WorldInfo.WBlockMap.GetEffect(lindex) is { Count: > 0 } ids)
            world.worldMapBuildEffect?.ShowEffect(x, y, lindex, ids);
        else
            world.worldMapBuildEffect?.HideEffect(lindex);
    }
}
