/*
 * Plugs the arena's own message types into the inherited traffic, which gets each decoded response
 * as a bare code and list.
 */
using Protocol;
using ProtoMsg;

namespace Qorlith;

/// <summary>The arena's messages.</summary>
public class WorldMapNet4MobaHelp : ArenaNetHelp
{
    private protected override Contract NewEntryRequest() => new MsgMobaSceneEntrysInfoRequest();

    private protected override Contract NewPathRequest() => new MsgMobaSceneMapPathsInfoRequest();

    private protected override void Listen(MapConnection connection) =>
        connection.Listen<MsgMobaSceneMapEventPush>(push => Refresh(push.freshType));

    /// <summary>
    /// A non-zero code is passed on unlogged, together with the list; null stands for a body that
    /// gave no response.
    /// </summary>
    private protected override (uint, List<SEntryData>)? ReadEntries(byte[] data) =>
        MapConnection.Decode<MsgMobaSceneEntrysInfoResponse>(data) is { } response ? (response.code, response.entrys) : null;

    private protected override (uint, List<SEntryPathInfo>)? ReadPaths(byte[] data) =>
        MapConnection.Decode<MsgMobaSceneMapPathsInfoResponse>(data) is { } response ? (response.code, response.paths) : null;
}
