namespace LocalServer;

/// <summary>What is left of the category once a player is in; the sessions handle the login itself.</summary>
public sealed class LoginService : Service
{
    public LoginService(Zone zone) : base(zone) => Handle<MsgServerGameTimeRequest>(GetTime);

    private MsgServerGameTimeResponse GetTime(Player player, MsgServerGameTimeRequest request) =>
        new() { serverTime = Zone.Seconds, clientTime = request.clientTime };
}
