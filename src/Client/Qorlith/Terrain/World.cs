namespace Qorlith;

/// <summary>The root of the map: sets up terrain, layers and batches in their order, then updates and draws them.</summary>
public class World : Component
{
    private const int CacheClearFrames = 10;

    public readonly WorldMapNet worldMapNet = new();
    public readonly WorldMapUpdata worldMapUpdata = new();

    public bool DebugMode;
    public WorldData WorldInfo = null!;
    public World3D? World3D;

    /// <summary>The cameras of the map, of the aircraft and of widgets.</summary>
    public Camera? WCamera, PCamera, UCamera;

    public float BaseTerrainHeight;

    /// <summary>The height at which buildings and edge pieces stand.</summary>
    public float Build_Offset_Height;

    /// <summary>The most vertices of a batch whose prototype names no limit.</summary>
    public int MeshCombMaxVCount = 10000;

    public Panel? SelectionBox;
    public WorldHUDMgr? TerritoryHUD;

    /// <summary>Follows the centre chunk.</summary>
    public SceneObject? WorldNode;

    public string LandLayerName = "", SpriteLayerName = "";
    public float Bend_X = -2, Bias_X = 2, Bend_Z = -3, Bias_Z = 1;

    public QorProjShadowMap.ProjCfg? mProjCfg;

    /// <summary>Hands the three values of flat shadows to the shaders in every frame, so that they can be tuned.</summary>
    public bool Debug_shadow;

    public float Shadow_Deepness, Shadow_Hight;
    public Vector3 Shadow_Light_Dir;

    /// <summary>The name of a text that adds batches to <see cref="SMC"/>.</summary>
    public string smc_extend_cfg = "";

    /// <summary>The batches of buildings and monsters.</summary>
    public SkinMeshCombine?[]? SMC;

    public SkinMeshCombine? VehiceSMC;
    public WorldMapBuildEffect? worldMapBuildEffect;
    public WorldMapEffect? worldMapEffect;
    public TerrainUnionBuildPreview? UnionBuildPreview;

    private int mLandLayer;
    private int mClearCacheCount;

    /// <summary>From the end of <see cref="Init"/> until the map is destroyed.</summary>
    public bool Vaild { get; private set; }

    public WorldMode MobaMode { get; private set; }

    /// <summary>An arena's first tile in the world.</summary>
    public Vec2Int mobaBorderMinPos { get; private set; }

    public Vec2Int mobaBorderMaxPos { get; private set; }
    public WorldHUDCache? TerritoryHUDBuffer { get; private set; }
    public QorProjShadowMap? ProjShadow { get; private set; }
    public WorldBend? CW { get; private set; }

    /// <summary>The share of the decoration that is shown.</summary>
    public float MeshQuality { get; private set; } = 1;

    public bool SupportShadow { get; private set; } = true;
    public float BuildRangeQuality => 1;

    /// <summary>The rig that <see cref="WCamera"/> hangs below.</summary>
    public World3DCamera CameraRig => WCamera!.Owner.GetInParents<World3DCamera>()!;

    private bool IsArena => MobaMode is WorldMode.Moba or WorldMode.GuildMoba;

    /// <summary>The point of a ray that lies so far before a plane through the origin.</summary>
    /// <param name="t">The distance to the plane.</param>
    public static Vector3 Intersect(Ray ray, Vector3 plane_normal, float offset, out float t)
    {
        t = -Vector3.Dot(plane_normal, ray.Origin) / Vector3.Dot(plane_normal, ray.Direction);
        return ray.At(t - offset);
    }

    /// <summary>Only the first call counts.</summary>
    public void Init()
    {
        if (Vaild)
            return;
        // A map's batches are the largest buffers of the game: those of the last map go first.
        Heap.Shrink();
        InitMode();
        InitQuality();
        InitCamera(WCamera);
        InitCamera(PCamera);
        InitCamera(UCamera);
        InitBend();
        mLandLayer = Layers.Find(LandLayerName);
        WorldInfo.isDebugMode = DebugMode;
        WorldInfo.Init(mLandLayer, Layers.Find(SpriteLayerName), this, WorldMapMgr.instance);
        if (IsArena)
            InitArena();
        worldMapUpdata.Init(this);
        worldMapNet.Init(this);
        WorldInfo.InitBorderMarker();
        if (worldMapBuildEffect != null)
            worldMapBuildEffect.Init();
        PublishShadow();
        InitBatches();
        if (UnionBuildPreview != null)
            UnionBuildPreview.Init(WorldInfo);
        Vaild = true;
    }

    /// <summary>Adds a shadow map that keeps a fixed distance from the camera.</summary>
    public void InitShadow(Color fogColor, float fogDistance)
    {
        var holder = new SceneObject("ShadowMap");
        QorProjShadowMap shadow = holder.Add<QorProjShadowMap>();
        shadow.world = this;
        if (shadow.Initialize(mProjCfg, fogColor, fogDistance, fixedshadowRect: true))
            ProjShadow = shadow;
        else
            holder.Destroy();
    }

    /// <summary>One step of terrain and layers, for a camera rig at this position.</summary>
    public void UpdateWorld(Vector3 pos)
    {
        if (!Vaild)
            return;
        WorldInfo.CheckChunks(pos);
        WorldInfo.Update();
        worldMapUpdata.MapUpdate();
        if (WorldNode != null)
            WorldNode.Position = WorldInfo.CenterPos;
    }

    /// <summary>Finishes the land and the buildings of the view in this frame, where the steps of many would be seen.</summary>
    public void CompleteView()
    {
        if (!Vaild)
            return;
        WorldInfo.CheckChunks(CameraRig.Owner.Position);
        worldMapUpdata.UpdateBuild(CameraRig.ViewRect());
        while (worldMapUpdata.worldMapBuild.buildState != BuildState.Normal)
            worldMapUpdata.worldMapBuild.UpdateBuild();
        WorldInfo.CompleteLand();
        foreach (SkinMeshCombine? batch in SMC ?? [])
        {
            for (int i = 0; i < batch?.Details.ComSize; i++)
                batch.UpdateSMC(WorldInfo.CenterPos, 2 * WorldInfo.ChunkSize);
        }
    }

    /// <summary>For the shadow map's camera, when it has rendered.</summary>
    public void DrawSpriteNow()
    {
        if (Vaild)
            WorldInfo.DrawSpritesNow();
    }

    /// <param name="index">Of a batch in <see cref="SMC"/>; below 0 for all of them.</param>
    public void ApplySMC(int index)
    {
        for (int i = 0; i < SMC?.Length; i++)
        {
            if ((index < 0 || i == index) && SMC[i] is { } batch)
                batch.Apply();
        }
    }

    /// <summary>The point of the ground that is seen along a ray, though the world is bent.</summary>
    public Vector3 GetRay2Terrain(Ray ray)
    {
        if (!Vaild)
            return Vector3.Zero;
        Vector3 flat = Intersect(ray, Vector3.Up, 0, out _);
        // Where the land sinks, the ray meets it further away: as if it were aimed that much higher.
        Vector3 aim = 2 * flat - CW!.Displace(flat);
        return Intersect(new Ray(ray.Origin, aim - ray.Origin), Vector3.Up, 0, out _) with { Y = 0 };
    }

    /// <summary>Turns a tile of the world into one of the arena, if this is one.</summary>
    public void ChangePosToMoba(ref int x, ref int y)
    {
        if (!IsArena)
            return;
        x -= mobaBorderMinPos.x;
        y -= mobaBorderMinPos.y;
    }

    /// <summary>Cuts a move of the camera that would leap out of the arena down to one tile.</summary>
    /// <returns>Whether the camera is at the arena's wall or beyond it.</returns>
    public bool IsInMobaBorder(ref Vector3 offset)
    {
        if (!IsArena)
            return false;
        Vector3 position = CameraRig.Owner.Position;
        Vec2Int now = WorldInfo.LBlockMap.WorldPos2WLogicPos(position, WorldInfo);
        Vec2Int next = WorldInfo.LBlockMap.WorldPos2WLogicPos(position + offset, WorldInfo);
        bool isFreeX = GuardAxis(ref offset.X, now.x, next.x, mobaBorderMinPos.x, mobaBorderMaxPos.x);
        bool isFreeY = GuardAxis(ref offset.Z, now.y, next.y, mobaBorderMinPos.y, mobaBorderMaxPos.y);
        return !(isFreeX && isFreeY);
    }

    protected override void OnStart()
    {
        if (WorldMapMgr.IsDebug)
            Init();
        if (WorldInfo.worldMapHUD.Length > 0)
            TerritoryHUDBuffer = new(16, 2, 128);
    }

    protected override void OnUpdate()
    {
        if (!Vaild)
            return;
        foreach (SkinMeshCombine? batch in SMC ?? [])
            batch?.UpdateSMC(WorldInfo.CenterPos, 2 * WorldInfo.ChunkSize);
        VehiceSMC?.UpdateSMC(WorldInfo.CenterPos, 2 * WorldInfo.ChunkSize);
        if (Clock.FrameCount % CacheClearFrames == 0)
            ClearNextCache();
        if (Debug_shadow)
            PublishShadow();
    }

    protected override void OnLateUpdate()
    {
        if (!Vaild)
            return;
        RenderPipeline.QueueMesh(WorldInfo.WorldMesh!, Matrix.Identity, WorldInfo.ChunkMat, mLandLayer);
        WorldInfo.DrawSprites();
        if (UnionBuildPreview != null)
            UnionBuildPreview.DrawPreview();
    }

    protected override void OnDestroyed()
    {
        Vaild = false;
        if (ProjShadow != null)
            ProjShadow.Owner.Destroy();
        WorldInfo.Destroy(this);
        foreach (SkinMeshCombine? batch in SMC ?? [])
        {
            if (batch != null)
                batch.Owner.Destroy();
        }
        SMC = null;
    }

    private void InitMode()
    {
        MobaMode = ScriptHost.Call("Global.GetMobaMode") is [double mode, ..] ? (WorldMode)(int)mode : WorldMode.Normal;
        Main.Instance.ChangeWorldBlockInfo(MobaMode switch
        {
            WorldMode.Moba => "WorldBlockInfo_moba",
            WorldMode.GuildMoba => "WorldBlockInfo_moba_guild",
            _ => "WorldBlockInfo",
        });
        Main.Instance.ReloadWorldBlockInfo();
    }

    private void InitQuality() => (SupportShadow, MeshQuality) = GameSetting.instance.option.mQualityLevel switch
    {
        0 => (false, 0.25f),
        1 => (true, 0.35f),
        _ => (true, 1f),
    };

    private void InitCamera(Camera? camera)
    {
        if (camera == null)
            return;
        camera.Owner.LocalPosition = WorldInfo.CamOffset;
        camera.Owner.LocalEuler = WorldInfo.CamRotate;
        camera.FieldOfView = WorldInfo.CamFieldOfView;
        camera.Background = WorldInfo.FogColor;
    }

    private void InitBend()
    {
        CW = WorldBend.Current != null ? WorldBend.Current : Get<WorldBend>() ?? Add<WorldBend>();
        CW.Pivot = Camera.Main?.Owner;
        (CW.BendX, CW.BiasX, CW.BendZ, CW.BiasZ) = (Bend_X, Bias_X, Bend_Z, Bias_Z);
    }

    private void InitArena()
    {
        var min = new Vec2Int((int)WorldInfo.MobaServerMinPoint.X, (int)WorldInfo.MobaServerMinPoint.Z);
        mobaBorderMinPos = min;
        mobaBorderMaxPos = new(min.x + (int)WorldInfo.MobaSize.X, min.y + (int)WorldInfo.MobaSize.Y);
        if (WorldInfo.MobaWall == null)
            return;
        Vector3 corner = default;
        WorldInfo.LBlockMap.WLogicPos2WorldPos(ref corner, min, WorldInfo);
        SceneObject wall = WorldInfo.MobaWall.Instantiate(Owner);
        wall.Position = corner;
        wall.Euler = new(0, -90, 0);
    }

    private void InitBatches()
    {
        SMCHelper.ReadCfgFile(this, smc_extend_cfg);
        foreach (SkinMeshCombine? batch in SMC ?? [])
            batch?.Init(WorldInfo);
        VehiceSMC?.Init(WorldInfo);
    }

    private void PublishShadow() => FlatShadow.Publish(Shadow_Deepness, Shadow_Hight, Shadow_Light_Dir);

    /// <summary>The batches take turns, that of the vehicles last.</summary>
    private void ClearNextCache()
    {
        if (mClearCacheCount < SMC?.Length)
        {
            SMC[mClearCacheCount++]?.ClearCache();
            return;
        }
        VehiceSMC?.ClearCache();
        mClearCacheCount = 0;
    }

    /// <returns>Whether the tile that the camera comes from lies within the wall.</returns>
    private bool GuardAxis(ref float offset, int now, int next, int min, int max)
    {
        int sign = offset < 0 ? -1 : 1;
        if ((next <= min || next >= max) && Math.Abs(next - now) > 1)
            offset = sign * WorldInfo.LogicBlockSize;
        return now - sign > min && now - sign < max;
    }
}
