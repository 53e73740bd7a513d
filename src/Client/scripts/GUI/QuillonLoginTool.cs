using System.Buffers.Binary;
using System.Text;

/// <summary>Builds the form post with which scripts sign in to the account platform: a plain prefix, then the form under XXTEA.</summary>
public class QuillonLoginTool
{
    private const uint Delta = 0x9E3779B9;
    private const int KeyWords = 4;

    public static Dictionary<string, string> GetFormHeaders() => WebRequest.FormHeaders();

    /// <exception cref="InvalidOperationException">The key that the platform shares isn't set.</exception>
    public static byte[] GetPostDatas(string beforeInfo, string formbody)
    {
        if (BuildSettings.FormPostKey is not { Length: > 0 } key)
            throw new InvalidOperationException("The form can't be encrypted: set TARSK_FORM_POST_KEY to the account platform's key.");
        return [.. Encoding.UTF8.GetBytes(beforeInfo), 0, .. Encrypt(Encoding.UTF8.GetBytes(formbody), Encoding.UTF8.GetBytes(key))];
    }

    /// <summary>Fills up with zeros to whole words, and appends no length.</summary>
    public static byte[] Encrypt(byte[] Data, byte[] Key) =>
        Data.Length == 0 ? Data : ToByteArray(Encrypt(ToUInt32Array(Data, false), ToUInt32Array(Key, false)), false);

    /// <summary>Takes the last word for the length, so it doesn't undo <see cref="Encrypt(byte[], byte[])"/>.</summary>
    public static byte[] Decrypt(byte[] Data, byte[] Key) =>
        Data.Length == 0 ? Data : ToByteArray(Decrypt(ToUInt32Array(Data, false), ToUInt32Array(Key, false)), true);

    /// <summary>In place. Fewer than two words stay as they are.</summary>
    public static uint[] Encrypt(uint[] v, uint[] k)
    {
        Array.Resize(ref k, KeyWords);
        for (uint round = 1; round <= Rounds(v); round++)
        {
            for (int i = 0; i < v.Length; i++)
                v[i] += Mix(v, i, k, round * Delta);
        }
        return v;
    }

    /// <inheritdoc cref="Encrypt(uint[], uint[])"/>
    public static uint[] Decrypt(uint[] v, uint[] k)
    {
        Array.Resize(ref k, KeyWords);
        for (uint round = Rounds(v); round > 0; round--)
        {
            for (int i = v.Length - 1; i >= 0; i--)
                v[i] -= Mix(v, i, k, round * Delta);
        }
        return v;
    }

    /// <summary>Little-endian; the length, if asked for, is one more word.</summary>
    public static uint[] ToUInt32Array(byte[] Data, bool IncludeLength)
    {
        uint[] words = new uint[(Data.Length + 3) / 4];
        for (int i = 0; i < Data.Length; i++)
            words[i / 4] |= (uint)Data[i] << (i % 4 * 8);
        return IncludeLength ? [.. words, (uint)Data.Length] : words;
    }

    /// <exception cref="InvalidDataException">The last word should be the length, but names more bytes than there are.</exception>
    public static byte[] ToByteArray(uint[] Data, bool IncludeLength)
    {
        byte[] bytes = new byte[Data.Length * 4];
        for (int i = 0; i < Data.Length; i++)
            BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(i * 4), Data[i]);
        if (!IncludeLength)
            return bytes;
        return Data is [.., var length] && length <= bytes.Length
            ? bytes[..(int)length]
            : throw new InvalidDataException("The length is wrong.");
    }

    private static uint Rounds(uint[] v) => v.Length < 2 ? 0 : 6 + 52 / (uint)v.Length;

    /// <summary>What a word changes by, from its two neighbours in the ring.</summary>
    private static uint Mix(uint[] v, int i, uint[] k, uint sum)
    {
        uint before = v[(i + v.Length - 1) % v.Length], after = v[(i + 1) % v.Length];
        uint key = k[(i ^ (sum >> 2)) & 3];
        return (((before >> 5) ^ (after << 2)) + ((after >> 3) ^ (before << 4))) ^ ((sum ^ after) + (key ^ before));
    }
}
