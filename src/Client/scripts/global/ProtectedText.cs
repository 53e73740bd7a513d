using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Credentials as they are stored: encrypted with this installation's key, so that a copied file reveals nothing and works
/// nowhere else.
/// </summary>
public static class ProtectedText
{
    private const string Mark = "protected:";
    private const int NonceLength = 12;
    private const int TagLength = 16;

    public static string Protect(string secret)
    {
        if (secret.Length == 0)
            return "";
        byte[] clear = Encoding.UTF8.GetBytes(secret);
        byte[] all = new byte[NonceLength + TagLength + clear.Length];
        Span<byte> nonce = all.AsSpan(0, NonceLength), tag = all.AsSpan(NonceLength, TagLength);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(Game.Keys.Key, TagLength);
        cipher.Encrypt(nonce, clear, all.AsSpan(NonceLength + TagLength), tag);
        return Mark + Convert.ToBase64String(all);
    }

    /// <summary>Decrypts it. A string that was never protected is returned as it is.</summary>
    /// <returns>Empty when the key has changed or the string is damaged: the player signs in again.</returns>
    public static string Reveal(string stored)
    {
        if (!stored.StartsWith(Mark, StringComparison.Ordinal))
            return stored;
        try
        {
            byte[] all = Convert.FromBase64String(stored[Mark.Length..]);
            byte[] clear = new byte[all.Length - NonceLength - TagLength];
            using var cipher = new AesGcm(Game.Keys.Key, TagLength);
            cipher.Decrypt(all.AsSpan(0, NonceLength), all.AsSpan(NonceLength + TagLength), all.AsSpan(NonceLength, TagLength), clear);
            return Encoding.UTF8.GetString(clear);
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException or OverflowException)
        {
            Log.Warning("A stored login can't be read any more: the player has to sign in again.");
            return "";
        }
    }
}
