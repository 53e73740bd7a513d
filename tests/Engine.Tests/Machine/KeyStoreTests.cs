/*
 * Checks that the key of a machine is made once, stored in a file named key and read again by
 * later runs. A run is imitated by starting the game anew or by another KeyStore on the same
 * folder. Keys are copied with ToArray before they are compared.
 */
namespace Engine.Tests;

public class KeyStoreTests : GameTest
{
    [Fact]
    public void TheKeyIsMadeOnceAndOnlyThePlayerCanReadIt()
    {
        byte[] key = Game.Keys.Key.ToArray();
        string id = Game.Machine.Id;
        string file = Assert.Single(Directory.GetFiles(Game.Folders.Keys));
        Game.Start(Device, Game.Folders);

        Assert.Equal(32, key.Length);
        Assert.Equal(key, Game.Keys.Key.ToArray());
        Assert.Equal(id, Game.Machine.Id);
        // Neither the key nor the id derived in this run may create the data folder.
        Assert.False(Directory.Exists(Game.Folders.Data));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public void AKeyThatCantBeReadJustNowIsThereInTheNextRun()
    {
        byte[] key = Game.Keys.Key.ToArray();
        // FileShare.None makes other attempts to open the file fail. The store then gives a
        // different key with a logged problem, but must leave the file as it is.
        using (File.Open(Path.Combine(Game.Folders.Keys, "key"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.NotEqual(key, new KeyStore(Game.Folders.Keys).Key.ToArray());
            Assert.Contains("the next run won't know", Assert.Single(TakeProblems()));
        }

        Assert.Equal(key, new KeyStore(Game.Folders.Keys).Key.ToArray());
    }

    [Fact]
    public void ADamagedKeyIsReplacedWithAWarning()
    {
        Directory.CreateDirectory(Game.Folders.Keys);
        File.WriteAllText(Path.Combine(Game.Folders.Keys, "key"), "short");

        byte[] key = Game.Keys.Key.ToArray();

        Assert.Contains("damaged", Assert.Single(TakeProblems()));
        // A second store reads the same key, so the replacement has been written to the file.
        Assert.Equal(key, new KeyStore(Game.Folders.Keys).Key.ToArray());
    }
}
