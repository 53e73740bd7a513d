namespace LocalServer;

/// <summary>Tells players which guild they are in; it is the same for all.</summary>
public sealed class GuildService : Service
{
    public GuildService(Zone zone) : base(zone) => Handle<MsgSeeMyGuildRequest>(GetOwnGuild);

    private static MsgSeeMyGuildResponse GetOwnGuild(Player player, MsgSeeMyGuildRequest request)
    {
        Guild guild = Guild.OfPlayer;
        return new() { guildInfo = new GuildInfo { guildId = guild.Id, name = guild.Name, banner = guild.Banner, badge = guild.Badge } };
    }
}
