/*
 * Serves one game connection, from its login to its close. Receive lets only the login through
 * until SignIn has set the player; after that, requests go to the handlers that the services
 * registered in the zone. Responses are kept with the player and not with the session, so they can
 * outlast a connection. The player's Connection tells which session currently holds the player,
 * and both OnClosed and TakeOver depend on it.
 */
using System.Security.Cryptography;

namespace LocalServer;

/// <summary>A connection to the game server: it proves its player, then its requests go to the services.</summary>
internal sealed class GameSession(Connection connection, Zone zone) : ISession
{
    private static readonly Address signIn = Envelopes.AddressOf(new MsgLoginGameVerifyAccount_CS());

    private Player? player;

    public TimeSpan SilenceLimit => player is null ? zone.Options.GreetingTimeout : zone.Options.IdleTimeout;

    public void Receive(MsgPackageData request)
    {
        // A heartbeat asks for nothing, and can overtake the login, which waits for its batch.
        if (request.seqid == 0)
            return;
        if (Envelopes.AddressOf(request) == signIn)
            SignIn(request);
        else if (player is null)
            connection.Drop("It asks before it has signed in.");
        else
            connection.Send(player.Responses.Find(request.seqid) ?? CarryOut(player, request));
    }

    public void OnClosed()
    {
        // The player may have come back on another connection already.
        if (player?.Connection != connection)
            return;
        player.Connection = null;
        zone.OnDisconnected(player);
    }

    private static RequestCode Check(Player? claimed, MsgLoginGameVerifyAccount_CS login)
    {
        // An unknown account and a wrong password get the same code. The password is the one that
        // LoginSession draws when the client selects its zone.
        if (claimed is null || claimed.Password != login.loginPasswd)
            return RequestCode.Code_Login_PasswdIncorrect;
        return login.isreconn && claimed.ReconnectKey != login.reconnKey ? RequestCode.Code_Login_ReconnKeyIncorrect : RequestCode.Code_OK;
    }

    private MessagePackage CarryOut(Player sender, MsgPackageData request)
    {
        Address address = Envelopes.AddressOf(request);
        if (!zone.Handlers.TryGetValue(address, out Func<Player, byte[], Contract?>? handler))
            zone.Options.Info($"No service handles {address.NewContract()?.GetType().Name ?? $"{address}"}: its response is empty.");
        // Without a handler the result is null, which Respond still turns into a response, so the
        // client is not left waiting.
        Contract? result = handler?.Invoke(sender, request.message!);
        MessagePackage response = Envelopes.Respond(request, result);
        sender.Responses.Add(response);
        return response;
    }

    private void SignIn(MsgPackageData request)
    {
        var login = Codec.Decode<MsgLoginGameVerifyAccount_CS>(request.message);
        Player? claimed = zone.FindPlayer(login.accId);
        if (Check(claimed, login) is var code and not RequestCode.Code_OK)
        {
            connection.Send(Envelopes.Respond(request, new MsgLoginGameVerifyAccount_SC { code = (uint)code }));
            connection.Drop($"Its login was refused with {code}.");
            return;
        }
        // A second login on this connection may name another player; the former one is then
        // released as if the connection had closed.
        if (player != claimed)
            OnClosed();
        player = claimed!;
        // TakeOver draws the new reconnect key, so it must run before the response that carries
        // it. The services are told last, once the client has its answer.
        TakeOver(player, login.isreconn);
        connection.Send(Envelopes.Respond(request, new MsgLoginGameVerifyAccount_SC { reconnKey = player.ReconnectKey!.Value }));
        zone.Options.Info($"{player.Account.Name} {(login.isreconn ? "reconnected" : "signed in")}.");
        zone.OnSignedIn(player, login.isreconn);
    }

    /// <summary>An account plays on one connection only.</summary>
    private void TakeOver(Player signedIn, bool isReconnect)
    {
        if (signedIn.Connection is { } earlier && earlier != connection)
        {
            // A reconnecting client is replacing its own old connection, so it gets no notice of a
            // duplicate login.
            if (!isReconnect)
                signedIn.Push(new MsgOfflineByDuplicateLoginPush());
            earlier.Close();
            signedIn.Connection = null;
            zone.OnDisconnected(signedIn);
        }
        // A client that has started again counts its requests from the beginning.
        if (!isReconnect)
            signedIn.Responses.Clear();
        signedIn.Connection = connection;
        signedIn.ReconnectKey = BitConverter.ToUInt32(RandomNumberGenerator.GetBytes(sizeof(uint)));
    }
}
