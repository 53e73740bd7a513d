/*
 * Sends bytes and texts through compression, Base64 and UTF-8 helpers and back, then feeds the
 * decompressor input that is cut, damaged, null or too large. Such input has to end in null rather
 * than an exception, and the captured log shows what was reported.
 */
using System.Text;
using Engine;

namespace Orvane.Tests.Kernel;

public class EncodingTests
{
    /// <summary>
    /// 13 characters repeated 2000 times make 26,000 bytes, enough for the longest slice of 25,000.
    /// </summary>
    private static readonly byte[] secret = Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("token 12345, ", 2000)));

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(25_000)]
    public void WhatIsCompressedComesBack(int length)
    {
        byte[] bytes = secret[..length];
        byte[] compressed = CompressUtils.CompressBytes(bytes)!;
        // These two bytes are the zlib header, so the output is a zlib stream and not bare deflate
        // data.
        Assert.Equal([0x78, 0x9C], compressed[..2]);
        Assert.Equal(bytes, CompressUtils.DecompressBytes(compressed));
    }

    [Fact]
    public void ACutStreamGivesNothingAndTellsNoByteOfIt()
    {
        using LogCapture log = Log.Capture();
        byte[] compressed = CompressUtils.CompressBytes(secret)!;
        // Tries each proper prefix, from no bytes up to all but the last. The first log line has
        // to match exactly, with the length as its only detail.
        for (int length = 0; length < compressed.Length; length++)
        {
            Assert.Null(CompressUtils.DecompressBytes(compressed[..length]));
            IReadOnlyList<LogLine> lines = log.Take();
            Assert.Equal($"DecompressBytes Error! Size: {length}", lines[0].Text);
            Assert.StartsWith("Exception: ", lines[1].Text);
        }
    }

    [Fact]
    public void ADamagedStreamGivesNothing()
    {
        byte[] compressed = CompressUtils.CompressBytes(secret)!;
        // A zlib stream ends in a checksum of the plain data, so flipping one bit here leaves the
        // packed data intact and still has to be noticed.
        compressed[^1] ^= 1;
        Assert.Null(CompressUtils.DecompressStream(new MemoryStream(compressed)));
        Assert.Null(CompressUtils.DecompressBytes([1, 2, 3]));
        Assert.Null(CompressUtils.DecompressBytes(null!));
    }

    [Fact]
    public void AStreamThatInflatesBeyondTheLargestFrameGivesNothing()
    {
        using LogCapture log = Log.Capture();
        // One byte above the limit, and all zeros, so the compressed input itself stays small.
        byte[] compressed = CompressUtils.CompressBytes(new byte[CompressUtils.MaxDecompressedSize + 1])!;

        Assert.Null(CompressUtils.DecompressBytes(compressed));
        Assert.Contains("holds more than", log.Problems.Last());
    }

    [Fact]
    public void TextsComeBack()
    {
        const string text = "行军 ✓";
        Assert.Equal(text, CompressUtils.DecompressString(CompressUtils.CompressString(text)!));
        Assert.Equal(text, Base64.DecodeBase64(Base64.EncodeBase64(text, "utf-16"), "utf-16"));
        Assert.Equal("", Base64.EncodeBase64("", null));
        Assert.Equal("a", Utils.GetUtf8String([0xEF, 0xBB, 0xBF, 0x61]));
        Assert.False(Utils.HasUtf8Bom([0xEF, 0xBB]));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", Utils.GetMd5Hash("abc"));
    }
}
