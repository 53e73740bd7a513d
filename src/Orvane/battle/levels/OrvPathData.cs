using Engine;

namespace Orvane.Level;

/// <summary>A point of a level's path.</summary>
public class OrvPathData
{
    public int uniqueId;
    public PathType pathType;
    public Vector3 worldPosition;

    /// <summary>The group's id, which is its index in the team's path.</summary>
    public int pathGroup;

    public int team;

    public enum PathType
    {
        eXPath,
    }
}
