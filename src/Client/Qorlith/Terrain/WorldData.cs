namespace Qorlith;

/// <summary>
/// The terrain: its settings, which come with the content, and what stands on them while a map is open. It is one shared asset,
/// so <see cref="Init"/> resets all run-time state.
/// </summary>
public class WorldData : DataAsset
{
    /// <summary>The layer of march lines and labels.</summary>
    public const int OverlayLayer = 17;

    /// <summary>Where each chunk lies when the ring is laid out, in chunks from its centre.</summary>
    public static readonly Vector2[] ChunkMatrix =
        [new(-1, 1), new(0, 1), new(1, 1), new(-1, 0), new(0, 0), new(1, 0), new(-1, -1), new(0, -1), new(1, -1)];

    public bool isDebugMode;

    /// <summary>An arena's lowest tile, in x and z.</summary>
    public Vector3 MobaServerMinPoint;

    /// <summary>In tiles.</summary>
    public Vector2 MobaSize;

    public SceneObject? MobaWall;

    public Mesh ChunkMesh = null!;
    public Material ChunkMat = null!;
    public float ChunkSize;

    public Vector3 CamOffset, CamRotate;
    public float CamFieldOfView;
    public float FogMaxDis;
    public Color FogColor;

    /// <summary>World units in a tile.</summary>
    public float LogicBlockSize;

    /// <summary>The tiles of the pattern with which decoration repeats.</summary>
    public int LogicWCount, LogicHCount;

    /// <summary>The pattern in world units.</summary>
    public Rect heighRange;

    /// <summary>The tiles of the world: all blocks that the server has, unless the content says otherwise.</summary>
    public int LogicServerSizeX = WorldMapNet.ServerBlockSize * WorldMapNet.ServerBlockTotalCount;

    /// <inheritdoc cref="LogicServerSizeX"/>
    public int LogicServerSizeY = WorldMapNet.ServerBlockSize * WorldMapNet.ServerBlockTotalCount;

    /// <summary>The first and the last tile of the world's core.</summary>
    public Vector4 CoreAreaSetting;

    /// <summary>At the highest quality.</summary>
    public int MaxSpriteNumInChunk;

    public TerrainSpriteFactory? SpriteFactory;

    public Texture? BorderMarkerTex;
    public int MarkerTypeCount = 64;
    public Material? MarkerBoxMat;

    public int MaxLineNum;
    public TLineSetting TerrainLineSetting;

    /// <summary>The labels' templates, by <see cref="WorldHUDType"/>.</summary>
    public SceneObject?[] worldMapHUD = new SceneObject?[14];

    public SpriteAsset?[] playerTitleBadge = new SpriteAsset?[6];
    public SpriteAsset?[] OfficialTitleBadge = new SpriteAsset?[11];
    public string?[] OfficialTitleStrID = new string?[11];
    public string?[] GuildOfficialTitleStrID = new string?[32];
    public SpriteAsset?[] GuildOfficialTitleBadge = new SpriteAsset?[32];
    public SpriteAsset?[] rebelIcon = new SpriteAsset?[2];
    public SpriteAsset?[] prisonIcon = new SpriteAsset?[2];
    public Material?[] nationalFlags = new Material?[30];

    /// <summary>The selection box lies a little off its tiles, in world units.</summary>
    private static readonly Vector3 selectionShift = new(0.75f, 0, 0.5f);

    private ChunkRing? ring;
    private TileSelection selection = null!;
    private bool hasObstacles;

    /// <summary>Shaders that have a cheaper twin, whose name ends in " no Shadow".</summary>
    public List<string> HadShadowNames { get; } =
        ["tarsk/Terrain/Diffuse", "tarsk/Terrain/Diffuse Build", "tarsk/Terrain/Aircraft", "tarsk/Terrain/Transparent"];

    public World world { get; private set; } = null!;
    public IWorldData? DataInterface { get; private set; }
    public int LandLayer { get; private set; }
    public int SpriteLayer { get; private set; }
    public LogicBlockMap LBlockMap { get; private set; } = null!;
    public LogicBlockWorldMap WBlockMap { get; private set; } = null!;
    public TLineManager LineMgr { get; private set; } = null!;
    public TerrainMarkerBoxDrawer? BoxDrawer { get; private set; }

    /// <summary>Whether territory borders are drawn.</summary>
    public bool NeedShowMarkerBox { get; set; }

    /// <summary>The pattern's width and height, then their halves: how far the origin lies from the corner of tile (0, 0).</summary>
    public Vector4 HRValue => new(heighRange.Width, heighRange.Height, heighRange.Width / 2, heighRange.Height / 2);

    public Vector4 HRValue1_5 => new(1.5f * heighRange.Width, 1.5f * heighRange.Height, 0, 0);
    public float FWValue => 1 / heighRange.Width;
    public int HeightMapWidth => (int)heighRange.Width;
    public int HeightMapHeight => (int)heighRange.Height;
    public Vector2 BlendRange => new(5f / HeightMapWidth, 5f / HeightMapHeight);

    /// <summary>How often the pattern repeats across the world.</summary>
    public int LogicServerSize => LogicServerSizeX / LogicWCount;

    public Vector4 TerrainWorldSetting => new(heighRange.Width, LogicServerSize, 0, 0);

    public Chunk[] Chunks => ring?.Chunks ?? [];
    public Chunk? CenterChunk => ring?.Center;
    public Vector3 CenterPos => ring?.Center.WorldPos ?? default;
    public Mesh? WorldMesh => ring?.Mesh;

    internal SpriteBatches Batches { get; private set; } = null!;

    /// <summary>From the centre to the edge of the ring.</summary>
    private float Reach => 1.5f * ChunkSize;

    public Chunk? this[int index] => ring?.Chunks[index];

    public static bool RectContains(in QuadRect rect, float x, float y) =>
        x >= rect.MinX && x <= rect.MaxX && y >= rect.MinY && y <= rect.MaxY;

    /// <summary>Without the upper bounds.</summary>
    public static bool RectContainsGreater(in QuadRect rect, float x, float y) =>
        x >= rect.MinX && x < rect.MaxX && y >= rect.MinY && y < rect.MaxY;

    /// <summary>The edge piece of a tile within the world: a corner (0 to 3), an edge along x (4) or z (5), or none (-1).</summary>
    public static int GetFixedBorder(int sx, int sy, WorldData world)
    {
        bool isLeft = sx == 0, isRight = sx == world.LogicServerSizeX - 1;
        if (sy == 0)
            return isLeft ? 0 : isRight ? 3 : 4;
        if (sy == world.LogicServerSizeY - 1)
            return isLeft ? 1 : isRight ? 2 : 4;
        return isLeft || isRight ? 5 : -1;
    }

    public void Init(int land, int sprite, World world, IWorldData? dataInterface)
    {
        Destroy(this.world);
        (LandLayer, SpriteLayer, this.world, DataInterface) = (land, sprite, world, dataInterface);
        (NeedShowMarkerBox, hasObstacles) = (false, false);
        LBlockMap = new(LogicBlockSize, LogicWCount, LogicHCount);
        WBlockMap = new(LogicServerSizeX, LogicServerSizeY);
        Batches = new(this);
        ring = new(this, dataInterface?.GetInitPos() ?? default);
        SpriteFactory?.InitEx(this);
        LineMgr = new(this, MaxLineNum, TerrainLineSetting, OverlayLayer);
        selection = new(world.SelectionBox);
        Uniforms.Global.Set("_FogLineMax", FogMaxDis);
        Uniforms.Global.Set("_FogColor", FogColor);
        Uniforms.Global.Set("_TerrainWorldSettings", TerrainWorldSetting);
        Uniforms.Global.Set("_CoreAreaSettings", CoreAreaSetting);
    }

    /// <summary>The material itself, or a copy without its shadow pass when the quality has no shadows.</summary>
    public Material MaterialForQuality(Material material)
    {
        if (world.SupportShadow || !HadShadowNames.Contains(material.Shader.Name))
            return material;
        Material plain = material.Copy();
        plain.Shader = Shader.Find(material.Shader.Name + " no Shadow") ?? material.Shader;
        return plain;
    }

    public void InitBorderMarker() => BoxDrawer = new(this, world.worldMapUpdata.worldMapTerritory.MarkerBox);

    /// <summary>Keeps the ring around a position.</summary>
    public void CheckChunks(Vector3 pos)
    {
        // The first layout may be the right one already, and has no obstacles yet.
        if (ring!.Follow(pos) || !hasObstacles)
            world.worldMapUpdata.UpdateObstacle();
        hasObstacles = true;
    }

    /// <summary>Once a frame. The ground follows a move at once; decoration takes a step a frame.</summary>
    public void Update()
    {
        UpdateGround();
        // Against its name, this switch lets the decoration be updated while it is on.
        if (WorldMapMgr.instance is not { NoUpdateWorld: false })
        {
            ring!.UpdateChunkSprite();
            if (ring.IsIdle)
                Batches.UpdateSprites(CenterPos, Reach);
        }
        selection.Update();
        LineMgr.Apply();
        LineMgr.Update();
    }

    /// <summary>Takes all steps now that ground, decoration and obstacles would spread over the next frames.</summary>
    public void CompleteLand()
    {
        UpdateGround();
        while (!ring!.IsIdle)
            ring.UpdateChunkSprite();
        Batches.UpdateAllSprites(CenterPos, Reach);
    }

    public void DrawSprites()
    {
        Batches.Draw();
        LineMgr.DrawLine();
        BoxDrawer?.DrawMesh(CenterPos, Reach);
    }

    /// <summary>Draws the batches into the shadow map.</summary>
    public void DrawSpritesNow() => Batches.DrawNow();

    public void ClearAllSprites()
    {
        foreach (Chunk chunk in Chunks)
            chunk.SpriteChunk.Reset();
    }

    /// <summary>Removes the decoration under buildings from the chunks that overlap a rectangle of the world.</summary>
    public void HideAllSpriteForBuild(in QuadRect rect)
    {
        foreach (Chunk chunk in Chunks)
        {
            if (chunk.MeshRect.Intersects(rect))
                chunk.LBlockSet.HideSpriteForBuild();
        }
    }

    /// <summary>Marks a rectangle of tiles, from its lowest one, for so many seconds.</summary>
    public void ShowSelectionBox(Vec2Int v, int width, int height, float showTime)
    {
        var center = new Vector3((width / 2f + v.x) * LogicBlockSize - HRValue.Z, 0, (height / 2f + v.y) * LogicBlockSize - HRValue.Z);
        selection.Show(center + selectionShift, width, height, LogicBlockSize, showTime);
    }

    /// <summary>Adds the line of a march, with its vehicle.</summary>
    /// <returns>Null when all lines are taken.</returns>
    public TLine? AddLine(
        int id, Vector3 start, Vector3 end, Vec2Int targetPos, Color color, float speed, int plane_type, int type, int status,
        int entryType, int cur_time, int start_time, int total_time, bool isEffect) => LineMgr.Push(
        id, start, end, targetPos, color, speed, plane_type, type, status, entryType, cur_time, start_time, total_time, isEffect);

    /// <summary>Adds a line without a vehicle.</summary>
    /// <returns>Null when all lines are taken.</returns>
    public TLine? AddLine(Vector3 start, Vector3 end, Color color, float speed) => LineMgr.Push4OnlyLine(start, end, color, speed);

    public void RemoveLine(TLine? line)
    {
        if (line is not null)
            LineMgr.Pop(line);
    }

    public void ApplyLine() => LineMgr.Apply();

    /// <summary>Frees what a map has built, unless a newer map has taken over. The asset itself stays.</summary>
    public void Destroy(World owner)
    {
        if (ring is null || !ReferenceEquals(owner, world))
            return;
        selection.Hide();
        SpriteFactory?.Clear();
        Batches.Destroy();
        BoxDrawer?.Mesh.Destroy();
        LineMgr.Mesh.Destroy();
        WBlockMap.Destroy();
        ring.Destroy();
        // The asset outlives the map, and would keep all its objects and caches in memory.
        (ring, BoxDrawer, DataInterface) = (null, null, null);
        (world, LineMgr, Batches, WBlockMap, selection) = (null!, null!, null!, null!, null!);
    }

    private void UpdateGround()
    {
        if (ring!.UpdateMesh())
            LineMgr.UpdateBound(CenterPos, 2 * Reach);
    }
}
