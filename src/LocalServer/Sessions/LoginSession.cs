using System.Net;
using System.Security.Cryptography;

namespace LocalServer;

/// <summary>A connection to the login server: the client names its account, looks at the zones, and is sent on to the game server.</summary>
internal sealed class LoginSession(
    Connection connection, Zone zone, int gamePort, Cipher gameCipher, Func<(string Version, string Address)> content) : ISession
{
    private Player? player;

    /// <summary>There are no heartbeats here, and a player may take any time to choose and to download.</summary>
    public TimeSpan SilenceLimit => player is null ? zone.Options.GreetingTimeout : Timeout.InfiniteTimeSpan;

    public void Receive(MsgPackageData request)
    {
        Contract? message = Envelopes.AddressOf(request).NewContract();
        if (message is not null)
            Codec.Merge(request.message, message);
        Contract? response = message switch
        {
            MsgLoginVerifyAccount_ver2_CS verify => VerifyAccount(verify),
            _ when player is null => throw new InvalidDataException("It asks before it has named its account."),
            MsgLoginGetZoneListInfo_CS => ListZones(),
            MsgLoginSelectZone_CS select => SelectZone(select),
            _ => null,
        };
        if (request.seqid != 0)
            connection.Send(Envelopes.Respond(request, response));
    }

    public void OnClosed()
    {
    }

    private MsgLoginVerifyAccount_ver2_SC VerifyAccount(MsgLoginVerifyAccount_ver2_CS request)
    {
        if (request.accKey.Length == 0)
            return new() { code = (uint)RequestCode.Code_Login_AccKeyEmpty };
        player = zone.FindOrRegister(request.accKey);
        // A key of the client's texts, so that every player reads it in the own language.
        return new() { lastAreaInfo = DescribeArea(), notice = "Login_LocalNotice" };
    }

    private MsgLoginGetZoneListInfo_SC ListZones() => new() { myAreaInfo = { DescribeArea() }, allAreaInfo = { DescribeArea() } };

    private MsgLoginSelectZone_SC SelectZone(MsgLoginSelectZone_CS request)
    {
        if (request.zoneId != Zone.Id)
            return new() { code = (uint)RequestCode.Code_Login_ZoneNotExist };
        player!.Password = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong)));
        return new()
        {
            accId = player.Id,
            loginPasswd = player.Password.Value,
            ip = IPAddress.Loopback.ToString(),
            port = (uint)gamePort,
            encryptKey = gameCipher.Describe(),
        };
    }

    private DtoAreaInfo DescribeArea()
    {
        var onlyZone = new DtoAreaZoneInfo
        {
            zoneId = Zone.Id,
            zoneName = Zone.Name,
            status = (uint)ZoneStatus.ZONE_STATUS_FREE,
            charinfo = new MyCharacterInfo { charid = player!.Id, charname = player.Account.Name },
        };
        (string version, string address) = content();
        return new() { areaId = 1, areaName = "Local", resVersion = version, resUpdateUrl = address, zonelist = { onlyZone } };
    }
}
