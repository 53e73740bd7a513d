using Protocol;
using ProtoMsg;

namespace Qorlith;

/// <summary>
/// One map's use of the network. Its responses are dropped once that map is closed, even if another has opened since.
/// </summary>
internal sealed class MapConnection(WorldMapMgr map)
{
    public WorldMapMgr Map => map;

    public bool IsOpen => map != null && WorldMapMgr.instance == map;

    /// <summary>Open, and not in local mode.</summary>
    public bool IsOnline => IsOpen && !map.UsedLocalData;

    /// <returns>Null for a body that doesn't decode.</returns>
    public static T? Decode<T>(byte[]? body) where T : Contract, new()
    {
        try
        {
            return body is null ? null : Codec.Decode<T>(body);
        }
        catch (InvalidDataException)
        {
            MapLog.Skipped($"A {typeof(T).Name} that can't be decoded");
            return null;
        }
    }

    /// <summary>For the push handlers of every mode, which the network manager keeps beyond a map's life.</summary>
    public static void StopListening()
    {
        foreach (Contract push in (Contract[])[new SceneMapEventPush(), new MsgMobaSceneMapEventPush(), new GuildMobaSceneMapEventPush()])
            NetworkManager.instance.UnRegisterPushMsgCallback((uint)push.Address!.Value.Category, push.Address.Value.TypeId);
    }

    public void Request(Contract request, Action<byte[]> onResponse) => NetworkManager.instance.Request(request, body =>
    {
        if (IsOpen)
            onResponse(body);
    });

    public void Listen<TPush>(Action<TPush> onPush) where TPush : Contract, new()
    {
        Address address = new TPush().Address!.Value;
        NetworkManager.instance.RegisterPushMsgCallback((uint)address.Category, address.TypeId, (_, _, body) =>
        {
            if (IsOpen && Decode<TPush>(body) is { } push)
                onPush(push);
        });
    }
}
