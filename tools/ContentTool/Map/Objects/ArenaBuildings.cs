/*
 * Sculpts the arena's four structures: a gate, its ruin, the centre and a station. The gates share
 * GateYard and the places of their pylons, so that one can stand for the other, and Pylon serves
 * the centre as well. Fixed parts go into Body, while the scanning bar, the floating crystal and
 * the dish are added with Moving. Entrances look to negative z.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>Pictures 500 to 503: white metal and blue light, unlike anything in the shared world.</summary>
public static class ArenaBuildings
{
    private static readonly Paint metal = Paint.Snow, frame = Paint.Haze, light = new Color(0.3f, 0.85f, 1);

    public static MapModel[] All => [Gate(), BrokenGate(), Center(), Station()];

    private static MapModel Gate()
    {
        MapModel model = GateYard("gate");
        // The beam reaches 4.5 to each side, past the pylons' inner faces, so its ends are buried
        // in them. The gold plate stands 0.05 out of its front.
        Sculptor s = model.Body.Box(metal, new(0, 8, 0), new(9, 1.7f, 2.8f), 0.3f, frame).Box(Paint.Gold, new(0, 8.4f, -1.3f), new(2.2f, 0.9f, 0.3f));
        // The crystal's foot is the pylon's height plus its cap of 0.6: 10.5 + 0.6 = 11.1.
        foreach (int side in Solids.BothSides)
            Pylon(s, new(side * 5.6f, 0, 0), 10.5f).Crystal(light, new(side * 5.6f, 11.1f, 0), default, 1.7f);
        // Five bars from x = -2.9 to 2.9, as high as the underside of the beam at 8.
        for (int i = -2; i <= 2; i++)
            s.Column(light, new(i * 1.45f, 0, 0), 0.28f, 8, 5);
        return model.Moving(new(0, 4, 0), Swing.None.Bobbing(3.2f, 2), static s => s.Box(Paint.White, default, new(7.8f, 0.3f, 0.7f)));
    }

    private static MapModel BrokenGate()
    {
        MapModel model = GateYard("gate-broken");
        Sculptor s = model.Body;
        Pylon(s, new(-5.6f, 0, 0), 7).Boulder(Paint.Iron, new(-5.6f, 7.4f, 0), new(2.6f, 1.6f, 2.4f), 20);
        s.Box(metal * 0.75f, new(5.6f, 0, 0), new(4.2f, 2.8f, 4.2f), 0.2f, Paint.Iron).Boulder(metal * 0.7f, new(6, 2.8f, 0.5f), new(2.6f, 2, 2.4f), 40);
        s.At(new(-0.8f, 2.2f, 0.4f), new Vector3(8, 12, -32), 1, static s => s.Block(metal * 0.8f, default, new(8, 1.6f, 2.6f), 0.3f, frame));
        // Place, size and turn come from the index, not from chance, so the rubble is the same in
        // each build. Stone 4 has 4 % 3 = 1: distance times 1.05, size times 1.1, turned by 188.
        foreach ((int i, Vector3 place) in Masonry.Circle(7, 5, 10).Index())
            s.Boulder(i % 2 == 0 ? metal * 0.75f : frame, place * (0.8f + i % 3 * 0.25f), new Vector3(1.6f, 1.1f, 1.3f) * (0.8f + i % 3 * 0.3f), i * 47);
        return model;
    }

    private static MapModel GateYard(string name) => new MapModel(name, 1.4f).Yard(Paint.Steel, 9.8f).Patch(frame, 0, 0, 6.4f, 18.4f);

    /// <summary>
    /// The shaft narrows by 0.65 on each side, to about 3.3 at the height of the light band, so the
    /// band's width of 3.5 lets it stand out at any height of pylon.
    /// </summary>
    private static Sculptor Pylon(Sculptor s, Vector3 foot, float height) => s
        .Box(frame, foot, new(5, 1.2f, 5), 0.3f).Box(metal, foot, new(4.2f, height, 4.2f), 0.65f)
        .Box(light, foot + Vector3.Up * (height * 0.68f), new(3.5f, 0.5f, 3.5f)).Box(frame, foot + Vector3.Up * height, new(3.5f, 0.6f, 3.5f));

    private static MapModel Center()
    {
        MapModel model = new MapModel("arena-center", 1.55f).Yard(Paint.Steel, 14, 2);
        Sculptor s = model.Body;
        // Three steps of 1.1 end at 3.3, where the gold disc begins.
        for (int step = 0; step < 3; step++)
            s.Column(frame, new(0, step * 1.1f, 0), 10.4f - step * 2.5f, 1.1f, 8, 9.8f - step * 2.5f, metal * (0.88f + step * 0.05f));
        s.Column(Paint.Gold, new(0, 3.3f, 0), 3.4f, 0.6f, 12, 3, light);
        for (int turn = 0; turn < 360; turn += 90)
        {
            // At scale 0.7 a pylon of 9 with its cap is (9 + 0.6) * 0.7 = 6.72 high, hence the
            // crystal at 6.7. The gold limb starts 0.2 below the end of the metal one to hide the
            // joint.
            s.At(default, turn, static s => s
                .At(new(0, 0, -10.6f), Vector3.Zero, 0.7f, static s => Pylon(s, default, 9)).Crystal(light, new(0, 6.7f, -10.6f), default, 1.4f)
                .Limb(metal, new(0, 2.6f, -4.6f), new(0, 7, -5.4f), 1, 0.75f, 4).Limb(Paint.Gold, new(0, 6.8f, -5.4f), new(0, 10.4f, -3.6f), 0.8f, 0, 4));
        }
        model.Moving(new(0, 10, 0), Swing.Spin(Vector3.Up, 1).Bobbing(0.5f, 2), static s =>
        {
            Vector3[] girdle = Masonry.Circle(6, 2.7f);
            for (int i = 0; i < girdle.Length; i++)
            {
                Vector3 next = girdle[(i + 1) % girdle.Length];
                // The lower face takes its rim points in reverse, because its tip lies on the
                // other side; otherwise one half would face inwards. Six sides let the two upper
                // shades alternate all the way round.
                s.Face(light * (i % 2 == 0 ? 1 : 0.85f), next, Vector3.Up * 5.4f, girdle[i]).Face(light * 0.8f, girdle[i], Vector3.Up * -4.6f, next);
            }
        });
        return model;
    }

    private static MapModel Station()
    {
        MapModel model = new MapModel("arena-station", 1.4f).Yard(Paint.Steel, 9.6f);
        Sculptor s = model.Body.Column(frame, new(0.6f, 0, 0.6f), 6, 1, 8, 5.7f).Column(metal, new(0.6f, 1, 0.6f), 5, 2.6f, 8, 4.6f);
        s.Column(light, new(0.6f, 3.6f, 0.6f), 4.3f, 0.7f, 8).Dome(metal, new(0.6f, 4.3f, 0.6f), 4.6f, 8, 3, 2.6f);
        s.Gatehouse(metal * 0.95f, frame, Paint.Night, new(0.6f, 0, -5.2f), 3.6f, 3);
        foreach (float z in (float[])[-3.6f, 0, 3.6f])
            s.Column(metal, new(-6.8f, 0, z), 1.3f, 3, 8).Column(Paint.Orange, new(-6.8f, 1.8f, z), 1.35f, 0.5f, 8).Dome(frame, new(-6.8f, 3, z), 1.3f, 8, 2, 0.7f);
        // Only the first moving part of the city's radar is borrowed, for its shape; it gets a
        // spin of its own here. First throws if the radar has no moving part.
        City.MovingPart dish = new City.Buildings.Radar().MovingParts.First();
        return model.Moving(new(0.6f, 6.7f, 0.6f), Swing.Spin(Vector3.Up, 1), s => s.At(default, Vector3.Zero, 1.4f, dish.Build));
    }
}
