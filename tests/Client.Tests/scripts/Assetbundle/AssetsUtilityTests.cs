/*
 * Checks how save files are written, scrambled, verified and read back, and how the cipher with a
 * passphrase behaves. Save and Load wrap EasySave and EasyLoad for one file with scrambling on, so
 * a test can compare plain strings, while the bytes on the disk are read or damaged directly.
 */
namespace Client.Tests;

public sealed class AssetsUtilityTests : ClientTest
{
    private static string SaveFile => AssetsUtility.GetDocumentPath() + "slots/one";

    [Theory]
    [InlineData("")]
    [InlineData("gold=100")]
    public void AScrambledSaveLoadsBack(string text)
    {
        Assert.True(Save(text));
        byte[] file = File.ReadAllBytes(SaveFile);
        // The file starts with the magic, then the version and a length, both with the low byte
        // first. The length counts four bytes more than the text: "gold=100" gives 12, in a file
        // of 28 bytes.
        Assert.Equal([.. "DATA"u8, 1, 0, 0, 0, (byte)(text.Length + 4), 0, 0, 0], file[..12]);
        Assert.Equal((20 + text.Length, -1), (file.Length, file.AsSpan().IndexOf("gold=100"u8)));
        Assert.Equal(text, Load());
    }

    [Theory]
    [InlineData(0)] // magic
    [InlineData(4)] // version
    [InlineData(8)] // length
    [InlineData(16)] // sum
    [InlineData(22)] // payload
    public void ADamagedContainerIsDeleted(int offset)
    {
        Save("gold=100");
        byte[] file = File.ReadAllBytes(SaveFile);
        // Flips a single bit in one field of the container. DecodeData throws for it, while
        // EasyLoad turns the same fault into a load without result and removes the file.
        file[offset] ^= 2;
        File.WriteAllBytes(SaveFile, file);

        Assert.Equal("DecodeData fail", Assert.Throws<InvalidDataException>(() => AssetsUtility.DecodeData(file)).Message);
        Assert.Null(Load());
        Assert.False(File.Exists(SaveFile));
    }

    [Fact]
    public void ASaveThatFailsLeavesTheOldFile()
    {
        Save("old");
        // A writer can fail by returning false or by throwing. Both end as false, and the old file
        // must survive both.
        Assert.False(AssetsUtility.EasySave(SaveFile, true, static (_, _) => false));
        Assert.False(AssetsUtility.EasySave(SaveFile, true, static (_, _) => throw new InvalidOperationException()));
        Assert.Equal("old", Load());
    }

    [Fact]
    public void ThePassphraseCipherNeedsItsSetting()
    {
        Assert.Contains("TARSK_SAVE_PASSPHRASE", Assert.Throws<InvalidOperationException>(() => AssetsUtility.EncryptDataRijndael([1], out _)).Message);
        // The variable belongs to the whole process, so the finally block removes it again for the
        // tests that follow.
        Environment.SetEnvironmentVariable("TARSK_SAVE_PASSPHRASE", "secret");
        try
        {
            // The round trip alone would still pass if both directions changed together; the fixed
            // bytes below hold the format itself in place.
            Assert.Equal([1, 2], AssetsUtility.DecodeDataRijndael(AssetsUtility.EncryptDataRijndael([1, 2], out byte[] salt), salt));
            // printf hello | openssl enc -aes-256-cbc -pbkdf2 -md sha1 -iter 1000 -k secret -S 0102030405060708
            Assert.Equal("hello"u8, AssetsUtility.DecodeDataRijndael(Convert.FromHexString("45613273135e34d78d480d02dded3678"), [1, 2, 3, 4, 5, 6, 7, 8]));
            Assert.Equal("wrong salt length=1", Assert.Throws<ArgumentException>(() => AssetsUtility.DecodeDataRijndael([], [1])).Message);
        }
        finally
        {
            Environment.SetEnvironmentVariable("TARSK_SAVE_PASSPHRASE", null);
        }
    }

    private static bool Save(string text) => AssetsUtility.EasySave(SaveFile, encrypt: true, (stream, _) =>
    {
        stream.Write(System.Text.Encoding.UTF8.GetBytes(text));
        return true;
    });

    private static string? Load()
    {
        string? text = null;
        AssetsUtility.EasyLoad(SaveFile, decode: true, (stream, _) => (text = AssetsUtility.GetStreamedString(stream)) is not null);
        return text;
    }
}
