/*
 * Draws the small signs of the map's labels and adds them to the recipe under fixed ids. The signs
 * are shapes joined with |, cut with - and limited to a few simple parts; Medal and Bubble lay
 * them on a coloured ground, and Rank draws chevrons instead. Sign gives them one look, also for
 * the guild totems. In the shape expressions - binds tighter than |, so a cut applies to the part
 * just before it unless brackets say otherwise.
 */
using ContentTool.Pictures;
using ContentTool.Tables;
using Engine;

namespace ContentTool.Map.Labels;

/// <summary>Offices, titles, ranks and bubbles, drawn in a square from -32 to 32.</summary>
internal static class LabelIcons
{
    private const string Folder = LabelsRecipe.Folder;
    private const int Size = 32;

    private static readonly Color violet = new(0.5f, 0.27f, 0.66f);

    public static Shape Crown => Shape.Polygon((-15, -12), (-19, 11), (-8, 2), (0, 16), (8, 2), (19, 11), (15, -12)).Grow(1);

    public static Shape Star => Shape.Star(0, -1, 5, 18, 8).Grow(1);

    /// <summary>
    /// The sword stands upright around the origin, so turning it by 42 degrees either way crosses
    /// the two blades.
    /// </summary>
    public static Shape Swords => Sword.Turn(42) | Sword.Turn(-42);

    /// <summary>
    /// The gate is cut from the wall alone and the two notches from the top alone. The top is 28
    /// wide, so notches of 4.5 at -5.5 and 5.5 leave three merlons, each a little over 6 wide.
    /// </summary>
    public static Shape Tower =>
        Shape.Polygon((-12, -17), (-9, 5), (9, 5), (12, -17))
        - Shape.Box(0, -16, 8, 16, 4)
        | Shape.Box(0, 10, 28, 14) - Shape.Box(-5.5f, 17, 4.5f, 11) - Shape.Box(5.5f, 17, 4.5f, 11);

    private static Shape Sword =>
        Shape.Polygon((-3, -9), (-3, 17), (0, 23), (3, 17), (3, -9)) | Shape.Line(4, (-7, -9), (7, -9)) | Shape.Line(4, (0, -9), (0, -19));

    /// <summary>
    /// The brackets let the eyes and slits cut head and jaw alike. The slits reach down to -19,
    /// past the jaw's edge at -17.5, so they are open below.
    /// </summary>
    private static Shape Skull =>
        (Shape.Disc(0, 4, 15) | Shape.Box(0, -11, 17, 13, 3))
        - Shape.Disc(-6, 2, 4.4f) - Shape.Disc(6, 2, 4.4f) - Shape.Box(-3, -15, 2, 8) - Shape.Box(3, -15, 2, 8);

    /// <summary>
    /// The hole leaves a ring 5.5 thick. The shaft starts at y = 2, inside the ring, whose lowest
    /// point is 1, so the two are joined.
    /// </summary>
    private static Shape Key =>
        Shape.Disc(0, 10, 9) - Shape.Disc(0, 10, 3.5f) | Shape.Line(5, (0, 2), (0, -17), (7, -17)) | Shape.Line(5, (0, -9), (6, -9));

    private static Shape Pennant => Shape.Line(4, (-10, -17), (-10, 17)) | Shape.Polygon((-10, 17), (17, 8), (-10, -2));

    private static Shape Pick => (Shape.Arc(0, -12, 26, 48, 132, 6) | Shape.Line(5, (0, 16), (0, -18))).Turn(-35);

    /// <summary>
    /// Openings 5.5 wide, set 9 apart, leave bars of 3.5 between them.
    /// </summary>
    private static Shape Bars =>
        Shape.Box(0, 0, 32, 32, 4) - Shape.Box(-9, 0, 5.5f, 24) - Shape.Box(0, 0, 5.5f, 24) - Shape.Box(9, 0, 5.5f, 24);

    public static void AddTo(LabelsRecipe recipe)
    {
        Shape[] offices = [Crown, Swords, Key];
        for (int i = 0; i < offices.Length; i++)
        {
            // A for loop has a single i for all its turns, so a lambda that runs later would see
            // its last value. This local is new in each turn.
            Shape sign = offices[i];
            recipe.Add($"{Folder}office-{i + 1}", Size, d => Medal(d, Paint.Gold, violet, sign));
        }
        recipe.Add(Folder + "guild-office-1", Size, static d => Medal(d, Paint.Gold, Paint.TealRoof, Pennant));
        recipe.Add(Folder + "fort-title-1", Size, static d => Medal(d, Paint.Steel, Paint.Rust, Tower));
        recipe.Add(Folder + "rebels", 44, static d => Medal(d, Paint.Steel, Paint.Red * 0.75f, Skull));
        recipe.Add(Folder + "contested", 44, static d => Medal(d, Paint.Gold, Paint.Dusk, Swords));
        recipe.Add(Folder + "attacked", Size, static d => Medal(d, Paint.Plaster, Paint.Green, Shape.Line(7, (-12, 0), (-4, -9), (13, 10))));
        for (int rank = 1; rank <= SampleLabels.RankCount; rank++)
        {
            // Copied for the same reason as the sign above: rank goes on changing.
            int chevrons = rank;
            recipe.Add($"Icon/WorldMap/MilitaryRank/rank_{rank}", Size, d => Rank(d, chevrons));
        }
        AddBubble("gatherer-own", Paint.Green, Pick);
        AddBubble("gatherer-mate", Paint.Blue, Pick);
        AddBubble("gatherer-other", Paint.Red, Pick);
        AddBubble("prisoners", Paint.DarkSteel, Bars);
        AddBubble("prisoners-ransom", Paint.Orange, Bars);
        recipe.Add(Folder + "side-0", 40, static d => Medal(d, Paint.Plaster, Paint.GreyRoof, Pennant));
        recipe.Add(Folder + "side-1", 40, static d => Medal(d, Paint.Plaster, Paint.TealRoof, Pennant));
        recipe.Add(Folder + "side-2", 40, static d => Medal(d, Paint.Plaster, Paint.Orange, Pennant));

        void AddBubble(string name, Color color, Shape sign) => recipe.Add(Folder + name, 40, d => Bubble(d, color, sign));
    }

    /// <summary>
    /// Each fill covers part of the one before: ink to radius 31, the rim to 29, the face to 24.5.
    /// That leaves a rim 4.5 wide, and all of it fits the half side of 32.
    /// </summary>
    private static void Medal(Drawing d, Color rim, Color face, Shape sign)
    {
        Shape disc = Shape.Disc(0, 0, 29);
        d.Fill(disc.Grow(2), Paint.Ink.WithAlpha(0.8f)).Fill(disc, rim, rim.Lit(0.78f), 2)
            .Fill(disc.Grow(-4.5f), face.Lit(1.1f), face.Lit(0.75f));
        Sign(d, sign);
    }

    private static void Bubble(Drawing d, Color color, Shape sign)
    {
        // The tail belongs to the outline only, so the coloured face stays round. The disc's
        // centre is at y = 5, and the sign is moved up by as much.
        Shape disc = Shape.Disc(0, 5, 24), outline = disc | Shape.Polygon((-9, -14), (9, -14), (0, -29));
        d.Fill(outline.Grow(1.8f), Paint.Ink.WithAlpha(0.7f)).Fill(outline, Paint.White, Paint.PlasterShade)
            .Fill(disc.Grow(-3.5f), color.Lit(1.1f), color.Lit(0.78f));
        Sign(d, sign.Scale(0.78f).Move(0, 5));
    }

    private static void Rank(Drawing d, int chevrons)
    {
        Shape patch = Shape.Polygon((-19, 26), (19, 26), (19, -13), (0, -27), (-19, -13)).Grow(3);
        d.Fill(patch.Grow(2), Paint.Ink.WithAlpha(0.8f)).Fill(patch, Paint.Plaster, Paint.PlasterShade)
            .Fill(patch.Grow(-3), Paint.DarkOlive, Paint.DarkOlive * 0.7f);
        for (int i = 0; i < chevrons; i++)
        {
            // Keeps the stack centred on y = 6 with steps of 12: one chevron lies at 6, two at 0
            // and 12, three at -6, 6 and 18. Its middle is 8 lower than its ends, so it points
            // down.
            float y = 6 + (i - (chevrons - 1) / 2f) * 12;
            d.Fill(Shape.Line(6, (-12, y), (0, y - 8), (12, y)), Paint.LitGlass, Paint.Gold);
        }
    }

    /// <summary>
    /// The shadow has to come first, or it would lie over the sign.
    /// </summary>
    public static void Sign(Drawing d, Shape sign) => d.Shadow(sign, 3, 1.5f).Fill(sign, Paint.White, Paint.Plaster, 1.5f);
}
