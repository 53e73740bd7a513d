using Engine;

namespace Orvane.Level;

/// <summary>
/// A level as a battle knows it: what stands where, and the way of each team. Every battle has one of its own.
/// </summary>
public partial class OrvLevelData
{
    public int mLeveId;
    public OrvEventDataset mLevelEventDataset = new();

    /// <summary>Without threads: this world is never torn down, so they would outlive the level.</summary>
    public NiceAstarPath mLevelAstar = new() { threadCount = ThreadCount.None };

    /// <summary>The ground of the whole level.</summary>
    public OrvLevelSpace RootSpace;

    /// <summary>The ground of the elements, by their ids.</summary>
    public OrderedDictionary<int, List<OrvLevelSpace>> SpaceMap = [];

    /// <summary>The slots that buildings offer for cover, by the buildings' ids.</summary>
    public OrderedDictionary<int, List<OrvSlotNode>> SlotNode = [];

    public OrderedDictionary<int, OrvElementData> mLevelElementsData = [];
    public OrderedDictionary<int, OrvPathTeamData> mLevelPathDatas = [];

    /// <summary>The ends of the field and the first fire line: see <see cref="Constants"/>.</summary>
    public OrderedDictionary<int, Vector3> mLevelBattleLines = [];

    public List<OrvTrackPath> TarckPaths = [];

    public float MinCameraX { get; set; }
    public float MaxCameraX { get; set; }
    public float MinCameraZ { get; set; }
    public float MaxCameraZ { get; set; }
    public float MinCameraY { get; set; }
    public float MaxCameraY { get; set; }

    public OrvElementData? GetElementDataByUId(int uniqueId) => mLevelElementsData.GetValueOrDefault(uniqueId);

    public void AddSpace(int uid, OrvLevelSpace space)
    {
        if (!SpaceMap.TryGetValue(uid, out List<OrvLevelSpace>? spaces))
            SpaceMap.Add(uid, spaces = []);
        spaces.Add(space);
    }
}
