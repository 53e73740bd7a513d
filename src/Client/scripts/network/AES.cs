using System.Security.Cryptography;
using ProtoMsg;

/// <summary>The cipher of the game server's connection: AES-128 in CFB mode, restarted with the same iv for each frame.</summary>
public class AES
{
    public const int BlockSize = 16;

    private const int FeedbackBits = 128;

    /// <summary>The low 8 bits of each number.</summary>
    public static byte[] ConverToByteArray(MsgEncryptKey item) => [.. item.data.Select(static value => (byte)value)];

    /// <returns>As many bytes, rounded up to whole blocks: the last is filled up with zeros.</returns>
    public static byte[] AESEncrypt(byte[] plainText, MsgEncryptKey pwd, MsgEncryptKey iv)
    {
        using Aes aes = Create(pwd);
        return aes.EncryptCfb(plainText, ConverToByteArray(iv), PaddingMode.Zeros, FeedbackBits);
    }

    /// <returns>As many bytes, the padding included.</returns>
    public static byte[] AESDecrypt(byte[] encryptedData, MsgEncryptKey pwd, MsgEncryptKey iv)
    {
        if (encryptedData.Length % BlockSize != 0)
            throw new CryptographicException($"{encryptedData.Length} encrypted bytes are no whole number of blocks.");
        using Aes aes = Create(pwd);
        return aes.DecryptCfb(encryptedData, ConverToByteArray(iv), PaddingMode.None, FeedbackBits);
    }

    /// <summary>Whether frames can be written with these settings. Null, like "don't encrypt", needs no key.</summary>
    public static bool IsUsable(MsgEncryptKeyData? settings) =>
        settings is not { encrypt: true } || settings is { key: not null, iv.data.Count: BlockSize };

    private static Aes Create(MsgEncryptKey pwd)
    {
        byte[] key = ConverToByteArray(pwd);
        Array.Resize(ref key, BlockSize);
        var aes = Aes.Create();
        aes.Key = key;
        return aes;
    }
}
