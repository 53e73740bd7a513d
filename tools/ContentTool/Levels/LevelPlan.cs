using ContentTool.Graphs;
using Engine;
using Orvane;
using Orvane.Level;

namespace ContentTool.Levels;

/// <summary>Puts a level together: what belongs to one thing is said in one place, and its files follow.</summary>
public sealed class LevelPlan
{
    private readonly int width;
    private readonly int depth;
    private readonly XLevelDataXML document = new();

    /// <param name="name">The document's; the other files are named after it.</param>
    public LevelPlan(string name, int width, int depth)
    {
        (this.width, this.depth) = (width, depth);
        document.levelPrefabName = name;
        document.levelSceneName = name + "_scene";
        document.AstarFile = name + "_graph";
        document.EventsFile = name + "_events";
        document.LevelSpaces.Add(new() { RootRect = new(width / 2f, depth / 2f, width, depth) });
        (document.maxCameraX, document.maxCameraZ) = (width, depth);
        (document.minCameraY, document.maxCameraY) = (10, 25);
    }

    /// <summary>What happens, in the order in which it begins.</summary>
    public List<OrvEData> Events { get; } = [];

    /// <summary>What the level's scene must agree with.</summary>
    public XLevelDataXML Document => document;

    /// <summary>Puts up a building when the battle begins.</summary>
    /// <param name="size">Of its ground, and its height.</param>
    /// <param name="cover">Places where soldiers are safe. They look where the building faces.</param>
    public OrvCreatBuildEvent Build(
        int row, string tag, int team, Vector3 point, Vector3 facing, Vector3 size, params Vector3[] cover)
    {
        int id = 11 + document.elementsData.Length;
        document.elementsData =
        [
            .. document.elementsData,
            new()
            {
                uniqueId = id, elementType = XLevelDefine.ElementType.Defense, name = tag, tableId = row, teamId = team,
                position = point, forward = facing, scale = Vector3.One, activeWhenInitial = true,
            },
        ];
        document.LevelSpaces.Add(new() { UID = id, RootRect = new(point.X, point.Z, size.X, size.Z), Height = size.Y });
        if (cover.Length > 0)
            document.UnitSlots.Add(id, [.. cover.Select(at => new OrvSlotNode { Pos = at, Forward = facing })]);
        var happening = new OrvCreatBuildEvent { Name = "build " + tag, BuildUniqueId = id, BuildTag = tag };
        Events.Add(happening);
        return happening;
    }

    /// <summary>The way of a team.</summary>
    /// <param name="groups">Points side by side. Units have passed a group when they have passed its first point.</param>
    public void Path(int team, params Vector3[][] groups)
    {
        document.pathTeamData = [.. document.pathTeamData, new() { teamId = team }];
        document.pathGroupData =
        [
            .. document.pathGroupData,
            .. groups.Select((points, group) => new XPathGroupData { teamId = team, groupId = group, GroupPos = points[0] }),
        ];
        var points = groups.SelectMany((points, group) => points.Select(at => (at, group)));
        document.pathesData =
        [
            .. document.pathesData,
            .. points.Select((point, index) => new XPathPointData
            {
                uniqueId = 100 * team + index, team = team, pathGroup = point.group, worldPosition = point.at,
            }),
        ];
    }

    /// <summary>Sets where the player's side and the other one begin, and where the first fire line lies.</summary>
    public void Lines(Vector3 start, Vector3 end, Vector3 first)
    {
        document.LevelBattleLine[Constants.BATTLELINE_START_ID] = start;
        document.LevelBattleLine[Constants.BATTLELINE_END_ID] = end;
        document.LevelBattleLine[Constants.BATTLELINE_INIT_ID] = first;
    }

    /// <param name="chapter">Names the folder.</param>
    public void AddTo(ContentFiles files, string chapter)
    {
        string folder = $"level/{chapter}/", open = string.Join('\n', Enumerable.Repeat(new string('.', width), depth));
        files.Add($"{folder}dat/{document.levelPrefabName}", ".xml", LevelWriter.Write(document));
        files.Add($"{folder}dat/{document.EventsFile}", ".json", EventWriter.Write(Events));
        files.Add(
            $"{folder}scene/{document.AstarFile}", ".bytes",
            GraphWriter.Write(open, grid => grid.center = new(width / 2f, 0, depth / 2f)));
    }
}
