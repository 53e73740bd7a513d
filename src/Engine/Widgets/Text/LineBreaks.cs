namespace Engine;

/// <summary>
/// Decides where a line may break: between words, and between the characters of writing systems without spaces.
/// </summary>
internal static class LineBreaks
{
    private const string NeverFirst =
        "、。，．：；！？）］｝」』】〉》〕’”…‥・ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ%％,.:;!?)]}~〜";

    private const string NeverLast = "（［｛「『【〈《〔‘“([{$￥¥€£#";

    public static bool IsSpace(int character) => character is ' ' or '\t' or 0x3000 or 0x200B;

    /// <summary>Whether a new line may begin between two characters, given in logical order.</summary>
    public static bool IsAllowed(int before, int after)
    {
        if (IsSpace(after))
            return false;
        if (IsSpace(before))
            return true;
        if (before == '-')
            return after is < '0' or > '9';
        return (IsSign(before) || IsSign(after)) && !Has(NeverFirst, after) && !Has(NeverLast, before);
    }

    /// <summary>Chinese characters and Japanese syllables; Korean has spaces between its words.</summary>
    private static bool IsSign(int c) =>
        c is >= 0x2E80 and <= 0x31FF or >= 0x3400 and <= 0x9FFF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFFEF
            or >= 0x20000 and <= 0x3FFFF;

    private static bool Has(string set, int character) => character <= char.MaxValue && set.Contains((char)character);
}
