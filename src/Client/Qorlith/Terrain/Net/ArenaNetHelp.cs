/*
 * Fetches an arena's entries and marches whole and replaces the cached ones with each answer. Init
 * must come first, as it keeps the connection and both callbacks and registers the pushes. A
 * push's flags lead through Refresh to a request, whose response goes to a callback and from there
 * to SetMapData or SetPathData. Subclasses supply the messages and their decoding.
 */
using Protocol;
using ProtoMsg;

namespace Qorlith;

/// <summary>
/// What both arenas do with their messages. The server counts tiles from the arena's corner; the caches hold them shifted into
/// the world's grid.
/// </summary>
public abstract class ArenaNetHelp : INetHelp
{
    private Action<byte[]> mEntrysInfoMsgCallBack = null!, mPathsInfoMsgCallBack = null!;
    private MapConnection? connection;

    private bool IsOnline => connection?.IsOnline == true;

    public void Init(WorldMapNet mapNet, Action<byte[]> onEntries, Action<byte[]> onPaths)
    {
        (connection, mEntrysInfoMsgCallBack, mPathsInfoMsgCallBack) = (mapNet.Connection, onEntries, onPaths);
        SetPush();
    }

    public void SetPush()
    {
        if (IsOnline)
            Listen(connection!);
    }

    public void RequestMapData()
    {
        if (IsOnline)
            connection!.Request(NewEntryRequest(), mEntrysInfoMsgCallBack);
    }

    public void RequestPathData()
    {
        if (IsOnline)
            connection!.Request(NewPathRequest(), mPathsInfoMsgCallBack);
    }

    public void SetMapData(byte[] data, MapData mapData, World world)
    {
        // A body that doesn't decode, or a code other than 0, leaves the entries and their tile
        // codes as they were.
        if (!IsOnline || ReadEntries(data) is not (0, var entries))
            return;
        mapData.ClearAllCache();
        foreach (SEntryData entry in entries)
        {
            Shift(entry.data?.pos, world);
            mapData.Add(entry);
        }
        mapData.WriteAllCodes();
        connection!.Map.UpdateSprite();
    }

    public void SetPathData(byte[] data, PathData pathData, World world)
    {
        if (!IsOnline || ReadPaths(data) is not var (code, marches))
            return;
        // Unlike entries, the old marches go even when the server answers with an error code.
        pathData.ClearAllCache();
        if (code != 0)
            return;
        world.worldMapUpdata.worldMapAircraft.Aircrafts.Clear();
        foreach (SEntryPathInfo march in marches)
        {
            march.ownerguild ??= new OwnerGuildInfo();
            Shift(march.sourcePos, world);
            Shift(march.targetPos, world);
        }
        // Accept must see positions in the world's grid, so the loop above shifts all marches
        // before this filter runs.
        pathData.HoldInOrder(marches.Where(march => PathData.Accept(march, world.WorldInfo.LogicServerSizeX)), connection!.Map);
        connection.Map.DrawLine();
    }

    private protected abstract Contract NewEntryRequest();

    private protected abstract Contract NewPathRequest();

    /// <summary>Has the mode's pushes reach <see cref="Refresh"/>.</summary>
    private protected abstract void Listen(MapConnection connection);

    /// <returns>Null for a body that doesn't decode.</returns>
    private protected abstract (uint Code, List<SEntryData> Entries)? ReadEntries(byte[] data);

    /// <inheritdoc cref="ReadEntries"/>
    private protected abstract (uint Code, List<SEntryPathInfo> Marches)? ReadPaths(byte[] data);

    private protected void Refresh(uint freshType)
    {
        if ((freshType & (uint)MapFreshType.MapFreshType_Se) != 0)
            RequestMapData();
        if ((freshType & (uint)MapFreshType.MapFreshType_Path) != 0)
            RequestPathData();
    }

    /// <summary>
    /// Changes the decoded record in place, so a position may pass through only once: with the
    /// corner at x 100, tile 5 becomes 105, and a second pass would give 205.
    /// </summary>
    private static void Shift(Position? position, World world)
    {
        if (position is null)
            return;
        position.x += (uint)world.mobaBorderMinPos.x;
        position.y += (uint)world.mobaBorderMinPos.y;
    }
}
