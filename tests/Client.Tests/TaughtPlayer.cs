namespace Client.Tests;

/// <summary>Tests and benchmarks that sign in expect the city, which a new player only reaches through the teaching battle.</summary>
internal static class TaughtPlayer
{
    /// <summary>Leaves the record of a finished first guide in a player's data folder.</summary>
    public static void Prepare(string dataFolder)
    {
        string saves = Directory.CreateDirectory(Path.Combine(dataFolder, "Saves")).FullName;
        SaveFile.Write(Path.Combine(saves, "guide.bin"), "1,");
    }
}
