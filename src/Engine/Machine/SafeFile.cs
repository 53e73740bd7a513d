namespace Engine;

/// <summary>Writes files atomically.</summary>
public static class SafeFile
{
    /// <summary>
    /// Replaces a file as a whole: if the program or the machine stops meanwhile, the old one is still there. Of several
    /// writers, in any process, the last one wins, and readers always get a whole file.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = $"{path}.{Guid.NewGuid():N}.new";
        try
        {
            using (var file = new FileStream(unfinished, FileMode.CreateNew, FileAccess.Write, FileShare.Read))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }
            File.Move(unfinished, path, overwrite: true);
        }
        catch
        {
            File.Delete(unfinished);
            throw;
        }
    }
}
