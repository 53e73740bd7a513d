/*
 * Gives the inherited arena traffic its guild message types: two requests, a push whose freshType
 * goes to Refresh, and responses cut down to a code and a list.
 */
using Protocol;
using ProtoMsg;

namespace Qorlith;

/// <summary>The guild arena's messages. It logs their error codes.</summary>
public class WorldMapNet4GuildMobaHelp : ArenaNetHelp
{
    private protected override Contract NewEntryRequest() => new GuildMobaSceneEntrysInfoRequest();

    private protected override Contract NewPathRequest() => new GuildMobaSceneMapPathsInfoRequest();

    private protected override void Listen(MapConnection connection) =>
        connection.Listen<GuildMobaSceneMapEventPush>(push => Refresh(push.freshType));

    /// <summary>
    /// Null means that nothing was decoded; a response with an error code still yields that code
    /// and its list.
    /// </summary>
    private protected override (uint, List<SEntryData>)? ReadEntries(byte[] data) =>
        MapConnection.Decode<GuildMobaSceneEntrysInfoResponse>(data) is { } response
            ? (Logged(response, response.code), response.entrys)
            : null;

    private protected override (uint, List<SEntryPathInfo>)? ReadPaths(byte[] data) =>
        MapConnection.Decode<GuildMobaSceneMapPathsInfoResponse>(data) is { } response
            ? (Logged(response, response.code), response.paths)
            : null;

    /// <summary>
    /// Returns the code unchanged: a 7 is logged under the response's runtime type name, a 0 not at
    /// all.
    /// </summary>
    private static uint Logged(Contract response, uint code)
    {
        if (code != 0)
            Log.Info($"{response.GetType().Name} Error:{code}");
        return code;
    }
}
