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

    /// <summary>Each kind's batch is as large as the most that any ring holds, so none may crowd one.</summary>
    private const int MostOfKindInRing = 10;

    private const int Chunks = WorldSize / ChunkTiles;

    /// <summary>Kept free for the server's own entries: around the player's home, at the seam, and the arenas.</summary>
    private static readonly (int Left, int Low, int Right, int High)[] clearings =
        [(98, 194, 127, 224), (0, 197, 6, 203), (345, 197, 351, 203), (30, 30, 64, 64)];

    /// <summary>A ring holds few obstacles, so most are a group of woods and hills with open land between them.</summary>
    private static readonly Dictionary<Kind, Patch[]> patches = new()
    {
        [Kind.Massif] = [new(Cover.Mountain, 0.5f, 1.5f, 3.5f), new(Cover.Firs, -4, -3, 1.6f), new(Cover.Rocks, 4.5f, -4.5f, 0.9f)],
        [Kind.Peak] = [new(Cover.Mountain, -2.5f, 2.5f, 2.5f), new(Cover.Mixed, 3.5f, -2.5f, 1.7f), new(Cover.Firs, -3, -4, 1.1f)],
        [Kind.Mesa] = [new(Cover.Mesas, 2.5f, 1.5f, 2.5f), new(Cover.Mesas, -3.5f, -2.5f, 1.5f), new(Cover.Autumn, -3, 4, 1.1f)],
        [Kind.FirWood] = [new(Cover.Firs, -2, -1.5f, 2.6f), new(Cover.Firs, 4, 3, 1.6f), new(Cover.Rocks, -3.5f, 4.5f, 0.9f)],
        [Kind.LeafWood] = [new(Cover.Leaves, 2.5f, -2.5f, 2.3f), new(Cover.Mixed, -3.5f, 1.5f, 1.6f), new(Cover.Leaves, 3, 4, 1.1f)],
        [Kind.AutumnWood] = [new(Cover.Autumn, 0.5f, 3, 2.2f), new(Cover.Autumn, -4, -3, 1.3f), new(Cover.Firs, 3.5f, -3.5f, 1.5f)],
        [Kind.Grove] = [new(Cover.Mixed, 0, 0, 1.5f)],
        [Kind.Rocks] = [new(Cover.Rocks, 0, 0, 1.5f)],
    };

    /// <summary>Placed by hand, in and beside the clearings.</summary>
    private static readonly Obstacle[] landmarks =
    [
        new(Kind.Grove, 110, 197), new(Kind.Grove, 101, 204), new(Kind.Rocks, 105, 207), new(Kind.Grove, 113, 208),
        new(Kind.Grove, 104, 213), new(Kind.Rocks, 117, 196), new(Kind.Grove, 122, 202), new(Kind.Grove, 100, 218),
        new(Kind.Peak, 7, 194), new(Kind.Grove, 3, 205),
    ];

    private static readonly Lake[] ponds = [new(105.3f, 198.7f, 0.95f, 2), new(112.2f, 213.6f, 1, 4)];

    private static readonly bool[,] blocked = new bool[WorldSize, WorldSize];

    static ObstacleLayout()
    {
        var random = new Random(13);
        foreach (Obstacle landmark in landmarks)
            Add(landmark);
        foreach (Lake pond in ponds)
            Add(pond);
        // Large lakes first: later they would find no room.
        for (int i = 0; i < 90; i++)
            TryLake(random, 3 + 2.5f * random.NextSingle());
        for (int i = 0; i < 14000; i++)
            TryObstacle(random);
        for (int i = 0; i < 2500; i++)
            TryLake(random, 1.1f + 0.9f * random.NextSingle());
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

    public enum Cover
    {
        Firs,
        Leaves,
        Mixed,
        Autumn,
        Mountain,
        Mesas,
        Rocks,
    }

    public static List<Obstacle> Obstacles { get; } = [];
    public static List<Lake> Lakes { get; } = [];

    /// <summary>Whether nothing can stand on a tile of the world. Its outermost ring is a wall.</summary>
    public static bool Blocks(int x, int y) => x <= 0 || y <= 0 || x >= WorldSize - 1 || y >= WorldSize - 1 || blocked[x, y];

    /// <summary>The side of a kind's square.</summary>
    public static int SizeOf(Kind kind) => kind is Kind.Grove or Kind.Rocks ? 3 : 12;

    public static Patch[] PatchesOf(Kind kind) => patches[kind];

    /// <summary>Whether a kind covers a tile of its square.</summary>
    public static bool Covers(Kind kind, int column, int row)
    {
        float half = SizeOf(kind) / 2f;
        return patches[kind].Any(patch => float.Hypot(column + 0.5f - half - patch.X, row + 0.5f - half - patch.Y) <= patch.Radius + 0.15f);
    }

    /// <summary>From about -1 for lush land to 1 for steppe. It tiles across the seam.</summary>
    public static float Dryness(float x, float y) =>
        0.45f * Wave(3 * x + 2 * y, 0.55f) + 0.35f * Wave(5 * y - 4 * x, 0.1f) + 0.3f * Wave(9 * x + 7 * y, 0.6f);

    /// <summary>The most obstacles of a kind that any ring of chunks holds.</summary>
    public static int MostOf(Kind kind) =>
        Enumerable.Range(0, Chunks * Chunks).Max(ring => Obstacles.Count(o => o.Kind == kind && o.IsInRing(ring % Chunks, ring / Chunks)));

    /// <summary>A sine that tiles across the seam, if it runs along whole multiples of x and y.</summary>
    public static float Wave(float along, float phase) => MathF.Sin((along / WorldSize + phase) * MathF.Tau);

    private static void TryObstacle(Random random)
    {
        int x = random.Next(WorldSize), y = random.Next(WorldSize);
        Kind[] kinds = Dryness(x, y) switch
        {
            > 0.55f => [Kind.Mesa, Kind.Mesa, Kind.AutumnWood, Kind.Rocks],
            > 0.1f => [Kind.AutumnWood, Kind.AutumnWood, Kind.LeafWood, Kind.Peak, Kind.Massif, Kind.FirWood],
            _ => [Kind.FirWood, Kind.FirWood, Kind.LeafWood, Kind.LeafWood, Kind.Massif, Kind.Peak, Kind.AutumnWood, Kind.Grove],
        };
        var obstacle = new Obstacle(kinds[random.Next(kinds.Length)], x, y);
        // Distance spreads the few that a ring can hold over all of it.
        bool isApart = Obstacles.All(other => float.Hypot(other.X - obstacle.X, other.Y - obstacle.Y) > 10);
        if (isApart && obstacle.Tiles.All(IsFree) && FitsRings(obstacle))
            Add(obstacle);
    }

    private static void TryLake(Random random, float radius)
    {
        var lake = new Lake(random.NextSingle() * WorldSize, random.NextSingle() * WorldSize, radius, random.NextSingle() * MathF.Tau);
        if (Dryness(lake.X, lake.Y) < 0.5f && !Lakes.Any(other => other.IsNear(lake)) && lake.Tiles.All(IsFree))
            Add(lake);
    }

    private static bool FitsRings(Obstacle obstacle)
    {
        for (int ring = 0; ring < Chunks * Chunks; ring++)
        {
            (int column, int row) = (ring % Chunks, ring / Chunks);
            if (!obstacle.IsInRing(column, row))
                continue;
            List<Obstacle> others = Obstacles.FindAll(other => other.IsInRing(column, row));
            if (others.Count >= MostInRing || others.Count(other => other.Kind == obstacle.Kind) >= MostOfKindInRing)
                return false;
        }
        return true;
    }

    /// <summary>It and its neighbours.</summary>
    private static bool IsFree((int X, int Y) tile) =>
        !Square(tile.X - 1, tile.Y - 1, 3).Any(static near => Blocks(near.X, near.Y)) &&
        !clearings.Any(area => tile.X >= area.Left && tile.X <= area.Right && tile.Y >= area.Low && tile.Y <= area.High);

    private static void Add(Obstacle obstacle)
    {
        Obstacles.Add(obstacle);
        Block(obstacle.Tiles);
    }

    private static void Add(Lake lake)
    {
        Lakes.Add(lake);
        Block(lake.Tiles);
    }

    private static void Block(IEnumerable<(int X, int Y)> tiles)
    {
        foreach ((int x, int y) in tiles)
            blocked[x, y] = true;
    }

    private static IEnumerable<(int X, int Y)> Square(int left, int low, int size) =>
        Enumerable.Range(0, size * size).Select(i => (left + i % size, low + i / size));

    /// <summary>A round part of an obstacle, measured from that one's centre.</summary>
    public readonly record struct Patch(Cover Cover, float X, float Y, float Radius);

    /// <summary>A model on a square of tiles.</summary>
    public readonly record struct Obstacle(Kind Kind, int Left, int Low)
    {
        public int Size => SizeOf(Kind);
        public float X => Left + Size / 2f;
        public float Y => Low + Size / 2f;

        public IEnumerable<(int X, int Y)> Tiles
        {
            get
            {
                Obstacle self = this;
                return Square(Left, Low, Size).Where(tile => Covers(self.Kind, tile.X - self.Left, tile.Y - self.Low));
            }
        }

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

        public IEnumerable<(int X, int Y)> Tiles
        {
            get
            {
                Lake self = this;
                return Square(TileOf(X - Reach), TileOf(Y - Reach), (int)(2 * Reach) + 2)
                    .Where(tile => self.DistanceTo(tile.X + 0.5f, tile.Y + 0.5f) < 0.6f);

                static int TileOf(float at) => (int)MathF.Floor(at);
            }
        }

        /// <summary>The signed distance to the shore, negative in the water.</summary>
        public float DistanceTo(float x, float y)
        {
            float angle = MathF.Atan2(y - Y, x - X), away = float.Hypot(x - X, y - Y);
            float bays = 0.24f * MathF.Sin(2 * angle + Turn) + 0.14f * MathF.Sin(3 * angle + 5 * Turn) + 0.07f * MathF.Sin(5 * angle - Turn);
            return away - Radius * (1 + bays * MathF.Min(1, 1.8f * away / Radius));
        }

        public bool IsNear(Lake other) => float.Hypot(X - other.X, Y - other.Y) < Radius + other.Radius + 8;
    }
}
