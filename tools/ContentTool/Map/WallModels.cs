using ContentTool.Models;
using Engine;

namespace ContentTool.Map;

/// <summary>The wall along the world's seam, and that around an arena.</summary>
public static class WallModels
{
    private const float Height = 2.8f;

    /// <summary>One tile's length, along x.</summary>
    public static void Wall(Sculptor s) => Wall(s, Paint.GreyRoof, default);

    /// <summary>A tower with half a wall to each side: the walls of both edges cross in a corner.</summary>
    public static void Corner(Sculptor s)
    {
        Wall(s);
        s.At(default, 90, Wall);
        Tower(s, Paint.TealRoof);
    }

    /// <summary>From the centre of its first tile. The client turns it by -90 degrees, which this undoes beforehand.</summary>
    public static void Arena(Sculptor s)
    {
        const float Half = MapGrid.ArenaSize * MapGrid.Tile / 2f;
        s.At(default, 90, s =>
        {
            for (int side = 0; side < 4; side++)
                s.At(new(Half, 0, Half), side * 90, s => ArenaSide(s, Half, side < 2 ? Paint.BlueRoof : Paint.RedRoof));
        });
    }

    private static void ArenaSide(Sculptor s, float half, Paint roof)
    {
        const int TowerEvery = 3;
        // Tile by tile, or it wouldn't follow the world's bend.
        for (int i = 0; i < MapGrid.ArenaSize; i++)
        {
            var at = new Vector3(i * MapGrid.Tile - half, 0, -half);
            Wall(s, roof, at + Vector3.Right * (MapGrid.Tile / 2f));
            if (i % TowerEvery == 0)
                s.At(at, 0, s => Tower(s, roof));
        }
    }

    private static void Wall(Sculptor s, Paint roof, Vector3 at)
    {
        Vector3 foot = at + Vector3.Up * MapGrid.GroundHeight;
        s.Box(Paint.Stone, foot, new(MapGrid.Tile, Height, 1.5f))
            .Gable(roof * 0.9f, Paint.Stone, foot + Vector3.Up * Height, new(MapGrid.Tile, 0.7f, 2.1f))
            .Box(Paint.Stone * 1.06f, foot, new(2.8f, Height + 1.8f, 2.8f), 0.15f)
            .Hip(roof, foot + Vector3.Up * (Height + 1.8f), new(3.3f, 1.5f, 3.3f));
    }

    private static void Tower(Sculptor s, Paint roof) => s
        .Column(Paint.DarkStone, new(0, MapGrid.GroundHeight, 0), 4, 1.8f, 8, 3.5f)
        .Column(Paint.Stone, new(0, 1.6f, 0), 3.3f, 5.6f, 8, 3)
        .Column(Paint.Stone * 1.06f, new(0, 7.2f, 0), 3.8f, 1.4f, 8)
        .Column(roof, new(0, 8.6f, 0), 4.3f, 4.4f, 8, 0);
}
