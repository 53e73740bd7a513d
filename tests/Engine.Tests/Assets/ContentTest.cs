using System.Text;

namespace Engine.Tests;

/// <summary>A game whose content folder holds just what the test puts there.</summary>
public abstract class ContentTest : GameTest
{
    /// <summary>Makes a file so long that a frame reads no other.</summary>
    protected static string Padding { get; } = new(' ', 256 * 1024);

    protected void Content(params (string Path, string Text)[] files)
    {
        string content = Path.Combine(Folder, "content");
        foreach ((string path, string text) in files)
        {
            string file = Path.Combine(content, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text, Encoding.UTF8);
        }
        Game.Start(Device, Game.Folders with { Content = content });
    }
}
