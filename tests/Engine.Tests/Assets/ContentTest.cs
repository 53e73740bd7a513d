using System.Text;

namespace Engine.Tests;

/// <summary>A game whose content folder holds just what the test puts there.</summary>
public abstract class ContentTest : GameTest
{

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
