namespace Engine;

/// <summary>Writes files that must not be lost half-way.</summary>
public static class SafeFile
{
    /// <summary>Replaces a file as a whole: if the program or the machine stops meanwhile, the old one is still there.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = path + ".new";
        using (FileStream file = File.Create(unfinished))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(unfinished, path, overwrite: true);
    }
}
