namespace Qorlith;

/// <summary>Frames the ground that forts, strongholds and fortresses rule. A frame stays as long as the map.</summary>
public class FortRangeMgr : Component
{
    private const float Height = 1;

    public FortRangeEffect? template;
    public World world = null!;

    /// <summary>Rows of the ground table that are framed from the start; so the world must be initialised by then.</summary>
    public int[] fortBasicSurfaceIds = [];

    private readonly Dictionary<int, FortRangeEffect> mEffects = [];

    /// <summary>Frames w by h tiles around a tile, unless that has a frame already.</summary>
    public void SetRange(int x, int y, int w, int h)
    {
        WorldData terrain = world.WorldInfo;
        int key = y + x * terrain.LogicServerSizeX;
        if (template == null || !world.Vaild || mEffects.ContainsKey(key))
            return;
        var middle = new Vector3(0, Height, 0);
        terrain.LBlockMap.WLogicPos2WorldPos(ref middle, x, y, terrain);
        middle += new Vector3(1 - w % 2, 0, 1 - h % 2) * (terrain.LogicBlockSize / 2);
        SceneObject frame = template.Owner.Instantiate(Owner);
        (frame.Rotation, frame.Position) = (Quaternion.Identity, middle);
        mEffects[key] = frame.Get<FortRangeEffect>()!;
        mEffects[key].Init(w, h, terrain.LogicBlockSize);
    }

    protected override void OnStart()
    {
        foreach (int id in fortBasicSurfaceIds)
        {
            if (Main.Instance.TableMgr.GetTable<OrvBasicSurfaceData>()?.GetData(id) is { } ground)
                SetRange(ground.coordX, ground.coordY, ground.width, ground.height);
        }
    }
}
