namespace Engine;

/// <summary>Where the game's files are stored.</summary>
public sealed record Folders
{
    /// <param name="program">The name of the per-user folders.</param>
    public Folders(string program)
    {
        Content = Path.Combine(AppContext.BaseDirectory, "content");
        Data = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);
        Keys = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);
    }

    /// <summary>What comes with the program; it may be read only.</summary>
    public string Content { get; init; }

    /// <summary>What the game keeps for its player: saves, preferences, downloads.</summary>
    public string Data { get; init; }

    /// <summary>Separate from the data, so that copying or sending a save doesn't give away the key that protects it.</summary>
    public string Keys { get; init; }
}
