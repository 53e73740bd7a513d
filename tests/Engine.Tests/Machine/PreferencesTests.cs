/*
 * Checks that preferences survive a restart and what happens if their file is locked or damaged.
 * Reading the file again through a new Preferences or a restarted game shows what was really
 * written, as opposed to what is only in memory.
 */
namespace Engine.Tests;

public class PreferencesTests : GameTest
{
    [Fact]
    public void TheyAreThereInTheNextRun()
    {
        Game.Preferences.Set("logintype", -3);
        Game.Preferences.Set("NeedRemote", "1");
        Game.Preferences.Set("gone", "x");
        Game.Preferences.Delete("gone");
        // Nothing calls Save here, so stopping the game has to write the values.
        Game.Stop();
        Game.Start(Device, Game.Folders);

        // GetInt also reads the text "1" as a number, and a deleted name gives the passed default
        // of 7.
        Assert.Equal((-3, "1", 1, 7), (Game.Preferences.GetInt("logintype"), Game.Preferences.GetString("NeedRemote"),
            Game.Preferences.GetInt("NeedRemote"), Game.Preferences.GetInt("gone", 7)));
        Assert.False(Game.Preferences.Has("gone"));
    }

    [Fact]
    public void AFileThatCannotBeOpenedIsKept()
    {
        string path = Path.Combine(Folder, "locked.json");
        File.WriteAllText(path, """{"a": "1"}""");
        var preferences = new Preferences(path);
        using (File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            preferences.Set("b", 2);
        // The file can be opened again by now, but saving must not replace the unread "a" with
        // only what was set meanwhile.
        preferences.Save();

        Assert.Equal(1, new Preferences(path).GetInt("a"));
        Assert.Single(TakeProblems());
    }

    [Fact]
    public void ADamagedFileIsLoggedAndReplaced()
    {
        Directory.CreateDirectory(Game.Folders.Data);
        File.WriteAllText(Path.Combine(Game.Folders.Data, "preferences.json"), "{\"a\": ");

        Assert.False(Game.Preferences.Has("a"));
        Assert.StartsWith("The preferences can't be read", Assert.Single(TakeProblems()));

        Game.Preferences.Set("a", 1);
        Game.Preferences.Save();
        Assert.Equal(1, new Preferences(Path.Combine(Game.Folders.Data, "preferences.json")).GetInt("a"));
    }
}
