using Engine;

namespace Orvane.Level;

/// <summary>
/// A level's document: what stands in the level, its paths, ground, cover and camera, and the names of its other files. The
/// client shows the level from it; a battle gets <see cref="CreateOrvLevelData"/>.
/// </summary>
public partial class XLevelDataXML
{
    public string levelPrefabName = "";
    public int levelID;

    /// <summary>The template that is the level's scenery.</summary>
    public string levelSceneName = "";

    public string chapterName = "";
    public XElementData[] elementsData = [];
    public XPathPointData[] pathesData = [];
    public XPathGroupData[] pathGroupData = [];
    public XPathTeamData[] pathTeamData = [];
    public CollideObject[] collideObjects = [];

    /// <summary>The file of the path finder's graph.</summary>
    public string AstarFile = "";

    public string EventsFile = "";

    /// <summary>The level's whole ground, then the pieces that belong to elements.</summary>
    public List<OrvLevelSpace> LevelSpaces = [];

    public float LevelSpaceEditorWidth = -1;
    public float LevelSpaceEditorHeight = -1;
    public int LevelSpaceMask;

    /// <summary>The slots that buildings offer for cover, by the buildings' ids.</summary>
    public OrderedDictionary<int, List<OrvSlotNode>> UnitSlots = [];

    public OrderedDictionary<int, Vector3> LevelBattleLine = [];
    public List<OrvTrackPath> TrackPaths = [];
    public float minCameraX;
    public float maxCameraX;
    public float minCameraZ;
    public float maxCameraZ;
    public float minCameraY;
    public float maxCameraY;

    private Dictionary<int, XElementData> mElementData = [];
    private Dictionary<int, XPathPointData> mPathData = [];

    /// <inheritdoc cref="LevelXml.Read"/>
    public static XLevelDataXML Read(string document, string name = "document")
    {
        var level = new XLevelDataXML();
        LevelXml.Read(document, name, root =>
        {
            level.ReadFromXml(root.Element("Map") ?? throw new FormatException("it has no <Map>."));
            level.Init();
        });
        return level;
    }

    /// <summary>Lets elements and path points be found by their ids. Two of one id fail.</summary>
    public void Init()
    {
        ResetElementList();
        ResetPathList();
    }

    public void ResetElementList() => mElementData = ById(elementsData, element => element.uniqueId);

    public void ResetPathList() => mPathData = ById(pathesData, point => point.uniqueId);

    /// <summary>Empties the level of elements, paths and shapes.</summary>
    public void BuildNewData()
    {
        (elementsData, pathesData, pathGroupData, pathTeamData, collideObjects) = ([], [], [], [], []);
        Init();
    }

    public XElementData? GetElementDataById(int uniqueId) => mElementData.GetValueOrDefault(uniqueId);

    public XPathPointData? GetPathDataById(int uniqueId) => mPathData.GetValueOrDefault(uniqueId);

    /// <summary>The level for one battle. Path data that fits nowhere is left out, with a log line.</summary>
    public OrvLevelData CreateOrvLevelData()
    {
        if (LevelSpaces.Count == 0)
            throw new InvalidDataException($"The level {levelPrefabName} has no ground to fight on.");
        var level = new OrvLevelData
        {
            mLeveId = levelID,
            RootSpace = LevelSpaces[0],
            mLevelBattleLines = LevelBattleLine,
            TarckPaths = [.. TrackPaths],
            MinCameraX = minCameraX,
            MaxCameraX = maxCameraX,
            MinCameraZ = minCameraZ,
            MaxCameraZ = maxCameraZ,
            MinCameraY = minCameraY,
            MaxCameraY = maxCameraY,
        };
        foreach (XElementData element in elementsData)
            level.mLevelElementsData.Add(element.uniqueId, element.ToOrvElementData());
        foreach (XPathTeamData team in pathTeamData)
            level.mLevelPathDatas.TryAdd(team.teamId, new() { teamId = team.teamId, unitTag = team.unitTag });
        foreach (XPathGroupData group in pathGroupData)
            level.AddGroup(new() { groupId = group.groupId, teamId = group.teamId, groupPosition = group.GroupPos });
        foreach (XPathPointData point in pathesData)
            level.AddPoint(point.ToOrvPathData());
        foreach (OrvLevelSpace space in LevelSpaces.Skip(1))
            level.AddSpace(space.UID, space);
        // Soldiers hold these slots, so two battles on the same level must not share them.
        foreach ((int building, List<OrvSlotNode> places) in UnitSlots)
            level.SlotNode.Add(building, [.. places.Select(place => place.Free())]);
        return level;
    }

    private static Dictionary<int, T> ById<T>(T[] all, Func<T, int> id)
    {
        Dictionary<int, T> found = [];
        foreach (T one in all)
        {
            if (!found.TryAdd(id(one), one))
                throw new FormatException($"two of its elements or path points have the id {id(one)}.");
        }
        return found;
    }

    /// <summary>A shape of the scenery. Angles are in degrees.</summary>
    public readonly record struct CollideObject(
        string name, Vector3 position, Vector3 rotate, Vector3 scale, Vector3 center, Vector3 size);
}
