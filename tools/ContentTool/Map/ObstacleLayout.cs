namespace ContentTool.Map;

/// <summary>
/// Where the world's woods, mountains and lakes lie, in tiles. The local server compiles this file too, so that it puts nothing
/// into them: it must need nothing but the framework.
/// </summary>
internal static class ObstacleLayout
{
    public const int WorldSize = 352;
    public const int ChunkTiles = 32;

    /// <summary>The client shows no more in its ring of three by three chunks.</summary>
    private const int MostInRing = 50;

    private const int Chunks = WorldSize / ChunkTiles;

    /// <summary>Kept free for the server's own entries: around the player's home, at the seam, and the arenas.</summary>
    private static readonly (int Left, int Low, int Right, int High)[] clearings =
        [(96, 192, 126, 222), (0, 197, 6, 203), (345, 197, 351, 203), (30, 30, 64, 64)];

    private static readonly Obstacle[] landmarks =
    [
        new(Kind.Grove, 101, 205), new(Kind.Rocks, 110, 197), new(Kind.Grove, 98, 198), new(Kind.Grove, 113, 208),
        new(Kind.Rocks, 104, 213), new(Kind.Peak, 7, 199), new(Kind.FirWood, 2, 205),
    ];

    private static readonly bool[,] blocked = new bool[WorldSize, WorldSize];

    static ObstacleLayout()
    {
        var random = new Random(13);
        foreach (Obstacle landmark in landmarks)
            Add(landmark);
        for (int i = 0; i < 6000; i++)
            TryObstacle(random);
        for (int i = 0; i < 1500; i++)
            TryLake(random, i < 250 ? 3 + 2.5f * random.NextSingle() : 1.2f + random.NextSingle());
    }

    /// <summary>In the order of their prototypes.</summary>
    public enum Kind
    {
        Massif,
        Peak,
        Mesa,
        FirWood,
        LeafWood,
        AutumnWood,
        Grove,
        Rocks,
    }

    public static List<Obstacle> Obstacles { get; } = [];
    public static List<Lake> Lakes { get; } = [];

    /// <summary>Whether nothing can stand on a tile of the world. Its outermost ring is a wall.</summary>
    public static bool Blocks(int x, int y) => x <= 0 || y <= 0 || x >= WorldSize - 1 || y >= WorldSize - 1 || blocked[x, y];

    /// <summary>The side of a kind's square.</summary>
    public static int SizeOf(Kind kind) => kind switch
    {
        Kind.Massif or Kind.FirWood => 7,
        Kind.LeafWood => 6,
        Kind.Grove or Kind.Rocks => 3,
        _ => 5,
    };

    /// <summary>Whether a kind covers a tile of its square, whose corners it leaves free.</summary>
    public static bool Covers(Kind kind, int column, int row)
    {
        float radius = SizeOf(kind) / 2f;
        return float.Hypot(column + 0.5f - radius, row + 0.5f - radius) <= radius;
    }

    /// <summary>From about -1 for lush land to 1 for steppe. It goes on across the seam.</summary>
    public static float Dryness(float x, float y) =>
        0.45f * Wave(3 * x + 2 * y, 0.55f) + 0.35f * Wave(5 * y - 4 * x, 0.1f) + 0.3f * Wave(9 * x + 7 * y, 0.6f);

    /// <summary>The most obstacles of a kind that any ring of chunks holds.</summary>
    public static int MostOf(Kind kind) =>
        Enumerable.Range(0, Chunks * Chunks).Max(ring => Obstacles.Count(o => o.Kind == kind && o.IsInRing(ring % Chunks, ring / Chunks)));

    private static float Wave(float along, float phase) => MathF.Sin((along / WorldSize + phase) * MathF.Tau);

    private static void TryObstacle(Random random)
    {
        int x = random.Next(WorldSize), y = random.Next(WorldSize);
        Kind[] kinds = Dryness(x, y) switch
        {
            > 0.55f => [Kind.Mesa, Kind.Mesa, Kind.AutumnWood, Kind.Rocks],
            > 0.1f => [Kind.AutumnWood, Kind.LeafWood, Kind.Peak, Kind.Massif, Kind.FirWood, Kind.Grove],
            _ => [Kind.FirWood, Kind.FirWood, Kind.LeafWood, Kind.LeafWood, Kind.Massif, Kind.Peak, Kind.AutumnWood],
        };
        var obstacle = new Obstacle(kinds[random.Next(kinds.Length)], x, y);
        // Distance spreads the few that a ring can hold over all of it.
        if (IsFree(x, y, obstacle.Size, room: 4) && FitsRings(obstacle))
            Add(obstacle);
    }

    private static void TryLake(Random random, float radius)
    {
        var lake = new Lake(random.NextSingle() * WorldSize, random.NextSingle() * WorldSize, radius, random.NextSingle() * MathF.Tau);
        int size = (int)(2 * lake.Reach) + 2, left = (int)(lake.X - lake.Reach), low = (int)(lake.Y - lake.Reach);
        if (Dryness(lake.X, lake.Y) > 0.5f || !IsFree(left, low, size, room: 1) || Lakes.Any(other => other.IsNear(lake)))
            return;
        Lakes.Add(lake);
        Block(left, low, size, (column, row) => lake.DistanceTo(left + column + 0.5f, low + row + 0.5f) < 0.6f);
    }

    private static bool FitsRings(Obstacle obstacle)
    {
        for (int ring = 0; ring < Chunks * Chunks; ring++)
        {
            (int column, int row) = (ring % Chunks, ring / Chunks);
            if (obstacle.IsInRing(column, row) && Obstacles.Count(other => other.IsInRing(column, row)) >= MostInRing)
                return false;
        }
        return true;
    }

    private static bool IsFree(int left, int low, int size, int room)
    {
        if (left < 2 || low < 2 || left + size > WorldSize - 2 || low + size > WorldSize - 2 ||
            clearings.Any(area => left <= area.Right && left + size > area.Left && low <= area.High && low + size > area.Low))
            return false;
        for (int x = Math.Max(0, left - room); x < Math.Min(WorldSize, left + size + room); x++)
        {
            for (int y = Math.Max(0, low - room); y < Math.Min(WorldSize, low + size + room); y++)
            {
                if (blocked[x, y])
                    return false;
            }
        }
        return true;
    }

    private static void Add(Obstacle obstacle)
    {
        Obstacles.Add(obstacle);
        Block(obstacle.Left, obstacle.Low, obstacle.Size, (column, row) => Covers(obstacle.Kind, column, row));
    }

    private static void Block(int left, int low, int size, Func<int, int, bool> covers)
    {
        for (int column = 0; column < size; column++)
        {
            for (int row = 0; row < size; row++)
                blocked[left + column, low + row] |= covers(column, row);
        }
    }

    /// <summary>A model on a square of tiles.</summary>
    public readonly record struct Obstacle(Kind Kind, int Left, int Low)
    {
        public int Size => SizeOf(Kind);
        public float X => Left + Size / 2f;
        public float Y => Low + Size / 2f;

        /// <summary>Whether it touches the ring around a chunk.</summary>
        public bool IsInRing(int column, int row) => IsNear(X, column) && IsNear(Y, row);

        private bool IsNear(float at, int chunk)
        {
            float away = MathF.Abs(at - (chunk + 0.5f) * ChunkTiles);
            return MathF.Min(away, WorldSize - away) <= 1.5f * ChunkTiles + Size / 2f;
        }
    }

    /// <summary>Water, which the ground's shader draws. <paramref name="Turn"/> varies its shape.</summary>
    public readonly record struct Lake(float X, float Y, float Radius, float Turn)
    {
        /// <summary>No tile further from its centre is blocked.</summary>
        public float Reach => 1.45f * Radius + 0.6f;

        /// <summary>To the shore; below 0 in the water.</summary>
        public float DistanceTo(float x, float y)
        {
            float angle = MathF.Atan2(y - Y, x - X), away = float.Hypot(x - X, y - Y);
            float bays = 0.24f * MathF.Sin(2 * angle + Turn) + 0.14f * MathF.Sin(3 * angle + 5 * Turn) + 0.07f * MathF.Sin(5 * angle - Turn);
            return away - Radius * (1 + bays * MathF.Min(1, 1.8f * away / Radius));
        }

        public bool IsNear(Lake other) => float.Hypot(X - other.X, Y - other.Y) < Radius + other.Radius + 8;
    }
}
