using Engine;

namespace ContentTool;

/// <summary>The colours of models and pictures. Few of them, so that everything looks as if it came from one hand.</summary>
public static class Paint
{
    public static readonly Color
        Plaster = Of("f4e6cc"), PlasterShade = Of("dcc8a6"), Stone = Of("c2b8a8"), DarkStone = Of("8f877d"), Brick = Of("c9785a"),
        Wood = Of("a3704a"), DarkWood = Of("6e4a35"), Straw = Of("e8c465"),
        RedRoof = Of("d8573c"), OrangeRoof = Of("ea8a3c"), TealRoof = Of("2f8f97"), BlueRoof = Of("3f6fb0"), GreyRoof = Of("6c7787"),
        Steel = Of("a7b2bd"), DarkSteel = Of("525d6b"), Iron = Of("3a424e"), Rust = Of("b3623c"), Gold = Of("f3c14b"),
        Glass = Of("4f88a8"), LitGlass = Of("ffd98a"), White = Of("fbf7ee"), Olive = Of("7d8a4e"), DarkOlive = Of("5b683a"),
        Grass = Of("8fb54a"), DryGrass = Of("b9b957"), Sand = Of("ead9a2"), Rock = Of("a39a8f"), Earth = Of("b08b5e"), Snow = Of("f3f6fa"),
        Leaf = Of("6f9f3c"), YellowLeaf = Of("a9b440"), Fir = Of("3f7a48"), DarkFir = Of("2f6241"),
        Red = Of("d8422f"), Blue = Of("2f74c0"), Green = Of("4ca64c"), Orange = Of("f08a24"),
        // Screens lie as dark glass over the bright land.
        Night = Of("1b2740"), Dusk = Of("2f4266"), Haze = Of("5d769f"), Ink = Of("0d1424");

    /// <summary>Darker below 1, lighter above; as clear as it was.</summary>
    public static Color Lit(this Color color, float by) => (color * by).WithAlpha(color.A);

    private static Color Of(string code) => Color.TryParse(code, out Color color) ? color : throw new FormatException(code);
}
