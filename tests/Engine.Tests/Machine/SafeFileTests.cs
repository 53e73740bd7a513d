/*
 * Lets four threads write and read one file at once to show that a reader gets a whole version of
 * it.
 */
namespace Engine.Tests;

public class SafeFileTests : GameTest
{
    [Fact]
    public async Task WritersOfOneFileDisturbNeitherEachOtherNorReaders()
    {
        string path = Path.Combine(Folder, "shared", "save.bin");

        await Task.WhenAll(Enumerable.Range(1, 4).Select(writer => Task.Factory.StartNew(
            () =>
            {
                for (int i = 0; i < 15; i++)
                {
                    // Writer 3 writes 30,000 bytes of value 3, so mixed or cut content would
                    // contradict its own length.
                    SafeFile.Write(path, [.. Enumerable.Repeat((byte)writer, writer * 10_000)]);
                    byte[] read = File.ReadAllBytes(path);
                    Assert.Equal(Assert.Single(read.Distinct()) * 10_000, read.Length);
                }
            },
            TaskCreationOptions.LongRunning)));

        // No temporary files may remain beside it.
        Assert.Equal([path], Directory.GetFiles(Path.GetDirectoryName(path)!));
    }
}
