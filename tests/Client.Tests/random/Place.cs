namespace Client.Tests;

/// <summary>Where the random player can be, in the order of its first tour.</summary>
public enum Place
{
    Login,
    Teaching,
    City,
    Campaign,
    WorldMap,
    Arena,
    GuildArena,
    ArmyBattle,
    Duel,
}
