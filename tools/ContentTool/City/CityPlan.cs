using ContentTool.City.Buildings;
using Engine;

namespace ContentTool.City;

/// <summary>
/// Where everything stands in the home city: a round plaza with the headquarters, two ring roads and avenues around it, the
/// sea before it and mountains behind. To add a building, write its class and give it a position here.
/// </summary>
public static class CityPlan
{
    /// <summary>The height of the sea.</summary>
    public const float Sea = -0.9f;

    public static readonly Vector2 Middle = new(0, 4), InnerRing = new(13, 10.5f), OuterRing = new(37, 29), Wall = new(56, 46);

    private static readonly Road plaza = Road.Ring(Middle, InnerRing, 3);

    /// <summary>Where people live: houses and lamps stand along them.</summary>
    public static IReadOnlyList<Road> Streets { get; } =
    [
        Road.Ring(Middle, OuterRing, 2.6f),
        Road.Through(2.2f, new(-22, -32), new(-39, -30), new(-49, -21), new(-48, -10), new(-36.5f, -1)),
        Road.Through(2.2f, new(24, -32), new(40, -29), new(49, -20), new(48, -9), new(36.5f, -1)),
        plaza,
    ];

    public static IReadOnlyList<Road> Roads { get; } =
    [
        .. Streets,
        new(3.4f, new(0, -8), new(0, -32)),
        Road.Through(2.6f, new(0, 15.5f), new(0, 54), new(4, 70), new(-3, 100)),
        Road.Through(2.6f, new(14, 4), new(60, 5), new(78, 14), new(88, 36), new(108, 50)),
        Road.Through(2.6f, new(-14, 4), new(-60, 3), new(-76, 9), new(-88, 28), new(-110, 32)),
        new(2.4f, new(-22, -32), new(0, -31), new(24, -32)),
    ];

    public static IReadOnlyList<PlacedBuilding> Buildings { get; } = [.. Place()];

    /// <summary>What the city's script says of buildings: their names, and what they are for.</summary>
    public static IEnumerable<string> Texts => Buildings.Where(static place => place.Building.IsTapped)
        .SelectMany(static place => new[] { "Building_" + place.Building.Name, "BuildingText_" + place.Building.Name });

    /// <summary>How far a point is from the edge of the nearest road. Where roads meet, their corners are round.</summary>
    public static float DistanceToRoad(Vector2 at)
    {
        const float Round = 2.6f;
        float nearest = float.MaxValue, next = float.MaxValue;
        foreach (Road road in Roads)
        {
            float distance = road.DistanceTo(at);
            (nearest, next) = distance < nearest ? (distance, nearest) : (nearest, MathF.Min(next, distance));
        }
        float both = MathF.Max(0, Round - (next - nearest)) / Round;
        return nearest - both * both * Round / 4;
    }

    /// <summary>Everything that has a name of its own; the houses come after them.</summary>
    private static IEnumerable<PlacedBuilding> Place()
    {
        List<PlacedBuilding> placed =
        [
            new(new Headquarters(), new(0, 5.6f), 0), new(new Plaza(), new(0, -2.7f), 0),
            new(new Barracks(), new(-22.5f, -5), -8), new(new TankWorks(), new(23, -5), 8),
            new(new Market(), new(-9.8f, -15), 0), new(new Embassy(), new(9.8f, -15), 0),
            new(new Hospital(), new(-23, 13), -6), new(new Laboratory(), new(23, 13), 6),
            new(new Depot(), new(10, 24), 0), new(new PowerPlant(), new(-10, 24.5f), 0),
            new(new Farm(), new(-46, 14), -10), new(new OilField(), new(46, 14), 10),
            new(new Airfield(), new(27, 35), 14), new(new Radar(), new(-28, 36), -12),
            new(new Harbour(), new(9, -35.5f), 0),
            new(new Park(), new(-40, -14), 0), new(new Park(), new(9.5f, 41), 30), new(new Garden(), new(40.5f, -13), 6), new(new Garden(), new(-9, 41), 0),
            new(new Garden(), new(41, 26), -30), new(new Garden(), new(-41, 26), 28),
        ];
        AddHouses(placed);
        return placed;
    }

    /// <summary>Along the roads, wherever there is room.</summary>
    private static void AddHouses(List<PlacedBuilding> placed)
    {
        var chance = new Random(7);
        foreach (Road road in Streets)
        {
            for (int i = 1; i < road.Points.Length; i++)
            {
                Vector2 way = (road.Points[i] - road.Points[i - 1]).Normalized, side = new(-way.Y, way.X);
                foreach (float away in (ReadOnlySpan<float>)[road.Width / 2 + 2.3f, -road.Width / 2 - 2.3f])
                {
                    Vector2 at = Vector2.Lerp(road.Points[i - 1], road.Points[i], 0.5f) + side * away;
                    bool isTaken = placed.Any(other => other.DistanceTo(at) < 2.1f) || Roads.Any(other => other.DistanceTo(at) < 1.8f);
                    // The plaza in the middle stays open, and now and then a plot is left for trees.
                    if (road == plaza && away > 0 || isTaken || chance.Next(5) == 0)
                        continue;
                    // Their doors look to the road, unless the player would see only their backs.
                    Vector2 front = side * -MathF.Sign(away);
                    float turn = front.Y > 0.4f ? chance.Next(-20, 20) : MathF.Atan2(-front.X, -front.Y) * Maths.RadiansToDegrees;
                    placed.Add(new(new House(chance.Next(60)), at, turn));
                }
            }
        }
    }

    /// <summary>The height of the land.</summary>
    public static float HeightAt(float x, float z)
    {
        float away = new Vector2(x / (Wall.X + 6), (z - Middle.Y) / (Wall.Y + 6)).Length - 1;
        float hills = away <= 0 ? 0 : MathF.Min(1, away * 1.4f) * (5 + 4 * Wave(x, z, 0.045f) + 3 * Wave(z, x, 0.083f));
        float mountains = Smooth((z - 62) / 70) * (26 + 15 * MathF.Abs(Wave(x, z, 0.05f)) + 9 * MathF.Abs(Wave(z + 40, x, 0.11f)));
        float shore = z - ShoreAt(x);
        return (MathF.Max(0, hills) + mountains) * Smooth(shore / 26) - 5 * Smooth((2 - shore) / 9);
    }

    /// <summary>How far towards the viewer the land goes.</summary>
    private static float ShoreAt(float x) => -38 + 2.2f * MathF.Sin(x * 0.11f) * Smooth((MathF.Abs(x) - 22) / 14) + MathF.Pow(MathF.Max(0, MathF.Abs(x) - 30) / 21, 2);

    /// <summary>A smoothstep from 0 to 1.</summary>
    private static float Smooth(float fraction) => Easing.EaseInOut.At(Math.Clamp(fraction, 0, 1));

    private static float Wave(float x, float z, float pace) => (MathF.Sin(x * pace + 1.3f) + MathF.Sin(z * pace * 1.31f) + MathF.Sin((x + z) * pace * 0.77f + 2)) / 3;
}
