namespace Qorlith;

/// <summary>Shows the obstacles that stand on the ring of chunks.</summary>
public class WorldMapObstacle
{
    private const int MostObstacles = 50;
    private const float Height = 0.3f;

    private readonly WorldObject[] objects = new WorldObject[MostObstacles];
    private readonly List<ChunkObstacle> shown = new(MostObstacles);
    private World world = null!;

    public IReadOnlyList<ChunkObstacle> ChunkObstacles => shown;

    private WorldData Terrain => world.WorldInfo;

    /// <summary>From world units to the tree's, whose origin is the corner of tile (0, 0).</summary>
    private float Origin => Terrain.HRValue.Z;

    public void init(World w) => world = w;

    /// <summary>Hides what has left the ring and adds what has entered it.</summary>
    public void RefrushObstacle()
    {
        if (world.World3D == null)
            return;
        float side = 3 * Terrain.ChunkSize;
        var window = new QuadRect(Terrain.CenterPos.X + Origin, Terrain.CenterPos.Z + Origin, side, side);
        int count = world.World3D.GetObjects((int)window.MinX, (int)window.MinY, (int)window.MaxX, (int)window.MaxY, objects);
        ReadOnlySpan<WorldObject> found = objects.AsSpan(0, count);
        for (int i = shown.Count - 1; i >= 0; i--)
        {
            if (!IsFound(shown[i], found, window))
                HideSpriteObstacle(shown[i]);
        }
        foreach (WorldObject obstacle in found)
        {
            Vector2 at = NearestCopy(obstacle, window);
            if (!IsShown(obstacle.id, at))
                AddSpriteObstacle(obstacle.id, at.X, Height, at.Y);
        }
    }

    /// <summary>Shows an obstacle at a place that is given in object units.</summary>
    public void AddSpriteObstacle(int id, float x, float y, float z) =>
        shown.Add(new(Terrain.Batches.PushFixedSpriteMeshInfo(id, x - Origin, y, z - Origin), id, x, z));

    public void HideSpriteObstacle(ChunkObstacle co)
    {
        if (shown.Remove(co))
            Terrain.Batches.PopFixedSpriteMeshInfo(co.typeId, co.spriteid);
    }

    private static bool Matches(ChunkObstacle obstacle, int id, Vector2 at) =>
        obstacle.typeId == id && obstacle.wPosx == at.X && obstacle.wPosy == at.Y;

    /// <summary>The world repeats. Not "within the window": a large obstacle reaches into it from outside.</summary>
    private Vector2 NearestCopy(WorldObject obstacle, in QuadRect window)
    {
        float period = Terrain.LogicServerSizeX * Terrain.LogicBlockSize;
        return new(
            obstacle.worldX + MathF.Round((window.X - obstacle.worldX) / period) * period,
            obstacle.worldZ + MathF.Round((window.Y - obstacle.worldZ) / period) * period);
    }

    private bool IsFound(ChunkObstacle obstacle, ReadOnlySpan<WorldObject> found, in QuadRect window)
    {
        foreach (WorldObject other in found)
        {
            if (Matches(obstacle, other.id, NearestCopy(other, window)))
                return true;
        }
        return false;
    }

    private bool IsShown(int id, Vector2 at)
    {
        foreach (ChunkObstacle obstacle in shown)
        {
            if (Matches(obstacle, id, at))
                return true;
        }
        return false;
    }
}
