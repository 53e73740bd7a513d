namespace LocalServer;

/// <param name="Badge">Two decimal digits each for its border, colour and totem.</param>
public sealed record Guild(uint Id, string Name, string Banner, uint Badge)
{
    /// <summary>Every player is a member of this one.</summary>
    public static Guild OfPlayer { get; } = new(1, "Green Vale", "GVL", 10101);

    public static Guild Rival { get; } = new(2, "Iron Pact", "IRN", 20202);

    public OwnerGuildInfo Describe() => new() { guildid = Id, guildname = Name, guildbanner = Banner, guildbadge = Badge };
}
