using ContentTool.Models;
using Engine;

namespace ContentTool.Map;

/// <summary>The wall along the world's seam, and that around an arena.</summary>
public static class WallModels
{
    private const float Height = 3.6f;

    /// <summary>One tile's length, along x.</summary>
    public static void Wall(Sculptor s) => Wall(s, MapGrid.Tile, default);

    /// <summary>A tower with half a wall to each side: the walls of both edges cross in a corner.</summary>
    public static void Corner(Sculptor s)
    {
        Wall(s);
        s.At(default, 90, Wall);
        Tower(s, Paint.RedRoof);
    }

    /// <summary>From the centre of its first tile. The client turns it by -90 degrees, which this undoes beforehand.</summary>
    public static void Arena(Sculptor s)
    {
        const float Half = MapGrid.ArenaSize * MapGrid.Tile / 2f;
        s.At(default, 90, s =>
        {
            for (int side = 0; side < 4; side++)
                s.At(new(Half, 0, Half), side * 90, s => ArenaSide(s, Half, side % 2 == 0 ? Paint.BlueRoof : Paint.RedRoof));
        });
    }

    private static void ArenaSide(Sculptor s, float half, Paint roof)
    {
        const int TowerEvery = 3;
        // Tile by tile, or it wouldn't follow the world's bend.
        for (int i = 0; i < MapGrid.ArenaSize; i++)
        {
            var at = new Vector3(i * MapGrid.Tile - half, 0, -half);
            Wall(s, MapGrid.Tile, at + Vector3.Right * (MapGrid.Tile / 2f));
            if (i % TowerEvery == 0)
                s.At(at, 0, s => Tower(s, roof));
        }
    }

    private static void Wall(Sculptor s, float length, Vector3 at)
    {
        const int Merlons = 4;
        s.Box(Paint.Stone, at + Vector3.Up * MapGrid.GroundHeight, new(length, Height, 2.6f), top: Paint.Stone * 0.9f);
        for (int i = 0; i < Merlons; i++)
        {
            Vector3 foot = at + new Vector3(((i + 0.5f) / Merlons - 0.5f) * length, Height + MapGrid.GroundHeight, 0);
            s.Box(Paint.Stone * 1.06f, foot, new(length / Merlons * 0.55f, 1.1f, 2.6f));
        }
    }

    private static void Tower(Sculptor s, Paint roof) => s
        .Column(Paint.DarkStone, new(0, MapGrid.GroundHeight, 0), 4, 1.8f, 8, 3.5f)
        .Column(Paint.Stone, new(0, 1.6f, 0), 3.3f, 5.6f, 8, 3)
        .Column(Paint.Stone * 1.06f, new(0, 7.2f, 0), 3.8f, 1.4f, 8)
        .Column(roof, new(0, 8.6f, 0), 4.3f, 4.4f, 8, 0);
}
