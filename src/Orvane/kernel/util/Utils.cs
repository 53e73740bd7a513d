using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Orvane;

/// <summary>Small helpers of the scripts. Not a static class, because scripts may also call it as a constructor.</summary>
public class Utils
{
    private static ReadOnlySpan<byte> Utf8Bom => [0xEF, 0xBB, 0xBF];

    /// <summary>The bytes as hexadecimal string.</summary>
    public static string GetString(byte[] _data) => Convert.ToHexStringLower(_data);

    public static bool HasUtf8Bom(byte[] _data) => _data.AsSpan().StartsWith(Utf8Bom);

    /// <summary>The string without its byte-order mark.</summary>
    public static string GetUtf8String(byte[] _data) =>
        Encoding.UTF8.GetString(_data.AsSpan(HasUtf8Bom(_data) ? Utf8Bom.Length : 0));

    public static string GetMd5Hash(byte[] _data) => Convert.ToHexStringLower(MD5.HashData(_data));

    /// <summary>Scripts call the other, since to them text is bytes: decoding these would change what isn't text.</summary>
    [NotForScripts]
    public static string GetMd5Hash(string input) => GetMd5Hash(Encoding.UTF8.GetBytes(input));

    /// <summary>Sets the layer of the object and all below it.</summary>
    public static void SetLayer(SceneObject go, int layer) => go.SetLayerRecursively(layer);
}
