/*
 * Checks the byte encryption of the login tool and the form post built on it. A text shorter than
 * two words is merely padded with zeros, as the last vector shows.
 */
namespace Client.Tests;

public class QuillonLoginToolTests
{
    /// <summary>Published test vectors of XXTEA.</summary>
    [Theory]
    [InlineData("00000000000000000000000000000000", "0000000000000000", "ab043705808c5d57")]
    [InlineData("0102040810204080fffefcf8f0e0c080", "0000000000000000", "d1e78be2c746728a")]
    [InlineData("9e3779b99b9773e9b979379e6b695156", "ffffffffffffffff", "67ed0ea8e8973fc5")]
    [InlineData("01", "010203", "01020300")]
    public void BytesAreEncryptedWithXxtea(string key, string plain, string encrypted) =>
        Assert.Equal(encrypted, Convert.ToHexStringLower(QuillonLoginTool.Encrypt(Convert.FromHexString(plain), Convert.FromHexString(key))));

    [Fact]
    public void DecryptingBytesExpectsTheirLengthInTheLastWord()
    {
        byte[] key = [7, 7], text = "nine bytes"u8.ToArray();
        // The ten bytes fill three words and a fourth holds their length, which Decrypt uses to
        // cut the padding off again.
        byte[] withLength = QuillonLoginTool.ToByteArray(QuillonLoginTool.ToUInt32Array(text, true), false);
        Assert.Equal(text, QuillonLoginTool.Decrypt(QuillonLoginTool.Encrypt(withLength, key), key));
        // Without that word the last one is the text's own "es", 0x7365 or 29541, which can't be
        // the length of twelve bytes.
        Assert.Throws<InvalidDataException>(() => QuillonLoginTool.Decrypt(QuillonLoginTool.Encrypt(text, key), key));
    }

    [Fact]
    public void APostNeedsThePlatformsKey()
    {
        const string variable = "TARSK_FORM_POST_KEY";
        Assert.Contains(variable, Assert.Throws<InvalidOperationException>(() => QuillonLoginTool.GetPostDatas("a", "b")).Message);
        Environment.SetEnvironmentVariable(variable, "key");
        byte[] post = QuillonLoginTool.GetPostDatas("v1", "user=anna");
        // The variable belongs to the whole process, so it is cleared for the tests that follow.
        Environment.SetEnvironmentVariable(variable, null);
        Assert.Equal([.. "v1\0"u8, .. QuillonLoginTool.Encrypt("user=anna"u8.ToArray(), "key"u8.ToArray())], post);
    }
}
