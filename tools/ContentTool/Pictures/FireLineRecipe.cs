using Engine;

namespace ContentTool.Pictures;

/// <summary>The texture projected where the player can't deploy: a line at its left edge, and stripes that fade behind it.</summary>
public sealed class FireLineRecipe : Recipe
{
    private const int Width = 1024, Height = 512;

    /// <summary>What the projector of "level/fireline" covers.</summary>
    private const float Side = 60;

    public override ContentFiles Make()
    {
        var canvas = new Canvas(Width, Height);
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
                canvas[x, y] = At(x * Side / Width, y * Side / Height);
        }
        var made = new ContentFiles();
        made.Add("level/fireline_slide", ".png", canvas.ToPng());
        return made;
    }

    private static Color At(float beyond, float along)
    {
        float line = Math.Clamp(3 - Math.Abs(beyond - 0.16f) * 22, 0, 1);
        float stripe = Math.Clamp(MathF.Sin((beyond + along) * 5) * 3 + 0.5f, 0, 1);
        // Nothing is drawn beyond "_Painted" of the material "level/fireline_mark": a longer fade needs more there.
        float fade = beyond < 0.16f ? 0 : Math.Clamp(1 - beyond / 2.6f, 0, 1);
        var red = new Color(1, 0.2f, 0.12f);
        return Color.Lerp(red.WithAlpha(fade * (0.18f + stripe * 0.42f)), new(1, 0.93f, 0.85f, 0.95f), line);
    }
}
