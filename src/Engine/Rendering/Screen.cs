namespace Engine;

/// <summary>
/// The window's resolution. Widgets render at full resolution; the world may render at a lower one, which costs less.
/// </summary>
public static class Screen
{
    private static int worldHeight;

    public static int Width => Game.Device.Width;
    public static int Height => Game.Device.Height;

    /// <summary>The world's vertical resolution, never more than the window's.</summary>
    public static int WorldHeight => worldHeight == 0 ? Height : Math.Min(worldHeight, Height);

    /// <summary>Antialiases triangle edges. Without a GPU that costs as much as all other rendering together.</summary>
    public static bool Multisampling { get; set; }

    /// <summary>
    /// Sets the world's resolution; 0 is the window's. Only the height counts: the width follows the window's aspect ratio, which
    /// the player controls.
    /// </summary>
    public static void SetSize(int width, int height) => worldHeight = Math.Max(0, height);

    internal static void Reset() => (worldHeight, Multisampling) = (0, true);
}
