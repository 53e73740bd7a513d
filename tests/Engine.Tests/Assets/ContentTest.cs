using System.Text;

namespace Engine.Tests;

/// <summary>A game whose content folder holds just what the test puts there.</summary>
public abstract class ContentTest : GameTest
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content");

    protected string Folder => folder.FullName;

    protected void Content(params (string Path, string Text)[] files)
    {
        foreach ((string path, string text) in files)
        {
            string file = Path.Combine(folder.FullName, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text, Encoding.UTF8);
        }
        Game.Start(Device, folder.FullName);
    }

    public override void Dispose()
    {
        folder.Delete(recursive: true);
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
