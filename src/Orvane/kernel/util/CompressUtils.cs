using System.Text;
using ICSharpCode.SharpZipLib.Zip.Compression.Streams;

namespace Orvane;

/// <summary>
/// zlib streams. A stream that is cut or damaged gives nothing, never partial data: the framework's own reader takes a cut one
/// for complete.
/// </summary>
public static class CompressUtils
{
    /// <summary>More than any frame or level holds. Without a limit, a small stream inflates a thousandfold.</summary>
    public const int MaxDecompressedSize = 16 * 1024 * 1024;

    /// <returns>Null when it fails.</returns>
    public static byte[]? CompressBytes(byte[] SourceByte) =>
        OrNone(() => Deflate(new MemoryStream(SourceByte, false)))?.ToArray();

    /// <returns>Null when it fails; the reason is logged.</returns>
    public static byte[]? DecompressBytes(byte[] SourceByte)
    {
        try
        {
            return Inflate(new MemoryStream(SourceByte, false)).ToArray();
        }
        catch (Exception failure)
        {
            // The bytes themselves may hold what no log should.
            DebugUtils.LogError(
                SourceByte is null ? "DecompressBytes null!" : $"DecompressBytes Error! Size: {SourceByte.Length}");
            DebugUtils.LogError("Exception: " + failure.Message);
            return null;
        }
    }

    /// <returns>A stream that stands at its end; null when it fails.</returns>
    public static Stream? CompressStream(Stream SourceStream) => OrNone(() => Deflate(SourceStream));

    /// <inheritdoc cref="CompressStream"/>
    public static Stream? DecompressStream(Stream SourceStream) => OrNone(() => Inflate(SourceStream));

    /// <summary>Compresses a string, and encodes the bytes as Base64.</summary>
    public static string? CompressString(string SourceString) =>
        CompressBytes(Encoding.UTF8.GetBytes(SourceString)) is { } bytes ? Convert.ToBase64String(bytes) : null;

    /// <summary>Undoes <see cref="CompressString"/>; a string that isn't Base64 is an error of the caller.</summary>
    public static string? DecompressString(string SourceString) =>
        DecompressBytes(Convert.FromBase64String(SourceString)) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    private static MemoryStream Deflate(Stream source)
    {
        var result = new MemoryStream();
        using (var deflater = new DeflaterOutputStream(result) { IsStreamOwner = false })
            source.CopyTo(deflater);
        return result;
    }

    private static MemoryStream Inflate(Stream source)
    {
        var result = new MemoryStream();
        using var inflater = new InflaterInputStream(source) { IsStreamOwner = false };
        byte[] buffer = new byte[8192];
        for (int count; (count = inflater.Read(buffer, 0, buffer.Length)) > 0;)
        {
            if (result.Length + count > MaxDecompressedSize)
                throw new InvalidDataException($"The stream holds more than {MaxDecompressedSize} bytes.");
            result.Write(buffer, 0, count);
        }
        return result;
    }

    private static MemoryStream? OrNone(Func<MemoryStream> work)
    {
        try
        {
            return work();
        }
        catch (Exception)
        {
            return null;
        }
    }
}
