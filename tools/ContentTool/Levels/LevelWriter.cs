/*
 * Builds the level's XML text: a Level root around one Map, whose sections follow in a fixed
 * order. Through New, the level, its elements and its path points fill their own XML elements with
 * WriteToXml; the other sections are put together here from the level's fields. Vector and Space
 * turn positions and rectangles into comma-separated attributes. Nothing in the level is changed
 * here, so it must be complete before Write is called.
 */
using System.Globalization;
using System.Xml.Linq;
using Engine;
using Orvane;
using Orvane.Level;

namespace ContentTool.Levels;

/// <summary>Writes a level's document.</summary>
public static class LevelWriter
{
    public static string Write(XLevelDataXML level)
    {
        XElement map = New("Map", level.WriteToXml);
        // The counts come from the same arrays as the children, so they agree. A Slot's UID is the
        // key in UnitSlots, which LevelPlan.Build also uses as the building's uniqueId and its
        // space's UID; the first building gets 11.
        map.Add(
            new XElement(
                "LevelElements", new XAttribute("count", level.elementsData.Length),
                level.elementsData.Select(element => New("E", element.WriteToXml))),
            new XElement(
                "PathPoints", new XAttribute("point_count", level.pathesData.Length),
                new XAttribute("group_count", level.pathGroupData.Length),
                new XAttribute("team_count", level.pathTeamData.Length),
                level.pathTeamData.Select(team => new XElement(
                    "PathTeam", new XAttribute("team", team.teamId), new XAttribute("tag", team.unitTag))),
                level.pathGroupData.Select(group => new XElement(
                    "PathGroup", new XAttribute("team", group.teamId), new XAttribute("group", group.groupId),
                    Vector("position", group.GroupPos))),
                level.pathesData.Select(point => New("PathPoint", point.WriteToXml))),
            new XElement("Events", new XAttribute("file", level.EventsFile)),
            Scene(level),
            Spaces(level),
            new XElement("BattleLine", level.LevelBattleLine.Select(point =>
                new XElement("P", new XAttribute("id", point.Key), Vector("position", point.Value)))),
            new XElement("Slots", level.UnitSlots.Select(building => new XElement(
                "Slot", new XAttribute("UID", building.Key),
                building.Value.Select(place => new XElement("N", Vector("Pos", place.Pos), Vector("Forward", place.Forward)))))),
            new XElement("Tracks", level.TrackPaths.Select(track => new XElement(
                "T", new XAttribute("Dis", track.TotalDis), new XAttribute("Bothway", "False"),
                new XElement("Points", track.Path.Select(point => new XElement("P", Vector("Pos", point))))))));
        // ToString indents the text and leaves out the XML declaration.
        return new XElement("Level", map).ToString();
    }

    /// <summary>
    /// Lets a method that fills an element be used inside an expression, as in the Select calls
    /// above.
    /// </summary>
    private static XElement New(string name, Action<XElement> fill)
    {
        var element = new XElement(name);
        fill(element);
        return element;
    }

    /// <summary>
    /// The name is taken from the first shape alone. A null name becomes empty text, because
    /// XAttribute throws on null.
    /// </summary>
    private static XElement Scene(XLevelDataXML level) => new(
        "Scene", new XAttribute("count", level.collideObjects.Length),
        new XAttribute("name", level.collideObjects.FirstOrDefault().name ?? ""), new XAttribute("AStar", level.AstarFile),
        new XAttribute("minCameraX", level.minCameraX), new XAttribute("maxCameraX", level.maxCameraX),
        new XAttribute("minCameraZ", level.minCameraZ), new XAttribute("maxCameraZ", level.maxCameraZ),
        new XAttribute("minCameraY", level.minCameraY), new XAttribute("maxCameraY", level.maxCameraY),
        level.collideObjects.Select(shape => new XElement(
            "C", Vector("position", shape.position), Vector("rotate", shape.rotate), Vector("scale", shape.scale),
            Vector("center", shape.center), Vector("size", shape.size))));

    /// <summary>
    /// The first space is the root and must exist; LevelPlan's constructor adds it before any
    /// building adds its own. The rest become SubSpaces in list order.
    /// </summary>
    private static XElement Spaces(XLevelDataXML level) => new(
        "LevelQuadSpace",
        new XElement(
            "RootSpace", Space(level.LevelSpaces[0]), new XAttribute("Mask", level.LevelSpaceMask),
            new XAttribute("EditorWidth", level.LevelSpaceEditorWidth),
            new XAttribute("EditorHeight", level.LevelSpaceEditorHeight)),
        new XElement("SubSpaces", level.LevelSpaces.Skip(1).Select(space => new XElement("S", Space(space)))));

    /// <summary>
    /// Returns an array because XElement takes in each attribute of a sequence as its own.
    /// </summary>
    private static XAttribute[] Space(OrvLevelSpace space)
    {
        OrvQuadRect rect = space.RootRect;
        return
        [
            new("RootRect", string.Create(
                CultureInfo.InvariantCulture, $"{(float)rect.X},{(float)rect.Y},{(float)rect.Width},{(float)rect.Height}")),
            new("Height", space.Height), new("UID", space.UID),
        ];
    }

    /// <summary>
    /// The invariant culture keeps the comma a separator only: (38, 0, 16.5) gives "38,0,16.5",
    /// where a decimal comma would make four parts.
    /// </summary>
    private static XAttribute Vector(string name, Vector3 value) =>
        new(name, string.Create(CultureInfo.InvariantCulture, $"{value.X},{value.Y},{value.Z}"));
}
