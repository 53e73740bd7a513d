/*
 * Fills one atlas with sprites for the map and adds two squares as textures of their own. Frames
 * are drawn at 2 pixels a unit, so the size given to AddFrame is also their extent in units, while
 * simple sprites choose their own, as "cell" does with 2 across.
 */
using Engine;

namespace ContentTool.Pictures;

/// <summary>The atlas "ui/map", for the overview, the ranges and the developers' switches, and the squares of the building preview.</summary>
public sealed class MapSprites : Recipe
{
    private const int SquareSize = 128;

    public override ContentFiles Make()
    {
        var sheet = new SpriteSheet();
        // A little larger than its sprite, so that neighbouring cells leave no seam.
        sheet.Add("cell", 16, 2, static d => d.Fill(Diamond(1.12f), Color.White));
        sheet.Add("view", 48, 64, static d => d.Rim(Diamond(31), 5, Paint.Ink.WithAlpha(0.6f)).Rim(Diamond(29.6f), 3, Color.White));
        sheet.AddFrame("range", 96, 96, [44, 44, 44, 44], static d =>
        {
            Shape frame = Shape.Box(0, 0, 94, 94, 22);
            // Six faint rims of growing width overlap most near the edge, so the glow fades
            // towards the middle.
            for (int inset = 4; inset <= 24; inset += 4)
                d.Rim(frame, inset, Color.White.WithAlpha(0.06f));
            d.Rim(frame, 4, Color.White.WithAlpha(0.9f));
        });
        // The corners, 10 round and 1 from the edge, fit into the border of 16, so stretching
        // doesn't distort them.
        sheet.AddFrame("btn_1", 48, 48, [16, 16, 16, 16],
            static d => d.Fill(Shape.Box(0, 0, 46, 46, 10), Paint.Green, Paint.Green.Lit(0.75f), 2));
        sheet.AddFrame("btn_2", 48, 48, [16, 16, 16, 16], static d => d.Fill(Shape.Box(0, 0, 46, 46, 10), Paint.DarkSteel, Paint.Iron, 2));
        var made = new ContentFiles();
        sheet.AddTo(made, "ui/map");
        made.Add("ui/map-free", ".png", Square(new Color(0.35f, 1, 0.4f)));
        made.Add("ui/map-blocked", ".png", Square(new Color(1, 0.2f, 0.15f)));
        return made;
    }

    private static Shape Diamond(float reach) => Shape.Polygon((-reach, 0), (0, reach), (reach, 0), (0, -reach));

    private static byte[] Square(Color color)
    {
        // Leaves 3 transparent pixels on each side.
        Shape square = Shape.Box(0, 0, SquareSize - 6, SquareSize - 6, 12);
        var canvas = new Canvas(SquareSize, SquareSize);
        canvas.Add(new Drawing(SquareSize, SquareSize, 1).Fill(square, color.WithAlpha(0.5f)).Rim(square, 6, color), 0, 0, 0);
        return canvas.ToPng();
    }
}
