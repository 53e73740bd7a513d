/*
 * Turns the XML of a level into the fields of XLevelDataXML. ReadFromXml takes the two names, then
 * picks a reader for each section it knows; a section replaces its fields, and those of an absent
 * section keep what they had. Counted sections go through ReadCounted, which refuses surplus
 * entries. No lookup by id is built here, so Init has to run afterwards, as it does in Read.
 */
using System.Xml.Linq;
using Engine;

namespace Orvane.Level;

/// <summary>How the document's sections are read. They come in any order; the last of a kind holds.</summary>
public partial class XLevelDataXML
{
    /// <summary>Reads a "Map". <see cref="Init"/> comes after it.</summary>
    public void ReadFromXml(XElement element)
    {
        levelPrefabName = element.Text("levelName");
        levelSceneName = element.Text("sceneName");
        foreach (XElement section in element.Elements())
        {
            // Matches without the XML namespace; a section of any other name is skipped without an
            // error.
            switch (section.Name.LocalName)
            {
                case "LevelElements": elementsData = ReadCounted(section, "count", section.Entries(), ReadElement); break;
                case "PathPoints": ReadPaths(section); break;
                case "Events": EventsFile = section.Text("file"); break;
                case "Scene": ReadScene(section); break;
                case "LevelQuadSpace": ReadSpaces(section); break;
                case "BattleLine": ReadBattleLine(section); break;
                case "Slots": ReadSlots(section); break;
                case "Tracks": TrackPaths = [.. section.Entries().SelectMany(ReadTrack)]; break;
            }
        }
    }

    /// <summary>Names the level and its scenery; tools write the sections.</summary>
    public void WriteToXml(XElement element)
    {
        element.SetAttributeValue("levelName", levelPrefabName);
        element.SetAttributeValue("sceneName", levelSceneName);
    }

    /// <summary>The section says how many entries it has: with more of them it is damaged, with fewer it is shorter.</summary>
    private static T[] ReadCounted<T>(XElement section, string count, IEnumerable<XElement> entries, Func<XElement, T> read)
    {
        T[] all = [.. entries.Select(read)];
        int announced = section.Whole(count);
        // A count of 3 lets 2 entries through as an array of length 2, without padding; 4 entries
        // throw.
        return all.Length <= announced
            ? all
            : throw new FormatException($"<{section.Name}> has {all.Length} entries, not {announced}.");
    }

    private static XElementData ReadElement(XElement entry)
    {
        var element = new XElementData();
        element.ReadFromXml(entry);
        return element;
    }

    private static XPathPointData ReadPoint(XElement entry)
    {
        var point = new XPathPointData();
        point.ReadFromXml(entry);
        return point;
    }

    private static XPathGroupData ReadGroup(XElement entry)
    {
        var group = new XPathGroupData();
        group.ReadFromXml(entry);
        return group;
    }

    private void ReadPaths(XElement section)
    {
        // Points, groups and teams share one section, so each kind is picked by its element name
        // and checked against its own count.
        pathesData = ReadCounted(section, "point_count", section.Elements("PathPoint"), ReadPoint);
        pathGroupData = ReadCounted(section, "group_count", section.Elements("PathGroup"), ReadGroup);
        pathTeamData = ReadCounted(section, "team_count", section.Elements("PathTeam"), static entry =>
            new XPathTeamData { teamId = entry.Whole("team"), unitTag = entry.Text("tag") });
    }

    private void ReadScene(XElement section)
    {
        string name = section.Text("name");
        AstarFile = section.Text("AStar");
        (minCameraX, maxCameraX) = (section.Real("minCameraX"), section.Real("maxCameraX"));
        (minCameraZ, maxCameraZ) = (section.Real("minCameraZ"), section.Real("maxCameraZ"));
        (minCameraY, maxCameraY) = (section.Real("minCameraY"), section.Real("maxCameraY"));
        collideObjects = ReadCounted(section, "count", section.Entries(), entry => new CollideObject(
            name, entry.Vector("position"), entry.Vector("rotate"), entry.Vector("scale"), entry.Vector("center"),
            entry.Vector("size")));
    }

    private void ReadSpaces(XElement section)
    {
        LevelSpaces = [.. section.Elements("SubSpaces").SelectMany(LevelXml.Entries).Select(LevelXml.Space)];
        OrvLevelSpace root = default;
        // Of several RootSpace elements the last holds. With none, root stays at its default, and
        // the mask and editor sizes keep their values.
        if (section.Elements("RootSpace").LastOrDefault() is { } element)
        {
            root = element.Space();
            LevelSpaceMask = element.Whole("Mask");
            LevelSpaceEditorWidth = EditorSize(element, "EditorWidth");
            LevelSpaceEditorHeight = EditorSize(element, "EditorHeight");
        }
        // CreateOrvLevelData takes index 0 as the root and the rest as pieces, so the root goes in
        // front: two sub-spaces make a list of three. Without sub-spaces the list stays empty,
        // which CreateOrvLevelData refuses.
        if (LevelSpaces.Count > 0)
            LevelSpaces.Insert(0, root);
    }

    /// <summary>
    /// An empty text gives -1, the value both fields start with, so a size that isn't given differs
    /// from a size of 0.
    /// </summary>
    private static float EditorSize(XElement root, string name) => root.Text(name).Length == 0 ? -1 : root.Real(name);

    private void ReadBattleLine(XElement section)
    {
        LevelBattleLine = [];
        // A repeated id is ignored, so the first point of an id holds.
        foreach (XElement point in section.Entries())
            LevelBattleLine.TryAdd(point.Whole("id"), point.Vector("position"));
    }

    private void ReadSlots(XElement section)
    {
        UnitSlots = [];
        foreach (XElement building in section.Elements("Slot"))
        {
            var places = building.Entries().Select(place =>
                new OrvSlotNode { Pos = place.Vector("Pos"), Forward = place.Vector("Forward") });
            // Here a repeated id fails instead, because one list of places would be lost.
            if (!UnitSlots.TryAdd(building.Whole("UID"), [.. places]))
                throw new FormatException($"two <Slot> have the UID {building.Text("UID")}.");
        }
    }

    /// <summary>One track, or two for a track that is run both ways.</summary>
    private static IEnumerable<OrvTrackPath> ReadTrack(XElement entry)
    {
        // The points lie two levels down; those of all children are joined in document order.
        List<Vector3> points = [.. entry.Elements().SelectMany(LevelXml.Entries).Select(point => point.Vector("Pos"))];
        float length = entry.Real("Dis");
        yield return new() { Path = points, TotalDis = length };
        // AsEnumerable selects LINQ's Reverse, which leaves points alone; the list's own Reverse
        // would turn it in place, under the track already handed out, and return nothing. Points
        // A, B, C give a second track C, B, A of the same length.
        if (entry.Flag("Bothway"))
            yield return new() { Path = [.. points.AsEnumerable().Reverse()], TotalDis = length };
    }
}
