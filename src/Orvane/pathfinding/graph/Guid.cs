namespace Orvane;

/// <summary>Identifies a graph. Level documents write it in two halves of sixteen digits.</summary>
internal readonly record struct Guid(UInt128 value)
{
    private const int Digits = 32;

#pragma warning disable RS0030 // It only names a graph, and no battle computes with it.
    public static Guid NewGuid() => Parse(System.Guid.NewGuid().ToString());
#pragma warning restore RS0030

    /// <summary>Reads 32 digits of either case; any "-" among them is skipped.</summary>
    public static Guid Parse(string text)
    {
        if (text.Length < Digits)
            throw new FormatException("Invalid Guid format");
        UInt128 value = 0;
        int digits = 0;
        foreach (char c in text.Replace("-", "").Take(Digits))
        {
            if (!char.IsAsciiHexDigit(c))
                throw new FormatException($"Invalid Guid format : {c} is not a hexadecimal character");
            value = value << 4 | (uint)(c <= '9' ? c - '0' : (c | ' ') - 'a' + 10);
            digits++;
        }
        return digits == Digits ? new(value) : throw new FormatException("Invalid Guid format. String too short");
    }

    public override string ToString() => $"{(ulong)(value >> 64):x16}-{(ulong)value:x16}";
}
