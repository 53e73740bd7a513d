namespace Qorlith;

public enum WorldMode
{
    /// <summary>The world that all players share.</summary>
    Normal,

    /// <summary>The arena.</summary>
    Moba,

    /// <summary>The guilds' arena.</summary>
    GuildMoba,
}
