using System.Xml.Linq;
using Engine;

namespace Orvane.Level;

/// <summary>A group of path points, as the level's document describes it.</summary>
public class XPathGroupData
{
    public int groupId;
    public int teamId;
    public Vector3 GroupPos;

    public void ReadFromXml(XElement element)
    {
        GroupPos = element.Vector("position");
        groupId = element.Whole("group");
        teamId = element.Whole("team");
    }
}
