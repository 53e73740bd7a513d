/*
 * Draws the pieces from which a guild badge is put together, and adds them to the labels' atlas
 * through LabelsRecipe.Add. The names come from SampleLabels, and Border and Totem turn them into
 * shapes. A name without a shape throws, so a new name in the tables needs a case here too.
 */
using ContentTool.Pictures;
using ContentTool.Tables;
using Engine;

namespace ContentTool.Map.Labels;

/// <summary>The parts of guild badges: a field that takes the guild's colour, borders with their masks, and totems.</summary>
internal static class GuildArms
{
    private const string Folder = "GuildBadge/";
    private const int Size = 44;

    public static void AddTo(LabelsRecipe recipe)
    {
        // White to light grey leaves room for a tint. The second box spans x from 0 to 40, so it
        // shades just the right half.
        recipe.Add(Folder + "field", Size, static d =>
            d.Fill(Shape.Box(0, 0, 80, 80), Color.White, new Color(0.78f, 0.78f, 0.78f))
                .Fill(Shape.Box(20, 0, 40, 80), Color.Black.WithAlpha(0.16f)));
        foreach (string name in SampleLabels.Borders)
        {
            // The border and its mask come from this one outline, which keeps them aligned.
            Shape outline = Border(name);
            recipe.Add(Folder + name, Size, d =>
                d.Rim(outline.Grow(1.6f), 6.5f, Paint.Ink.WithAlpha(0.85f)).Rim(outline, 3.6f, Paint.LitGlass, Paint.Gold * 0.85f));
            recipe.Add($"{Folder}{name}_mask", Size, d => d.Fill(outline.Grow(-1), Color.White));
        }
        foreach (string name in SampleLabels.Totems)
            recipe.Add(Folder + name, Size, d => LabelIcons.Sign(d, Totem(name).Scale(0.85f).Move(0, 2)));
    }

    /// <summary>
    /// The hexagon is a star of three points whose inner and outer radii are equal, which gives six
    /// even corners.
    /// </summary>
    private static Shape Border(string name) => name switch
    {
        "shield" => Shape.Polygon((-23, 23), (0, 28), (23, 23), (22, -4), (14, -18), (0, -28), (-14, -18), (-22, -4)).Grow(2),
        "banner" => Shape.Polygon((-22, 28), (22, 28), (22, -27), (0, -18), (-22, -27)).Grow(2),
        "hexagon" => Shape.Star(0, 0, 3, 27, 27).Grow(2.5f),
        _ => throw new ArgumentException($"The badge border \"{name}\" has no shape."),
    };

    private static Shape Totem(string name) => name switch
    {
        "fir" => Shape.Polygon((0, 19), (11, 4), (6, 4), (16, -11), (-16, -11), (-6, 4), (-11, 4)) | Shape.Box(0, -14, 6, 10),
        "swords" => LabelIcons.Swords,
        "tower" => LabelIcons.Tower,
        "star" => LabelIcons.Star,
        "crown" => LabelIcons.Crown,
        _ => throw new ArgumentException($"The badge totem \"{name}\" has no shape."),
    };
}
