namespace Qorlith;

/// <summary>The colours by which labels tell friend from foe.</summary>
internal static class LabelColors
{
    public static readonly Color Red = new(1, 0, 0);

    public static readonly Color RulerBlue = Color.FromBytes(86, 192, 255);

    public static Color OfRuler(bool isOwnSide) => isOwnSide ? RulerBlue : Red;
}
