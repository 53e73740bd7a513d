namespace Qorlith;

/// <summary>Geometry of the ground: a chunk's vertices, the world's seam and its core.</summary>
public static class HMMeshTool
{
    private const float Tolerance = 0.1f;

    /// <summary>Writes the template's vertices, moved to a chunk's position.</summary>
    public static void HeighMap2MeshSimple(ReadOnlySpan<Vector3> vertices, Span<Vector3> r_vertces, Vector3 world_pos)
    {
        for (int i = 0; i < vertices.Length; i++)
            r_vertces[i] = new(world_pos.X + vertices[i].X, vertices[i].Y, world_pos.Z + vertices[i].Z);
    }

    public static float Min(float f1, float f2) => MathF.Min(f1, f2);

    /// <summary>Wraps a tile into the world, and tells whether it lies on the outermost ring.</summary>
    public static bool isMainServerBorder(ref int x, ref int y, WorldData world)
    {
        int width = world.LogicServerSizeX, height = world.LogicServerSizeY;
        if (width == 0 || height == 0)
            return false;
        (x, y) = (TileMath.Mod(x, width), TileMath.Mod(y, height));
        return x == 0 || y == 0 || x == width - 1 || y == height - 1;
    }

    public static bool isInCoreArea(Vector3 wpos, WorldData world)
    {
        Vec2Int tile = world.LBlockMap.WorldPos2WLogicPos(wpos, world);
        return isInCoreArea(tile.x, tile.y, world);
    }

    public static bool isInCoreArea(int x, int y, WorldData world)
    {
        Vector4 core = world.CoreAreaSetting;
        (x, y) = (TileMath.Mod(x, world.LogicServerSizeX), TileMath.Mod(y, world.LogicServerSizeY));
        return x > core.X - Tolerance && x < core.Z + Tolerance && y > core.Y - Tolerance && y < core.W + Tolerance;
    }

    /// <summary>Where a chunk's vertex lies in the repeating pattern, from 0 to 1.</summary>
    public static Vector2 GetWorldToUV(Vector3 wpos, Vector3 vpos, float fw, Rect r) =>
        new(TileMath.Fraction((wpos.X + vpos.X - r.X) * fw), TileMath.Fraction((wpos.Z + vpos.Z - r.Y) * fw));
}
