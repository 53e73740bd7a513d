/*
 * Carries one path point from the level's XML to the battle: XLevelDataXML reads it, finds it by
 * uniqueId and converts it with ToOrvPathData.
 */
using System.Xml.Linq;
using Engine;

namespace Orvane.Level;

/// <summary>A point of a path, as the level's document describes it.</summary>
[Serialized]
public class XPathPointData
{
    public int uniqueId;
    /// <summary>
    /// Neither read from the XML nor written to it, so a point that was just read has eXPath.
    /// </summary>
    public XLevelDefine.PathType pathType;
    public Vector3 worldPosition;
    public int pathGroup;
    public int team = 1;

    public void ReadFromXml(XElement element)
    {
        uniqueId = element.Whole("uniqueId");
        worldPosition = element.Vector("position");
        pathGroup = element.Whole("group");
        team = element.Whole("team");
    }

    public void WriteToXml(XElement element)
    {
        element.SetAttributeValue("uniqueId", uniqueId);
        element.SetAttributeValue("group", pathGroup);
        // Rounded, so a point that is written and read again may have moved slightly.
        element.SetAttributeValue("position", LevelXml.Rounded(worldPosition));
        element.SetAttributeValue("team", team);
    }

    /// <summary>The same for a new point, which has no id yet.</summary>
    public XPathPointData Clone() => new()
    {
        pathType = pathType,
        worldPosition = worldPosition,
        pathGroup = pathGroup,
        team = team,
    };

    /// <summary>
    /// The path type is cast by number, so both enums must keep equal values.
    /// </summary>
    public OrvPathData ToOrvPathData() => new()
    {
        uniqueId = uniqueId,
        pathType = (OrvPathData.PathType)pathType,
        worldPosition = worldPosition,
        pathGroup = pathGroup,
        team = team,
    };
}
