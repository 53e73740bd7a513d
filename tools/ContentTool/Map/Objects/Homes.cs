/*
 * Builds the players' homes, each by one method that lays a yard, sculpts into the model's Body
 * and mostly ends with a flag. City buildings are reused inside the outpost and the citadel;
 * Palisade, Watchtower, OnionDome and Tent are pieces drawn around their own origin and placed
 * with At. Gates and doors look to negative z. Heights are stacked by hand, so a change to one
 * part means moving what stands on it, flags included.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Map.Objects;

/// <summary>Pictures 100 to 105: where players live. Each rank has a silhouette and a roof colour of its own.</summary>
public static class Homes
{
    private static readonly Paint paving = Paint.PlasterShade, cherry = new Color(0.98f, 0.66f, 0.74f);

    public static MapModel[] All => [Outpost(), Castle(), Citadel(), Palace(), Pagoda(), Camp()];

    private static MapModel Outpost()
    {
        MapModel model = new MapModel("outpost").Yard(Paint.Sand * 0.94f, 6.8f).Patch(Paint.Earth, 0.4f, -3.8f, 1.8f, 5.4f);
        Sculptor s = model.Body;
        s.Hall(Paint.Plaster, Paint.RedRoof, new(0.8f, 0, 1.6f), new(5.6f, 3.7f, 4.2f)).Box(Paint.Brick, new(2.2f, 4.2f, 1.9f), new(0.6f, 2, 0.6f));
        s.At(new(-3.3f, 0, -2.2f), 90, new City.Buildings.House(13).Build).Tree(Paint.Leaf, 4, -3.2f).Crate(new(2.4f, 0, -1.9f), 0.9f, 20);
        Palisade(s, 5.9f);
        s.At(new(-3.9f, 0, 3.7f), 0, Watchtower);
        // The flag shares the watchtower's x and z, and starts at 7.4, just inside the roof, whose
        // peak is at 6.2 + 1.4 = 7.6.
        return model.Flag(new(-3.9f, 7.4f, 3.7f), 2.2f, Paint.Red);
    }

    private static void Palisade(Sculptor s, float half)
    {
        for (int turn = 0; turn < 360; turn += 90)
        {
            // Only the unturned side, at negative z, has a gate; the path in Outpost leads there.
            bool hasGate = turn == 0;
            s.At(default, turn, s =>
            {
                // Posts are half / 6 apart and run from -half to one step short of +half. The
                // missing corner is the first post of the neighbouring side, so no corner gets
                // two.
                for (int i = 0; i < 12; i++)
                {
                    // Leaving out posts 6 and 7 opens the wall between about -1 and 2 for a half
                    // of 5.9. Shade repeats every three posts and height every two, so the row
                    // looks uneven yet is the same in each build.
                    if (!hasGate || i is < 6 or > 7)
                        s.Box(Paint.Wood * (0.95f + i % 3 * 0.09f), new(-half + i * half / 6, 0, -half), new(0.92f, 1.25f + i % 2 * 0.25f, 0.5f), 0.14f);
                }
            });
        }
    }

    private static void Watchtower(Sculptor s)
    {
        // Legs start 1.3 times further out than they end, so the tower narrows upwards. They carry
        // the roof at 6.2, which leaves 1.1 open above the platform's rail.
        foreach (Vector3 corner in Masonry.Corners(0.85f))
            s.Beam(Paint.DarkWood, corner * 1.3f, corner + Vector3.Up * 6.2f, 0.28f);
        s.Beam(Paint.Wood, new(-1.05f, 0.8f, -1.05f), new(-0.9f, 4, 0.9f), 0.2f).Beam(Paint.Wood, new(1.05f, 0.8f, -1.05f), new(-0.9f, 4, -0.9f), 0.2f);
        s.Box(Paint.Wood, new(0, 4.2f, 0), new(2.4f, 0.9f, 2.4f)).Hip(Paint.RedRoof, new(0, 6.2f, 0), new(3, 1.4f, 3));
    }

    private static MapModel Castle()
    {
        MapModel model = new MapModel("castle").Yard(paving, 7);
        // Walls and towers use the same corners, so each tower covers the joint of two walls. The
        // citadel does likewise with 5.9.
        Sculptor s = model.Body.Enclosure(Paint.Stone, Masonry.Corners(5.2f), 1.9f);
        foreach (Vector3 corner in Masonry.Corners(5.2f))
            s.RoundTower(Paint.Stone, Paint.OrangeRoof, corner, 1.1f, 3.3f);
        s.Gatehouse(Paint.Stone, Paint.OrangeRoof, Paint.DarkWood, new(0.3f, 0, -5.2f), 3, 2.8f);
        s.Hall(Paint.Plaster, Paint.OrangeRoof, new(0.9f, 0, 0.9f), new(5.6f, 5.2f, 4.4f));
        s.SquareTower(Paint.Plaster, Paint.OrangeRoof, new(-2.3f, 0, 2.2f), 2.8f, 7.8f);
        return model.Flag(new(-2.3f, 9.9f, 2.2f), 2, Paint.Red);
    }

    private static MapModel Citadel()
    {
        // The headquarters is raised by 0.9, the height of the stone base that is sculpted below
        // it.
        MapModel model = new MapModel("citadel").Yard(paving, 7.4f).Add(new City.Buildings.Headquarters(), new(0.2f, 0.9f, 0.9f), 0.72f);
        Sculptor s = model.Body.Enclosure(Paint.Stone, Masonry.Corners(5.9f), 1.7f).Box(Paint.Stone, new(0.2f, 0, 0.9f), new(11, 0.9f, 8.4f));
        foreach (Vector3 corner in Masonry.Corners(5.9f))
            s.RoundTower(Paint.Stone, Paint.TealRoof, corner, 1.05f, 3.2f);
        s.Gatehouse(Paint.Stone, Paint.TealRoof, Paint.DarkWood, new(0.2f, 0, -5.9f), 3, 2.3f);
        return model.Flag(new(-5.9f, 5.2f, 5.9f), 2, Paint.Red).Flag(new(5.9f, 5.2f, -5.9f), 2, Paint.Red);
    }

    private static MapModel Palace()
    {
        MapModel model = new MapModel("palace").Yard(Paint.Plaster, 7.4f).Patch(Paint.Red, 0, -5.4f, 1.8f, 3.8f);
        Sculptor s = model.Body.Box(Paint.White, new(0, 0, 0.6f), new(11.6f, 0.7f, 9.6f), 0.2f);
        s.Box(Paint.White, new(0, 0.7f, 0.8f), new(7.6f, 4, 6.4f)).Box(Paint.Gold, new(0, 4.7f, 0.8f), new(8, 0.35f, 6.8f), 0, Paint.Plaster);
        // Two rows of windows on the box above; foot, width and depth must match it. The upper row
        // ends at 2.5 + 1.2 = 3.7, below the wall's top at 4.
        s.Windows(Paint.BlueRoof, new(0, 0.7f, 0.8f), 7.6f, 6.4f, 0.8f, 1.2f).Windows(Paint.BlueRoof, new(0, 0.7f, 0.8f), 7.6f, 6.4f, 2.5f, 1.2f);
        // The drum starts at 5, just inside the gold cornice, and ends at 6.3, where the dome's
        // foot is.
        s.Gatehouse(Paint.White, Paint.Gold, Paint.Red, new(0, 0.7f, -2.8f), 3, 3.2f).Column(Paint.White, new(0, 5, 0.8f), 2.2f, 1.3f, 10);
        OnionDome(s, new(0, 6.3f, 0.8f), 2.5f);
        foreach (Vector3 corner in Masonry.Corners(5.2f))
        {
            s.Column(Paint.White, corner, 0.85f, 5, 8, 0.65f).Column(Paint.BlueRoof, corner + Vector3.Up * 3.6f, 0.95f, 0.35f, 8);
            OnionDome(s, corner + Vector3.Up * 5, 0.95f);
        }
        return model.Flag(new(0, 10.4f, 0.8f), 2, Paint.Blue);
    }

    /// <summary>
    /// The profile is drawn for a radius of 1 at its widest and scaled by At, so height follows:
    /// 1.8 times the radius. The large dome thus peaks at 6.3 + 4.5 = 10.8, and the flag starts
    /// within it at 10.4.
    /// </summary>
    private static void OnionDome(Sculptor s, Vector3 foot, float radius) => s.At(foot, Vector3.Zero, radius, static s =>
        s.Lathe(Paint.Gold * 1.05f, default, 10, new(0.8f, 0), new(1, 0.4f), new(0.85f, 0.85f), new(0.3f, 1.3f), new(0, 1.8f)));

    private static MapModel Pagoda()
    {
        MapModel model = new MapModel("pagoda").Yard(Paint.Plaster, 7, 2.6f).Patch(Paint.Stone, 0.6f, -4.6f, 1.8f, 4);
        Sculptor s = model.Body.Box(Paint.Stone, new(0.6f, 0, 0.6f), new(7.8f, 0.9f, 7.8f), 0.3f);
        for (int tier = 0; tier < 4; tier++)
        {
            // Widths go 5.4, 4.35, 3.3, 2.25, and floors rise by 2.35 from the base's 0.9.
            float width = 5.4f - tier * 1.05f;
            var floor = new Vector3(0.6f, 0.9f + tier * 2.35f, 0.6f);
            s.Box(Paint.Red, floor, new(width, 2.35f, width)).Windows(Paint.LitGlass, floor, width, width, 0.35f, 1);
            s.Box(Paint.Gold, floor + Vector3.Up * 1.6f, new(width + 2.5f, 0.14f, width + 2.5f));
            // The roof narrows by 1.6 on each side: the lowest from 7.8 to 4.6, still wider than
            // the next floor's 4.35. Its top is at 2.49, so it overlaps that floor by 0.14 and
            // leaves no slit.
            s.Box(Paint.TealRoof * 0.85f, floor + Vector3.Up * 1.74f, new(width + 2.4f, 0.75f, width + 2.4f), 1.6f);
        }
        // The spire starts at 0.9 + 4 * 2.35 = 10.3, slightly inside the top roof.
        s.Column(Paint.Gold, new(0.6f, 10.3f, 0.6f), 0.55f, 2.4f, 6, 0);
        foreach (int side in Solids.BothSides)
            s.Column(Paint.Red, new(0.6f + side * 1.2f, 0, -5.6f), 0.22f, 2.5f, 6);
        s.Box(Paint.Iron, new(0.6f, 2.5f, -5.6f), new(3.8f, 0.3f, 0.5f)).Box(Paint.Red, new(0.6f, 1.8f, -5.6f), new(3, 0.25f, 0.3f));
        s.Tree(cherry, -4.8f, -3.4f, 1.5f).Tree(cherry * 0.95f, -5, 3, 1.8f).Tree(cherry, 5, -3.8f, 1.4f);
        return model;
    }

    private static MapModel Camp()
    {
        MapModel model = new MapModel("camp").Yard(Paint.Earth * 1.15f, 6.6f, 2.5f);
        Sculptor s = model.Body;
        s.Column(Paint.Plaster, new(2, 0, 2.2f), 2.6f, 1.9f, 8).Column(Paint.Olive * 1.1f, new(2, 1.9f, 2.2f), 3, 2.3f, 8, 0);
        // The tent has eight sides, so half a step of 22.5 turns the door onto a flat side instead
        // of a corner. That side is 2.6 * cos 22.5 = 2.4 from the middle, which leaves half of the
        // door's thickness outside.
        s.At(new(2, 0, 2.2f), 22.5f, static s => s.Box(Paint.DarkWood, new(0, 0, -2.4f), new(1.2f, 1.7f, 0.2f)));
        s.At(new(-3.3f, 0, 2), 10, Tent).At(new(2.9f, 0, -3.2f), 80, Tent);
        s.Crate(new(-4.2f, 0, -2), 1.1f, 10).Crate(new(-3.9f, 0, -3.2f), 0.8f, 40).Column(Paint.DarkStone, new(-1.3f, 0, -2), 0.95f, 0.3f, 7);
        // The fire's pivot is the top of the hearth at 0.3, so the flames sway about their foot.
        // The paler flame is set towards the front to show beside the orange one.
        model.Moving(new(-1.3f, 0.3f, -2), Swing.Sway(new(9, 40, 7), 9), static s => s
            .Column(Paint.Orange, default, 0.62f, 1.4f, 5, 0).Column(Paint.LitGlass, new(-0.25f, 0, -0.25f), 0.4f, 0.95f, 5, 0));
        return model.Flag(new(2, 4, 2.2f), 3, Paint.Red, 1.2f);
    }

    /// <summary>
    /// The dark triangle is extruded 0.1 longer than the canvas, so it shows at the ends as an
    /// opening while the rest stays hidden inside.
    /// </summary>
    private static void Tent(Sculptor s) => s
        .Extrude(Paint.Olive * 1.1f, Paint.Olive, default, 3.6f, new(-1.6f, 0), new(-1.3f, 1), new(0, 2.2f), new(1.3f, 1), new(1.6f, 0))
        .Extrude(Paint.Iron, Paint.Iron, default, 3.7f, new(-0.6f, 0), new(0, 1.5f), new(0.6f, 0));
}
