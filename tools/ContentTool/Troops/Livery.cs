using Engine;

namespace ContentTool.Troops;

/// <summary>A side's colours. They are purer than any of the land, so that troops stand out wherever they are.</summary>
public sealed record Livery(Paint Main, Paint Dark, Paint Trim)
{
    public static readonly Livery Blue = new(new Color(0.2f, 0.5f, 0.95f), new Color(0.14f, 0.26f, 0.55f), Paint.White);
    public static readonly Livery Red = new(new Color(0.87f, 0.23f, 0.18f), new Color(0.46f, 0.13f, 0.14f), Paint.Gold);
    public static readonly Livery Olive = new(Paint.Olive, Paint.DarkOlive, Paint.PlasterShade);

    /// <summary>Of helmets. Red would turn pink with more white in it.</summary>
    public Paint Light => Color.Lerp(Main * 1.12f, Color.White, Main.Color.B * 0.2f);
}
