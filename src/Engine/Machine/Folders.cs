namespace Engine;

/// <summary>Where the game's files lie.</summary>
public sealed record Folders
{
    /// <param name="program">The name that the player's folders bear.</param>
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

    /// <summary>Apart from the data, so that who copies or sends a save doesn't give away the key that protects it.</summary>
    public string Keys { get; init; }
}
