namespace Engine;

/// <summary>The window's picture. Widgets have every pixel of it; the world may be drawn smaller, which costs less.</summary>
public static class Screen
{
    private static int worldHeight;

    public static int Width => Game.Device.Width;
    public static int Height => Game.Device.Height;

    /// <summary>Rows in which the world is drawn, never more than the window has.</summary>
    public static int WorldHeight => worldHeight == 0 ? Height : Math.Min(worldHeight, Height);

    /// <summary>Smooths the edges of all triangles. Without a graphics card that costs as much as the rest together.</summary>
    public static bool Multisampling { get; set; }

    /// <summary>
    /// The world's own size; 0 is the window's. Only the height counts: the width follows the window's shape, which belongs to
    /// the player.
    /// </summary>
    public static void SetSize(int width, int height) => worldHeight = Math.Max(0, height);

    internal static void Reset() => (worldHeight, Multisampling) = (0, true);
}
