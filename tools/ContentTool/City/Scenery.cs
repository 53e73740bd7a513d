/*
 * Adds the city's walls, harbour, lamps, markings and trees to one Sculptor, in world coordinates.
 * Positions come from CityPlan's roads and from fixed numbers, and lamps and trees are dropped
 * where IsFree finds a road or a plot in the way. The steps share nothing but the sculptor, so
 * none of them knows what another has placed. Random choices use a fixed seed, so the same plan
 * gives the same scenery.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.City;

/// <summary>What belongs to no building: walls, trees, lamps, the quay.</summary>
public static class Scenery
{
    /// <summary>
    /// The number of attempts; many are rejected, so fewer are planted.
    /// </summary>
    private const int Trees = 2400;

    public static void Build(Sculptor s)
    {
        AddWall(s);
        AddQuay(s);
        AddBoats(s);
        AddLamps(s);
        AddAvenues(s);
        AddMarkings(s);
        AddTrees(s);
    }

    private static void AddWall(Sculptor s)
    {
        // In degrees, with 90 at the back. Turns run from -16 to 188, as 200 would pass Last,
        // which leaves the wall open at the front, towards the sea.
        const int First = -16, Last = 196, Step = 12;
        for (int turn = First; turn <= Last; turn += Step)
        {
            Vector2 at = WallAt(turn);
            // Roads leave through the gaps.
            bool isGate = CityPlan.Roads.Any(road => road.DistanceTo(at) < 2.5f);
            if (!isGate)
                AddTower(s, at);
            // The last point gets no piece, as there is no next point to reach.
            if (turn + Step > Last)
                continue;
            Vector2 next = WallAt(turn + Step), way = next - at;
            // A piece is built along x around its middle. The angle is negated because a positive
            // turn about y carries x towards negative z.
            s.At(new((at.X + next.X) / 2, 0, (at.Y + next.Y) / 2), -MathF.Atan2(way.Y, way.X) * Maths.RadiansToDegrees, s => AddPiece(s, way.Length));
            // At the back the road leaves along z, as the gate is built; at the sides it leaves
            // along x, so the gate is turned by 90 degrees.
            if (isGate)
                s.At(new(at.X, 0, at.Y), turn is > 60 and < 120 ? 0 : 90, AddGate);
        }
    }

    private static Vector2 WallAt(int turn) => CityPlan.Middle + Road.Around(CityPlan.Wall, turn);

    private static void AddPiece(Sculptor s, float length)
    {
        s.Box(Paint.DarkStone, default, new(length, 0.7f, 1.5f), 0.1f).Box(Paint.Stone, new(0, 0.7f, 0), new(length, 1.9f, 1.2f));
        // Battlements in two rows, 1.4 apart. They stand at 2.6, the sum of the heights of base
        // and wall (0.7 + 1.9), and must move if either changes.
        for (float x = -length / 2 + 1; x < length / 2 - 0.6f; x += 1.4f)
            s.Box(Paint.Stone * 1.05f, new(x, 2.6f, 0.4f), new(0.75f, 0.5f, 0.4f)).Box(Paint.Stone * 1.05f, new(x, 2.6f, -0.4f), new(0.75f, 0.5f, 0.4f));
    }

    private static void AddTower(Sculptor s, Vector2 at)
    {
        var foot = new Vector3(at.X, 0, at.Y);
        // Each column starts where the one below ends: 0.8, then 0.8 + 3 = 3.8, then 3.8 + 0.7 =
        // 4.5 for the roof.
        s.Column(Paint.DarkStone, foot, 1.75f, 0.8f, 8, 1.55f).Column(Paint.Stone, foot + new Vector3(0, 0.8f, 0), 1.45f, 3, 8, 1.35f)
            .Column(Paint.Stone * 1.06f, foot + new Vector3(0, 3.8f, 0), 1.7f, 0.7f, 8);
        s.Column(Paint.RedRoof, foot + new Vector3(0, 4.5f, 0), 1.85f, 1.8f, 8, 0);
    }

    private static void AddGate(Sculptor s)
    {
        // The posts' inner sides are at 1.7 from the middle, so the passage is 3.4 wide; the beam
        // of 3.6 reaches 0.1 into each post.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            s.Box(Paint.Stone, new(side * 2.6f, 0, 0), new(1.8f, 5, 2.4f), 0.1f).Hip(Paint.RedRoof, new(side * 2.6f, 5, 0), new(2.2f, 1.6f, 2.8f));
        s.Box(Paint.Stone * 1.05f, new(0, 3.1f, 0), new(3.6f, 1.2f, 1.8f)).Box(Paint.Gold, new(0, 3.4f, -0.93f), new(0.7f, 0.7f, 0.08f));
    }

    private static void AddQuay(Sculptor s)
    {
        // Follows the shore, which CityPlan keeps straight at z = -38 up to 22 from the middle. It
        // reaches from -3, below the sea, to just above the ground.
        s.Box(Paint.Stone, new(1, -3, -38.2f), new(44, 3.05f, 2.4f)).Box(Paint.DarkStone, new(1, -3, -39.45f), new(44, 2.6f, 0.3f));
        foreach (float x in (ReadOnlySpan<float>)[-16, -6])
        {
            s.Box(Paint.Wood, new(x, -0.35f, -43), new(1.9f, 0.25f, 7.6f));
            for (int i = 0; i < 4; i++)
                s.Beam(Paint.DarkWood, new(x - 0.9f, -3, -40.4f - i * 2), new(x - 0.9f, 0.3f, -40.4f - i * 2), 0.22f)
                    .Beam(Paint.DarkWood, new(x + 0.9f, -3, -40.4f - i * 2), new(x + 0.9f, 0.3f, -40.4f - i * 2), 0.22f);
        }
    }

    /// <summary>Ships that lie in the harbour.</summary>
    private static void AddBoats(Sculptor s)
    {
        s.At(new(12, CityPlan.Sea, -42.2f), 90, Traffic.Ship);
        (float X, float Z, int Turn, Paint Color)[] rowingBoats = [(-14.1f, -42.5f, 4, Paint.Blue), (-18, -45, 176, Paint.Red), (-4.2f, -44, -5, Paint.OrangeRoof)];
        foreach ((float x, float z, int turn, Paint color) in rowingBoats)
        {
            // The hull starts 0.1 below the sea and rises 0.4 above it.
            s.At(new(x, CityPlan.Sea, z), turn, s => s.Extrude(color, color, new(0, -0.1f, 0), 2.2f, new(-0.35f, 0), new(-0.55f, 0.5f), new(0.55f, 0.5f), new(0.35f, 0))
                .Box(Paint.Wood, new(0, 0.4f, 0), new(0.8f, 0.03f, 1.9f)).Box(Paint.DarkWood, new(0, 0.44f, -0.3f), new(0.95f, 0.06f, 0.25f))
                .Box(Paint.DarkWood, new(0, 0.44f, 0.5f), new(0.95f, 0.06f, 0.25f)));
        }
    }

    private static void AddLamps(Sculptor s)
    {
        foreach (Road road in CityPlan.Streets)
        {
            for (int i = 2; i < road.Points.Length; i += 4)
            {
                // Pushes the point away from (0, 0), not from the road's own center, by half the
                // width and 0.5 more: 1.8 for a width of 2.6. Where a street runs towards (0, 0)
                // the lamp would still stand on it, and IsFree drops it. No street point may be at
                // (0, 0), as its length is the divisor.
                Vector2 at = road.Points[i] * ((road.Points[i].Length + road.Width / 2 + 0.5f) / road.Points[i].Length);
                if (IsFree(at, 0.3f))
                    s.Beam(Paint.Iron, new(at.X, 0, at.Y), new(at.X, 1.9f, at.Y), 0.1f).Dome(Paint.LitGlass, new(at.X, 1.9f, at.Y), 0.2f, 6, 2);
            }
        }
    }

    /// <summary>Trees in rows along the straight roads.</summary>
    private static void AddAvenues(Sculptor s)
    {
        for (float way = 0; way < 34; way += 3.2f)
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                AddTree(new(side * 2.9f, -9.5f - way));
                AddTree(new(side * 2.5f, 17 + way));
                AddTree(new(16.5f + way, 4 + side * 2.6f));
                AddTree(new(-16.5f - way, 4 + side * 2.6f));
            }
        }

        void AddTree(Vector2 at)
        {
            // The rows are straight but the roads are not, so trees more than 2 from a road are
            // left out. The turn comes from the position, which varies the trees without a random
            // number.
            if (IsFree(at, 0.55f) && CityPlan.DistanceToRoad(at) < 2)
                s.At(new(at.X, 0, at.Y), new Vector3(0, at.X * 40 + at.Y * 70, 0), 0.8f, static s => Plant.Broad(s, Paint.Leaf));
        }
    }

    /// <summary>Broken lines in the middle of the roads, up to where others join.</summary>
    private static void AddMarkings(Sculptor s)
    {
        foreach (Road road in CityPlan.Roads)
        {
            float way = 0;
            for (int i = 1; i < road.Points.Length; i++)
            {
                Vector2 from = road.Points[i - 1], ahead = road.Points[i] - from;
                // The distance carries over from one segment to the next, so dashes stay 2.2 apart
                // around curves. On a segment of length 5 they are at 0, 2.2 and 4.4; way ends at
                // 6.6, and the next segment starts at 1.6.
                for (; way < ahead.Length; way += 2.2f)
                {
                    Vector2 at = from + ahead.Normalized * way;
                    float height = CityPlan.HeightAt(at.X, at.Y);
                    // Only on flat land, as the dashes are level and lie just 0.03 above zero.
                    if (height < 0.05f && CityPlan.Roads.All(other => other == road || other.DistanceTo(at) > 1.2f))
                        s.At(new(at.X, 0.03f, at.Y), MathF.Atan2(ahead.X, ahead.Y) * Maths.RadiansToDegrees, static s =>
                            s.Face(Paint.Plaster, new(-0.07f, 0, 0), new(-0.07f, 0, 1), new(0.07f, 0, 1), new(0.07f, 0, 0)));
                }
                way -= ahead.Length;
            }
        }
    }

    private static void AddTrees(Sculptor s)
    {
        // An added or moved draw from this sequence changes the trees that follow.
        var chance = new Random(11);
        var near = new HashSet<(int, int)>();
        for (int i = 0; i < Trees; i++)
        {
            var at = new Vector2(chance.NextSingle() * 208 - 104, chance.NextSingle() * 138 - 40);
            bool isInCity = new Vector2(at.X / 54, (at.Y - 4) / 44).Length < 1;
            float height = CityPlan.HeightAt(at.X, at.Y), wood = MathF.Sin(at.X * 0.13f) + MathF.Sin(at.Y * 0.17f + 1);
            int kind = chance.Next(10), turn = chance.Next(360);
            float size = 0.75f + chance.NextSingle() * 0.5f;
            // In the city two in five stay. Outside, wood makes groves: above 0.1 a tree is always
            // wanted, below -1.5 never, and between them by chance.
            bool isWanted = isInCity ? chance.Next(5) < 2 : wood > chance.NextSingle() * 1.6f - 1.5f;
            // The square is claimed last, so a rejected tree does not block it for a later one.
            if (!isWanted || height is < -0.1f or > 22 || !IsFree(at, 0.9f) || !near.Add(((int)(at.X / 1.8f), (int)(at.Y / 1.8f))))
                continue;
            s.At(new(at.X, height - 0.05f, at.Y), new Vector3(0, turn, 0), isInCity ? size * 0.85f : size * 1.3f, s =>
            {
                // Outside, 0 is a rock, 1 to 7 are firs and 8 and 9 bushes. In the city, 0 to 4
                // are broad trees, 5 to 7 poplars and 8 and 9 bushes.
                if (!isInCity && kind == 0)
                    s.Dome(Paint.Rock, default, 0.9f, 5, 2, 0.6f);
                else if (!isInCity && kind < 8)
                    Plant.Fir(s, kind < 3 ? Paint.DarkFir : Paint.Fir);
                else if (kind < 5)
                    Plant.Broad(s, kind < 3 ? Paint.Leaf : Paint.YellowLeaf);
                else if (kind < 8)
                    Plant.Poplar(s, Paint.Leaf);
                else
                    Plant.Bush(s, Paint.Fir);
            });
        }
    }

    /// <summary>
    /// Plots may be 0.4 closer than roads: a tree with room 0.9 stays 0.5 from a plot, and a lamp
    /// with 0.3 may stand 0.1 inside one.
    /// </summary>
    private static bool IsFree(Vector2 at, float room) =>
        CityPlan.Roads.All(road => road.DistanceTo(at) > room) && CityPlan.Buildings.All(building => building.DistanceTo(at) > room - 0.4f);
}
