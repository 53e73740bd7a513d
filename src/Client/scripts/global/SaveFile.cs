using System.Text;

/// <summary>
/// A file that holds one string: its length in bytes as a 7-bit encoded integer, then UTF-16 without a byte order mark.
/// </summary>
public static class SaveFile
{
    /// <summary>In characters. Scripts save strings too, and every start reads them, long after a player has left their server.</summary>
    private const int MostLength = 1_000_000;

    private static readonly UnicodeEncoding encoding = new(bigEndian: false, byteOrderMark: false);

    /// <inheritdoc cref="SafeFile.Write"/>
    /// <exception cref="IOException">The string is too long, or the file can't be written.</exception>
    public static void Write(string path, string text, bool isPrivate = false)
    {
        if (text.Length > MostLength)
            throw new IOException($"It has {text.Length} characters; the limit is {MostLength}.");
        var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes, encoding))
            writer.Write(text);
        SafeFile.Write(path, bytes.ToArray(), isPrivate);
    }

    /// <returns>Null when the file is missing, empty or damaged.</returns>
    public static string? Read(string path)
    {
        if (!File.Exists(path))
            return null;
        byte[] bytes = File.ReadAllBytes(path);
        if (bytes.Length == 0)
            return null;
        try
        {
            using var reader = new BinaryReader(new MemoryStream(bytes), encoding);
            return reader.ReadString();
        }
        catch (Exception failure) when (failure is IOException or FormatException)
        {
            Log.Warning($"{Path.GetFileName(path)} is damaged and counts as missing: {failure.Message}");
            return null;
        }
    }
}
