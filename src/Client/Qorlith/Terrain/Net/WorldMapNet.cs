using Protocol;
using ProtoMsg;

namespace Qorlith;

/// <summary>
/// Keeps the client's copy of the world filled around the camera: requests the blocks that enter the ring, forgets those that
/// leave it, and requests again what a push names. In an arena, which comes whole, it hands the traffic to a helper.
/// </summary>
public class WorldMapNet
{
    public const int ServerBlockSize = 16;
    public const int ServerBlockTotalCount = 22;

    private const int LastVersion = 100_000_001;
    private const int RingSide = 3;

    public readonly MapData mapData = new();
    public readonly BorderData borderData = new();
    public readonly PathData pathData = new();

    /// <summary>Counts responses, failed ones too, so that scripts can tell whether the bytes are new.</summary>
    public int mapVersion, pathVersion;

    /// <summary>The body of the last response, as received.</summary>
    public byte[]? mapBytes, borderBytes, pathBytes;

    /// <summary>The last request of each kind, also one that named no block and wasn't sent.</summary>
    internal PosISceneEntrysInfoRequest? msgPosISceneEntrysInfoRequest;
    internal SceneMapGuildFieldRequest? msgSceneMapGuildFieldRequest;
    internal SceneMapPathInfoV2Request? msgSceneMapPathInfoRequest;

    /// <summary>The marches that cross each block of the ring.</summary>
    private readonly Dictionary<int, List<SEntryPathInfo>> tmpPath = [];

    private List<int> mapCache = [], borderCache = [], pathCache = [];
    private PosISceneEntrysInfoResponse? msgPosISceneEntrysInfoResponse;
    private INetHelp? mMobaHelp;
    private World world = null!;

    /// <summary>Null until <see cref="Init"/>, and for a world without a facade.</summary>
    internal MapConnection? Connection { get; private set; }

    private WorldMapMgr Map => Connection!.Map;

    private bool IsOnline => Connection?.IsOnline == true;

    public static int WToL32(int block) => TileMath.Mod(block, ServerBlockTotalCount);

    public static int WToL64(int borderBlock) => TileMath.Mod(borderBlock, MapBlocks.BordersPerRow);

    public int WToL512(int tile) => TileMath.Mod(tile, world.WorldInfo.LogicServerSizeX);

    public Vec2Int WToL(Vec2Int tile) => new(WToL512(tile.x), WToL512(tile.y));

    public void Init(World w)
    {
        world = w;
        mapData.Init(w);
        borderData.Init(w);
        Connection = WorldMapMgr.instance is { } map ? new MapConnection(map) : null;
        mMobaHelp = w.MobaMode switch
        {
            WorldMode.Moba => new WorldMapNet4MobaHelp(),
            WorldMode.GuildMoba => new WorldMapNet4GuildMobaHelp(),
            _ => null,
        };
        if (mMobaHelp is not null)
            mMobaHelp.Init(this, body => MapMsgDispose(body), body => PathMsgDispose(body));
        else if (IsOnline)
            Connection!.Listen<SceneMapEventPush>(OnPush);
    }

    /// <param name="index">Blocks of the ring to request again; null moves the ring to the centre and requests what is new in it.</param>
    public void RequestMapData(Vec2Int center, List<int>? index = null)
    {
        mMobaHelp?.RequestMapData();
        if (mMobaHelp is not null || !IsOnline)
            return;
        Vec2Int block = BlockAt(center);
        List<int> ring = MapBlocks.Ring(block.x - 1, block.y - 1, RingSide, ServerBlockTotalCount, wraps: true);
        var request = msgPosISceneEntrysInfoRequest = new PosISceneEntrysInfoRequest { center = index is null ? (uint)ring[0] : 0 };
        request.viewPosi.AddRange(ring.Select(static each => (uint)each));
        request.posi.AddRange(Needed(ref mapCache, ring, index).Distinct());
        foreach (int left in mapData.SEntryData.Keys.Except(mapCache))
            mapData.ClearCache(left);
        Renew(request, request.posi, MapMsgDispose);
    }

    /// <inheritdoc cref="RequestMapData"/>
    public void RequestBorderData(Vec2Int center, List<int>? index = null)
    {
        if (mMobaHelp is not null || !IsOnline)
            return;
        Vec2Int block = BlockAt(center);
        List<int> ring = MapBlocks.Ring(2 * block.x - 2, 2 * block.y - 2, 2 * RingSide, MapBlocks.BordersPerRow, wraps: true);
        var request = msgSceneMapGuildFieldRequest = new SceneMapGuildFieldRequest();
        request.posi.AddRange(Needed(ref borderCache, ring, index));
        foreach (int left in borderData.MapGuildBlock.Keys.Except(borderCache))
            borderData.ClearCache(left);
        Renew(request, request.posi, BorderMsgDispose);
    }

    /// <inheritdoc cref="RequestMapData"/>
    public void RequestPathData(Vec2Int center, List<int>? index = null)
    {
        mMobaHelp?.RequestPathData();
        if (mMobaHelp is not null || !IsOnline)
            return;
        Vec2Int block = BlockAt(center);
        List<int> ring = MapBlocks.Ring(block.x - 1, block.y - 1, RingSide, ServerBlockTotalCount, wraps: false);
        var request = msgSceneMapPathInfoRequest = new SceneMapPathInfoV2Request();
        request.posi.AddRange(Needed(ref pathCache, ring, index));
        foreach (int left in tmpPath.Keys.Except(pathCache).ToArray())
            tmpPath.Remove(left);
        Renew(request, request.posi, PathMsgDispose);
    }

    /// <param name="renewed">The blocks that were requested. They keep what they hold if the response is refused or damaged.</param>
    public void MapMsgDispose(byte[] data, List<uint>? renewed = null)
    {
        mapBytes = data;
        Connection?.Map.onUpdateMapData?.Invoke(data);
        mapVersion = Next(mapVersion);
        if (mMobaHelp is not null)
            mMobaHelp.SetMapData(data, mapData, world);
        else
            ThreadMapData(renewed);
    }

    /// <inheritdoc cref="MapMsgDispose"/>
    public void PathMsgDispose(byte[] data, List<uint>? renewed = null)
    {
        pathBytes = data;
        Connection?.Map.onUpdatePathData?.Invoke(data);
        pathVersion = Next(pathVersion);
        if (mMobaHelp is not null)
            mMobaHelp.SetPathData(data, pathData, world);
        else
            SetPathData(renewed);
    }

    /// <summary>Decodes and applies the last entry response, on the calling thread.</summary>
    public void ThreadMapData(List<uint>? renewed = null)
    {
        msgPosISceneEntrysInfoResponse = MapConnection.Decode<PosISceneEntrysInfoResponse>(mapBytes);
        SetMapData(renewed);
    }

    public void SetMapData(List<uint>? renewed = null)
    {
        if (!IsOnline || msgPosISceneEntrysInfoResponse is not { code: 0 } response)
            return;
        renewed?.ForEach(block => mapData.ClearCache((int)block));
        foreach (PosIEntrysInfo block in response.entry)
            block.entrys.ForEach(mapData.Add);
        mapData.WriteAllCodes();
        Map.UpdateSprite();
    }

    public void SetBorderData(List<uint>? renewed = null)
    {
        if (!IsOnline || MapConnection.Decode<SceneMapGuildFieldResponse>(borderBytes) is not { code: 0 } response)
            return;
        renewed?.ForEach(block => borderData.ClearCache((int)block));
        response.fields.ForEach(borderData.Add);
        borderData.WriteAllCodes();
        Map.UpdateTerrain();
    }

    public void SetPathData(List<uint>? renewed = null)
    {
        if (!IsOnline || MapConnection.Decode<SceneMapPathInfoV2Response>(pathBytes) is not { code: 0 } response)
            return;
        renewed?.ForEach(block => tmpPath.Remove((int)block));
        ListByBlock(response);
        pathData.ClearAllCache();
        world.worldMapUpdata.worldMapAircraft.Aircrafts.Clear();
        pathData.HoldByPriority(tmpPath.Values.SelectMany(static marches => marches), Map);
        Map.DrawLine();
    }

    /// <summary>For a jump. Territory codes and march lines stay until the next responses replace them.</summary>
    public void ClearAllCache()
    {
        mapData.ClearAllCache();
        borderData.ClearAllCache();
        pathData.ClearAllCache();
        mapCache.Clear();
        borderCache.Clear();
        pathCache.Clear();
        tmpPath.Clear();
        mapData.WriteAllCodes();
    }

    private static int Next(int version) => version < LastVersion ? version + 1 : 0;

    /// <summary>What a request asks for. Without an index list it also moves the cache to the new ring.</summary>
    private static List<uint> Needed(ref List<int> cache, List<int> ring, List<int>? index)
    {
        List<uint> needed = [.. (index is null ? ring.Except(cache) : index.Where(cache.Contains)).Select(static each => (uint)each)];
        if (index is null)
            cache = ring;
        return needed;
    }

    /// <summary>
    /// Requests blocks. Only their response's handler empties them: until then the old content is the best there is, and an
    /// earlier response may still add to it.
    /// </summary>
    private void Renew(Contract request, List<uint> blocks, Action<byte[], List<uint>> onResponse)
    {
        if (blocks.Count > 0)
            Connection!.Request(request, body => onResponse(body, blocks));
    }

    private Vec2Int BlockAt(Vec2Int tile) => new(WToL512(tile.x) / ServerBlockSize, WToL512(tile.y) / ServerBlockSize);

    private void BorderMsgDispose(byte[] data, List<uint> renewed)
    {
        borderBytes = data;
        SetBorderData(renewed);
    }

    private void ListByBlock(SceneMapPathInfoV2Response response)
    {
        Dictionary<uint, SEntryPathInfo> marches = [];
        foreach (SEntryPathInfo march in response.path)
        {
            if (PathData.Accept(march, world.WorldInfo.LogicServerSizeX))
                marches[march.pathId] = march;
        }
        foreach (SceneMapPathInfoV2Response.Data crossing in response.data)
        {
            if (!marches.TryGetValue(crossing.pathid, out SEntryPathInfo? march))
                continue;
            foreach (int block in crossing.posi)
            {
                tmpPath.TryAdd(block, []);
                tmpPath[block].Add(march);
            }
        }
    }

    private void OnPush(SceneMapEventPush push)
    {
        List<int> entries = [], borders = [], marches = [];
        foreach (SceneMapEventPush.Data change in push.data)
        {
            int block = (int)change.posi;
            if (Has(change, MapFreshType.MapFreshType_Se) && mapCache.Contains(block))
                entries.Add(block);
            int[] quarters = MapBlocks.BorderBlocksOf(block);
            if (Has(change, MapFreshType.MapFreshType_GuildField) && borderCache.Contains(quarters[0]))
                borders.AddRange(quarters);
            if (Has(change, MapFreshType.MapFreshType_Path) && pathCache.Contains(block))
                marches.Add(block);
        }
        if (entries.Count > 0)
            RequestMapData(Map.CenterPos, entries);
        if (borders.Count > 0)
            RequestBorderData(Map.CenterPos, borders);
        if (marches.Count > 0)
            RequestPathData(Map.CenterPos, marches);

        static bool Has(SceneMapEventPush.Data change, MapFreshType kind) => (change.freshtype & (uint)kind) != 0;
    }
}
