/*
 * Plans the second level's field, with a street and railway behind the lane and a barrier across
 * it. Plan chains the fixed scenery, then adds three builders to plan.Objects: Barricade, Rubble
 * and the traffic. These are passed as methods, not called here, and receive a ModelWriter when
 * they run. Barricade and Rubble each sculpt a mesh of their own and let Region wrap it in a named
 * object, so that one can be shown without the other.
 */
using System.Text.Json.Nodes;
using ContentTool.Levels;
using ContentTool.Models;
using ContentTool.Troops;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>An autumn plain along a supply road and a railway, cut in two by a barricade.</summary>
public sealed class SecondField : BattlefieldRecipe
{
    /// <summary>
    /// Shared by scenery, traffic and barricade, so that street, rails and what moves or stands on
    /// them shift together. The signals, fences and clearing at z = 27 to 28 are plain numbers and
    /// don't follow.
    /// </summary>
    private const float BarricadeX = 48, RoadZ = 30.4f, RailsZ = 35.2f;

    protected override Battlefield Plan()
    {
        Battlefield plan = Battlefield.For(SecondLevel.Plan(), "ch01", laneFrom: 12.5f, laneTo: 27.5f, Climate.Autumn)
            .Track(3.2f, new(-28, 18), new(-6, 20), new(10, 20), new(22, 21), new(34, 19.6f), new(48, 20), new(60, 19), new(76, 20),
                new(108, 22))
            .Track(2, new(25, 21), new(27, 25), new(27.5f, 30))
            .Street(3.6f, new(-28, RoadZ), new(108, RoadZ))
            .Clearing(4.6f, new(-28, RailsZ - 1), new(108, RailsZ - 1)).Clearing(2, new(-28, 28), new(108, 28))
            .Put(40, RailsZ, 0, 0, static s => Country.Railway(s, 132))
            .River(5, new(15, -6), new(18, 5), new(24, 9), new(33, 8.4f), new(40, -6))
            .Put(12, 27.4f, 0, 1.2f, Litter.Crates).Put(14.4f, 27, 0, 1, Litter.Barrels).Yard(12.8f, 26.8f, 1.8f)
            .Put(20, 39, 0, 3, static s => Country.House(s, 6)).Put(58, 39, 0, 3, Country.Ruin)
            .Put(57, 10, 172, 2.8f, Country.Ruin).Put(13, 10.6f, 0, 1.2f, Country.Haystack).Put(10.6f, 9.8f, 0, 1.2f, Country.Haystack)
            .Crater(25, 16, 1).Crater(29.5f, 24.2f, 0.8f).Crater(37, 25.4f, 1.1f).Crater(42.5f, 15, 0.9f).Crater(55, 15.6f, 0.8f)
            .Crater(61, 22.6f, 0.7f)
            .Put(37, 12.8f, -70, 2, Litter.Wreck).Yard(37, 12.8f, 1.8f).Show("level/burning", new(37, 0.6f, 12.8f))
            .Put(BarricadeX, 11.4f, 90, 1, static s => Litter.Wire(s, 5)).Put(BarricadeX, 27.2f, 0, 1, Litter.Hedgehog)
            .Put(53, 28, 0, 0, static s => Litter.Wire(s, 8)).Put(63, 28, 0, 0, static s => Litter.Wire(s, 8))
            .Put(20, 28, 0, 0, static s => Country.Fence(s, 8)).Put(35, 28, 0, 0, static s => Country.Fence(s, 9))
            .Show("level/signal", new(29.4f, 0, 27.7f)).Show("level/signal", new(BarricadeX - 1.6f, 0, 27.7f))
            .Show("obj/models/cow", new(15.4f, 0, 11.2f), 140).Clearing(3, new(8, 11), new(16, 11))
            .Camp(x: 4, towards: 1, Livery.Blue)
            .Camp(x: 76, towards: -1, Livery.Red);
        // Traffic gets the same RoadZ and RailsZ as the street and railway above; its footpath
        // lies at 30.4 + 3 = 33.4, between the two.
        plan.Objects.AddRange([Barricade, Rubble, new Traffic(from: -18, to: 98, RoadZ, footpathZ: RoadZ + 3, RailsZ).Build]);
        return plan;
    }

    private static JsonObject Barricade(ModelWriter model)
    {
        var s = new Sculptor();
        // Six blocks, 2 apart, reach from z = -5 to 5, which Region moves to 15 to 25. The turn i
        // * 5 % 7 - 3 varies by up to 3 degrees from square.
        for (int i = 0; i < 6; i++)
        {
            // The inner lambda reads i, which a for loop shares between its turns, so it counts on
            // At running it before i moves on.
            s.At(new(0.4f, 0, i * 2 - 5), 90 + i * 5 % 7 - 3, s => s
                .Box(Paint.Rock * 1.15f, default, new(1.85f, 0.75f, 0.95f), 0.14f)
                .Box(i % 2 == 0 ? Paint.Gold : Paint.Iron, new(0, 0.75f, 0), new(1.57f, 0.3f, 0.67f), 0.06f));
            s.At(new(-0.7f, 0, i * 2 - 5), i * 40, Litter.Hedgehog);
        }
        return Region(model, SecondLevel.BarricadeRegion, s, isOn: true);
    }

    private static JsonObject Rubble(ModelWriter model)
    {
        var s = new Sculptor();
        for (int i = 0; i < 16; i++)
        {
            // Pieces grow with their distance from the middle, which leaves a low gap to pass
            // through: about 0.3 at z = -0.4 against 1.03 at z = -6.
            float z = i * 0.8f - 6, size = 0.25f + Math.Abs(z) * 0.13f;
            s.At(new(MathF.Sin(i * 2.1f) * 1.2f, -0.08f, z), new Vector3(i * 11 % 25, i * 67, 0), size, s =>
                s.Box(i % 5 == 0 ? Paint.Gold * 0.8f : Paint.Rock * 0.9f, default, new(1.1f, 0.6f, 0.8f), 0.12f));
        }
        JsonObject rubble = Region(model, SecondLevel.RubbleRegion, s, isOn: false);
        // Fire makes a new node for each call, because a JsonNode can have just one parent. The
        // positions are relative to the rubble, so the fires burn at z = 14.8 and 24.8 of the
        // field.
        rubble["children"] = new JsonArray(Fire(-5.2f), Fire(4.8f));
        return rubble;

        static JsonObject Fire(float z) => new() { ["from"] = "level/burning", ["position"] = ModelWriter.Numbers(0, 0.1f, z) };
    }

    /// <summary>
    /// Places both states at the same spot, with the barricade active at first and the rubble not.
    /// The names are constants of SecondLevel, so level and scenery can't drift apart over them.
    /// </summary>
    private static JsonObject Region(ModelWriter model, string name, Sculptor s, bool isOn)
    {
        JsonObject region = model.Thing(name, s.Finish(name));
        region["position"] = ModelWriter.Numbers(BarricadeX, 0, 20);
        region["layer"] = "constructs";
        region["active"] = isOn;
        return region;
    }
}
