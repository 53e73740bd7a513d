/*
 * Makes a texture and a material for each flag. AddTo draws the textures in parallel and then adds
 * the files in order, and Texture lays out the frames of one wave cycle, each drawn by Draw at its
 * own phase. A flag's number alone picks its colours and its sign.
 */
using System.Text.Json.Nodes;
using ContentTool.Pictures;
using Engine;

namespace ContentTool.Map.Labels;

/// <summary>A made-up flag for each nationality from 1 on: a material whose texture holds the frames of its waving.</summary>
internal static class NationFlags
{
    private const int Count = 29, Columns = 4, Rows = 2, FramePixels = 80;

    /// <summary>Just before other transparent objects. Each has a render queue of its own, so that equal flags are one draw call.</summary>
    private const int FirstQueue = 2970;

    private const float Pole = 25, ClothWidth = 52, ClothY = 11;

    /// <summary>
    /// Five colour pairs and six signs share no factor, so the pairing repeats only after 30 flags.
    /// Count stays below that, and no two flags are alike.
    /// </summary>
    private static readonly (Color Field, Color Sign)[] colors =
    [
        (Paint.Blue, Paint.White), (Paint.Red, Paint.Gold), (Paint.White, Paint.Green),
        (Paint.Gold, Paint.Night), (Paint.TealRoof, Paint.Plaster),
    ];

    /// <summary>Around the cloth's middle.</summary>
    private static readonly Shape[] signs =
    [
        Shape.Polygon((0, 13), (17, 0), (0, -13), (-17, 0)) - Shape.Disc(0, 0, 4),
        Shape.Line(7, (22, 20), (0, 0), (22, -20)) | Shape.Line(7, (4, 20), (-18, 0), (4, -20)),
        Shape.Box(20, 0, 14, 40) | Shape.Disc(-7, 0, 10) - Shape.Disc(-7, 0, 5),
        Shape.Box(13, 10, 26, 20) | Shape.Box(-13, -10, 26, 20),
        Shape.Line(5, (-30, -6), (-15, 6), (0, -6), (15, 6), (30, -6)),
        Shape.Disc(-14, 0, 5) | Shape.Disc(0, 0, 5) | Shape.Disc(14, 0, 5),
    ];

    public static void AddTo(ContentFiles made)
    {
        byte[][] textures = new byte[Count][];
        // Each turn writes just its own slot, so no lock is needed. The shared ContentFiles is
        // touched only in the loop below, on one thread.
        Parallel.For(0, Count, i => textures[i] = Texture(i));
        for (int i = 0; i < Count; i++)
        {
            string id = $"{LabelsRecipe.Folder}flags/{i + 1}";
            made.Add(id, ".png", textures[i]);
            // The queues run from 2970 to 2998. The material names its texture by the id that both
            // files share.
            made.Add(id, ".json", new JsonObject { ["shader"] = "Map Flag", ["queue"] = FirstQueue + i, ["_MainTex"] = id }.ToJsonString());
        }
    }

    private static byte[] Texture(int flag)
    {
        var canvas = new Canvas(Columns * FramePixels, Rows * FramePixels);
        for (int frame = 0; frame < Columns * Rows; frame++)
        {
            var drawing = new Drawing(FramePixels, FramePixels, FramePixels / Icons.Space);
            // Eight frames divide one full turn, so the last leads back into the first without a
            // jump.
            Draw(drawing, flag, frame * MathF.Tau / (Columns * Rows));
            // Frames fill the rows from the higher y downwards: frame 0 goes to (0, 80), frame 5
            // to (80, 0).
            canvas.Add(drawing, frame % Columns * FramePixels, (Rows - 1 - frame / Columns) * FramePixels, around: 0);
        }
        return canvas.ToPng();
    }

    private static void Draw(Drawing d, int flag, float phase)
    {
        (Color field, Color sign) = colors[flag % colors.Length];
        // The pole stands at the right, x = 25, and the cloth reaches from there to -27.
        Shape cloth = Shape.Box(0, 0, ClothWidth, 30, 1), pole = Shape.Line(3, (Pole, -29), (Pole, 26)) | Shape.Disc(Pole, 27, 3);
        var folds = new Shape(p => (MathF.Cos(Angle(p.X) + 1) + 0.35f) * 1.2f);
        // Cloth and pole are joined before the ink is filled, so one outline runs around both. The
        // sign is cut to the cloth, since some signs reach beyond its half height of 15.
        d.Fill(Waved(cloth.Grow(1.3f)) | pole.Grow(1.2f), Paint.Ink.WithAlpha(0.7f))
            .Fill(Waved(cloth), field)
            .Fill(Waved(cloth & signs[flag % signs.Length]), sign)
            .Fill(Waved(cloth) & folds, Paint.Ink.WithAlpha(0.16f))
            .Fill(pole, Paint.Plaster, Paint.Wood);

        // Zero phase at the pole, growing towards the free end. As phase rises the folds travel
        // away from the pole. Waved uses the same angle, with a swing of up to 52 * 0.06, about
        // 3.1, at the free end.
        float Angle(float x) => (Pole - x) * 0.16f - phase;

        // The cloth is still at the pole, and swings most at its free end.
        Shape Waved(Shape flat) => new(p =>
            flat.DistanceTo(new(p.X - Pole + ClothWidth / 2, p.Y - ClothY - MathF.Sin(Angle(p.X)) * (Pole - p.X) * 0.06f)));
    }
}
