/*
 * Builds the airborne models of the map from a few builders that take size and paint, so common
 * and consul versions share one shape. Each builder starts from Flying, which sets the scale and
 * the idle sway, then sculpts fixed parts into the model's Body and hangs propellers or rotors on
 * the model with Moving. Noses point to positive z, so profiles run from tail to nose and a wing's
 * sweep is subtracted from z. Wings, Fin, Propeller and Rotor draw around their own origin, and
 * the caller places them.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>The ten vehicles of marches, in the order of their templates. A consul's are white and gold.</summary>
public static class Aircraft
{
    private static readonly Paint canopy = new Color(0.45f, 0.8f, 0.98f), navy = Paint.BlueRoof, grey = Paint.Steel * 0.9f;

    /// <summary>
    /// Each read sculpts the models anew. A change to Bomber, Jet or CargoHelicopter also changes
    /// the consul's version, as only name and paint differ; the two airships differ in scale too.
    /// </summary>
    public static MapModel[] All =>
    [
        Bomber("bomber", grey, Paint.Red), Squadron(), CargoHelicopter("transport", Paint.Orange, Paint.White), Jet("scout", navy * 1.2f, Paint.White),
        Airship("siege-airship-big", 1.35f, Paint.Red * 0.85f, Paint.Iron), Airship("siege-airship", 1, Paint.DarkSteel * 1.1f, Paint.Red),
        Bomber("consul-bomber", Paint.White, Paint.Gold), Jet("consul-scout", Paint.White, Paint.Gold),
        CargoHelicopter("consul-transport", Paint.White, Paint.Gold), Helicopter(),
    ];

    /// <summary>It hovers above its line, which would otherwise cut through it.</summary>
    private static MapModel Flying(string name, float scale, float roll = 5) => new(name, scale * 1.15f)
    {
        BodyIdle = Swing.Sway(new(0, 0, roll), 2) with { Shift = static t => Vector3.Up * (1.7f + 0.2f * MathF.Sin(t * MathF.Tau)) },
    };

    private static MapModel Bomber(string name, Paint body, Paint trim) => AddBomber(Flying(name, 1), default, 1, body, trim);

    private static MapModel Squadron()
    {
        // The planes share one Body and so sway as one formation, with less roll than a lone plane
        // because the outer ones lie far from the axis.
        MapModel model = AddBomber(Flying("squadron", 1, roll: 3), new(0, 0.6f, 2.5f), 1.1f, grey, Paint.Gold);
        // At size 0.62 a wingman's nose ends at z = -4.4 + 4.1 * 0.62, about -1.9, well behind the
        // leader's main wings, whose trailing edge meets the body at about 1.8.
        foreach (int side in Solids.BothSides)
            AddBomber(model, new(side * 5.4f, 0, -4.4f), 0.62f, grey, Paint.Red);
        return model;
    }

    /// <summary>
    /// Adds one plane to a model that may already hold others, and returns that same model.
    /// Squadron relies on this by calling it three times.
    /// </summary>
    private static MapModel AddBomber(MapModel model, Vector3 at, float size, Paint body, Paint trim)
    {
        model.Body.At(at, Vector3.Zero, size, s =>
        {
            // Points are radius and z. The nose below begins with this hull's last point, so the
            // colour changes without a step or a gap.
            s.Hull(body, default, 8, new(0, -4.6f), new(0.4f, -4.2f), new(0.9f, -0.5f), new(0.95f, 2), new(0.75f, 3.1f));
            s.Hull(trim, default, 8, new(0.75f, 3.1f), new(0.45f, 3.8f), new(0, 4.1f));
            s.Hull(canopy, new(0, 0.65f, 1.7f), 6, new(0, -1.2f), new(0.55f, -0.3f), new(0.55f, 0.4f), new(0, 1));
            Wings(s, body, trim, span: 5.4f, root: 1.9f, chord: 2.5f, sweep: 0.9f);
            // The tailplane is the same wing, only smaller and set back: its root runs from -3.1
            // to -4.4, just short of the tail at -4.6.
            Wings(s, body, trim, span: 2.1f, root: -3.1f, chord: 1.3f, sweep: 0.6f);
            Fin(s, trim, new(0, 0.2f, -4.4f), 1.9f);
            foreach (int side in Solids.BothSides)
                s.Hull(body * 0.8f, new(side * 2.2f, 0.1f, 0), 6, new(0, -0.6f), new(0.55f, 0.8f), new(0.55f, 2.2f), new(0, 2.7f));
        });
        // Moving parts are not drawn inside the scaled At above, so offset and radius are
        // multiplied by size here. The 2.55 puts the hub just behind the engine's tip at 2.7; move
        // both together.
        foreach (int side in Solids.BothSides)
            model.Moving(at + new Vector3(side * 2.2f, 0.1f, 2.55f) * size, Swing.Spin(Vector3.Forward, 26), s => Propeller(s, 1.2f * size));
        return model;
    }

    private static MapModel Jet(string name, Paint body, Paint trim)
    {
        MapModel model = Flying(name, 0.95f, roll: 10);
        // Body and nose share the ring of radius 0.65 at z = 2. The orange exhaust ends at -3.2
        // with radius 0.5, a little narrower than the body's 0.55 there.
        Sculptor s = model.Body.Hull(body, default, 6, new(0.55f, -3.2f), new(0.75f, -1), new(0.65f, 2)).Hull(trim, default, 6, new(0.65f, 2), new(0, 4.8f));
        s.Hull(canopy, new(0, 0.5f, 1.4f), 6, new(0, -1.2f), new(0.45f, 0), new(0, 1.3f)).Hull(Paint.Orange, default, 6, new(0, -4.9f), new(0.5f, -3.2f));
        // Sweep nearly equals chord, which gives a delta: the leading edge runs from 1.4 back to
        // -2.2, while the trailing edge only goes from -2.6 to -3.6.
        Wings(s, body, trim, span: 3.8f, root: 1.4f, chord: 4, sweep: 3.6f);
        foreach (int side in Solids.BothSides)
            Fin(s, trim, new(side * 0.7f, 0.2f, -3.2f), 1.6f);
        return model;
    }

    private static MapModel CargoHelicopter(string name, Paint body, Paint trim)
    {
        MapModel model = Flying(name, 1, roll: 3);
        Sculptor s = model.Body.Hull(body, default, 8, new(0, -3.8f), new(1.1f, -3.2f), new(1.3f, -1), new(1.3f, 2.4f));
        // The trim band has radius 1.34 against the body's 1.3, so it lies just outside the hull
        // instead of inside it.
        s.Hull(canopy, default, 8, new(1.3f, 2.4f), new(0.9f, 3.4f), new(0, 3.9f)).Hull(trim, default, 8, new(1.34f, -0.6f), new(1.34f, 0.5f));
        s.Box(trim, new(0, 0.8f, -2.7f), new(1.1f, 1.6f, 1.9f), 0.25f).Box(trim, new(0, 1, 2), new(1.1f, 0.8f, 1.6f), 0.25f);
        // The rope ends at -2.6 and the crate's top is at -4.3 + 1.9 = -2.4, so the rope reaches
        // into the crate and no gap shows.
        s.Beam(Paint.Iron, default, new(0, -2.6f, 0), 0.14f).Crate(new(0, -4.3f, 0), 1.9f, 15);
        // The rotors are 4.7 apart but have a radius of 3.3, so their circles overlap; the 0.6
        // between their heights keeps the blades apart. Each sits 0.1 above its pylon, and the
        // hub, which starts 0.2 lower, closes that gap.
        return model.Moving(new(0, 2.5f, -2.7f), Swing.Spin(Vector3.Up, 14), static s => Rotor(s, 3.3f))
            .Moving(new(0, 1.9f, 2), Swing.Spin(Vector3.Up, -14), static s => Rotor(s, 3.3f));
    }

    private static MapModel Helicopter()
    {
        Paint body = Paint.TealRoof * 1.15f;
        MapModel model = Flying("courier", 1.05f);
        Sculptor s = model.Body.Hull(body, default, 8, new(0, -5), new(0.3f, -4.8f), new(0.45f, -1.8f), new(1.3f, -0.6f), new(1.35f, 0.9f));
        s.Hull(canopy, default, 8, new(1.35f, 0.9f), new(0.95f, 2), new(0, 2.5f)).Column(Paint.White, new(0, 1.1f, 0), 0.65f, 0.7f, 6, 0.3f);
        Wings(s, Paint.White, Paint.White, span: 1.3f, root: -3.6f, chord: 0.8f, sweep: 0.2f);
        Fin(s, Paint.White, new(0, 0, -5), 1.5f);
        // A skid on each side and one strut. The strut runs to the middle of the body, so its
        // upper end is hidden in the hull.
        foreach (int side in Solids.BothSides)
            s.Beam(Paint.Iron, new(side * 1.2f, -1.7f, -1.2f), new(side * 1.2f, -1.7f, 1.9f), 0.22f).Beam(Paint.Iron, new(side * 1.2f, -1.7f, 0.2f), new(0, 0, 0.2f), 0.2f);
        return model.Moving(new(0, 1.85f, 0), Swing.Spin(Vector3.Up, 15), static s => Rotor(s, 4.2f));
    }

    private static MapModel Airship(string name, float scale, Paint skin, Paint trim)
    {
        MapModel model = Flying(name, scale, roll: 2);
        var axis = new Vector3(0, 1, 0);
        Sculptor s = model.Body.Hull(skin, axis, 10, new(0, -5.6f), new(1.3f, -4), new(2.1f, -1.5f), new(2.2f, 1.5f), new(1.7f, 3.6f));
        s.Hull(trim, axis, 10, new(1.7f, 3.6f), new(0.9f, 4.7f), new(0, 5.1f)).Hull(Paint.Gold, axis, 10, new(2.2f, -0.4f), new(2.22f, 0.3f));
        s.Box(Paint.Iron, new(0, -2.1f, 0.8f), new(1.8f, 1.3f, 4)).Tube(Paint.Steel, new(0, -1.6f, 2.6f), new(0, -1.8f, 4.8f), 0.28f, 6);
        // Wings has no height of its own, so At lifts it to the hull's axis at y = 1.
        s.At(axis, 0, s => Wings(s, trim, trim, span: 2.9f, root: -2.6f, chord: 2.6f, sweep: 1.8f));
        Fin(s, trim, new(0, 1.4f, -5.4f), 2.6f);
        foreach (int side in Solids.BothSides)
        {
            s.Hull(Paint.Steel, new(side * 2.7f, 0, 0), 6, new(0, -1.3f), new(0.55f, -0.6f), new(0.55f, 0.6f), new(0, 1.1f));
            // The engine's rear tip is at -1.3, so these propellers push. Their radius is fixed,
            // because an airship's size comes from the model's scale.
            model.Moving(new(side * 2.7f, 0, -1.3f), Swing.Spin(Vector3.Forward, 18), static s => Propeller(s, 1.1f));
        }
        return model;
    }

    /// <param name="root">Where the leading edge meets the body.</param>
    /// <param name="sweep">How much further back it lies at the tips.</param>
    private static void Wings(Sculptor s, Paint color, Paint tips, float span, float root, float chord, float sweep)
    {
        // Span is the length of one side. The inner 74 percent has the body's colour and the rest
        // that of the tips. Chord shrinks to 35 percent at the tip: for a bomber 2.5 becomes
        // 0.875, from z = 1 to 0.125.
        foreach (int side in Solids.BothSides)
        {
            s.Plate(color * 1.08f, 0, 0.24f, Front(0), Front(0.74f), Back(0.74f), Back(0));
            s.Plate(tips, 0, 0.24f, Front(0.74f), Front(1), Back(1), Back(0.74f));

            Vector2 Front(float along) => new(side * span * along, root - sweep * along);
            Vector2 Back(float along) => Front(along) - new Vector2(0, chord * (1 - 0.65f * along));
        }
    }

    /// <summary>
    /// The profile has a base of length 1 and is turned to lie along z. Foot is its rear lower
    /// corner and size the length of its base.
    /// </summary>
    private static void Fin(Sculptor s, Paint color, Vector3 foot, float size) => s.At(foot, new Vector3(0, -90, 0), size, s =>
        s.Extrude(color, color, default, 0.12f, new(0, 0), new(-0.1f, 0.9f), new(0.3f, 0.9f), new(1, 0)));

    private static void Propeller(Sculptor s, float radius) => s
        .Beam(Paint.Iron, Vector3.Up * -radius, Vector3.Up * radius, 0.2f).Beam(Paint.Iron, Vector3.Right * -radius, Vector3.Right * radius, 0.2f);

    private static void Rotor(Sculptor s, float radius)
    {
        // The hub reaches 0.2 below the pivot to sink into whatever carries it. Each blade is
        // centred at half the radius, so it starts on the axis and ends at the radius.
        s.Column(Paint.Steel, new(0, -0.2f, 0), 0.3f, 0.45f, 5);
        for (int turn = 0; turn < 360; turn += 120)
            s.At(default, turn, s => s.Box(Paint.Iron, new(0, 0, radius / 2), new(0.42f, 0.08f, radius)));
    }
}
