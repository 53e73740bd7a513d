/*
 * Adds each sprite to the sheet under a name, with a lambda that draws it from shapes. A hero is
 * built in layers: Face draws shoulders, collar and head, then Commander, Mechanic or Medic puts
 * headgear over that head, so Face must run first. The two troop towers share Tower, and the
 * snipers reuse BattleIcons.Soldier. The origin is the middle of the picture with y pointing up,
 * and what is drawn later covers what came before.
 */
using Engine;
using static ContentTool.Pictures.Icons;

namespace ContentTool.Pictures;

/// <summary>The sprites of a battle of armies: heroes, the kinds of troops that only armies have, and the arrow of an attack.</summary>
public static class ArmyIcons
{
    private static readonly Color blue = new(0.3f, 0.54f, 0.9f), red = new(0.88f, 0.28f, 0.22f);
    private static readonly Color fair = new(0.98f, 0.78f, 0.6f), tanned = new(0.82f, 0.58f, 0.4f);

    public static void AddTo(SpriteSheet sheet)
    {
        sheet.Add("hero-general", 96, Space, static d => Commander(Face(d, blue, fair), blue, Paint.White));
        // The disc of radius 3.8 hides the right eye, which Face draws at (5, 1) with radius 1.7,
        // and the line through it makes the strap. Both must follow Commander, on top of the
        // finished head.
        sheet.Add("hero-warlord", 96, Space, static d => Commander(Face(d, red, tanned), red.Lit(0.6f), Paint.Iron)
            .Fill(Shape.Disc(5, 1, 3.8f) | Shape.Line(1.2f, (-11, 6), (5, 2), (11, -1)), Paint.Iron));
        sheet.Add("hero-engineer", 96, Space, static d => Mechanic(Face(d, blue, tanned), Paint.Gold));
        sheet.Add("hero-armourer", 96, Space, static d => Mechanic(Face(d, red, fair), Paint.DarkSteel));
        sheet.Add("hero-doctor", 96, Space, static d => Medic(Face(d, blue, fair), Paint.Rust));
        sheet.Add("hero-surgeon", 96, Space, static d => Medic(Face(d, red, tanned), Paint.Iron));
        sheet.Add("card-snipers", 48, Space, static d =>
        {
            BattleIcons.Soldier(d, Paint.Olive, Paint.DarkOlive);
            // Turn works about the origin, so the rifle is tilted first and moved down afterwards;
            // the other order would swing it sideways.
            Toy(d, (Shape.Line(3, (-27, 0), (31, 2)) | Shape.Line(5, (-8, 6), (6, 6))).Turn(20).Move(0, -18), Paint.Steel, Paint.Iron);
        });
        sheet.Add("card-tower", 48, Space, static d =>
            Tower(d, Shape.Line(4, (-12, -26), (-8, 0), (12, -26), (8, 0), (-12, -26)), Paint.Wood, barrel: 3));
        sheet.Add("card-cannon", 48, Space, static d => Tower(d, Shape.Polygon((-14, -27), (-10, 2), (10, 2), (14, -27)), Paint.Stone, barrel: 7));
        sheet.Add("chevron", 48, Space, static d => Toy(d, Shape.Polygon((-18, 22), (22, 0), (-18, -22), (-7, 0)).Grow(2), Color.White, Color.White));
    }

    private static Drawing Face(Drawing d, Color uniform, Color skin)
    {
        // The second box cuts the rounded shoulders off flat at y = -30; the first alone would
        // reach down to -49.
        Toy(d, Shape.Box(0, -30, 52, 38, 15) & Shape.Box(0, 0, 64, 60), uniform, uniform.Lit(0.6f));
        d.Fill(Shape.Box(-18, -15, 11, 3.5f, 1.5f).Turn(4) | Shape.Box(18, -15, 11, 3.5f, 1.5f).Turn(-4), Paint.Gold)
            .Fill(Shape.Polygon((-7, -11), (0, -22), (7, -11)), Paint.White);
        Toy(d, Shape.Box(0, 0, 25, 27, 11), skin, skin.Lit(0.9f));
        return d.Fill(Shape.Disc(-5, 1, 1.7f) | Shape.Disc(5, 1, 1.7f), Paint.Iron).Fill(Shape.Arc(0, -3, 5.5f, 235, 305, 1.2f), Paint.Rust);
    }

    private static Drawing Commander(Drawing d, Color cap, Color moustache)
    {
        Toy(d, Shape.Polygon((-13, 10), (-18, 20), (0, 26), (18, 20), (13, 10)).Grow(1), cap, cap.Lit(0.7f));
        return d.Fill(Shape.Box(0, 8.5f, 29, 5, 2.5f), Paint.Iron).Fill(Shape.Star(0, 18, 5, 5, 2.2f), Paint.Gold)
            .Fill(Shape.Line(3, (-7, -6.5f), (0, -4), (7, -6.5f)), moustache);
    }

    private static void Mechanic(Drawing d, Color helmet)
    {
        Toy(d, (Shape.Disc(0, 9, 15.5f) & Shape.Box(0, 19, 40, 22)) | Shape.Box(0, 8.5f, 35, 3.6f, 1.8f), helmet, helmet.Lit(0.75f));
        d.Fill(Shape.Disc(-5.5f, 15, 5) | Shape.Disc(5.5f, 15, 5), Paint.Iron)
            .Fill(Shape.Disc(-5.5f, 15, 3.4f) | Shape.Disc(5.5f, 15, 3.4f), Color.White, blue);
    }

    private static void Medic(Drawing d, Color hair)
    {
        // Subtracting the inner box opens the hair below y = 6.5 for the face, and the last box
        // ends the sides at y = -10.
        d.Fill((Shape.Box(0, 2, 33, 30, 13) - Shape.Box(0, -7, 22, 27, 7)) & Shape.Box(0, 4, 40, 28), hair, hair.Lit(0.8f));
        Toy(d, Shape.Polygon((-11, 12), (-13, 24), (13, 24), (11, 12)).Grow(1), Color.White, Paint.PlasterShade);
        d.Fill(Shape.Box(0, 18, 9, 3) | Shape.Box(0, 18, 3, 9), Paint.Green);
    }

    private static void Tower(Drawing d, Shape stand, Color material, float barrel)
    {
        Toy(d, stand, material, material.Lit(0.7f));
        Toy(d, Shape.Line(barrel, (0, 14), (26, 19)), Paint.Steel, Paint.Iron);
        // These boxes come last to hide the barrel's rear end at x = 0 and the top of the stand at
        // y = 0 or 2, so that the parts look joined.
        Toy(d, Shape.Box(0, 3, 34, 8, 2) | Shape.Box(-1, 13, 20, 14, 4), blue, blue.Lit(0.65f));
    }
}
