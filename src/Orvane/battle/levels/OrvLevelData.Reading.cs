/*
 * Fills a level from an XML document of the content. LoadLevelData remembers the folder, under
 * which Asset finds the document and the files it names, then hands each child of the Map element
 * to Read, which picks a reader by the child's name. Elements, paths, spaces, events and the A*
 * data end up in the fields that the class's other methods look things up in. Missing files and
 * damaged values throw, while a path entry without its team or group is only logged and dropped.
 */
using System.Xml.Linq;
using Engine;

namespace Orvane.Level;

/// <summary>
/// What scripts read a level with. Battles get theirs from <see cref="XLevelDataXML"/>, which reads more of the document:
/// teams, battle lines and cover among it.
/// </summary>
public partial class OrvLevelData
{
    /// <summary>Where the level's files are, and the name of its document, when it was read by itself.</summary>
    public string mCurFolder = "";

    /// <inheritdoc cref="mCurFolder"/>
    public string mLevelName = "";

    /// <summary>Adds what a document of the content says, with its events and paths. A damaged one fails halfway.</summary>
    /// <param name="folder">The chapter's.</param>
    public bool LoadLevelData(string folder, string file)
    {
        (mCurFolder, mLevelName) = (folder, file);
        // The folder has to be set by now, since Asset builds its path from it. A missing document
        // throws FileNotFoundException, not the InvalidDataException that LevelXml.Read makes of
        // damaged XML.
        TextAsset document = Asset("dat", file);
        LevelXml.Read(document.Text, document.Name, root =>
        {
            foreach (XElement section in root.Elements("Map").Elements())
                Read(section);
        });
        return true;
    }

    /// <summary>A group comes behind those of its team.</summary>
    internal void AddGroup(OrvPathGroupData group)
    {
        if (mLevelPathDatas.GetValueOrDefault(group.teamId) is not { } path)
            DebugUtils.LogError("wrong PathGroupData ! have no team id");
        else if (!path.TryAdd(group))
            DebugUtils.LogError($"Team {path.teamId} has the path group {group.groupId} twice");
    }

    /// <summary>
    /// The point's team and group must be there already; the group is found by its id, not by its
    /// place in the path. Nothing checks uniqueId, so a point added twice is in the group twice.
    /// </summary>
    internal void AddPoint(OrvPathData point)
    {
        if (mLevelPathDatas.GetValueOrDefault(point.team) is not { } path)
            DebugUtils.LogError("wrong path point! have no team");
        else if (path.groups.GetValueOrDefault(point.pathGroup) is not { } group)
            DebugUtils.LogError("wrong path point! have no group");
        else
            group.points.Add(point);
    }

    /// <summary>
    /// A section of any other name is skipped without a message.
    /// </summary>
    private void Read(XElement section)
    {
        switch (section.Name.LocalName)
        {
            case "LevelElements": ReadElements(section); break;
            case "PathPoints": ReadPaths(section); break;
            case "Events":
                TextAsset events = Asset("dat", section.Text("file"));
                // When Deserialize gives null, an empty dataset takes its place, so the field
                // isn't null after a load.
                mLevelEventDataset = OrvEventDataset.Deserialize(events.Text, events.Name) ?? new();
                break;
            case "Scene": mLevelAstar.Awake(Asset("scene", section.Text("AStar")).Bytes); break;
            case "LevelQuadSpace": ReadSpaces(section); break;
        }
    }

    private TextAsset Asset(string kind, string name)
    {
        string path = $"{mCurFolder}/{kind}/{name}";
        return OrvTableMgr.LoadAsset(path) ?? throw new FileNotFoundException($"The content has no {path}.");
    }

    private void ReadElements(XElement section)
    {
        // Reads at most "count" entries: with a count of 2 and three entries, the third is
        // ignored. A larger count reads them all, zero or less none.
        foreach (XElement entry in section.Entries().Take(section.Whole("count")))
        {
            // The document's "rotation" is a facing, so it goes to forward; the fields rotation,
            // teamId and scale keep their defaults.
            var element = new OrvElementData
            {
                tableId = entry.Whole("tableId"),
                uniqueId = entry.Whole("uniqueId"),
                elementType = (OrvElementData.ElementType)entry.Whole("elementType"),
                name = entry.Text("name"),
                position = entry.Vector("position"),
                forward = entry.Vector("rotation"),
            };
            element.mCollideInfo.AddRange(entry.Elements("Collide").Select(shape => new OrvElementData.CollideInfo
            {
                typeName = shape.Text("Type"),
                centerPosition = shape.Vector("center"),
                size = shape.Vector("size"),
            }));
            // When an id comes twice, the later element replaces the earlier one.
            mLevelElementsData[element.uniqueId] = element;
        }
    }

    private void ReadPaths(XElement section)
    {
        // Three passes, because AddGroup needs the team and AddPoint the group: so a point may
        // stand before its team in the section. A team listed again gets a new, empty path, so a
        // second PathPoints section that names it drops its earlier groups.
        foreach (XElement entry in section.Elements("PathTeam"))
            mLevelPathDatas[entry.Whole("team")] = new() { teamId = entry.Whole("team") };
        foreach (XElement entry in section.Elements("PathGroup"))
            AddGroup(new()
            {
                teamId = entry.Whole("team"),
                groupId = entry.Whole("group"),
                groupPosition = entry.Vector("position"),
            });
        foreach (XElement entry in section.Elements("PathPoint"))
            AddPoint(new()
            {
                uniqueId = entry.Whole("uniqueId"),
                team = entry.Whole("team"),
                pathGroup = entry.Whole("group"),
                worldPosition = entry.Vector("position"),
            });
    }

    private void ReadSpaces(XElement section)
    {
        // The last RootSpace counts; without one, the ground is all zero.
        RootSpace = section.Elements("RootSpace").LastOrDefault()?.Space() ?? default;
        foreach (XElement entry in section.Elements("SubSpaces").SelectMany(LevelXml.Entries))
        {
            // One id may have several spaces, which AddSpace keeps in one list in document order.
            OrvLevelSpace space = entry.Space();
            AddSpace(space.UID, space);
        }
    }
}
