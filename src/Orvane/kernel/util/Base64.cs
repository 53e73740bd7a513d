/*
 * Turns text into bytes in a chosen encoding and those into Base64, and back; both ways need the
 * same encoding name.
 */
using System.Text;

namespace Orvane;

public static class Base64
{
    /// <param name="code_type">The text encoding's name; UTF-8 when null.</param>
    public static string EncodeBase64(string code, string? code_type = null) =>
        Convert.ToBase64String(EncodingOf(code_type).GetBytes(code));

    /// <inheritdoc cref="EncodeBase64"/>
    public static string DecodeBase64(string code, string? code_type = null) =>
        EncodingOf(code_type).GetString(Convert.FromBase64String(code));

    /// <summary>
    /// An empty name also means UTF-8; an unknown one throws.
    /// </summary>
    private static Encoding EncodingOf(string? name) =>
        string.IsNullOrEmpty(name) ? Encoding.UTF8 : Encoding.GetEncoding(name);
}
