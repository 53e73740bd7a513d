using Engine;

namespace ContentTool;

/// <summary>
/// A colour, and the surface pattern that it shows up close. There are few, so that everything looks as if it came from
/// one hand. In textures it is just the colour.
/// </summary>
public readonly record struct Paint(Color Color, Surface Surface = Surface.Smooth)
{
    public static readonly Paint
        Plaster = Of("f4e6cc"), PlasterShade = Of("dcc8a6"),
        Stone = Of("c2b8a8", Surface.Bricks), DarkStone = Of("8f877d", Surface.Bricks), Brick = Of("c9785a", Surface.Bricks),
        Wood = Of("a3704a", Surface.Boards), DarkWood = Of("6e4a35", Surface.Boards), Straw = Of("e8c465", Surface.Leaves),
        RedRoof = Of("d8573c", Surface.Tiles), OrangeRoof = Of("ea8a3c", Surface.Tiles), TealRoof = Of("2f8f97", Surface.Tiles),
        BlueRoof = Of("3f6fb0", Surface.Tiles), GreyRoof = Of("6c7787", Surface.Tiles),
        Steel = Of("a7b2bd"), DarkSteel = Of("525d6b"), Iron = Of("3a424e"), Rust = Of("b3623c"), Gold = Of("f3c14b"),
        Glass = Of("4f88a8"), LitGlass = Of("ffd98a"), White = Of("fbf7ee"), Olive = Of("7d8a4e"), DarkOlive = Of("5b683a"),
        Grass = Of("8fb54a", Surface.Leaves), DryGrass = Of("b9b957"), Sand = Of("ead9a2"), Rock = Of("a39a8f"), Earth = Of("b08b5e"), Snow = Of("f3f6fa"),
        Leaf = Of("6f9f3c", Surface.Leaves), YellowLeaf = Of("a9b440", Surface.Leaves), Fir = Of("3f7a48", Surface.Leaves), DarkFir = Of("2f6241", Surface.Leaves),
        Red = Of("d8422f"), Blue = Of("2f74c0"), Green = Of("4ca64c"), Orange = Of("f08a24"),
        // Screens lie as dark glass over the bright land.
        Night = Of("1b2740"), Dusk = Of("2f4266"), Haze = Of("5d769f"), Ink = Of("0d1424");

    public static implicit operator Color(Paint paint) => paint.Color;
    public static implicit operator Paint(Color color) => new(color);

    /// <inheritdoc cref="ColorTools.Lit"/>
    public static Paint operator *(Paint paint, float by) => paint with { Color = paint.Color.Lit(by) };

    public Color Lit(float by) => Color.Lit(by);

    public Color WithAlpha(float alpha) => Color.WithAlpha(alpha);

    private static Paint Of(string code, Surface surface = Surface.Smooth) =>
        Color.TryParse(code, out Color color) ? new(color, surface) : throw new FormatException(code);
}
