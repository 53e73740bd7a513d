/*
 * Builds the four resource fields. Farm, oil field and power plant put a city building on a yard,
 * enlarged to fill it, so changes to those buildings show up here too. The mine is sculpted by
 * hand in Mine, with its wheel as a separate moving part.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>Pictures 200 to 203: food, iron, oil and power. Three are the city's own buildings, which players know.</summary>
public static class Fields
{
    public static MapModel[] All =>
    [
        new MapModel("farm").Yard(Paint.Straw * 0.92f, 6.8f).Add(new City.Buildings.Farm(), default, 1.05f),
        Mine(),
        new MapModel("oil-field").Yard(Paint.DarkStone * 0.9f, 6.6f).Patch(Paint.Night, -2.6f, -4.3f, 4.4f, 2.2f)
            .Add(new City.Buildings.OilField(), default, 1.25f),
        new MapModel("power-plant").Yard(Paint.Steel, 6.8f).Add(new City.Buildings.PowerPlant(), new(0, 0, 0.2f), 1.15f),
    ];

    private static MapModel Mine()
    {
        Paint rock = Paint.GreyRoof * 1.25f, ore = new Color(0.62f, 0.8f, 0.95f);
        // The mine's mouth, timber, rails, cart and this bed are all centred on x = 1; shift them
        // together.
        MapModel model = new MapModel("mine").Yard(Paint.Rock * 1.1f, 6.7f, 3).Patch(Paint.DarkWood, 1, -3.3f, 1.5f, 5.4f);
        Sculptor s = model.Body;
        s.Boulder(rock, new(1.6f, 0, 2.4f), new(7, 6.4f, 5.8f), 4).Boulder(rock * 0.9f, new(4.3f, 0, -0.4f), new(3.2f, 3.2f, 3.4f), 35)
            .Boulder(rock * 1.05f, new(-1.9f, 0, 4), new(3.6f, 3.8f, 3.4f), 60);
        // No hole is cut: a dark box stands slightly out of the rock and reads as an opening, with
        // the timber frame just before it.
        s.Box(Paint.Ink, new(1, 0, -0.4f), new(2, 2.2f, 0.8f)).Beam(Paint.Wood, new(-0.5f, 2.35f, -0.9f), new(2.5f, 2.35f, -0.9f), 0.45f);
        foreach (int side in Solids.BothSides)
        {
            s.Beam(Paint.Wood, new(1 + side * 1.15f, 0, -0.9f), new(1 + side * 1.15f, 2.3f, -0.9f), 0.4f);
            s.Beam(Paint.Steel, new(1 + side * 0.45f, 0, -0.8f), new(1 + side * 0.45f, 0, -6), 0.16f);
            // The front legs of the winding tower lean inwards, from 1.3 beside x = -3.8 at the
            // ground to 0.3 at the top.
            s.Beam(Paint.Rust, new(-3.8f + side * 1.3f, 0, -0.2f), new(-3.8f + side * 0.3f, 5.4f, 0.4f), 0.3f);
        }
        // The rear leg, then a crossbar. At height 2.4 the front legs are about 0.86 from the
        // middle, so the bar's 0.9 just reaches them.
        s.Beam(Paint.Rust, new(-3.8f, 0, 2), new(-3.8f, 5.4f, 0.5f), 0.3f).Beam(Paint.Rust, new(-4.7f, 2.4f, 0.05f), new(-2.9f, 2.4f, 0.05f), 0.25f);
        s.Box(Paint.Orange, new(1, 0.25f, -3.8f), new(1.4f, 0.95f, 1.9f)).Dome(ore, new(1, 1.2f, -3.8f), 0.7f, 5, 2, 0.55f);
        s.Crystal(ore, new(-2.8f, 0, -3.6f), new(0, 0, 12), 1.7f).Crystal(ore, new(-2, 0, -3.9f), new(-15, 0, -25), 1.2f)
            .Crystal(ore, new(-3.6f, 0, -3.2f), new(10, 0, 35), 1.1f).Crystal(ore, new(4.2f, 0, -3.4f), new(-10, 0, -10), 1.3f)
            .Crystal(ore, new(-0.6f, 4, 1.2f), new(-25, 0, 30), 1.4f);
        // The wheel's pivot is 0.1 above the tops of the legs. Its spokes lie at z = -0.15, in
        // front of the disc's face at -0.12, or they would vanish inside it.
        return model.Moving(new(-3.8f, 5.5f, 0.1f), Swing.Spin(Vector3.Forward, 1), static s => s
            .Tube(Paint.Iron, new(0, 0, 0.12f), new(0, 0, -0.12f), 1.25f, 10, Paint.DarkSteel)
            .Beam(Paint.Gold, new(-1.15f, 0, -0.15f), new(1.15f, 0, -0.15f), 0.24f).Beam(Paint.Gold, new(0, -1.15f, -0.15f), new(0, 1.15f, -0.15f), 0.24f));
    }
}
