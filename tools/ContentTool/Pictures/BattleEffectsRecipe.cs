/*
 * Draws the effect pictures and builds the projectile models, gathering them in one ContentFiles.
 * AddSymbol puts a symbol on a dark outline and hands it to AddPicture, which renders a drawing
 * and stores it as a PNG under effects/. Rocket and Shell build upright models around the origin,
 * and Make turns them to fly along z.
 */
using ContentTool.Models;
using Engine;

namespace ContentTool.Pictures;

/// <summary>What a battle's effects need besides smoke and fire: the symbols of buffs, the target marker, and projectiles.</summary>
public sealed class BattleEffectsRecipe : Recipe
{
    /// <summary>Sculptors build upwards; projectiles fly along z.</summary>
    private static readonly Vector3 noseAhead = new(90, 0, 0);

    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        AddSymbol("cross", 64, Shape.Box(0, 0, 46, 16, 3) | Shape.Box(0, 0, 16, 46, 3), new Color(0.35f, 0.95f, 0.45f));
        AddSymbol("shield", 64, Shape.Polygon((0, 24), (20, 17), (18, -8), (0, -25), (-18, -8), (-20, 17)), new Color(1, 0.82f, 0.3f));
        Shape chevron = Shape.Line(9, (-18, 16), (0, 3), (18, 16));
        AddSymbol("chevrons", 64, chevron | chevron.Move(0, -20), new Color(0.45f, 0.75f, 1));
        AddSymbol("dizzy", 64, Shape.Star(0, -2, 5, 24, 12), new Color(1, 0.85f, 0.15f));
        Shape sword = Shape.Polygon((0, 27), (6, 19), (5, -9), (-5, -9), (-6, 19)) | Shape.Box(0, -11, 26, 6, 2) | Shape.Box(0, -19, 6, 14, 2);
        AddSymbol("sword", 64, sword, new Color(1, 0.45f, 0.2f));
        AddPicture("target", 256, Target);
        AddPicture("circle", 256, static d => d.Fill(Shape.Disc(0, 0, 31.5f), Color.White.WithAlpha(0.2f)).Rim(Shape.Disc(0, 0, 31.5f), 1.8f, Color.White));
        new ModelWriter(made, "effect/models/")
            .Add("rocket", static s => s.At(default, noseAhead, 1, Rocket))
            .Add("shell", static s => s.At(default, noseAhead, 1, Shell))
            .Thing("marker", Primitives.Plane());
        return made;

        // The dark copy, 5 larger all round, must be filled first to remain as an outline. The
        // picture reaches 32 from its middle, so a symbol may reach 27, as the sword's tip does.
        void AddSymbol(string name, int size, Shape shape, Color color) =>
            AddPicture(name, size, d => d.Fill(shape.Grow(5), Paint.Ink.WithAlpha(0.85f)).Fill(shape, Color.Lerp(color, Color.White, 0.4f), color));

        void AddPicture(string name, int size, Action<Drawing> draw)
        {
            // The scale makes a picture 64 units wide whatever its size: at 256 pixels a unit is 4
            // pixels.
            var drawing = new Drawing(size, size, size / 64f);
            draw(drawing);
            var canvas = new Canvas(size, size);
            canvas.Add(drawing, 0, 0, around: 0);
            made.Add("effects/" + name, ".png", canvas.ToPng());
        }
    }

    private static void Target(Drawing d)
    {
        Shape area = Shape.Disc(0, 0, 31.5f);
        // As - binds tighter than |, the disc would be cut from the upright bar only without the
        // parentheses. Four ticks remain, from 23 to 31.5.
        Shape ticks = (Shape.Box(0, 0, 63, 1.4f) | Shape.Box(0, 0, 1.4f, 63)) - Shape.Disc(0, 0, 23);
        d.Fill(area, Color.White.WithAlpha(0.18f)).Rim(area, 1.4f, Color.White).Fill(ticks, Color.White).Rim(Shape.Disc(0, 0, 5), 1.2f, Color.White);
    }

    /// <summary>
    /// The nose starts at 0.12, below the column's top at 0.15, and is already wider than the
    /// column there, so it hides the flat top.
    /// </summary>
    private static void Rocket(Sculptor s) => s
        .Column(Paint.White, new(0, -0.35f, 0), 0.07f, 0.5f, sides: 8)
        .Lathe(Paint.Red, new(0, 0.12f, 0), 8, new(0.07f, 0), new(0.1f, 0.07f), new(0, 0.3f))
        .Box(Paint.Iron, new(0, -0.38f, 0), new(0.34f, 0.15f, 0.02f))
        .Box(Paint.Iron, new(0, -0.38f, 0), new(0.02f, 0.15f, 0.34f));

    /// <summary>
    /// A radius of 0 at both ends closes the shape, so it needs no separate bottom.
    /// </summary>
    private static void Shell(Sculptor s) => s.Lathe(Paint.LitGlass, new(0, -0.2f, 0), 8, new(0, 0), new(0.1f, 0.02f), new(0.1f, 0.25f), new(0, 0.48f));
}
