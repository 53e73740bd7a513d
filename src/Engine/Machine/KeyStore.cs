using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// Keeps one secret key for this installation, in a file that only the player's account can read. On Windows, where files are
/// copied without their permissions, the account itself protects it.
/// </summary>
public sealed class KeyStore(string folder)
{
    private const int Length = 32;

    private byte[]? key;

    /// <summary>256 random bits, generated on first use.</summary>
    public ReadOnlySpan<byte> Key => key ??= Read() ?? Make();

    private string File => Path.Combine(folder, "key");

    private byte[]? Read()
    {
        try
        {
            if (!System.IO.File.Exists(File))
                return null;
            if (Open(System.IO.File.ReadAllBytes(File)) is { Length: Length } found)
                return found;
            Log.Warning("The installation's key is damaged and gets replaced: what it protected can't be read any more.");
            System.IO.File.Delete(File);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The file stays as it is: the key generated for this run can't replace it, and that is logged.
        }
        return null;
    }

    private byte[] Make()
    {
        byte[] made = RandomNumberGenerator.GetBytes(Length);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            Directory.CreateDirectory(folder);
            using var file = new FileStream(File, options);
            file.Write(OperatingSystem.IsWindows() ? ProtectedData.Protect(made, null, DataProtectionScope.CurrentUser) : made);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The installation's key can't be kept, so the next run won't know this one's logins: {failure.Message}");
        }
        return made;
    }

    /// <returns>Null when another account has protected it.</returns>
    private static byte[]? Open(byte[] stored)
    {
        try
        {
            return OperatingSystem.IsWindows() ? ProtectedData.Unprotect(stored, null, DataProtectionScope.CurrentUser) : stored;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }
}
