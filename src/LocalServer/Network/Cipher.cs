/*
 * Encrypts and decrypts whole frames with one key and IV, which Describe puts into a message. Each
 * call creates its own Aes, so no state passes between frames. Decrypt leaves the zeros that
 * Encrypt added, and the caller must cut them off by the frame's padding count.
 */
using System.Security.Cryptography;

namespace LocalServer;

/// <summary>AES-128 in CFB mode, restarted for each frame.</summary>
public sealed class Cipher(byte[] key, byte[] iv)
{
    public const int BlockSize = 16;

    public static Cipher CreateRandom() => new(RandomNumberGenerator.GetBytes(BlockSize), RandomNumberGenerator.GetBytes(BlockSize));

    /// <summary>Fills the last block up with zeros.</summary>
    public byte[] Encrypt(byte[] plain)
    {
        using Aes aes = Create();
        // The last argument is the feedback size in bits, a whole block; 20 bytes become 32.
        return aes.EncryptCfb(plain, iv, PaddingMode.Zeros, BlockSize * 8);
    }

    public byte[] Decrypt(byte[] encrypted)
    {
        // Checked first, so that a bad length surfaces as InvalidDataException, of which
        // Connection logs just the message.
        if (encrypted.Length % BlockSize != 0)
            throw new InvalidDataException("The frame isn't encrypted.");
        using Aes aes = Create();
        return aes.DecryptCfb(encrypted, iv, PaddingMode.None, BlockSize * 8);
    }

    /// <summary>As the login server hands it to a client.</summary>
    public MsgEncryptKeyData Describe() => new() { encrypt = true, key = Describe(key), iv = Describe(iv) };

    private static MsgEncryptKey Describe(byte[] bytes)
    {
        var described = new MsgEncryptKey();
        described.data.AddRange(bytes.Select(static value => (uint)value));
        return described;
    }

    private Aes Create()
    {
        var aes = Aes.Create();
        aes.Key = key;
        return aes;
    }
}
