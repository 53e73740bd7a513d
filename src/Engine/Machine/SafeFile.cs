namespace Engine;

/// <summary>Writes files atomically.</summary>
public static class SafeFile
{
    /// <summary>
    /// Replaces a file as a whole: if the program or the machine stops meanwhile, the old one is still there. Of several
    /// writers, in any process, the last one wins, and readers always get a whole file.
    /// </summary>
    /// <param name="isPrivate">Other accounts of the machine can't read it, at no moment.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool isPrivate = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = $"{path}.{Guid.NewGuid():N}.new";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var file = new FileStream(unfinished, options))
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
