namespace Qorlith;

/// <summary>
/// Shows a guild building on the tile in the middle of the view before it is placed, over squares that tell for each tile
/// whether it may be built on. The model has a camera of its own, so that nothing on the map hides it.
/// </summary>
public class TerrainUnionBuildPreview : Component
{
    private const int BoxCount = 9;
    private const float CameraDepth = -2;

    private static readonly Vec2Int noTile = new(int.MinValue, int.MinValue);

    /// <summary>From the preview's camera to the point of the ground that selects the tile.</summary>
    public Vector3 Offset;

    public Panel? PreviewBox;
    public TextureWidget? PreviewBoxUnit;
    public Texture? RedTex, GreenTex;
    public string LayerName = "";

    /// <summary>The model follows changes of its kind's size and rotation at once.</summary>
    public bool IsDebug;

    public UnionBuildInfo[] unionBuilds = [];

    private TextureWidget[] mBoxUnits = [];
    private UnionBuildInfo? mDisplayPreview;
    private WorldData mWorld = null!;
    private SceneObject mRoot = null!;
    private Vec2Int mCLpos = noTile;
    private Vector3 mwPos;
    private Matrix mPreview4x4;
    private uint mGuildId;
    private int mLayer;
    private bool mVaild, mCanBuild;

    private Vec2Int SelectedTile => mWorld.LBlockMap.WorldPos2WLogicPos(mRoot.Position + Offset, mWorld);

    /// <summary>Without a camera, a panel or a square the preview stays inert.</summary>
    public void Init(WorldData world)
    {
        (mWorld, mVaild) = (world, false);
        if (world.world?.WCamera is not { } mapCamera || PreviewBoxUnit == null || PreviewBox == null)
            return;
        PreviewBoxUnit.Alpha = 0;
        mBoxUnits = [.. Enumerable.Range(0, BoxCount).Select(_ => CreateBox())];
        mLayer = Layers.Find(LayerName);
        mRoot = CreateCamera(mapCamera);
        (mVaild, mCanBuild) = (true, false);
    }

    /// <param name="index">In <see cref="unionBuilds"/>; any other number hides the preview.</param>
    public void DisplayPreview(int index, uint guild_id)
    {
        if (!mVaild)
            return;
        if (unionBuilds.ElementAtOrDefault(index) is not { mesh: not null, mat: not null } kind)
        {
            Reset();
            return;
        }
        (mDisplayPreview, mGuildId, mCLpos) = (kind, guild_id, noTile);
        Vec2Int tile = SelectedTile;
        mCanBuild =
            !Enumerable.Range(0, kind.xSize * kind.ySize).Any(cell => IsBlocked(tile.x + cell / kind.ySize, tile.y + cell % kind.ySize));
    }

    public void DrawPreview()
    {
        if (!mVaild || mDisplayPreview is not { } kind)
            return;
        Vec2Int tile = SelectedTile;
        bool hasMoved = tile != mCLpos;
        if (hasMoved)
            LayOut(kind, tile);
        if (hasMoved || IsDebug)
            mPreview4x4 = Matrix.FromTransform(mwPos, Quaternion.FromEuler(kind.rotate), kind.size);
        RenderPipeline.QueueMesh(kind.mesh!, mPreview4x4, kind.mat!, mLayer);
    }

    public bool CanBuild() => mVaild && mCanBuild;

    public int CurSelectPosX() => mCLpos.x;

    public int CurSelectPosY() => mCLpos.y;

    public void HideAllBox()
    {
        foreach (TextureWidget box in mBoxUnits)
            box.Alpha = 0;
    }

    public void Reset()
    {
        HideAllBox();
        (mDisplayPreview, mCLpos, mCanBuild) = (null, noTile, false);
    }

    private TextureWidget CreateBox()
    {
        SceneObject box = PreviewBoxUnit!.Owner.Instantiate(PreviewBox!.Owner);
        (box.LocalPosition, box.LocalRotation, box.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        return box.Get<TextureWidget>()!;
    }

    private SceneObject CreateCamera(Camera mapCamera)
    {
        var root = new SceneObject("UnionPreview");
        root.SetParent(mapCamera.Owner.Parent, keepWorldTransform: false);
        (root.LocalPosition, root.LocalEuler) = (mWorld.CamOffset, mWorld.CamRotate);
        var camera = root.Add<Camera>();
        (camera.FieldOfView, camera.Background) = (mWorld.CamFieldOfView, mWorld.FogColor);
        (camera.CullingMask, camera.Clear, camera.Depth) = (1 << mLayer, ClearMode.Depth, CameraDepth);
        return root;
    }

    private void LayOut(UnionBuildInfo kind, Vec2Int tile)
    {
        (mCLpos, mwPos, mCanBuild) = (tile, Vector3.Zero, true);
        mWorld.LBlockMap.WLogicPos2WorldPos(ref mwPos, tile.x, tile.y, mWorld);
        PreviewBox!.Owner.Position = mwPos;
        HideAllBox();
        for (int i = 0; i < kind.xSize; i++)
        {
            for (int j = 0; j < kind.ySize; j++)
            {
                bool isBlocked = IsBlocked(tile.x + i, tile.y + j);
                TextureWidget box = mBoxUnits[j + kind.ySize * (kind.xSize - 1 - i)];
                box.Owner.LocalPosition = new Vector3(box.Width * i, box.Height * j, 0);
                (box.Alpha, box.Texture) = (1, isBlocked ? RedTex : GreenTex);
                mCanBuild &= !isBlocked;
            }
        }
        mwPos += new Vector3(kind.xSize - 1, 0, kind.ySize - 1) * (mWorld.LogicBlockSize / 2);
    }

    private bool IsBlocked(int x, int y) =>
        WorldMapMgr.instance is not { } map
        || map.GetSprite(x, y) != 0
        || mWorld.WBlockMap.GetBuild(new Vec2Int(x, y)) > 0
        || map.GetBorderData()?.IsSelfBorder(x, y, mGuildId) != true;

    /// <summary>A kind of building that can be placed.</summary>
    [Serialized]
    public class UnionBuildInfo
    {
        public Mesh? mesh;
        public Material? mat;
        public Vector3 size = Vector3.One;

        /// <summary>Euler angles in degrees.</summary>
        public Vector3 rotate;

        /// <summary>The footprint in tiles, 3 by 3 at most.</summary>
        public int xSize = 1, ySize = 1;
    }
}
