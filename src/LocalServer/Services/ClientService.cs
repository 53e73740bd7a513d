/*
 * Answers the request for a player's main data from the account, together with the campaign's
 * stars from BattleService and the zone's time.
 */
namespace LocalServer;

/// <summary>The player's own character.</summary>
public sealed class ClientService : Service
{
    public ClientService(Zone zone) : base(zone)
    {
        Handle<MsgClientMainDataRequest>(GetMainData);
        // This server sends no notifications to devices.
        Handle<MsgFreshClientDevicetokenRequest>(static (_, _) => null);
    }

    private MsgClientMainDataResponse GetMainData(Player player, MsgClientMainDataRequest request)
    {
        Account account = player.Account;
        // The braces after chapter add to the list that the response already holds; the other
        // members are assigned. The game time comes from the zone, so it follows the server's
        // clock.
        var response = new MsgClientMainDataResponse
        {
            charid = account.Id,
            charname = account.Name,
            data = new ClientMainData { level = account.Level },
            chapter = { BattleService.DescribeChapter(account) },
            money = account.DescribeMoney(),
            gametime = Zone.Seconds,
            charCreateTime = account.CreatedAt,
        };
        return response;
    }
}
