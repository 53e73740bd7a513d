namespace Qorlith;

/// <summary>
/// Converts between world positions, world tiles ("WLogicPos", not wrapped) and the tiles of the terrain's repeating
/// pattern ("LogicPos").
/// </summary>
public class LogicBlockMap(float blockSize, int width, int height)
{
    public float BlockSize => blockSize;
    public int Width => width;
    public int Height => height;

    public static int Pos2Index(Vector3 pos, float size, int w, int h) => TileMath.Index(pos, size, w, h);

    public Vec2Int WorldPos2LogicPos(Vector3 pos, WorldData world)
    {
        Vector2 tiles = InTiles(pos, world);
        return WorldPos2LogicPos(TileMath.Floor(tiles.X), TileMath.Floor(tiles.Y));
    }

    public void WorldPos2LogicPos(Vector3 pos, WorldData world, out Vec2Int tile) => tile = WorldPos2LogicPos(pos, world);

    public void WorldPos2LogicPos(ref Vec2Int tile) => tile = WorldPos2LogicPos(tile.x, tile.y);

    public Vec2Int WorldPos2LogicPos(int lx, int ly) => new(TileMath.Mod(lx, width), TileMath.Mod(ly, height));

    /// <summary>The world tile whose centre was passed last: the lower half of a tile still counts as the one before.</summary>
    public Vec2Int WorldPos2WLogicPos(Vector3 pos, WorldData world)
    {
        Vector2 tiles = InTiles(pos, world);
        return new(TileMath.Floor(tiles.X - 0.5f), TileMath.Floor(tiles.Y - 0.5f));
    }

    /// <inheritdoc cref="WorldPos2WLogicPos(Vector3, WorldData)"/>
    public void WorldPos2WLogicPos(Vector3 pos, WorldData world, out Vec2Int tile) => tile = WorldPos2WLogicPos(pos, world);

    /// <summary>Moves a position to a tile's centre and keeps its height. The world is square: the x origin serves both axes.</summary>
    public void WLogicPos2WorldPos(ref Vector3 pos, int wx, int wy, WorldData world)
    {
        pos.X = TileMath.Floor(blockSize * wx) - world.HRValue.Z + blockSize / 2;
        pos.Z = TileMath.Floor(blockSize * wy) - world.HRValue.Z + blockSize / 2;
    }

    /// <inheritdoc cref="WLogicPos2WorldPos(ref Vector3, int, int, WorldData)"/>
    public void WLogicPos2WorldPos(ref Vector3 pos, Vec2Int tile, WorldData world) => WLogicPos2WorldPos(ref pos, tile.x, tile.y, world);

    public int LogicPos2Index(int x, int y) => TileMath.Index(x, y, width, height);

    /// <summary>How many whole patterns lie below a world tile.</summary>
    public void LogicPos2WScale(int x, int y, out Vec2Int scale) => scale = new(TileMath.FloorDiv(x, width), TileMath.FloorDiv(y, height));

    // A reciprocal would round a tile's exact centre, where the camera stands after a jump, into the tile before.
    private Vector2 InTiles(Vector3 pos, WorldData world) =>
        new((pos.X + world.HRValue.Z) / blockSize, (pos.Z + world.HRValue.W) / blockSize);
}
