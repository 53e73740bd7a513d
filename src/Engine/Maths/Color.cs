/*
 * Holds a colour as four floats and converts it to and from hex text and bytes. TryParse reads
 * text into one number and hands its bytes to FromBytes, which scales them to 0 to 1; ToBytes goes
 * the other way and is where values are clamped. The arithmetic in between leaves values above 1
 * alone.
 */
using System.Globalization;

namespace Engine;

/// <summary>A colour in display space. Values above 1 are kept: lights and tints multiply before clamping.</summary>
public struct Color(float r, float g, float b, float a = 1) : IEquatable<Color>
{
    public float R = r;
    public float G = g;
    public float B = b;
    public float A = a;

    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);
    public static Color Clear => default;

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without a "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Callers that ignore a false result get white.
        color = White;
        if (text.StartsWith("#"))
            text = text[1..];
        if (text.Length is not (6 or 8) ||
            !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        // Adds an opaque alpha as the lowest byte, so both forms split alike: FF8000 becomes
        // FF8000FF. Red is the highest byte here, but the lowest in ToBytes.
        if (text.Length == 6)
            value = value << 8 | 255;
        color = FromBytes((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>The four bytes of a pixel, red in the lowest.</summary>
    public readonly uint ToBytes() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public readonly Color WithAlpha(float alpha) => new(R, G, B, alpha);

    /// <summary>
    /// Maths.Lerp clamps t to 0 to 1, so the result doesn't go beyond either colour.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) => new(
        Maths.Lerp(from.R, to.R, t), Maths.Lerp(from.G, to.G, t),
        Maths.Lerp(from.B, to.B, t), Maths.Lerp(from.A, to.A, t));

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    /// <summary>
    /// Alpha is scaled too: to dim a colour but keep its opacity, follow this with WithAlpha.
    /// </summary>
    public static Color operator *(Color a, float factor) => new(a.R * factor, a.G * factor, a.B * factor, a.A * factor);
    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);

    /// <summary>Nearly equal, as for <see cref="Vector3"/>.</summary>
    public static bool operator ==(Color a, Color b) => new Vector4(a.R, a.G, a.B, a.A) == new Vector4(b.R, b.G, b.B, b.A);
    public static bool operator !=(Color a, Color b) => !(a == b);

    /// <summary>
    /// Exact, unlike ==, so that equal colours have equal hash codes.
    /// </summary>
    public readonly bool Equals(Color other) =>
        R.Equals(other.R) && G.Equals(other.G) && B.Equals(other.B) && A.Equals(other.A);
    public override readonly bool Equals(object? other) => other is Color color && Equals(color);
    public override readonly int GetHashCode() => HashCode.Combine(R, G, B, A);
    public override readonly string ToString() => FormattableString.Invariant($"({R}, {G}, {B}, {A})");

    /// <summary>
    /// Clamping first keeps a value above 1 from spilling into the next channel's bits. Halves
    /// round to even: 0.5 gives 127.5 and then 128.
    /// </summary>
    private static uint Byte(float t) => (uint)Maths.Round(Math.Clamp(t, 0, 1) * 255);
}
