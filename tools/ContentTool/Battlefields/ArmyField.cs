/*
 * Lays out one battlefield by hand, as coordinates on a Battlefield that BattlefieldRecipe then
 * turns into files. Plan sets the frame, draws the ways and the river, and hands the plan to three
 * methods that place the middle, the camp and the town. Positions are x and z seen from above, and
 * the pieces depend on each other: the road has to meet the bridge and the gap in the wall.
 */
using ContentTool.Troops;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>Where armies meet: the attackers' camp on the left, and on the right the wall of the town that they have come for.</summary>
public sealed class ArmyField : BattlefieldRecipe
{
    /// <summary>
    /// The main road in Plan has a point at this x as well, written as a number; move both
    /// together.
    /// </summary>
    private const float WallX = 15.4f;

    protected override Battlefield Plan()
    {
        // Spans x from -17 to 16 and z from -7.5 to 8.5. It serves as both arena and lane, so
        // units may be deployed all over it and the verges beside the lane have no depth.
        var field = new Rect(-17, -7.5f, 33, 16);
        var plan = new Battlefield("level/ch01/scene/slg01_scene", field, field, Climate.Summer)
        {
            Land = new(-34, -13, 68, 46),
            Eye = new(0.2f, 16.4f, -15.1f),
            EyeRotation = new(47, 0, 0),
            Scale = 0.6f,
            HasFireLine = false,
        };
        // The ways and the river run to the edges of Land, x from -34 to 34, so that no end is
        // seen. The side road starts at (0, 0.4), a point of the main road, and crosses the river
        // near (0.3, 12), a point of the river where the bridge stands.
        plan.Track(2.2f, new(-34, 2), new(-18, 0.6f), new(-8, -0.6f), new(0, 0.4f), new(8, -1.2f), new(15.4f, -2.7f), new(34, -2))
            .Track(1.2f, new(0, 0.4f), new(-1, 5), new(0.4f, 10), new(-0.6f, 21), new(2, 33))
            .River(2, new(-34, 15), new(-18, 12.4f), new(-8, 13.6f), new(0.3f, 12), new(8, 13.4f), new(14, 17), new(22, 22), new(34, 25))
            .Put(0.3f, 12, 90, 1, static s => Country.Bridge(s, 6));
        AddNoMansLand(plan);
        AddCamp(plan);
        AddTown(plan);
        return plan;
    }

    private static void AddNoMansLand(Battlefield plan)
    {
        // Scale shrinks the mesh of a prop but not its yard or room: the crater of 0.9 ends up at
        // 0.54, inside bare earth of 0.8. The turn depends on x so that no two look alike; -0.8
        // gives -56 degrees.
        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(-0.8f, -3.6f), (1.3f, 3), (0.9f, -6.2f), (-1.9f, 7.6f)])
            plan.Yard(x, z, 0.8f).Put(x, z, x * 70, 0.6f, static s => Litter.Crater(s, 0.9f, Climate.Summer.Dirt));
        // The clearing keeps plants off the whole row from the ruin to the haystack, including the
        // fence, which claims no room itself.
        plan.Put(-4.6f, 10, -8, 1.8f, Country.Ruin).Yard(-4.6f, 9.9f, 1.7f).Clearing(3, new(-9, 9.6f), new(9, 9.6f))
            .Put(4.6f, 10.2f, 0, 2.3f, static s => Country.Crop(s, Paint.Straw, 7, 5))
            .Put(4.6f, 8.7f, 0, 0, static s => Country.Fence(s, 8))
            .Put(8.2f, 9.6f, 0, 0.8f, Country.Haystack).Put(-8.2f, 9.2f, 62, 1.2f, Litter.Wreck)
            .Put(1.6f, 7.4f, 10, 0.4f, Litter.Hedgehog).Put(2.2f, 8.2f, 50, 0.4f, Litter.Hedgehog).Put(-0.7f, -7.2f, 20, 0.4f, Litter.Hedgehog);
    }

    private static void AddCamp(Battlefield plan)
    {
        // As with the craters, x sets the turn, but gently: the tent at -13 stands at 1 degree,
        // the one at -20 at -20.
        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(-13, 9), (-15.6f, 8), (-17.4f, 5.2f), (-18.4f, -3), (-20, 7.6f)])
            plan.Yard(x, z, 1.5f).Put(x, z, x * 3 + 40, 1.4f, static s => Litter.Tent(s, Livery.Red));
        plan.Put(-11, 8.6f, 0, 0.4f, static s => Litter.Banner(s, Livery.Red)).Put(-16.4f, 3, 0, 0.4f, static s => Litter.Banner(s, Livery.Red))
            .Put(-15, 5.6f, 20, 0.9f, Litter.Crates).Put(-16.2f, -4.6f, 0, 0.6f, Litter.Barrels)
            .Put(-19.4f, 1, 95, 1.5f, static s => Litter.Truck(s, Livery.Red));
    }

    private static void AddTown(Battlefield plan)
    {
        // Built once and added four times. The lambda below captures it and so cannot be static
        // like the others.
        Mesh wall = new Wall().Build().Freeze(Models.Pose.Rest);
        // The road passes between the first two.
        foreach (float z in (ReadOnlySpan<float>)[-6.3f, 0.9f, 5.1f, 9.3f])
            plan.Put(WallX, z, 90, 1, s => s.Add(wall));
        // Bare earth under the wall and before it also keeps plants from growing through the
        // stones. The road's gap is centred on z = -2.7, halfway between the wall pieces at -6.3
        // and 0.9.
        plan.Track(2, new(WallX, -9), new(WallX, 12)).Track(3.4f, new(12.8f, -0.6f), new(12.8f, 7))
            .Put(WallX - 1, -1.3f, 0, 0.4f, static s => Litter.Banner(s, Livery.Blue))
            .Put(11.4f, 9.2f, 0, 0.4f, static s => Litter.Banner(s, Livery.Blue));
        (float X, float Z)[] houses = [(18.4f, 1), (18.6f, 5), (18.2f, 9), (22.2f, 1.4f), (22.4f, 6), (21.8f, 10.4f), (18.6f, -6), (22.4f, -5.4f)];
        // The place in the list decides the turn, from -15 to 20 degrees in steps of 5, and is
        // passed on to the house itself. Inserting a house in the middle therefore changes all
        // that follow.
        foreach ((int number, (float x, float z)) in houses.Index())
            plan.Yard(x, z, 1.9f).Put(x, z, number * 5 - 15, 1.9f, s => Country.House(s, number));
    }
}
