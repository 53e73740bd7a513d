using Protocol;
using ProtoMsg;

namespace Qorlith;

/// <summary>
/// The world map as scripts drive it: they move its camera, ask what stands on a tile, and draw on it. It starts the world with
/// the first <see cref="GoPos"/>, and has blocks requested whenever the camera comes near the end of what is loaded.
/// </summary>
public class WorldMapMgr : Component, IWorldData
{
    public static WorldMapMgr? instance;

    /// <summary>The world starts by itself, without a first move.</summary>
    public static bool IsDebug;

    private const int TerrainMask = 0x7F;
    private const int SmallestFootprintCode = 100_001;
    private const int LastLocalPathId = 100_000_001;
    private const float SelectionSeconds = 1;

    public World? world;
    public World3DCamera? worldCamera;
    public FortRangeMgr? RangeMgr;

    /// <summary>Despite its name: while it is set, the chunks' decoration is kept up to date.</summary>
    public bool NoUpdateWorld = true;

    /// <summary>Local mode: there is no traffic, and the scripts supply homes, marches and effects.</summary>
    public bool UsedLocalData;

    /// <summary>For the scripts' own use.</summary>
    public bool SupportCameraMove = true;

    /// <summary>The tutorial advances with the map's frames.</summary>
    public bool SupportGuide;

    /// <summary>The tile of the first move.</summary>
    public int InitX, InitY;

    /// <summary>The tile under the camera; in an arena, counted from its corner.</summary>
    public int CenterX, CenterY;

    /// <summary>The side of the square, in tiles around a block's middle, that the camera leaves before the ring follows.</summary>
    public int Width = 32;

    /// <summary>The tile last tapped.</summary>
    public Vector2 curPos;

    /// <summary>For the scripts' own use.</summary>
    public MoveEvent? OnMoveEvent;

    public CenterMoveEvent? OnCenterMoveEvent;
    public OnUpdateMapDataCB? onUpdateMapData;
    public OnUpdatePathDataCB? onUpdatePathData;

    /// <summary>The march whose vehicle the camera follows; 0 for none.</summary>
    public int followId;

    public bool isFirst = true;

    /// <summary>The nemesis march that hunts the player.</summary>
    public uint RebelPathId;

    internal int pathIdCount;

    private readonly Dictionary<string, TLine> mCustomLines = [];
    private readonly HudSwitches switches = new();
    private QuadRect CheckRect;
    private Vec2Int OldCenterPos;
    private bool hasRequested;

    public delegate void MoveEvent();

    public delegate void CenterMoveEvent();

    public delegate void OnUpdateMapDataCB(byte[] data);

    public delegate void OnUpdatePathDataCB(byte[] data);

    public static WorldMapMgr? Instance => instance;

    /// <summary>The tile under the camera, not wrapped into the world.</summary>
    public Vec2Int CenterPos { get; private set; }

    public Vec2Int SelectPos { get; private set; }

    /// <summary>The scripts know who plays; setting it has no effect.</summary>
    public int CharId
    {
        get => MapScripts.Number("MainData.GetCharId");
        set { }
    }

    /// <inheritdoc cref="CharId"/>
    public int GuildId
    {
        get => MapScripts.Number("UnionInfoData.GetGuildId");
        set { }
    }

    public bool enable_hot_fixed_debug => switches.IsHotFixDebug;

    /// <summary>The world, once it has its grids and caches.</summary>
    private World? Ready => world != null && world.Vaild ? world : null;

    private WorldMapNet? Net => Ready?.worldMapNet;

    /// <summary>Moves the camera to a tile. Unless it stood there, or on its copy beyond the seam, everything is requested again.</summary>
    public void GoPos(int x, int y)
    {
        if (world == null || worldCamera == null)
            return;
        bool isStart = isFirst;
        if (isStart)
        {
            (isFirst, InitX, InitY) = (false, x, y);
            world.Init();
        }
        worldCamera.Owner.LocalPosition = GetCurPosToWorldPos(x, y, 0);
        if (!isStart)
            world.UpdateWorld(worldCamera.Owner.LocalPosition);
        GetData();
    }

    /// <inheritdoc cref="World.CompleteView"/>
    public void CompleteView() => Ready?.CompleteView();

    public void GetData()
    {
        if (Net is not { } net)
            return;
        CenterPos = TileUnderCamera();
        if (hasRequested && CenterPos == OldCenterPos)
            return;
        bool isCopy = hasRequested && net.WToL(CenterPos) == net.WToL(OldCenterPos);
        hasRequested = true;
        UpdateCenterXY();
        // Where the world begins again, the same tile has the same surroundings.
        if (!isCopy)
            net.ClearAllCache();
        MoveRing();
    }

    public void RequestData(Vec2Int center)
    {
        if (UsedLocalData || Net is not { } net)
            return;
        net.RequestMapData(center);
        net.RequestBorderData(center);
        net.RequestPathData(center);
    }

    public void RequestAll()
    {
        if (UsedLocalData || Ready is null)
            return;
        CenterPos = TileUnderCamera();
        RequestData(CenterPos);
    }

    public void SetCamera(Vector3 pos)
    {
        if (worldCamera != null)
            worldCamera.Owner.Position = new Vector3(pos.X, worldCamera.Owner.Position.Y, pos.Z);
    }

    public Vector2 GetInitPos()
    {
        if (world == null)
            return default;
        WorldData terrain = world.WorldInfo;
        return new Vector2(InitX * terrain.ChunkSize * 0.5f - terrain.HRValue.Z, InitY * terrain.ChunkSize * 0.5f - terrain.HRValue.W);
    }

    public void CameraMove(int x, int y) => worldCamera?.CameraMove(new Vector3(x, 0, y));

    /// <summary>Rounded first: an angle that comes out of a quaternion may lie just below the whole degree that went in.</summary>
    public int CameraRotationY() => world?.WCamera is { } camera ? (int)MathF.Round(camera.Owner.LocalEuler.Y, 3) : 0;

    public int FollowId() => followId;
    public void FollowAircraft(int id) => followId = id;

    public void FollowRebelSurround()
    {
        if (RebelPathId != 0)
            followId = (int)RebelPathId;
    }

    /// <summary>Tiles along each side of the world.</summary>
    public int WorldSize() => world?.WorldInfo.LogicServerSizeX ?? 0;

    public int MobaMinPosX() => world?.mobaBorderMinPos.x ?? 0;
    public int MobaMinPosY() => world?.mobaBorderMinPos.y ?? 0;
    public int ShowRectMinX() => (int)(worldCamera?.CurdRect.MinX ?? 0);
    public int ShowRectMinY() => (int)(worldCamera?.CurdRect.MinY ?? 0);
    public int ShowRectMaxX() => (int)(worldCamera?.CurdRect.MaxX ?? 0);
    public int ShowRectMaxY() => (int)(worldCamera?.CurdRect.MaxY ?? 0);

    /// <summary>The middle of a tile, at some height.</summary>
    public Vector3 GetCurPosToWorldPos(int x, int y, float height)
    {
        if (Ready?.WorldInfo is not { } terrain)
            return default;
        var position = new Vector3(0, height, 0);
        terrain.LBlockMap.WLogicPos2WorldPos(ref position, x, y, terrain);
        return position;
    }

    /// <inheritdoc cref="GetCurPosToWorldPos"/>
    public Vector3 CameraCurPosToWorldPos(int x, int y, float height) => GetCurPosToWorldPos(x, y, height);

    /// <summary>Puts an object of a screen over the middle of a tile.</summary>
    public void OverlayPosition(SceneObject trf, int x, int y)
    {
        if (Ready?.WCamera is not { } camera)
            return;
        UiCamera.PlaceOver(trf, GetCurPosToWorldPos(x, y, 0), camera);
        trf.LocalPosition = trf.LocalPosition with { Z = 0 };
    }

    /// <summary>Notes the tile under a screen point in <see cref="curPos"/>.</summary>
    /// <returns>The march whose vehicle is under the pointer; else no bytes.</returns>
    public byte[] MapBgClick(Vector3 touchPos)
    {
        if (Ready is not { WorldInfo: var terrain } root || Camera.Main is not { } camera)
            return [];
        Vector3 hit = root.GetRay2Terrain(camera.ScreenRay(new Vector2(touchPos.X, touchPos.Y)));
        float halfTile = terrain.LogicBlockSize / 2;
        SelectPos = terrain.LBlockMap.WorldPos2WLogicPos(hit + new Vector3(halfTile, 0, halfTile), terrain);
        curPos = new Vector2(SelectPos.x, SelectPos.y);
        if (root.worldMapNet.pathData.SEntryPathInfo.Count == 0)
            return [];
        SMCInfo? touched = Game.Physics.Raycast(camera.ScreenRay(Game.Input.Pointer))?.Object.Parent?.Get<SMCInfo>();
        return touched != null && IsVehicleInSight(touched) ? ShowPathInfo(touched.smc_id) : [];
    }

    public void SelectTile(int x, int y, int width, int height) =>
        Ready?.WorldInfo.ShowSelectionBox(new Vec2Int(x, y), width, height, SelectionSeconds);

    /// <summary>Selects the whole of what stands on a tile.</summary>
    public void SelectTile(int x, int y)
    {
        int code = Ready?.WorldInfo.WBlockMap.GetBuild(new Vec2Int(x, y)) ?? 0;
        if (code >= SmallestFootprintCode)
            SelectTile(x - code / 100_000 % 10, y - code / 10_000 % 10, code / 10_000_000 % 10, code / 1_000_000 % 10);
        else
            SelectTile(x, y, 1, 1);
    }

    public SEntryData? ShowTileInfo(int x, int y) => Net?.mapData.GetData(x, y);
    public byte[] TileInfo(int x, int y) => Encode(ShowTileInfo(x, y));
    public byte[] ShowPathInfo(int id) => Encode(Net?.pathData.GetData(id));
    public byte[] GetPathMsg(int id) => ShowPathInfo(id);
    public bool VaildTilePos(int x, int y) => Net?.mapData.SEntryData.ContainsKey(MapBlocks.BlockOf(x, y)) == true;
    public BorderData? GetBorderData() => world?.worldMapNet.borderData;
    public TerrainUnionBuildPreview? GetUnionBuildPreview() => Ready?.UnionBuildPreview;
    public int MapVersion() => world?.worldMapNet.mapVersion ?? 0;
    public int PathVersion() => world?.worldMapNet.pathVersion ?? 0;
    public byte[]? GetMapData() => world?.worldMapNet.mapBytes;
    public byte[]? GetPathData() => world?.worldMapNet.pathBytes;
    public bool EnableMapHUDInfo4Lua(int entryType) => switches.ForEntry(entryType);
    public bool EnablePathHUDInfo4Lua(int pathType) => switches.ForMarch(pathType);

    public SceneObject? GetCacheBuildTrf(int x, int y, int sw, int sh) => Ready?.worldMapUpdata.worldMapBuild.GetCacheBuildTrf(x, y, sw, sh);

    /// <summary>The kind of terrain that blocks a tile; 0 for none.</summary>
    public int GetSprite(int x, int y)
    {
        if (world == null || Main.Instance.WorldBlockInfo is not { } blocks)
            return 0;
        int size = world.WorldInfo.LogicServerSizeX;
        return blocks[Math.Clamp(x, 0, size), Math.Clamp(y, 0, size)] & TerrainMask;
    }

    /// <summary>Has the buildings in view drawn again.</summary>
    public void UpdateSprite() => Ready?.worldMapUpdata.UpdateBuild(ViewRect());

    /// <summary>Has the territory in view drawn again.</summary>
    public void UpdateTerrain() => Ready?.worldMapUpdata.UpdateTerritory(ViewRect());

    public void PlayEffect(int x, int y, int id, float time) => Ready?.worldMapEffect?.ShowEffect(x, y, id, time);
    public void TerritoryShow() => world?.WorldInfo.NeedShowMarkerBox = true;
    public void TerritoryHide() => world?.WorldInfo.NeedShowMarkerBox = false;

    public void ShowTerritoryName(bool isPressed)
    {
        if (world == null)
            return;
        if (!isPressed)
            world.TerritoryHUD?.Hide();
        else if (world.WorldInfo.NeedShowMarkerBox)
            world.TerritoryHUD?.Show();
    }

    /// <summary>Queues a march's line for the next <see cref="DrawLine"/>.</summary>
    public void AddLine(SEntryPathInfo march, int startX, int startY, int endX, int endY, Color color) =>
        world?.worldMapUpdata.worldMapAircraft.Aircrafts.Add(new Aircraft
        {
            sEntryPathInfo = march,
            startPosX = startX,
            startPosY = startY,
            endPosX = endX,
            endPosY = endY,
            color = color,
        });

    /// <summary>Shows the queued lines, and no other march's.</summary>
    public void DrawLine() => Ready?.worldMapUpdata.UpdateAircraft(ViewRect());

    public void ClearLine()
    {
        if (Ready is not { } root)
            return;
        List<TLine> lines = root.worldMapUpdata.worldMapAircraft.Tlines;
        for (int i = lines.Count - 1; i >= 0; i--)
            root.WorldInfo.RemoveLine(lines[i]);
        lines.Clear();
    }

    public void ClearPathData()
    {
        world?.worldMapNet.pathData.ClearAllCache();
        world?.worldMapUpdata.worldMapAircraft.Aircrafts.Clear();
    }

    /// <summary>Draws a line without a vehicle between two tiles, in place of an earlier one of that name.</summary>
    public void SetCustomLine(string name, int startX, int startY, int endX, int endY, Color color, float speed)
    {
        if (Ready?.WorldInfo is not { } terrain)
            return;
        RemoveCustomLine(name);
        if (terrain.AddLine(GetCurPosToWorldPos(startX, startY, 0), GetCurPosToWorldPos(endX, endY, 0), color, speed) is { } line)
            mCustomLines[name] = line;
        terrain.ApplyLine();
    }

    public void RemoveCustomLine(string name)
    {
        if (Ready?.WorldInfo is not { } terrain || !mCustomLines.Remove(name, out TLine? line))
            return;
        terrain.RemoveLine(line);
        terrain.ApplyLine();
    }

    /// <summary>Puts an encoded entry on a tile, without its guild, and draws it.</summary>
    public void SetSEntryData(byte[] data, int x, int y)
    {
        if (Net is not { } net || MapConnection.Decode<SEntryData>(data) is not { } entry)
            return;
        entry.ownerguild = new OwnerGuildInfo();
        net.mapData.SetData(x, y, entry);
        net.mapData.SetMapData(entry);
        UpdateSprite();
    }

    /// <summary>Puts an entry on its own tile; <see cref="UpdateSprite"/> draws it.</summary>
    public void SetSEntryData(SEntryData entry)
    {
        if (entry.data?.pos is { } position)
            Net?.mapData.SetData((int)position.x, (int)position.y, entry);
        Net?.mapData.SetMapData(entry);
    }

    public void RemoveHomeData(int x, int y)
    {
        Net?.mapData.Remove(x, y);
        Ready?.WorldInfo.WBlockMap.SetBuild(new Vec2Int(x, y), 0);
    }

    /// <summary>In local mode.</summary>
    /// <param name="buildId">Negative for the player's own home; from 1 on, a picture in place of the level's.</param>
    public void SetHomeData(int x, int y, string? playerName, int homeLevel, string? guildBanner, int buildId)
    {
        if (!UsedLocalData || Ready is not { } root)
            return;
        SetSEntryData(new SEntryData
        {
            data = new SEntryBaseData { entryType = (uint)SceneEntryType.SceneEntryType_Home, pos = At(x, y) },
            home = new SEntryHome { name = playerName ?? "", charid = buildId < 0 ? (uint)CharId : 0, homelvl = (uint)homeLevel },
            ownerguild = string.IsNullOrEmpty(guildBanner) ? new OwnerGuildInfo() : OwnGuild(guildBanner),
        });
        if (buildId >= 1)
            root.WorldInfo.WBlockMap.SetBuild(new Vec2Int(x, y), buildId);
    }

    /// <summary>In local mode: adds a march, which is the player's own if it goes against a monster.</summary>
    public void SetPathData(
        int startX, int startY, int endX, int endY, string? name, int entryType, uint startTime, uint time, string? guildBanner)
    {
        if (!UsedLocalData || Net is not { } net)
            return;
        pathIdCount = pathIdCount % LastLocalPathId + 1;
        bool isOwn = entryType == (int)SceneEntryType.SceneEntryType_Monster;
        TeamMoveType foreignType = entryType == (int)SceneEntryType.SceneEntryType_Home
            ? TeamMoveType.TeamMoveType_AttackPlayer
            : TeamMoveType.TeamMoveType_Camp;
        var march = new SEntryPathInfo
        {
            pathId = (uint)pathIdCount,
            pathType = (uint)(isOwn ? TeamMoveType.TeamMoveType_AttackMonster : foreignType),
            charid = isOwn ? (uint)CharId : 0,
            charname = name ?? "",
            ownerguild = isOwn ? OwnGuild(guildBanner ?? "") : new OwnerGuildInfo(),
            tarEntryType = (uint)entryType,
            starttime = startTime,
            time = time,
            sourcePos = At(startX, startY),
            targetPos = At(endX, endY),
            status = (int)PathMoveStatus.PathMoveStatus_Go,
        };
        net.pathData.SetData(march);
        net.pathData.SetPathData(march);
    }

    /// <summary>In local mode.</summary>
    public void ShowEffect(int x, int y, int id) => AttachEffects(x, y)?.Add(id);

    /// <summary>In local mode.</summary>
    public void HideEffect(int x, int y) => AttachEffects(x, y);

    // Scripts may still call these five, which have no effect.
    public void SetSprite(params object?[] ignored) { }
    public void ClearSprite(params object?[] ignored) { }
    public void SetTerrain(params object?[] ignored) { }
    public void ClearTerrain(params object?[] ignored) { }
    public void SetSelfInfo(params object?[] ignored) { }

    protected override void OnCreate()
    {
        instance = this;
        CheckRect = new QuadRect(0, 0, Width, Width);
        MapLog.Forget();
    }

    protected override void OnUpdate()
    {
        if (Ready is null || worldCamera == null)
            return;
        CenterPos = TileUnderCamera();
        if (!WorldData.RectContains(CheckRect, CenterPos.x, CenterPos.y))
            MoveRing();
        if (CenterPos != OldCenterPos)
        {
            UpdateCenterXY();
            // A handler may jump: that is the next frame's move.
            Vec2Int reached = CenterPos;
            try
            {
                OnCenterMoveEvent?.Invoke();
            }
            finally
            {
                OldCenterPos = reached;
            }
        }
        if (SupportGuide)
            GuideManager.instance.update(GameTime.deltaTime);
    }

    protected override void OnDestroyed()
    {
        // A map that was opened in this one's last frame has taken over the server's attention and the handlers.
        if (ReferenceEquals(instance, this))
        {
            instance = null;
            if (NetworkManager.Exists)
            {
                NetworkManager.instance.Request(new SceneMapCloseRequest(), static _ => { });
                MapConnection.StopListening();
            }
        }
        (world, worldCamera, RangeMgr, OnCenterMoveEvent, OnMoveEvent) = (null, null, null, null, null);
    }

    private static byte[] Encode(Contract? record) => record is null ? [] : Codec.Encode(record);

    private static Position At(int x, int y) => new() { x = (uint)x, y = (uint)y };

    /// <summary>Buildings keep their build code where vehicles keep their path id, and what is hidden lies far below the ground.</summary>
    private bool IsVehicleInSight(SMCInfo touched) =>
        touched.Owner.Position.Y >= 0 && world!.worldMapUpdata.worldMapAircraft.Tlines.Exists(line => line.Trail.VIns == touched);

    private OwnerGuildInfo OwnGuild(string banner) => new() { guildid = (uint)GuildId, guildbanner = banner };

    private QuadRect ViewRect() => worldCamera!.ViewRect();

    private Vec2Int TileUnderCamera() => world!.WorldInfo.LBlockMap.WorldPos2WLogicPos(worldCamera!.Owner.LocalPosition, world.WorldInfo);

    private void UpdateCenterXY()
    {
        (CenterX, CenterY) = (CenterPos.x, CenterPos.y);
        world!.ChangePosToMoba(ref CenterX, ref CenterY);
    }

    /// <summary>Centres the check rectangle and the ring of loaded blocks on the camera's block.</summary>
    private void MoveRing()
    {
        var middle = new Vec2Int(BlockMiddle(CenterPos.x), BlockMiddle(CenterPos.y));
        CheckRect.SetPos(middle.x, middle.y);
        RequestData(middle);

        int BlockMiddle(int tile) => tile - world!.worldMapNet.WToL512(tile) % WorldMapNet.ServerBlockSize + WorldMapNet.ServerBlockSize / 2;
    }

    /// <summary>Gives a tile a new, empty list of effects.</summary>
    private FastStack<int>? AttachEffects(int x, int y)
    {
        if (!UsedLocalData || Ready is not { } root)
            return null;
        FastStack<int> effects = root.WorldInfo.WBlockMap.mEffectPool.Claim();
        root.WorldInfo.WBlockMap.SetEffect(root.WorldInfo.WBlockMap.IndexOf(x, y), effects);
        return effects;
    }
}
